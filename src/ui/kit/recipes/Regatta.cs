using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>
/// The open sea of the event, and the way that tacks from island to island: eight of them on a screen of 1334 × 750.
/// </summary>
public static class Regatta
{
    public const int Islands = 8;

    /// <summary>How far the islands stand above and below the middle of the way.</summary>
    public const float Middle = 482, Tack = 96;
    const float Dash = 12, Gap = 13;

    public static SKPoint Island(int i) => new(116 + i * 157.5f, i % 2 == 0 ? Middle + Tack : Middle - Tack);

    /// <summary>Deep water over the lower part of the scenery.</summary>
    public static void Sea(SKCanvas c)
    {
        var water = new SKRect(0, 230, 1334, 750);
        SKColor[] depths = [Hue.Hex(0x2FA9BE).A(0), Hue.Hex(0x2FA9BE).A(.92f), Hue.Hex(0x1C86A6), Hue.Hex(0x0F5C80)];
        using (var deep = new SKPaint { Shader = Gradient(water, depths, [0, .2f, .55f, 1]) }) c.DrawRect(water, deep);
        var random = new Random(5);
        for (var i = 0; i < 120; i++)
        {
            float t = random.NextSingle(), y = 270 + t * 470, x = random.NextSingle() * 1334, w = 10 + t * 26;
            using var ripple = Path($"M{x} {y}q{w / 4} {-3 - t * 3} {w / 2} 0t{w / 2} 0");
            c.Outline(ripple, 1.2f + t * 1.5f, SKColors.White.A(.08f + random.NextSingle() * .16f));
        }
    }

    /// <summary>The wake already sailed is a white ribbon; what lies ahead is a line of dashes.</summary>
    /// <param name="sailed">In islands of this screen: 1 is the first one.</param>
    public static void Way(SKCanvas c, float sailed)
    {
        using var path = Course(Islands + 1);
        using var measure = new SKPathMeasure(path);
        var (passed, rest) = ((int)sailed, sailed - (int)sailed);
        var end = Length(passed) + rest * (Length(Math.Min(passed, Islands) + 1) - Length(passed));
        for (var d = end; d < measure.Length; d += Dash + Gap)
        {
            measure.GetPosition(d, out var p);
            measure.GetPosition(d + Dash, out var q);
            c.Line(p.X, p.Y + 2.5f, q.X, q.Y + 2.5f, 7, Hue.Sea950.A(.22f));
            c.Line(p.X, p.Y, q.X, q.Y, 6, SKColors.White.A(.85f));
        }
        if (end <= 0) return;
        using var wake = Trace(p => measure.GetSegment(0, end, p, true));
        c.Outline(wake, 26, SKColors.White.A(.16f));
        c.Outline(wake, 15, SKColors.White.A(.28f));
        c.Outline(wake, 6, SKColors.White.A(.9f));
    }

    static float Length(int stretches)
    {
        using var course = Course(stretches);
        using var measure = new SKPathMeasure(course);
        return measure.Length;
    }

    /// <summary>From the left edge from island to island, and past the last one out of sight.</summary>
    static SKPath Course(int stretches) => Trace(p =>
    {
        var from = new SKPoint(-40, Middle - 12);
        p.MoveTo(from);
        for (var i = 0; i < stretches; i++)
        {
            var to = i == Islands ? new SKPoint(1374, Middle - 12) : Island(i);
            p.CubicTo(from.X + 84, from.Y, to.X - 84, to.Y, to.X, to.Y);
            from = to;
        }
    });

    /// <summary>A bubble with something in it, 84 wide, and a few small ones below.</summary>
    public static void Bubble(SKCanvas c, float x, float y, SKColor tone, string icon)
    {
        using (var p = Radial(x - 12, y - 16, 62, [SKColors.White.A(.55f), tone.Lighter(.5f).A(.3f), tone.A(.66f)],
            [0, .55f, 1]))
            c.DrawCircle(x, y, 42, p);
        c.Arc(Rect(x - 41, y - 41, 82, 82), 0, 360, 2.4f, SKColors.White.A(.85f));
        c.Arc(Rect(x - 34, y - 34, 68, 68), 196, 62, 4, SKColors.White.A(.9f));
        c.Arc(Rect(x - 34, y - 34, 68, 68), 30, 26, 3, SKColors.White.A(.6f));
        c.Icon(icon, x, y - 8, 38, shadow: true);
        foreach (var (dx, dy, r) in new[] { (-36f, 42f, 6f), (-24f, 50f, 3.5f), (36f, 40f, 4.5f) })
        {
            c.Disc(x + dx, y + dy, r, SKColors.White.A(.28f));
            c.Arc(Rect(x + dx - r, y + dy - r, r * 2, r * 2), 0, 360, 1.4f, SKColors.White.A(.8f));
        }
    }
}
