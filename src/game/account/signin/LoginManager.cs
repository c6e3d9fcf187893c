using System.Collections;
using System.Globalization;
using System.Runtime.InteropServices;
using Orb.Bingo.Advertisement;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Layout;
using Orb.Bingo.Network;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Build;
using Orb.Common.Client;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Client.data.tracking;
using Orb.Common.Facebook;
using Orb.Common.Guest;
using Orb.Framework.Clearable.Signals;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.Users.SigningUpWithEmail;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Login;

public enum LogType { Login = 0, Logout = 1, NioClient = 2 }

public class LoginManager : ILoginManager, IDisposable
{
    const string FORCED_SERVER = "FORCED_SERVER", Unknown = "unknown";

    readonly IMessageSubscriber _messageSubscriber;
    readonly ISignalSubscriber _signalSubscriber;
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ISessionInfo _sessionInfo = null!;
    [Inject] readonly LoginConfig _loginConfig = null!;
    [Inject] readonly LoginUserConfig _loginUserConfig = null!;
    [Inject] readonly NetworkConfig _networkConfig = null!;
    [Inject] readonly InGameComConfig _inGameComConfig = null!;
    [Inject] readonly Lazy<IFacebookManager> _facebookManager = null!;
    [Inject] readonly Lazy<IAdvertisementManager> _advertisementManager = null!;
    [Inject] readonly Lazy<ILayoutManager> _layoutManager = null!;
    [Inject] readonly Lazy<NetworkMonitor> _networkMonitor = null!;
    [Inject] readonly Lazy<ICurrentUserMembershipManager> _membership = null!;

    public LoginManager(IMessageSubscriber messageSubscriber, ISignalSubscriber signalSubscriber)
    {
        (_messageSubscriber, _signalSubscriber) = (messageSubscriber, signalSubscriber);
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        _messageSubscriber.Subscribe<SQueryLoginSync>(OnQueryLogin);
        _messageSubscriber.Subscribe<SLoginOkSync>(OnLoginOk);
        _messageSubscriber.Subscribe<IngameLoginResultSync>(OnIngameLogin);
        _messageSubscriber.Subscribe<SGuestRegisterResultSync>(OnGuestRegister);
        _signalSubscriber.Subscribe<EncryptedPasswordUpdatedSignal>(OnEncryptedPasswordUpdated);
    }

    public string PasswordEncrypted { get; set; } = "";
    public bool SessionLogouted { get; set; }
    public string? ContextId { get; set; }
    public bool ShowLoginDialog { get; set; }
    public bool ShowLoginFailedNameInUse { get; set; }
    public bool WaitingForLoginAnswer { get; set; }

    static Orb.Common.Client.Client Client => Env.GetClient();
    string Text(string key) => _localizationManager.GetTextValue(key);

