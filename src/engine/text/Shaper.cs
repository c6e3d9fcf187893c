using System.Globalization;
using HarfBuzzSharp;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>Turns text into placed letters, once for each text and style; asking again costs a look-up.</summary>
public static class Shaper
{
    const int Kept = 2000;

    readonly record struct Key(string Text, Face Face, bool Bold, float Spacing, float Cell);

    static readonly Lock gate = new();
    static Dictionary<Key, ShapedText> young = [], old = [];
    static readonly Feature[] noLigatures = [Feature.Parse("-liga"), Feature.Parse("-clig")];

    public static ShapedText Shape(string text, TextStyle style)
    {
        var key = new Key(text, style.Face, style.Bold, style.Spacing, style.Cell);
        lock (gate)
        {
            if (young.TryGetValue(key, out var known)) return known;
            if (!old.Remove(key, out known)) known = Make(key);
            // What was not asked for during a whole generation is forgotten.
            if (young.Count >= Kept)
            {
                old = young;
                young = [];
            }
            return young[key] = known;
        }
    }

    /// <summary>The length of the letter at an index, with all its marks and joined parts.</summary>
    internal static int LetterLength(ReadOnlySpan<char> text, int at)
    {
        // Below the combining marks every character is a letter of its own.
        if (text[at] is < '\u0300' and not '\r' && (at + 1 == text.Length || text[at + 1] < '\u0300')) return 1;
        return Math.Max(1, StringInfo.GetNextTextElementLength(text[at..]));
    }

    internal static void Forget()
    {
        lock (gate)
        {
            young.Clear();
            old.Clear();
        }
    }

    /// <summary>The face that a whole text is set in.</summary>
    internal static Face FaceFor(string text, Face face)
    {
        if (face.StandIn is not { } other) return face;
        foreach (var rune in text.EnumerateRunes())
            if (rune.Value > ' ' && !face.Has(rune.Value) && other.Has(rune.Value))
                return other;
        return face;
    }

    readonly record struct Piece(int Start, int Length, Face Face, bool Backwards);

    static ShapedText Make(Key key)
    {
        var face = FaceFor(key.Text, key.Face);
        var thick = key.Bold && face.Bold == null;
        if (key.Bold) face = face.Bold ?? face;
        var pieces = Split(key.Text, face, out var leftwards);
        if (pieces.Count > 1 && pieces.Exists(p => p.Backwards)) Order(pieces, leftwards);
        var result = new ShapedText(key.Text.Length);
        foreach (var piece in pieces) Add(result, piece, key, thick && piece.Face == face);
        return result;
    }

    /// <summary>Passages of one face and one direction.</summary>
    static List<Piece> Split(string text, Face face, out bool leftwards)
    {
        var pieces = new List<Piece>();
        var piece = new Piece(0, 0, face, false);
        leftwards = false;
        var settled = false;
        for (int i = 0, n; i < text.Length; i += n)
        {
            n = LetterLength(text, i);
            var strong = Direction(text[i]);
            if (!settled && strong != 0)
            {
                settled = true;
                leftwards = strong < 0;
            }
            // A blank or sign stays with what stands before it unless the text turns round after it.
            var backwards = strong != 0 ? strong < 0 : piece.Backwards && Ahead(text, i + n, leftwards);
            var own = n == 1 && text[i] < '\u0300' && face.Has(text[i]) ? face : Typefaces.For(text.AsSpan(i, n), face);
            if (text[i] == ' ' && i > 0 && !piece.Face.Coloured) own = piece.Face;
            if (i > 0 && (own != piece.Face || backwards != piece.Backwards))
            {
                pieces.Add(piece);
                piece = new(i, 0, own, backwards);
            }
            piece = new(piece.Start, i + n - piece.Start, own, backwards);
        }
        if (piece.Length > 0) pieces.Add(piece);
        return pieces;
    }

    /// <summary>1 for letters read to the right (digits, too), -1 for those read to the left, 0 for signs and blanks.</summary>
    static int Direction(char c) => c switch
    {
        < '\u0590' => char.IsLetterOrDigit(c) ? 1 : 0,
        < '\u0900' or (>= '\uFB1D' and < '\uFE00') or (>= '\uFE70' and < '\uFEFF') => -1,
        _ => char.IsLetter(c) ? 1 : 0,
    };

    static bool Ahead(string text, int from, bool otherwise)
    {
        for (; from < text.Length; from++)
            if (Direction(text[from]) is not 0 and var d)
                return d < 0;
        return otherwise;
    }

    /// <summary>Puts passages into the order in which they stand from left to right.</summary>
    static void Order(List<Piece> pieces, bool leftwards)
    {
        if (leftwards) pieces.Reverse();
        for (int from = 0, to; from < pieces.Count; from = to)
        {
            for (to = from + 1; to < pieces.Count && pieces[to].Backwards == pieces[from].Backwards;) to++;
            if (pieces[from].Backwards != leftwards) pieces.Reverse(from, to - from);
        }
    }

