using SkiaSharp;

namespace Orb.Game.Kit.Recipes;

/// <summary>All numbers of a game on shelves; the drawn ones are marked in the colour of their column.</summary>
public static class BallRack
{
    public static void Shelf(SKCanvas c, SKRect r)
    {
        c.Round(r, 13, Hue.Sea950.A(.42f));
        c.Rim(r, 13, 1.4f, Hue.Sea950.A(.6f), Hue.Sea400.A(.28f));
    }

    public static void Mark(SKCanvas c, SKRect cell, int column)
    {
        var tone = Hue.Column[column];
        c.Round(cell, 10, tone.Lighter(.14f), tone.Darker(.1f), Hue.ColumnDeep[column]);
        c.Round(new SKRect(cell.Left + 5, cell.Top + 3, cell.Right - 5, cell.Top + 8), 2.5f, SKColors.White.A(.45f));
    }

    /// <summary>Behind the mark of the newest ball.</summary>
    public static void Glow(SKCanvas c, SKRect cell)
    {
        c.Glow(cell, 10, 3, 12, Hue.SunLight);
        c.Round(cell.Inset(-3), 12, Hue.SunLight, Hue.Sun);
    }
}
