using Orb.Common.Client;
using Orb.Content;

namespace Orb.Bingo.AssetBundles;

public enum LogType { AssetBundles = 0 }

/// <summary>The content of one feature.</summary>
public interface IAssetBundleBase
{
    /// <summary>Smaller numbers are prepared first.</summary>
    int Order { get; set; }

    /// <summary>Fetches what the feature always needs, while the game loads.</summary>
    Task Preload();

    /// <summary>Makes ready what has been fetched.</summary>
    Task PreloadAssets(float timeout);
}

/// <summary>
/// Finds a feature's content by short names: first what was made for the player's language and platform, then what serves all.
/// Derived classes usually put their folder before <see cref="BundleName"/>.
/// </summary>
public abstract class AssetBundleBase : IAssetBundleBase
{
    public const string Scene = ContentHost.Scene, DEFAULT_LANGUAGE = "en", DEFAULT_PLATFORM = ContentHost.ForAll;

    protected string basePath = "";

    public virtual int Order { get; set; } = 1;

    /// <summary>Where assets are looked for; every call that takes a bundle's name sets it.</summary>
    public virtual string BundleName { get; set; } = "";

    static string Platform => Env.IsWeb ? "web" : "mobile";

    public virtual Task Preload() => Task.CompletedTask;
    public virtual Task PreloadAssets(float timeout) => Task.CompletedTask;

    /// <summary>Looks for an asset in the current bundle. What is at hand arrives before this returns; null when there is none.</summary>
    protected AssetRequest<T> LoadAsset<T>(Action<T?, AssetInfo?> callback, string assetName) where T : class
        => new(GetPossibleAssetsNames(assetName), callback);

    /// <summary>Null as well when it takes longer than this many seconds; it is kept for the next request then.</summary>
    protected async Task<T?> LoadAssetAsync<T>(string assetName, string themeId, float timeout) where T : class
    {
        BundleName = themeId;
        var loaded = new TaskCompletionSource<T?>();
        LoadAsset<T>((asset, _) => loaded.TrySetResult(asset), assetName);
        if (loaded.Task.IsCompleted) return await loaded.Task;
        var late = Delay.Call(timeout, () => loaded.TrySetResult(null), real: false);
        try { return await loaded.Task; }
        finally { late.Cancel(); }
    }

    /// <summary>Keeps all assets of one type at hand, from every form of the bundle that there is.</summary>
    protected Task PreloadBundle<T>(string bundleName, Action<BundleInfo?>? callback = null) where T : class
    {
        BundleName = bundleName;
        return LoadBundle<T>(callback, BundleName);
    }

    protected Task LoadBundle<T>(Action<BundleInfo?>? callback, string bundleName) where T : class
        => BundleRequest.Load<T>(GetPossibleBundlesNames(bundleName), callback);

    protected async Task PreloadDependencies(string bundleName)
    {
        BundleName = bundleName;
        foreach (var bundle in GetPossibleBundlesNames(BundleName))
            if (bundle.IsExistInManifest)
                await BundleInfo.Source.LoadDependencies(bundle.BundleName);
    }

    /// <summary>The forms of a bundle, best first.</summary>
    protected virtual List<BundleInfo> GetPossibleBundlesNames(string bundleName) =>
    [
        .. Forms().Select(f => new BundleInfo(GetFinalBundleName(f.Language, f.Platform, bundleName)))
    ];
    protected virtual List<AssetInfo> GetPossibleAssetsNames(string assetName) =>
    [
        .. Forms().Select(f => new AssetInfo(GetFinalBundleName(f.Language, f.Platform), assetName))
    ];

    /// <param name="bundleName">The current bundle unless it is given.</param>
    protected virtual string GetFinalBundleName(string language, string platform, string? bundleName = null)
        => $"{Scene}/{language}/{platform}/{bundleName ?? BundleName}";

    static IEnumerable<(string Language, string Platform)> Forms()
    {
        var language = Env.GetString("GAME_LANGUAGE", DEFAULT_LANGUAGE)!;
        string[] languages = string.Equals(language, DEFAULT_LANGUAGE, StringComparison.OrdinalIgnoreCase)
            ? [language]
            : [language, DEFAULT_LANGUAGE];
        return languages.SelectMany(l => new[] { (l, Platform), (l, DEFAULT_PLATFORM) });
    }
}
