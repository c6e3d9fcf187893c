using SkiaSharp;

namespace Orb.Engine;

/// <summary>What happens to text that is too large for its room.</summary>
public enum Overflow { Shrink, Cut, Spill }

/// <summary>How a text is laid out. Two equal ones give equal layouts.</summary>
public readonly record struct TextFrame(TextStyle Style)
{
    public float Width { get; init; } = float.PositiveInfinity;
    public float Height { get; init; } = float.PositiveInfinity;
    public Align Align { get; init; }

    /// <summary>The line height, as a part of the type size.</summary>
    public float Leading { get; init; } = 1.32f;
    public bool Wrap { get; init; }
    public bool Rich { get; init; }
    public Overflow Overflow { get; init; } = Overflow.Spill;

    /// <summary>Lines of like length: none ends with a single word.</summary>
    public bool Even { get; init; }

    /// <summary>How small shrinking may make the text before it is cut.</summary>
    public float Least { get; init; } = .8f;
}

/// <summary>A line: its characters (indices of the layout's list) and its place.</summary>
public readonly record struct TextLine(int First, int Count, SKRect Box, float Baseline);

/// <summary>
/// A letter, blank or picture as it stands in the layout. Index and Length tell which part of the text it comes from; for a picture that is
/// its whole tag.
/// </summary>
public readonly record struct TextCharacter(
    int Index,
    int Length,
    int Line,
    SKRect Box,
    bool Visible,
    string? Link,
    TextSprite? Sprite,
    bool Leftwards);

/// <summary>A text broken into lines. Lengths are units, y runs downwards from the top of the first line.</summary>
public sealed class TextLayout
{
    readonly record struct Segment(
        ShapedText? Text,
        float X,
        float Width,
        Format Format,
        TextSprite? Sprite,
        int Passage,
        int Start,
        int Length);

    sealed record Row(Segment[] Segments, float Left, float Width, float Top, float Height, float Baseline, int Start, int End);

    const float LeastOfAmounts = .5f;

    readonly TextFrame frame;
    readonly RichText source;
    readonly int length;
    readonly List<Row> rows = [];
    float scale = 1;
    float edge;
    float[] widths = [];
    TextLine[]? lines;
    TextCharacter[]? characters;

    public TextLayout(string text, TextFrame frame)
    {
        this.frame = frame;
        edge = frame.Width;
        length = text.Length;
        source = new RichText(text, frame.Style, frame.Rich);
        // One hand for the whole text, also where it is broken into lines.
        var face = Shaper.FaceFor(source.Plain, frame.Style.Face);
        if (face != frame.Style.Face) source.Change(frame.Style.Face, face);
        Break(1);
        if (frame.Overflow == Overflow.Shrink)
        {
            // A line shrinks just as far as it must; what wraps differently at each size is tried step by step.
            if (frame.Wrap) ShrinkWrapped();
            else if (!Fits)
                Break(scale = Math.Clamp(Math.Min(frame.Width / Math.Max(Size.Width, .01f), frame.Height / Math.Max(Size.Height, .01f)),
                    IsAmount ? Math.Min(frame.Least, LeastOfAmounts) : frame.Least, 1));
        }
        if (Fits || frame.Overflow == Overflow.Spill) Balance();
        else Cut();
    }

    /// <summary>The room it takes, without blanks at the ends of lines.</summary>
    public SKSize Size { get; private set; }

    /// <summary>Whether some of the text didn't find room.</summary>
    public bool Shortened { get; private set; }

    /// <summary>1, or less when the text was shrunk.</summary>
    public float Scale => scale;
    public int LineCount => rows.Count;

    /// <summary>Without its last digits it would be another one.</summary>
    bool IsAmount => source.Plain.Any(char.IsAsciiDigit) && !source.Plain.Any(char.IsLetter);

    bool Fits => Size.Height <= frame.Height + .5f && Size.Width <= frame.Width + .5f;

