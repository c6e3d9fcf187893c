using Orb.Framework.Core.Network;
using Orb.Framework.Core.Signals;
using Orb.Framework.Facebook;
using Orb.Framework.HttpClient;
using Orb.Framework.Localization.Core;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.Login2.Providers;
using Orb.Framework.Login.Login2.Signals;
using Orb.Framework.Login.PlatformClient.Messages.Notify;
using Orb.Framework.Login.PlatformClient.Messages.Sync;
using Orb.Framework.Login2.Events;
using Orb.Framework.Network;
using Orb.Framework.PlatformNetClient;
using Orb.Framework.PlatformNetClient.Signals;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.SharedSignals.LoginSignals;
using Orb.Framework.SharedUserConfigs;

// On the game server: into a room, the way back after a loss, and out.
namespace Orb.Framework.Login.Login2.Behaviors;

public class ConnectToGameServerStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly IConnectionConfig _connectionConfig = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly IPlatformNetClient _platformNetClient = null!;

    public override void OnEntry() => Connect();

    public override void OnExit()
    {
        SignalSender.SendEmpty<ConnectToGameServerSignal>();
        Unsubscribe();
    }

    void Connect()
    {
        LoginModel.ForceConnect = false;
        // The server may send the client on to another one before it has signed in.
        Unsubscribe();
        Timer.Reset();
        SignalSender.SendEmpty<ConnectToGameServerStateEntryEventSignal>();
        if (ChooseRoom() is not { Machine: { } machine } room)
        {
            OrbLog.LogError(LoginLogType.State, "Unable to resolve room");
            Fail();
            return;
        }
        LoginModel.ActivePort = room.Port;
        _messageSubscriber.Subscribe<SwitchServerSync>(OnSwitchServer);
        _messageSubscriber.Subscribe<QueryLoginSync>(OnQueryLogin);
        _signalSubscriber.Subscribe<ConnectionFailedSignal>(OnConnectionFailed);
        _platformNetClient.Connect(machine, room.Port);
    }

    RoomConfig? ChooseRoom()
    {
        var rooms = LoginModel.GameConfig?.Rooms ?? [];
        if (_connectionConfig.IsSuggestedRoomOverridden)
        {
            var port = _connectionConfig.OverriddenRoomPort;
            if (_connectionConfig.IsSuggestedRoomHostOverridden) return new() { Port = port, Machine = _connectionConfig.OverriddenRoomHost };
            var chosen = rooms.Find(r => r.Port == port);
            if (chosen == null) OrbLog.LogError(LoginLogType.State, "Overridden room {0} does not exist in room list", port);
            return chosen;
        }
        if (rooms.Count == 0)
        {
            OrbLog.LogError(LoginLogType.State, "Room list is empty");
            return null;
        }
        if (rooms.Find(r => r.Port == LoginModel.SuggestedRoom) is { } suggested) return suggested;
        OrbLog.LogWarning(LoginLogType.State, "Suggested room {0} does not exist in room list. Selecting first room from list.",
            LoginModel.SuggestedRoom);
        return rooms[0];
    }

    void Unsubscribe()
    {
        _messageSubscriber.Unsubscribe<SwitchServerSync>(OnSwitchServer);
        _messageSubscriber.Unsubscribe<QueryLoginSync>(OnQueryLogin);
        _signalSubscriber.Unsubscribe<ConnectionFailedSignal>(OnConnectionFailed);
    }

    void OnQueryLogin(QueryLoginSync message)
    {
        TellStep<ConnectToGameServerStateExitEventSignal>(true);
        Fire(LoginModel.FastReconnecting ? LoginTrigger.SignIn : LoginTrigger.QueryParams);
    }

    void OnSwitchServer(SwitchServerSync message)
    {
        SwitchServer(message.Port, message.Address);
        Connect();
    }

    void OnConnectionFailed(ConnectionFailedSignal signal)
    {
        LoginModel.ActivePort = 0;
        Fail();
    }

    void Fail()
    {
        TellStep<ConnectToGameServerStateExitEventSignal>(false);
        Fire(LoginTrigger.ConnectToGameServerFailed);
    }
}

