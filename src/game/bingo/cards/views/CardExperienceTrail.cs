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
    Node star = null!;
    [NotCopied] Routine? particleFlight;

    /// <summary>It hasn't gone back to its pool.</summary>
    public bool Flying => particleFlight != null;

    [ViewTemplate("Classic/0/CardExperienceTrail")]
    static Node Make()
    {
        var node = new Node("CardExperienceTrail") { SizeDelta = Vector2.One };
        node.Add<Canvas>().Sort("Default", 2900);
        var trail = node.Add<CardExperienceTrail>();
        trail.flyPath = node.Add<ParticleFlyPath>();
        (trail.flyPath.time, trail.flyPath.easing, trail.flyPath.curveY) = (.9f, Curve.Straight((0, 0), (.3, .12), (1, 1)),
            Curve.Straight((0, 0), (.35, 60), (1, 0)));
        trail.particle = node.Add<Particles>();
        var p = trail.particle;
        (p.Shapes, p.Colours) = ([ParticleShapes.Disc], [Hue.Mint, Hue.SunLight, Hue.Paper0]);
        p.Lifetime = (.35f, .7f);
        p.Speed = (10, 70);
        p.Size = (8, 17);
        p.Growth = .2f;
        p.Rate = 90;
        p.Trailing = true;
        p.Unclipped = true;
        var head = Kit.Icon(node, "star");
        head.Unclipped = true;
        trail.star = head.Node.Dock(.5f, .5f, 0, 0, 38, 38);
        trail.star.Active = false;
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
        star.Active = true;
        star.TurnTo(360, flyPath.time).From(0);
        yield return flyPath.Launch(Node, from, to);
        particle.Stop();
        star.Active = false;
        signals.SendEmpty<FirstNumberDaubedSignal>();
        while (particle.Alive) yield return null;
        particleFlight = null;
        this.Recycle(changeParent: true);
    }

    public void Release()
    {
        particleFlight?.Stop();
        particleFlight = null;
        this.Recycle(changeParent: true);
    }

    /// <summary>Whoever looks at something else meanwhile doesn't find it where it stopped.</summary>
    protected override void OnDisable()
    {
        particle.Clear();
        star.Active = false;
    }

    [ViewSample("Classic/0/CardExperienceTrail")]
    static void Sample(Node view)
    {
        var trail = view.Get<CardExperienceTrail>()!;
        trail.particle.Play();
        trail.star.Active = true;
    }
}
