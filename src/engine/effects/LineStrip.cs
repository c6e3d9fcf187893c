using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// A line through points of its rectangle, counted from the lower left corner, with joined corners. The tint is its colour.
/// </summary>
public class LineStrip : Graphic
{
    IReadOnlyList<Vector2> points = [];
    float thickness = 4;
    bool relative, pairs, closed;
    Vector2 margin;

    public IReadOnlyList<Vector2> Points
    {
        get => points;
        set
        {
            points = value;
            Repaint();
        }
    }
    public float Thickness { get => thickness; set => Set(ref thickness, value); }

    /// <summary>Points from (0, 0) to (1, 1) over the whole rectangle.</summary>
    public bool Relative { get => relative; set => Set(ref relative, value); }

    /// <summary>Every two points are a line of their own.</summary>
    public bool Pairs { get => pairs; set => Set(ref pairs, value); }

    /// <summary>Leads back to the first point.</summary>
    public bool Closed { get => closed; set => Set(ref closed, value); }

    /// <summary>Keeps relative points away from the edges.</summary>
    public Vector2 Margin { get => margin; set => Set(ref margin, value); }

    protected override bool PaintsShade => true;

    protected override SKRect Extent(SKSize size)
    {
        if (points.Count == 0) return SKRect.Empty;
        SKPoint a = At(points[0], size), b = a;
        foreach (var point in points)
        {
            var p = At(point, size);
            (a.X, a.Y, b.X, b.Y) = (MathF.Min(a.X, p.X), MathF.Min(a.Y, p.Y), MathF.Max(b.X, p.X), MathF.Max(b.Y, p.Y));
        }
        return new SKRect(a.X - thickness, a.Y - thickness, b.X + thickness, b.Y + thickness);
    }

    SKPoint At(Vector2 p, SKSize size)
    {
        if (relative) p = margin + p * (new Vector2(size.Width, size.Height) - margin * 2);
        return new(p.X, size.Height - p.Y);
    }

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        using var line = new SKPathBuilder();
        for (var i = 0; i < points.Count; i++)
            if (i == 0 || pairs && i % 2 == 0) line.MoveTo(At(points[i], size));
            else line.LineTo(At(points[i], size));
        if (closed && !pairs && points.Count > 2) line.Close();
        using var path = line.Detach();
        Stroke(canvas, path);
    }

    /// <summary>For lines with a look of their own.</summary>
    protected virtual void Stroke(SKCanvas canvas, SKPath path)
    {
        using var paint = new SKPaint
        {
            Color = Shade, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = thickness, StrokeJoin = SKStrokeJoin.Round,
            StrokeCap = SKStrokeCap.Round
        };
        canvas.DrawPath(path, paint);
    }
}
