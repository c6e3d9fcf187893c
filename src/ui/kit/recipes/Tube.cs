using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The strip in which the drawn balls come to rest; also home of the round's countdown.</summary>
public static class Tube
{
    public static void Body(SKCanvas c, SKRect r)
    {
        var radius = r.Height / 2;
        c.Shadow(r, radius, 5, 10, .45f);
        c.Round(r, radius, Hue.SunLight, Hue.Brass);
        c.Round(r.Inset(3), radius - 3, Hue.Sea950, Hue.Sea800);
        c.Rim(r.Inset(3), radius - 3, 1.5f, Hue.Sea950, Hue.Sea400.A(.6f));
    }

    /// <summary>Glass shine above everything in the tube.</summary>
    public static void Glass(SKCanvas c, SKRect r)
    {
        c.Round(new SKRect(r.Left + 26, r.Top + 6, r.Right - 26, r.Top + 14), 4, SKColors.White.A(.22f), SKColors.White.A(.03f));
    }

    /// <summary>A ring that empties, with the seconds in it. Ten seconds or fewer: orange.</summary>
    public static void Ring(SKCanvas c, float x, float y, float r, string text, float left, bool soon = false)
    {
        var tone = soon ? Hue.Soon : Hue.Calm;
        c.Disc(x, y, r, Hue.Sea900);
        c.Arc(Rect(x - r + 3, y - r + 3, r * 2 - 6, r * 2 - 6), 0, 360, 5, Hue.Sea700);
        c.Arc(Rect(x - r + 3, y - r + 3, r * 2 - 6, r * 2 - 6), -90, 360 * left, 5, tone);
        c.Label(text, Rect(x - r + 7, y - r, r * 2 - 14, r * 2), Fonts.Amount.At(r * .86f), tone);
    }
}
