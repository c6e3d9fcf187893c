using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The tables of the side games, and what is printed and laid on them.</summary>
public static class Felt
{
    static readonly SKColor[] Wood = [Hue.Hex(0xF2BE86), Hue.Hex(0xB06E42), Hue.Hex(0x7A4327)];

    /// <summary>Teal felt in a wooden rail with a brass edge.</summary>
    public static void Table(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 34, 12, 26, .6f);
        c.Round(r, 34, Wood);
        c.Round(r.Inset(13), 23, Hue.SunLight, Hue.Brass);
        var felt = r.Inset(16);
        using (var cloth = Radial(felt.MidX, felt.MidY, 620, [Hue.Hex(0x2490A8), Hue.Hex(0x156079), Hue.Hex(0x0B3549)], [0, .6f, 1]))
            c.DrawRoundRect(felt, 20, 20, cloth);
        c.Save();
        c.ClipRound(felt, 20);
        c.Round(new SKRect(felt.Left, felt.Top, felt.Right, felt.Top + 16), 0, Hue.Sea950.A(.45f), Hue.Sea950.A(0));
        c.Restore();
    }

    /// <summary>A row of a pay table; the one that pays is golden.</summary>
    public static void Pay(SKCanvas c, SKRect r, bool lit)
    {
        c.Shadow(r, 12, 2, 5, .3f);
        if (lit) c.Glow(r, 12, 2, 10, Hue.Sun.A(.7f));
        c.Round(r, 12, lit ? [Hue.SunLight, Hue.Hex(0xFFAE2C)] : [Hue.Sea800.A(.95f), Hue.Sea900.A(.95f)]);
        c.Rim(r, 12, 1.5f, SKColors.White.A(lit ? .8f : .25f), SKColors.White.A(.05f));
    }

    /// <summary>The golden edge around a card that counts.</summary>
    public static void Edge(SKCanvas c, SKRect r)
    {
        c.Glow(r, 18, 4, 16, Hue.Sun.A(.85f));
        c.Round(r, 21, Hue.SunLight, Hue.Brass);
    }

    /// <summary>The anchor that keeps a card in its place.</summary>
    public static void Pin(SKCanvas c, SKRect r)
    {
        c.Shadow(r, r.Width / 2, 3, 7, .5f);
        c.Disc(r.MidX, r.MidY, r.Width / 2, Hue.SunLight, Hue.Brass);
        c.Disc(r.MidX, r.MidY, r.Width / 2 - 4, Hue.Sea700, Hue.Sea900);
        c.Icon("anchor", r.MidX, r.MidY, r.Width * .64f);
    }

    /// <summary>A field to stake on; a golden edge once the player has.</summary>
    public static void Bet(SKCanvas c, SKRect r, SKColor tone, bool picked)
    {
        if (picked)
        {
            c.Glow(r, 16, 3, 14, Hue.Sun.A(.9f));
            c.Round(r.Inset(-4), 20, Hue.SunLight, Hue.Brass);
        }
        c.Shadow(r, 16, 4, 8, .4f);
        c.Round(r, 16, tone.Lighter(.10f), tone.Darker(.14f));
        c.Rim(r, 16, 2, SKColors.White.A(.6f), SKColors.White.A(.10f));
    }

    /// <summary>A place for cards, stitched into the cloth.</summary>
    public static void Place(SKCanvas c, SKRect r)
    {
        using var dash = SKPathEffect.CreateDash([12, 8], 0);
        using var p = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.6f, StrokeCap = SKStrokeCap.Round, Color = Hue.Cream.A(.34f),
            PathEffect = dash
        };
        c.DrawRoundRect(r.Inset(2), 16, 16, p);
    }

    /// <summary>From the deck to the place beside it.</summary>
    public static void Arrow(SKCanvas c, SKRect r)
    {
        using var arrow = Path($"M{r.Left} {r.Top}L{r.Right} {r.MidY} {r.Left} {r.Bottom}Z");
        c.Outline(arrow, 6, Hue.Sea900);
        c.Shape(arrow, Hue.SunLight, Hue.Brass);
    }

    /// <summary>Higher or lower.</summary>
    public static void Guess(SKCanvas c, float x, float y, bool down)
    {
        c.Save();
        c.Translate(x, y);
        if (down) c.RotateDegrees(180);
        using var arrow = Path("M0 -34L34 2H15V32H-15V2H-34Z");
        c.Outline(arrow, 9, Hue.Sea900);
        c.Shape(arrow, Hue.Paper0, down ? Hue.Paper0 : Hue.Paper300);
        c.Restore();
    }

    /// <summary>The two suits of a colour.</summary>
    public static void Suits(SKCanvas c, float x, float y, Suit first, Suit second)
    {
        foreach (var (suit, dx, turn) in (ReadOnlySpan<(Suit, float, float)>)[(second, 15, 12), (first, -13, -9)])
        {
            c.Save();
            c.Translate(x + dx, y);
            c.RotateDegrees(turn);
            var r = Rect(-23, -33, 46, 66);
            c.Shadow(r, 7, 2, 5, .45f);
            c.Round(r, 7, SKColors.White, Hue.Paper100);
            c.Rim(r, 7, 1.5f, Hue.Paper300);
            PlayingCard.Sign(c, suit, 0, 0, 32);
            c.Restore();
        }
    }

    /// <summary>The large round table, as wide as the screen.</summary>
    public static void Round(SKCanvas c)
    {
        using (var edge = Half(0))
        {
            c.Save();
            c.Translate(0, 16);
            using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14))
            using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.7f), MaskFilter = mask })
                c.DrawPath(edge, p);
            c.Restore();
            c.Shape(edge, Wood);
            c.Outline(edge, 2.5f, Hue.Hex(0x4A2818));
        }
        using (var brass = Half(22)) c.Shape(brass, Hue.SunLight, Hue.Brass);
        using var felt = Half(27);
        using (var cloth = Radial(667, 380, 640, [Hue.Hex(0x23A08C), Hue.Hex(0x14736C), Hue.Hex(0x0A4448)], [0, .55f, 1]))
            c.DrawPath(felt, cloth);
        c.Save();
        c.ClipPath(felt, antialias: true);
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7))
        using (var p = new SKPaint
        { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 22, Color = Hue.Sea950.A(.5f), MaskFilter = mask })
            c.DrawPath(felt, p);
        Rose(c, 667, 430, 210);
        c.Restore();

        static SKPath Half(float d)
        {
            var top = 226 + d * .6f;
            return Path(
                $"M{20 + d} {top + 30}Q{20 + d} {top} {50 + d} {top}H{1284 - d}Q{1314 - d} {top} {1314 - d} {top + 30}C{1306 - d} {520 - d * .5f} {1060 - d * .6f} {704 - d} 667 {704 - d}S{28 + d} {520 - d * .5f} {20 + d} {top + 30}Z");
        }
    }

    /// <summary>A compass rose, woven into the cloth.</summary>
    static void Rose(SKCanvas c, float x, float y, float r)
    {
        for (var layer = 0; layer < 2; layer++)
        {
            c.Save();
            c.RotateDegrees(layer * 45, x, y);
            using var star = Star(x, y, r * (layer == 0 ? 1 : .72f), r * .17f, 4);
            c.Shape(star, Hue.Cream.A(.055f));
            c.Restore();
        }
        Drum.Ring(c, x, y, r * .8f, 2.5f, Hue.Cream.A(.10f));
        Drum.Ring(c, x, y, r * .86f, 2.5f, Hue.Cream.A(.10f));
    }

    /// <summary>The disc for a hand's value, golden for the player's.</summary>
    public static void Count(SKCanvas c, SKRect r, bool own)
    {
        c.Shadow(r, r.Width / 2, 3, 8, .5f);
        c.Disc(r.MidX, r.MidY, r.Width / 2, own ? [Hue.Paper0, Hue.Paper300] : [Hue.SunLight, Hue.Brass]);
        c.Disc(r.MidX, r.MidY, r.Width / 2 - 3, own ? [Hue.SunLight, Hue.Hex(0xFFAE2C)] : [Hue.Sea700, Hue.Sea900]);
    }

    /// <summary>Points at the hand in play.</summary>
    public static void Turn(SKCanvas c, float x, float y)
    {
        using var arrow = Path($"M{x - 20} {y - 13}H{x + 20}L{x} {y + 17}Z");
        c.Save();
        c.Translate(0, 3);
        c.Outline(arrow, 10, Hue.Sea950.A(.35f));
        c.Restore();
        c.Outline(arrow, 9, Hue.Hex(0x7A4300));
        c.Outline(arrow, 5, Hue.SunLight);
        c.Shape(arrow, Hue.SunLight, Hue.Hex(0xFFAE2C));
    }

    /// <summary>Paper for a question at the table.</summary>
    public static void Question(SKCanvas c, SKRect r)
    {
        c.Glow(r, 20, 2, 20, Hue.SunLight.A(.5f));
        c.Shadow(r, 20, 10, 22, .55f);
        c.Round(r, 20, Hue.Sea600, Hue.Sea800);
        c.Round(r.Inset(6), 15, Hue.Paper0, Hue.Paper100, Hue.Paper200);
    }
}
