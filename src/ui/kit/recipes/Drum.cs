using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Parts of everything that turns: sectors, pegs, lamps and the flipper. Angles in degrees, clockwise from the top.</summary>
public static class Drum
{
    public static SKPoint At(float x, float y, float r, float angle)
    {
        var a = (angle - 90) * MathF.PI / 180;
        return new(x + r * MathF.Cos(a), y + r * MathF.Sin(a));
    }

    public static SKPath Sector(float x, float y, float inner, float outer, float from, float sweep) => Trace(p =>
    {
        p.ArcTo(Rect(x - outer, y - outer, outer * 2, outer * 2), from - 90, sweep, true);
        if (inner > 0) p.ArcTo(Rect(x - inner, y - inner, inner * 2, inner * 2), from + sweep - 90, -sweep, false);
        else p.LineTo(x, y);
        p.Close();
    });

    /// <summary>Something drawn upright at a distance from the middle, its head towards the rim.</summary>
    public static void Turned(SKCanvas c, float x, float y, float angle, Action draw)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(angle);
        draw();
        c.Restore();
    }

    public static void Ring(SKCanvas c, float x, float y, float outer, float width, params SKColor[] colors)
    {
        using var p = Fill(Rect(x - outer, y - outer, outer * 2, outer * 2), colors);
        p.Style = SKPaintStyle.Stroke;
        p.StrokeWidth = width;
        c.DrawCircle(x, y, outer - width / 2, p);
    }

    public static void Lamps(SKCanvas c, float x, float y, float r, int count, float size, bool lit, float offset = 0)
    {
        for (var i = 0; i < count; i++)
        {
            var q = At(x, y, r, offset + i * 360f / count);
            Scenery.Bulb(c, q.X, q.Y, size, lit);
        }
    }

    /// <summary>The pointer over the rim; <paramref name="turn"/> is its deflection by a peg.</summary>
    public static void Flipper(SKCanvas c, float x, float y, float size, float turn = 0)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        c.Scale(size / 100);
        using (var blade = Path("M-30 0C-30 -22 30 -22 30 0 30 24 10 66 0 88 -10 66 -30 24 -30 0Z"))
        {
            c.Save();
            c.Translate(0, 7);
            using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5))
            using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.55f), MaskFilter = mask })
                c.DrawPath(blade, p);
            c.Restore();
            c.Shape(blade, Hue.Hex(0xFF8E78), Hue.Coral, Hue.CoralDeep);
            c.Outline(blade, 5, Hue.Sea900);
        }
        using (var shine = Path("M-15 2C-14 22 -6 44 -2 56")) c.Outline(shine, 6, SKColors.White.A(.55f));
        c.Disc(0, 0, 17, Hue.Sea900);
        c.Disc(0, 0, 13, Hue.SunLight, Hue.Brass);
        c.Disc(-3, -4, 4, SKColors.White.A(.8f));
        c.Restore();
    }
}
