namespace Orb.Bingo.AssetBundles;

/// <summary>One asset on its way. The first bundle that has it counts.</summary>
public class AssetRequest<T> where T : class
{
    Action<T?, AssetInfo?>? onComplete;

    internal AssetRequest(List<AssetInfo> infos, Action<T?, AssetInfo?> onComplete)
    {
        this.onComplete = onComplete;
        Search(infos).ReportFailure();
    }

    /// <summary>The answer has been given.</summary>
    public bool Finished { get; private set; }

    /// <summary>No answer is wanted any more. What comes is kept all the same.</summary>
    public void Stop() => onComplete = null;

    async Task Search(List<AssetInfo> infos)
    {
        foreach (var info in infos)
        {
            if (!info.IsExistInManifest)
            {
                OrbLog.Log(LogType.AssetBundles, LogLevel.Trace, "Missing {0}", info);
                continue;
            }
            try
            {
                if (await BundleRequest.Get<T>(info) is { } asset)
                {
                    Finish(asset, info);
                    return;
                }
            }
            catch (Exception e) { OrbLog.LogException(e, info); }
            OrbLog.Log(LogType.AssetBundles, LogLevel.Trace, "Asset is missing in bundle {0}", info);
        }
        Finish(null, null);
    }

    void Finish(T? asset, AssetInfo? info)
    {
        Finished = true;
        World.Tell(() => onComplete?.Invoke(asset, info), this);
    }
}

/// <summary>Whole bundles, and everything that was loaded from any.</summary>
public static class BundleRequest
{
    /// <summary>By bundle and name. Views are kept to be copied.</summary>
    public static Dictionary<string, object> LoadedAssetsCache { get; } = new(StringComparer.OrdinalIgnoreCase);

    static bool IsView<T>() => typeof(T).IsAssignableTo(typeof(Component));

    internal static async Task<T?> Get<T>(AssetInfo info) where T : class
    {
        var type = IsView<T>() ? typeof(Node) : typeof(T);
        var key = info.ToString();
        if (!LoadedAssetsCache.TryGetValue(key, out var asset) || !type.IsInstanceOfType(asset))
        {
            asset = await BundleInfo.Source.Load(info.BundleName, info.AssetName, type);
            if (asset != null) LoadedAssetsCache.TryAdd(key, asset);
        }
        return IsView<T>() ? (asset as Node)?.Get<T>() : asset as T;
    }

    internal static async Task Load<T>(List<BundleInfo> infos, Action<BundleInfo?>? onComplete) where T : class
    {
        BundleInfo? last = null;
        foreach (var info in infos)
        {
            if (!info.IsExistInManifest)
            {
                OrbLog.Log(LogType.AssetBundles, LogLevel.Trace, "Missing {0}", info);
                continue;
            }
            foreach (var (name, asset) in await BundleInfo.Source.LoadAll(info.BundleName, IsView<T>() ? typeof(Node) : typeof(T)))
                LoadedAssetsCache.TryAdd($"{info.BundleName}/{name}", asset);
            last = info;
        }
        onComplete?.Invoke(last);
    }
}
