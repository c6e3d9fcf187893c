using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>An offer of bingo cards: a fan of small cards on a bright ground, made for 287 × 233 units.</summary>
public static class CardPile
{
    /// <summary>More cards than these don't fit on the ground; the number beside them tells how many there are.</summary>
    const int Most = 6;

    /// <summary>The colours of the offers, from the smallest to the largest.</summary>
    public static readonly SKColor[] Tones =
        [Hue.Hex(0x3FB8A4), Hue.Hex(0x3F9FDB), Hue.Hex(0x8A7BDB), Hue.Hex(0xE66FA6), Hue.Hex(0xF2604F), Hue.Hex(0xF5A623)];

    public static void Ground(SKCanvas c, SKRect r, SKColor tone, bool glow)
    {
        c.Shadow(r, 18, 4, 9, .32f);
        if (glow) c.Glow(r, 18, 1, 18, Hue.Sun);
        c.Round(r, 18, tone.Lighter(.20f), tone.Darker(.06f));
        c.Rim(r, 18, 2, SKColors.White.A(.65f), SKColors.White.A(.12f));
        c.Save();
        c.ClipRound(r, 18);
        c.Light(r.MidX - 38, r.Top + 80, 150, SKColors.White.A(.22f));
        c.Restore();
    }

    /// <summary>The cards, 200 × 160 units; the last ones are golden where they come free.</summary>
    public static void Fan(SKCanvas c, SKRect r, int cards, int free)
    {
        var count = Math.Clamp(cards, 1, Most);
        free = free == 0 ? 0 : Math.Clamp(free * count / cards, 1, count);
        c.Save();
        c.Translate(r.MidX, r.Bottom);
        c.Scale(r.Width / 200);
        for (var i = 0; i < count; i++)
        {
            var spread = count == 1 ? 0 : (i / (count - 1f) - .5f) * Math.Min(46, count * 13);
            c.Save();
            c.RotateDegrees(spread);
            c.Scale(count < 4 ? 1.32f : 1.2f);
            c.Translate(-30, count < 4 ? -112 : -118);
            Card(c, Rect(0, 0, 60, 74), i >= count - free);
            c.Restore();
        }
        c.Restore();
    }

    /// <summary>The same for cards of ninety balls, which are wide: they lie in a heap.</summary>
    public static void Heap(SKCanvas c, SKRect r, int cards, int free)
    {
        var count = Math.Clamp(cards, 1, Most);
        free = free == 0 ? 0 : Math.Clamp(free * count / cards, 1, count);
        c.Save();
        c.Translate(r.MidX, r.MidY);
        c.Scale(r.Width / 200);
        for (var i = 0; i < count; i++)
        {
            var step = i - (count - 1) / 2f;
            c.Save();
            c.Translate(i % 2 * 6 - 3, step * Math.Min(21, 72f / count));
            c.RotateDegrees(count == 1 ? -5 : i % 2 * 7 - 6);
            c.Translate(-76, -33);
            WideCard(c, Rect(0, 0, 152, 66), i >= count - free);
            c.Restore();
        }
        c.Restore();
    }

    static void WideCard(SKCanvas c, SKRect r, bool free)
    {
        c.Shadow(r, 8, 2, 4, .45f);
        c.Round(r, 8, free ? [Hue.SunLight, Hue.Sun] : [Hue.Hex(0x5EB2F2), Hue.Hex(0x1F66B8)]);
        c.Rim(r, 8, 1.4f, SKColors.White.A(.8f), SKColors.White.A(.2f));
        for (var i = 0; i < 27; i++)
            c.Round(Rect(r.Left + 5.5f + i % 9 * 15.8f, r.Top + 13 + i / 9 * 16.2f, 14.4f, 14.6f), 2.5f,
                (i * 7 + i / 9 * 4) % 9 < 5 ? Hue.Paper0 : Hue.Sea900.A(.22f));
    }

    static void Card(SKCanvas c, SKRect r, bool free)
    {
        c.Shadow(r, 8, 2, 4, .45f);
        c.Round(r, 8, free ? [Hue.SunLight, Hue.Sun] : [Hue.Hex(0x45BCCB), Hue.Hex(0x1B7A94)]);
        c.Rim(r, 8, 1.4f, SKColors.White.A(.8f), SKColors.White.A(.2f));
        for (var i = 0; i < 5; i++) c.Disc(r.Left + 9.2f + i * 10.4f, r.Top + 9, 4.2f, Hue.Column[i].Lighter(.15f));
        for (var i = 0; i < 25; i++)
            c.Round(Rect(r.Left + 4.5f + i % 5 * 10.4f, r.Top + 16.5f + i / 5 * 10.8f, 9.4f, 9.8f), 2, i == 12 ? Hue.Sun : Hue.Paper0);
    }

    /// <summary>A tag for what comes free, set askew.</summary>
    public static void Tag(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 10, 3, 6, .5f);
        c.Round(r, 10, Hue.SunLight, Hue.Hex(0xFFA82C));
        c.Rim(r, 10, 2.5f, Hue.Paper0);
    }
}
