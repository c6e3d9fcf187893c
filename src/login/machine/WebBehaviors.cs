using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Url;
using Orb.Framework.Facebook;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.Login2.Providers;
using Orb.Framework.Login.Rest.Requests;
using Orb.Framework.Login.Rest.Response;
using Orb.Framework.Login2.Events;
using Orb.Framework.RemoteConfig.Core;
using Orb.Framework.UI.Dialog;
using Orb.Framework.UI.Dialog.Configuration;
using Orb.Framework.WindowSystem;

// From the start to the choice of a room: all that is settled over the web.
namespace Orb.Framework.Login.Login2.Behaviors;

public class InitializationStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly IFacebookProxy _facebookProxy = null!;
    [Inject] readonly ISignInDataProvider _signInDataProvider = null!;

    public override async void OnEntry()
    {
        SignalSender.SendEmpty<InitializationStateEntryEventSignal>();
        LoginModel.StaysOut = false;
        try
        {
            // Nobody is remembered here: nor should he be at Facebook.
            if (!_signInDataProvider.TryLoad(out _) && (_facebookProxy.IsInitialized || await _facebookProxy.Initialize()))
                _facebookProxy.Logout();
        }
        catch (Exception e) { OrbLog.LogException(e); }
        Fire(LoginTrigger.FetchRemoteConfig);
    }
}

public class FetchRemoteConfigStateBehavior : ConnectionStateBehavior
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    [Inject(Optional = true)] readonly IRemoteConfigManager? _remoteConfigManager = null;

    public override async void OnEntry()
    {
        OrbLog.Log(LoginLogType.State, LogLevel.Info, "Fetch remote config");
        if (_remoteConfigManager is not { } config) OrbLog.Log(LoginLogType.State, LogLevel.Info, "Remote Config is not configured, skip");
        else
        {
            await Try(config.ActivateAsync);
            if (await Try(Fetch)) await Try(config.ActivateAsync);

            async Task Fetch()
            {
                if (await config.FetchAsync() == LastFetchStatus.Failure) throw new IOException("Nothing could be fetched.");
            }
        }
        Fire(LoginTrigger.LoginWeb);
    }

    /// <summary>The sign-in goes on with what there is.</summary>
    static async Task<bool> Try(Func<Task> step)
    {
        try
        {
            await step().WaitAsync(patience);
            return true;
        }
        catch (Exception e)
        {
            OrbLog.LogError(LoginLogType.State, "Remote config: {0}", e);
            return false;
        }
    }
}

public class CheckForStoredLoginCredentialsStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly ISignInDataProvider _signInDataProvider = null!;
    [Inject] readonly WebAuthInfo _webAuthInfo = null!;
    [Inject] readonly ILoginManager _loginManager = null!;

    public override void OnEntry()
    {
        SignalSender.SendEmpty<CheckForStoredLoginCredentialsStateEntryEventSignal>();
        LoginModel.WebInfo = _signInDataProvider.TryLoad(out var stored) ? stored : null;
        if (stored == null || !_loginManager.IsCached)
        {
            OrbLog.Log(LoginLogType.LoginOrb, "No stored credentials found");
            Fire(LoginTrigger.WaitForLoginCredentials);
            return;
        }
        OrbLog.Log(LoginLogType.LoginOrb, "Using stored credentials for user " + stored.Username);
        _webAuthInfo.SetAuthData(stored.UserId, stored.Password, null);
        SignalSender.TellIdentified(stored.UserId, stored.Username);
        Fire(LoginTrigger.LoginWeb);
    }
}

public class LoginWebStateBehavior : ConnectionStateBehavior
{
    const short IncorrectOrbaltLoginInfoErrorCode = 3103, IncorrectAppleLoginInfoErrorCode = 3140;

    [Inject] readonly ISignInDataProvider _signInDataProvider = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;

    public override void OnEntry()
    {
        _signalSubscriber.Subscribe<LoginResponse>(OnLogin);
        var request = SignalSender.GetSignal<LoginOrbUserRequest>();
        (request.Login, request.Password) = (LoginModel.WebInfo?.Username, LoginModel.WebInfo?.Password);
        SignalSender.Send(request);
    }

    public override void OnExit() => _signalSubscriber.Unsubscribe<LoginResponse>(OnLogin);

    void OnLogin(LoginResponse response)
    {
        if (response.LoginOrbData.Result) Fire(LoginTrigger.GetRoomData);
        else if (response.ErrorInfo?.Code is IncorrectOrbaltLoginInfoErrorCode or IncorrectAppleLoginInfoErrorCode)
        {
            OrbLog.LogError(LoginLogType.State, "Incorrect login information. Signing out...");
            _signInDataProvider.ClearData();
            Fire(LoginTrigger.Initialize);
        }
        else
        {
            LoginModel.LoginFailedReason = new(WebLoginFailedReason.LoginFailedWebIsUnreachable);
            Fire(LoginTrigger.ConnectToGameServerFailed);
        }
    }
}

/// <summary>The player has the word; the manager goes on with his answer.</summary>
public class WaitForSignInStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly Container _container = null!;

    public override void OnEntry()
    {
        SignalSender.SendEmpty<WaitForSignInWebStateEventSignalEntry>();
        foreach (var provider in _container.All<ILoginProvider>()) provider.SetActivate(true);
    }

    public override void OnExit()
    {
        foreach (var provider in _container.All<ILoginProvider>()) provider.SetActivate(false);
    }
}