    /// <summary>A long word is rather made smaller than broken, where that is enough.</summary>
    void ShrinkWrapped()
    {
        var largest = Fits ? 1 : 0f;
        while ((!Fits || rows.Exists(BreaksWord)) && scale > frame.Least)
        {
            Break(scale = Math.Max(frame.Least, scale - .05f));
            if (largest == 0 && Fits) largest = scale;
        }
        if (largest > scale && rows.Exists(BreaksWord)) Break(scale = largest);
    }

    // ---- lines

    /// <summary>Moves the edge inwards as far as the text takes no more lines.</summary>
    void Balance()
    {
        if (!frame.Even || !frame.Wrap || rows.Count < 2 || !float.IsFinite(frame.Width)) return;
        var (count, low, high) = (rows.Count, frame.Width / 2, frame.Width);
        while (high - low > 3)
        {
            edge = (low + high) / 2;
            Break(scale);
            if (rows.Count > count || rows.Exists(BreaksWord)) low = edge;
            else high = edge;
        }
        if (edge == high) return;
        edge = high;
        Break(scale);
    }

    void Break(float size)
    {
        rows.Clear();
        var plain = source.Plain;
        if (widths.Length < plain.Length) widths = new float[plain.Length];
        foreach (var p in source.Passages) Measure(p, size);
        var passage = 0;
        var top = 0f;
        for (var start = 0; ;)
        {
            var (end, next) = LineEnd(start, ref passage, size);
            var row = Line(start, end, next, top, size);
            rows.Add(row);
            top += row.Height;
            if (next >= plain.Length && end == next) break;
            start = next;
        }
        var widest = 0f;
        foreach (var r in rows) widest = Math.Max(widest, r.Width);
        Size = new(widest, top);
        var room = float.IsFinite(frame.Width) ? frame.Width : widest;
        for (var i = 0; i < rows.Count; i++)
        {
            var align = (rows[i].Segments.Length > 0 ? rows[i].Segments[0].Format.Align : null) ?? frame.Align;
            if (align != Align.Left) rows[i] = rows[i] with { Left = (room - rows[i].Width) * (align == Align.Center ? .5f : 1) };
        }
    }

    bool BreaksWord(Row row)
        => row.End > 0 && row.End < source.Plain.Length && Solid(source.Plain[row.End - 1]) && Solid(source.Plain[row.End]);
    static bool Solid(char c) => char.IsLetterOrDigit(c) && !Wide(c);

    void Measure(Passage p, float size)
    {
        if (p.Sprite != null || p.Gap != null)
        {
            widths[p.Start] = p.Gap * size ?? (p.Sprite!.Width + p.Format.Style.Spacing) * p.Format.Style.Size * size;
            return;
        }
        var shaped = Shaper.Shape(Part(p.Start, p.Length), p.Format.Style);
        for (var i = 0; i < p.Length; i++) widths[p.Start + i] = shaped.WidthOf(i) * p.Format.Style.Size * size;
    }

    string Part(int start, int count) => count == source.Plain.Length ? source.Plain : source.Plain.Substring(start, count);

    float Indent(in Format f, float size) => f.Indent * size + (float.IsFinite(frame.Width) ? f.IndentShare * frame.Width : 0);

    /// <summary>Where a line ends and where the next one begins.</summary>
    (int End, int Next) LineEnd(int start, ref int passage, float size)
    {
        var plain = source.Plain;
        float x = 0, room = edge + .01f;
        var (good, goodNext) = (-1, -1);
        for (var i = start; i < plain.Length; i++)
        {
            while (passage + 1 < source.Passages.Count && source.Passages[passage + 1].Start <= i) passage++;
            while (passage > 0 && source.Passages[passage].Start > i) passage--;
            if (i == start || i == source.Passages[passage].Start) x = Math.Max(x, Indent(source.Passages[passage].Format, size));
            var c = plain[i];
            if (c == '\n') return (i, i + 1);
            x += widths[i];
            if (!frame.Wrap || !float.IsFinite(frame.Width)) continue;
            if (x > room && c is not (' ' or '\t') && widths[i] > 0 && i > start)
            {
                // Blanks hang over the edge; a word longer than the line is broken where it must.
                if (good > 0) return (good, goodNext);
                return (i, i);
            }
            if (BreaksAfter(plain, i)) (good, goodNext) = (i + 1, i + 1);
        }
        return (plain.Length, plain.Length);
    }

