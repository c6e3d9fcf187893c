namespace Orb.Bingo.AssetBundles;

/// <summary>Where bundles come from.</summary>
public interface IBundleSource
{
    bool Contains(string bundleName);

    /// <summary>
    /// Null when the bundle lacks the asset or can't be had. Views come as their top node, which is only there to be copied.
    /// </summary>
    Task<object?> Load(string bundleName, string assetName, Type type);

    /// <summary>All assets of a type by their names, but for those that are at hand at any time.</summary>
    Task<IReadOnlyDictionary<string, object>> LoadAll(string bundleName, Type type);

    /// <summary>Fetches whatever the bundle needs besides itself.</summary>
    Task LoadDependencies(string bundleName);
}

public class BundleInfo(string bundleName)
{
    /// <summary>What is there and can be fetched.</summary>
    public static IBundleSource Source { get; set; } = new BuiltInBundles();

    public string BundleName => bundleName;
    public bool IsExistInManifest => Source.Contains(bundleName);
    public override string ToString() => "BundleName: " + bundleName;
}

public class AssetInfo(string bundleName, string assetName) : BundleInfo(bundleName)
{
    public string AssetName => assetName;
    public override string ToString() => BundleName + "/" + assetName;
}
