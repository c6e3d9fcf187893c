/*
 * Frames a stall window with running lamps. Window paints from the outside in: glow and shadow,
 * brass edge, dark band, lamps, and then the stall over the middle, and it returns the area left
 * for content. The frame lies outside the given rectangle, so the caller must leave at least 13
 * units free around it. Bulbs can follow any rounded rectangle.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The window for good news: the usual stall inside a dark frame on which bulbs run around.</summary>
public static class Marquee
{
    const float Width = 13;
    static readonly SKColor Warm = Hue.Hex(0xFFAA3C);

    public static SKRect Window(SKCanvas c, SKRect r, string title, bool close = true)
    {
        // A negative inset grows the rectangle; the radius grows by the same amount, which keeps
        // the frame equally wide around the corners.
        var outer = r.Inset(-Width);
        var radius = Unit.RadiusL + Width;
        c.Glow(outer, radius, 2, 40, Hue.Hex(0xFFB03A).A(.5f));
        c.Shadow(outer, radius, 14, 30, .55f);
        c.Round(outer, radius, Hue.SunLight, Hue.Brass);
        c.Round(outer.Inset(2.5f), radius - 2.5f, Hue.Sea700, Hue.Sea950);
        Bulbs(c, outer.Inset(Width * .54f), radius - Width * .54f, 27, 4.2f);
        var paper = Panel.Stall(c, r, drop: 0, blur: 1);
        c.Rim(r.Inset(-1), Unit.RadiusL + 1, 2, Hue.SunLight, Hue.Brass);
        Panel.Title(c, r.MidX, r.Top - 22, title, r.Width - 96);
        if (close) ButtonFace.Icon(c, r.Right - 14, r.Top + 8, 42, "close", ButtonHue.Red, round: true, iconScale: .56f);
        return new SKRect(paper.Left + 18, paper.Top + 58, paper.Right - 18, paper.Bottom - 18);
    }

    /// <summary>Lamps at equal distances along a rounded rectangle; every third one is at its brightest.</summary>
    public static void Bulbs(SKCanvas c, SKRect r, float radius, float step, float size)
    {
        using var path = RoundPath(r, radius);
        using var measure = new SKPathMeasure(path);
        // A multiple of three keeps the bright rhythm unbroken where the path closes. A length of
        // 1000 at step 27 gives 36 lamps about 27.8 apart; a path of at most one and a half steps
        // gets none.
        var count = MathF.Round(measure.Length / step / 3) * 3;
        for (var i = 0; i < count; i++)
        {
            if (!measure.GetPosition(measure.Length * i / count, out var p)) continue;
            var bright = i % 3 == 0;
            if (bright) c.Light(p.X, p.Y, size * 5, Warm.A(.55f));
            c.Light(p.X, p.Y, size * 3, Warm.A(.5f));
            c.Disc(p.X, p.Y, size * (bright ? 1.1f : .88f), bright ? SKColors.White : Hue.Hex(0xFFEFB8), bright ? Hue.Hex(0xFFF3C4) : Hue.Hex(0xFFCB5E));
        }
    }
}
