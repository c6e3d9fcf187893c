using Orb.Framework.HttpClient.Rest.Services;
using Map = System.Collections.Generic.IDictionary<string, string?>;

namespace Orb.Framework.HttpClient.Rest;

/// <summary>
/// Base of the proxies that speak for the signed-in player. Their calls carry his access token; when a call fails because of the
/// token, it is renewed and the call repeated, once.
/// </summary>
public abstract class AccessTokenProxy : RestProxy
{
    const int TokenInvalidCode = 401, AccessTokenInvalidCode = 1000, AccessTokenNoAccessCode = 1001;
    const string TokenHeader = "Orb-Context-Authentication-Token", TokenParameter = "accessToken";

    [Inject] readonly IAccessTokenService _accessTokenService = null!;

    protected WebAuthInfo WebAuthInfo => _webAuthInfo;
    protected override string RootRoute => "";

    protected override void AddHeaders(ref Map? headers)
    {
        base.AddHeaders(ref headers);
        headers![TokenHeader] = WebAuthInfo.AccessToken;
    }

    protected void GetRequestWithToken(string path, Map? parameters, Map? headers, Action? success, Action<IErrorInfo>? failure) =>
        RequestWithToken(fail => GetRequest(path, parameters, headers, success, fail), parameters, failure);

    protected void GetRequestWithToken<TResponse>(string path, Map? parameters, Map? headers, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        RequestWithToken(fail => GetRequest(path, parameters, headers, success, fail), parameters, failure);

    protected void PostRequestWithToken(string path, Map? parameters, Map? headers, Action? success, Action<IErrorInfo>? failure) =>
        RequestWithToken(fail => PostRequest(path, parameters, headers, success, fail), parameters, failure);

    protected void PostRequestWithToken<TResponse>(string path, Map? parameters, Map? headers, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        RequestWithToken(fail => PostRequest(path, parameters, headers, success, fail), parameters, failure);

    protected void PostRequestWithToken(List<FormPart> parameters, Map? headers, string path, Action? success, Action<IErrorInfo>? failure)
        =>
            RequestWithToken(fail => PostRequest(path, parameters, headers, success, fail), parameters, failure);

    protected void PostRequestWithToken<TResponse>(List<FormPart> parameters, Map? headers, string path, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        RequestWithToken(fail => PostRequest(path, parameters, headers, success, fail), parameters, failure);

    protected void PutRequestWithToken<TResponse>(string path, Map? parameters, Map? headers, Action<TResponse>? success,
        Action<IErrorInfo>? failure) =>
        RequestWithToken(fail => PutRequest(path, parameters, headers, success, fail), parameters, failure);

    protected void DeleteRequestWithToken(string path, Map? parameters, Map? headers, Action? success, Action<IErrorInfo>? failure) =>
        RequestWithToken(fail => DeleteRequest(path, parameters, headers, success, fail), parameters, failure);

    protected void DeleteRequestWithToken<TResponse>(string path, Map? parameters, Map? headers, Action<TResponse?>? success,
        Action<IErrorInfo>? failure) =>
        RequestWithToken(fail => DeleteRequest(path, parameters, headers, success, fail), parameters, failure);

    /// <summary>An answer that can't be read is often the page of a gate that wants a token.</summary>
    protected static bool IsTokenError(IErrorInfo error) =>
        error.Type == ErrorType.Data || error.HttpStatusCode == TokenInvalidCode
        || error.Code is AccessTokenInvalidCode or AccessTokenNoAccessCode;

    /// <param name="request">Sends the call; it is told whom to tell of a failure.</param>
    async void RequestWithToken(Action<Action<IErrorInfo>?> request, object? parameters, Action<IErrorInfo>? failure)
    {
        // Without a token the call goes out all the same: some services don't ask for one.
        await _accessTokenService.RequestAccessToken(force: false);
        var sent = WebAuthInfo.AccessToken;
        request(async error =>
        {
            // Another call may have fetched a new token meanwhile.
            if (!IsTokenError(error) || sent == WebAuthInfo.AccessToken && !await _accessTokenService.RequestAccessToken(force: true))
            {
                failure?.Invoke(error);
                return;
            }
            if (parameters is Map map) map[TokenParameter] = WebAuthInfo.AccessToken;
            else if (parameters is List<FormPart> sections) sections.Add(new FormPart(TokenParameter, WebAuthInfo.AccessToken));
            request(failure);
        });
    }
}
