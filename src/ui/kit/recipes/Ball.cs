using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>The glass ball: colour by column, letter above number on a paper disc.</summary>
public static class Ball
{
    public const string Letters = "BINGO";

    /// <summary>A whole ball at rest.</summary>
    /// <param name="column">Where balls have no columns, all have the look of the first one; below 0 the number says it.</param>
    public static void Draw(SKCanvas c, float x, float y, float r, int number, bool latest = false, int column = -1)
    {
        if (latest) Halo(c, x, y, r);
        Glass(c, x, y, r, number, column);
        Face(c, x, y, r, number, column);
        if (number > 0) Shine(c, x, y, r);
    }

    /// <summary>Light around the newest ball.</summary>
    public static void Halo(SKCanvas c, float x, float y, float r)
    {
        c.Light(x, y, r * 1.9f, Hue.SunLight.A(.55f));
        c.Arc(Rect(x - r - 4, y - r - 4, r * 2 + 8, r * 2 + 8), 0, 360, 3, Hue.SunLight);
    }

    public static int Column(int number) => Math.Clamp((number - 1) / 15, 0, 4);

    /// <summary>What stays in place when the ball rolls: the glass and the light on it. Without a number it is golden.</summary>
    public static void Glass(SKCanvas c, float x, float y, float r, int number, int column = -1)
    {
        if (column < 0) column = Column(number);
        if (number <= 0) Body(c, x, y, r, Hue.Hex(0xFFC22E), Hue.Hex(0xA85C00));
        else Body(c, x, y, r, Hue.Column[column], Hue.ColumnDeep[column]);
    }

    /// <summary>What turns: letter and number on their paper disc, or the star of the golden ball.</summary>
    public static void Face(SKCanvas c, float x, float y, float r, int number, int column = -1)
    {
        if (number <= 0)
        {
            using var star = Star(x, y + r * .02f, r * .56f, r * .27f);
            c.Shape(star, Hue.Paper0, Hue.SunLight);
            return;
        }
        if (column < 0) column = Column(number);
        Disc(c, x, y, r);
        c.Label(Letters[column].ToString(), Rect(x - r * .4f, y - r * .52f, r * .8f, r * .34f),
            Fonts.Small.At(Math.Max(r * .36f, r < 24 ? 0 : 12)), Hue.ColumnDeep[column]);
        c.Label(number.ToString(), Rect(x - r * .62f, y - r * .14f, r * 1.24f, r * .62f), Fonts.Amount.At(r * .74f), Hue.Ink);
        // Balls turn.
        if (number is 6 or 9) c.Round(Rect(x - r * .2f, y + r * .47f, r * .4f, r * .07f), r * .035f, Hue.Ink);
    }

    /// <summary>A small ball that carries one letter: the card's column heads.</summary>
    public static void Letter(SKCanvas c, float x, float y, float r, int column)
    {
        Body(c, x, y, r, Hue.Column[column], Hue.ColumnDeep[column], false);
        c.Label(Letters[column].ToString(), Rect(x - r, y - r, r * 2, r * 2), Fonts.Button.At(r * 1.28f),
            new Ink(SKColors.White, Edge: Hue.ColumnDeep[column], EdgeWidth: 2));
        Shine(c, x, y, r);
    }

    static void Body(SKCanvas c, float x, float y, float r, SKColor tone, SKColor deep, bool shadow = true)
    {
        if (shadow) c.Shadow(Rect(x - r * .86f, y - r * .8f, r * 1.72f, r * 1.8f), r, r * .12f, r * .3f, .5f);
        using var p = Radial(x - r * .3f, y - r * .42f, r * 1.55f, [tone.Lighter(.55f), tone, deep], [0, .48f, 1]);
        c.DrawCircle(x, y, r, p);
        c.Arc(Rect(x - r * .88f, y - r * .88f, r * 1.76f, r * 1.76f), 28, 106, r * .07f, SKColors.White.A(.30f));
    }

    static void Disc(SKCanvas c, float x, float y, float r)
    {
        c.Disc(x, y, r * .69f, deepRing);
        c.Disc(x, y, r * .66f, Hue.Paper0, Hue.Paper200);
    }
    static readonly SKColor deepRing = Hue.Sea950.A(.28f);

    public static void Shine(SKCanvas c, float x, float y, float r)
    {
        c.Save();
        c.Translate(x - r * .40f, y - r * .66f);
        c.RotateDegrees(-32);
        using var p = new SKPaint { IsAntialias = true, Color = SKColors.White.A(.78f) };
        c.DrawOval(0, 0, r * .30f, r * .13f, p);
        c.Restore();
    }
}
