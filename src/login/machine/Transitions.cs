using Orb.Framework.Login.Login2.Behaviors;
using Orb.Framework.SharedModels.Login;
using static Orb.Framework.SharedModels.Login.LoginState;
using T = Orb.Framework.Login.Login2.LoginTrigger;

namespace Orb.Framework.Login.Login2;

/// <summary>From which state which trigger leads where. A state inside another one also has that one's ways.</summary>
static class Transitions
{
    /// <param name="Inside">The state around it.</param>
    public sealed record Row(LoginState State, LoginState? Inside, Func<LoginStateBehaviorFactory, ILoginStateBehavior>? Behavior,
        params (T Trigger, LoginState To)[] Ways);

    public static readonly Row[] All =
    [
        new(Entry, null, null, (T.Initialize, Initialize)),
        new(Initialize, null, Make<InitializationStateBehavior>, (T.FetchRemoteConfig, FetchRemoteConfig)),
        new(FetchRemoteConfig, null, Make<FetchRemoteConfigStateBehavior>, (T.LoginWeb, WebLogin)),

        new(WebLogin, null, null, (T.TryRestoreSignIn, CheckForStoredLoginCredentials)),
        new(CheckForStoredLoginCredentials, WebLogin, Make<CheckForStoredLoginCredentialsStateBehavior>,
            (T.LoginWeb, LoginWeb), (T.WaitForLoginCredentials, WaitForSignInWeb)),
        new(LoginWeb, WebLogin, Make<LoginWebStateBehavior>,
            (T.Initialize, Initialize), (T.GetRoomData, GetRoomData), (T.ConnectToGameServerFailed, ConnectToGameServerFailed)),
        new(WaitForSignInWeb, WebLogin, Make<WaitForSignInStateBehavior>, (T.SaveLoginCredentials, SaveLoginCredentials)),
        // GetRoomData leads on from here, too: where to depends on what the player has signed in for.
        new(SaveLoginCredentials, WebLogin, Make<SaveLoginCredentialsStateBehavior>),

        new(GetRoomData, null, null, (T.QueryPlatformConfig, QueryPlatformConfig)),
        new(QueryPlatformConfig, GetRoomData, Make<QueryPlatformConfigStateBehavior>,
            (T.QuerySuggestedRoom, QuerySuggestedRoom), (T.ConnectToWebFailed, ConnectToGameServerFailed)),
        new(QuerySuggestedRoom, GetRoomData, Make<QuerySuggestedRoomStateBehavior>,
            (T.ConnectToGameServer, ConnectToGameServer), (T.ConnectToWebFailed, ConnectToGameServerFailed)),

        new(ConnectToGameServer, null, Make<ConnectToGameServerStateBehavior>, (T.QueryParams, QueryParams), (T.SignIn, SignInGameServer),
            (T.Disconnect, Disconnected), (T.ConnectToGameServerFailed, ConnectToGameServerFailed)),
        new(ConnectToGameServerFailed, null, Make<HandleConnectionFailureResponse>,
            (T.Reconnect, Initialize), (T.WaitForLoginCredentials, WaitForSignInWeb)),
        new(Disconnected, null, Make<DisconnectedStateBehavior>,
            (T.ConnectToGameServerFailed, ConnectToGameServerFailed), (T.StartFastReconnect, StartFastReconnect)),
        new(ConnectedToGameServer, null, Make<ConnectedToGameServerStateBehavior>,
            (T.ConnectToGameServerFailed, ConnectToGameServerFailed), (T.Disconnect, Disconnected)),
        new(FastReconnect, null, Make<FastReconnectStateBehavior>,
            (T.ConnectToGameServer, ConnectToGameServer), (T.ConnectToGameServerFailed, ConnectToGameServerFailed)),
        new(StartFastReconnect, null, Make<WaitingForFastReconnectStateBehavior>, (T.FastReconnect, FastReconnect)),
        new(QueryParams, ConnectedToGameServer, Make<QueryParamsStateBehavior>, (T.SignIn, SignInGameServer)),
        new(SignInGameServer, ConnectedToGameServer, Make<SignInGameServerStateBehavior>,
            (T.SignedInGameServer, SignedInGameServerIdle), (T.ConnectToGameServerFailed, ConnectToGameServerFailed)),
        new(SignedInGameServerIdle, ConnectedToGameServer, null,
            (T.SignOutGameServer, SignOutGameServer), (T.SaveLoginCredentials, SaveLoginCredentials)),
        new(SignOutGameServer, null, Make<SignOutGameServerStateBehavior>, (T.Reconnect, Initialize)),
        new(FacebookConnectedIdle, null, null, (T.Reconnect, Initialize)),
    ];

    static ILoginStateBehavior Make<TBehavior>(LoginStateBehaviorFactory factory) where TBehavior : ILoginStateBehavior, new()
        => factory.CreateBehavior<TBehavior>();
}
