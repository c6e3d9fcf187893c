namespace Orb.Bingo.AssetBundles;

/// <summary>Content that comes over the net.</summary>
public interface IAssetBundlesManager
{
    Task InitializeAssetBundles();

    /// <param name="progress">Takes steps, not sums.</param>
    Task PreloadAssetBundles(Action<int> progress);
}
