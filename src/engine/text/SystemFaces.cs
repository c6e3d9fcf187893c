using SkiaSharp;

namespace Orb.Engine;

/// <summary>
/// The system's own typefaces for scripts that come with none of ours. Where the system can't be asked for a letter,
/// its font folders are read in the background; texts show the letters as soon as a face is found.
/// </summary>
static class SystemFaces
{
    static readonly Dictionary<int, Face?> known = [];
    static readonly Dictionary<string, Face> faces = [];
    static Task<List<SKTypeface>>? search;

    public static Face? For(ReadOnlySpan<char> letter)
    {
        System.Text.Rune.DecodeFromUtf16(letter, out var rune, out _);
        lock (known)
        {
            if (known.TryGetValue(rune.Value, out var face)) return face;
            var typeface = SKFontManager.Default.FontFamilyCount > 1
                ? SKFontManager.Default.MatchCharacter(rune.Value)
                : FromFolders(rune.Value);
            if (typeface == null && search is { IsCompleted: false }) return null;
            if (typeface != null && !faces.TryGetValue(typeface.FamilyName, out face))
                faces[typeface.FamilyName] = face = new Face(typeface.FamilyName, () => typeface);
            return known[rune.Value] = face;
        }
    }

    static SKTypeface? FromFolders(int letter)
    {
        if (search == null)
        {
            search = Task.Run(Read);
            search.ContinueWith(_ => Typefaces.Renew());
        }
        if (!search.IsCompletedSuccessfully) return null;
        foreach (var typeface in search.Result)
        {
            using var font = new SKFont(typeface);
            if (font.GetGlyph(letter) != 0) return typeface;
        }
        return null;
    }

    static List<SKTypeface> Read()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string[] folders =
            ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
        var found = new List<SKTypeface>();
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (var file in folders.Where(Directory.Exists).SelectMany(f => Directory.EnumerateFiles(f, "*.?t?", options))
            .Order(StringComparer.Ordinal))
            if (Path.GetExtension(file) is ".ttf" or ".otf" or ".ttc" && SKTypeface.FromFile(file) is { } typeface)
                found.Add(typeface);
        // Upright regular letters first.
        found.Sort((a, b) => Oddness(a).CompareTo(Oddness(b)));
        return found;
    }

    static int Oddness(SKTypeface t) => Math.Abs(t.FontWeight - 600) + (t.IsItalic ? 1000 : 0) + (t.IsFixedPitch ? 500 : 0)
        + (t.FamilyName.Contains("Serif", StringComparison.Ordinal) ? 300 : 0);
}
