using System.Text.Json;
using System.Text.RegularExpressions;
using System.Text;
using Fail = Orb.Framework.HttpClient.ErrorResponseHandler;
using Map = System.Collections.Generic.IDictionary<string, string?>;
using Ok = Orb.Framework.HttpClient.SuccessfulResponseHandler;

namespace Orb.Framework.HttpClient.EngineWebRequestHttpClient;

public abstract class Response(WebResponse _request) : IResponse
{
    public long StatusCode => _request.Status;
    public IReadOnlyDictionary<string, string> GetResponseHeaders() => _request.Headers;
    public string GetText() => _request.Text;
    public byte[] GetData() => _request.Data;

    /// <summary>For the log: without the body.</summary>
    public override string ToString() => JsonSerializer.Serialize(this, GetType());
}

public class SuccessfulResponse(WebResponse request) : Response(request), ISuccessfulResponse;

public class ErrorResponse(WebResponse request) : Response(request), IErrorResponse
{
    public bool IsHttpError { get; } = request.Outcome == WebOutcome.ProtocolError;
    public bool IsNetworkError { get; } = request.Outcome != WebOutcome.ProtocolError;
    public string Error { get; } = request.Error;
}

/// <summary>Sends each request at once. When the game ends, so do the callbacks.</summary>
public partial class EngineWebRequestHttpClient : IHttpClient, IDisposable
{
    /// <summary>Seconds for what is only asked. The player may be looking at a wait.</summary>
    const double Patience = 30;

    bool disposed;

    public void Get(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error)
    {
        var request = WebRequest.Get(AppendQueryString(uri, parameters).AbsoluteUri);
        request.Timeout = Patience;
        Send(request, headers, success, error);
    }

    public void Delete(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error) =>
        Send(WebRequest.Delete(AppendQueryString(uri, parameters).AbsoluteUri), headers, success, error);

    public void Post(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error) =>
        Send(WebRequest.Post(uri.AbsoluteUri, parameters is { Count: > 0 } ? Present(parameters) : null), headers, success, error);

    public void Post(Uri uri, List<FormPart> parameters, Map? headers, Ok? success, Fail? error) =>
        Send(WebRequest.Post(uri.AbsoluteUri, parameters), headers, success, error);

    public void Put(Uri uri, string data, Map? headers, Ok? success, Fail? error) =>
        Send(WebRequest.Put(uri.AbsoluteUri, data), headers, success, error);

    public void Put(Uri uri, byte[] data, Map? headers, Ok? success, Fail? error) =>
        Send(WebRequest.Put(uri.AbsoluteUri, data), headers, success, error);

    public void Put(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error)
    {
        var request = WebRequest.Put(uri.AbsoluteUri, SerializeSimpleFormSafe(parameters));
        request.Headers["Content-Type"] = "application/x-www-form-urlencoded";
        Send(request, headers, success, error);
    }

    public void Get(string uri, Map? parameters, Map? headers, Ok? success, Fail? error)
        => Get(new Uri(uri), parameters, headers, success, error);
    public void Post(string uri, Map? parameters, Map? headers, Ok? success, Fail? error)
        => Post(new Uri(uri), parameters, headers, success, error);
    public void Post(string uri, List<FormPart> parameters, Map? headers, Ok? success, Fail? error)
        => Post(new Uri(uri), parameters, headers, success, error);
    public void Put(string uri, string data, Map? headers, Ok? success, Fail? error) => Put(new Uri(uri), data, headers, success, error);
    public void Put(string uri, byte[] data, Map? headers, Ok? success, Fail? error) => Put(new Uri(uri), data, headers, success, error);
    public void Delete(string uri, Map? parameters, Map? headers, Ok? success, Fail? error)
        => Delete(new Uri(uri), parameters, headers, success, error);

    public void Dispose() => disposed = true;

    void Send(WebRequest request, Map? headers, Ok? success, Fail? error)
    {
        request.SetHeaders(headers);
        request.Send(response =>
        {
            if (!disposed) HandleResponse(request, response, success, error);
        });
    }

    // ---- parameters

    public static Uri AppendQueryString(Uri uri, Map? parameters)
    {
        try
        {
            return SerializeSimpleFormSafe(parameters) is { Length: > 0 } query ? new Uri(uri, "?" + Encoding.UTF8.GetString(query)) : uri;
        }
        catch (Exception e)
        {
            OrbLog.LogError(LogType.HttpClient, e);
            return uri;
        }
    }

    public static byte[] SerializeSimpleFormSafe(Map? parameters) =>
        Encoding.UTF8.GetBytes(string.Join('&',
            Present(parameters).Select(p => Uri.EscapeDataString(p.Key) + "=" + Uri.EscapeDataString(p.Value))));

    static IEnumerable<KeyValuePair<string, string>> Present(Map? parameters)
        => parameters?.Where(p => p.Value != null).Select(p => new KeyValuePair<string, string>(p.Key, p.Value!)) ?? [];

    // ---- responses

    [GeneratedRegex(@"^text/[-\w.]+|^application/json|^application/javascript|^application/xml", RegexOptions.IgnoreCase)]
    private static partial Regex TextContentMimeTypePattern();

    public static void HandleResponse(WebRequest request, WebResponse response, Ok? success, Fail? error)
    {
        Log(request, response);
        if (response.Success) success?.Invoke(new SuccessfulResponse(response));
        else error?.Invoke(new ErrorResponse(response));
    }

    static void Log(WebRequest request, WebResponse response)
    {
        if (!OrbLog.IsLogIncluded(LogType.HttpClient, LogLevel.Debug)) return;
        var isText = response.Headers.TryGetValue("content-type", out var type) && TextContentMimeTypePattern().IsMatch(type);
        OrbLog.Log(LogType.HttpClient, "[HTTP RESPONSE] {0} {1} {2}\nBODY DATA SIZE: {3} B\nTEXT: {4}\nHEADERS: {5}", request.Method,
            response.Status, LoggedText.Address(request.Address),
            response.Data.Length, isText ? LoggedText.Body(response.Text) : "<HIDDEN for this content-type>",
            LoggedText.Headers(response.Headers));
    }
}

public static class EngineWebRequestExtensions
{
    public static void SetHeaders(this WebRequest request, Map? headers)
    {
        foreach (var (name, value) in headers ?? new Dictionary<string, string?>())
            if (string.IsNullOrEmpty(name) || string.IsNullOrEmpty(value))
                OrbLog.LogWarning(LogType.HttpClient, "Header name and/or value is null or empty: '{0}':'{1}'", name,
                    Secrets.Hide(name, value));
            else request.Headers[name] = value;
    }
}
