using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

public enum CardState { Play, Buy, Voucher, Free, Locked, Result }

/// <summary>Numbers by column and row; 0 is the free centre. Almost: the cells of a line that lacks one number.</summary>
public record CardModel(int[,] Numbers, bool[,] Daubed, bool[,]? Almost = null, int Waiting = 0)
{
    public static CardModel Deal(Random random, ISet<int> drawn)
    {
        var numbers = new int[5, 5];
        var daubed = new bool[5, 5];
        for (var c = 0; c < 5; c++)
        {
            var column = Enumerable.Range(c * 15 + 1, 15).OrderBy(_ => random.Next()).Take(5).ToArray();
            for (var r = 0; r < 5; r++)
            {
                numbers[c, r] = c == 2 && r == 2 ? 0 : column[r];
                daubed[c, r] = numbers[c, r] == 0 || drawn.Contains(numbers[c, r]);
            }
        }
        return new(numbers, daubed);
    }

    /// <summary>Most marks on any row, column or diagonal.</summary>
    public (int Marks, bool[,] Line) Best()
    {
        (int, bool[,]) best = (0, new bool[5, 5]);
        for (var line = 0; line < 12; line++)
        {
            var cells = new bool[5, 5];
            var marks = 0;
            for (var i = 0; i < 5; i++)
            {
                var (c, r) = line switch { < 5 => (i, line), < 10 => (line - 5, i), 10 => (i, i), _ => (i, 4 - i) };
                cells[c, r] = true;
                if (Daubed[c, r]) marks++;
            }
            if (marks > best.Item1) best = (marks, cells);
        }
        return best;
    }
}

/// <summary>The 75-ball card: column balls on a coloured frame, numbers on paper, round coral daubs.</summary>
public static class BingoCard
{
    public static readonly bool[,] NoPattern = new bool[5, 5];

    public static void Draw(SKCanvas c, SKRect r, CardModel card, bool[,] pattern, CardState state = CardState.Play)
    {
        var k = r.Width / 300;
        var almost = card.Almost != null;
        Frame(c, r, k, almost ? Hue.Hex(0xFF7A66) : Hue.Hex(0x5CCBD6), almost ? Hue.Hex(0xB52A2B) : Hue.Hex(0x2490A8), almost);
        var cells = new SKRect(r.Left + 8 * k, r.Top + 42 * k, r.Right - 8 * k, r.Bottom - 8 * k);
        float gap = 3 * k, w = (cells.Width - gap * 4) / 5, h = (cells.Height - gap * 4) / 5;
        SKRect Cell(int col, int row) => Rect(cells.Left + col * (w + gap), cells.Top + row * (h + gap), w, h);

        for (var col = 0; col < 5; col++)
        {
            Ball.Letter(c, Cell(col, 0).MidX, r.Top + 22 * k, 15.5f * k, col);
            for (var row = 0; row < 5; row++)
            {
                var cell = Cell(col, row);
                var n = card.Numbers[col, row];
                var waiting = n != 0 && n == card.Waiting;
                var goal = almost && card.Almost![col, row] && !card.Daubed[col, row];
                Field(c, cell, k, pattern[col, row], waiting || goal);
                if (n == 0) { c.Icon("star", cell.MidX, cell.MidY, h * .82f); continue; }
                if (card.Daubed[col, row] && !waiting) Daub(c, cell.MidX, cell.MidY - 1, h * .475f);
                c.Label(n.ToString(), cell, Fonts.Amount.At(27 * k), card.Daubed[col, row] && !waiting ? SKColors.White : Hue.Ink);
            }
        }
        if (almost) Edge(c, card.Almost!, Cell, gap, k);
    }

    public static void Frame(SKCanvas c, SKRect r, float k, SKColor top, SKColor bottom, bool lit = false, bool awning = true)
    {
        var radius = 18 * k;
        if (lit) { c.Glow(r, radius, 4 * k, 30 * k, Hue.Sun.A(.9f)); c.Round(r.Inset(-4 * k), radius + 4 * k, top, bottom); c.Rim(r.Inset(-4 * k), radius + 4 * k, 1.6f * k, Hue.SunLight, Hue.Sun); }
        c.Shadow(r, radius, 5 * k, 10 * k, .5f);
        c.Round(r, radius, top, bottom);
        c.Rim(r, radius, 1.6f * k, SKColors.White.A(.65f), SKColors.White.A(.1f));
        if (awning) Awning(c, r, k, lit);
        if (!lit) return;
        using var path = RoundPath(r.Inset(1.6f * k), radius - 1.6f * k);
        using var measure = new SKPathMeasure(path);
        var count = MathF.Round(measure.Length / (22 * k));
        for (var i = 0; i < count; i++) if (measure.GetPosition(measure.Length * i / count, out var p)) Scenery.Bulb(c, p.X, p.Y, 3.3f * k);
    }

    /// <summary>One stripe for each column.</summary>
    static void Awning(SKCanvas c, SKRect r, float k, bool lit)
    {
        c.Save(); c.ClipRound(new SKRect(r.Left + 7 * k, r.Top + 5 * k, r.Right - 7 * k, r.Bottom), 13 * k);
        Panel.Awning(c, r.Left + 7 * k, r.Top + 5 * k, r.Width - 14 * k, 35 * k, (r.Width - 14 * k) / 5, lit ? Hue.Coral : Hue.Hex(0x1A6F89), drop: 9 * k);
        c.Restore();
    }

    public static void Field(SKCanvas c, SKRect cell, float k, bool pattern, bool waiting)
    {
        var radius = 8 * k;
        c.Round(cell, radius, pattern ? Hue.Hex(0xDDA544) : Hue.Hex(0xD9BE94));
        var face = new SKRect(cell.Left, cell.Top, cell.Right, cell.Bottom - 2.2f * k);
        c.Round(face, radius, pattern ? [Hue.Hex(0xFFF0BE), Hue.Hex(0xFFDE8C)] : [SKColors.White, Hue.Paper100]);
        if (!waiting) return;
        c.Round(face, radius, Hue.Hex(0xFFF3B0), Hue.Sun);
        c.Rim(face.Inset(-1), radius, 3.2f * k, Hue.Coral);
    }

    /// <summary>A round stamp of wet paint with a darker rim; the number on it turns white.</summary>
    public static void Daub(SKCanvas c, float x, float y, float r)
    {
        using (var paint = Radial(x, y, r, [Hue.Hex(0xD63F33), Hue.Hex(0xCB352C), Hue.Hex(0xA01C20)], [0, .78f, 1])) c.DrawCircle(x, y, r, paint);
        c.Arc(Rect(x - r * .76f, y - r * .76f, r * 1.52f, r * 1.52f), 200, 62, r * .10f, SKColors.White.A(.6f));
    }

    /// <summary>The border of the almost-won cells: every edge between a marked and an unmarked cell.</summary>
    static void Edge(SKCanvas c, bool[,] cells, Func<int, int, SKRect> at, float gap, float k)
    {
        using var area = Trace(p =>
        {
            for (var col = 0; col < 5; col++)
                for (var row = 0; row < 5; row++)
                    if (cells[col, row]) p.AddRoundRect(at(col, row).Inset(-gap / 2 - .3f), 9 * k, 9 * k);
        });
        using var border = area.Simplify() ?? new SKPath(area);
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4 * k))
        using (var glow = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 8 * k, Color = Hue.Sun, MaskFilter = mask }) c.DrawPath(border, glow);
        c.Outline(border, 4.5f * k, Hue.Hex(0xD97706));
        c.Outline(border, 2.2f * k, Hue.SunLight);
    }
}
