using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A picture within a window: sea, light and rays in a golden rim. Gifts, wins and portraits stand on it.</summary>
public static class Stage
{
    public static void Draw(SKCanvas c, SKRect r, Action? scene = null, float radius = 18, float rim = 3.5f, SKPoint? light = null,
        SKColor? top = null, SKColor? bottom = null, float glow = 1)
    {
        c.Shadow(r, radius, 4, 10, .4f);
        c.Round(r, radius, Hue.SunLight, Hue.Brass);
        var inner = r.Inset(rim);
        c.Round(inner, radius - rim, top ?? Hue.Hex(0x2A93AD), bottom ?? Hue.Hex(0x0C3A55));
        c.Save();
        c.ClipRound(inner, radius - rim);
        var p = light ?? new SKPoint(inner.MidX, inner.Top + inner.Height * .4f);
        Rays(c, p.X, p.Y, inner.Width + inner.Height, 14, Hue.SunLight.A(.12f * glow));
        c.Light(p.X, p.Y, Math.Min(inner.Width, inner.Height) * .72f, Hue.SunLight.A(.55f * glow));
        scene?.Invoke();
        c.Restore();
        c.Rim(inner, radius - rim, 1.5f, Hue.Sea950.A(.35f), SKColors.White.A(.12f));
    }

    /// <summary>The same rim around a picture of the art folder, from its top on; art is 10 : 7.</summary>
    public static void View(SKCanvas c, SKRect r, string art, float radius = 18, float rim = 3.5f)
    {
        c.Shadow(r, radius, 4, 10, .4f);
        c.Round(r, radius, Hue.SunLight, Hue.Brass);
        var inner = r.Inset(rim);
        var width = Math.Max(inner.Width, inner.Height / .7f);
        c.Save();
        c.ClipRound(inner, radius - rim);
        c.Art(art, Rect(inner.MidX - width / 2, inner.Top, width, width * .7f));
        c.Restore();
        c.Rim(inner, radius - rim, 1.5f, Hue.Sea950.A(.35f), SKColors.White.A(.12f));
    }

    /// <summary>The rim alone, over a picture whose corners are square.</summary>
    public static void Rim(SKCanvas c, SKRect r, float radius, float rim)
    {
        using var outer = new SKRoundRect(r, radius, radius);
        using var inner = new SKRoundRect(r.Inset(rim), radius - rim, radius - rim);
        using var paint = Fill(r, Hue.SunLight, Hue.Brass);
        c.DrawRoundRectDifference(outer, inner, paint);
    }

    /// <summary>Rays that are turned a little, so that none of their edges lies level.</summary>
    public static void Rays(SKCanvas c, float x, float y, float radius, int count, SKColor color)
    {
        c.Save();
        c.RotateDegrees(90f / count + 4, x, y);
        c.Rays(x, y, radius, count, color);
        c.Restore();
    }

    /// <summary>Rays that fade with the distance, for a single thing that calls the player.</summary>
    public static void Beams(SKCanvas c, float x, float y, float radius, int count, SKColor color)
    {
        using var path = Wedges(x, y, radius, count, i => (MathF.PI * 2 * i / count + .2f, MathF.PI / count * .55f));
        using var p = Radial(x, y, radius, [color, color.A(color.Alpha / 255f * .8f), color.A(0)], [0, .45f, 1]);
        c.DrawPath(path, p);
        using var glow = Radial(x, y, radius * .9f, [color, color.A(color.Alpha / 255f * .5f), color.A(0)], [0, .5f, 1]);
        c.DrawCircle(x, y, radius * .9f, glow);
    }

    /// <summary>Two rows of waves along the foot of a stage.</summary>
    public static void Waves(SKCanvas c, SKRect r, float height, SKColor? color = null)
    {
        var tone = color ?? Hue.Hex(0x2B9FB6);
        for (var row = 0; row < 2; row++)
        {
            float y = r.Bottom - height + row * height * .42f, w = 44 + row * 12;
            var left = r.Left - 30 - row * 20;
            using var wave = Trace(p =>
            {
                p.MoveTo(left, y);
                for (var x = left; x < r.Right + 40; x += w)
                {
                    p.RQuadTo(w * .25f, -9, w * .5f, 0);
                    p.RQuadTo(w * .25f, 9, w * .5f, 0);
                }
                p.LineTo(r.Right + 60, r.Bottom + 4);
                p.LineTo(r.Left - 60, r.Bottom + 4);
                p.Close();
            });
            c.Shape(wave, row == 0 ? tone.A(.55f) : tone, row == 0 ? tone.Darker(.35f).A(.6f) : tone.Darker(.5f));
        }
    }
}
