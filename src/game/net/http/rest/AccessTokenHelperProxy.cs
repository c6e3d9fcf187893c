using System.Text.Json.Serialization;
using Orb.Framework.Core.Timers;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.RemoteConfig.Core;

namespace Orb.Framework.HttpClient.Rest;

public class AccessTokenResponseDto
{
    [JsonPropertyName("result")] public bool Result { get; set; } = true;
    [JsonPropertyName("error")] public string? Error { get; set; }
    [JsonPropertyName("accessToken")] public string? AccessToken { get; set; }

    /// <summary>In seconds.</summary>
    [JsonPropertyName("expireIn")] public long ExpireIn { get; set; }
}

/// <summary>Fetches access tokens for the <see cref="AccessTokenService"/>, in up to four attempts.</summary>
public class AccessTokenHelperProxy : RestProxy
{
    const int MaxTokenRequestAttempt = 3;
    const string RenewCacheKey = "accesstoken_force_renewcache";

    [Inject] readonly IAccessTokenService _accessTokenService = null!;
    [Inject(Optional = true)] readonly IRemoteConfigManager? _remoteConfigManager = null;
    int _tokenRequestAttempt;

    protected override string RootRoute => "";
    bool CouldRequestToken => _tokenRequestAttempt < MaxTokenRequestAttempt;

    protected override void OnInitialize() => SignalSubscriber.Subscribe<AccessTokenRequestSignal>(OnRequest);

    void OnRequest(AccessTokenRequestSignal signal) => Fetch();

    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();

    void Fetch()
    {
        var (asked, user) = (Now, _webAuthInfo.UserId);
        var parameters = new Dictionary<string, string?>
        { ["environment"] = "frontend", ["userId"] = user.ToString(), ["password"] = _webAuthInfo.Password };
        if (_remoteConfigManager?.Initialized.CurrentValue == true && _remoteConfigManager.GetValue(RenewCacheKey).BooleanValue)
            parameters["RENEWCACHE"] = "1";
        PostRequest<AccessTokenResponseDto>("accesstokens", parameters, null, answer =>
        {
            if (user != _webAuthInfo.UserId) Fetch(); // It is for a player who has left meanwhile.
            else if (string.IsNullOrEmpty(answer.AccessToken))
                OnFailed(new ErrorInfo(ErrorType.Api, answer.Error ?? "The answer has no access token."));
            else OnFetched(answer.AccessToken, answer.ExpireIn, asked);
        }, OnFailed);
    }

    void OnFetched(string token, long expireIn, long asked)
    {
        EngineConsole.Log($"Success token = *** expire in {expireIn}");
        var now = Now;
        _accessTokenService.SaveAccessToken(token, now - (now - asked) / 2 + expireIn * 1000);
        _tokenRequestAttempt = 0;
        var updated = SignalSender.GetSignal<AccessTokenUpdatedSignal>();
        (updated.AccessToken, updated.ExpireIn) = (token, expireIn);
        SignalSender.Send(updated);
        Answer(true, null);
    }

    void OnFailed(IErrorInfo error)
    {
        if (CouldRequestToken)
        {
            _tokenRequestAttempt++;
            Fetch();
            return;
        }
        _tokenRequestAttempt = 0;
        Answer(false, error);
    }

    void Answer(bool success, IErrorInfo? error)
    {
        var answer = SignalSender.GetSignal<AccessTokenResponseSignal>();
        (answer.Success, answer.ErrorInfo) = (success, error);
        SignalSender.Send(answer);
    }
}
