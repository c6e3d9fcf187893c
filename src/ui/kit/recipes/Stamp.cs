/*
 * Paints a dauber from one tone and one outline, as a wet mark and as the bottle that leaves it.
 * Show sets both around the canvas's origin. Mark lets Print paint the shape and then writes a
 * number over it, so the order of the two matters. Print and Bottle work in fixed units of their
 * own, which a scale turns into the wanted size, and they parse their paths anew on every call.
 * Whatever moves the canvas restores it afterwards.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>
/// A dauber: the colour of its paint and the outline of its mark, within a box of 100 around its middle. The number is only for show.
/// </summary>
public record Stamp(SKColor Tone, string Outline, int Number, float Lift = 0) : IWare
{
    /// <summary>
    /// SVG path data around the point 0,0, with y growing downwards, to be passed as Outline. Ball
    /// ends its arc at -.1 instead of 0, because an SVG arc whose two ends coincide draws nothing.
    /// Sail consists of three closed figures, which Print fills and clips as one path.
    /// </summary>
    public const string
        Ball = "M0 -46A46 46 0 1 1 -.1 -46Z",
        Starfish =
            "M0 -52C9 -52 14 -30 22 -23 32 -19 52 -21 53 -10 53 -1 34 8 30 19 28 30 38 46 29 51 20 55 10 40 0 40 -10 40 -20 55 -29 51 -38 46 -28 30 -30 19 -34 8 -53 -1 -53 -10 -52 -21 -32 -19 -22 -23 -14 -30 -9 -52 0 -52Z",
        Shell =
            "M0 50L-18 38C-40 32 -54 12 -48 -10 -46 -18 -40 -18 -37 -16 -38 -30 -26 -38 -18 -34 -18 -46 -6 -50 0 -44 6 -50 18 -46 18 -34 26 -38 38 -30 37 -16 40 -18 46 -18 48 -10 54 12 40 32 18 38Z",
        Heart = "M0 48C-34 26 -52 4 -50 -16 -48 -42 -14 -50 0 -26 14 -50 48 -42 50 -16 52 4 34 26 0 48Z",
        Fish = "M-52 -2C-36 -40 12 -46 34 -12L52 -30C56 -12 56 16 52 32L34 14C12 46 -36 38 -52 -2Z",
        Sun =
            "M0 -54L12 -39 29 -45 33 -27 51 -24 45 -7 56 7 42 18 44 36 26 37 18 53 0 45 -18 53 -26 37 -44 36 -42 18 -56 7 -45 -7 -51 -24 -33 -27 -29 -45 -12 -39Z",
        Flower =
            "M0 -50C18 -54 28 -38 22 -26 34 -36 54 -28 52 -8 50 8 36 12 28 8 40 18 38 40 20 46 6 50 -2 40 0 30 -4 42 -20 52 -34 42 -48 32 -42 16 -32 10 -46 12 -58 -4 -50 -20 -42 -34 -26 -32 -20 -22 -24 -36 -14 -48 0 -50Z",
        Crown = "M-50 -34L-26 -12 0 -48 26 -12 50 -34 42 42C14 50 -14 50 -42 42Z",
        Drop = "M0 -56C14 -30 42 -8 42 16A42 40 0 0 1 -42 16C-42 -8 -14 -30 0 -56Z",
        Bell =
            "M0 -54C8 -54 11 -49 11 -44 30 -39 38 -24 38 -4 38 14 44 22 52 30V40H14C12 50 6 54 0 54 -6 54 -12 50 -14 40H-52V30C-44 22 -38 14 -38 -4 -38 -24 -30 -39 -11 -44 -11 -49 -8 -54 0 -54Z",
        Whale =
            "M-54 8C-54 -22 -28 -38 2 -36 26 -34 36 -18 38 -4 44 -8 42 -20 34 -32 44 -32 50 -32 54 -44 62 -24 58 2 50 16 42 40 16 50 -12 48 -38 46 -54 30 -54 8Z",
        IceCream = "M-44 2C-56 -8 -52 -28 -38 -30 -36 -50 -16 -58 0 -54 18 -58 36 -48 38 -30 52 -28 56 -8 44 2L6 54H-6Z",
        Apple =
            "M2 -30C0 -42 8 -52 20 -54 22 -44 16 -36 10 -33 34 -42 52 -24 50 4 48 32 28 54 12 52 4 50 -4 50 -12 52 -28 54 -48 32 -50 4 -52 -26 -30 -42 -8 -32Z",
        Balloon = "M0 -56C30 -56 46 -34 46 -10 46 16 22 34 8 42L15 54H-15L-8 42C-22 34 -46 16 -46 -10 -46 -34 -30 -56 0 -56Z",
        Cloud =
            "M-32 40C-56 42 -62 8 -42 0 -50 -26 -22 -44 -4 -32 8 -52 42 -44 42 -18 62 -14 60 22 44 26 42 40 24 46 14 38 2 48 -18 48 -32 40Z",
        Cat =
            "M-46 -54L-18 -36C-6 -40 6 -40 18 -36L46 -54C52 -34 54 -14 50 8 46 38 24 52 0 52 -24 52 -46 38 -50 8 -54 -14 -52 -34 -46 -54Z",
        Leaf =
            "M0 -4C-36 -6 -54 -24 -46 -42 -38 -58 -10 -54 0 -30 10 -54 38 -58 46 -42 54 -24 36 -6 0 -4 36 -2 54 16 46 34 38 50 12 48 2 22 4 36 8 46 18 54H6C-4 46 -6 34 -4 22 -12 48 -38 50 -46 34 -54 16 -36 -2 0 -4Z",
        Bolt = "M16 -56L-46 10H-14L-24 56 48 -16H14L36 -56Z",
        Star = "M0 -56L16 -22 54 -18 26 8 34 46 0 27 -34 46 -26 8 -54 -18 -16 -22Z",
        Gem = "M-28 -44H28L54 -12 0 52 -54 -12Z",
        Shield = "M0 -54C14 -44 32 -42 48 -44 52 -2 38 36 0 54 -38 36 -52 -2 -48 -44 -32 -42 -14 -44 0 -54Z",
        Sail = "M-6 -54C26 -38 46 -10 50 22H-6ZM-12 -44V22H-50C-46 -4 -34 -26 -12 -44ZM-54 28H54L40 50H-38Z";

    /// <summary>The bottle beside its mark on a piece of a card.</summary>
    public void Show(SKCanvas c)
    {
        var cell = Rect(-62, -37, 74, 74);
        c.Save();
        // Turned about the cell's own middle at -25,0, so the tilt doesn't push it aside.
        c.RotateDegrees(-5, cell.MidX, cell.MidY);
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
        // Lift moves the number by a share of the size, downwards when positive: .1 at size 66
        // makes 6.6. The edge stays at least 2 wide, and size * .022 exceeds that only above a
        // size of about 91.
        c.Label(number.ToString(), Rect(x - size / 2, y - size / 2 + Lift * size, size, size), Fonts.Amount.At(size * .40f),
            new Ink(SKColors.White, Edge: Tone.Darker(.55f), EdgeWidth: Math.Max(2, size * .022f)));
    }

    /// <summary>The wet mark alone.</summary>
    public void Print(SKCanvas c, float x, float y, float size)
    {
        c.Save();
        c.Translate(x, y);
        // At size 108 the outline is drawn unscaled, at 66 by about .61. A mark may pass its size
        // slightly: the tip of Star, 56 above the middle, then stands 2 outside a square of 108.
        c.Scale(size / 108);
        using (var shape = Path(Outline))
        {
            // The gradient's centre sits 6 above the middle. Pure Tone is reached at .72 of 62,
            // about 45 out, and the paint darkens only beyond that.
            using (var paint = Radial(0, -6, 62, [Tone.Lighter(.06f), Tone, Tone.Darker(.34f)], [0, .72f, 1])) c.DrawPath(shape, paint);
            c.Save();
            // The clip keeps just the part of the pale outline that falls inside the shape, as a
            // lighter band along its edge.
            c.ClipPath(shape, antialias: true);
            c.Outline(shape, 9, SKColors.White.A(.16f));
            c.Restore();
        }
        c.Restore();
    }

    /// <summary>The bottle that leaves this mark.</summary>
    public void Bottle(SKCanvas c, float x, float y, float size, float turn = 0)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        c.Scale(size / 64);
        // Canvas steps act on the paths in reverse: the drawing, 64 by 64, is first moved with its
        // middle to 0,0, then scaled, turned and placed. Without this shift it would turn around
        // its corner. Size 84 gives a scale of 1.3125.
        c.Translate(-32, -32);
        using var grip = Path("M22 3h20a4 4 0 0 1 4 4v19H18V7a4 4 0 0 1 4-4z");
        using var collar = Path("M15 26h34v8a6 6 0 0 1-6 6H21a6 6 0 0 1-6-6z");
        using var sponge = Path("M22 40h20v5c0 7-4 11-10 11s-10-4-10-11z");
        c.Shape(sponge, Tone.Lighter(.30f), Tone.Darker(.12f));
        c.Outline(sponge, 3.2f, Hue.Sea900);
        c.Shape(grip, Tone.Lighter(.42f), Tone.Darker(.10f));
        c.Outline(grip, 3.2f, Hue.Sea900);
        // The collar comes last, since it meets the grip at y 26 and the sponge at y 40 and covers
        // what their outlines spill into it.
        c.Shape(collar, SKColors.White, Hue.Paper300);
        c.Outline(collar, 3.2f, Hue.Sea900);
        c.Line(24.5f, 9, 24.5f, 20, 3.4f, SKColors.White.A(.9f));
        c.Restore();
    }
}
