using Orb.Bingo.AssetBundles;
using Orb.Common.Client;

namespace Orb.Common.GlobalEvent;

/// <summary>
/// The looks of the current event: one bundle, the same for all languages, whose name the server chooses.
/// </summary>
public class GlobalEventAssetBundle(GlobalEventConfig _globalEventConfig) : AssetBundleBase
{
    public const string BasePath = "global_event/";

    /// <summary>Before the bundles of other features.</summary>
    public override int Order { get; set; }
    public override string BundleName => BasePath + _globalEventConfig.BundleName;

    public override async Task Preload()
    {
        if (!_globalEventConfig.EnableGlobalEvent) return;
        await PreloadDependencies(BundleName);
        await LoadBundle<Component>(null, BundleName);
        await LoadBundle<SpriteAtlas>(null, BundleName);
    }

    /// <summary>Null when no form of the bundle has it.</summary>
    public void LoadAsset<T>(string assetName, Action<T?> loaded) where T : class
        => LoadAsset<T>((asset, _) => loaded(asset), assetName);

    protected override List<BundleInfo> GetPossibleBundlesNames(string bundleName)
        => [.. Forms(bundleName).Select(f => new BundleInfo(f))];
    protected override List<AssetInfo> GetPossibleAssetsNames(string assetName)
        => [.. Forms(BundleName).Select(f => new AssetInfo(f, assetName))];

    static IEnumerable<string> Forms(string bundleName) =>
        from game in new[] { Scene, DEFAULT_PLATFORM }
        from platform in new[] { Env.IsWeb ? "web" : "mobile", DEFAULT_PLATFORM }
        select $"{game}/{platform}/{bundleName}";
}
