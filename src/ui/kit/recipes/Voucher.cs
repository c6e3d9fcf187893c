/*
 * Draws a voucher around 0,0 in its own units, after moving, turning and scaling the canvas. One
 * path, a rounded rectangle less a notch on either side, serves shadow, outline and body in turn,
 * so the three match. The coin and the value go on top, placed by the value's measured width.
 */
using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A voucher for cards, with the room price that it is worth; 200 × 112 units at scale 1.</summary>
public static class Voucher
{
    public static void Draw(SKCanvas c, float x, float y, float scale, string value, float turn = 0)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(turn);
        c.Scale(scale);
        var r = Rect(-100, -56, 200, 112);
        using var shape = RoundPath(r, 16);
        using var cuts = Trace(p =>
        {
            p.AddCircle(r.Left, 0, 15);
            p.AddCircle(r.Right, 0, 15);
        });
        using var body = shape.Op(cuts, SKPathOp.Difference)!;
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5))
        using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.45f), MaskFilter = mask })
        {
            c.Save();
            c.Translate(0, 7);
            c.DrawPath(body, p);
            c.Restore();
        }
        c.Outline(body, 7, Hue.Sea900);
        c.Shape(body, Hue.SunLight, Hue.Sun, Hue.Hex(0xFF9E1F));
        var inner = r.Inset(22, 11);
        c.Rim(inner, 9, 2.4f, Hue.Paper0, Hue.Paper100);
        c.Save();
        c.ClipRound(inner.Inset(3), 7);
        Stage.Rays(c, 0, 0, 130, 14, SKColors.White.A(.22f));
        c.Restore();
        // Long values shrink: one that measures 125 at size 44 gets 44 * .8 = 35.2 and is then
        // about 100 wide. Shorter ones keep 44, and the inner 1 prevents a division by zero for an
        // empty value.
        var style = Fonts.Amount.At(44 * Math.Min(1, 100 / Math.Max(1, Fonts.Amount.At(44).Measure(value))));
        var width = style.Measure(value);
        c.Icon("coin", -width / 2 - 5, 0, 46);
        c.Label(value, Rect(-width / 2 + 24, -30, width + 2, 60), style, ButtonHue.Orange.Text, Align.Left);
        c.Restore();
    }
}
