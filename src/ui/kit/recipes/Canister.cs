using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The glass canister in which the balls tumble. Drawn ones leave by the pipe on its left.</summary>
public static class Canister
{
    /// <summary>The stand and all that lies behind the balls. The glass is a circle around the point.</summary>
    public static void Back(SKCanvas c, float x, float y, float r)
    {
        using (var legs = Path($"M{x - r * .62f} {y + r * .72f}L{x - r * .74f} {y + r * 1.3f}M{x + r * .62f} {y + r * .72f}L{x + r * .74f} {y + r * 1.3f}"))
        {
            c.Outline(legs, 17, Hue.Sea900);
            c.Outline(legs, 11, Hue.Brass);
            c.Outline(legs, 4, Hue.SunLight);
        }
        var plinth = new SKRect(x - r * 1.02f, y + r * 1.24f, x + r * 1.02f, y + r * 1.42f);
        c.Shadow(plinth, 8, 6, 12, .5f);
        c.Round(plinth.Inset(-3), 10, Hue.Sea900);
        c.Round(plinth, 8, Hue.CoralLight, Hue.Coral, Hue.CoralDeep);
        c.Round(new SKRect(plinth.Left + 8, plinth.Top + 3, plinth.Right - 8, plinth.Top + 6), 2, SKColors.White.A(.5f));

        c.Shadow(Rect(x - r, y - r, r * 2, r * 2), r, 8, 20, .5f);
        c.Disc(x, y, r + 11, Hue.Sea900);
        c.Disc(x, y, r + 8, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, r + 1, Hue.Sea900);
        using (var water = Radial(x, y - r * .3f, r * 1.5f, [Hue.Hex(0x8FE6EA), Hue.Hex(0x2A93AD), Hue.Hex(0x0C3A55)], [0, .55f, 1]))
            c.DrawCircle(x, y, r - 1, water);
        c.Save();
        c.ClipRound(Rect(x - r + 1, y - r + 1, r * 2 - 2, r * 2 - 2), r - 1);
        Stage.Beams(c, x, y - r * .1f, r * 1.3f, 14, Hue.SunLight.A(.35f));
        c.Restore();
    }

    /// <summary>The shine of the glass and the lamps around it.</summary>
    public static void Front(SKCanvas c, float x, float y, float r)
    {
        var outer = Rect(x - r * .88f, y - r * .88f, r * 1.76f, r * 1.76f);
        c.Arc(outer, 200, 62, r * .055f, SKColors.White.A(.75f));
        c.Arc(outer, 270, 12, r * .055f, SKColors.White.A(.6f));
        c.Arc(Rect(x - r * .9f, y - r * .9f, r * 1.8f, r * 1.8f), 30, 70, r * .035f, SKColors.White.A(.35f));
        for (var i = 0; i < 16; i++)
        {
            var a = MathF.PI / 8 * i + .2f;
            Scenery.Bulb(c, x + (r + 4.5f) * MathF.Cos(a), y + (r + 4.5f) * MathF.Sin(a), 3.3f);
        }
    }

    /// <summary>From the glass to the rail.</summary>
    public static void Pipe(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 6, 5, 10, .5f);
        c.Round(r.Inset(0, -3), 4, Hue.SunLight, Hue.Brass);
        c.Round(r, 2, Hue.Sea950, Hue.Sea800);
        c.Round(new SKRect(r.Left, r.Top + 5, r.Right, r.Top + 12), 2, SKColors.White.A(.25f), SKColors.White.A(.04f));
    }

    /// <summary>The stop watch that stands before the glass while cards are sold; the share is what is left of the time.</summary>
    public static void Watch(SKCanvas c, float x, float y, float r, float share, bool soon)
    {
        c.Disc(x, y, r + 5, Hue.Sea950.A(.55f));
        c.Disc(x, y, r, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, r - 5, Hue.Paper0, Hue.Paper200);
        var ring = Rect(x - r + 14, y - r + 14, r * 2 - 28, r * 2 - 28);
        c.Arc(ring, 0, 360, 9, Hue.Paper300);
        c.Arc(ring, -90, 360 * share, 9, soon ? Hue.Danger : Hue.Hex(0x1B8DA5));
    }
}
