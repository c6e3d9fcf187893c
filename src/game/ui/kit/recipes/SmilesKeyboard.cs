/*
 * Draws one page of the smiles keyboard from what the caller passes in: the tabs, the chosen one,
 * the page's smiles and the index to highlight, where -1 matches none. The tabs are painted before
 * the sheet, which then covers their feet.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The smiles keyboard: a tab for each category, pages of seven by three smiles that scroll sideways.</summary>
public static class SmilesKeyboard
{
    public static void Draw(SKCanvas c, SKRect r, string[] tabs, int chosen, string[] smiles, int over = -1)
    {
        Panel.Sea(c, r, 20, .98f);
        var sheet = new SKRect(r.Left + 8, r.Top + 54, r.Right - 8, r.Bottom - 8);
        var w = (sheet.Width - 8) / tabs.Length;
        for (var i = 0; i < tabs.Length; i++)
        {
            var on = i == chosen;
            // Both kinds of tab reach below the sheet's top edge at 54, and the clip cuts them
            // there, so only the upper corners look round. The chosen one shares the sheet's top
            // colour and seems to grow out of it.
            var t = Rect(sheet.Left + 4 + i * w + 3, r.Top + (on ? 8 : 12), w - 6, 62);
            c.Save(); c.ClipRect(new SKRect(t.Left, t.Top, t.Right, sheet.Top + 1));
            c.Round(t, 13, on ? [Hue.Paper0, Hue.Paper0] : [Hue.Sea600, Hue.Sea700]);
            if (!on) c.Rim(t, 13, 1.5f, SKColors.White.A(.3f), SKColors.White.A(0));
            c.Restore();
            c.Icon(tabs[i], t.MidX, r.Top + 32, on ? 37 : 31);
        }
        c.Round(sheet, 14, Hue.Paper0, Hue.Paper100, Hue.Paper200);
        float cw = (sheet.Width - 16) / 7, ch = (sheet.Height - 22) / 3;
        for (var i = 0; i < smiles.Length; i++)
        {
            // Turns the index into column and row: 9 gives column 2, row 1, both counted from 0. A
            // page holds 21 smiles; index 21 would land below the sheet.
            float x = sheet.Left + 8 + (i % 7 + .5f) * cw, y = sheet.Top + 6 + (i / 7 + .5f) * ch;
            if (i == over) { var cell = Rect(x - cw / 2 + 3, y - ch / 2 + 2, cw - 6, ch - 4); c.Glow(cell, 12, 0, 9, Hue.Sun); c.Round(cell, 12, Hue.Hex(0xFFEBA6), Hue.Hex(0xFFCB55)); }
            // Limited by the row height: rows of 60 give 50.4, or about 54.4 when highlighted.
            c.Icon("smiles/" + smiles[i], x, y, Math.Min(60, ch * .84f) * (i == over ? 1.08f : 1));
        }
        // Where the page stands among the smiles of its category.
        var bar = Rect(sheet.MidX - 70, sheet.Bottom - 12, 140, 6);
        c.Round(bar, 3, Hue.Paper300); c.Round(Rect(bar.Left, bar.Top, 54, 6), 3, Hue.Sea600);
    }
}