/// <summary>Around all that happens on the game server: watches over the connection.</summary>
public class ConnectedToGameServerStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly IPlatformNetClient _platformNetClient = null!;

    public override void OnEntry()
    {
        _messageSubscriber.Subscribe<SwitchServerSync>(OnSwitchServer);
        _platformNetClient.Disconnected -= OnDisconnected;
        if (_platformNetClient.IsConnected) _platformNetClient.Disconnected += OnDisconnected;
        else Fire(LoginTrigger.ConnectToGameServerFailed);
    }

    public override void OnExit()
    {
        _messageSubscriber.Unsubscribe<SwitchServerSync>(OnSwitchServer);
        _platformNetClient.Disconnected -= OnDisconnected;
    }

    void OnDisconnected(DisconnectReason reason)
    {
        LoginModel.DisconnectReason = reason;
        if (LoginModel.StaysOut || StateMachine.State == LoginState.QueryParams || reason != DisconnectReason.Regular)
            Fire(LoginTrigger.ConnectToGameServerFailed);
        else Fire(LoginTrigger.Disconnect);
    }

    /// <summary>The server ends the connection itself; the way back then leads to the new one.</summary>
    void OnSwitchServer(SwitchServerSync message)
    {
        SwitchServer(message.Port, message.Address);
        LoginModel.ForceConnect = true;
    }
}

public class QueryParamsStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;

    public override void OnEntry()
    {
        Timer.Reset();
        SignalSender.SendEmpty<QueryParamsStateEntryEventSignal>();
        _messageSubscriber.Subscribe<EndParamsSync>(OnEndParams);
        var message = _messageNotifySender.GetMessage<QueryParamsNotify>();
        message.Language = _localizationManager.CurrentCulture?.TwoLetterISOLanguageName.ToLowerInvariant() ?? "";
        message.Platform = "mobile";
        _messageNotifySender.Send(message);
    }

    public override void OnExit() => _messageSubscriber.Unsubscribe<EndParamsSync>(OnEndParams);

    void OnEndParams(EndParamsSync message)
    {
        TellStep<QueryParamsStateExitEventSignal>(true);
        Fire(LoginTrigger.SignIn);
    }
}

public class SignInGameServerStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly ILoginManager _loginManager = null!;
    [Inject] readonly LoginPropertyUserConfig _loginPropertyUserConfig = null!;

    public override void OnEntry()
    {
        Timer.Reset();
        SignalSender.SendEmpty<LoginGameServerRequestEventSignal>();
        _messageSubscriber.Subscribe<LoginOkSync>(OnLoginOk);
        _messageSubscriber.Subscribe<LoginFailedSync>(OnLoginFailed);
        _messageSubscriber.Subscribe<LoadedSync>(OnLoaded);
        var message = _messageNotifySender.GetMessage<LoginNotify>();
        (message.User, message.Password) = (LoginModel.WebInfo?.Username ?? "", LoginModel.WebInfo?.Password ?? "");
        (message.GameId, message.ClientVersion) = (LoginModel.ConnectionConfig.GameId, Device.Current.Version);
        message.InGameComPublishInfo = LoginModel.ConnectionConfig.InGameComPublishInfo;
        message.LoginInitiator = LoginModel.FastReconnecting ? "reconnect" : "";
        _messageNotifySender.Send(message);
    }

    public override void OnExit()
    {
        _messageSubscriber.Unsubscribe<LoginOkSync>(OnLoginOk);
        _messageSubscriber.Unsubscribe<LoginFailedSync>(OnLoginFailed);
        _messageSubscriber.Unsubscribe<LoadedSync>(OnLoaded);
    }

    void OnLoginOk(LoginOkSync message)
    {
        LoginModel.FastReconnecting = false;
        TellStep<LoginGameServerResponseEventSignal>(true);
        _loginManager.IsGuest.Value = message.Guest;
        Timer.Reset();
        SignalSender.SendEmpty<LoginOkSignal>();
        SignalSender.SendEmpty<GameServerLoadedRequestEventSignal>();
        _messageNotifySender.Send(_messageNotifySender.GetMessage<LoadedNotify>());
    }

    void OnLoaded(LoadedSync message)
    {
        TellStep<GameServerLoadedResponseEventSignal>(true);
        var signal = SignalSender.GetSignal<LoadedSignal>();
        signal.LoginCount = _loginPropertyUserConfig.AppLaunchCount.Value;
        SignalSender.Send(signal);
        Fire(LoginTrigger.SignedInGameServer);
    }

    void OnLoginFailed(LoginFailedSync message)
    {
        OrbLog.Log(LoginLogType.LoginOrb, "Login failed with reason: " + message.Reason?.Message);
        TellStep<LoginGameServerResponseEventSignal>(false, message.ToString());
        LoginModel.LoginFailedReason = message.Reason;
        Fire(LoginTrigger.ConnectToGameServerFailed);
    }
}

