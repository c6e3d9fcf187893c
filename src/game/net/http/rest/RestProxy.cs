using System.Text;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient.Rest.Modifiers;
using Orb.Framework.HttpClient.Serialization;
using Map = System.Collections.Generic.IDictionary<string, string?>;

namespace Orb.Framework.HttpClient.Rest;

public interface IRestProxy : IInitializable, IDisposable;

/// <summary>
/// Base of everything that calls the operator's web services. A feature derives its own proxy, which listens for the feature's
/// requests and sends answers as signals. Each call ends in one of its two callbacks; an answer that can't be read counts as failed.
/// </summary>
public abstract class RestProxy : IRestProxy
{
    [Inject] readonly IHttpClient _httpClient = null!;
    [Inject] readonly IRestConfig _restConfig = null!;
    [Inject] readonly ISerializer _serializer = null!;
    [Inject] readonly ISessionInfo _sessionInfo = null!;
    [Inject] protected readonly ISignalSender SignalSender = null!;
    [Inject] protected readonly ISignalSubscriber SignalSubscriber = null!;
    [Inject(Optional = true)] protected readonly IRestHeadersModifier? RestHeadersModifier;
    [Inject] protected readonly WebAuthInfo _webAuthInfo = null!;

    public virtual void Initialize() => OnInitialize();
    public virtual void Dispose()
    {
        OnDispose();
        SignalSubscriber.UnsubscribeAll(this);
    }

    /// <summary>What stands between the host and the path of each call; may be empty.</summary>
    protected abstract string RootRoute { get; }
    protected virtual void OnInitialize() { }
    protected virtual void OnDispose() { }

    protected Uri Url => Helpers.Combine(_restConfig.Host, RootRoute);
    protected virtual Uri GetUrl(string path) => Helpers.Combine(Url, path);
    protected virtual TResponse GetResponse<TResponse>(string? text)
        => _serializer.Deserialize<TResponse>(text ?? throw new ArgumentNullException(nameof(text)));
    protected virtual void AddHeaders(ref Map? headers)
        => headers = ContextHeaders.Add(headers, _webAuthInfo, _sessionInfo, RestHeadersModifier);

    // ---- calls; the plain ones don't look at the answer

    protected void GetRequest(string path, Map? parameters, Map? headers, Action? success, Action<IErrorInfo>? failure) =>
        Send(plainGet, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Get(uri, parameters, all, ok, fail), success,
            failure);

