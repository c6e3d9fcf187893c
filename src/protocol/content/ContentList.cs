using System.Text.Json;

namespace Orb.Content;

/// <summary>Where a content host keeps things. Client, packer and local server agree here.</summary>
public static class ContentHost
{
    /// <summary>The scene names the folder of all bundles, and begins the name of each; the platform names the folder below and its list.</summary>
    public const string Scene = "Bingo", Platform = "Android", Version = "1.260.3", Test = "_test", Catalogue = "catalogue.json";

    /// <summary>Stands in the place of a language or a platform for content that serves all of them.</summary>
    public const string ForAll = "common";

    const string RemoteKind = "_assets_all.bundle";

    /// <summary>The bundle with a feature's labelled content for one language and platform.</summary>
    public static string BundleOf(string feature, string language, string platform) => $"{feature}/{platform.ToLowerInvariant()}_{language}{RemoteKind}";

    /// <summary>Whether a version from outside may become a part of an address and a path.</summary>
    public static bool IsVersion(string? text) =>
        !string.IsNullOrEmpty(text) && text.Length <= 50 && text.All(c => char.IsAsciiLetterOrDigit(c) || c is '.' or '_' or '-') && !text.Contains("..") && text != ".";
}

/// <param name="Hash">SHA-256 of the zip, in small hexadecimal digits.</param>
/// <param name="Size">Its bytes.</param>
/// <param name="Needs">All other bundles whose pictures it uses.</param>
public sealed record BundleEntry(string Hash, long Size, string[]? Needs = null);

/// <summary>One asset that is found by its labels or its key.</summary>
public sealed record AssetEntry(string Key, AssetKind Kind, string Bundle, string Path, string[] Labels);

/// <summary>All bundles of one version, and for labelled content what is in them.</summary>
public sealed record ContentList(Dictionary<string, BundleEntry> Bundles, AssetEntry[]? Assets = null)
{
    static readonly JsonSerializerOptions json = new(JsonSerializerDefaults.Web);

    public byte[] Write() => JsonSerializer.SerializeToUtf8Bytes(this, json);

    /// <summary>Fails with an <see cref="InvalidDataException"/> at anything that is no such list.</summary>
    public static ContentList Read(ReadOnlySpan<byte> data)
    {
        ContentList? list;
        try { list = JsonSerializer.Deserialize<ContentList>(data, json); }
        catch (JsonException e) { throw new InvalidDataException("This is no list of content.", e); }
        if (list?.Bundles == null || list.Bundles.Values.Any(b => b is not { Size: >= 0, Hash.Length: 64 } || !b.Hash.All(char.IsAsciiHexDigitLower)))
            throw new InvalidDataException("This is no list of content.");
        if (list.Bundles.Values.SelectMany(b => b.Needs ?? []).Any(n => n == null || !list.Bundles.ContainsKey(n))
            || list.Assets?.Any(a => a is not { Key: not null, Path: not null, Labels: not null, Bundle: not null } || !list.Bundles.ContainsKey(a.Bundle)) == true)
            throw new InvalidDataException("The list names content that it lacks.");
        return list with { Bundles = new(list.Bundles, StringComparer.OrdinalIgnoreCase) };
    }
}
