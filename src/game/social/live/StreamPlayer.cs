using Orb.Bingo.Sounds;
using Orb.Common.SoundEngine;
using Orb.Game.Kit;

namespace Orb.Common.LiveStream;

public enum StreamEvent { Started, Error, Stalled, Unstalled, StartedSeeking, FinishedSeeking, Closing }

/// <summary>
/// Plays a stream from an address. There is no video on this platform: the theatre of the pier stands in for it, with curtains that open
/// as soon as it plays. It raises the events that a player of videos would.
/// </summary>
public class StreamPlayer : Component
{
    const double Buffering = .6;

    LiveStageLook stage = null!;
    [NotCopied] string? address;
    [NotCopied] bool muted;
    [NotCopied] SoundClip? music;
    [NotCopied] Tween? buffering;

    [Inject(Optional = true)] readonly ISoundManager? _soundManager = null;
    [Inject(Optional = true)] readonly AssetBundleBingoSounds? _bingoSounds = null;

    /// <summary>What has happened, and what is known about a failure.</summary>
    public event Action<StreamPlayer, StreamEvent, string>? Events;

    public bool IsPlaying { get; private set; }

    public bool Muted
    {
        get => muted;
        set
        {
            muted = value;
            Sound();
        }
    }

    [ViewTemplate("LiveStream/StreamPlayer")]
    static Node Build()
    {
        var node = new Node("StreamPlayer").Stretch();
        var player = node.Add<StreamPlayer>();
        player.stage = Kit.LiveStage(node);
        return node;
    }

    public void RemoveAllListeners() => Events = null;

    public void Open(string url, bool autoPlay)
    {
        Stop();
        if (!Uri.TryCreate(url, UriKind.Absolute, out _))
        {
            Events?.Invoke(this, StreamEvent.Error, "This is no address: " + url);
            return;
        }
        address = url;
        if (autoPlay) Play();
    }

    public void Play()
    {
        if (address == null || IsPlaying) return;
        IsPlaying = stage.Open = true;
        Sound();
        buffering?.Kill();
        buffering = Tween.Call(Buffering, () => Events?.Invoke(this, StreamEvent.Started, "")).RealTime();
    }

    public void Pause() => Halt(curtains: true);
    public void Stop() => Halt(curtains: false);
    public void Rewind() => Seek();

    public void Close()
    {
        Stop();
        if (address != null) Events?.Invoke(this, StreamEvent.Closing, "");
        address = null;
    }

    public void SeekToLive() => Seek();

    void Seek()
    {
        Events?.Invoke(this, StreamEvent.StartedSeeking, "");
        Events?.Invoke(this, StreamEvent.FinishedSeeking, "");
    }

    void Halt(bool curtains)
    {
        buffering?.Kill();
        IsPlaying = false;
        stage.Open = curtains;
        Sound();
    }

    /// <summary>The host has nothing to go by but the news: he shows the balls as they are called.</summary>
    public void Show(IReadOnlyList<int> balls, bool isNew)
    {
        stage.Show(balls.ToHashSet());
        if (!isNew || !IsPlaying || balls.Count == 0) return;
        stage.Call(balls[^1]);
        if (music != null && balls[^1] > 0) _bingoSounds?.PlayAnnouncementBallSound(balls[^1]);
    }

    void Sound()
    {
        var heard = IsPlaying && !muted && ActiveAndEnabled;
        if (heard == (music != null)) return;
        // It is silent outside the rooms.
        _soundManager?.SetMuted(!heard, AudioGroup.Announcement);
        if (heard) music = _soundManager?.PlayGroupSound(AudioGroup.MusicMain, "mus_world_map_lp", .5f, loops: 999);
        else
        {
            music!.Stop();
            music = null;
        }
    }

    protected override void OnEnable() => Sound();
    protected override void OnDisable() => Sound();

    [ViewSample("LiveStream/StreamPlayer")]
    static void Sample(Node node) => node.Get<StreamPlayer>()!.Open("https://localhost/live", true);
}
