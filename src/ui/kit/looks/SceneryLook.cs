using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The pier behind everything. Clouds drift and the big wheel turns, unless the player has stopped such things.</summary>
public sealed class SceneryLook : Component
{
    const float Turn = 60, Drift = 6;
    /// <summary>So few frames a second are enough for things so slow, and they leave the processor alone.</summary>
    const float Steps = 12;

    View view = View.Lobby;
    readonly List<(Node Node, float Start)> clouds = [];
    readonly List<Node> gondolas = [];
    Node? rim;
    float shown, moved;

    static readonly List<SceneryLook> seen = [];

    /// <summary>The view that the player has before him, or had last.</summary>
    public static View Latest { get; private set; } = View.Lobby;
    public static event Action? LatestChanged;

    // One time for all views: who goes from one screen to the next sees the same clouds.
    static double last;
    static float time;

    public SceneryLook Show(View what)
    {
        view = what;
        Tell();
        foreach (var c in Node.Children.ToArray()) c.DestroyNow();
        clouds.Clear();
        gondolas.Clear();
        var whole = new SKRect(0, 0, 1334, 750);
        var sky = Kit.Piece(Node, "Sky", (c, _) =>
        {
            c.DrawColor(view.Mood.Sea[^1]);
            Scenery.Sky(c, whole, view);
        }, 0, ("sky", view)).At(0, 0, whole.Width, whole.Height);
        sky.Solid = true;
        foreach (var (x, y, s) in Scenery.Clouds(whole, view))
            Cloud(Kit.Piece(Node, "Cloud", (c, r) => Scenery.Cloud(c, 90 * s, 60 * s, s, view.Mood), 0, ("cloud", s, view.Mood))
                .At(x - 90 * s, y - 60 * s, 196 * s, 96 * s).Node);
        Part("Coast", view.Horizon - 280, static (c, r, v) => Scenery.Coast(c, r, v));
        var (wx, wy, wr) = (view.WheelX, view.WheelY, view.WheelRadius);
        Kit.Piece(Node, "Stand", (c, r) => Scenery.WheelStand(c, r.MidX, 0, wr, view.Mood), 8, ("stand", wr, view.Mood))
            .At(wx - wr * .6f, wy, wr * 1.2f, wr * 1.18f);
        rim = Kit.Piece(Node, "Wheel", (c, r) => Scenery.WheelRim(c, r.MidX, r.MidY, wr, view.Mood), 20, ("rim", wr, view.Mood))
            .At(wx - wr, wy - wr, wr * 2, wr * 2).Node;
        // Its few thin lines are drawn faster than a large turned picture is copied.
        rim.Get<Still>()!.Kept = false;
        for (var i = 0; i < Scenery.Gondolas; i++)
        {
            var number = i;
            gondolas.Add(Kit.Piece(Node, "Gondola", (c, r) => Scenery.Gondola(c, r.MidX, r.MidY, wr, number, view.Mood), 0,
                ("gondola", i % 4, wr, view.Mood)).Node);
        }
        Part("Pier", view.Horizon - 100, Scenery.Pier);
        moved = -1;
        Pose();
        return this;

        void Cloud(Node node) => clouds.Add((node, node.AnchoredPosition.X));

        void Part(string name, float top, Action<SKCanvas, SKRect, View> draw) => Kit.Piece(Node, name, (c, _) =>
        {
            c.Translate(0, -top);
            draw(c, whole, view);
        }, 0, (name, view)).At(0, top, whole.Width, whole.Height - top);
    }

    protected override void OnEnable()
    {
        seen.Add(this);
        Tell();
    }
    protected override void OnDisable()
    {
        seen.Remove(this);
        Tell();
    }

    static void Tell()
    {
        if (seen.Count == 0 || seen[^1].view == Latest) return;
        Latest = seen[^1].view;
        LatestChanged?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (rim == null || !Lively.On || DimLook.Any) return;
        var passed = Clock.RealNow - last;
        // Another world may have started over.
        if (passed >= 1 / Steps || passed < 0)
        {
            time += (float)Math.Clamp(passed, 0, 1);
            last = Clock.RealNow;
        }
        if (shown != time) Pose();
    }

    void Pose()
    {
        shown = time;
        rim!.Rotation = -360 / Turn * time % 360;
        var side = view.WheelRadius * .32f;
        for (var i = 0; i < gondolas.Count; i++)
        {
            var p = Scenery.Gondola(view.WheelX, view.WheelY, view.WheelRadius, i, -rim.Rotation);
            gondolas[i].Place(p.X - side / 2, p.Y - side / 2, side, side);
        }
        // Only whole units: a cloud between two pixels would be redrawn for nothing.
        var way = MathF.Floor(time * Drift);
        if (way == moved) return;
        moved = way;
        foreach (var (node, start) in clouds)
        {
            // From the right edge it comes back on the left one.
            var (width, all) = (node.Size.X, 1334 + node.Size.X);
            node.AnchoredPosition = node.AnchoredPosition with { X = (start + width / 2 + way) % all - width / 2 };
        }
    }
}
