using System.Collections.Concurrent;
using Orb.Game.Kit;

/// <summary>How far a download has come.</summary>
public readonly record struct DownloadStatus(long TotalBytes, long DownloadedBytes, bool IsDone);

/// <summary>Content by feature and name, wherever it comes from.</summary>
public interface IAddressableManager
{
    /// <summary>For the staff.</summary>
    string AddressableVersionInfo { get; }

    /// <summary>All assets of a type with these labels, in the player's language alone.</summary>
    Task<List<T>> LoadAssetsAsyncByLabels<T>(params string[] labels) where T : class;

    /// <summary>A view, picture or atlas; null when it can't be had.</summary>
    Task<TAsset?> LoadAssetAsync<TAsset>(string featureName, string assetName, Action? onFailed = null, params string[] labels)
        where TAsset : class;

    /// <summary>A new view in the scene, or null.</summary>
    Task<Node?> InstantiatePrefab(string key, Node? parent = null);

    /// <summary>Bytes that the feature still lacks.</summary>
    Task<long> GetFeatureDownloadSize(string featureName);
    Task<bool> DownloadFeatureDependencies(string featureName, Action<DownloadStatus>? onProgress = null);
}

/// <summary>
/// Only what the program itself brings; nothing has to be downloaded. A view or atlas with labels is found under its name and them, parted
/// by slashes.
/// </summary>
public class BuiltInContent : IAddressableManager
{
    static readonly ConcurrentDictionary<(string Feature, string Name), SpriteAtlas> atlases = [];

    /// <summary>Without labels it serves for all of them that have no atlas of their own.</summary>
    public static void Add(string featureName, SpriteAtlas atlas, params string[] labels)
        => atlases[(featureName, string.Join('/', [atlas.Name, .. labels]))] = atlas;

    public Task<TAsset?> LoadAssetAsync<TAsset>(string featureName, string assetName, Action? onFailed = null, params string[] labels)
        where TAsset : class
    {
        var path = string.Join('/', [assetName, .. labels]);
        var asset = Find();
        if (asset == null) onFailed?.Invoke();
        return Task.FromResult(asset);

        TAsset? Find()
        {
            if (typeof(TAsset) == typeof(Sprite)) return Pictures.Get(assetName) as TAsset;
            if (typeof(TAsset) == typeof(SpriteAtlas))
                return (atlases.GetValueOrDefault((featureName, path)) ?? atlases.GetValueOrDefault((featureName, assetName))) as TAsset;
            var view = Build(featureName, path);
            return typeof(TAsset) == typeof(Node) ? view as TAsset : view?.Get<TAsset>();
        }
    }

    /// <summary>Packages may have views of the same name.</summary>
    static Node? Build(string featureName, string path) => Templates.Build($"{featureName}/{path}") ?? Templates.Build(path);

    public string AddressableVersionInfo => "";
    public Task<List<T>> LoadAssetsAsyncByLabels<T>(params string[] labels) where T : class => Task.FromResult<List<T>>([]);
    public Task<Node?> InstantiatePrefab(string key, Node? parent = null)
        => Task.FromResult(Templates.Build(key, parent ?? World.Current.Root));

    public Task<long> GetFeatureDownloadSize(string featureName) => Task.FromResult(0L);

    public Task<bool> DownloadFeatureDependencies(string featureName, Action<DownloadStatus>? onProgress = null)
    {
        onProgress?.Invoke(new(0, 0, true));
        return Task.FromResult(true);
    }
}
