using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Orb.Engine;

/// <summary>Looks of a passage. Lengths are units before any shrinking.</summary>
record struct Format(TextStyle Style)
{
    public SKColor? Colour;
    public Ink? Ink;
    public string? Link;
    public bool Underline;
    public float Raise;
    public Align? Align;
    /// <summary>The left margin: units, and a part of the whole width.</summary>
    public float Indent, IndentShare;
    /// <summary>The line height in units, or as a part of the usual one.</summary>
    public float? LineHeight, LineShare;
}

/// <summary>Characters that look alike, or one picture, or one gap.</summary>
readonly record struct Passage(
    int Start,
    int Length,
    int Source,
    int SourceLength,
    Format Format,
    TextSprite? Sprite = null,
    float? Gap = null);

/// <summary>
/// A text taken apart into passages. Tags: b, u, br, color, size, font, align, indent, line-height, mspace, cspace, space,
/// voffset, link, sprite. What is no tag, or one with a value that makes no sense, stays visible.
/// </summary>
sealed class RichText
{
    /// <summary>Stands for a picture or gap among the characters.</summary>
    public const char Object = '\uFFFC';
    const int LongestTag = 2048;

    readonly StringBuilder plain = new();
    readonly List<(string Tag, Format Before)> open = [];
    readonly TextStyle own;
    Format format;
    int start, source;

    public List<Passage> Passages { get; } = [];
    public string Plain { get; private set; } = "";
    /// <summary>The looks at the end, which an empty last line has.</summary>
    public Format Last => format;

