using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>
/// The parts of a bingo card: frame with awning and column balls, cells, daubs. <c>k</c> is its scale: 1 at a width of 300.
/// </summary>
public static class BingoCard
{
    /// <summary>Where a cell lies on a card of any size.</summary>
    public static SKRect Cell(SKRect card, int columns, int rows, int column, int row)
    {
        var k = Scale(card, columns);
        float gap = 3 * k, w = (card.Width - 16 * k - gap * (columns - 1)) / columns, h = (card.Height - 50 * k - gap * (rows - 1)) / rows;
        return Rect(card.Left + 8 * k + column * (w + gap), card.Top + 42 * k + row * (h + gap), w, h);
    }

    /// <summary>Five columns fill 300 units, nine fill 504.</summary>
    public static float Scale(SKRect card, int columns) => card.Width / (columns > 5 ? 504 : 300);

    public static void Frame(SKCanvas c, SKRect r, float k, CardSkin skin, bool lit = false, bool awning = true)
    {
        var radius = 18 * k;
        if (lit)
        {
            skin = CardSkin.Almost;
            c.Glow(r, radius, 4 * k, 30 * k, Hue.Sun.A(.9f));
            c.Round(r.Inset(-4 * k), radius + 4 * k, skin.Tone, skin.Deep);
            c.Rim(r.Inset(-4 * k), radius + 4 * k, 1.6f * k, Hue.SunLight, Hue.Sun);
        }
        c.Shadow(r, radius, 5 * k, 10 * k, .5f);
        c.Round(r, radius, skin.Tone, skin.Deep);
        c.Rim(r, radius, 1.6f * k, SKColors.White.A(.65f), SKColors.White.A(.1f));
        if (!awning) return;
        c.Save();
        c.ClipRound(new SKRect(r.Left + 7 * k, r.Top + 5 * k, r.Right - 7 * k, r.Bottom), 13 * k);
        Panel.Awning(c, r.Left + 7 * k, r.Top + 5 * k, r.Width - 14 * k, 35 * k, (r.Width - 14 * k) / 5, skin.Awning, drop: 9 * k);
        c.Restore();
    }

    /// <summary>The balls that head the columns, under one stripe of the awning each.</summary>
    public static void Heads(SKCanvas c, SKRect r, float k)
    {
        for (var i = 0; i < 5; i++) Ball.Letter(c, Cell(r, 5, 5, i, 0).MidX, r.Top + 22 * k, 15.5f * k, i);
    }

    /// <summary>Lamps around a card that lacks one number.</summary>
    public static void Bulbs(SKCanvas c, SKRect r, float k, int run)
        => Marquee.Bulbs(c, r.Inset(1.6f * k), 16.4f * k, 22 * k, 3.3f * k, run, Hue.SunLight);

    public static void Field(SKCanvas c, SKRect cell, float k, bool pattern, bool waiting, bool pressed = false, bool treasure = false,
        SKColor? tint = null)
    {
        var (radius, lip) = (8 * k, 2.2f * k);
        var face = new SKRect(cell.Left, cell.Top + (pressed ? lip : 0), cell.Right, cell.Bottom - (pressed ? 0 : lip));
        if (!pressed) c.Round(cell, radius, treasure ? Hue.Hex(0x14708A) : pattern ? Hue.Hex(0xDDA544) : Hue.Hex(0xD9BE94));
        c.Round(face, radius,
            treasure ? [Hue.Hex(0x7AD3DC), Hue.Hex(0x37A3BA)] :
            pattern ? [Hue.Hex(0xFFF0BE), Hue.Hex(0xFFDE8C)] : [SKColors.White, Hue.Paper100]);
        if (waiting)
        {
            c.Round(face, radius, Hue.Hex(0xFFF3B0), Hue.Sun);
            c.Rim(face.Inset(-1), radius, 3.2f * k, Hue.Coral);
        }
        if (pressed) c.Round(face, radius, tint?.A(.24f) ?? Hue.Sea950.A(.16f));
    }

    /// <summary>A cell of the 90-ball card without a number.</summary>
    public static void Gap(SKCanvas c, SKRect cell, float k) => c.Round(cell, 8 * k, Hue.Sea950.A(.22f));

    /// <summary>A round stamp of wet paint with a darker rim; the number on it turns white.</summary>
    public static void Daub(SKCanvas c, float x, float y, float r, SKColor? color = null)
    {
        var tone = color ?? CardSkin.Sea.Daub;
        using (var paint = Radial(x, y, r, [tone.Lighter(.06f), tone, tone.Darker(.3f)], [0, .78f, 1])) c.DrawCircle(x, y, r, paint);
        c.Arc(Rect(x - r * .76f, y - r * .76f, r * 1.52f, r * 1.52f), 200, 62, r * .10f, SKColors.White.A(.6f));
    }

