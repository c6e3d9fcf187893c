/*
 * Paints promotional pictures with the caller's words in them, each from background to lettering.
 * Lanterns composes a whole night scene at fixed coordinates, with Swell for the waves. The others
 * start from their rectangle but use fixed offsets and sizes, so they fit only near the dimensions
 * in their summaries. Lantern serves both the night scene and the shop banner.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The pictures with which offers and campaigns announce themselves. Their words belong to the picture.</summary>
public static class Posters
{
    static readonly SKColor Blood = Hue.Hex(0x9C1F20);

    /// <summary>Over the whole screen: lanterns rise from the water at night. Leaves the place for a button at its foot.</summary>
    public static void Lanterns(SKCanvas c, SKRect r, string first, string second, string line)
    {
        // Only the scenery follows r. Everything else stands at fixed places on a screen about
        // 1334 wide with its middle at x = 667, so r should start at 0,0 and have that width.
        var view = new View(Mood.Night, 468, 900, 667, 1134, 272, 148);
        Scenery.Sky(c, r, view);
        foreach (var (x, y, s) in Scenery.Clouds(r, view)) Scenery.Cloud(c, x, y, s, view.Mood);
        Scenery.Coast(c, r, view);
        Scenery.WheelStand(c, view.WheelX, view.WheelY, view.WheelRadius, view.Mood);
        Scenery.WheelRim(c, view.WheelX, view.WheelY, view.WheelRadius, view.Mood);
        for (var i = 0; i < Scenery.Gondolas; i++)
        {
            var p = Scenery.Gondola(view.WheelX, view.WheelY, view.WheelRadius, i, 0);
            Scenery.Gondola(c, p.X, p.Y, view.WheelRadius, i, view.Mood);
        }
        Scenery.Pier(c, r, view);
        c.Light(667, 440, 560, Hue.Hex(0xFF9A5A).A(.28f));

        // The fixed seed gives the same picture at every draw, so nothing jumps on a repaint. The
        // streaks on the water use the same generator: one more call up here would shift all that
        // follows.
        var random = new Random(8);
        // The power of 2.4 makes most lamps small: a draw of .5 gives .16 + .19 × .55, about .26,
        // and the largest stay below .71. Sorting by size paints the small, distant ones first, so
        // that near ones cover them.
        var lamps = Enumerable.Range(0, 46)
            .Select(_ => (X: (float)random.Next(-10, 1344), Y: 30 + MathF.Pow(random.NextSingle(), .8f) * 430,
                Size: .16f + MathF.Pow(random.NextSingle(), 2.4f) * .55f)).OrderBy(l => l.Size).ToArray();
        // Leaves the middle free for the words. The test comes after all numbers are drawn, so
        // changing this field doesn't move the other lamps.
        foreach (var (x, y, size) in lamps)
            if (!(x is > 330 and < 1004 && y is > 70 and < 440))
                Lantern(c, x, y, size);
        for (var i = 0; i < 130; i++)
        {
            // Despite its name, far grows towards the viewer: 0 is a streak 10 long at y 478, 1
            // one of 50 at y 688, thicker but fainter.
            float far = random.NextSingle(), x = random.Next(1334);
            c.Line(x, 478 + far * 210, x + 10 + far * 40, 478 + far * 210, 1.4f + far * 2, Hue.Hex(0xFFC36B).A(.34f * (1 - far * .5f)));
        }
        // These four are set by hand at the sides, after the scattered ones and so in front of
        // them. All are above .7, the size from which Lantern adds an outline.
        Lantern(c, 130, 190, 1.25f, -6);
        Lantern(c, 1218, 250, 1.4f, 7);
        Lantern(c, 262, 372, .86f, 5);
        Lantern(c, 1064, 396, .74f, -5);
        Sail.Draw(c, 446, 640, 2.5f, crew: "puffin-cheer");
        Sail.Draw(c, 900, 590, 1.5f, Hue.Hex(0x2B6FB0), Hue.Hex(0x6DC4D8), true, "puffin");
        Sail.Draw(c, 1110, 548, .9f, Hue.Hex(0x2F9E58), Hue.Hex(0xFFD36B));
        // Has to follow the boats: the waves begin around y 640 and cover what reaches below that.
        Swell(c);

        c.Light(667, 190, 420, Hue.Hex(0xFFB45A).A(.22f));
        Word(first, 42, 0xFFD468);
        Word(second, 152, 0xFFB83E);
        // The sign grows with the line up to 760. The label gets 60 less than the sign: a line of
        // 300 makes a sign of 380 with 320 for the text.
        var width = Math.Min(Fonts.Title.Measure(line) + 80, 760);
        var sign = Rect(667 - width / 2, 312, width, 58);
        Panel.Sign(c, sign, 16);
        c.Label(line, sign.Inset(30, 0), Fonts.Title, new Ink(Hue.SunLight, Drop: 1.5f, DropColor: Hue.Sea950));

        // The box runs from 230 to 1104, centred on 667. The last argument is the colour at the
        // foot of the letters.
        void Word(string word, float top, uint bottom) => c.Label(word, Rect(230, top, 874, 114), Fonts.Jumbo.At(124),
            new Ink(Hue.Paper0, FillBottom: Hue.Hex(bottom), Edge: Blood, EdgeWidth: 8, Drop: 8, DropColor: Hue.Sea950));
    }

    static void Swell(SKCanvas c)
    {
        for (var row = 0; row < 3; row++)
        {
            // Each row lies 34 lower, has longer waves and starts further left, so the crests
            // don't line up; later rows cover earlier ones.
            float y = 640 + row * 34, w = 92 + row * 20, left = -60 - row * 33;
            using var wave = Trace(p =>
            {
                p.MoveTo(left, y);
                // The curves are relative, so x only counts the waves. Each pass makes a crest and
                // a trough and returns to y. The first row takes 16 waves of 92 from -60 and ends
                // at 1412, which keeps its closing side off the screen.
                for (var x = left; x < 1400; x += w)
                {
                    p.RQuadTo(w * .25f, -13, w * .5f, 0);
                    p.RQuadTo(w * .25f, 13, w * .5f, 0);
                }
                p.LineTo(1460, 760);
                p.LineTo(-100, 760);
                p.Close();
            });
            c.Shape(wave, Hue.Hex(0x1B6A86).Darker(row * .28f).A(.94f), Hue.Hex(0x0A3349));
            c.Outline(wave, 2, Hue.Hex(0xFFD08A).A(.16f));
        }
    }

    static void Lantern(SKCanvas c, float x, float y, float s, float turn = 0)
    {
        // Drawn before the canvas is moved and scaled, so it needs x, y and s itself; all below is
        // drawn around 0,0 at full size.
        c.Light(x, y, 150 * s, Hue.Hex(0xFF9E3C).A(.55f));
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        c.Scale(s);
        using (var body = Path("M-34 -52C-14 -64 14 -64 34 -52C42 -24 38 16 26 46C10 52 -10 52 -26 46C-38 16 -42 -24 -34 -52Z"))
        {
            if (s > .7f) c.Outline(body, 5, Hue.Hex(0x8A2E12));
            c.Shape(body, Hue.Hex(0xE8573A), Hue.Hex(0xFF9A3E), Hue.Hex(0xFFE27C));
            c.Save();
            // The ribs and the inner light run past the paper, and the clip holds them in. It must
            // end before the rim, which lies partly below the body. Ribs appear only above size
            // .5.
            c.ClipPath(body, antialias: true);
            c.Light(0, 34, 64, Hue.Hex(0xFFF3C4).A(.8f));
            if (s > .5f)
                for (var i = -2; i <= 2; i++)
                {
                    using var rib = Path($"M{i * 15} -60Q{i * 21} -4 {i * 12} 50");
                    c.Outline(rib, 2, Hue.Hex(0xB03A18).A(.45f));
                }
            c.Restore();
        }
        using (var rim = Path("M-26 46C-10 52 10 52 26 46L24 54C10 59 -10 59 -24 54Z")) c.Shape(rim, Hue.Hex(0x8A3A12));
        c.Restore();
    }

    /// <summary>For an offer to one player, before rays: a chest full of coins, or a fan of cards; 276 × 388.</summary>
    public static void Offer(SKCanvas c, SKRect r, string first, string second, bool cards)
    {
        if (cards) c.Round(r, 0, Hue.Hex(0xF5776A), Hue.Hex(0x9A2140));
        else c.Round(r, 0, Hue.Hex(0x9B6BD6), Hue.Hex(0x3B1E7A));
        c.Light(r.MidX, r.Top + 214, 220, Hue.SunLight.A(.55f));
        Stage.Beams(c, r.MidX, r.Top + 214, 260, 18, Hue.Hex(0xFFF4C4).A(.5f));
        if (!cards) c.Art("coins-4", Rect(r.MidX - 142, r.Top + 116, 284, 227));
        else
            foreach (var turn in new[] { -21f, 21, 0 })
            {
                c.Save();
                // The pivot lies 136 below the middle of the cards, so they spread like a hand.
                // The upright one comes last and lies on top.
                c.RotateDegrees(turn, r.MidX, r.Top + 350);
                c.Icon("card", r.MidX, r.Top + 214, 156, shadow: true);
                c.Restore();
            }
        var plum = cards ? Hue.Hex(0x5A1020) : Hue.Hex(0x2A1260);
        c.Label(first, Rect(r.Left + 8, r.Top + 18, r.Width - 16, 44), Fonts.Title.At(32),
            new Ink(Hue.Paper0, Edge: plum, EdgeWidth: 3.5f, Drop: 2.5f));
        c.Label(second, Rect(r.Left + 8, r.Top + 60, r.Width - 16, 50), Fonts.Title.At(42),
            new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFC63E), Edge: plum, EdgeWidth: 4, Drop: 3));
    }

    /// <summary>In the lobby: more coins for the same money, 300 × 112.</summary>
    public static void Sale(SKCanvas c, SKRect r, string title, string button)
    {
        Banner.Sale(c, r);
        var text = Rect(r.Left + 118, r.Top + 14, r.Width - 130, 34);
        c.Label(title, text, Fonts.Title.At(25), new Ink(Hue.Cream, Drop: 2, DropColor: Hue.Hex(0x741013)));
        // Body returns the face of the button, and the label is placed in that rather than in the
        // rectangle passed in.
        var face = ButtonFace.Body(c, Rect(text.Left + 2, r.Top + 54, text.Width - 4, 44), ButtonHue.Orange, 0, 0, Unit.RadiusM);
        c.Label(button, face.Inset(10, 0), Fonts.Button.At(18), ButtonHue.Orange.Ink);
    }

    /// <summary>In the lobby: the room with the fast balls, 390 × 112.</summary>
    public static void Turbo(SKCanvas c, SKRect r, string title, string line)
    {
        c.Round(r, 0, Hue.Hex(0x1D6C89), Hue.Hex(0x0C3A55));
        c.Light(r.Right - 90, r.MidY, 190, Hue.SunLight.A(.4f));
        Stage.Rays(c, r.Right - 90, r.MidY, 300, 14, Hue.SunLight.A(.12f));
        // Places are measured from the right side and the middle height; the largest ball comes
        // last, in front. The middle trail starts 2.5 sizes to the left and the outer two 1.8, and
        // all end under the ball, which therefore has to be drawn after them.
        foreach (var (x, y, size, number) in new[] { (-112f, -22f, 19f, 7), (-118f, 26f, 16f, 64), (-56f, 2f, 36f, 42) })
        {
            // Each leaves a trail behind it.
            for (var i = -1; i <= 1; i++)
                c.Line(r.Right + x - size * (2.5f - MathF.Abs(i) * .7f), r.MidY + y + i * size * .55f, r.Right + x - size * .6f,
                    r.MidY + y + i * size * .55f, 3, Hue.Cream.A(.5f));
            Ball.Draw(c, r.Right + x, r.MidY + y, size, number);
        }
        // The words end 180 from the right side, clear of the longest trail, which starts at 112 +
        // 19 × 2.5 = 159.5.
        c.Label(title, Rect(r.Left + 20, r.Top + 20, r.Width - 200, 38), Fonts.Title.At(30),
            new Ink(Hue.SunLight, Drop: 2, DropColor: Hue.Sea950), Align.Left);
        c.Label(line, Rect(r.Left + 20, r.Top + 62, r.Width - 200, 26), Fonts.Strong, Hue.Cream, Align.Left);
    }

    /// <summary>Above the offers of the shop, 900 × 90.</summary>
    public static void ShopSale(SKCanvas c, SKRect r, string title)
    {
        c.Round(r, 0, Hue.Hex(0x123F5E), Hue.Hex(0x071F35));
        c.Light(r.MidX, r.Bottom, 420, Hue.Hex(0xFF9A5A).A(.5f));
        // The remainders vary the row without chance: each lantern hangs 3 lower than the one
        // before, and the sizes run .34, .52, .40, .58, .46, .34, so only the second and fourth
        // get ribs.
        for (var i = 0; i < 6; i++)
            Lantern(c, r.Left + 40 + i * 34, r.Top + 30 + i * 37 % 34, .34f + i * 3 % 5 * .06f, i % 2 == 0 ? 5 : -5);
        // The inset of 236 clears the last lantern, whose centre is at 210.
        c.Label(title, r.Inset(236, 10), Fonts.Title.At(34),
            new Ink(Hue.Paper0, FillBottom: Hue.Hex(0xFFD468), Edge: Blood, EdgeWidth: 4, Drop: 3, DropColor: Hue.Sea950));
    }
}
