using Orb.Bingo.Login;
using Orb.Common.Build;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Modifiers;
using Orb.Framework.Localization.Core;
using Map = System.Collections.Generic.IDictionary<string, string?>;

namespace Orb.Bingo.Http;

public enum LogType { Http = 0 }

/// <summary>The server has sent all its settings.</summary>
public class EndParamsSync : EmptyMessageSync;

public class SEndParamsSyncHandler() : EmptySyncHandler<EndParamsSync>(Protocol.S_END_PARAMS);

/// <summary>The game server has let the player in.</summary>
public class LoginOkSync : Message, IMessageSync
{
    public int UserId;
    public string? Login;
}

[HandlesFirst]
public class SLoginOkSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
{
    protected override void Fill(LoginOkSync to, SLoginOK from) => (to.UserId, to.Login) = (from.uid, from.name);
}

/// <summary>Keeps the web services' address and the player's credentials as the game server gives them.</summary>
public class HttpManager
{
    readonly IRestConfig _restConfig;
    readonly ILoginManager _loginManager;
    readonly HttpConfig _httpConfig;
    readonly WebAuthInfo _webAuthInfo;

    public HttpManager(IRestConfig restConfig, ILoginManager loginManager, HttpConfig httpConfig, WebAuthInfo webAuthInfo,
        IMessageSubscriber messages, ISignalSubscriber signals)
    {
        _restConfig = restConfig;
        _loginManager = loginManager;
        _httpConfig = httpConfig;
        _webAuthInfo = webAuthInfo;
        messages.Subscribe<EndParamsSync>(ProcessEndParamsMessage);
        messages.Subscribe<LoginOkSync>(ProcessLoginOkMessage);
        signals.Subscribe<LogoutSignal>(LogoutAction);
    }

    void ProcessEndParamsMessage(EndParamsSync message)
    {
        OrbLog.Log(LogType.Http, "Api url is now {0}", _httpConfig.OrbaltApiUrl);
        _restConfig.Host = new Uri(_httpConfig.OrbaltApiUrl);
    }

    void ProcessLoginOkMessage(LoginOkSync message)
        => _webAuthInfo.SetAuthData(message.UserId, _loginManager.PasswordEncrypted, _webAuthInfo.AccessToken);

    void LogoutAction(LogoutSignal signal) => _webAuthInfo.AccessToken = "";
}

/// <summary>Web services know the client by its release.</summary>
public class RestHeadersModifier(ILocalizationManager _localizationManager) : IRestHeadersModifier
{
    public void ModifyHeaders(Map headers)
    {
        if (Env.IsWeb)
        {
            headers["Orb-Context-Device-Language"] = _localizationManager.CurrentCulture?.TwoLetterISOLanguageName;
            headers["Orb-Context-Device"] = "desktop";
            headers["Orb-Context-Device-Type"] = "browser";
        }
        headers["Orb-Context-ClientVersion"] = BuildConfig.ReleaseInfo;
    }
}

/// <summary>Start and lobby need more requests than the usual limit.</summary>
public class RequestRateLimitHttpClient : RequestRateLimitHttpClientProxy
{
    public RequestRateLimitHttpClient(IHttpClient httpClient) : base(httpClient) => Limit = 360;
}
