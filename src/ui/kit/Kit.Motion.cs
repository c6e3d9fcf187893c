namespace Orb.Game.Kit;

// What flies and moves, and how things move: whatever appears, answers or asks uses one of these, so that all screens move alike.
public static partial class Kit
{
    /// <summary>Comes up out of nothing, or lands from above if it starts larger; with a small swing at its end.</summary>
    public static Tween Pop(this Node node, float from = .4f, double seconds = .26, double delay = 0)
    {
        Tween.Kill(node);
        return node.ScaleTo(1, seconds).From(new(from)).Ease(Ease.OutBack).Delay(delay).RealTime();
    }

    /// <summary>Swells once and is as before: "here", "got it".</summary>
    public static Tween Hop(this Node node, float by = .18f, double seconds = .3, double delay = 0)
    {
        Tween.Kill(node);
        node.Scale = new(1);
        return node.ScaleTo(1 + by, seconds).Ease(static t => Math.Sin(t * Math.PI)).Delay(delay).RealTime();
    }

    /// <summary>
    /// Drops of paint where something was marked. Throw them with <see cref="Splash(Particles, Node, SkiaSharp.SKColor)"/>.
    /// </summary>
    public static Particles Splash(Node parent, string name = "Splash")
    {
        var node = new Node(name, parent) { SizeDelta = new(1) };
        var splash = node.Add<Particles>();
        splash.Lifetime = (.24f, .42f);
        splash.Speed = (120, 330);
        splash.Size = (6, 14);
        splash.Radius = (20, 26);
        splash.Drag = 5;
        splash.Growth = .35f;
        splash.Fading = .5f;
        splash.Trailing = true;
        splash.RealTime = true;
        splash.Unclipped = true;
        return splash;
    }

    public static void Splash(this Particles splash, Node at, SkiaSharp.SKColor tone)
    {
        if (!Lively.On) return;
        splash.Node.WorldPosition = at.ToWorld(at.Rect.Center);
        splash.Colours = [tone, tone.Lighter(.25f), Hue.SunLight];
        // A few to every side.
        splash.Arc = 40;
        for (var side = 0; side < 360; side += 45)
        {
            splash.Direction = side;
            splash.Burst(2);
        }
    }

    /// <summary>Things on their way over everything else. It fills a node above both ends, on any canvas.</summary>
    public static Flight Flight(Node parent, string name = "Flight")
    {
        var flight = New<Flight>(parent, name);
        flight.Spin = (-240, 240);
        return flight;
    }

    /// <summary>Sends icons from the middle of one node to that of another; <paramref name="landed"/> is called for each.</summary>
    public static void Send(this Flight flight, string icon, Node from, Node to, int count = 1, Action? landed = null)
    {
        if (Pictures.Get("icons/" + icon) is { } picture) flight.Send(picture, from.ToWorld(from.Rect.Center), to, count, landed);
    }
}
