using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A small sailing boat; its foot stands on the water at the given point. 80 units wide at scale 1.</summary>
public static class Sail
{
    public static void Draw(SKCanvas c, float x, float y, float scale = 1, SKColor? hull = null, SKColor? jib = null, bool flip = false,
        string? crew = null)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(flip ? -scale : scale, scale);
        SKColor body = hull ?? Hue.Coral, front = jib ?? Hue.Sun;
        using (var big = Path("M4 -92C26 -66 38 -40 38 -16H4Z"))
        {
            c.Outline(big, 5, Hue.Sea900);
            c.Shape(big, Hue.Paper0, Hue.Paper200);
        }
        using (var stripe = Path("M4 -62C16 -56 26 -50 32 -42L35.5 -31C26 -38 16 -42 4 -45Z")) c.Shape(stripe, body);
        using (var small = Path("M-4 -80C-18 -60 -28 -38 -30 -16H-4Z"))
        {
            c.Outline(small, 5, Hue.Sea900);
            c.Shape(small, front.Lighter(.35f), front);
        }
        c.Line(0, -98, 0, -8, 6, Hue.Sea900);
        c.Line(0, -97, 0, -8, 2.6f, Hue.Hex(0xB07A4C));
        using (var flag = Path("M1 -99l18 5 -18 6z"))
        {
            c.Outline(flag, 3, Hue.Sea900);
            c.Shape(flag, body);
        }
        if (crew != null)
        {
            c.Save();
            c.ClipRect(Rect(-60, -100, 120, 92));
            c.Art(crew, Rect(-34, -64, 62, 80));
            c.Restore();
        }
        using (var boat = Path("M-40 -12H46C42 6 32 14 20 14H-18C-30 14 -38 4 -40 -12Z"))
        {
            c.Outline(boat, 5, Hue.Sea900);
            c.Shape(boat, body.Lighter(.12f), body.Darker(.32f));
        }
        c.Line(-34, -6, 39, -6, 3.2f, Hue.Paper100);
        c.Restore();
    }
}
