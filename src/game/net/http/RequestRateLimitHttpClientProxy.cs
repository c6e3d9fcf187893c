using Fail = Orb.Framework.HttpClient.ErrorResponseHandler;
using Orb.Framework.Core.Timers;
using Map = System.Collections.Generic.IDictionary<string, string?>;
using Ok = Orb.Framework.HttpClient.SuccessfulResponseHandler;

namespace Orb.Framework.HttpClient;

public class BlockedRequestErrorResponse(string error) : IErrorResponse
{
    public long StatusCode => 0;
    public string Error => error;
    public bool IsHttpError => false;
    public bool IsNetworkError => false;
    public IReadOnlyDictionary<string, string>? GetResponseHeaders() => null;
    public string? GetText() => null;
    public byte[]? GetData() => null;
}

/// <summary>Passes requests on to another client unless there were too many lately. Those fail at once.</summary>
public class RequestRateLimitHttpClientProxy(IHttpClient _httpClient) : IHttpClient, ITickable
{
    const string _blockedRequestErrorMessage = "[RequestRateLimitHttpClientProxy] Request blocked: limit exceeded";

    /// <summary>In Unix seconds, the oldest first.</summary>
    readonly Queue<long> _requestTimestamps = [];
    long _interval = 60;
    int _limit = 60;

    /// <summary>In seconds.</summary>
    public long Interval
    {
        get => _interval;
        set => _interval = value >= 1 ? value : throw new ArgumentException("The interval is at least a second.");
    }

    /// <summary>The most requests in an interval; 0 is no limit.</summary>
    public int Limit { get => _limit; set => _limit = Math.Max(value, 0); }

    /// <summary>Requests a second.</summary>
    public float RequestRate => (float)_requestTimestamps.Count / _interval;

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeSeconds();

    public void Get(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error) => Pass("GET", uri, headers, error,
        () => _httpClient.Get(uri, parameters, headers, success, error));
    public void Get(string uri, Map? parameters, Map? headers, Ok? success, Fail? error) => Pass("GET", uri, headers, error,
        () => _httpClient.Get(uri, parameters, headers, success, error));
    public void Post(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error) => Pass("POST", uri, headers, error,
        () => _httpClient.Post(uri, parameters, headers, success, error));
    public void Post(string uri, Map? parameters, Map? headers, Ok? success, Fail? error) => Pass("POST", uri, headers, error,
        () => _httpClient.Post(uri, parameters, headers, success, error));
    public void Post(Uri uri, List<FormPart> parameters, Map? headers, Ok? success, Fail? error) => Pass("POST", uri, headers, error,
        () => _httpClient.Post(uri, parameters, headers, success, error));
    public void Post(string uri, List<FormPart> parameters, Map? headers, Ok? success, Fail? error) => Pass("POST", uri, headers, error,
        () => _httpClient.Post(uri, parameters, headers, success, error));
    public void Put(Uri uri, string data, Map? headers, Ok? success, Fail? error)
        => Pass("PUT", uri, headers, error, () => _httpClient.Put(uri, data, headers, success, error));
    public void Put(string uri, string data, Map? headers, Ok? success, Fail? error)
        => Pass("PUT", uri, headers, error, () => _httpClient.Put(uri, data, headers, success, error));
    public void Put(Uri uri, byte[] data, Map? headers, Ok? success, Fail? error)
        => Pass("PUT", uri, headers, error, () => _httpClient.Put(uri, data, headers, success, error));
    public void Put(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error) => Pass("PUT", uri, headers, error,
        () => _httpClient.Put(uri, parameters, headers, success, error));
    public void Put(string uri, byte[] data, Map? headers, Ok? success, Fail? error)
        => Pass("PUT", uri, headers, error, () => _httpClient.Put(uri, data, headers, success, error));
    public void Delete(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error) => Pass("DELETE", uri, headers, error,
        () => _httpClient.Delete(uri, parameters, headers, success, error));
    public void Delete(string uri, Map? parameters, Map? headers, Ok? success, Fail? error) => Pass("DELETE", uri, headers, error,
        () => _httpClient.Delete(uri, parameters, headers, success, error));

    void Pass(string method, object uri, Map? headers, Fail? error, Action request)
    {
        try
        {
            if (uri is string text && !Uri.TryCreate(text, UriKind.Absolute, out _))
                error?.Invoke(new BlockedRequestErrorResponse("Not an address"));
            else if (!TryMakeRequest(request, error)) LogBlockedRequest(method, uri.ToString()!, headers);
        }
        catch (Exception e) { OrbLog.LogError(LogType.HttpClient, e); }
    }

    public bool TryMakeRequest(Action requestAction, ErrorResponseHandler? errorResponseHandler)
    {
        ArgumentNullException.ThrowIfNull(requestAction);
        if (_limit != 0 && _requestTimestamps.Count >= _limit)
        {
            errorResponseHandler?.Invoke(new BlockedRequestErrorResponse(_blockedRequestErrorMessage));
            return false;
        }
        CountRequest();
        requestAction();
        return true;
    }

    public void CountRequest() => _requestTimestamps.Enqueue(Now);

    public void Tick()
    {
        while (_requestTimestamps.TryPeek(out var oldest) && Now - oldest > _interval) _requestTimestamps.Dequeue();
    }

    static void LogBlockedRequest(string method, string url, Map? headers) =>
        OrbLog.LogWarning(LogType.HttpClient, "[{0}] Request blocked: limit exceeded {1} {2}\nHEADERS: {3}",
            nameof(RequestRateLimitHttpClientProxy), method, LoggedText.Address(url), LoggedText.Headers(headers));
}
