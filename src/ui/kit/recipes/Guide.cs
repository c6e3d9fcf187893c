using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>What leads a new player: speech bubble, arrow, pointing hand, and the light on what he is to press.</summary>
public static class Guide
{
    const float Edge = 4.5f;

    /// <summary>A large speech bubble, to which <see cref="Tail"/> belongs.</summary>
    public static void Bubble(SKCanvas c, SKRect r)
    {
        c.Shadow(r, 26, 8, 20, .5f);
        c.Round(r, 26, Hue.Sea900);
        c.Round(r.Inset(Edge), 26 - Edge, Hue.Paper0, Hue.Paper0, Hue.Paper200);
    }

    /// <summary>Hangs below the bubble, whose edge it opens; its tip is at the middle of the lower side.</summary>
    public static void Tail(SKCanvas c, SKRect r, SKColor paper)
    {
        float x = r.MidX, top = r.Top - Edge;
        using var whole = Path($"M{x - 22} {top - 1}Q{x - 6} {r.MidY} {x} {r.Bottom}Q{x + 14} {r.MidY} {x + 22} {top - 1}");
        using var inner = Path($"M{x - 20} {top - 2}Q{x - 6} {r.MidY} {x} {r.Bottom}Q{x + 13} {r.MidY} {x + 20} {top - 2}Z");
        c.Save();
        c.ClipRect(new SKRect(r.Left - 20, top - 2, r.Right + 20, r.Bottom + 20));
        c.Outline(whole, Edge * 2, Hue.Sea900);
        c.Shape(inner, paper);
        c.Restore();
    }

    /// <summary>A fat arrow that points down; its tip is at the middle of the lower side.</summary>
    public static void Arrow(SKCanvas c, SKRect r)
    {
        c.Save();
        c.Translate(r.MidX, r.Bottom);
        using var arrow = Path("M0 0L-44 -46H-20V-104Q-20 -112 -12 -112H12Q20 -112 20 -104V-46H44Z");
        Drop(c, arrow, 0, 7);
        c.Outline(arrow, 13, Hue.Sea900);
        c.Outline(arrow, 6.5f, Hue.Paper0);
        c.Shape(arrow, Hue.SunLight, Hue.Sun, Hue.Hex(0xFF8A1E));
        using var shine = Path("M-12 -102V-42H-26");
        c.Outline(shine, 4, SKColors.White.A(.7f));
        c.Restore();
    }

    /// <summary>The glove that shows what to press; its finger tip is at the upper left corner.</summary>
    public static void Hand(SKCanvas c, SKRect r)
    {
        c.Save();
        c.Translate(r.Left, r.Top);
        c.RotateDegrees(-24);
        using var hand = Path("M0 0C7 0 12 5 12 12V46C14 42 20 40 25 43C29 45 31 49 31 52C34 48 40 47 44 50C48 53 49 57 49 60C52 57 58 57 61 61"
            + "C64 65 64 70 64 76V96C64 112 54 124 40 126H12C2 126 -6 120 -12 110L-34 76C-38 69 -37 63 -32 60C-27 57 -21 59 -17 64L-12 71V12"
            + "C-12 5 -7 0 0 0Z");
        using var cuff = Path("M2 120H52Q60 120 60 128V146Q60 154 52 154H2Q-6 154 -6 146V128Q-6 120 2 120Z");
        using var both = hand.Op(cuff, SKPathOp.Union) ?? new SKPath(hand);
        Drop(c, both, 5, 9);
        c.Outline(both, 10, Hue.Sea900);
        c.Shape(hand, SKColors.White, Hue.Paper100, Hue.Paper300);
        c.Shape(cuff, Hue.CoralLight, Hue.Coral, Hue.CoralDeep);
        c.Round(Rect(-6, 131, 66, 6), 0, Hue.Paper100);
        c.Round(Rect(-6, 142, 66, 5), 0, Hue.Paper100);
        using var lines = Path("M12 46V72M31 54V74M49 62V76");
        c.Outline(lines, 4, Hue.Sea900);
        using var shine = Path("M-5 12V58");
        c.Outline(shine, 4, SKColors.White);
        c.Restore();
    }

    /// <summary>A ring of light around something, which stays free.</summary>
    public static void Frame(SKCanvas c, SKRect r, float radius)
    {
        using var place = RoundPath(r, radius);
        c.Save();
        c.ClipPath(place, SKClipOperation.Difference, true);
        c.Glow(r, radius, 8, 32, Hue.SunLight.A(.75f));
        c.Restore();
        c.Outline(place, 7, Hue.Brass);
        c.Outline(place, 3.6f, Hue.SunLight);
    }

    static void Drop(SKCanvas c, SKPath shape, float x, float y)
    {
        using var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        using var paint = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.5f), MaskFilter = mask };
        c.Save();
        c.Translate(x, y);
        c.DrawPath(shape, paint);
        c.Restore();
    }
}
