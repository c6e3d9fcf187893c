using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;
using SkiaSharp;

namespace Orb.Game.Kit;

/// <summary>The few surface operations from which every control is built.</summary>
public static class Brush
{
    public static SKRect Rect(float x, float y, float w, float h) => new(x, y, x + w, y + h);
    public static SKRect Inset(this SKRect r, float d) => new(r.Left + d, r.Top + d, r.Right - d, r.Bottom - d);
    public static SKRect Inset(this SKRect r, float dx, float dy) => new(r.Left + dx, r.Top + dy, r.Right - dx, r.Bottom - dy);
    public static SKRect Moved(this SKRect r, float dx, float dy) => new(r.Left + dx, r.Top + dy, r.Right + dx, r.Bottom + dy);

    /// <summary>One colour fills flat, several make a vertical gradient.</summary>
    public static SKPaint Fill(SKRect r, params SKColor[] colors)
    {
        var p = new SKPaint { IsAntialias = true, Color = colors[0] };
        if (colors.Length > 1)
        {
            p.Color = SKColors.Black;
            p.Shader = Gradient(r, colors);
        }
        return p;
    }

    /// <summary>From this size on, a gradient is faster as a picture one pixel wide: its colours are calculated once a row.</summary>
    const float Large = 10_000;
    const int Rows = 512;

    /// <summary>From the top of a rectangle to its bottom; beyond them the colours stay.</summary>
    public static SKShader Gradient(SKRect r, SKColor[] colors, float[]? stops = null)
    {
        if (r.Width * r.Height < Large) return Over(r.Top, r.Bottom);
        using var surface = SKSurface.Create(new SKImageInfo(1, Rows, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var shader = Over(0, Rows))
        using (var p = new SKPaint { Shader = shader })
            surface.Canvas.DrawPaint(p);
        using var strip = surface.Snapshot();
        return strip.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScaleTranslation(1, r.Height / Rows, 0, r.Top));

        SKShader Over(float top, float bottom)
            => SKShader.CreateLinearGradient(new(0, top), new(0, bottom), colors, stops, SKShaderTileMode.Clamp);
    }

