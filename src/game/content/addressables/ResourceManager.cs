using System.Collections;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Localization.Core;

namespace Orb.Framework.AssetsManager;

public enum ResourceManagerLog { ResourceManager = 0 }

/// <summary>How a download ended, or how far it is.</summary>
public sealed class AssetDownloadResult(ContentDownload? _asyncOperationHandle)
{
    public bool IsValid => _asyncOperationHandle != null;
    public DownloadState Status => _asyncOperationHandle?.Status ?? DownloadState.None;
    public bool IsDone => Status != DownloadState.None;
    public Exception? OperationException => _asyncOperationHandle?.OperationException;
}

/// <summary>Content by its key. What can't be had is null, and what goes wrong is in the log.</summary>
public interface IResourceManager
{
    void LoadAsset<T>(string id, Action<T>? onSuccess, Action? onFailed) where T : class;
    Task<T?> LoadAssetAsync<T>(string id) where T : class;

    /// <summary>A new view in the scene, by its component. One without the component fails, and stays in the scene.</summary>
    void Instantiate<T>(string key, Action<T>? onSuccess, Action? onFailed, Node? parent = null) where T : class;
    Task<T?> InstantiateAsync<T>(string key, Node? parent = null) where T : class;

    /// <summary>Whether nothing has to be fetched for it any more.</summary>
    void IsReadyToUse(string id, Action<bool> result);
    Task<bool> IsReadyToUse(string id);

    /// <summary>Bytes that are still to be fetched.</summary>
    Task<long> GetSize(string key);
    Task<long> GetSize(IEnumerable<string> keys);
    void GetSize(string key, Action<long> result);
    void DownloadAsset(string id, Action<AssetDownloadResult>? onFinish);
    Task<AssetDownloadResult> DownloadAsset(string id1, Action<float>? progress = null);
    IEnumerator DownloadAsset(string id, Action<float>? progress, Action<AssetDownloadResult>? onFinish);
    IEnumerator DownloadAssets(string[] id, Action<float>? progress, Action<AssetDownloadResult>? onFinish);
    bool Release(Node instance);
    void Release<T>(T obj) where T : class;
    Task<bool> AssetExists(string assetAddress);
}

