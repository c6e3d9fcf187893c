/*
 * Draws a skin as two small cards around the canvas's origin. Show moves and turns the canvas for
 * each and lets Card paint it from the skin's colours, awning and icon. The second card lies over
 * the first, and the restore between them keeps the first one's shift and turn from adding to the
 * second's.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Two cards in a skin, as the shop shows it.</summary>
public record SkinWare(CardSkin Skin) : IWare
{
    public SKColor Tone => Skin.Tone;

    public void Show(SKCanvas c)
    {
        c.Save();
        c.Translate(20, 4);
        c.RotateDegrees(9);
        Card(c, 3);
        c.Restore();
        c.Save();
        c.Translate(-14, 1);
        c.RotateDegrees(-6);
        Card(c, 8);
        c.Restore();
    }

    void Card(SKCanvas c, int seed)
    {
        var r = Rect(-41, -47, 82, 94);
        c.Shadow(r, 9, 3, 7, .45f);
        c.Round(r, 9, Skin.Tone.Lighter(.12f), Skin.Deep);
        c.Rim(r, 9, 1.4f, SKColors.White.A(.8f), SKColors.White.A(.15f));
        c.Save();
        c.ClipRound(new SKRect(r.Left + 3, r.Top + 3, r.Right - 3, r.Bottom), 6);
        Panel.Awning(c, r.Left + 3, r.Top + 3, r.Width - 6, 15, (r.Width - 6) / 5, Skin.Awning, drop: 5);
        c.Restore();
        for (var i = 0; i < 5; i++)
            c.Disc(r.Left + 10.6f + i * 15.2f, r.Top + 10, 5, Hue.Column[i].Lighter(.2f), Hue.ColumnDeep[i].Lighter(.2f));
        // The fixed seed daubs the same cells at every redraw; a fresh one would make them
        // flicker.
        var random = new Random(seed);
        for (var i = 0; i < 25; i++)
        {
            var cell = Rect(r.Left + 4.5f + i % 5 * 14.8f, r.Top + 20.5f + i / 5 * 14.1f, 13.4f, 12.8f);
            c.Round(cell, 3, SKColors.White, Hue.Paper100);
            // Cell 12 is column 2, row 2, the middle. It draws no random number, so testing it
            // later would change which cells after it are daubed.
            if (i == 12) c.Icon(Skin.Icon, cell.MidX, cell.MidY, 12.5f);
            else if (random.Next(3) == 0) c.Disc(cell.MidX, cell.MidY, 5.4f, Skin.Daub.Lighter(.12f), Skin.Daub.Darker(.15f));
            else c.Round(Rect(cell.MidX - 3, cell.MidY - 1.4f, 6, 2.8f), 1.4f, Hue.InkSoft.A(.55f));
        }
    }
}