    static void Add(ShapedText result, Piece piece, Key key, bool thick)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(key.Text.AsSpan(), piece.Start, piece.Length);
        buffer.GuessSegmentProperties();
        buffer.Direction = piece.Backwards ? HarfBuzzSharp.Direction.RightToLeft : HarfBuzzSharp.Direction.LeftToRight;
        if (key.Spacing != 0 || key.Cell > 0) piece.Face.Shapes.Shape(buffer, noLigatures);
        else piece.Face.Shapes.Shape(buffer);
        ReadOnlySpan<GlyphInfo> infos = buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> positions = buffer.GetGlyphPositionSpan();
        var glyphs = new ushort[infos.Length];
        var places = new SKPoint[infos.Length];
        const float unit = 1f / Face.Precision;
        for (int i = 0, next; i < infos.Length; i = next)
        {
            // All glyphs of one cluster stand for the same characters: up to the next cluster's first one.
            var start = (int)infos[i].Cluster;
            var width = 0f;
            for (next = i; next < infos.Length && infos[next].Cluster == start; next++) width += positions[next].XAdvance * unit;
            var end = piece.Backwards ? i > 0 ? (int)infos[i - 1].Cluster : piece.Start + piece.Length :
                next < infos.Length ? (int)infos[next].Cluster : piece.Start + piece.Length;
            var silent = width == 0 && key.Text[start] < ' ';
            var cell = silent ? 0 : (key.Cell > 0 ? key.Cell : width) + key.Spacing;
            var x = result.Width + (key.Cell > 0 ? (key.Cell - width) / 2 : 0);
            for (var g = i; g < next; g++)
            {
                glyphs[g] = (ushort)infos[g].Codepoint;
                places[g] = new(x + positions[g].XOffset * unit, -positions[g].YOffset * unit);
                x += positions[g].XAdvance * unit;
            }
            result.Place(key.Text, start, end, cell, piece.Backwards);
        }
        result.Runs.Add(new(piece.Face, thick, glyphs, places));
    }
}

/// <summary>One line of letters with their places, all measured in parts of the type size.</summary>
public sealed class ShapedText
{
    internal readonly record struct Run(Face Face, bool Thick, ushort[] Glyphs, SKPoint[] Places);

    readonly float[] lefts, widths;
    readonly bool[] backwards;
    (float Size, SKTextBlob?[] Blobs) latest, former;

    internal ShapedText(int length)
    {
        lefts = new float[length];
        widths = new float[length];
        backwards = new bool[length];
    }

    internal List<Run> Runs { get; } = [];
    internal (float Room, string Text)? Shortened { get; set; }
    public float Width { get; private set; }

    /// <summary>Where the character at an index of the text stands. All but the first unit of a letter have no width.</summary>
    public float Left(int index) => lefts[index];
    public float WidthOf(int index) => widths[index];
    public bool Backwards(int index) => backwards[index];

    internal void Place(string text, int start, int end, float width, bool leftwards)
    {
        if (end == start + 1)
        {
            (lefts[start], widths[start], backwards[start]) = (Width, width, leftwards);
            Width += width;
            return;
        }
        // A ligature is shared out evenly among its letters, so that the caret can stand inside.
        var letters = 0;
        for (var i = start; i < end; i += Shaper.LetterLength(text.AsSpan(0, end), i)) letters++;
        var part = width / Math.Max(1, letters);
        var n = 0;
        for (var i = start; i < end; n++)
        {
            var length = Shaper.LetterLength(text.AsSpan(0, end), i);
            var left = Width + part * (leftwards ? letters - 1 - n : n);
            for (var u = 0; u < length; u++) (lefts[i + u], widths[i + u], backwards[i + u]) = (left, u == 0 ? part : 0, leftwards);
            i += length;
        }
        Width += width;
    }

    /// <summary>Draws one coat on a baseline.</summary>
    internal void Draw(SKCanvas canvas, float x, float baseline, float size, SKPaint paint, Ink.Coat coat)
    {
        var blobs = At(size);
        for (var i = 0; i < blobs.Length; i++)
        {
            if (blobs[i] is not { } blob) continue;
            if (!Runs[i].Face.Coloured)
            {
                canvas.DrawText(blob, x, baseline, paint);
                continue;
            }
            if (coat != Ink.Coat.Fill) continue;
            using var plain = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(paint.Color.Alpha) };
            canvas.DrawText(blob, x, baseline, plain);
        }
    }

    SKTextBlob?[] At(float size)
    {
        if (latest.Blobs != null && latest.Size == size) return latest.Blobs;
        if (former.Blobs != null && former.Size == size)
        {
            (latest, former) = (former, latest);
            return latest.Blobs;
        }
        // Texts that grow in every frame would fill the memory before the collector wakes.
        foreach (var blob in former.Blobs ?? []) blob?.Dispose();
        former = latest;
        latest = (size, Runs.ConvertAll(r => Blob(r, size)).ToArray());
        return latest.Blobs;
    }

    static SKTextBlob? Blob(Run run, float size)
    {
        using var font = new SKFont(run.Face.Typeface, size)
        { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None, Embolden = run.Thick };
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(run.Glyphs, font, Array.ConvertAll(run.Places, p => new SKPoint(p.X * size, p.Y * size)));
        return builder.Build();
    }
}
