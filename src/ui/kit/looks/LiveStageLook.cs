using Orb.Game.Kit.Recipes;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The stage of the live shows: a host, the globe with the balls, and curtains that open.</summary>
public sealed class LiveStageLook : Component
{
    const float Left = 308, Right = 396, Half = LiveStage.Width / 2, HostWidth = 344, HostHeight = 442;

    Node host = null!, left = null!, right = null!;
    Still machine = null!;
    BallLook ball = null!;
    (float Left, float Right) places;
    bool open;

    public LiveStageLook Build()
    {
        Kit.Piece(Node, "Wall", static (c, r) => LiveStage.Wall(c, r), 0, "live wall").At(0, 0, LiveStage.Width, LiveStage.Height).Solid =
            true;
        new Node("Ring", Node).Place(LiveStage.Middle - 262, 68, 524, 524).Add<BulbsLook>()
            .Show(static (c, r, step) => LiveStage.Bulbs(c, r, step), "live ring");
        machine = Kit.Piece(Node, "Machine", static (_, _) => { }).At(LiveStage.Middle + 92, LiveStage.Floor - 304, 228, 346);
        host = Kit.Art(Node, "puffin-cheer", name: "Host").At(LiveStage.Middle - 214, LiveStage.Floor - 392, HostWidth, HostHeight).Node;
        // He stands on his feet when he sways.
        (host.Pivot, host.AnchoredPosition) = (new(.5f, .06f), host.AnchoredPosition - new System.Numerics.Vector2(0, HostHeight * .44f));
        ball = Kit.Ball(Node, 1, name: "Ball").Centred(LiveStage.Middle + 206, 250, 128);
        ball.Node.Active = false;
        Kit.Piece(Node, "Drape", static (c, r) => LiveStage.Curtain(c, r), 0, "live curtain").At(0, 0, Left, LiveStage.Height);
        Kit.Piece(Node, "Drape", static (c, r) => Mirrored(c, r, LiveStage.Curtain), 0, "live curtain right")
            .At(LiveStage.Width - Right, 0, Right, LiveStage.Height);
        left = Kit.Piece(Node, "Curtain", static (c, r) => LiveStage.Closed(c, r), 8, "live closed").At(0, 0, Half, LiveStage.Height).Node;
        right = Kit.Piece(Node, "Curtain", static (c, r) => Mirrored(c, r, LiveStage.Closed), 8, "live closed right")
            .At(Half, 0, Half, LiveStage.Height).Node;
        places = (left.AnchoredPosition.X, right.AnchoredPosition.X);
        Kit.Piece(Node, "Shade", static (c, r) => c.Round(r, 0, Hue.Sea950.A(0), Hue.Sea950.A(.55f)), 0, "live shade")
            .At(0, LiveStage.Height - 200, LiveStage.Width, 200);
        Show([]);
        return this;
    }

    public bool Open
    {
        get => open;
        set
        {
            if (open == value) return;
            open = value;
            Draw(left, places.Left, -1);
            Draw(right, places.Right, 1);
        }
    }

    /// <summary>Past the edge of the screen, or back.</summary>
    void Draw(Node curtain, float place, int side)
    {
        Tween.Kill(curtain);
        curtain.Active = true;
        curtain.MoveXTo(open ? place + side * (Half + 12) : place, 1.3).Ease(Ease.InOutSine).RealTime()
            .OnComplete(() => curtain.Active = !open);
    }

    static void Mirrored(SKCanvas c, SKRect r, Recipe draw)
    {
        c.Translate(r.Width, 0);
        c.Scale(-1, 1);
        draw(c, r);
    }

    /// <summary>The balls that have left the globe.</summary>
    public void Show(IReadOnlyCollection<int> drawn)
    {
        int[] rest = [.. Enumerable.Range(1, 75).Except(drawn).OrderBy(n => n * 31 % 76).Take(16)];
        machine.Show((c, r) => LiveStage.Machine(c, r, rest), 6, string.Join(' ', rest));
    }

    /// <summary>The host shows a ball to everybody.</summary>
    public void Call(int number)
    {
        var node = ball.Node;
        Tween.Kill(node);
        (ball.Number, node.Active, node.GetOrAdd<CanvasGroup>().Alpha) = (number, true, 1);
        node.ScaleTo(1, .45).From(new(.1f)).Ease(Ease.OutBack).RealTime();
        node.FadeTo(0, .3).Delay(2.6).RealTime().OnComplete(() => node.Active = false);
        if (!Lively.On) return;
        host.ScaleTo(new System.Numerics.Vector2(1.02f, .96f), .14).From(new(1)).PingPong(4).Ease(Ease.InOutSine).RealTime();
    }

    protected override void OnEnable()
    {
        Lively.Changed += Sway;
        Sway();
    }

    protected override void OnDisable() => Lively.Changed -= Sway;

    void Sway()
    {
        Tween.Kill(host);
        (host.Rotation, host.Scale) = (0, new(1));
        if (Lively.On) host.TurnTo(-1.6f, 1.7).From(1.6f).PingPong().Ease(Ease.InOutSine).RealTime();
    }
}
