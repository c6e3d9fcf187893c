using System.IO.Compression;
using Orb.Content;

namespace Orb.Bingo.AssetBundles;

/// <summary>
/// A bundle that came over the net: one zip with pictures, sounds and descriptions of views. It is read in memory alone, so that
/// no name in it ever becomes a path.
/// </summary>
public sealed class PackedBundle
{
    const int MostFiles = 10_000;
    const long MostBytes = 256L << 20;

    /// <summary>Pictures and sounds are already packed, so a bundle hardly grows. One that does is meant to fill the memory.</summary>
    const int Growth = 20, Least = 4 << 20;

    readonly Dictionary<string, byte[]> files = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The files of each asset, by its kind and path.</summary>
    readonly Dictionary<AssetKind, Dictionary<string, List<string>>> assets = Enum.GetValues<AssetKind>()
        .ToDictionary(k => k, _ => new Dictionary<string, List<string>>(StringComparer.OrdinalIgnoreCase));

    /// <summary>Others whose pictures its views may use.</summary>
    public IReadOnlyList<PackedBundle> Needs { get; set; } = [];

    /// <summary>Fails with an <see cref="InvalidDataException"/> at anything that is no bundle.</summary>
    public PackedBundle(byte[] data)
    {
        try { Read(data); }
        catch (Exception e) when (e is not InvalidDataException) { throw new InvalidDataException("The bundle is damaged.", e); }
    }

    void Read(byte[] data)
    {
        using var zip = new ZipArchive(new MemoryStream(data, writable: false));
        if (zip.Entries.Count > MostFiles) throw new InvalidDataException("The bundle has too many files.");
        var left = Math.Min(MostBytes, Least + (long)data.Length * Growth);
        foreach (var entry in zip.Entries)
        {
            if (AssetFiles.Asset(entry.FullName) is not { } asset) continue;
            // The length that an entry claims needn't be true.
            using var from = entry.Open();
            var content = new MemoryStream();
            var part = new byte[81920];
            for (int n; (n = from.Read(part)) > 0; content.Write(part, 0, n))
                if ((left -= n) < 0)
                    throw new InvalidDataException("The bundle is too large.");
            if (!files.TryAdd(entry.FullName, content.ToArray())) continue;
            if (!assets[asset.Kind].TryGetValue(asset.Path, out var own)) assets[asset.Kind][asset.Path] = own = [];
            own.Add(entry.FullName);
        }
    }

    static AssetKind? KindOf(Type type) => type == typeof(Node) ? AssetKind.View
        : type == typeof(Sprite) ? AssetKind.Picture
        : type == typeof(SpriteAtlas) ? AssetKind.Atlas
        : type == typeof(AudioClip) ? AssetKind.Sound : null;

    public IEnumerable<string> Names(Type type) => KindOf(type) is { } kind ? assets[kind].Keys : [];

    /// <summary>
    /// Null when there is none of this name and type. Pictures are unpacked in the background, views made on the main
    /// thread.
    /// </summary>
    public async Task<object?> Load(string path, Type type)
    {
        if (KindOf(type) is not { } kind || !assets[kind].TryGetValue(path, out var own)) return null;
        var name = path[(path.LastIndexOf('/') + 1)..];
        return kind switch
        {
            AssetKind.Picture => await Task.Run(() => Sprite.Decode(name, files[own[0]])),
            AssetKind.Atlas => new SpriteAtlas(name, own.Select(f => Path.GetFileNameWithoutExtension(f)!),
                n => Sprite.Decode(n,
                    files[own.First(f => Path.GetFileNameWithoutExtension(f).Equals(n, StringComparison.OrdinalIgnoreCase))])),
            AssetKind.Sound => AudioClip.Open(name, files[own[0]]),
            _ => await BundleView.Build(files[own[0]], FindPicture),
        };
    }

    async Task<Sprite?> FindPicture(string path)
    {
        foreach (var bundle in Needs.Prepend(this))
            if (await bundle.Load(path, typeof(Sprite)) is Sprite picture)
                return picture;
        return null;
    }
}
