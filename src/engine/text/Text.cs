using SkiaSharp;

namespace Orb.Engine;

/// <summary>Text drawn straight on a canvas. Every line is fitted to the width it is given.</summary>
public static class Text
{
    const float LeastShrink = .8f;

    /// <summary>Draws one line on a baseline and returns its width. Too wide: it shrinks to 80 %, then ends with an ellipsis.</summary>
    public static float Write(this SKCanvas canvas, string text, float x, float baseline, TextStyle style, Ink ink,
        Align align = Align.Left, float max = float.PositiveInfinity)
    {
        if (text.Length == 0) return 0;
        var shaped = Fit(text, ref style, max);
        var width = shaped.Width * style.Size;
        var left = align switch { Align.Left => x, Align.Center => x - width / 2, _ => x - width };
        var cap = style.CapHeight;
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var coat in ink.Coats)
            if (ink.Mix(coat, paint, baseline, cap))
                shaped.Draw(canvas, left, baseline + (coat == Ink.Coat.Drop ? ink.Drop : 0), style.Size, paint, coat);
        paint.Shader?.Dispose();
        return width;
    }

    /// <summary>One line, centred on its capitals within a box.</summary>
    public static float Label(this SKCanvas canvas, string text, SKRect box, TextStyle style, Ink ink, Align align = Align.Center)
    {
        var x = align switch { Align.Left => box.Left, Align.Center => box.MidX, _ => box.Right };
        return canvas.Write(text, x, box.MidY + style.CapHeight / 2, style, ink, align, box.Width);
    }

    /// <summary>Wrapped text, its first capitals at the top of a box; returns the height used.</summary>
    public static float Paragraph(this SKCanvas canvas, string text, SKRect box, TextStyle style, Ink ink, Align align = Align.Left,
        float leading = 1.32f)
    {
        var x = align switch { Align.Left => box.Left, Align.Center => box.MidX, _ => box.Right };
        float y = box.Top + style.CapHeight, step = style.Size * leading;
        foreach (var part in text.Split('\n'))
        {
            var line = "";
            foreach (var word in part.Split(' '))
            {
                var next = line.Length == 0 ? word : line + " " + word;
                if (line.Length > 0 && style.Measure(next) > box.Width)
                {
                    Put(line);
                    line = word;
                }
                else line = next;
            }
            Put(line);
        }
        return y - step - box.Top;

        void Put(string line)
        {
            canvas.Write(line, x, y, style, ink, align, box.Width);
            y += step;
        }
    }

    /// <summary>The text as it is shown in a width, with its style shrunk as needed.</summary>
    internal static ShapedText Fit(string text, ref TextStyle style, float max)
    {
        var shaped = Shaper.Shape(text, style);
        var width = shaped.Width * style.Size;
        if (width <= max) return shaped;
        style = style.At(style.Size * Math.Max(LeastShrink, max / width));
        return shaped.Width * style.Size <= max + .5f ? shaped : Shaper.Shape(Shorten(text, shaped, style, max), style);
    }

    /// <summary>As much of a text as fits before an ellipsis; at least its first letter.</summary>
    internal static string Shorten(string text, ShapedText shaped, TextStyle style, float max)
    {
        var room = max / style.Size - Shaper.Shape("…", style).Width;
        if (shaped.Shortened is { } known && known.Room == room) return known.Text;
        int first = Shaper.LetterLength(text, 0), end = 0;
        for (var used = 0f; end < text.Length; end++)
        {
            used += shaped.WidthOf(end);
            if (used > room && end >= first && shaped.WidthOf(end) > 0) break;
        }
        var cut = text[..end].TrimEnd() + "…";
        shaped.Shortened = (room, cut);
        return cut;
    }
}
