/*
 * Builds the large avatar around its centre: picture and frame first, then the signs that overlap
 * them. Draw either leaves picture and frame to the FrameSkin or lays Rope, Avatar and Shells
 * itself, in that order. Its small measures are multiplied by k, which is 1 for a picture 160
 * wide. The badges and stars can also be drawn alone.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The large avatar: picture, membership ring, skin frame, membership badge and level.</summary>
public static class Portrait
{
    /// <param name="size">Side of the picture; the frame adds about a tenth on every side.</param>
    public static void Draw(SKCanvas c, float x, float y, float size, string name, Rank rank, int level = 0, FrameSkin? frame = null,
        SKImage? image = null)
    {
        var r = Rect(x - size / 2, y - size / 2, size, size);
        var k = size / 160;
        // No frame at all and a frame with rope trim both fail this test and get the rope drawn
        // here.
        if (frame is { Trim: not FrameTrim.Rope }) frame.Draw(c, x, y, size * 1.18f, name, image);
        else
        {
            // The corner radius grows by the same 7 k as the rectangle, which keeps the rope
            // parallel to a picture with corners of .27 of its size.
            Rope(c, r.Inset(-7 * k), size * .27f + 7 * k, 15 * k);
            // Every rank but Plain is passed on as Vip here; the true rank shows only in the sign
            // and badge below.
            Avatar.Draw(c, x, y, size, name, rank == Rank.Plain ? rank : Rank.Vip, false, image);
            Shells(c, r.Inset(-7 * k), k);
        }
        Avatar.Sign(c, x, r.Top - 14 * k, 62 * k, rank);
        if (rank == Rank.Vip) Badge(c, r.Right - 1 * k, r.Top + 3 * k, 23 * k, "vip");
        if (level > 0) Level(c, r.Left + 2 * k, r.Bottom - 4 * k, 30 * k, level);
    }

    /// <summary>The skin frame "Harbour rope": a twisted line around the picture.</summary>
    static void Rope(SKCanvas c, SKRect r, float radius, float width)
    {
        c.Shadow(r.Inset(-width / 2), radius + width / 2, 5, 10, .5f);
        using var path = RoundPath(r, radius);
        c.Outline(path, width + 5, Hue.Sea900);
        c.Outline(path, width, Hue.Hex(0xE0AE68));
        using var measure = new SKPathMeasure(path);
        // Rounding to a whole number lets the last twist meet the first without a gap: a path of
        // 620 with a width of 15 gives 66.7, so 67 twists about 9.25 apart.
        var count = MathF.Round(measure.Length / (width * .62f));
        for (var i = 0; i < count; i++)
        {
            // The tangent has length one, so (-t.Y, t.X) points straight across the rope. Each
            // dark strand runs .42 of the width to both sides and leans .30 along the path; the
            // short light line beside it makes the strand look round.
            measure.GetPositionAndTangent(measure.Length * i / count, out var p, out var t);
            float nx = -t.Y, ny = t.X, h = width * .42f, s = width * .30f;
            c.Line(p.X - nx * h - t.X * s, p.Y - ny * h - t.Y * s, p.X + nx * h + t.X * s, p.Y + ny * h + t.Y * s, width * .16f,
                Hue.Hex(0x9A6430));
            c.Line(p.X - nx * h * .7f + t.X * width * .08f, p.Y - ny * h * .7f + t.Y * width * .08f,
                p.X + nx * h * .1f + t.X * width * .34f, p.Y + ny * h * .1f + t.Y * width * .34f, width * .13f, Hue.Hex(0xFFEBC2));
        }
    }

    /// <summary>
    /// Moves to each ornament's place before turning, so that it turns around itself; Save and
    /// Restore keep the first turn from affecting the second.
    /// </summary>
    static void Shells(SKCanvas c, SKRect r, float k)
    {
        c.Save();
        c.Translate(r.Right - 8 * k, r.Bottom - 6 * k);
        c.RotateDegrees(-24);
        c.Icon("collection", 0, 0, 50 * k, shadow: true);
        c.Restore();
        c.Save();
        c.Translate(r.Left + 10 * k, r.Top + 8 * k);
        c.RotateDegrees(-12);
        Starfish(c, 25 * k);
        c.Restore();
    }

    /// <summary>
    /// Draws around the origin of the canvas, so the caller has to translate first. The outlines
    /// reach beyond r, the wider one by about a quarter of it.
    /// </summary>
    public static void Starfish(SKCanvas c, float r)
    {
        using var star = Star(0, 0, r, r * .46f);
        c.Outline(star, r * .52f, Hue.Sea900);
        c.Outline(star, r * .26f, Hue.Hex(0xFF9A5E));
        c.Shape(star, Hue.Hex(0xFFB27C), Hue.Hex(0xF2704A));
        for (var i = 0; i < 5; i++)
        {
            // The first arm points straight up and the others follow every 72 degrees. The dots
            // sit at .24, .48 and .72 r and shrink outwards, from .073 to .049 r.
            var a = MathF.PI * (i * .4f - .5f);
            for (var j = 1; j < 4; j++)
                c.Disc(r * .24f * j * MathF.Cos(a), r * .24f * j * MathF.Sin(a), r * (.085f - j * .012f), Hue.Hex(0xFFE3B8));
        }
    }

    public static void Badge(SKCanvas c, float x, float y, float r, string icon)
    {
        c.Shadow(Rect(x - r, y - r, r * 2, r * 2), r, 3, 6, .5f);
        c.Disc(x, y, r, Hue.SunLight, Hue.Brass);
        c.Disc(x, y, r * .86f, Hue.Sea700, Hue.Sea900);
        c.Icon(icon, x, y, r * 1.35f);
    }

    /// <summary>The level in its star, as in the header.</summary>
    public static void Level(SKCanvas c, float x, float y, float r, int level)
    {
        LevelStar(c, x, y, r);
        c.Label(level.ToString(), Rect(x - r * .75f, y - r * .5f, r * 1.5f, r), Fonts.Amount.At(r * .82f), ButtonHue.Orange.Text);
    }

    /// <summary>
    /// The star without a number, which Level covers with its digits. The faint inner line is a
    /// second star with nearly the same proportions, .63 to .86 against .74 to 1, so it runs about
    /// parallel to the edge.
    /// </summary>
    public static void LevelStar(SKCanvas c, float x, float y, float r)
    {
        c.Shadow(Rect(x - r * .8f, y - r * .8f, r * 1.6f, r * 1.6f), r, 3, 7, .5f);
        using (var star = Star(x, y, r, r * .74f, 8))
        {
            c.Outline(star, r * .24f, Hue.Sea950);
            c.Shape(star, Hue.SunLight, Hue.Sun, Hue.Brass);
        }
        using var ring = Star(x, y, r * .86f, r * .63f, 8);
        c.Outline(ring, r * .05f, SKColors.White.A(.6f));
    }
}
