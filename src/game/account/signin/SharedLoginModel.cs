using R3;

namespace Orb.Framework.SharedModels.Login;

/// <summary>How far the player has got on the way into the game.</summary>
public enum LoginState
{
    Entry = 0, Initialize = 1, QueryPlatformConfig = 2, ConnectedToGameServer = 3, ConnectToGameServer = 4, ConnectToGameServerFailed = 5,
    QueryParams = 6,
    CheckForStoredLoginCredentials = 7, WaitForSignInWeb = 8, SignInGameServer = 9, SaveLoginCredentials = 10,
    /// <summary>The session runs: whatever waits for it can be sent.</summary>
    SignedInGameServerIdle = 11,
    SignOutGameServer = 12, QuerySuggestedRoom = 13, WebLogin = 14, GetRoomData = 15, FacebookConnectedIdle = 16, LoginWeb = 17,
    FetchRemoteConfig = 18, StartFastReconnect = 19,
    FastReconnect = 20, Disconnected = 21
}

public interface ISharedLoginModel
{
    ReactiveProperty<LoginState> State { get; }
}

public class SharedLoginModel : ISharedLoginModel
{
    public ReactiveProperty<LoginState> State { get; } = new(LoginState.Entry);
}