    public RichText(string text, TextStyle style, bool tags)
    {
        own = style;
        format = new Format(style);
        for (var i = 0; i < text.Length;)
        {
            var c = text[i];
            if (c == '<' && tags && Tag(text, i) is > 0 and var length)
            {
                i += length;
                source = i;
                continue;
            }
            if (c >= '\u2000')
            {
                var size = char.IsHighSurrogate(c) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]) ? 2 : 1;
                if (TextSprites.Default.For(size == 2 ? char.ConvertToUtf32(c, text[i + 1]) : c) is { } sprite)
                {
                    Put(i, size, sprite);
                    i += size;
                    source = i;
                    continue;
                }
            }
            if (c != '\r') plain.Append(c);
            else
            {
                Close(i);
                source = i + 1;
            }
            i++;
        }
        Close(text.Length);
        // Nothing was taken out: the text itself serves, and its shaping is known.
        Plain = plain.Length == text.Length && Passages.TrueForAll(p => p.Sprite == null) ? text : plain.ToString();
    }

    /// <summary>Sets all passages of one face in another.</summary>
    public void Change(Face from, Face to)
    {
        for (var i = 0; i < Passages.Count; i++)
            if (Passages[i] is { Format.Style: { Face: var face } style } p && face == from)
                Passages[i] = p with { Format = p.Format with { Style = style with { Face = to } } };
        format.Style = format.Style with { Face = to };
    }

    void Close(int at)
    {
        if (plain.Length > start) Passages.Add(new(start, plain.Length - start, source, at - source, format));
        start = plain.Length;
        source = at;
    }

    void Put(int at, int length, TextSprite? sprite = null, float? gap = null)
    {
        Close(at);
        plain.Append(Object);
        Passages.Add(new(start, 1, at, length, format, sprite, gap));
        start = plain.Length;
    }

    /// <summary>Reads a tag and returns its length, or 0 when there is none.</summary>
    int Tag(string text, int at)
    {
        var end = text.AsSpan(at, Math.Min(text.Length - at, LongestTag)).IndexOf('>') + at;
        if (end < at + 2) return 0;
        var length = end + 1 - at;
        var closing = text[at + 1] == '/';
        var body = text.AsSpan(at + (closing ? 2 : 1), end - at - (closing ? 2 : 1));
        var cut = body.IndexOfAny('=', ' ', '/');
        var name = (cut < 0 ? body : body[..cut]).ToString().ToLowerInvariant();
        if (closing) return Known(name) && CloseTag(name, at) ? length : 0;
        var value = cut >= 0 && body[cut] == '=' ? Value(body[(cut + 1)..]) : "";
        switch (name)
        {
            case "br":
                Close(at);
                plain.Append('\n');
                Passages.Add(new(start, 1, at, length, format));
                start = plain.Length;
                return length;
            case "space":
                if (Length(value) is not { } gap) return 0;
                Put(at, length, gap: gap);
                return length;
            case "sprite":
                if (Sprite(body, value) is not { } sprite) return 0;
                Put(at, length, sprite);
                return length;
        }
        if (!Known(name) || Changed(name, value, body) is not { } next) return 0;
        Close(at);
        open.Add((name, format));
        format = next;
        return length;
    }

    bool CloseTag(string name, int at)
    {
        Close(at);
        var i = open.FindLastIndex(o => o.Tag == name);
        if (i < 0) return true;
        format = Restored(name, format, open[i].Before);
        open.RemoveAt(i);
        return true;
    }

    static bool Known(string name) => name is "b" or "u" or "color" or "size" or "font" or "align" or "indent" or "line-height" or "mspace"
        or "cspace" or "voffset" or "link";

    Format? Changed(string name, string value, ReadOnlySpan<char> body)
    {
        var f = format;
        var size = f.Style.Size;
        switch (name)
        {
            case "b" when value == "": f.Style = f.Style with { Bold = true }; break;
            case "u" when value == "": f.Underline = true; break;
            case "link": f.Link = value; break;
            case "color":
                if (Colour(value) is not { } colour) return null;
                f.Colour = colour;
                break;
            case "align":
                if (!Enum.TryParse<Align>(value, true, out var align)) return null;
                f.Align = align;
                break;
            case "size":
                if (Length(value, own.Size) is not { } s) return null;
                f.Style = f.Style.At(Math.Max(1, value[0] is '+' or '-' ? size + s : s));
                break;
            case "font":
                if (Typefaces.Find(value) is { } face) f.Style = f.Style with { Face = face };
                if (Ink.Named.TryGetValue(Attribute(body, "material"), out var ink)) (f.Ink, f.Colour) = (ink, null);
                break;
            case "indent":
                if (Length(value) is not { } indent) return null;
                var share = value.EndsWith('%');
                (f.Indent, f.IndentShare) = (share ? 0 : indent, share ? indent / size : 0);
                break;
            case "line-height":
                if (Length(value) is not { } height) return null;
                var usual = value.EndsWith('%');
                (f.LineHeight, f.LineShare) = (usual ? null : height, usual ? height / size : null);
                break;
            case "mspace":
                if (Length(value) is not { } cell) return null;
                f.Style = f.Style with { Cell = cell / size };
                break;
            case "cspace":
                if (Length(value) is not { } gap) return null;
                f.Style = f.Style with { Spacing = gap / size };
                break;
            case "voffset":
                if (Length(value) is not { } raise) return null;
                f.Raise = raise;
                break;
            default: return null;
        }
        return f;
    }

    /// <summary>What one closing tag takes back; tags may overlap.</summary>
    static Format Restored(string name, Format f, Format before)
    {
        switch (name)
        {
            case "b": f.Style = f.Style with { Bold = before.Style.Bold }; break;
            case "u": f.Underline = before.Underline; break;
            case "link": f.Link = before.Link; break;
            case "color": f.Colour = before.Colour; break;
            case "align": f.Align = before.Align; break;
            case "size": f.Style = f.Style.At(before.Style.Size); break;
            case "font":
                f.Style = f.Style with { Face = before.Style.Face };
                (f.Ink, f.Colour) = (before.Ink, before.Colour);
                break;
            case "indent": (f.Indent, f.IndentShare) = (before.Indent, before.IndentShare); break;
            case "line-height": (f.LineHeight, f.LineShare) = (before.LineHeight, before.LineShare); break;
            case "mspace": f.Style = f.Style with { Cell = before.Style.Cell }; break;
            case "cspace": f.Style = f.Style with { Spacing = before.Style.Spacing }; break;
            case "voffset": f.Raise = before.Raise; break;
        }
        return f;
    }

    static TextSprite? Sprite(ReadOnlySpan<char> body, string value)
    {
        if (Attribute(body, "name") is { Length: > 0 } name) return TextSprites.Default.Find(name);
        if (Attribute(body, "index") is { Length: > 0 } index) value = index;
        return int.TryParse(value, out var n) ? TextSprites.Default.At(n) : value == "" ? null : TextSprites.Default.Find(value);
    }

    /// <summary>The value up to its closing quote, or up to a blank when it has none.</summary>
    static string Value(ReadOnlySpan<char> text)
    {
        text = text.TrimStart();
        if (text.Length == 0) return "";
        if (text[0] is not ('"' or '\''))
        {
            var blank = text.IndexOf(' ');
            return (blank < 0 ? text : text[..blank]).TrimEnd("\"'").ToString();
        }
        var end = text[1..].IndexOf(text[0]);
        return (end < 0 ? text[1..] : text.Slice(1, end)).ToString();
    }

    static string Attribute(ReadOnlySpan<char> body, string name)
    {
        var at = body.IndexOf(" " + name + "=", StringComparison.OrdinalIgnoreCase);
        return at < 0 ? "" : Value(body[(at + name.Length + 2)..]);
    }

    /// <summary>Plain numbers and px are units, em and % follow the type size.</summary>
    float? Length(string value, float? whole = null)
    {
        var size = format.Style.Size;
        var (digits, unit) = value switch
        {
            _ when value.EndsWith("px", StringComparison.Ordinal) => (value[..^2], 1f),
            _ when value.EndsWith("em", StringComparison.Ordinal) => (value[..^2], size),
            _ when value.EndsWith('%') => (value[..^1], (whole ?? size) / 100),
            _ => (value, 1f),
        };
        return float.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out var n) && MathF.Abs(n) < 10000
            ? n * unit
            : null;
    }

    static readonly Dictionary<string, uint> colours = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = 0x000000, ["white"] = 0xFFFFFF, ["red"] = 0xFF0000, ["green"] = 0x008000, ["blue"] = 0x0000FF, ["yellow"] = 0xFFFF00,
        ["orange"] = 0xFFA500, ["purple"] = 0x800080, ["grey"] = 0x808080, ["gray"] = 0x808080, ["lightblue"] = 0xADD8E6,
        ["cyan"] = 0x00FFFF,
        ["magenta"] = 0xFF00FF, ["lime"] = 0x00FF00, ["brown"] = 0xA52A2A, ["silver"] = 0xC0C0C0, ["navy"] = 0x000080, ["teal"] = 0x008080,
    };

    /// <summary>A name, or #RGB, #RRGGBB, #RRGGBBAA.</summary>
    static SKColor? Colour(string value)
    {
        if (colours.TryGetValue(value, out var known)) return new SKColor(known | 0xFF000000);
        if (!value.StartsWith('#')
            || !uint.TryParse(value.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var n)) return null;
        return value.Length switch
        {
            4 => new SKColor((byte)((n >> 8) * 17), (byte)((n >> 4 & 15) * 17), (byte)((n & 15) * 17)),
            7 => new SKColor(n | 0xFF000000),
            9 => new SKColor((byte)(n >> 24), (byte)(n >> 16), (byte)(n >> 8), (byte)n),
            _ => null,
        };
    }
}
