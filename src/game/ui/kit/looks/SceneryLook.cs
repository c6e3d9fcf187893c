using System.Numerics;
using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The pier behind everything. Clouds drift and the big wheel turns, unless the player has stopped such things.</summary>
public sealed class SceneryLook : Component
{
    const float Turn = 60, Drift = 6;
    /// <summary>So few pictures a second are enough for things so slow, and they leave the processor alone.</summary>
    const float Steps = 12;

    View view = View.Lobby;
    readonly List<Node> clouds = [], gondolas = [];
    Node? rim;
    double last;

    public SceneryLook Show(View what)
    {
        view = what;
        foreach (var c in Node.Children.ToArray()) c.DestroyNow();
        clouds.Clear(); gondolas.Clear();
        var whole = new SKRect(0, 0, 1334, 750);
        var sky = Kit.Piece(Node, "Sky", (c, _) => { c.DrawColor(view.Mood.Sea[^1]); Scenery.Sky(c, whole, view); }, 0, ("sky", view));
        sky.Solid = true;
        foreach (var (x, y, s) in Scenery.Clouds(whole, view))
            clouds.Add(Kit.Piece(Node, "Cloud", (c, r) => Scenery.Cloud(c, 90 * s, 60 * s, s, view.Mood), 0, ("cloud", s, view.Mood)).At(x - 90 * s, y - 60 * s, 196 * s, 96 * s).Node);
        Part("Coast", view.Horizon - 280, Scenery.Coast);
        var (wx, wy, wr) = (view.WheelX, view.WheelY, view.WheelRadius);
        Kit.Piece(Node, "Stand", (c, r) => Scenery.WheelStand(c, r.MidX, 0, wr, view.Mood), 8, ("stand", wr, view.Mood)).At(wx - wr * .6f, wy, wr * 1.2f, wr * 1.18f);
        rim = Kit.Piece(Node, "Wheel", (c, r) => Scenery.WheelRim(c, r.MidX, r.MidY, wr, view.Mood), 20, ("rim", wr, view.Mood)).At(wx - wr, wy - wr, wr * 2, wr * 2).Node;
        // Its few thin lines are drawn faster than a large turned picture is copied.
        rim.Get<Still>()!.Kept = false;
        for (var i = 0; i < Scenery.Gondolas; i++)
        {
            var number = i;
            gondolas.Add(Kit.Piece(Node, "Gondola", (c, r) => Scenery.Gondola(c, r.MidX, r.MidY, wr, number, view.Mood), 0, ("gondola", i % 4, wr, view.Mood)).Node);
        }
        Part("Pier", view.Horizon - 100, Scenery.Pier);
        Move(0);
        return this;

        void Part(string name, float top, Action<SKCanvas, SKRect, View> draw) => Kit.Piece(Node, name, (c, _) => { c.Translate(0, -top); draw(c, whole, view); }, 0, (name, view)).At(0, top, whole.Width, whole.Height - top);
    }

    protected override void OnUpdate()
    {
        if (rim == null || !Lively.On || DimLook.Any || Clock.RealNow - last < 1 / Steps) return;
        var passed = last == 0 ? 0 : Math.Min(Clock.RealNow - last, 1);
        last = Clock.RealNow;
        Move((float)passed);
    }

    void Move(float seconds)
    {
        rim!.Rotation -= 360 / Turn * seconds;
        var side = view.WheelRadius * .32f;
        for (var i = 0; i < gondolas.Count; i++)
        {
            var p = Scenery.Gondola(view.WheelX, view.WheelY, view.WheelRadius, i, -rim.Rotation);
            gondolas[i].Place(p.X - side / 2, p.Y - side / 2, side, side);
        }
        drift += Drift * seconds;
        // Only whole units: a cloud between two pixels would be drawn anew for nothing.
        var way = MathF.Floor(drift);
        if (way == 0) return;
        drift -= way;
        foreach (var c in clouds)
        {
            var x = c.AnchoredPosition.X + way;
            if (x - c.Size.X / 2 > 1334) x = -c.Size.X / 2;
            c.AnchoredPosition = c.AnchoredPosition with { X = x };
        }
    }
    float drift;
}
