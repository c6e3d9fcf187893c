/*
 * Paints the inside of a kiosk in layers that share nothing but the caller's canvas. Wall is the
 * ground and Frame its rim, both with corners of 18, so they belong on the same rectangle. As
 * Frame is a call of its own, planks and goods can be drawn between the two.
 */
using SkiaSharp;

namespace Orb.Game.Kit.Recipes;

/// <summary>The inside of a kiosk.</summary>
public static class Shelves
{
    const float Board = 36;

    /// <summary>Painted boards in a cream frame.</summary>
    public static void Wall(SKCanvas c, SKRect r)
    {
        var paint = Hue.Hex(0x2C8FA6);
        c.Shadow(r, 18, 7, 15, .5f);
        c.Round(r, 18, paint.Lighter(.14f), paint.Darker(.30f));
        c.Save();
        c.ClipRound(r, 18);
        // A dark line with a pale one 2 to its right reads as a groove. The first lies one board
        // in: a wall 100 wide gets grooves at 36 and 72.
        for (var x = r.Left + Board; x < r.Right; x += Board)
        {
            c.Line(x, r.Top, x, r.Bottom, 1.8f, Hue.Sea950.A(.22f), false);
            c.Line(x + 2, r.Top, x + 2, r.Bottom, 1.4f, SKColors.White.A(.14f), false);
        }
        c.Round(new SKRect(r.Left, r.Top, r.Right, r.Top + 18), 0, Hue.Sea950.A(.35f), Hue.Sea950.A(0));
        c.Restore();
    }

    public static void Frame(SKCanvas c, SKRect r) => c.Rim(r, 18, 4, Hue.Paper0, Hue.Paper300);

    /// <summary>A plank on which things stand, 14 high, and its shadow below.</summary>
    public static void Plank(SKCanvas c, SKRect r)
    {
        c.Round(new SKRect(r.Left + 6, r.Bottom, r.Right - 6, r.Bottom + 12), 0, Hue.Sea950.A(.42f), Hue.Sea950.A(0));
        c.Round(r, 4, Hue.Hex(0xF2C48C), Hue.Hex(0xA5623A));
        c.Rim(r, 4, 1.5f, SKColors.White.A(.6f), SKColors.White.A(0));
    }

    /// <summary>Behind the chosen one of several icons.</summary>
    public static void Choice(SKCanvas c, SKRect r)
    {
        c.Round(r, r.Height / 2, Hue.SunLight, Hue.Hex(0xFFA832));
        c.Rim(r, r.Height / 2, 1.5f, SKColors.White.A(.7f), SKColors.White.A(0));
    }
}
