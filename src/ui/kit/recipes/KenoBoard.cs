using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>Eighty fields, ten in a row, in a frame with a line for messages; and the glass that holds the balls.</summary>
public static class KenoBoard
{
    public static void Draw(SKCanvas c, SKRect r, string message, int[] picks, int[] balls)
    {
        BingoCard.Frame(c, r, 1.25f, CardSkin.Sky, awning: false);
        c.Label(message, new SKRect(r.Left + 24, r.Top + 5, r.Right - 24, r.Top + 47), Fonts.Subtitle.At(24),
            new Ink(SKColors.White, Edge: Hue.Hex(0x093A6E), EdgeWidth: 2.6f, Drop: 1.5f));
        var cells = new SKRect(r.Left + 12, r.Top + 50, r.Right - 12, r.Bottom - 12);
        float gap = 5, w = (cells.Width - gap * 9) / 10, h = (cells.Height - gap * 7) / 8;
        var letters = Fonts.Amount.At(Math.Min(25, h * .46f));
        for (var n = 1; n <= 80; n++)
        {
            var cell = Rect(cells.Left + (n - 1) % 10 * (w + gap), cells.Top + (n - 1) / 10 * (h + gap), w, h);
            bool picked = picks.Contains(n), drawn = balls.Contains(n);
            Field(c, cell, picked, picked && drawn);
            if (drawn) Ball(c, cell.MidX, cell.MidY - 1, h * .46f, n, picked);
            else if (picked)
            {
                BingoCard.Daub(c, cell.MidX, cell.MidY, h * .44f);
                c.Label(n.ToString(), cell.Moved(0, 1), letters, SKColors.White);
            }
            else c.Label(n.ToString(), cell.Moved(0, -1), letters, Hue.Ink);
        }
    }

    public static void Field(SKCanvas c, SKRect cell, bool picked, bool hit)
    {
        if (hit) c.Glow(cell, 11, 1, 12, Hue.Sun);
        c.Round(cell, 11, hit ? Hue.Brass : picked ? Hue.Hex(0xE09A86) : Hue.Hex(0xC9B48E));
        var face = new SKRect(cell.Left, cell.Top + (picked ? 2 : 0), cell.Right, cell.Bottom - (picked ? 1 : 3));
        c.Round(face, 11,
            hit ? [Hue.Hex(0xFFF3B0), Hue.Sun] : picked ? [Hue.Hex(0xFFE3D8), Hue.Hex(0xFFCDBC)] : [SKColors.White, Hue.Paper100]);
        if (hit) c.Rim(face, 11, 3, Hue.Paper0, Hue.SunLight);
    }

    /// <summary>Sea glass; a ball that meets a pick turns to gold. Without a number it waits in the glass.</summary>
    public static void Ball(SKCanvas c, float x, float y, float r, int number = 0, bool gold = false)
    {
        SKColor tone = gold ? Hue.Hex(0xFFC22E) : Hue.Hex(0x2FA3B8), deep = gold ? Hue.Hex(0xA85C00) : Hue.Hex(0x0C4A63);
        c.Shadow(Rect(x - r * .86f, y - r * .8f, r * 1.72f, r * 1.8f), r, r * .12f, r * .3f, .45f);
        using (var p = Radial(x - r * .3f, y - r * .42f, r * 1.55f, [tone.Lighter(.55f), tone, deep], [0, .48f, 1]))
            c.DrawCircle(x, y, r, p);
        c.Arc(Rect(x - r * .88f, y - r * .88f, r * 1.76f, r * 1.76f), 28, 106, r * .07f, SKColors.White.A(.30f));
        if (number > 0)
        {
            c.Disc(x, y, r * .73f, Hue.Sea950.A(.28f));
            c.Disc(x, y, r * .70f, Hue.Paper0, gold ? Hue.Hex(0xFFE9B0) : Hue.Paper200);
            c.Label(number.ToString(), Rect(x - r * .66f, y - r * .5f, r * 1.32f, r), Fonts.Amount.At(r * .84f), Hue.Ink);
        }
        c.Save();
        c.Translate(x - r * .40f, y - r * .68f);
        c.RotateDegrees(-32);
        using var shine = new SKPaint { IsAntialias = true, Color = SKColors.White.A(.78f) };
        c.DrawOval(0, 0, r * .30f, r * .12f, shine);
        c.Restore();
    }

    /// <summary>The upright glass: balls rise in it and leave at the top.</summary>
    public static void Glass(SKCanvas c, SKRect r, int count)
    {
        var radius = r.Width / 2;
        c.Shadow(r, radius, 6, 14, .5f);
        c.Round(r, radius, Hue.SunLight, Hue.Brass);
        var inner = r.Inset(5);
        c.Round(inner, radius - 5, Hue.Sea800, Hue.Sea950);
        c.Save();
        c.ClipRound(inner, radius - 5);
        float b = inner.Width / 2 - 4, step = (inner.Height - 12) / count;
        for (var i = 0; i < count; i++)
            Ball(c, inner.MidX + (i % 2 == 0 ? -1.5f : 1.5f), inner.Bottom - 6 - step * (i + .5f), Math.Min(b, step * .52f));
        c.Round(new SKRect(inner.Left + 8, inner.Top + 24, inner.Left + 18, inner.Bottom - 24), 5, SKColors.White.A(.32f),
            SKColors.White.A(.08f));
        c.Restore();
        c.Rim(inner, radius - 5, 1.5f, Hue.Sea950, Hue.Sea400.A(.6f));
        Rings(c, r);
    }

    /// <summary>The brass rings that hold the glass, over its balls.</summary>
    public static void Rings(SKCanvas c, SKRect r)
    {
        foreach (var y in new[] { r.Top + 92, r.Bottom - 104 })
        {
            c.Round(Rect(r.Left - 5, y, r.Width + 10, 13), 5, Hue.SunLight, Hue.Brass);
            c.Rim(Rect(r.Left - 5, y, r.Width + 10, 13), 5, 1.4f, SKColors.White.A(.7f), SKColors.White.A(0));
        }
    }
}
