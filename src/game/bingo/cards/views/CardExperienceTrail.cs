using System.Collections;
using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Game.Kit;

namespace Orb.Bingo.Game.Card;

/// <summary>Carries the experience of a card to the player's level, and goes back to its pool by itself.</summary>
public sealed class CardExperienceTrail : RectTransformPanel
{
    /// <summary>The card has come to rest by then.</summary>
    const double XP_MOVE_DELAY = .85;

    ParticleFlyPath flyPath = null!;
    Particles particle = null!;
    [NotCopied] Routine? particleFlight;

    public bool Flying => particleFlight is { Running: true };

    [ViewTemplate("Classic/0/CardExperienceTrail")]
    static Node Make()
    {
        var node = new Node("CardExperienceTrail") { SizeDelta = Vector2.Zero };
        node.Add<Canvas>().Sort("Default", 2900);
        var trail = node.Add<CardExperienceTrail>();
        trail.flyPath = node.Add<ParticleFlyPath>();
        (trail.flyPath.time, trail.flyPath.easing, trail.flyPath.curveY) = (.9f, Curve.Straight((0, 0), (.3, .12), (1, 1)), Curve.Straight((0, 0), (.35, 60), (1, 0)));
        trail.particle = node.Add<Particles>();
        var p = trail.particle;
        (p.Shapes, p.Colours) = ([ParticleShapes.Disc], [Hue.Mint, Hue.SunLight, Hue.Paper0]);
        (p.Lifetime, p.Speed, p.Size, p.Growth, p.Rate, p.Trailing) = ((.3f, .6f), (10, 60), (6, 13), .2f, 90, true);
        return node;
    }

    public void LaunchExperienceFlight(Vector2 levelPoint, Node flyStartPos, ISignalSender signals)
    {
        particleFlight?.Stop();
        particleFlight = StartRoutine(Fly(levelPoint, flyStartPos, signals));
    }

    IEnumerator Fly(Vector2 to, Node start, ISignalSender signals)
    {
        yield return Wait.Seconds(XP_MOVE_DELAY);
        var from = start.WorldPosition;
        Node.WorldPosition = from;
        particle.Play();
        yield return flyPath.Launch(Node, from, to);
        particle.Stop();
        signals.SendEmpty<FirstNumberDaubedSignal>();
        while (particle.Alive) yield return null;
        particleFlight = null;
        this.Recycle(changeParent: true);
    }

    public void Release()
    {
        particleFlight?.Stop();
        particleFlight = null;
        particle.Clear();
        this.Recycle(changeParent: true);
    }
}