public class SignOutGameServerStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly ISignInDataProvider _signInDataProvider = null!;
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly IPlatformNetClient _platformNetClient = null!;
    [Inject] readonly IFacebookProxy _facebookProxy = null!;
    [Inject] readonly WebAuthInfo _webAuthInfo = null!;

    public override void OnEntry()
    {
        _messageSubscriber.Subscribe<LogoutSync>(OnLogout);
        var message = _messageNotifySender.GetMessage<LogoutNotify>();
        (message.GameId, message.ClientVersion) = (LoginModel.ConnectionConfig.GameId, Device.Current.Version);
        _messageNotifySender.Send(message);
    }

    public override void OnExit() => _messageSubscriber.Unsubscribe<LogoutSync>(OnLogout);

    void OnLogout(LogoutSync message)
    {
        if (_facebookProxy.Authorized) _facebookProxy.Logout();
        _signInDataProvider.ClearData();
        LoginModel.WebInfo = new WebInfo();
        _webAuthInfo.SetAuthData(0, "", "");
        _platformNetClient.Disconnect(DisconnectReason.Regular);
        Fire(LoginTrigger.Reconnect);
    }
}

public class DisconnectedStateBehavior : ConnectionStateBehavior
{
    public override void OnEntry() => Fire(LoginModel.ConnectionConfig.FastReconnectEnabled
        ? LoginTrigger.StartFastReconnect
        : LoginTrigger.ConnectToGameServerFailed);
}

public class WaitingForFastReconnectStateBehavior : ConnectionStateBehavior
{
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;

    public override void OnEntry()
    {
        OrbLog.Log(NetworkLogType.NetClient, "Waiting for fast reconnect...");
        if (LoginModel.ConnectionConfig.AutoFastReconnect || LoginModel.ForceConnect) Fire(LoginTrigger.FastReconnect);
        else _signalSubscriber.Subscribe<FastReconnectSignal>(OnFastReconnect);
    }

    public override void OnExit() => _signalSubscriber.Unsubscribe<FastReconnectSignal>(OnFastReconnect);
    void OnFastReconnect(FastReconnectSignal signal) => Fire(LoginTrigger.FastReconnect);
}

public class FastReconnectStateBehavior : ConnectionStateBehavior
{
    public override void OnEntry()
    {
        OrbLog.Log(NetworkLogType.NetClient, "Trying to fast reconnect...");
        LoginModel.FastReconnecting = true;
        SignalSender.SendEmpty<StartFastReconnectToServerSignal>();
        Fire(LoginTrigger.ConnectToGameServer);
    }
}

public class HandleConnectionFailureResponse : ConnectionStateBehavior
{
    [Inject] readonly ILoginManager _loginManager = null!;

    public override void OnEntry()
    {
        LoginModel.FastReconnecting = false;
        var signal = SignalSender.GetSignal<LostConnectionToServerSignal>();
        (signal.DisconnectReason, signal.LoginFailedReason) = (LoginModel.DisconnectReason, LoginModel.LoginFailedReason);
        SignalSender.Send(signal);
        // What is stored doesn't open the account any more.
        if (LoginModel.LoginFailedReason?.Code is (int)WebLoginFailedReason.LoginFailedAccessTokenExpired
            or Protocol.LOGIN_FAILED_ACCESS_DENIED) _loginManager.IsCached = false;
        (LoginModel.DisconnectReason, LoginModel.LoginFailedReason) = (DisconnectReason.Regular, new(WebLoginFailedReason.None));
    }
}
