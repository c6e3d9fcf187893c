using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The cabinet of a slot machine with any number of reels of three rows, and a line over them.</summary>
public static class Reels
{
    /// <summary>Hues of the lines, in the order in which they appear.</summary>
    public static readonly SKColor[] LineTones =
    [
        Hue.Hex(0xFF4D6D), Hue.Hex(0x35D07F), Hue.Hex(0x2BC4E8), Hue.Hex(0xFFB02E), Hue.Hex(0x4F7BFF), Hue.Hex(0x9A62FF), Hue.Hex(0xE056D8)
    ];

    const float Gap = 8, Lip = 6;

    /// <summary>The frame with its dark window, still without reels. A win lights it.</summary>
    public static void Cabinet(SKCanvas c, SKRect r, bool won)
    {
        BingoCard.Frame(c, r, 1.5f, CardSkin.Almost, won, awning: false);
        var window = Window(r);
        c.Round(window.Inset(-6), 22, Hue.SunLight, Hue.Brass);
        c.Round(window, 17, Hue.Sea950);
    }

    public static SKRect Window(SKRect cabinet) => cabinet.Inset(24);

    /// <summary>Where one of several reels is, in a window.</summary>
    public static SKRect Reel(SKRect window, int reel, int count)
    {
        var w = (window.Width - Gap * (count + 1)) / count;
        return Rect(window.Left + Gap + reel * (w + Gap), window.Top + Lip, w, window.Height - Lip * 2);
    }

    /// <summary>The paper of a reel, on which its symbols pass.</summary>
    public static void Strip(SKCanvas c, SKRect strip)
    {
        c.Save();
        c.ClipRound(strip, 12);
        c.Round(strip, 0, Hue.Hex(0xD9BE94), Hue.Paper100, SKColors.White, Hue.Paper100, Hue.Hex(0xD9BE94));
        for (var row = 1; row < 3; row++)
            c.Line(strip.Left, strip.Top + row * strip.Height / 3, strip.Right, strip.Top + row * strip.Height / 3, 1.6f, Hue.Paper300,
                false);
        c.Restore();
    }

    /// <summary>A reel turns away into the dark at its upper and lower end.</summary>
    public static void Bend(SKCanvas c, SKRect edge, bool lower)
        => c.Round(edge, 0, Hue.Sea950.A(lower ? 0 : .55f), Hue.Sea950.A(lower ? .55f : 0));

    /// <summary>What lies behind a symbol that wins.</summary>
    public static void Lit(SKCanvas c, SKRect cell)
    {
        c.Round(cell, 0, Hue.Hex(0xFFF3B0), Hue.Hex(0xFFD15A));
        c.Light(cell.MidX, cell.MidY, Math.Min(cell.Width, cell.Height) * .6f, Hue.Paper0.A(.22f));
    }

    /// <summary>Over all that doesn't win.</summary>
    public static readonly SKColor Dark = Hue.Hex(0x8A5A34).A(.20f);

    /// <summary>Symbols are named by column and row. <paramref name="line"/> holds the row for every reel.</summary>
    public static void Draw(SKCanvas c, SKRect r, string[,] symbols, int[]? line = null, int matches = 0, string? amount = null,
        int tone = 0)
    {
        var won = line != null;
        Cabinet(c, r, won);
        if (won) BingoCard.Bulbs(c, r, 1.5f, 0);
        var window = Window(r);
        var count = symbols.GetLength(0);
        float w = Reel(window, 0, count).Width, h = Reel(window, 0, count).Height / 3;
        SKRect Cell(int reel, int row) => Rect(Reel(window, reel, count).Left, window.Top + Lip + row * h, w, h);
        for (var reel = 0; reel < count; reel++)
        {
            var strip = Reel(window, reel, count);
            Strip(c, strip);
            c.Save();
            c.ClipRound(strip, 12);
            for (var row = 0; row < 3; row++)
            {
                var cell = Cell(reel, row);
                var hit = line != null && reel < matches && line[reel] == row;
                if (hit) Lit(c, cell);
                Symbol(c, symbols[reel, row], cell.MidX, cell.MidY, Math.Min(w, h) * (hit ? .88f : .76f));
                if (won && !hit) c.Round(cell, 0, Dark);
            }
            Bend(c, new(strip.Left, strip.Top, strip.Right, strip.Top + 34), false);
            Bend(c, new(strip.Left, strip.Bottom - 34, strip.Right, strip.Bottom), true);
            c.Restore();
        }
        if (line == null) return;

        using var path = Trace(p =>
        {
            p.MoveTo(window.Left - 2, Cell(0, line[0]).MidY);
            for (var reel = 0; reel < count; reel++) p.LineTo(Cell(reel, line[reel]).MidX, Cell(reel, line[reel]).MidY);
            p.LineTo(window.Right + 2, Cell(count - 1, line[^1]).MidY);
        });
        Line(c, path, LineTones[tone]);
        for (var reel = 0; reel < matches; reel++)
        {
            var cell = Cell(reel, line[reel]);
            Symbol(c, symbols[reel, line[reel]], cell.MidX, cell.MidY, Math.Min(w, h) * .88f);
        }
        if (amount == null) return;
        var size = Fonts.Amount.At(34).Measure(amount) + 84;
        var sign = Rect(r.MidX - size / 2, window.Bottom - 27, size, 52);
        Panel.Sign(c, sign, 26, bolts: false);
        c.Icon("coin", sign.Left + 31, sign.MidY, 38);
        c.Label(amount, new SKRect(sign.Left + 52, sign.Top, sign.Right - 18, sign.Bottom), Fonts.Amount.At(34), Hue.SunLight);
    }

    /// <summary>16 wide, dark at the edge and bright in the middle.</summary>
    public static void Line(SKCanvas c, SKPath path, SKColor tone)
    {
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6))
        using (var glow = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 20, StrokeJoin = SKStrokeJoin.Round, Color = tone.A(.8f),
            MaskFilter = mask
        })
            c.DrawPath(path, glow);
        c.Outline(path, 16, tone.Darker(.62f));
        c.Outline(path, 11, tone);
        c.Save();
        c.Translate(0, -2);
        c.Outline(path, 3, SKColors.White.A(.75f));
        c.Restore();
    }

    /// <summary>A line as a small sign in a list: its cells among those of the reels.</summary>
    public static void Small(SKCanvas c, SKRect r, int[] line, int number)
    {
        c.Round(r, 8, Hue.Sea700, Hue.Sea900);
        c.Label($"{number}", new SKRect(r.Left + 4, r.Top, r.Left + 26, r.Bottom), Fonts.Small, Hue.Cream);
        float w = (r.Width - 36) / line.Length, h = (r.Height - 10) / 3;
        for (var reel = 0; reel < line.Length; reel++)
            for (var row = 0; row < 3; row++)
                c.Round(Rect(r.Left + 30 + reel * w, r.Top + 5 + row * h, w - 2, h - 2), 2,
                    line[reel] == row ? Hue.SunLight : Hue.Sea950.A(.6f));
    }

    public static void Symbol(SKCanvas c, string name, float x, float y, float size)
    {
        c.Save();
        c.Translate(0, size * .03f);
        using (var oval = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.16f) })
            c.DrawOval(x, y + size * .47f, size * .34f, size * .05f, oval);
        c.Restore();
        if (Pictures.Get("art/symbol-" + name) != null) c.Art("symbol-" + name, Rect(x - size / 2, y - size / 2, size, size));
        else c.Icon(name, x, y, size);
    }
}