    static bool BreaksAfter(string s, int i)
    {
        var c = s[i];
        if (i + 1 >= s.Length) return false;
        var next = s[i + 1];
        if (next is ' ' or '\t' or '\n') return false;
        // A sign and its amount stay together.
        if (c is ' ') return !(i > 0 && s[i - 1] == RichText.Object && char.IsAsciiDigit(next));
        if (c is '\t' or '\u200B' or '–' or '—') return true;
        if (c is '-') return i > 0 && char.IsLetter(s[i - 1]) && char.IsLetter(next);
        return Wide(next) && !(char.IsPunctuation(next) || next is 'ー') && !char.IsLowSurrogate(next) || Wide(c) && char.IsLetter(next);
    }

    /// <summary>Scripts without blanks between words.</summary>
    static bool Wide(char c) => c is >= '\u3040' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF'
        or >= '\u0E00' and <= '\u0E7F';

    Row Line(int start, int end, int next, float top, float size)
    {
        var plain = source.Plain;
        var segments = new List<Segment>(2);
        float x = 0, tallest = 0, cap = 0;
        var format = source.Last;
        for (var n = FirstPassage(start); n < source.Passages.Count; n++)
        {
            var p = source.Passages[n];
            if (p.Start >= next && next > start) break;
            format = p.Format;
            Grow(format);
            int from = Math.Max(p.Start, start), to = Math.Min(p.Start + p.Length, end);
            if (from >= to) continue;
            x = Math.Max(x, Indent(format, size));
            var width = 0f;
            if (p.Gap != null || p.Sprite != null) segments.Add(new(null, x, width = widths[from], format, p.Sprite, n, from, 1));
            else
            {
                var shaped = Shaper.Shape(Part(from, to - from), format.Style);
                segments.Add(new(shaped, x, width = shaped.Width * format.Style.Size * size, format, null, n, from, to - from));
            }
            x += width;
        }
        if (tallest == 0) Grow(format);
        // Blanks at the end count for nothing.
        var blank = 0f;
        for (var i = end - 1; i >= start && plain[i] is ' ' or '\t'; i--) blank += widths[i];
        var height = tallest * frame.Leading;
        var baseline = top + (height + cap) / 2;
        height = format.LineHeight * size ?? height * (format.LineShare ?? 1);
        return new([.. segments], 0, Math.Max(0, x - blank), top, height, baseline, start, end);

        void Grow(in Format f)
        {
            var letters = f.Style.Size * size;
            if (letters > tallest) (tallest, cap) = (letters, letters * f.Style.Face.CapHeight);
        }
    }

    int FirstPassage(int at)
    {
        int low = 0, high = source.Passages.Count - 1;
        while (low < high)
        {
            var mid = (low + high + 1) / 2;
            if (source.Passages[mid].Start <= at) low = mid;
            else high = mid - 1;
        }
        return low;
    }

    /// <summary>Ends the last line that has room with an ellipsis.</summary>
    void Cut()
    {
        var count = Math.Max(1, rows.FindLastIndex(r => r.Top + r.Height <= frame.Height + .5f) + 1);
        var more = count < rows.Count;
        rows.RemoveRange(count, rows.Count - count);
        for (var i = 0; i < rows.Count; i++)
            if (rows[i].Width > frame.Width + .5f || more && i == rows.Count - 1)
                rows[i] = Shorten(rows[i]);
        var widest = 0f;
        foreach (var r in rows) widest = Math.Max(widest, r.Width);
        Size = new(widest, rows[^1].Top + rows[^1].Height);
        Shortened = true;
    }

