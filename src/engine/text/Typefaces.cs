using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Orb.Engine;

/// <summary>A typeface under the name that styles use. Its file is read at first use.</summary>
public sealed class Face
{
    internal const int Precision = 1 << 14;
    readonly Lazy<(SKTypeface Typeface, SKFont Font, HarfBuzzSharp.Font Shapes, SKFontMetrics Metrics)> file;

    internal Face(string name, Func<SKTypeface?> load)
    {
        Name = name;
        file = new(() =>
        {
            var typeface = load() ?? throw new FileNotFoundException($"The typeface {name} can't be read.");
            using var data = typeface.OpenStream(out var index)?.ToHarfBuzzBlob()
                ?? throw new InvalidDataException($"The typeface {name} holds no data.");
            using var face = new HarfBuzzSharp.Face(data, index) { Index = index, UnitsPerEm = typeface.UnitsPerEm };
            var shapes = new HarfBuzzSharp.Font(face);
            shapes.SetScale(Precision, Precision);
            shapes.SetFunctionsOpenType();
            var font = new SKFont(typeface, 1) { Hinting = SKFontHinting.None, LinearMetrics = true };
            return (typeface, font, shapes, font.Metrics);
        });
    }

    public string Name { get; }

    /// <summary>Takes over a whole text for which this one lacks a letter, so that no word mixes two hands.</summary>
    public Face? StandIn { get; init; }

    /// <summary>The face of bold passages; without one the letters are thickened.</summary>
    public Face? Bold { get; init; }

    /// <summary>Colour pictures in place of letters: outlines and colours pass them by.</summary>
    public bool Coloured { get; init; }

    /// <summary>The height of capitals, as a part of the type size.</summary>
    public float CapHeight => file.Value.Metrics.CapHeight is > 0 and var h ? h : .7f;
    internal SKTypeface Typeface => file.Value.Typeface;
    internal HarfBuzzSharp.Font Shapes => file.Value.Shapes;

    /// <summary>Answers for the common letters, asked for again and again: 1 yes, 2 no.</summary>
    readonly byte[] common = new byte[0x600];

    public bool Has(int codePoint)
    {
        // Narrow and wide blanks are made of the common one.
        if (codePoint is 0x00A0 or (>= 0x2000 and <= 0x200A) or 0x202F or 0x205F) return true;
        if (codePoint < common.Length && common[codePoint] != 0) return common[codePoint] == 1;
        var has = file.Value.Font.GetGlyph(codePoint) != 0;
        if (codePoint < common.Length) common[codePoint] = (byte)(has ? 1 : 2);
        return has;
    }

    public override string ToString() => Name;
}

/// <summary>All typefaces by name, and those that help out where a letter is missing.</summary>
public static class Typefaces
{
    static readonly Dictionary<string, Face> faces = new(StringComparer.OrdinalIgnoreCase);
    static Face? first;

    /// <summary>Colour pictures for emoji, which come with the engine.</summary>
    public static Face Emoji { get; } =
        new("Emoji", () => SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "assets", "fonts", "Emoji.ttf"))) { Coloured = true };

    /// <summary>
    /// What texts without a style are set in: the first face that was registered. Before that the system's faces have to help.
    /// </summary>
    public static Face Default { get => first ?? Emoji; set => first = value; }

    /// <summary>Asked in this order for letters that a text's own face lacks.</summary>
    public static List<Face> Fallbacks { get; } = [];

    public static Face Register(string name, string file, Face? standIn = null, Face? bold = null)
    {
        var face = new Face(name, () => SKTypeface.FromFile(file)) { StandIn = standIn, Bold = bold };
        lock (faces) faces[name] = face;
        first ??= face;
        return face;
    }

    /// <summary>How often letters that were missing could be drawn afterwards.</summary>
    internal static int Changes { get; private set; }

    internal static void Renew()
    {
        Shaper.Forget();
        World.Current?.Thread.Post(static _ =>
        {
            Changes++;
            foreach (var label in World.Current.Root.All<Label>()) label.Renew();
        }, null);
    }

    public static Face? Find(string name)
    {
        lock (faces) return faces.GetValueOrDefault(name);
    }

    /// <summary>The face that draws all of a letter's code points: the wanted one if it can.</summary>
    internal static Face For(ReadOnlySpan<char> letter, Face wanted)
    {
        var picture = IsPicture(letter);
        if (picture && Covers(Emoji, letter)) return Emoji;
        if (Covers(wanted, letter)) return wanted;
        foreach (var face in Fallbacks)
            if (Covers(face, letter))
                return face;
        if (Covers(Emoji, letter)) return Emoji;
        return SystemFaces.For(letter) ?? wanted;
    }

    internal static bool Covers(Face face, ReadOnlySpan<char> letter)
    {
        foreach (var rune in letter.EnumerateRunes())
            if (!Silent(rune.Value) && !face.Has(rune.Value))
                return false;
        return true;
    }

    /// <summary>Emoji by range, or a sign that asks for its coloured form.</summary>
    static bool IsPicture(ReadOnlySpan<char> letter)
        => letter[0] is >= '\uD83C' and <= '\uD83E' || letter.Contains('\uFE0F') || letter.Contains('\u20E3');

    static bool Silent(int c) => c is < ' ' or 0x200B or 0x200C or 0x200D or 0x200E or 0x200F or 0x2060 or 0xFEFF
        or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0020 and <= 0xE007F);
}
