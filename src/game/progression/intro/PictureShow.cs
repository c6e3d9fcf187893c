using System.Collections;
using System.Globalization;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.AssetDownloading;
using Orb.Game.Kit;

namespace Orb.Bingo.IntroVideo;

/// <summary>What a film tells of itself.</summary>
public enum MediaEvent { FirstFrameReady, FinishedPlaying, Error }

/// <summary>
/// Plays a film of still pictures that move a little, with words and music. Its address leads to a playlist:
/// "#EXTINF:seconds,words" and the address of a picture, again and again; "#MUSIC:name" is one of the game's own sounds.
/// </summary>
public sealed class PictureShow : Component
{
    const string Length = "#EXTINF:", Music = "#MUSIC:";
    const double Fade = .6;
    const int MostScenes = 50;

    sealed record Scene(double Seconds, string Words, string Picture);

    [Inject(Optional = true)] readonly IAssetDownloader<Sprite>? loader = null;
    [Inject(Optional = true)] readonly ISoundManager? sounds = null;
    Picture front = null!, back = null!;
    Label words = null!;
    [NotCopied] Routine? film;
    [NotCopied] SoundClip? music;

    /// <summary>With what went wrong, if anything did.</summary>
    public event Action<MediaEvent, string?>? Happened;

    /// <summary>From 0 to 1.</summary>
    public float AudioVolume { get; set; } = 1;

    public static PictureShow Build(Node parent)
    {
        var show = Kit.Group(parent, "Film").Add<PictureShow>();
        show.Node.Add<ClipBox>();
        show.back = Kit.Group(show.Node, "Back").Add<Picture>();
        show.front = Kit.Group(show.Node, "Front").Add<Picture>();
        var strip = Kit.Piece(show.Node, "Strip", static (c, r) => c.Round(r, 0, Hue.Sea950.A(0), Hue.Sea950.A(.8f)), 0, "film strip").Node;
        strip.AnchorMin = new(0, 0);
        strip.AnchorMax = new(1, 0);
        strip.OffsetMin = new(0, 0);
        strip.OffsetMax = new(0, 170);
        show.words = Kit.Paragraph(strip, "", Fonts.Display.At(38), new Ink(Hue.Paper0, Edge: Hue.Sea950, EdgeWidth: 4, Drop: 2.5f),
            Align.Center, "Words").Inside(120, 40, 120, 16);
        show.words.Upright = Upright.Middle;
        return show;
    }

    public void Open(string address)
    {
        Stop();
        film = StartRoutine(Play(address));
    }

    public void Stop()
    {
        film?.Stop();
        music?.Stop();
        (film, music) = (null, null);
    }

    protected override void OnDestroy() => Stop();

    IEnumerator Play(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out _))
        {
            Happened?.Invoke(MediaEvent.Error, "This is no address.");
            yield break;
        }
        var playlist = WebRequest.Get(address).Send();
        yield return Wait.Until(() => playlist.IsCompleted);
        if (!playlist.Result.Success || Read(playlist.Result.Text, address, out var clip) is not { Count: > 0 } scenes)
        {
            Happened?.Invoke(MediaEvent.Error, playlist.Result.Success ? "There is no film at this address." : playlist.Result.Error);
            yield break;
        }
        var next = Load(scenes[0]);
        for (var i = 0; i < scenes.Count; i++)
        {
            yield return Wait.Until(() => next.IsCompleted);
            if (next.Result.Data is not { } picture)
            {
                Happened?.Invoke(MediaEvent.Error, next.Result.ErrorMessage);
                yield break;
            }
            Show(picture, scenes[i], inward: i % 2 == 0);
            if (i == 0)
            {
                if (clip != null) music = sounds?.PlayGroupSound(AudioGroup.MusicMain, clip, AudioVolume, Voice.Forever);
                Happened?.Invoke(MediaEvent.FirstFrameReady, null);
            }
            if (i + 1 < scenes.Count) next = Load(scenes[i + 1]);
            yield return Wait.RealSeconds(scenes[i].Seconds);
        }
        Happened?.Invoke(MediaEvent.FinishedPlaying, null);
    }

    Task<DownloadDataResult<Sprite>> Load(Scene scene) => loader?.Download(scene.Picture)
        ?? Task.FromResult(DownloadDataResult<Sprite>.Failed("Nobody loads pictures."));

    void Show(Sprite picture, Scene scene, bool inward)
    {
        (back, front) = (front, back);
        front.Node.Index = 1; // below the words
        front.Sprite = picture;
        front.Node.Scale = new(inward ? 1 : 1.08f);
        front.Node.ScaleTo(inward ? 1.08f : 1, scene.Seconds + Fade).RealTime();
        // The first one comes with the screen.
        front.Alpha = back.Sprite == null ? 1 : 0;
        front.FadeTo(1, Fade).RealTime();
        words.Text = scene.Words;
    }

    internal void Sample() => Show(Pictures.Get("art/room-sail")!, new(10, "Welcome to the pier!", ""), inward: true);

    /// <summary>Whatever makes no sense is passed over.</summary>
    static List<Scene> Read(string text, string address, out string? clip)
    {
        var (scenes, from) = (new List<Scene>(), new Uri(address));
        clip = null;
        string[]? head = null;
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (line.StartsWith(Length, StringComparison.Ordinal)) head = line[Length.Length..].Split(',', 2);
            else if (line.StartsWith(Music, StringComparison.Ordinal)) clip = line[Music.Length..];
            else if (line[0] != '#' && head != null && scenes.Count < MostScenes
                && double.TryParse(head[0], CultureInfo.InvariantCulture, out var seconds) && Uri.TryCreate(from, line, out var picture))
            {
                scenes.Add(new(Math.Clamp(seconds, .5, 60), head.Length > 1 ? head[1] : "", picture.AbsoluteUri));
                head = null;
            }
        return scenes;
    }
}
