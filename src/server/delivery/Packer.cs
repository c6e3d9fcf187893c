using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using Orb.Content;

namespace Orb.Server;

/// <summary>
/// Makes bundles of the folders in which an operator keeps the game's own content, and the lists that tell clients of them.
/// The same files always give the same bundle, so that nobody fetches anything twice.
/// </summary>
public sealed class Packer
{
    /// <summary>What belongs to one bundle, with its paths in it.</summary>
    sealed record Parcel(string Name, List<(string Path, FileInfo File)> Files)
    {
        public string Stamp => string.Join('\n', Files.Select(f => $"{f.Path}|{f.File.Length}|{f.File.LastWriteTimeUtc.Ticks}"));
    }

    sealed record Packed(string Stamp, byte[] Zip, BundleEntry Entry);

    static readonly DateTimeOffset sameForAll = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>In a bundle's folder: the names of others for the same language and platform whose pictures it uses, one a line.</summary>
    const string NeedsFile = "needs.txt";

    readonly ConcurrentDictionary<string, Packed> packed = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>A bundle of the last list.</summary>
    public byte[]? Bundle(string name) => packed.GetValueOrDefault(name)?.Zip;

    /// <summary>
    /// Folders "LANGUAGE/PLATFORM/NAME", each with files of its own a bundle; "common" in place of the language serves all of them.
    /// Packs what has changed since the last time.
    /// </summary>
    public ContentList PackBundles(string folder)
    {
        var parcels = Files(folder).Select(f => (f.Path, f.File, Bundle: BundleFolder(f.Path)))
            .Where(f => f.Bundle.Count(c => c == '/') >= 2)
            .GroupBy(f => f.Bundle, f => (f.Path[(f.Bundle.Length + 1)..], f.File))
            .Select(g => new Parcel(NameOf(g.Key), [.. g]));
        var bundles = Pack(parcels);
        return new ContentList(bundles.ToDictionary(b => b.Key, b => b.Value with { Needs = Needs(folder, b.Key, bundles) }));
    }

    static string NameOf(string folder) => folder.StartsWith(ContentHost.ForAll + "/") ? folder : $"{ContentHost.Scene}/{folder}";
    static string FolderOf(string bundle) => bundle.StartsWith(ContentHost.Scene + "/") ? bundle[(ContentHost.Scene.Length + 1)..] : bundle;

    /// <summary>Those of the needed ones included; without those that don't exist.</summary>
    static string[]? Needs(string folder, string bundle, Dictionary<string, BundleEntry> bundles)
    {
        var found = new List<string> { bundle };
        for (int i = 0; i < found.Count; i++)
        {
            string[] steps = FolderOf(found[i]).Split('/', 3);
            string file = Path.Combine(folder, steps[0], steps[1], steps[2], NeedsFile);
            if (File.Exists(file))
                found.AddRange(File.ReadLines(file).Select(l => NameOf($"{steps[0]}/{steps[1]}/{l.Trim()}"))
                    .Where(n => bundles.ContainsKey(n) && !found.Contains(n)).Distinct().ToArray());
        }
        return found.Count == 1 ? null : [.. found.Skip(1)];
    }

    /// <summary>Folders "FEATURE/LANGUAGE/PLATFORM", each a bundle; folders below are further labels.</summary>
    public ContentList PackAddressables(string folder)
    {
        var assets = new List<AssetEntry>();
        var parcels = new List<Parcel>();
        foreach (var group in Files(folder).Select(f => (Parts: f.Path.Split('/', 4), f.File)).Where(f => f.Parts.Length == 4)
            .GroupBy(f => (Feature: f.Parts[0], Language: f.Parts[1], Platform: f.Parts[2])))
        {
            var (feature, language, platform) = group.Key;
            var parcel = new Parcel(ContentHost.BundleOf(feature, language, platform), [.. group.Select(f => (f.Parts[3], f.File))]);
            parcels.Add(parcel);
            foreach (var (path, kind) in parcel.Files.Select(f => AssetFiles.Asset(f.Path)!.Value).Distinct())
            {
                string[] steps = path.Split('/');
                assets.Add(new AssetEntry(steps[^1], kind, parcel.Name, path, [feature, language, platform, .. steps[..^1]]));
            }
        }
        return new ContentList(Pack(parcels), [.. assets]);
    }

    static string BundleFolder(string path)
    {
        string folder = Parent(path);
        return folder.EndsWith(AssetFiles.AtlasEnding, StringComparison.OrdinalIgnoreCase) ? Parent(folder) : folder;
        static string Parent(string p) => p.LastIndexOf('/') is >= 0 and var slash ? p[..slash] : "";
    }

    static IEnumerable<(string Path, FileInfo File)> Files(string folder) => !Directory.Exists(folder)
        ? []
        : new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories)
            .Select(f => (Path: Path.GetRelativePath(folder, f.FullName).Replace('\\', '/'), f))
            .Where(f => AssetFiles.Asset(f.Path) != null).OrderBy(f => f.Path, StringComparer.Ordinal);

    Dictionary<string, BundleEntry> Pack(IEnumerable<Parcel> parcels)
    {
        var bundles = parcels.ToDictionary(p => p.Name,
            p => packed[p.Name] = packed.GetValueOrDefault(p.Name) is { } known && known.Stamp == p.Stamp ? known : Pack(p));
        foreach (string gone in packed.Keys.Except(bundles.Keys, StringComparer.OrdinalIgnoreCase)) packed.TryRemove(gone, out _);
        return bundles.ToDictionary(b => b.Key, b => b.Value.Entry);
    }

    static Packed Pack(Parcel parcel)
    {
        var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (path, file) in parcel.Files)
            {
                // Pictures and sounds are already packed.
                var entry = zip.CreateEntry(path,
                    AssetFiles.Asset(path)!.Value.Kind == AssetKind.View ? CompressionLevel.Optimal : CompressionLevel.NoCompression);
                entry.LastWriteTime = sameForAll;
                using var to = entry.Open();
                to.Write(File.ReadAllBytes(file.FullName));
            }
        byte[] all = memory.ToArray();
        return new Packed(parcel.Stamp, all, new BundleEntry(Convert.ToHexStringLower(SHA256.HashData(all)), all.Length));
    }

    /// <summary>Writes everything as a content host has to serve it: for operators who use one.</summary>
    public static void Publish(string contentFolder, string target)
    {
        foreach (var (part, version) in ContentDelivery.Versions(contentFolder))
        {
            bool labelled = part.StartsWith(ContentDelivery.Labelled, StringComparison.Ordinal);
            var packer = new Packer();
            string from = Path.Combine(contentFolder, part, version);
            var list = labelled ? packer.PackAddressables(from) : packer.PackBundles(from);
            string to = labelled
                ? Path.Combine(target, part, version)
                : Path.Combine(target, ContentDelivery.Bundles, ContentHost.Scene + part[ContentDelivery.Bundles.Length..], version,
                    ContentHost.Platform);
            foreach (string name in list.Bundles.Keys) Write(Path.Combine(to, name), packer.Bundle(name)!);
            Write(Path.Combine(to, labelled ? ContentHost.Catalogue : ContentHost.Platform), list.Write());
        }

        static void Write(string file, byte[] data)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, data);
        }
    }
}