    protected void GetRequest<TResponse>(string path, Map? parameters, Map? headers, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        Send(get, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Get(uri, parameters, all, ok, fail), success, failure);

    protected void PostRequest(string path, Map? parameters, Map? headers, Action? success, Action<IErrorInfo>? failure) =>
        Send(plainPost, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Post(uri, parameters, all, ok, fail), success,
            failure);

    protected void PostRequest<TResponse>(string path, Map? parameters, Map? headers, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        Send(post, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Post(uri, parameters, all, ok, fail), success, failure);

    protected void PostRequest(string path, List<FormPart> parameters, Map? headers, Action? success, Action<IErrorInfo>? failure) =>
        Send(plainPost, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Post(uri, parameters, all, ok, fail), success,
            failure);

    protected void PostRequest<TResponse>(string path, List<FormPart> parameters, Map? headers, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        Send(post, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Post(uri, parameters, all, ok, fail), success, failure);

    protected void PutRequest<TResponse>(string path, Map? parameters, Map? headers, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        Send(put, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Put(uri, parameters, all, ok, fail), success, failure);

    protected void PutRequest<TResponse>(string path, string data, Map? headers, Action<TResponse>? success, Action<IErrorInfo>? failure) =>
        Send(put, path, data, headers, (uri, all, ok, fail) => _httpClient.Put(uri, data, all, ok, fail), success, failure);

    protected void PutRequest<TResponse>(string path, byte[] data, Map? headers, Action<TResponse>? success, Action<IErrorInfo>? failure) =>
        Send(put, path, data, headers, (uri, all, ok, fail) => _httpClient.Put(uri, data, all, ok, fail), success, failure);

    protected void DeleteRequest(string path, Map? parameters, Map? headers, Action? success, Action<IErrorInfo>? failure) =>
        Send(plainDelete, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Delete(uri, parameters, all, ok, fail), success,
            failure);

    /// <summary>An answer without any text succeeds without a result.</summary>
    protected void DeleteRequest<TResponse>(string path, Map? parameters, Map? headers, Action<TResponse?>? success,
        Action<IErrorInfo>? failure) =>
        Send(delete, path, parameters, headers, (uri, all, ok, fail) => _httpClient.Delete(uri, parameters, all, ok, fail), success,
            failure);

    // ---- what all calls share

    /// <summary>What the log says about a kind of call: {0} is the address, {1} what was sent, what came, or what went wrong.</summary>
    sealed record Lines(string Request, string Success, string Failure);

    static readonly Lines
        plainGet = new("GET request {0} \n{1}", "GET response({0}) success", "GET response({0}) failed"),
        plainPost = new("POST request {0} \n{1}", "POST response({0}) success", "POST response({0}) failed, result : {1}"),
        plainDelete = new("DELETE request {0}", "DELETE response({0}) success, result : {1}", "DELETE response({0}) failed, error : {1}"),
        get = new("GET request {0} \n{1}", "GET response({0}) success, result : {1}", "GET response({0}) failed, error : {1}"),
        post = new("POST request {0} \n{1}", "POST response({0}) success, result : {1}", "POST response({0}) failed, error : {1}"),
        put = new("PUT request {0} {1}", "PUT response({0}) success, result : {1}", "PUT response({0}) failed, error : {1}"),
        delete = new("DELETE request {0}", "Delete response({0}) success, result : {1}", "DELETE response({0}) failed, error : {1}");

    delegate void Start(Uri uri, Map? headers, SuccessfulResponseHandler success, ErrorResponseHandler failure);

    void Send(Lines lines, string path, object? data, Map? headers, Start start, Action? success, Action<IErrorInfo>? failure) =>
        Send(lines, path, data, headers, start, _ => true, _ => success?.Invoke(), failure);

    void Send<TResponse>(Lines lines, string path, object? data, Map? headers, Start start, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        Send(lines, path, data, headers, start,
            // What nobody reads may be empty.
            text => string.IsNullOrEmpty(text) && (lines == delete || typeof(TResponse) == typeof(object))
                ? default!
                : GetResponse<TResponse>(text), success, failure);

    void Send<TResponse>(Lines lines, string path, object? data, Map? headers, Start start, Func<string?, TResponse> read,
        Action<TResponse>? success, Action<IErrorInfo>? failure)
    {
        var uri = GetUrl(path);
        AddHeaders(ref headers);
        Log(LogType.RestRequests, lines.Request, uri, () => ParametersToString(data, headers));
        start(uri, headers, response =>
        {
            TResponse result;
            try
            {
                Log(LogType.RestResponses, lines.Success, uri,
                    () => lines == delete || lines == plainDelete ? LoggedText.Body(response.GetText() ?? "") : response);
                result = read(response.GetText());
            }
            catch (Exception e)
            {
                Fail(new ErrorInfo(ErrorType.Data, e.ToString()));
                return;
            }
            success?.Invoke(result);
        }, response => Fail(GetErrorInfo(response)));

        void Fail(ErrorInfo error)
        {
            Log(LogType.RestResponses, lines.Failure, uri, () => error.Message);
            failure?.Invoke(error);
        }
    }

    static void Log(LogType type, string format, Uri uri, Func<object?> detail)
    {
        if (OrbLog.IsLogIncluded(type, LogLevel.Debug))
            OrbLog.Log(type, format, LoggedText.Address(uri.AbsoluteUri), format.Contains("{1}") ? detail() : null);
    }

    static object ParametersToString(object? data, Map? headers)
    {
        if (data is string body) return LoggedText.Body(body);
        if (data is byte[]) return data;
        var text = new StringBuilder();
        Helpers.AppendDictionaryToLog(text, headers, "Headers");
        if (data is List<FormPart> sections) Helpers.AppendMFSToLog(text, sections, "Parameters");
        else Helpers.AppendDictionaryToLog(text, (Map?)data, "Parameters");
        return text;
    }

    // ---- errors

    /// <summary>The server's own explanation, if there is one, else how the request ended.</summary>
    protected ErrorInfo GetErrorInfo(IErrorResponse response)
    {
        var error = new ErrorInfo(response.IsHttpError ? ErrorType.Http : response.IsNetworkError ? ErrorType.Network : ErrorType.Unknown,
            0, response.Error, response.StatusCode);
        var text = response.GetText();
        if (string.IsNullOrWhiteSpace(text)) return error;
        try
        {
            if (Read<ApiErrorResponse>().Data is { } data)
                return error with { Type = ErrorType.Api, Code = data.Code, Message = data.Message };
            return error with { Type = ErrorType.Api, Message = Read<ApiErrorResponseDeprecated>().Error };
        }
        catch (Exception e)
        {
            OrbLog.LogError(LogType.RestClient, "API error info deserialization failed: {0}", e);
            return error;
        }

        T Read<T>() => _serializer.Deserialize<T>(text) ?? throw new FormatException("The answer is empty.");
    }
}
