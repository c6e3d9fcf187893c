using System.Collections;
using System.Diagnostics;
using System.Numerics;
using Orb.Bingo.Sounds;
using Orb.Common.Client.content;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.WheelOfFortune;

/// <summary>The curtains before a wheel: they close over one scene and open on the next.</summary>
public class Curtains : Component
{
    /// <summary>Seconds in which they close, stay and open again.</summary>
    public const double Close = .28, Whole = .85;
    const double Shut = .1;

    /// <summary>Seconds after which they surely are closed.</summary>
    const double Closed = Close + .04;

    Animator _animatorCurtains = null!;
    Node scene = null!;
    [Inject(Optional = true)] readonly AssetBundleBingoSounds? _sounds = null;

    /// <param name="scene">Comes and goes while they are closed.</param>
    public static Curtains Build(Node parent, Node scene)
    {
        var curtains = Kit.Group(parent, "Curtains").Add<Curtains>();
        curtains.scene = scene;
        var motion = curtains._animatorCurtains = curtains.Node.Add<Animator>();
        motion.RealTime = true;
        motion.State("open");
        var states = new[]
        {
            (motion.State("open_curtain", Whole).Fade(scene, Ease.Linear, (0, 0), (Close, 0), (Close + .01, 1)), true, true),
            (motion.State("hide_curtain", Whole).Fade(scene, Ease.Linear, (0, 1), (Close, 1), (Close + .01, 0)), true, true),
            (motion.State("open_curtain_classic", Close), true, false),
            (motion.State("hide_curtain_classic", Whole - Close).Fade(scene, Ease.Linear, (0, 0), (Shut, 0), (Shut + .01, 1)), false, true),
        };
        foreach (var side in new[] { 0, 1 })
        {
            var half = Kit.Piece(curtains.Node, "Half", static (c, r) => FortuneWheel.Drape(c, r), 0, "wheel drape").At(side * 667, 0, 667, 750).Node;
            var shut = half.AnchoredPosition;
            var away = shut + new Vector2(side == 0 ? -670 : 670, 0);
            half.AnchoredPosition = away;
            foreach (var (state, closes, opens) in states)
            {
                List<(double, Vector2)> way = closes ? [(0, away), (Close, shut)] : [(0, shut)];
                if (opens) way.Add(((closes ? Close : 0) + Shut, shut));
                if (opens) way.Add((closes ? Whole : Whole - Close, away));
                state.Move(half, Ease.InOutQuad, [.. way]);
            }
        }
        return curtains;
    }

    /// <param name="waits">The next scene is on its way: they stay closed for it, while their window fades away behind them.</param>
    public void ShowCurtains(Func<bool>? waits = null)
    {
        Play("open_curtain_classic");
        if (waits != null) Delay.Call(Closed, () => ScreenFade.Begin(World.Current, waits));
    }

    public void HideCurtains() => Open("hide_curtain_classic");
    public void ShowHideCurtainsOnWindowOpening() => Open("open_curtain");
    public void ShowHideCurtainsOnWindowClosing() => Play("hide_curtain");

    void Play(string state)
    {
        _animatorCurtains.Play(state, 0);
        PlayAnimationSound("curtains");
    }

    void Open(string state)
    {
        Play(state);
        StartRoutine(PrepareScene());
    }

    /// <summary>Paints what the curtains will open on while they hide it, or they would stumble.</summary>
    IEnumerator PrepareScene()
    {
        yield return null;
        var start = Stopwatch.GetTimestamp();
        foreach (var graphic in scene.All<Graphic>().ToArray())
        {
            if (graphic.Exists()) Node.World!.Renderer.Prepare(graphic);
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds < 8) continue;
            yield return null;
            start = Stopwatch.GetTimestamp();
        }
    }

    public void PlayAnimationSound(string soundName) => _sounds?.PlayWofSound(soundName);
}
