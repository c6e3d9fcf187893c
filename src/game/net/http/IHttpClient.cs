using Fail = Orb.Framework.HttpClient.ErrorResponseHandler;
using Map = System.Collections.Generic.IDictionary<string, string?>;
using Ok = Orb.Framework.HttpClient.SuccessfulResponseHandler;

namespace Orb.Framework.HttpClient;

public enum LogType { HttpClient = 0, RestClient = 1, RestRequests = 2, RestResponses = 3 }

public interface IResponse
{
    long StatusCode { get; }
    IReadOnlyDictionary<string, string>? GetResponseHeaders();
    string? GetText();
    byte[]? GetData();
}

public interface ISuccessfulResponse : IResponse;

public interface IErrorResponse : IResponse
{
    /// <summary>The server answered with an error status.</summary>
    bool IsHttpError { get; }

    /// <summary>No answer came.</summary>
    bool IsNetworkError { get; }
    string? Error { get; }
}

public delegate void SuccessfulResponseHandler(ISuccessfulResponse response);

public delegate void ErrorResponseHandler(IErrorResponse response);

/// <summary>
/// Starts web requests. One of the two callbacks follows on the main thread: the second for every status from 400 on and when
/// no answer comes. Parameters and headers without a value are not sent.
/// </summary>
public interface IHttpClient
{
    /// <summary>The parameters replace what the address has as its query.</summary>
    void Get(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error);
    void Get(string uri, Map? parameters, Map? headers, Ok? success, Fail? error);

    /// <summary>Sends the fields of a form.</summary>
    void Post(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error);
    void Post(string uri, Map? parameters, Map? headers, Ok? success, Fail? error);

    /// <summary>Sends texts and files.</summary>
    void Post(Uri uri, List<FormPart> parameters, Map? headers, Ok? success, Fail? error);
    void Post(string uri, List<FormPart> parameters, Map? headers, Ok? success, Fail? error);

    void Put(Uri uri, string data, Map? headers, Ok? success, Fail? error);
    void Put(string uri, string data, Map? headers, Ok? success, Fail? error);
    void Put(Uri uri, byte[] data, Map? headers, Ok? success, Fail? error);

    /// <summary>Sends the fields of a form.</summary>
    void Put(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error);
    void Put(string uri, byte[] data, Map? headers, Ok? success, Fail? error);

    void Delete(Uri uri, Map? parameters, Map? headers, Ok? success, Fail? error);
    void Delete(string uri, Map? parameters, Map? headers, Ok? success, Fail? error);
}