public class SaveLoginCredentialsStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly IPersistenceDataService _persistenceDataService = null!;
    [Inject] readonly WebAuthInfo _webAuthInfo = null!;
    [Inject] readonly ILoginManager _loginManager = null!;

    public override void OnEntry()
    {
        var info = LoginModel.WebInfo ??= new();
        (info.UserId, info.Password, info.AccessToken) = (_webAuthInfo.UserId, _webAuthInfo.Password, _webAuthInfo.AccessToken);
        _persistenceDataService.Save(info);
        _loginManager.IsCached = true;
        Fire(LoginTrigger.GetRoomData);
    }
}

public class QueryPlatformConfigStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly IConnectionConfig _connectionConfig = null!;
    [Inject] readonly PlatformConfigProxy _platformConfigProxy = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly IUrlHelper _urlHelper = null!;

    public override void OnEntry()
    {
        SignalSender.SendEmpty<QueryPlatformConfigStateEntryEventSignal>();
        Timer.Reset();
        if (_connectionConfig.IsSuggestedRoomHostOverridden)
        {
            TellStep<QueryPlatformConfigStateExitEventSignal>(true, duration: 0);
            Fire(LoginTrigger.QuerySuggestedRoom);
        }
        else _platformConfigProxy.RequestConfig(_connectionConfig.GameId, null, OnConfig, OnFailed);
    }

    void OnConfig(GameConfig config)
    {
        LoginModel.GameConfig = config;
        SetFeatures(config.FeatureStates);
        if (!Meets(Device.Current.Version, config.MinClientVersion))
        {
            DemandUpdate();
            return;
        }
        TellStep<QueryPlatformConfigStateExitEventSignal>(true);
        Fire(LoginTrigger.QuerySuggestedRoom);
    }

    void OnFailed(IErrorInfo error)
    {
        OrbLog.LogError(LoginLogType.State, "{0}", error);
        TellStep<QueryPlatformConfigStateExitEventSignal>(false, error.ToString());
        LoginModel.LoginFailedReason = new(WebLoginFailedReason.LoginFailedWebIsUnreachable);
        Fire(LoginTrigger.ConnectToWebFailed);
    }

    static void SetFeatures(FeatureStates? states)
    {
        var on = new Dictionary<Feature, bool> { [Feature.Inbox] = true };
        Set(Feature.Payments, states?.Payment);
        Set(Feature.Rename, states?.Rename);
        Set(Feature.FriendList, states?.FriendList);
        Set(Feature.RewardedVideo, states?.RewardedVideo);
        Set(Feature.Missions, states?.Missions);
        FeaturesConfig.Init(on, NonExistentFeatureHandling.Enabled);

        void Set(Feature feature, bool? state)
        {
            if (state is { } known) on[feature] = known;
        }
    }

    /// <summary>What can't be compared keeps nobody out.</summary>
    public static bool Meets(string version, string? minimum)
    {
        if (string.IsNullOrEmpty(minimum)) return true;
        if (Version.TryParse(version, out var mine) && Version.TryParse(minimum, out var least)) return mine >= least;
        OrbLog.LogError(LoginLogType.State, "Can't parse versions: version: '" + version + "' minVersion: '" + minimum + "'");
        return true;
    }

    /// <summary>Nobody gets past it.</summary>
    void DemandUpdate()
    {
        var dialog = _windowManager.Open<DialogController>(new DialogParameters().WithTitleKey("LB_LOGIN_UPDATE_TITLE")
            .WithMessageKey("LB_LOGIN_UPDATE_TEXT").WithLocalizedButton("LB_LOGIN_UPDATE")
            .WithCloseButtonActive(false).WithCloseOnClickOutside(false));
        dialog?.SetResultCallback(button =>
        {
            if (button != DialogButton.First) return;
            if (AppUpdateUrlResolver.Resolve() is { Length: > 0 } address) _urlHelper.OpenUrl(address);
            else OrbLog.LogWarning(LoginLogType.State, "app url is empty");
            MainThread.Post(DemandUpdate);
        });
    }
}

public class QuerySuggestedRoomStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly IConnectionConfig _connectionConfig = null!;

    public override void OnEntry()
    {
        Timer.Reset();
        SignalSender.SendEmpty<QuerySuggestedRoomStateEntryEventSignal>();
        _signalSubscriber.Subscribe<SuggestedRoomResponseSignal>(OnSuggested);
        if (_connectionConfig.IsSuggestedRoomOverridden)
        {
            TellStep<QuerySuggestedRoomStateExitEventSignal>(true, duration: 0);
            Fire(LoginTrigger.ConnectToGameServer);
        }
        else SignalSender.SendEmpty<SuggestedRoomRequestSignal>();
    }

    public override void OnExit() => _signalSubscriber.Unsubscribe<SuggestedRoomResponseSignal>(OnSuggested);

    void OnSuggested(SuggestedRoomResponseSignal response)
    {
        TellStep<QuerySuggestedRoomStateExitEventSignal>(response.Success, response.ErrorInfo?.ToString());
        LoginModel.SuggestedRoom = response.Success ? response.Port ?? 0 : 0;
        if (response.Success)
        {
            Fire(LoginTrigger.ConnectToGameServer);
            return;
        }
        OrbLog.LogError(LoginLogType.General, "Query suggested room error: " + response.ErrorInfo);
        LoginModel.LoginFailedReason = new(WebLoginFailedReason.LoginFailedAccessTokenExpired);
        Fire(LoginTrigger.ConnectToWebFailed);
    }
}
