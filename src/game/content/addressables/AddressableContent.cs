using Orb.Bingo.AssetBundles;
using Orb.Content;
using Orb.Game.Kit;

namespace Orb.Framework.AssetsManager;

/// <summary>One place where content of a key lies.</summary>
/// <param name="InternalId">Where it is; for a bundle, its name.</param>
/// <param name="Dependencies">The bundles that hold it.</param>
public sealed record ResourceLocation(
    string PrimaryKey,
    string InternalId,
    Type ResourceType,
    IReadOnlyList<ResourceLocation>? Dependencies = null)
{
    internal string? Bundle => Dependencies is [{ ResourceType: var kind } bundle, ..] && kind == typeof(PackedBundle)
        ? bundle.InternalId
        : null;
}

public enum DownloadState { None, Succeeded, Failed }

/// <summary>Bundles on their way.</summary>
public sealed class ContentDownload
{
    readonly long total;
    long done;

    internal ContentDownload(IReadOnlyCollection<(Func<Task> Fetch, long Size)> bundles)
    {
        total = bundles.Sum(b => b.Size);
        Completion = Run(bundles);
    }

    /// <summary>Never fails; the status tells.</summary>
    public Task Completion { get; }
    public DownloadState Status { get; private set; }
    public Exception? OperationException { get; private set; }
    public DownloadStatus Progress => new(total, done, Status != DownloadState.None);

    /// <summary>From 0 to 1.</summary>
    public float PercentComplete => total == 0 ? 1 : (float)done / total;

    async Task Run(IReadOnlyCollection<(Func<Task> Fetch, long Size)> bundles)
    {
        try
        {
            foreach (var (fetch, size) in bundles)
            {
                await fetch();
                done += size;
            }
            Status = DownloadState.Succeeded;
        }
        catch (Exception e) { (OperationException, Status) = (e, DownloadState.Failed); }
    }
}

/// <summary>
/// All content that has a key or labels: the program's own views and pictures, and what the catalogue of the content host names.
/// </summary>
public class AddressableContent
{
    /// <summary>What the program brings counts as one bundle for all languages and devices.</summary>
    static readonly ResourceLocation[] program = [new("", "common_builtin_assets_all.bundle", typeof(object))];

    readonly Dictionary<(string, string, Type), Task<object?>> loaded = [];
    List<(ResourceLocation Location, HashSet<string> Labels)> all = [];
    ContentStore? store;

    /// <summary>Reads the catalogue of a version. Gives what is wrong, or null.</summary>
    public async Task<string?> Open(string address)
    {
        var opened = new ContentStore(DataFolder.Of("Addressables", address.TrimEnd('/').Split('/')[^1]));
        var error = await opened.Open(address, ContentHost.Catalogue);
        store = opened;
        loaded.Clear();
        all =
        [
            .. (opened.List?.Assets ?? []).Select(a => (
                new ResourceLocation(a.Key, a.Path, TypeOf(a.Kind), [new(a.Bundle, a.Bundle, typeof(PackedBundle))]), a.Labels.ToHashSet()))
        ];
        return error;
    }

    static Type TypeOf(AssetKind kind) => kind switch
    {
        AssetKind.Picture => typeof(Sprite),
        AssetKind.Atlas => typeof(SpriteAtlas),
        AssetKind.Sound => typeof(AudioClip),
        _ => typeof(Node)
    };

    public IReadOnlyList<ResourceLocation> Locate(string key)
    {
        List<ResourceLocation> found = [.. all.Where(a => a.Location.PrimaryKey == key).Select(a => a.Location)];
        if (Templates.Has(key)) found.Add(new(key, key, typeof(Node), program));
        else if (key.Contains('/') && Pictures.Get(key) != null) found.Add(new(key, key, typeof(Sprite), program));
        return found;
    }

    /// <summary>What carries all of these labels.</summary>
    public IReadOnlyList<ResourceLocation> Locate(IReadOnlyCollection<string> labels)
        => all.Count == 0 ? [] : [.. all.Where(a => labels.All(a.Labels.Contains)).Select(a => a.Location)];

    /// <summary>Views are new ones each time, everything else is shared. Null when the place holds nothing of this type.</summary>
    public Task<object?> Load(ResourceLocation location, Type type)
    {
        if (location.Bundle is not { } bundle)
            return Task.FromResult<object?>(type == typeof(Node) ? Templates.Build(location.InternalId) :
                type == typeof(Sprite) ? Pictures.Get(location.InternalId) : null);
        if (type == typeof(Node)) return Fetch();
        if (loaded.TryGetValue((bundle, location.InternalId, type), out var shared) && !shared.IsFaulted) return shared;
        return loaded[(bundle, location.InternalId, type)] = Fetch();

        async Task<object?> Fetch() => await (await store!.Get(bundle)).Load(location.InternalId, type);
    }

    static string[] Bundles(IEnumerable<ResourceLocation> locations) => [.. locations.Select(l => l.Bundle).OfType<string>().Distinct()];

    /// <summary>Bytes that are still to be fetched.</summary>
    public Task<long> GetDownloadSize(IEnumerable<ResourceLocation> locations)
        => Bundles(locations) is { Length: > 0 } bundles ? store!.Missing(bundles) : Task.FromResult(0L);

    public ContentDownload Download(IEnumerable<ResourceLocation> locations) =>
        new([.. Bundles(locations).Select(b => ((Func<Task>)(() => store!.Get(b, afresh: true)), store!.List!.Bundles[b].Size))]);

    /// <summary>Forgets something shared.</summary>
    public void Release(object asset)
    {
        foreach (var (key, task) in loaded.ToArray())
            if (task.IsCompletedSuccessfully && task.Result == asset)
                loaded.Remove(key);
    }
}
