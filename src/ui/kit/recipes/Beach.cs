using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The beach from above: what lies on the sand and floats on the water. Shadows fall to the lower right.</summary>
public static class Beach
{
    static readonly SKColor Edge = Hue.Hex(0x0B3F5A);

    static void Cast(SKCanvas c, SKPath path, float dx, float dy, float blur = 3)
    {
        using var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.34f), MaskFilter = mask };
        c.Save();
        c.Translate(dx, dy);
        c.DrawPath(path, p);
        c.Restore();
    }

    public static void Umbrella(SKCanvas c, float x, float y, float r, SKColor tone, float turn = 0)
    {
        using var whole = Trace(p =>
        {
            for (var i = 0; i < 10; i++)
            {
                float a = MathF.PI / 5 * i + turn, b = a + MathF.PI / 5, m = (a + b) / 2;
                if (i == 0) p.MoveTo(x + r * MathF.Cos(a), y + r * MathF.Sin(a));
                p.QuadTo(x + r * .97f * MathF.Cos(m), y + r * .97f * MathF.Sin(m), x + r * MathF.Cos(b), y + r * MathF.Sin(b));
            }
            p.Close();
        });
        Cast(c, whole, r * .28f, r * .34f, r * .09f);
        c.Outline(whole, 4.5f, Edge);
        for (var i = 0; i < 10; i++)
        {
            float a = MathF.PI / 5 * i + turn, b = a + MathF.PI / 5, m = (a + b) / 2;
            using var wedge = Trace(p =>
            {
                p.MoveTo(x, y);
                p.LineTo(x + r * MathF.Cos(a), y + r * MathF.Sin(a));
                p.QuadTo(x + r * .97f * MathF.Cos(m), y + r * .97f * MathF.Sin(m), x + r * MathF.Cos(b), y + r * MathF.Sin(b));
                p.Close();
            });
            var light = .5f - .5f * MathF.Sin(m + .6f);
            c.Shape(wedge, (i % 2 == 0 ? tone : Hue.Paper0).Mix(i % 2 == 0 ? tone.Darker(.28f) : Hue.Paper300, 1 - light));
        }
        c.Disc(x, y, r * .13f, Edge);
        c.Disc(x, y, r * .08f, Hue.SunLight);
    }

    public static void Towel(SKCanvas c, float x, float y, float turn, SKColor tone, float s = 1)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        c.Scale(s);
        var r = Rect(-19, -35, 38, 70);
        using (var path = RoundPath(r, 3)) Cast(c, path, 2, 3, 2);
        c.Round(r.Inset(-2), 5, Edge);
        c.Round(r, 3, tone.Lighter(.25f), tone);
        for (var i = 0; i < 3; i++) c.Round(Rect(-19, -27 + i * 9, 38, 4.5f), 0, Hue.Paper0);
        c.Round(Rect(-19, 22, 38, 4.5f), 0, Hue.Paper0);
        c.Restore();
    }

    public static void Palm(SKCanvas c, float x, float y, float r, float turn = 0)
    {
        using var leaf = Path("M0 0C12 -16 34 -20 56 -6C64 -2 70 6 74 14C58 8 46 10 34 12C20 14 8 12 0 0Z");
        using var crown = Trace(p =>
        {
            for (var i = 0; i < 7; i++)
            {
                var m = SKMatrix.CreateRotationDegrees(i * 51.4f + turn).PreConcat(SKMatrix.CreateScale(r / 74, r / 74))
                    .PostConcat(SKMatrix.CreateTranslation(x, y));
                p.AddPath(leaf, in m);
            }
        });
        Cast(c, crown, r * .20f, r * .26f, r * .05f);
        c.Outline(crown, 4.5f, Edge);
        for (var i = 0; i < 7; i++)
        {
            c.Save();
            c.Translate(x, y);
            c.RotateDegrees(i * 51.4f + turn);
            c.Scale(r / 74);
            c.Shape(leaf, i % 2 == 0 ? Hue.Hex(0x7FD35F) : Hue.Hex(0x5FBF58), i % 2 == 0 ? Hue.Hex(0x2E9A50) : Hue.Hex(0x22844A));
            using (var vein = Path("M4 -1C24 -8 46 -4 66 8")) c.Outline(vein, 2, Hue.Hex(0x1B6B3E).A(.55f));
            c.Restore();
        }
        foreach (var (dx, dy) in new[] { (-4f, 2f), (5f, 3f), (1f, -5f) })
        {
            c.Disc(x + dx * r / 50, y + dy * r / 50, r * .09f, Edge);
            c.Disc(x + dx * r / 50, y + dy * r / 50, r * .06f, Hue.Hex(0xC98A52));
        }
    }

    public static void Ball(SKCanvas c, float x, float y, float r)
    {
        using (var path = Trace(p => p.AddCircle(x, y, r))) Cast(c, path, r * .3f, r * .4f, 2);
        c.Disc(x, y, r + 2, Edge);
        c.Disc(x, y, r, Hue.Paper0);
        SKColor[] tones = [Hue.Coral, Hue.Sun, Hue.Hex(0x2380CF)];
        for (var i = 0; i < 3; i++)
        {
            var a = i * 2.094f;
            using var part = Trace(p =>
            {
                p.MoveTo(x - r * .2f, y - r * .2f);
                p.LineTo(x + r * MathF.Cos(a), y + r * MathF.Sin(a));
                p.ArcTo(Rect(x - r, y - r, r * 2, r * 2), a * 180 / MathF.PI, 60, false);
                p.Close();
            });
            c.Shape(part, tones[i]);
        }
        c.Disc(x - r * .2f, y - r * .2f, r * .2f, Hue.Paper0);
        c.Disc(x - r * .35f, y - r * .45f, r * .16f, SKColors.White.A(.8f));
    }

    /// <summary>A swimming ring on the water.</summary>
    public static void Ring(SKCanvas c, float x, float y, float r, SKColor tone)
    {
        c.Arc(Rect(x - r, y - r + r * .22f, r * 2, r * 2), 0, 360, r * .62f, Hue.Sea950.A(.2f));
        c.Arc(Rect(x - r, y - r, r * 2, r * 2), 0, 360, r * .62f + 5, Edge);
        c.Arc(Rect(x - r, y - r, r * 2, r * 2), 0, 360, r * .62f, Hue.Paper0);
        using var p = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = r * .62f, Color = tone };
        for (var i = 0; i < 4; i++) c.DrawArc(Rect(x - r, y - r, r * 2, r * 2), i * 90 + 22, 45, false, p);
        c.Arc(Rect(x - r * 1.12f, y - r * 1.12f, r * 2.24f, r * 2.24f), 200, 60, r * .10f, SKColors.White.A(.75f));
    }

    public static void Board(SKCanvas c, float x, float y, float turn, SKColor tone, float s = 1)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        c.Scale(s);
        using var path = Path("M0 -58C15 -40 18 -10 16 18C15 40 8 54 0 56C-8 54 -15 40 -16 18C-18 -10 -15 -40 0 -58Z");
        Cast(c, path, 4, 5, 2.5f);
        c.Outline(path, 4.5f, Edge);
        c.Shape(path, tone.Lighter(.3f), tone);
        c.Line(0, -48, 0, 48, 4, Hue.Paper0);
        c.Restore();
    }

    public static void Castle(SKCanvas c, float x, float y, float s)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(s);
        SKColor light = Hue.Hex(0xFFE2A6), dark = Hue.Hex(0xC88F4C), edge = Hue.Hex(0x7A4A22);
        using (var mound = Trace(p => p.AddOval(Rect(-46, -32, 92, 70))))
        {
            Cast(c, mound, 5, 6, 4);
            c.Shape(mound, Hue.Hex(0xF0C27E), Hue.Hex(0xD9A45C));
        }
        var wall = Rect(-24, -18, 48, 40);
        c.Round(wall.Inset(-2), 5, edge);
        c.Round(wall, 3, light, dark.Lighter(.25f));
        c.Round(wall.Inset(8), 2, dark);
        foreach (var (dx, dy) in new[] { (-24f, -18f), (24f, -18f), (-24f, 22f), (24f, 22f) })
        {
            c.Disc(dx, dy, 13, edge);
            c.Disc(dx, dy, 11, light, dark.Lighter(.15f));
            c.Disc(dx, dy, 6, dark);
        }
        c.Line(0, 0, 0, -4, 3, edge);
        using (var flag = Path("M0 -4l20 -7 -3 9 3 8 -20 -3z"))
        {
            c.Outline(flag, 3, edge);
            c.Shape(flag, Hue.Coral);
        }
        c.Restore();
    }
}
