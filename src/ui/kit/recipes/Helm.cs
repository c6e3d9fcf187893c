using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A bet of the money wheel: its odds and the colour of its slots.</summary>
public record WheelOdds(int To, SKColor Tone, bool Dark);

/// <summary>The money wheel: a ship's helm with 52 slots. Radius 1 is the edge of the slots; the handles reach 1.24.</summary>
public static class Helm
{
    public static readonly WheelOdds[] Bets =
    [
        new(1, Hue.Hex(0xFFEFCB), false), new(2, Hue.Hex(0x14748C), true), new(5, Hue.Hex(0xC9332B), true),
        new(10, Hue.Hex(0xFFBE33), false),
        new(20, Hue.Hex(0x6E44B8), true), new(40, Hue.Hex(0x167A38), true), new(40, Hue.Hex(0x103A52), true),
    ];

    /// <summary>23, 14, 7, 4, 2, 1 and 1 slots, spread evenly; number 0 is the first clockwise from the top.</summary>
    public static int[] Slots()
    {
        int[] counts = [23, 14, 7, 4, 2, 1, 1];
        var slots = new int[52];
        Array.Fill(slots, -1);
        for (var bet = 6; bet >= 0; bet--)
            for (var i = 0; i < counts[bet]; i++)
            {
                var at = (int)MathF.Round((i + .5f) * 52f / counts[bet] + bet * 11) % 52;
                while (slots[at] >= 0) at = (at + 1) % 52;
                slots[at] = bet;
            }
        return slots;
    }

    public static void Draw(SKCanvas c, float x, float y, float r, int top, bool won = false)
        => Draw(c, x, y, r, Slots(), [.. Bets.Select(b => b.To)], top, won);

    /// <param name="slots">The bet of each slot.</param>
    /// <param name="odds">Of each bet.</param>
    /// <param name="top">The slot at the top; halves lie between two.</param>
    public static void Draw(SKCanvas c, float x, float y, float r, int[] slots, int[] odds, float top, bool won = false)
    {
        Handles(c, x, y, r);
        c.Shadow(Rect(x - r * 1.06f, y - r * 1.06f, r * 2.12f, r * 2.12f), r * 1.06f, 9, 22, .6f);
        Drum.Ring(c, x, y, r * 1.06f, r * .08f, Hue.Hex(0xF2BE86), Hue.Hex(0x8B5539));
        Drum.Ring(c, x, y, r * 1.015f, r * .022f, Hue.SunLight, Hue.Brass);

        var step = 360f / slots.Length;
        for (var i = 0; i < slots.Length; i++)
        {
            var bet = Bets[slots[i]];
            var angle = (i - top) * step;
            using (var wedge = Drum.Sector(x, y, r * .70f, r, angle - step / 2, step))
            {
                using var paint = Radial(x, y, r, [bet.Tone.Darker(.20f), bet.Tone, bet.Tone.Lighter(.04f)], [.70f, .80f, 1]);
                c.DrawPath(wedge, paint);
            }
            Drum.Turned(c, x, y, angle,
                () => c.Label(odds[slots[i]].ToString(), Rect(-15, -r * .95f, 30, r * .13f),
                    Fonts.Button.At(r * (odds[slots[i]] > 9 ? .070f : .086f)),
                    bet.Dark ? slots[i] == 6 ? Hue.SunLight : SKColors.White : Hue.Ink));
        }
        for (var i = 0; i < slots.Length; i++)
        {
            var angle = (i + .5f - top) * step;
            SKPoint a = Drum.At(x, y, r * .70f, angle), b = Drum.At(x, y, r, angle);
            c.Line(a.X, a.Y, b.X, b.Y, 1.8f, Hue.Hex(0xB87010), false);
            c.Disc(b.X, b.Y, r * .014f, Hue.Paper0, Hue.Paper500);
        }
        if (won)
            using (var edge = Drum.Sector(x, y, r * .70f, r, -step / 2, step))
            {
                c.Outline(edge, 7, Hue.Sun);
                c.Outline(edge, 3, Hue.Paper0);
            }
        Inner(c, x, y, r);
    }

    /// <summary>The post that carries the wheel, from its hub down to the ground.</summary>
    public static void Stand(SKCanvas c, SKRect r)
    {
        using var post = Path($"M{r.MidX - 34} {r.Top}H{r.MidX + 34}L{r.MidX + 62} {r.Bottom}H{r.MidX - 62}Z");
        c.Shape(post, Hue.Hex(0xC98B57), Hue.Hex(0x6B3A22));
        c.Outline(post, 4, Hue.Sea900);
        var foot = new SKRect(r.Left, r.Bottom - 34, r.Right, r.Bottom);
        c.Round(foot, 10, Hue.Hex(0xF2BE86), Hue.Hex(0x8B5539));
        c.Rim(foot, 10, 2, SKColors.White.A(.5f), SKColors.White.A(0));
    }

    static void Handles(SKCanvas c, float x, float y, float r)
    {
        for (var i = 0; i < 8; i++)
            Drum.Turned(c, x, y, i * 45 + 22.5f, () =>
            {
                c.Scale(r / 230);
                using var grip = Path("M-9 -236C-9 -246 -14 -252 -13 -264 -12 -280 -7 -288 0 -288S12 -280 13 -264C14 -252 9 -246 9 -236Z");
                c.Shape(grip, Hue.Hex(0xF2C48C), Hue.Hex(0xA5623A));
                c.Outline(grip, 3.2f, Hue.Sea900);
                c.Line(-4, -276, -5, -260, 3, SKColors.White.A(.6f));
            });
    }

    /// <summary>Spokes of turned wood between the brass hub and the slots; the night shows between them.</summary>
    static void Inner(SKCanvas c, float x, float y, float r)
    {
        c.Disc(x, y, r * .70f, Hue.Sea900.A(.82f), Hue.Sea950.A(.82f));
        using (var star = Star(x, y, r * .60f, r * .09f, 8)) c.Shape(star, Hue.Sea400.A(.16f));
        for (var i = 0; i < 8; i++)
            Drum.Turned(c, x, y, i * 45 + 22.5f, () =>
            {
                c.Scale(r / 230);
                using var spoke = Path("M-9 -40L-8 -66C-15 -78 -15 -96 -8 -108L-9 -152H9L8 -108C15 -96 15 -78 8 -66L9 -40Z");
                c.Shape(spoke, Hue.Hex(0xF2C48C), Hue.Hex(0xA5623A));
                c.Outline(spoke, 3, Hue.Sea900);
            });
        Drum.Ring(c, x, y, r * .715f, r * .075f, Hue.Hex(0xF2BE86), Hue.Hex(0x8B5539));
        Drum.Ring(c, x, y, r * .70f, r * .014f, Hue.SunLight, Hue.Brass);
        for (var i = 0; i < 16; i++)
        {
            var q = Drum.At(x, y, r * .675f, i * 22.5f);
            c.Disc(q.X, q.Y, r * .011f, Hue.SunLight);
        }
        var hub = r * .21f;
        c.Shadow(Rect(x - hub, y - hub, hub * 2, hub * 2), hub, 4, 10, .6f);
        c.Disc(x, y, hub, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, hub * .82f, Hue.Sea700, Hue.Sea900);
        c.Icon("anchor", x, y, hub * 1.12f);
    }
}
