using Orb.Bingo.Common.DI;
using Orb.Framework.Analytics.UserSession;
using Orb.Framework.Configs.Configs;
using Orb.Framework.SharedModels.Login;

namespace Orb.Bingo.Analytics.UserSession;

public class UserSessionTrackingConfig : Config
{
    // What the client keeps in the environment on its way into the game.
    public const string
        SESSION_SHOW_UPDATE_DIALOG_IN_LOADING_STATE = "SESSION_SHOW_UPDATE_DIALOG_IN_LOADING_STATE",
        SESSION_SUGGESTED_ROOM_RECEIVED = "SESSION_SUGGESTED_ROOM_RECEIVED",
        SESSION_WAITING_FOR_SUGGESTED_ROOM = "SESSION_WAITING_FOR_SUGGESTED_ROOM", SESSION_AUTH_TOKEN = "SESSION_AUTH_TOKEN",
        SESSION_FIRST_LOGIN = "SESSION_FIRST_LOGIN",
        SESSION_SSO_ERROR = "SESSION_SSO_ERROR", SESSION_AUTO_LOGIN = "SESSION_AUTO_LOGIN";

    [Config(Name = "ENABLE_USER_SESSION_TRACKING")]
    public bool EnableInternalUserSessionTracking { get; set; }
}

/// <summary>The server has loaded the player's session.</summary>
public class SLoadedSync : EmptyMessageSync;

public class SLoadedSyncHandler() : PlatformSyncHandler<SLoadedSync, Msg.Bool>(Protocol.S_LOADED);

public interface IAnalyticsUserSessionManager : IDisposable;

/// <summary>Tells everybody who waits for the session that it runs.</summary>
public class AnalyticsUserSessionManager : IAnalyticsUserSessionManager
{
    readonly IMessageSubscriber _messageSubscriber;

    public AnalyticsUserSessionManager(IMessageSubscriber messageSubscriber)
    {
        _messageSubscriber = messageSubscriber;
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public void Dispose() => _messageSubscriber.Unsubscribe<SLoadedSync>(OnLoaded);

    static void OnLoaded(SLoadedSync message)
        => BingoInstaller.Instance.Resolve<ISharedLoginModel>().State.Value = LoginState.SignedInGameServerIdle;
}

public class AnalyticsUserSessionInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<UserSessionAnalyticsInstaller>();
        Container.Bind<AnalyticsUserSessionManager>();
    }
}