    public void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        _signalSubscriber.UnsubscribeAll(this);
    }

    // ---- signing in

    public void Login(bool reloading)
    {
        if (WaitingForLoginAnswer) return;
        if (string.IsNullOrEmpty(_currentUserManager.Name))
        {
            OrbLog.LogWarning(LogType.Login, "Can't send login message, current user name is empty");
            return;
        }
        OrbLog.LogWarning(LogType.Login, "Sending the login message; the credential is {0}",
            string.IsNullOrEmpty(PasswordEncrypted) ? "empty" : "there");
        var message = _messageNotifySender.GetMessage<CLoginNotify>();
        AddPlayer(message);
        AddReason(message, reloading);
        AddDevice(message);
        OrbLog.Log(LogType.Login, LogLevel.Info, "[GetLoginMsg] Check advertisement Id : {0}", message.AdvertisementId);
        OrbLog.Log(LogType.Login, LogLevel.Info, "[GetLoginMsg] idfv : {0}", message.Idfv);
        WaitingForLoginAnswer = true;
        _messageNotifySender.Send(message);
    }

    void AddPlayer(CLoginNotify m)
    {
        (m.User, m.Password, m.GameId, m.ContextID) = (_currentUserManager.Name, PasswordEncrypted, Protocol.GAME_ID_BINGO, ContextId);
        (m.IngamecomParam, m.IngamecomPostfix) = (_inGameComConfig.GetIngamecomParamForLogin(), _inGameComConfig.InGameComUrlPostfix);
        Env.Put("INGAMECOM_GIFT_PARAM", "");
        if (Env.IsWeb)
        {
            m.IngamecomPublishInfo = _loginConfig.PublishInfo;
            return;
        }
        var facebook = _facebookManager.Value;
        m.GiftToken = facebook.AppLinkGiftToken;
        if (facebook.IsLoggedIn) m.IngamecomPublishInfo = $$"""{"accessToken": "{{facebook.UserAccessToken}}", "network" : "facebook"}""";
    }

    void AddReason(CLoginNotify m, bool reloading) => (m.LoginInitiator, m.Force, m.RoomSwitch) =
        !reloading ? ("initialLoad", Env.IsWeb || _networkConfig.EnableSeamlessPlayIngameReconnect, false)
        : _networkMonitor.Value.SessionIsReconnectingAfterDisconnection || SessionLogouted ? ("reconnect", true, false)
        : ("roomSwitch", true, true);

    void AddDevice(CLoginNotify m)
    {
        var device = Device.Current;
        (m.ClientVersion, m.JavaVendor, m.JavaVersion) =
            (BuildConfig.ReleaseInfo, "Orb", typeof(World).Assembly.GetName().Version?.ToString(3));
        (m.OsName, m.OsVersion, m.Browser) = (RuntimeInformation.OSDescription, Unknown, Unknown);
        (m.ScreenSize, m.ClientDeviceType) = (string.Create(CultureInfo.InvariantCulture, $"{device.Width}x{device.Height}"),
            (int)_layoutManager.Value.DeviceSystem);
        (m.AdvertisementId, m.Idfv, m.AppletInstanceFingerprint) =
            (_advertisementManager.Value.AdvertisementId, Installation.Id, Tracker.GetFingerprint());
        (m.Platform, m.Language, m.AwsmaSessionId) =
            (Env.GetString("GAME_PLATFORM"), Env.GetString("GAME_LANGUAGE"), _sessionInfo.SessionId);
    }

    /// <summary>The server asks who is there.</summary>
    void OnQueryLogin(SQueryLoginSync message)
    {
        // What was asked on a connection that is lost gets no answer any more.
        WaitingForLoginAnswer = false;
        switch (Client.StateId)
        {
            // A web page has brought the settings already.
            case Protocol.STATE_LOADING or Protocol.STATE_RELOADING when Env.IsWeb:
                Login(reloading: Client.StateId == Protocol.STATE_RELOADING);
                if (Client.StateId == Protocol.STATE_LOADING) Client.SetLoadingStatus(Text("LB_WAITING_FOR_LOGGING_IN"));
                break;
            case Protocol.STATE_RELOADING when ShowLoginDialog:
                // The settings went with the last player. The sign-in screen follows them.
                Client.SetState(Protocol.STATE_LOADING);
                // A loss on the way here is over, and nobody at that screen waits for more.
                _networkMonitor.Value.StopReconnecting();
                goto case Protocol.STATE_LOADING;
            case Protocol.STATE_LOADING:
                SessionLogouted = true;
                Client.QueryParams(forceLightMode: false);
                break;
            case Protocol.STATE_RELOADING:
                if (!CheckNameInUse()) Login(reloading: true);
                break;
            default:
                if (CheckShowLoginDialog())
                {
                    LoginScreen.ShowScreen(ScreenMode.SignIn);
                    break;
                }
                Client.SetLoadingStatus("Receiving data...");
                Login(reloading: true);
                Client.SetLoadingStatus("Logging in...");
                break;
        }
    }

    void OnLoginOk(SLoginOkSync message)
    {
        SessionLogouted = WaitingForLoginAnswer = false;
        if (Client.StateId != Protocol.STATE_RELOADING) return;
        Client.SetLoadingStatus(Text("LB_CREATING_APPLICATION"));
        Client.SetLoadingStatus(Text("LB_RECEIVING_ROOM_INFO"));
    }

    void OnLoaded(SLoadedSync message)
    {
        if (!message.Reconnection && !message.IsReloading) Env.StartCoroutine(CountLaunch());
    }

    IEnumerator CountLaunch()
    {
        yield return null;
        var launches = ++_loginUserConfig.AppLaunchCount.Value;
        var signal = _signalSender.GetSignal<LoginLoadingEndSignal>();
        signal.FirstTime = launches == 1;
        _signalSender.Send(signal);
    }

    // ---- another session of the same name

    public bool CheckNameInUse()
    {
        if (!ShowLoginFailedNameInUse) return false;
        var message = _messageNotifySender.GetMessage<ForceLogoutNotify>();
        (message.User, message.Password) = (_currentUserManager.Name, PasswordEncrypted);
        _messageNotifySender.Send(message);
        ShowLoginFailedNameInUse = false;
        Env.StartCoroutine(WaitForForceLogout());
        return true;
    }

    IEnumerator WaitForForceLogout()
    {
        OrbLog.Log(LogType.Login, LogLevel.Info, "Waiting for force logout...");
        Client.SetLoadingStatus(Text("LB_TRYING_TO_FORCE_LOGIN"));
        yield return Wait.Seconds(_loginConfig.ForceLoginTimeout);
        Login(reloading: false);
        _windowManager.CloseWindows(WindowLayer.System);
    }

    // ---- signing out

    public void Logout()
    {
        var reconnecting = Env.IsReconnecting();
        OrbLog.LogWarning(LogType.Logout, "Logging out: " + reconnecting);
        if (reconnecting) return;
        _windowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = Text("LB_GAME_LOGOUT_WARNING_TITLE"),
            Content = Text(_membership.Value.CurrentUserMembership.HasFlag(Flags.Guest)
                ? "LB_GAME_LOGOUT_WARNING_CONTENT"
                : "LB_GAME_LOGOUT_CONTENT"),
            Buttons =
            [
                new() { Label = Text("LB_YES"), Color = ConfirmationButtonColor.Red, Action = SendLogoutSignal },
                new() { Label = Text("LB_NO"), Color = ConfirmationButtonColor.Green },
            ],
        });
    }

    public void SendLogoutSignal()
    {
        _signalSender.SendEmpty<LogoutSignal>();
        _signalSender.SendEmpty<ClearSignal>();
        SessionLogouted = true;
        PasswordEncrypted = "";
        Orb.Common.Client.Client.ForgetLogin();
    }

    // ---- flags and credentials

    public bool CheckShowLoginDialog()
    {
        var show = ShowLoginDialog;
        ShowLoginDialog = false;
        return show;
    }

    /// <summary>"host:port" counts once, "host:port:f" until it is taken back.</summary>
    public bool GetForcedConfiguration(out string? server, out string? port, bool clear)
    {
        (server, port) = (null, null);
        if (Preferences.GetText(FORCED_SERVER).Split(':') is not [var host, var number, ..] parts) return false;
        (server, port) = (host, number);
        if (parts.Length == 2 && clear) Preferences.Delete(FORCED_SERVER);
        return true;
    }

    void OnIngameLogin(IngameLoginResultSync message)
    {
        if (!message.Retry) PasswordEncrypted = message.EncryptedPassword ?? "";
    }

    void OnGuestRegister(SGuestRegisterResultSync message)
    {
        if (message.Success) PasswordEncrypted = message.EncryptedPassword ?? "";
    }

    void OnEncryptedPasswordUpdated(EncryptedPasswordUpdatedSignal signal) => PasswordEncrypted = signal.EncryptedPassword ?? "";
}
