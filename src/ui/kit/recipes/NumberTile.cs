/*
 * Paints one tile as a base with a face 3 units shorter on top, so the base shows as a lower edge.
 * The column indexes both colour tables directly and must exist in each.
 */
using SkiaSharp;

namespace Orb.Game.Kit.Recipes;

/// <summary>A number that can be chosen, in the colour of its column.</summary>
public static class NumberTile
{
    public static void Draw(SKCanvas c, SKRect r, int number, int column, bool chosen)
    {
        var (tone, deep) = (Hue.Column[column], Hue.ColumnDeep[column]);
        if (chosen)
        {
            // Glow and gold reach beyond r, the gold by 4 units, and must come before the base
            // that covers their middle.
            c.Glow(r, 11, 4, 12, Hue.Sun);
            c.Round(r.Inset(-4), 14, Hue.SunLight, Hue.Brass);
        }
        c.Round(r, 11, chosen ? deep : tone.Mix(Hue.Paper300, .45f));
        var face = new SKRect(r.Left, r.Top, r.Right, r.Bottom - 3);
        if (chosen) c.Round(face, 11, tone.Darker(.08f), deep);
        else c.Round(face, 11, SKColors.White, tone.Lighter(.80f));
        c.Label(number.ToString(), face, Fonts.Amount.At(20), chosen ? SKColors.White : Hue.Ink);
    }
}
