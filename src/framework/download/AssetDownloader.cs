using Orb.Framework.Core.AssetDownloading.Cache;

namespace Orb.Framework.Core.AssetDownloading;

public enum TypeLog { CacheSystem = 0, AssetDownloader = 1 }

/// <summary>How a download ended; it never throws.</summary>
public sealed record DownloadDataResult<TData>(
    TData? Data,
    bool Success,
    bool IsNetworkError = false,
    bool IsHttpError = false,
    string ErrorMessage = "")
{
    public static DownloadDataResult<TData> Failed(string error, bool network = false, bool http = false)
        => new(default, false, network, http, error);
}

public interface IAssetDownloader<TData>
{
    bool UseCache { get; }
    Task<DownloadDataResult<TData>> Download(string url, bool? useCache = null);
    void Download(string url, Action<DownloadDataResult<TData>>? done, bool? useCache = null);
    void RemoveFromCache(params string[] urls);
}

/// <summary>
/// Fetches things from the web and keeps a copy, which the server confirms by its entity tag. Files and unpacking are
/// handled in the background; results come on the main thread.
/// </summary>
public abstract class AssetDownloader<TData>(ICacheSystem cacheSystem) : IAssetDownloader<TData>
{
    const string RequestHeader = "If-None-Match", ETagHeaderName = "ETag";
    const int ResponseUnmodifiedCode = 304, ResponseSuccess = 200;

    public abstract bool UseCache { get; }

    /// <summary>Makes the thing of the answer's bytes; runs in the background.</summary>
    protected abstract DownloadDataResult<TData> Download(byte[] data, string url);

    public Task<DownloadDataResult<TData>> Download(string url, bool? useCache = null) => Task.Run(() => Get(url, useCache ?? UseCache));

    public async void Download(string url, Action<DownloadDataResult<TData>>? done, bool? useCache = null)
    {
        var result = await Download(url, useCache);
        try { done?.Invoke(result); }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    public void RemoveFromCache(params string[] urls) => Task.Run(() => cacheSystem.Delete(urls)).ReportFailure();

    async Task<DownloadDataResult<TData>> Get(string url, bool useCache)
    {
        try
        {
            var kept = useCache ? cacheSystem.Load(url) : null;
            var response = await Ask(url, kept?.ETag);
            if (response.Outcome is WebOutcome.ConnectionError or WebOutcome.Aborted)
            {
                OrbLog.LogError(Orb.Framework.Core.LogType.AssetDownloader, "{0}", response.Error);
                return DownloadDataResult<TData>.Failed(response.Error, network: true);
            }
            if (!response.Success) return DownloadDataResult<TData>.Failed(response.Error, http: true);
            if (kept != null && response.Status == ResponseUnmodifiedCode)
            {
                OrbLog.Log(TypeLog.AssetDownloader, "Load from cache: {0}", url);
                var result = Download(kept.Data, url);
                if (result.Success) return result;
                // The copy is damaged, and the server would confirm it forever.
                cacheSystem.Delete(url);
                return await Get(url, useCache);
            }
            if (useCache && response.Status == ResponseSuccess && response.Headers.TryGetValue(ETagHeaderName, out var tag)
                && !string.IsNullOrWhiteSpace(tag))
            {
                OrbLog.Log(TypeLog.AssetDownloader, "Save cache and load from server");
                cacheSystem.Save(new CacheEntry(url, tag, response.Data));
            }
            return Download(response.Data, url);
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            return DownloadDataResult<TData>.Failed(e.Message);
        }
    }

    static Task<WebResponse> Ask(string url, string? tag)
    {
        var request = WebRequest.Get(url);
        if (!string.IsNullOrEmpty(tag)) request.Headers[RequestHeader] = tag;
        return request.Send();
    }
}
