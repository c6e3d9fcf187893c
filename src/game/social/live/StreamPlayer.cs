using Orb.Bingo.Sounds;
using Orb.Common.SoundEngine;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.LiveStream;

public enum StreamEvent { Started, Error, Stalled, Unstalled, StartedSeeking, FinishedSeeking, Closing }

/// <summary>
/// Plays a stream from an address. There is no video on this platform: the theatre of the pier stands in for it, with curtains that open
/// as soon as it plays. It raises the events that a player of videos would.
/// </summary>
public class StreamPlayer : Component
{
    const double Buffering = .6;
    const float MusicVolume = .5f;

    LiveStageLook stage = null!;
    [NotCopied] string? address;
    [NotCopied] bool muted, started;
    [NotCopied] float volume = 1;
    [NotCopied] SoundClip? music;
    [NotCopied] Tween? buffering;

    [Inject(Optional = true)] readonly ISoundManager? soundManager = null;
    [Inject(Optional = true)] readonly AssetBundleBingoSounds? bingoSounds = null;

    /// <summary>What has happened, and what is known about a failure.</summary>
    public event Action<StreamPlayer, StreamEvent, string>? Events;

    public bool IsPlaying { get; private set; }

    /// <summary>The host calls the balls. A round beside which a stream plays has its own voice.</summary>
    public bool HasAnnouncer { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            music?.SetVolume(MusicVolume * value);
        }
    }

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

    /// <summary>A player in a golden rim, which fits its place whatever size that has.</summary>
    public static StreamPlayer In(Node place, float rim, float radius)
    {
        var screen = Kit.Group(place, "Screen").Inside(rim, rim, rim, rim);
        screen.Add<ClipBox>();
        Kit.Piece(place, "Rim", (c, r) => Stage.Rim(c, r, radius, rim), 0, ("stream rim", radius, rim));
        var stage = new Node("Stage", screen).At(0, 0, LiveStage.Width, LiveStage.Height);
        screen.Add<FitStage>().Stage = stage;
        return Templates.Build("LiveStream/StreamPlayer", stage)!.Get<StreamPlayer>()!;
    }

    sealed class FitStage : Component
    {
        Node? stage;
        public Node Stage { set => stage = value; }

        protected override void OnWake() => OnRectChanged();

        /// <summary>Fills the place; what stands over is cut off at both sides alike.</summary>
        protected override void OnRectChanged()
        {
            if (stage == null) return;
            var (width, height) = (Node.Width, Node.Height);
            var scale = MathF.Max(width / LiveStage.Width, height / LiveStage.Height);
            stage.Scale = new(scale);
            stage.AnchorMin = new(.5f);
            stage.AnchorMax = new(.5f);
            stage.Pivot = new(.5f);
            stage.AnchoredPosition = default;
        }
    }

    public void RemoveAllListeners() => Events = null;

    public void Open(string url, bool autoPlay)
    {
        Stop();
        // Never a file of this machine.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var parsed) || parsed.Scheme != Uri.UriSchemeHttp && parsed.Scheme != Uri.UriSchemeHttps)
        {
            Events?.Invoke(this, StreamEvent.Error, "This is no address: " + url);
            return;
        }
        (address, started) = (url, false);
        if (autoPlay) Play();
    }

    public void Play()
    {
        if (address == null || IsPlaying) return;
        IsPlaying = stage.Open = true;
        Sound();
        if (started) return;
        buffering?.Kill();
        buffering = Tween.Call(Buffering, () =>
        {
            started = true;
            Sound();
            Events?.Invoke(this, StreamEvent.Started, "");
        }).RealTime();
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
        if (HasAnnouncer && music != null && balls[^1] > 0) bingoSounds?.PlayAnnouncementBallSound(balls[^1]);
    }

    void Sound()
    {
        var heard = IsPlaying && started && !muted && ActiveAndEnabled;
        if (heard == (music != null)) return;
        // It is silent outside the rooms.
        if (HasAnnouncer) soundManager?.SetMuted(!heard, AudioGroup.Announcement);
        if (heard) music = soundManager?.PlayGroupSound(AudioGroup.MusicMain, "mus_world_map_lp", MusicVolume * volume, loops: 999);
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
