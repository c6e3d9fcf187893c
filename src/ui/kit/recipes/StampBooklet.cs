using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The pages of a booklet in which stamps are collected.</summary>
public static class StampBooklet
{
    /// <summary>A cover that looks out below a page with a ring binding on its left.</summary>
    public static void Page(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 18, 8, 14, .5f);
        c.Round(r, 18, Hue.Hex(0x2FA3B8), Hue.Hex(0x125A74));
        c.Rim(r, 18, 2, SKColors.White.A(.5f), SKColors.White.A(.1f));
        var page = new SKRect(r.Left + 12, r.Top + 7, r.Right - 8, r.Bottom - 9);
        c.Round(Rect(page.Left, page.Top + 4, page.Width, page.Height), 12, Hue.Paper300);
        c.Round(page, 12, Hue.Paper0, Hue.Paper100);
        for (var y = page.Top + 26; y < page.Bottom - 10; y += 32)
        {
            c.Disc(page.Left + 9, y, 4, Hue.Sea900.A(.7f));
            c.Round(Rect(r.Left - 4, y - 3.5f, 18, 7), 3.5f, SKColors.White, Hue.Hex(0x9DB0B8));
        }
    }

    /// <summary>The place of a stamp that is still missing.</summary>
    public static void Place(SKCanvas c, SKRect r)
    {
        c.Round(r, r.Width * .12f, Hue.Paper200.A(.75f));
        using var dashes = SKPathEffect.CreateDash([r.Width * .09f, r.Width * .07f], 0);
        using var pen = new SKPaint
        { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2, Color = Hue.Paper500.A(.8f), PathEffect = dashes };
        using var edge = RoundPath(r.Inset(2), r.Width * .1f);
        c.DrawPath(edge, pen);
    }
}
