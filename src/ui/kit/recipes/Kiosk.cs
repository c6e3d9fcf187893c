using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The front of a shop: awning with its sign above, the counter at the foot. Side games share the counter.</summary>
public static class Kiosk
{
    /// <summary>The lamps on the upper and lower edge of a sign, while there is something to celebrate.</summary>
    public static void SignBulbs(SKCanvas c, SKRect r, int run)
    {
        var count = (int)(r.Width / 19) - 1;
        for (var i = 0; i < count; i++)
        {
            var x = r.MidX + (i - (count - 1) / 2f) * 19;
            Marquee.Bulb(c, x, r.Top + 1.5f, 2.8f, (i + 3 - run) % 3 == 0);
            Marquee.Bulb(c, x, r.Bottom - 1.5f, 2.8f, (i + run) % 3 == 0);
        }
    }

    /// <summary>The dark counter with its golden edge and a pattern of scales.</summary>
    public static void Counter(SKCanvas c, SKRect r)
    {
        c.Round(new SKRect(r.Left, r.Top - 14, r.Right, r.Top), 0, Hue.Sea950.A(0), Hue.Sea950.A(.45f));
        c.Round(r, 0, Hue.Sea700, Hue.Sea900);
        c.Save();
        c.ClipRect(r);
        for (var row = 0; row * 17 < r.Height; row++)
            for (var x = r.Left + row % 2 * 17f; x < r.Right + 17; x += 34)
                for (var ring = 6; ring < 17; ring += 5)
                    c.Arc(Rect(x - ring, r.Top + 14 + row * 17 - ring, ring * 2, ring * 2), 180, 180, 1.6f, Hue.Sea200.A(.055f));
        c.Restore();
        c.Round(new SKRect(r.Left, r.Top, r.Right, r.Top + 4), 0, Hue.SunLight, Hue.Brass);
    }
}
