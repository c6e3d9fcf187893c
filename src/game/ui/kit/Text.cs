using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Orb.Game.Kit;

public enum Face { Sign, Black, Extra, Bold }
public enum Align { Left, Center, Right }

public readonly record struct TextStyle(Face Face, float Size)
{
    public TextStyle At(float size) => this with { Size = size };
}

/// <summary>How letters are painted: a fill (optionally a vertical gradient), an outline and a drop.</summary>
public readonly record struct Ink(SKColor Fill, SKColor? FillBottom = null, SKColor? Edge = null, float EdgeWidth = 0, float Drop = 0, SKColor? DropColor = null)
{
    public static implicit operator Ink(SKColor c) => new(c);
}

/// <summary>Shaped, measured text. Every string is fitted to the width it is given.</summary>
public static class Letters
{
    static readonly Dictionary<Face, SKTypeface> Faces = new()
    {
        [Face.Sign] = Load("CarterOne_400Regular.ttf"), [Face.Black] = Load("Nunito_900Black.ttf"),
        [Face.Extra] = Load("Nunito_800ExtraBold.ttf"), [Face.Bold] = Load("Nunito_700Bold.ttf"),
    };
    static readonly Dictionary<Face, SKShaper> Shapers = Faces.ToDictionary(f => f.Key, f => new SKShaper(f.Value));

    static SKTypeface Load(string file) => SKTypeface.FromFile(Assets.Find("fonts", file)) ?? throw new FileNotFoundException(file);

    /// <summary>A title with a letter that the sign face lacks is set in Nunito Black as a whole.</summary>
    static TextStyle Covered(string s, TextStyle st)
    {
        if (st.Face != Face.Sign) return st;
        using var font = new SKFont(Faces[Face.Sign]);
        return s.All(ch => char.IsWhiteSpace(ch) || font.GetGlyph(ch) != 0) ? st : st with { Face = Face.Black };
    }

    static SKFont Font(TextStyle st) => new(Faces[st.Face], st.Size) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };

    public static float CapHeight(TextStyle st) => st.Size * (st.Face == Face.Sign ? .72f : .705f);

    public static float Measure(string s, TextStyle st)
    {
        if (s.Length == 0) return 0;
        st = Covered(s, st);
        using var font = Font(st);
        return Shapers[st.Face].Shape(s, font).Width;
    }

    /// <summary>Draws one line on a baseline and returns its width. Too wide: shrinks to 80 %, then ends with an ellipsis.</summary>
    public static float Write(this SKCanvas c, string s, float x, float baseline, TextStyle st, Ink ink, Align align = Align.Left, float max = float.PositiveInfinity)
    {
        if (s.Length == 0) return 0;
        st = Covered(s, st);
        var width = Measure(s, st);
        if (width > max)
        {
            var factor = Math.Max(.8f, max / width);
            st = st.At(st.Size * factor);
            width = Measure(s, st);
            var full = s;
            while (width > max + .5f && s.Length > 2) { s = s[..^2].TrimEnd() + "…"; width = Measure(s, st); }
        }
        var left = align switch { Align.Left => x, Align.Center => x - width / 2, _ => x - width };
        using var font = Font(st);
        var shaped = Shapers[st.Face].Shape(s, font);
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(shaped.Codepoints.Select(g => (ushort)g).ToArray(), font, shaped.Points);
        using var blob = builder.Build();
        if (blob == null) return width;
        var cap = CapHeight(st);

        using var paint = new SKPaint { IsAntialias = true };
        if (ink.Drop > 0)
        {
            paint.Color = ink.DropColor ?? ink.Edge ?? Hue.Sea950.A(.45f);
            if (ink.Edge != null) { paint.Style = SKPaintStyle.StrokeAndFill; paint.StrokeWidth = ink.EdgeWidth * 2; paint.StrokeJoin = SKStrokeJoin.Round; }
            c.DrawText(blob, left, baseline + ink.Drop, paint);
        }
        if (ink.Edge is { } edge)
        {
            paint.Style = SKPaintStyle.StrokeAndFill; paint.StrokeWidth = ink.EdgeWidth * 2; paint.StrokeJoin = SKStrokeJoin.Round; paint.Color = edge;
            c.DrawText(blob, left, baseline, paint);
        }
        paint.Style = SKPaintStyle.Fill;
        paint.Color = ink.Fill;
        if (ink.FillBottom is { } bottom)
            paint.Shader = SKShader.CreateLinearGradient(new(0, baseline - cap), new(0, baseline), [ink.Fill, bottom], SKShaderTileMode.Clamp);
        c.DrawText(blob, left, baseline, paint);
        paint.Shader?.Dispose();
        return width;
    }

    /// <summary>One line, centred on its capitals within a box.</summary>
    public static float Label(this SKCanvas c, string s, SKRect box, TextStyle st, Ink ink, Align align = Align.Center)
    {
        var x = align switch { Align.Left => box.Left, Align.Center => box.MidX, _ => box.Right };
        return c.Write(s, x, box.MidY + CapHeight(st) / 2, st, ink, align, box.Width);
    }

    /// <summary>Wrapped text from the top of a box; returns the height used.</summary>
    public static float Paragraph(this SKCanvas c, string s, SKRect box, TextStyle st, Ink ink, Align align = Align.Left, float leading = 1.32f)
    {
        var lines = new List<string>();
        foreach (var part in s.Split('\n'))
        {
            var line = "";
            foreach (var word in part.Split(' '))
            {
                var next = line.Length == 0 ? word : line + " " + word;
                if (Measure(next, st) <= box.Width || line.Length == 0) line = next;
                else { lines.Add(line); line = word; }
            }
            lines.Add(line);
        }
        var x = align switch { Align.Left => box.Left, Align.Center => box.MidX, _ => box.Right };
        var y = box.Top + CapHeight(st);
        foreach (var line in lines) { c.Write(line, x, y, st, ink, align, box.Width); y += st.Size * leading; }
        var used = (lines.Count - 1) * st.Size * leading + CapHeight(st);
        return used;
    }
}