    /// <summary>The border of some cells: every edge between a marked and an unmarked one.</summary>
    public static void Edge(SKCanvas c, SKRect card, int columns, int rows, Func<int, int, bool> marked)
    {
        var k = Scale(card, columns);
        using var area = Trace(p =>
        {
            for (var column = 0; column < columns; column++)
                for (var row = 0; row < rows; row++)
                {
                    if (!marked(column, row)) continue;
                    var cell = Cell(card, columns, rows, column, row).Inset(-1.5f * k - .3f);
                    p.AddRoundRect(cell, 9 * k, 9 * k);
                    // Neighbours are one area, without notches between their corners.
                    if (column + 1 < columns && marked(column + 1, row))
                        p.AddRect(new(cell.MidX, cell.Top, cell.Right + cell.Width / 2, cell.Bottom));
                    if (row + 1 < rows && marked(column, row + 1))
                        p.AddRect(new(cell.Left, cell.MidY, cell.Right, cell.Bottom + cell.Height / 2));
                }
        });
        using var border = area.Simplify() ?? new SKPath(area);
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4 * k))
        using (var glow = new SKPaint
        { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 8 * k, Color = Hue.Sun, MaskFilter = mask })
            c.DrawPath(border, glow);
        c.Outline(border, 4.5f * k, Hue.Hex(0xD97706));
        c.Outline(border, 2.2f * k, Hue.SunLight);
    }

    /// <summary>The paper that covers the cells while the card isn't played. A locked card of 90 balls shows its empty cells.</summary>
    public static void Cover(SKCanvas c, SKRect r, float k, CardState state, int columns = 5, int rows = 5)
    {
        if (state == CardState.Locked && columns > 5)
        {
            for (var i = 0; i < columns * rows; i++) c.Round(Cell(r, columns, rows, i % columns, i / columns), 8 * k, Hue.Sea950.A(.16f));
            c.Disc(r.MidX, r.MidY + 18 * k, 52 * k, Hue.Hex(0xB9C8CE), Hue.Hex(0x8CA2AD));
            return;
        }
        var face = Rect(r.Left + 8 * k, r.Top + 44 * k, r.Width - 16 * k, r.Height - 52 * k);
        c.Round(face, 12 * k, state switch
        {
            CardState.Locked => [Hue.Hex(0xB9C8CE), Hue.Hex(0x93A8B2)],
            CardState.Free => [Hue.Hex(0xFFF3B0), Hue.Hex(0xFFCB55)],
            _ => [Hue.Paper0, Hue.Paper200],
        });
    }

    /// <summary>The rim of the small card that is shown big.</summary>
    public static void Chosen(SKCanvas c, SKRect r)
    {
        c.Save();
        // The light lies around the card, not on it.
        using (var card = new SKRoundRect(r, 18)) c.ClipRoundRect(card, SKClipOperation.Difference, antialias: true);
        c.Glow(r, 18, 4, 14, Hue.Sun.A(.8f));
        c.Restore();
        c.Rim(r.Inset(-5), 23, 6, Hue.SunLight, Hue.Sun);
    }

    /// <summary>Tells of a drawn number that waits on a small card.</summary>
    public static void Bell(SKCanvas c, SKRect r)
    {
        c.Shadow(r, r.Width / 2, 3, 6, .5f);
        c.Disc(r.MidX, r.MidY, r.Width / 2, Hue.Danger);
        c.Disc(r.MidX, r.MidY, r.Width / 2 - 4, Hue.Paper0, Hue.Paper200);
        c.Icon("bell", r.MidX, r.MidY, r.Width * .68f);
    }

    /// <summary>Dark veil, rays and light over a card that has won.</summary>
    public static void Veil(SKCanvas c, SKRect r, float k)
    {
        c.Save();
        c.ClipRound(r, 18 * k);
        c.Round(r, 0, Hue.Sea950.A(.80f));
        Stage.Rays(c, r.MidX, r.MidY, r.Width + r.Height, 12, Hue.SunLight.A(.22f));
        c.Light(r.MidX, r.MidY, 170 * k, Hue.SunLight.A(.35f));
        c.Restore();
        c.Rim(r, 18 * k, 4 * k, Hue.SunLight, Hue.Brass);
    }
}