    Row Shorten(Row row)
    {
        var format = row.Segments.Length > 0 ? row.Segments[^1].Format : source.Last;
        var dots = Shaper.Shape("…", format.Style);
        var room = frame.Width - dots.Width * format.Style.Size * scale;
        int end = row.Start, first = row.Start == row.End ? row.End : row.Start + Shaper.LetterLength(source.Plain, row.Start);
        for (var x = 0f; end < row.End; end++)
        {
            x += widths[end];
            if (x > room && end >= first && widths[end] > 0) break;
        }
        while (end > row.Start && source.Plain[end - 1] is ' ' or '\t') end--;
        var cut = Line(row.Start, end, end, row.Top, scale);
        var width = cut.Width + dots.Width * format.Style.Size * scale;
        var align = (cut.Segments.Length > 0 ? cut.Segments[0].Format.Align : null) ?? frame.Align;
        return cut with
        {
            Segments = [.. cut.Segments, new(dots, cut.Width, dots.Width * format.Style.Size * scale, format, null, -1, end, 0)],
            Width = width,
            Left = align == Align.Left || !float.IsFinite(frame.Width) ? 0 : (frame.Width - width) * (align == Align.Center ? .5f : 1),
            Height = row.Height,
        };
    }

    // ---- drawing

    /// <summary>Draws the text with the top of its first line at a point.</summary>
    public void Draw(SKCanvas canvas, float x, float y, Ink ink)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var coat = Ink.Coat.Drop; coat <= Ink.Coat.Fill; coat++)
            foreach (var row in rows)
                foreach (var s in row.Segments)
                    Draw(canvas, x + row.Left + s.X, y + row.Baseline, s, ink, coat, paint);
    }

    void Draw(SKCanvas canvas, float x, float baseline, in Segment s, Ink ink, Ink.Coat coat, SKPaint paint)
    {
        var f = s.Format;
        var size = f.Style.Size * scale;
        baseline -= f.Raise * scale;
        if (s.Sprite != null)
        {
            if (coat != Ink.Coat.Fill) return;
            var middle = baseline - size * f.Style.Face.CapHeight / 2;
            var height = size * s.Sprite.Height;
            s.Sprite.Sprite?.Draw(canvas, SKRect.Create(x, middle - height / 2, size * s.Sprite.Width, height));
            return;
        }
        ink = f.Ink ?? ink;
        if (f.Colour is { } colour)
            ink = ink with { Fill = colour.WithAlpha((byte)(colour.Alpha * ink.Fill.Alpha / 255)), FillBottom = null };
        if (s.Text == null || !ink.Mix(coat, paint, baseline, size * f.Style.Face.CapHeight)) return;
        if (coat == Ink.Coat.Drop) baseline += ink.Drop;
        s.Text.Draw(canvas, x, baseline, size, paint, coat);
        if (f.Underline) canvas.DrawRect(x, baseline + size * .12f, s.Width, Math.Max(1, size * .07f), paint);
        paint.Shader?.Dispose();
    }

    // ---- what stands where

    public IReadOnlyList<TextLine> Lines
    {
        get
        {
            Tabulate();
            return lines!;
        }
    }
    public IReadOnlyList<TextCharacter> Characters
    {
        get
        {
            Tabulate();
            return characters!;
        }
    }

    void Tabulate()
    {
        if (lines != null) return;
        var plain = source.Plain;
        var all = new List<TextCharacter>(plain.Length);
        lines = new TextLine[rows.Count];
        for (var n = 0; n < rows.Count; n++)
        {
            var row = rows[n];
            var first = all.Count;
            foreach (var s in row.Segments)
            {
                if (s.Passage < 0) continue;
                var p = source.Passages[s.Passage];
                var x = row.Left + s.X;
                if (s.Text == null)
                {
                    if (s.Sprite != null)
                        all.Add(new(p.Source, p.SourceLength, n, new(x, row.Top, x + s.Width, row.Top + row.Height), true, s.Format.Link,
                            s.Sprite, false));
                    continue;
                }
                var size = s.Format.Style.Size * scale;
                for (int i = 0, l; i < s.Length; i += l)
                {
                    l = Shaper.LetterLength(plain.AsSpan(0, s.Start + s.Length), s.Start + i);
                    var left = x + s.Text.Left(i) * size;
                    all.Add(new(p.Source + s.Start - p.Start + i, l, n,
                        new(left, row.Top, left + s.Text.WidthOf(i) * size, row.Top + row.Height), !char.IsWhiteSpace(plain[s.Start + i]),
                        s.Format.Link, null, s.Text.Backwards(i)));
                }
            }
            lines[n] = new(first, all.Count - first, new(row.Left, row.Top, row.Left + row.Width, row.Top + row.Height), row.Baseline);
        }
        characters = [.. all];
    }

    /// <summary>The visible character nearest to a point, or -1 when there is none.</summary>
    public int Nearest(SKPoint point)
    {
        Tabulate();
        var (best, least) = (-1, float.MaxValue);
        for (var i = 0; i < characters!.Length; i++)
        {
            if (!characters[i].Visible) continue;
            var b = characters[i].Box;
            float dx = Math.Max(0, Math.Max(b.Left - point.X, point.X - b.Right)),
                dy = Math.Max(0, Math.Max(b.Top - point.Y, point.Y - b.Bottom));
            if (dx * dx + dy * dy is var d && d < least) (best, least) = (i, d);
        }
        return best;
    }

    /// <summary>The value of the link tag at a point.</summary>
    public string? LinkAt(SKPoint point)
    {
        Tabulate();
        foreach (var c in characters!)
            if (c.Link != null && c.Box.Contains(point))
                return c.Link;
        return null;
    }

    /// <summary>The character that shows a part of the text, or -1.</summary>
    public int CharacterAt(int index)
    {
        Tabulate();
        return Array.FindIndex(characters!, c => index >= c.Index && index < c.Index + c.Length);
    }

    /// <summary>Where the caret stands before an index of the text: a box without width.</summary>
    public SKRect Caret(int index)
    {
        Tabulate();
        var line = LineOf(index);
        var (first, count, box, _) = lines![line];
        for (var i = first; i < first + count; i++)
        {
            var c = characters![i];
            if (c.Index + c.Length > index) return At(c.Leftwards ? c.Box.Right : c.Box.Left);
        }
        return At(count == 0 ? box.Left :
            characters![first + count - 1] is { Leftwards: true } last ? last.Box.Left : characters[first + count - 1].Box.Right);

        SKRect At(float x) => new(x, box.Top, x, box.Bottom);
    }

    /// <summary>The line that the caret stands on before an index of the text.</summary>
    public int LineOf(int index)
    {
        Tabulate();
        for (var n = rows.Count - 1; n > 0; n--)
            if (SourceOf(rows[n].Start) <= index)
                return n;
        return 0;
    }

    /// <summary>The index of the text before which the caret lands when a point is pressed.</summary>
    public int IndexAt(SKPoint point)
    {
        Tabulate();
        var line = lines!.Length - 1;
        while (line > 0 && point.Y < lines[line].Box.Top) line--;
        var (first, count, _, _) = lines[line];
        var (best, least) = (SourceOf(rows[line].Start), count == 0 ? 0 : float.MaxValue);
        for (var i = first; i < first + count; i++)
        {
            var c = characters![i];
            Try(c.Index, c.Leftwards ? c.Box.Right : c.Box.Left);
            // Behind the last character of a wrapped line the caret would already stand on the next one.
            if (i < first + count - 1 || line == lines.Length - 1 || source.Plain[rows[line].End] == '\n')
                Try(c.Index + c.Length, c.Leftwards ? c.Box.Left : c.Box.Right);
        }
        return best;

        void Try(int index, float x)
        {
            if (MathF.Abs(point.X - x) is var d && d < least) (best, least) = (index, d);
        }
    }

    /// <summary>First and last caret position of a line.</summary>
    public (int Start, int End) Range(int line)
    {
        Tabulate();
        var (first, count, _, _) = lines![line];
        var start = SourceOf(rows[line].Start);
        if (count == 0) return (start, start);
        var last = characters![first + count - 1];
        var wrapped = line < rows.Count - 1 && source.Plain[rows[line].End] != '\n';
        return (start, wrapped ? last.Index : last.Index + last.Length);
    }

    int SourceOf(int plain)
    {
        if (plain >= source.Plain.Length) return length;
        var p = source.Passages[FirstPassage(plain)];
        return p.Source + plain - p.Start;
    }
}
