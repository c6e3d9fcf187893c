using System.Globalization;
using System.IO.Compression;

namespace Orb.Framework.Configs;

/// <summary>
/// Reads a whole set of server parameters: packed text, cut into tokens at U+0001. Each value comes once, followed by the
/// keys that share it; then the localized texts with their numbers as steps from one to the next.
/// </summary>
public static class ParameterSet
{
    const char Token = '\u0001', Item = '\u0002';

    /// <summary>The keys with their values, in order. Whatever is damaged throws when the reader gets there.</summary>
    public static IEnumerable<KeyValuePair<string, string>> Read(IReadOnlyList<SParams> pieces)
    {
        var tokens = Unpack(pieces).Split(Token);
        return pieces[0].format == 0 ? ReadPairs(tokens) : ReadShared(tokens);
    }

    static string Unpack(IReadOnlyList<SParams> pieces)
    {
        var packed = new MemoryStream();
        foreach (var piece in pieces) packed.Write((byte[])(Array)(piece.data ?? []));
        packed.Position = 0;
        using var reader = new StreamReader(new GZipStream(packed, CompressionMode.Decompress));
        return reader.ReadToEnd();
    }

    static IEnumerable<KeyValuePair<string, string>> ReadPairs(string[] tokens)
    {
        for (var i = 0; i < tokens.Length; i += 2) yield return new(tokens[i].Trim(), tokens[i + 1]);
    }

    static IEnumerable<KeyValuePair<string, string>> ReadShared(string[] tokens)
    {
        var count = Number(tokens[0]);
        for (var i = 1; i <= count; i++)
            foreach (var key in tokens[count + i].Split(Item))
                yield return new(key, tokens[i]);

        var start = 2 * count + 1;
        var (texts, id) = (Number(tokens[start]), 0);
        for (var i = start + 1; i <= start + texts; i++)
        {
            var steps = tokens[texts + i].Split(Item);
            var further = id += Number(steps[0]);
            yield return new("LB_" + id, tokens[i]);
            foreach (var step in steps.Skip(1)) yield return new("LB_" + (further += Number(step)), tokens[i]);
        }
    }

    static int Number(string text) =>
        int.Parse(text.StartsWith("0x", StringComparison.OrdinalIgnoreCase) ? text.AsSpan(2) : text, NumberStyles.AllowHexSpecifier,
            CultureInfo.InvariantCulture);
}
