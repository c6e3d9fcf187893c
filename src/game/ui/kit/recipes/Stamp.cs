/*
 * Draws everything a dauber shows from one colour and one outline. Print paints the mark, Mark
 * adds a number to it, and Bottle paints the bottle in shades of the same colour. Show combines
 * Mark and Bottle into the shelf picture that IWare asks for. Each method leaves the canvas
 * transform as it found it.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A dauber: the colour of its paint and the outline of its mark, within a box of 100 around its middle. The number is only for show.</summary>
public record Stamp(SKColor Tone, string Outline, int Number, float Lift = 0) : IWare
{
    /// <summary>
    /// SVG path data around (0, 0), which Print scales. Ball ends its arc at -.1 instead of 0,
    /// because an arc that ends on its starting point draws nothing; Z closes the tiny gap.
    /// </summary>
    public const string
        Ball = "M0 -46A46 46 0 1 1 -.1 -46Z",
        Starfish = "M0 -52C9 -52 14 -30 22 -23 32 -19 52 -21 53 -10 53 -1 34 8 30 19 28 30 38 46 29 51 20 55 10 40 0 40 -10 40 -20 55 -29 51 -38 46 -28 30 -30 19 -34 8 -53 -1 -53 -10 -52 -21 -32 -19 -22 -23 -14 -30 -9 -52 0 -52Z",
        Shell = "M0 50L-18 38C-40 32 -54 12 -48 -10 -46 -18 -40 -18 -37 -16 -38 -30 -26 -38 -18 -34 -18 -46 -6 -50 0 -44 6 -50 18 -46 18 -34 26 -38 38 -30 37 -16 40 -18 46 -18 48 -10 54 12 40 32 18 38Z",
        Heart = "M0 48C-34 26 -52 4 -50 -16 -48 -42 -14 -50 0 -26 14 -50 48 -42 50 -16 52 4 34 26 0 48Z",
        Fish = "M-52 -2C-36 -40 12 -46 34 -12L52 -30C56 -12 56 16 52 32L34 14C12 46 -36 38 -52 -2Z",
        Sun = "M0 -54L12 -39 29 -45 33 -27 51 -24 45 -7 56 7 42 18 44 36 26 37 18 53 0 45 -18 53 -26 37 -44 36 -42 18 -56 7 -45 -7 -51 -24 -33 -27 -29 -45 -12 -39Z",
        Flower = "M0 -50C18 -54 28 -38 22 -26 34 -36 54 -28 52 -8 50 8 36 12 28 8 40 18 38 40 20 46 6 50 -2 40 0 30 -4 42 -20 52 -34 42 -48 32 -42 16 -32 10 -46 12 -58 -4 -50 -20 -42 -34 -26 -32 -20 -22 -24 -36 -14 -48 0 -50Z",
        Crown = "M-50 -34L-26 -12 0 -48 26 -12 50 -34 42 42C14 50 -14 50 -42 42Z",
        Drop = "M0 -56C14 -30 42 -8 42 16A42 40 0 0 1 -42 16C-42 -8 -14 -30 0 -56Z",
        Sail = "M-6 -54C26 -38 46 -10 50 22H-6ZM-12 -44V22H-50C-46 -4 -34 -26 -12 -44ZM-54 28H54L40 50H-38Z";

    /// <summary>The bottle beside its mark on a piece of a card.</summary>
    public void Show(SKCanvas c)
    {
        // The field spans -62 to 12, which leaves the right side to the bottle. It turns around
        // its own middle together with the mark, and the Restore below keeps that tilt off the
        // bottle.
        var cell = Rect(-62, -37, 74, 74);
        c.Save(); c.RotateDegrees(-5, cell.MidX, cell.MidY);
        c.Shadow(cell, 12, 3, 6, .35f);
        BingoCard.Field(c, cell, 1.3f, false, false);
        Mark(c, cell.MidX, cell.MidY - 1, 66, Number);
        c.Restore();
        Bottle(c, 42, 3, 84, 14);
    }

    /// <summary>The wet mark, with the number that it covers.</summary>
    public void Mark(SKCanvas c, float x, float y, float size, int number)
    {
        Print(c, x, y, size);
        // Lift shifts the number by a share of the size, for outlines whose widest part is off the
        // middle: .1 at size 66 moves it 6.6 units down, a negative value up. The edge stays 2
        // units wide until the size passes about 91.
        c.Label(number.ToString(), Rect(x - size / 2, y - size / 2 + Lift * size, size, size), Fonts.Amount.At(size * .40f), new Ink(SKColors.White, Edge: Tone.Darker(.55f), EdgeWidth: Math.Max(2, size * .022f)));
    }

    /// <summary>The wet mark alone.</summary>
    public void Print(SKCanvas c, float x, float y, float size)
    {
        // At size 108 the outline keeps its own units; at 66 the scale is about .61, so Ball, 92
        // units across, comes out at about 56.
        c.Save(); c.Translate(x, y); c.Scale(size / 108);
        using (var shape = Path(Outline))
        {
            using (var paint = Radial(0, -6, 62, [Tone.Lighter(.06f), Tone, Tone.Darker(.34f)], [0, .72f, 1])) c.DrawPath(shape, paint);
            // A stroke lies half inside and half outside its path. The clip keeps the inner half,
            // a pale border of 4.5 units, and the silhouette stays unchanged.
            c.Save(); c.ClipPath(shape, antialias: true);
            c.Outline(shape, 9, SKColors.White.A(.16f));
            c.Restore();
        }
        c.Restore();
    }

    /// <summary>The bottle that leaves this mark.</summary>
    public void Bottle(SKCanvas c, float x, float y, float size, float turn = 0)
    {
        // The bottle is drawn on a grid of 64 × 64. The last Translate puts the grid's middle on
        // the origin, so the bottle turns and scales around (x, y); a size of 84 gives a scale of
        // 1.3125.
        c.Save(); c.Translate(x, y); c.RotateDegrees(turn); c.Scale(size / 64); c.Translate(-32, -32);
        using var grip = Path("M22 3h20a4 4 0 0 1 4 4v19H18V7a4 4 0 0 1 4-4z");
        using var collar = Path("M15 26h34v8a6 6 0 0 1-6 6H21a6 6 0 0 1-6-6z");
        using var sponge = Path("M22 40h20v5c0 7-4 11-10 11s-10-4-10-11z");
        // Sponge and grip come first, so the collar painted last covers the seams where they meet
        // it at 40 and 26.
        c.Shape(sponge, Tone.Lighter(.30f), Tone.Darker(.12f)); c.Outline(sponge, 3.2f, Hue.Sea900);
        c.Shape(grip, Tone.Lighter(.42f), Tone.Darker(.10f)); c.Outline(grip, 3.2f, Hue.Sea900);
        c.Shape(collar, SKColors.White, Hue.Paper300); c.Outline(collar, 3.2f, Hue.Sea900);
        c.Line(24.5f, 9, 24.5f, 20, 3.4f, SKColors.White.A(.9f));
        c.Restore();
    }
}
