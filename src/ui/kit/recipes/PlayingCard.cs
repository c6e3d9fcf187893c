/*
 * Paints the front and back of a card in hundredths of its width. Face shows either a court
 * picture or one large suit sign, then adds the rank and a small sign in the corner; both signs go
 * through Sign, which scales a path drawn around the origin. Lower parts are placed from the
 * bottom edge and upper ones from the top, so the proportions hold only for a rectangle near 5 :
 * 7.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>
/// The order matters: the value is the index into Signs, and Tone takes everything before Diamonds
/// as dark.
/// </summary>
public enum Suit { Spades, Clubs, Diamonds, Hearts }

/// <summary>The playing card, 5 : 7. Jack, queen and king are puffins.</summary>
public static class PlayingCard
{
    /// <summary>
    /// One outline for each Suit, in the order of the enum. Each is centred on 0,0 and reaches at
    /// most 50 units to any side, which is why Sign divides the wanted size by 100.
    /// </summary>
    static readonly string[] Signs =
    [
        "M0 -46C14 -24 46 -8 46 16 46 36 22 44 8 28 10 40 14 46 22 50H-22C-14 46 -10 40 -8 28 -22 44 -46 36 -46 16 -46 -8 -14 -24 0 -46Z",
        "M0 -48C16 -48 26 -36 25 -23 24 -16 20 -11 16 -8 32 -14 50 -4 48 14 46 32 22 38 8 24 10 38 14 45 22 50H-22C-14 45 -10 38 -8 24 -22 38 -46 32 -48 14 -50 -4 -32 -14 -16 -8 -20 -11 -24 -16 -25 -23 -26 -36 -16 -48 0 -48Z",
        "M0 -50C10 -30 24 -12 40 0 24 12 10 30 0 50 -10 30 -24 12 -40 0 -24 -12 -10 -30 0 -50Z",
        "M0 48C-32 24 -48 6 -48 -16 -48 -42 -14 -50 0 -24 14 -50 48 -42 48 -16 48 6 32 24 0 48Z",
    ];

    public static SKColor Tone(Suit suit) => suit < Suit.Diamonds ? Hue.Sea900 : Hue.Hex(0xC9211E);

    public static void Sign(SKCanvas c, Suit suit, float x, float y, float size, SKColor? color = null)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(size / 100);
        using var path = Path(Signs[(int)suit]);
        var tone = color ?? Tone(suit);
        // Only the suit's own tone is shaded in three steps; a colour passed in is used flat.
        c.Shape(path, color == null ? [tone.Lighter(.16f), tone, tone.Darker(.12f)] : [tone]);
        c.Restore();
    }

    /// <param name="value">11 to 13 for a court whose letter isn't the English one.</param>
    public static void Face(SKCanvas c, SKRect r, string rank, Suit suit, int value = 0)
    {
        // A card 50 wide gives k = .5 and corners of 5, so the picture looks the same at any size.
        float k = r.Width / 100, radius = 10 * k;
        c.Shadow(r, radius, 4 * k, 9 * k, .45f);
        c.Round(r, radius, SKColors.White, Hue.Paper100);
        c.Save();
        c.ClipRound(r.Inset(1.2f * k), radius);
        // The letters count only while value is 0; otherwise 11 to 13 decides, whatever the rank
        // says. ("B", 11) is a jack, and so is ("J", 0), but ("J", 5) falls through to the suit
        // sign. Value 14 is no court: like the rank "A" it only enlarges that sign from 62 to 74.
        var court = (rank, value) switch
        {
            ("J", 0) or (_, 11) => "court-jack",
            ("Q", 0) or (_, 12) => "court-queen",
            ("K", 0) or (_, 13) => "court-king",
            _ => null
        };
        if (court != null)
        {
            var tone = suit < Suit.Diamonds ? Hue.Hex(0x8FD3DC) : Hue.Hex(0xFFB7A6);
            using (var hill =
                Path(
                    $"M{r.Left} {r.Top + 78 * k}C{r.Left + 30 * k} {r.Top + 52 * k} {r.Right - 24 * k} {r.Top + 30 * k} {r.Right} {r.Top + 26 * k}V{r.Bottom}H{r.Left}Z"))
                c.Shape(hill, tone.Lighter(.25f), tone);
            // The picture is 94 tall but starts 93 above the bottom, so its foot runs over the
            // edge and the clip cuts it off.
            c.Art(court, Rect(r.Left + 30 * k, r.Bottom - 93 * k, 67 * k, 94 * k));
        }
        else Sign(c, suit, r.Left + 62 * k, r.Bottom - 43 * k, (rank == "A" || value == 14 ? 74 : 62) * k);
        c.Restore();
        c.Label(rank, Rect(r.Left + 4 * k, r.Top + 6 * k, 36 * k, 25 * k), Fonts.Amount.At(34 * k), Tone(suit));
        Sign(c, suit, r.Left + 22 * k, r.Top + 48 * k, 20 * k);
        c.Rim(r, radius, 1.4f * k, SKColors.White, Hue.Paper300);
    }

    /// <summary>The back: waves around a golden ball.</summary>
    public static void Back(SKCanvas c, SKRect r)
    {
        float k = r.Width / 100, radius = 10 * k;
        c.Shadow(r, radius, 4 * k, 9 * k, .45f);
        c.Round(r, radius, SKColors.White, Hue.Paper200);
        var inner = r.Inset(5.5f * k);
        c.Round(inner, radius - 4 * k, Hue.Hex(0x2A9AB2), Hue.Hex(0x0F4A64));
        c.Save();
        c.ClipRound(inner, radius - 4 * k);
        // Odd rows move by half a step, 9 of 18, so that the arcs interlock like scales. Columns
        // from -1 to 6 and twelve rows run past the inner field on purpose: the last row lies at
        // 140 while the field is about 129 high, and the clip trims the rest.
        for (var row = 0; row < 12; row++)
            for (var i = -1; i < 7; i++)
                for (var ring = 0; ring < 2; ring++)
                {
                    float x = inner.Left + (i + row % 2 * .5f) * 18 * k, y = inner.Top + row * 12 * k + 8 * k, q = (9 - ring * 4) * k;
                    c.Arc(Rect(x - q, y - q, q * 2, q * 2), 180, 180, 1.5f * k, Hue.Sea200.A(.42f));
                }
        c.Restore();
        c.Rim(inner.Inset(3 * k), radius - 6 * k, 1.6f * k, Hue.SunLight, Hue.Brass);
        c.Disc(r.MidX, r.MidY, 23 * k, Hue.Sea900);
        c.Disc(r.MidX, r.MidY, 21 * k, Hue.Paper0, Hue.Paper300);
        Ball.Draw(c, r.MidX, r.MidY, 17 * k, 0);
    }
}
