using Orb.Framework.Core.Factories;

namespace Orb.Bingo.Factories;

public enum LogType { Factory = 0 }

public interface IFactoryBase
{
    Task<long> GetFeatureDownloadSize();
    Task<bool> DownloadFeature(Action<DownloadStatus>? onProgress = null);
}

/// <summary>Makes views from the content of one feature, which may have to be downloaded first. What can't be loaded is null.</summary>
public abstract class FactoryBase(Container container, IAddressableManager addressableManager) : Factory(container), IFactoryBase
{
    protected IAddressableManager AddressableManager => addressableManager;
    protected abstract string FeatureName { get; }

    public virtual Task<long> GetFeatureDownloadSize() => addressableManager.GetFeatureDownloadSize(FeatureName);
    public virtual Task<bool> DownloadFeature(Action<DownloadStatus>? onProgress = null)
        => addressableManager.DownloadFeatureDependencies(FeatureName, onProgress);

    protected Task<TAsset?> LoadAssetAsync<TAsset>(string assetName, params string[] labels) where TAsset : class =>
        addressableManager.LoadAssetAsync<TAsset>(FeatureName, assetName, null, labels);

    protected async Task<List<Sprite>?> LoadSpritesFromAtlasAsync(string atlasName)
    {
        if (await LoadAssetAsync<SpriteAtlas>(atlasName) is { } atlas) return [.. atlas.All];
        OrbLog.Log(LogType.Factory, FeatureName + "." + atlasName + " atlas failed to download");
        return null;
    }

    protected async Task<Sprite?> LoadSpriteFromAtlasAsync(string atlasName, string spriteName, params string[] labels)
    {
        if (await LoadAssetAsync<SpriteAtlas>(atlasName, labels) is not { } atlas)
            OrbLog.Log(LogType.Factory, FeatureName + "." + atlasName + " atlas failed to load");
        else if (atlas.Find(spriteName) is { } sprite) return sprite;
        else OrbLog.Log(LogType.Factory, FeatureName + "." + atlasName + " does not contain sprite '" + spriteName + "'");
        return null;
    }
}
