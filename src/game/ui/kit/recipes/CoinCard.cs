/*
 * Paints the cards that sell or give coins straight onto the canvas, from values the caller passes
 * in; nothing is kept between calls. Both kinds of card take the same path: Sheet paints frame and
 * paper, Stage clips the canvas and paints the coloured scene, the goods are drawn into it, and
 * Restore lifts the clip before the sign and the button go on top. Later drawing covers earlier
 * drawing, so the order of calls matters. Upper parts are placed from the card's top and the
 * button from its bottom, so another card height changes the gap between them.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>One reason for more coins: package, membership or sale. Faint: a membership that the player could have.</summary>
public record CoinBonus(string Icon, string Percent, string Text, string? Coins = null, string? Label = null, bool Faint = false);

/// <summary>
/// The texts come ready to print; nothing is calculated or formatted here. Pile picks the picture,
/// so 3 draws "coins-3". Before is the amount that gets struck out and More is the heading over the
/// bonuses. Best makes the frame golden and adds a glow; Open swaps the short bonus rows for rows
/// with text and coins.
/// </summary>
public record CoinOffer(int Pile, string Coins, string Before, string More, string Price, SKColor Tone, CoinBonus[] Bonuses, string? Sticker = null, bool Best = false, bool Open = false);

/// <summary>The cards of the coins page, 230 × 506 units: a stage with the pile, the amount on a sign, the bonuses, the price.</summary>
public static class CoinCard
{
    /// <summary>
    /// Pass null for sale to leave the pennant out; omitting the argument prints "SALE".
    /// </summary>
    public static void Draw(SKCanvas c, SKRect r, CoinOffer offer, string? sale = "SALE")
    {
        Sheet(c, r, offer.Tone, offer.Best);
        var stage = Stage(c, r, offer.Tone);
        c.Art("coins-" + offer.Pile, Rect(r.MidX - 95, stage.Top + 26, 190, 152));
        // Ends the clip that Stage has set. The stage stops 210 units down but the sign runs from
        // 180 to 232, so without this its lower part and all that follows below would be cut off.
        c.Restore();
        if (sale != null) Flag(c, r.Left, r.Top + 14, sale);

        Amount(c, Rect(r.Left + 14, r.Top + 180, r.Width - 28, 52), offer.Coins);
        // Centres coin and old amount as one group: 26 units for icon and gap, then the text. With
        // a text 60 wide and MidX 115, left is 72, the text starts at 98 and the strike runs from
        // 95 to 161, 3 units past either end.
        float was = Text.Measure(offer.Before, Fonts.Strong), left = r.MidX - (was + 26) / 2;
        c.Icon("coin", left + 10, r.Top + 249, 20, .8f);
        c.Write(offer.Before, left + 26, r.Top + 255, Fonts.Strong, Hue.InkSoft);
        c.Line(left + 23, r.Top + 249, left + 29 + was, r.Top + 249, 2.4f, Hue.Coral);

        Bonuses(c, new SKRect(r.Left + 10, r.Top + 266, r.Right - 10, r.Top + 432), offer);
        ButtonFace.Draw(c, new SKRect(r.Left + 12, r.Bottom - 66, r.Right - 12, r.Bottom - 10), offer.Price, ButtonHue.Green, size: 25);
        if (offer.Sticker != null) Rosette(c, r.Right - 36, r.Top + 36, offer.Sticker);
    }

    /// <summary>Coins for a video: look through the telescope on the pier.</summary>
    public static void Free(SKCanvas c, SKRect r, string coins, string button)
    {
        var tone = Hue.Hex(0x54C4B0);
        Sheet(c, r, tone, false);
        // With 396 the scene reaches 400 units down instead of 210, so the sign below (364 to 422)
        // again lies across its lower edge.
        var stage = Stage(c, r, tone, 396);
        Scenery.Cloud(c, r.Left + 52, r.Top + 112, .5f, Mood.Golden); Scenery.Cloud(c, r.Right - 44, r.Top + 150, .42f, Mood.Golden);
        Scenery.Gull(c, r.Left + 156, r.Top + 104, .8f, Hue.Paper0);
        c.Round(new SKRect(r.Left, r.Top + 262, r.Right, stage.Bottom), 0, Hue.Hex(0x2FA2AE), Hue.Hex(0x12606F));
        // The remainder scatters the nine waves without random numbers, so they stay put from
        // frame to frame: the offsets are 0, 67, 134, 1, 68, 135 and so on. The last one lies at
        // 296.8, just above the boardwalk at 304.
        for (var i = 0; i < 9; i++) c.Line(r.Left + 12 + i * 67 % 200, r.Top + 268 + i * 3.6f, r.Left + 32 + i * 67 % 200, r.Top + 268 + i * 3.6f, 1.8f, Hue.Cream.A(.45f));
        Scenery.Boardwalk(c, new SKRect(r.Left, r.Top + 304, r.Right, stage.Bottom), Mood.Golden);
        c.Art("telescope", Rect(r.MidX - 112, r.Top + 158, 224, 179));
        c.Restore();
        c.Label("Free coins", new SKRect(r.Left + 12, r.Top + 24, r.Right - 12, r.Top + 70), Fonts.Title.At(33), new Ink(Hue.Paper0, Edge: Hue.Hex(0x0B4A48), EdgeWidth: 3.4f, Drop: 2.4f));
        Amount(c, Rect(r.Left + 14, r.Top + 364, r.Width - 28, 58), coins);
        ButtonFace.Draw(c, new SKRect(r.Left + 12, r.Bottom - 66, r.Right - 12, r.Bottom - 10), button, ButtonHue.Green, icon: "video", size: 20);
    }

    static void Sheet(SKCanvas c, SKRect r, SKColor tone, bool best)
    {
        if (best) c.Glow(r, 20, 3, 26, Hue.SunLight);
        c.Shadow(r, 20, 7, 15, .5f);
        c.Round(r, 20, best ? [Hue.SunLight, Hue.Brass] : [tone.Lighter(.35f), tone.Darker(.30f)]);
        // An inset of 4 with radius 16 inside radius 20 leaves an even frame. Stage clips with the
        // same two numbers, so change them together.
        c.Round(r.Inset(4), 16, Hue.Paper0, Hue.Paper100, Hue.Paper200);
    }

    /// <summary>The coloured upper half, with rays behind the goods. Leaves the canvas clipped: restore it.</summary>
    static SKRect Stage(SKCanvas c, SKRect r, SKColor tone, float height = 206)
    {
        var inner = r.Inset(4);
        var stage = new SKRect(inner.Left, inner.Top, inner.Right, inner.Top + height);
        // The rounded clip keeps the scene inside the paper's upper corners, the rectangle cuts it
        // straight at the lower edge. One Save covers both, so a single Restore undoes them.
        c.Save(); c.ClipRound(inner, 16); c.ClipRect(stage, antialias: true);
        c.Round(stage, 0, tone.Lighter(.12f), tone.Darker(.22f));
        c.Rays(stage.MidX, stage.Top + 108, 260, 14, SKColors.White.A(.12f));
        c.Light(stage.MidX, stage.Top + 104, 130, Hue.SunLight.A(.38f));
        return stage;
    }

    static void Amount(SKCanvas c, SKRect sign, string coins)
    {
        Panel.Sign(c, sign, 14, bolts: false);
        var style = Fonts.Amount.At(31);
        // Icon and text are centred together: 42 units for the coin and its gap, plus the measured
        // text. Measure with the same style that is printed, or the group drifts off centre.
        float width = Text.Measure(coins, style), left = sign.MidX - (width + 42) / 2;
        c.Icon("coin", left + 17, sign.MidY, 37);
        c.Label(coins, new SKRect(left + 42, sign.Top, left + 44 + width, sign.Bottom), style, Hue.SunLight, Align.Left);
    }

    static void Bonuses(SKCanvas c, SKRect r, CoinOffer offer)
    {
        c.Round(r, 12, Hue.Paper200.A(.85f)); c.Rim(r, 12, 1.5f, Hue.Paper300);
        c.Label(offer.More, new SKRect(r.Left + 10, r.Top + 3, r.Right - 34, r.Top + 33), Fonts.Strong.At(18), Hue.Hex(0x9B2420));
        ButtonFace.Icon(c, r.Right - 19, r.Top + 18, 28, "info", ButtonHue.DarkBlue, round: true, iconScale: .8f);
        // Divides the box into three rows. Draw passes a box 166 high, so h is 42 and a row is 39,
        // starting at 36, 78 and 120; a fourth would start at 162 and run out of the box.
        var h = (r.Height - 40) / 3;
        for (var i = 0; i < offer.Bonuses.Length; i++)
        {
            var b = offer.Bonuses[i];
            var row = Rect(r.Left + 5, r.Top + 36 + i * h, r.Width - 10, h - 3);
            c.Round(row, 9, Hue.Paper0.A(.9f));
            c.Icon(b.Icon, row.Left + 20, row.MidY, 30, b.Faint ? .5f : 1);
            // A closed card shows only icon, percentage and tag; Text and Coins of the bonus stay
            // undrawn.
            if (!offer.Open)
            {
                c.Label(b.Percent, new SKRect(row.Left + 40, row.Top, row.Right - 70, row.Bottom), Fonts.Heading, Hue.Ink, Align.Left);
                if (b.Label != null) Tag(c, Rect(row.Right - 58, row.MidY - 11, 50, 22), b.Label);
                continue;
            }
            c.Label(b.Percent, new SKRect(row.Left + 38, row.Top, row.Left + 90, row.Bottom), Fonts.Heading.At(18), Hue.Ink, Align.Left);
            c.Label(b.Text, new SKRect(row.Left + 94, row.Top + 3, row.Right - 5, row.MidY + 1), Fonts.Small, Hue.InkSoft, Align.Left);
            if (b.Coins != null) c.Label(b.Coins, new SKRect(row.Left + 94, row.MidY - 1, row.Right - 5, row.Bottom - 3), Fonts.Label.At(14), Hue.Ink, Align.Left);
            // Sits in the lower half of the row, at the right end of the coins line, and is drawn
            // after it so that the tag stays on top.
            if (b.Label != null) Tag(c, Rect(row.Right - 43, row.MidY, 39, 17), b.Label, 12);
        }
    }

    /// <summary>A red word on a small plate.</summary>
    public static void Tag(SKCanvas c, SKRect r, string text, float size = 13)
    {
        c.Round(r, r.Height / 2, Hue.Danger);
        c.Label(text, r.Inset(2, 0), Fonts.Small.At(size), SKColors.White);
    }

    /// <summary>A pennant that comes out of the card's left edge.</summary>
    public static void Flag(SKCanvas c, float x, float y, string text)
    {
        var w = Text.Measure(text, Fonts.Button.At(17)) + 34;
        // The cloth starts 6 units left of x, outside the card, and its right end has a notch 11
        // deep. The dark triangle below fills the step between that overhang and the card's edge,
        // which makes the cloth seem to fold round it.
        using var cloth = Path($"M{x - 6} {y}H{x + w}L{x + w - 11} {y + 15}L{x + w} {y + 30}H{x - 6}Z");
        using (var fold = Path($"M{x - 6} {y + 30}h6v7z")) c.Shape(fold, Hue.Hex(0x741013));
        c.Shadow(Rect(x - 4, y, w, 30), 3, 3, 6, .4f);
        c.Shape(cloth, Hue.Hex(0xE0443A), Hue.Hex(0xB82224));
        c.Label(text, Rect(x + 2, y, w - 18, 30), Fonts.Button.At(17), SKColors.White);
    }

    /// <summary>The sticker: a cockade with two lines.</summary>
    public static void Rosette(SKCanvas c, float x, float y, string text)
    {
        // Moves the origin to the centre and tilts it, so all shapes below use coordinates around
        // 0, 0. The Restore at the end keeps the tilt from reaching later drawing.
        c.Save(); c.Translate(x, y); c.RotateDegrees(9);
        using (var tails = Path("M-20 22L-30 58 -16 50 -8 60 -2 26ZM20 22L30 58 16 50 8 60 2 26Z")) c.Shape(tails, Hue.CoralDeep);
        c.Shadow(Rect(-38, -38, 76, 76), 38, 4, 8, .45f);
        using (var edge = Star(0, 0, 47, 42, 18)) c.Shape(edge, Hue.CoralLight, Hue.Hex(0xC42A2A));
        c.Disc(0, 0, 38, Hue.SunLight, Hue.Hex(0xFFAE2C));
        c.Arc(Rect(-35, -35, 70, 70), 0, 360, 1.6f, Hue.Paper0.A(.9f));
        // Splits at the last space, so "Most coins ever" gives "Most coins" above and "ever"
        // below. The text needs at least one space.
        var cut = text.LastIndexOf(' ');
        c.Label(text[..cut], Rect(-29, -17, 58, 17), Fonts.Button.At(15), ButtonHue.Orange.Text);
        c.Label(text[(cut + 1)..], Rect(-29, 1, 58, 16), Fonts.Button.At(15), ButtonHue.Orange.Text);
        c.Restore();
    }
}
