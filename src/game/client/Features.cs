using Orb.Bingo.Common.DI;
using Orb.Bingo.Game;
using Orb.Bingo.Header;
using Orb.Bingo.Loading;
using Orb.Bingo.Login;
using Orb.Bingo.Network;
using Orb.Bingo.PlayerList;
using Orb.Bingo.Room;
using Orb.Bingo.Shop;
using Orb.Common.Chat;
using Orb.Common.Chat.History;
using Orb.Common.Client.content;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.Network;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Client;

/// <summary>
/// The services with which the client and its states work. They are looked up at each use: features need each other in circles.
/// </summary>
static class Features
{
    public static T Service<T>() => BingoInstaller.Instance.Resolve<T>();

    public static BingoNetClient Net => Service<BingoNetClient>();
    public static NetworkMonitor ConnectionMonitor => Service<NetworkMonitor>();
    public static IMessageNotifySender Notifications => Service<IMessageNotifySender>();
    public static ISignalSender Signals => Service<ISignalSender>();

    public static ILoginManager Login => Service<ILoginManager>();
    /// <summary>Tells whoever waits for the session whether it runs.</summary>
    public static LoginState LoginState { set => Service<ISharedLoginModel>().State.Value = value; }

    public static ICurrentUserManager User => Service<ICurrentUserManager>();
    public static Bingo.CurrentUser.ICurrentUserManager UserName => Service<Bingo.CurrentUser.ICurrentUserManager>();

    public static IRoomsManager<IBingoRoom> Rooms => Service<IRoomsManager<IBingoRoom>>();
    public static IPlayerListManager Players => Service<IPlayerListManager>();
    public static IGameManager Round => Service<IGameManager>();
    public static ScreenGameBase GameScreen => Service<ScreenGameBase>();

    public static ContentPane Pane => Service<ContentPane>();
    public static HeaderBase Header => Service<HeaderBase>();
    public static ILoadingWindowManager Loading => Service<ILoadingWindowManager>();
    public static IWindowManager Windows => Service<IWindowManager>();

    public static IChatManager Chats => Service<IChatManager>();
    public static IHistoryManager ChatHistory => Service<IHistoryManager>();
    public static IShopManagerBase Shop => Service<IShopManagerBase>();
    public static ISoundManager Sounds => Service<ISoundManager>();

    /// <summary>Sends a message to the game server at once.</summary>
    public static void Send(Msg m) => Service<INetClient>().Send(m);

    /// <summary>The player's language; two letters.</summary>
    public static string Language => Service<ILocalizationManager>().CurrentCulture?.TwoLetterISOLanguageName ?? "en";

    /// <summary>Calls a function of the web page that hosts the game, if there is one.</summary>
    public static void CallPage(string call) => Service<Bingo.Javascript.Request.IJavascriptRequestManager>().CallJsFunction(call);
}
