using Orb.Bingo.AssetBundles;
using Orb.Content;

namespace AssetBundles;

/// <summary>
/// The bundles of the content host, over those that the program brings: what a download lacks, or can't be had, is taken from beneath.
/// </summary>
public sealed class AssetBundleManager(IBundleSource beneath, ContentStore store) : IBundleSource
{
    string baseDownloadingURL = "";

    /// <summary>The list of bundles is there.</summary>
    public bool IsInitialized => store.List != null;

    /// <summary>Takes the address of a version; the platform has a folder there.</summary>
    public void SetSourceAssetBundleURL(string absolutePath)
    {
        baseDownloadingURL = $"{absolutePath.TrimEnd('/')}/{ContentHost.Platform}/";
        OrbLog.Log(LogType.AssetBundles, "BaseDownloadingURL: {0}", baseDownloadingURL);
    }

    /// <summary>Fetches the list. Gives what is wrong, or null.</summary>
    public Task<string?> Initialize() => store.Open(baseDownloadingURL, ContentHost.Platform);

    public bool ClearCache() => store.Clear();

    public bool ManifestContainBundleByName(string bundleName) => store.List?.Bundles.ContainsKey(bundleName) == true;

    public bool Contains(string bundleName) => ManifestContainBundleByName(bundleName) || beneath.Contains(bundleName);

    public Task<object?> Load(string bundleName, string assetName, Type type) =>
        ManifestContainBundleByName(bundleName) ? LoadOwn(bundleName, assetName, type) : beneath.Load(bundleName, assetName, type);

    async Task<object?> LoadOwn(string bundleName, string assetName, Type type)
    {
        object? own = null;
        try { own = await (await store.Get(bundleName)).Load(assetName, type); }
        catch (Exception e)
        {
            OrbLog.LogWarning(LogType.AssetBundles, "Loading {0} from {1} failed: {2}", assetName, bundleName, e.Message);
        }
        return await Complete(own, bundleName, assetName, type);
    }

    /// <summary>A set may bring a few pictures of many.</summary>
    async Task<object?> Complete(object? own, string bundleName, string assetName, Type type)
    {
        if (own != null && own is not SpriteAtlas || !beneath.Contains(bundleName)) return own;
        var built = await beneath.Load(bundleName, assetName, type);
        return own is SpriteAtlas over && built is SpriteAtlas under
            ? new SpriteAtlas(over.Name, under.Names.Union(over.Names), n => over.Find(n) ?? under.Find(n))
            : own ?? built;
    }

    /// <summary>Null when it can't be had, which the log tells already. Other bundles may be.</summary>
    async Task<PackedBundle?> Fetch(string bundleName)
    {
        try { return await store.Get(bundleName, afresh: true); }
        catch (Exception e) when (e is IOException or InvalidDataException) { return null; }
    }

    /// <summary>Only downloads; the rest is at hand.</summary>
    public async Task<IReadOnlyDictionary<string, object>> LoadAll(string bundleName, Type type)
    {
        var found = new Dictionary<string, object>();
        if (!ManifestContainBundleByName(bundleName)) return found;
        if (await Fetch(bundleName) is not { } bundle) return found;
        foreach (var name in bundle.Names(type).ToArray())
        {
            try
            {
                if (await Complete(await bundle.Load(name, type), bundleName, name, type) is { } asset) found[name] = asset;
            }
            catch (Exception e)
            {
                OrbLog.LogWarning(LogType.AssetBundles, "Loading {0} from {1} failed: {2}", name, bundleName, e.Message);
            }
        }
        store.Release(bundleName);
        return found;
    }

    public async Task LoadDependencies(string bundleName)
    {
        foreach (var need in store.List?.Bundles.GetValueOrDefault(bundleName)?.Needs ?? []) await Fetch(need);
    }
}
