using SkiaSharp;
using static Orb.Game.Kit.Brush;

namespace Orb.Game.Kit.Recipes;

/// <summary>A paper slip with a stub to tear off: the task on the left, what it pays on the right.</summary>
public static class Coupon
{
    /// <summary>The slip's outline; two notches mark where the stub begins.</summary>
    public static SKPath Shape(SKRect r, float split, float radius = 14, float notch = 9)
    {
        var path = RoundPath(r, radius);
        using var cuts = Trace(p =>
        {
            p.AddCircle(split, r.Top, notch);
            p.AddCircle(split, r.Bottom, notch);
        });
        return path.Op(cuts, SKPathOp.Difference) ?? path;
    }

    /// <summary>Draws slip and stub; returns both areas.</summary>
    public static (SKRect Slip, SKRect Stub) Draw(SKCanvas c, SKRect r, float stub, SKColor[] paper, SKColor[] tone, SKColor? edge = null,
        float width = 1.5f)
    {
        var split = r.Right - stub;
        using var shape = Shape(r, split);
        using (var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3.5f))
        using (var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(.32f), MaskFilter = mask })
        {
            c.Save();
            c.Translate(0, 4);
            c.DrawPath(shape, p);
            c.Restore();
        }
        c.Save();
        c.ClipPath(shape, antialias: true);
        c.Round(r, 0, paper);
        c.Round(new SKRect(split, r.Top, r.Right, r.Bottom), 0, tone);
        c.Restore();
        c.Outline(shape, width, edge ?? Hue.Paper300);
        for (var y = r.Top + 16; y < r.Bottom - 13; y += 9) c.Line(split, y, split, y + 4, 2, Hue.Sea900.A(.28f));
        return (new SKRect(r.Left, r.Top, split, r.Bottom), new SKRect(split, r.Top, r.Right, r.Bottom));
    }

    /// <summary>The place of a slip that is still to come.</summary>
    public static void Place(SKCanvas c, SKRect r)
    {
        c.Round(r, 14, Hue.Paper300.A(.3f));
        using var dash = SKPathEffect.CreateDash([11, 8], 0);
        using var p = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f, StrokeCap = SKStrokeCap.Round, Color = Hue.Paper500,
            PathEffect = dash
        };
        c.DrawRoundRect(r.Inset(2), 13, 13, p);
    }
}
