using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The window for good news: the usual stall inside a dark frame on which bulbs run around.</summary>
public static class Marquee
{
    public const float Width = 13;
    static readonly SKColor Warm = Hue.Hex(0xFFAA3C);

    /// <summary>The frame around a stall that fills the rectangle but for the frame's own width.</summary>
    public static void Frame(SKCanvas c, SKRect outer)
    {
        var radius = Unit.RadiusL + Width;
        c.Glow(outer, radius, 2, 40, Hue.Hex(0xFFB03A).A(.5f));
        c.Shadow(outer, radius, 14, 30, .55f);
        c.Round(outer, radius, Hue.SunLight, Hue.Brass);
        c.Round(outer.Inset(2.5f), radius - 2.5f, Hue.Sea700, Hue.Sea950);
        var r = outer.Inset(Width);
        Panel.Stall(c, r, drop: 0, blur: 1);
        c.Rim(r.Inset(-1), Unit.RadiusL + 1, 2, Hue.SunLight, Hue.Brass);
    }

    /// <summary>
    /// Lamps at equal distances along a rounded rectangle; every third one is at its brightest, and <paramref name="run"/> moves them on.
    /// </summary>
    public static void Bulbs(SKCanvas c, SKRect r, float radius, float step, float size, int run = 0, SKColor? halo = null)
    {
        using var path = RoundPath(r, radius);
        using var measure = new SKPathMeasure(path);
        var count = MathF.Round(measure.Length / step / 3) * 3;
        for (var i = 0; i < count; i++)
            if (measure.GetPosition(measure.Length * i / count, out var p))
                Bulb(c, p.X, p.Y, size, (i + 3 - run % 3) % 3 == 0, halo);
    }

    public static void Bulb(SKCanvas c, float x, float y, float size, bool bright, SKColor? halo = null)
    {
        if (halo is { } wide) c.Light(x, y, size * 6, wide.A(bright ? .6f : .4f));
        else
        {
            if (bright) c.Light(x, y, size * 5, Warm.A(.55f));
            c.Light(x, y, size * 3, Warm.A(.5f));
        }
        c.Disc(x, y, size * (bright ? 1.1f : .88f), bright ? SKColors.White : Hue.Hex(0xFFEFB8),
            bright ? Hue.Hex(0xFFF3C4) : Hue.Hex(0xFFCB5E));
    }
}
