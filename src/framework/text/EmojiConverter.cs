using System.Globalization;
using System.Text;

namespace Orb.Framework.Emoji;

public interface IEmojiConverter
{
    /// <summary>
    /// Puts sprite tags in place of the emoji that a set of sprites knows; the set of all texts, unless one is given. False when there were
    /// none.
    /// </summary>
    bool ParseEmojiCharSequence(TextSprites? spriteAsset, ref string text);
}

/// <summary>
/// Finds emoji of several characters for which there is a picture, named by their numbers: "1f468-200d-1f469". All others are left to
/// the fonts.
/// </summary>
public class EmojiConverter : IEmojiConverter
{
    const char Joiner = '\u200D', Variation = '\uFE0F';

    /// <summary>By the set and what it held: the names of its sequences, without joiners, longest first.</summary>
    readonly Dictionary<TextSprites, (int Count, (string Sequence, string Name)[] Known)> _lookupTableSequences = [];

    public bool ParseEmojiCharSequence(TextSprites? spriteAsset, ref string text)
    {
        var known = Known(spriteAsset ?? TextSprites.Default);
        if (known.Length == 0 || text == "") return false;
        var (result, found) = (new StringBuilder(), false);
        for (var at = 0; at < text.Length;)
        {
            var (name, length) = Find(known, text, at);
            if (name != null) result.Append($"<sprite name=\"{name}\">");
            else result.Append(text[at]);
            found |= name != null;
            at += name != null ? length : 1;
        }
        if (found) text = result.ToString();
        return found;
    }

    static (string? Name, int Length) Find((string Sequence, string Name)[] known, string text, int start)
    {
        foreach (var (sequence, name) in known)
        {
            var (at, matched) = (start, 0);
            while (matched < sequence.Length && at < text.Length)
                if (text[at] == sequence[matched]) (at, matched) = (at + 1, matched + 1);
                else if (at > start && text[at] is Joiner or Variation) at++;
                else break;
            if (matched == sequence.Length) return (name, at - start);
        }
        return default;
    }

    (string, string)[] Known(TextSprites sprites)
    {
        var all = Names(sprites, []).ToList();
        if (_lookupTableSequences.TryGetValue(sprites, out var table) && table.Count == all.Count) return table.Known;
        (string Sequence, string Name)[] known =
        [
            .. all.Select(name => (Sequence(name), name)).Where(s => s.Item1 != "").DistinctBy(s => s.Item1)
                .OrderByDescending(s => s.Item1.Length)
        ];
        _lookupTableSequences[sprites] = (all.Count, known);
        return known;
    }

    static IEnumerable<string> Names(TextSprites sprites, HashSet<TextSprites> seen) =>
        !seen.Add(sprites) ? [] : sprites.Sprites.Select(s => s.Name).Concat(sprites.Fallbacks.SelectMany(f => Names(f, seen)));

    static string Sequence(string name)
    {
        var text = new StringBuilder();
        var parts = name.Split('-');
        if (parts.Length < 2) return "";
        foreach (var part in parts)
        {
            if (!int.TryParse(part, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number)
                || !Rune.IsValid(number)) return "";
            if (number is not Joiner and not Variation) text.Append(new Rune(number).ToString());
        }
        return text.ToString();
    }
}

public class EmojiInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<EmojiConverter>();
}