    public static SKPaint Radial(float x, float y, float radius, SKColor[] colors, float[]? stops = null) =>
        new() { IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(x, y), radius, colors, stops, SKShaderTileMode.Clamp) };

    public static void Round(this SKCanvas c, SKRect r, float radius, params SKColor[] colors)
    {
        using var p = Fill(r, colors);
        c.DrawRoundRect(r, radius, radius, p);
    }

    public static void Disc(this SKCanvas c, float x, float y, float radius, params SKColor[] colors)
    {
        using var p = Fill(Rect(x - radius, y - radius, radius * 2, radius * 2), colors);
        c.DrawCircle(x, y, radius, p);
    }

    public static void Shape(this SKCanvas c, SKPath path, params SKColor[] colors)
    {
        using var p = Fill(path.Bounds, colors);
        c.DrawPath(path, p);
    }

    /// <summary>A line just inside the edge; two colours run from top to bottom.</summary>
    public static void Rim(this SKCanvas c, SKRect r, float radius, float width, params SKColor[] colors)
    {
        using var p = Fill(r, colors);
        p.Style = SKPaintStyle.Stroke;
        p.StrokeWidth = width;
        c.DrawRoundRect(r.Inset(width / 2), Math.Max(0, radius - width / 2), Math.Max(0, radius - width / 2), p);
    }

    public static void Outline(this SKCanvas c, SKPath path, float width, SKColor color)
    {
        using var p = new SKPaint
        {
            IsAntialias = true, Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round,
            StrokeCap = SKStrokeCap.Round
        };
        c.DrawPath(path, p);
    }

    public static void Line(this SKCanvas c, float x1, float y1, float x2, float y2, float width, SKColor color, bool round = true)
    {
        using var p = new SKPaint
        {
            IsAntialias = true, Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width,
            StrokeCap = round ? SKStrokeCap.Round : SKStrokeCap.Butt
        };
        c.DrawLine(x1, y1, x2, y2, p);
    }

    public static void Arc(this SKCanvas c, SKRect oval, float start, float sweep, float width, SKColor color)
    {
        using var p = new SKPaint
        { IsAntialias = true, Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round };
        c.DrawArc(oval, start, sweep, false, p);
    }

    /// <summary>A soft shadow below a rounded rectangle. Standard: drop 4, blur 8; lifted: drop 10, blur 22.</summary>
    public static void Shadow(this SKCanvas c, SKRect r, float radius, float drop = 4, float blur = 8, float alpha = .38f)
    {
        using var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2);
        using var p = new SKPaint { IsAntialias = true, Color = Hue.Sea950.A(alpha), MaskFilter = mask };
        c.DrawRoundRect(r.Moved(0, drop), radius, radius, p);
    }

    public static void Glow(this SKCanvas c, SKRect r, float radius, float spread, float blur, SKColor color)
    {
        using var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2);
        using var p = new SKPaint { IsAntialias = true, Color = color, MaskFilter = mask };
        c.DrawRoundRect(r.Inset(-spread), radius + spread, radius + spread, p);
    }

    public static void Light(this SKCanvas c, float x, float y, float radius, SKColor color)
    {
        using var p = Radial(x, y, radius, [color, color.A(color.Alpha / 255f * .35f), color.A(0)], [0, .4f, 1]);
        p.BlendMode = SKBlendMode.Plus;
        c.DrawCircle(x, y, radius, p);
    }

    /// <summary>Wedges around a point, for everything that deserves a celebration.</summary>
    public static void Rays(this SKCanvas c, float x, float y, float radius, int count, SKColor color)
    {
        using var path = Wedges(x, y, radius, count, i => (MathF.PI * (2 * i + .5f) / count, MathF.PI / count / 2));
        using var p = new SKPaint { IsAntialias = true, Color = color };
        c.DrawPath(path, p);
    }

    /// <summary>Triangles from one point; for each its direction and half its width, as angles.</summary>
    public static SKPath Wedges(float x, float y, float radius, int count, Func<int, (float Angle, float Half)> at) => Trace(p =>
    {
        for (var i = 0; i < count; i++)
        {
            var (a, w) = at(i);
            p.MoveTo(x, y);
            p.LineTo(x + radius * MathF.Cos(a - w), y + radius * MathF.Sin(a - w));
            p.LineTo(x + radius * MathF.Cos(a + w), y + radius * MathF.Sin(a + w));
            p.Close();
        }
    });

    public static void ClipRound(this SKCanvas c, SKRect r, float radius)
    {
        using var rr = new SKRoundRect(r, radius, radius);
        c.ClipRoundRect(rr, antialias: true);
    }

    public static SKPath Path(string svg) => SKPath.ParseSvgPathData(svg);

    /// <summary>Path data with numbers in it, which are written alike in every language.</summary>
    public static SKPath Path(PathText svg) => SKPath.ParseSvgPathData(svg.ToString());

    public static SKPath Trace(Action<SKPathBuilder> steps)
    {
        using var builder = new SKPathBuilder();
        steps(builder);
        return builder.Detach();
    }

    public static SKPath RoundPath(SKRect r, float radius) => Trace(p => p.AddRoundRect(r, radius, radius));

    public static SKPath Star(float x, float y, float outer, float inner, int points = 5) => Trace(p =>
    {
        for (var i = 0; i < points * 2; i++)
        {
            var a = MathF.PI * (i / (float)points - .5f);
            var r = i % 2 == 0 ? outer : inner;
            var q = new SKPoint(x + r * MathF.Cos(a), y + r * MathF.Sin(a));
            if (i == 0) p.MoveTo(q);
            else p.LineTo(q);
        }
        p.Close();
    });
}

[InterpolatedStringHandler]
public readonly ref struct PathText(int literals, int numbers)
{
    readonly StringBuilder text = new(literals + numbers * 7);
    public void AppendLiteral(string s) => text.Append(s);
    public void AppendFormatted(float number) => text.Append(CultureInfo.InvariantCulture, $"{number:0.###}");
    public void AppendFormatted(float number, string format) => text.Append(number.ToString(format, CultureInfo.InvariantCulture));
    public override string ToString() => text.ToString();
}