/// <summary>Chooses among places with the same key by the names of their bundles, which carry device and language.</summary>
public class ResourceManager(
    AddressableContent _content,
    ILocalizationManager? _localizationManager = null,
    TargetDeviceType? _targetDeviceType = null) : IResourceManager
{
    const string LocalBundle = "builtin_assets_all.bundle", RemoteBundle = "assets_all.bundle";

    // ---- places

    public Task<ResourceLocation?> GetResourceLocation(string key)
    {
        var device = _targetDeviceType?.GetString();
        var language = _localizationManager?.CurrentCulture?.TwoLetterISOLanguageName.ToLowerInvariant();
        var candidates = _content.Locate(key);
        var found = GetResourceLocationFromBundle(key, candidates, device, language, LocalBundle)
            ?? GetResourceLocationFromBundle(key, candidates, device, language, RemoteBundle) ?? candidates.FirstOrDefault();
        if (found == null)
            OrbLog.LogError(ResourceManagerLog.ResourceManager, "Cant find {0} object for {1} with {2}", key, device, language);
        return Task.FromResult(found);
    }

    /// <summary>The best fitting one of one kind of bundles, or null.</summary>
    public static ResourceLocation? GetResourceLocationFromBundle(string key, IReadOnlyList<ResourceLocation> candidates, string? device,
        string? language, string bundleName)
    {
        var (hasDevice, hasLanguage) = (!string.IsNullOrWhiteSpace(device), !string.IsNullOrWhiteSpace(language));
        string?[] endings =
        [
            hasDevice && hasLanguage ? $"{device}_{language}_{bundleName}" : null, hasLanguage ? $"{language}_{bundleName}" : null,
            hasDevice ? $"{device}_{bundleName}" : null, "_" + bundleName,
        ];
        return endings.OfType<string>()
            .Select(e
                => candidates.FirstOrDefault(c => c.Dependencies?.Any(d => d.InternalId.EndsWith(e, StringComparison.Ordinal)) == true))
            .FirstOrDefault(c => c != null);
    }

    // ---- assets and views

    static bool IsView<T>() => typeof(T).IsAssignableTo(typeof(Component));

    public async void LoadAsset<T>(string id, Action<T>? onSuccess, Action? onFailed) where T : class
    {
        var asset = await LoadAssetAsync<T>(id);
        World.Tell(() =>
        {
            if (asset != null) onSuccess?.Invoke(asset);
            else onFailed?.Invoke();
        }, this);
    }

    public async Task<T?> LoadAssetAsync<T>(string id) where T : class
    {
        Tell("Try load {0}", id);
        try
        {
            if (await GetResourceLocation(id) is not { } location) return null;
            var asset = await _content.Load(location, IsView<T>() ? typeof(Node) : typeof(T));
            return IsView<T>() ? (asset as Node)?.Get<T>() : asset as T;
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            return null;
        }
    }

    public async void Instantiate<T>(string key, Action<T>? onSuccess, Action? onFailed, Node? parent = null) where T : class
    {
        var view = await InstantiateAsync<T>(key, parent);
        World.Tell(() =>
        {
            if (view != null) onSuccess?.Invoke(view);
            else onFailed?.Invoke();
        }, this);
    }

    public async Task<T?> InstantiateAsync<T>(string key, Node? parent = null) where T : class
    {
        Tell("Try Instantiate {0}", key);
        var node = await LoadAssetAsync<Node>(key);
        node?.SetParent(parent ?? World.Current.Root);
        return node as T ?? node?.Get<T>();
    }

    public bool Release(Node instance)
    {
        if (!instance.Exists()) return false;
        instance.Destroy();
        return true;
    }

    public void Release<T>(T obj) where T : class => _content.Release(obj);
    public Task<bool> AssetExists(string assetAddress) => Task.FromResult(_content.Locate(assetAddress).Count > 0);

    // ---- downloads

    /// <summary>Null when it can't be told.</summary>
    async Task<long?> Size(IEnumerable<string> keys)
    {
        try
        {
            return await _content.GetDownloadSize(keys.SelectMany(k
                => _content.Locate(k) is { Count: > 0 } found ? found : throw new KeyNotFoundException($"Nobody knows {k}.")));
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            return null;
        }
    }

    public Task<long> GetSize(string key) => GetSize([key]);
    public async Task<long> GetSize(IEnumerable<string> keys) => await Size(keys) ?? 0;
    public async void GetSize(string key, Action<long> result)
    {
        var size = await GetSize(key);
        World.Tell(() => result(size), this);
    }
    public async Task<bool> IsReadyToUse(string id) => await Size([id]) == 0;
    public async void IsReadyToUse(string id, Action<bool> result)
    {
        var ready = await IsReadyToUse(id);
        World.Tell(() => result(ready), this);
    }

    ContentDownload Download(params string[] keys)
    {
        Tell("Try download {0}", string.Join(", ", keys));
        return _content.Download(keys.SelectMany(_content.Locate));
    }

    public async void DownloadAsset(string id, Action<AssetDownloadResult>? onFinish)
    {
        var download = Download(id);
        await download.Completion;
        World.Tell(() => onFinish?.Invoke(new(download)), this);
    }

    public async Task<AssetDownloadResult> DownloadAsset(string id1, Action<float>? progress = null)
    {
        var download = Download(id1);
        while (download.Status == DownloadState.None)
        {
            progress?.Invoke(download.PercentComplete);
            await Task.Yield();
        }
        return new(download);
    }

    public IEnumerator DownloadAsset(string id, Action<float>? progress, Action<AssetDownloadResult>? onFinish)
        => Follow(Download(id), progress, onFinish, tellsEnd: true);
    public IEnumerator DownloadAssets(string[] id, Action<float>? progress, Action<AssetDownloadResult>? onFinish)
        => Follow(Download(id), progress, onFinish, tellsEnd: false);

    static IEnumerator Follow(ContentDownload download, Action<float>? progress, Action<AssetDownloadResult>? onFinish, bool tellsEnd)
    {
        while (download.Status == DownloadState.None)
        {
            progress?.Invoke(download.PercentComplete);
            yield return null;
        }
        if (tellsEnd) progress?.Invoke(download.PercentComplete);
        onFinish?.Invoke(new(download));
    }

    static void Tell(string text, string key) => OrbLog.Log(ResourceManagerLog.ResourceManager, LogLevel.Debug, text, key);
}
