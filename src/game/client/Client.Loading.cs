using System.Collections;
using System.Runtime.InteropServices;
using Orb.Bingo.AssetBundles;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Lobby;
using Orb.Bingo.PrivacyPolicy;
using Orb.Bingo.RoomList.Mobile;
using Orb.Bingo.Support;
using Orb.Common.Build;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Facebook;
using Orb.Common.Guest;
using Orb.Common.Push;
using Orb.Common.Update;
using Orb.Framework.AppTrackingTransparency.Core.Managers;
using Orb.Framework.Login.PlatformClient.Messages.Notify;
using static Orb.Bingo.Analytics.UserSession.UserSessionTrackingConfig;
using static Orb.Common.Client.Features;
using GatewayAction = Orb.Common.Client.nio.ingamecom.Action;

namespace Orb.Common.Client;

// From the end of the server's parameters to the report that the client is loaded. It comes twice in a start: first nobody is
// signed in, then somebody is.
public sealed partial class Client
{
    const int LobbyPatience = 5;

    int _loads;

    /// <summary>The query for a newer version of the application.</summary>
    internal static string VersionQuery
        => $"action=iosCheckVersion&buildVersion={Uri.EscapeDataString(BuildConfig.ReleaseInfo)}&position=login&lang={Language}&gameId={Protocol.GAME_ID_BINGO}";

    internal static void CheckVersion()
    {
        var sender = Service<IMessageSyncSender>();
        var query = sender.GetMessage<SIngameComCallSync>();
        (query.ParentMsgId, query.Url, query.Encrypted) = (Protocol.C_IOS_CHECK_VERSION, VersionQuery, false);
        sender.Send(query);
    }

    static bool IsOn(string key) => Env.GetDefaults().getBoolean(key, true, true);

    void SEndParams(SEndParamsSync message)
    {
        ConnectionMonitor.Hear();
        // The parameters themselves may still wait in the queue.
        Run();
        if (StateId == Protocol.STATE_RELOADING)
        {
            SEndParams();
            ReportLoaded();
        }
        else if (StateId != Protocol.STATE_LOADING) return;
        else if (User.Id >= 1) ContinueLoading().ReportFailure();
        else if (!IsOn(SESSION_SHOW_UPDATE_DIALOG_IN_LOADING_STATE)) SEndParams();
        else
        {
            Env.Put(SESSION_SHOW_UPDATE_DIALOG_IN_LOADING_STATE, false);
            CheckVersion();
        }
    }

    static void ReportLoaded() => Notifications.Send(Notifications.GetMessage<LoadedNotify>());

    /// <summary>The web has told whether there is a newer version.</summary>
    public void CheckVersionResult(GatewayAction action)
    {
        var updates = Service<UpdateManager>();
        // A connection that is lost meanwhile is no way past it.
        if (action.result == "0") Env.Put(SESSION_SHOW_UPDATE_DIALOG_IN_LOADING_STATE, true);
        if (action.result == "0" || action.result == "1" && !updates.SessionPlayWithoutUpdate)
            updates.Show(action.headerText, action.title, action.bodyText, action.result == "0");
        else if (StateId == Protocol.STATE_LOADING) SEndParams();
    }

    /// <summary>Signs the player in by himself, asks which room he may enter, or shows the sign-in screen.</summary>
    public void SEndParams()
    {
        if (Service<IPrivacyPolicyManager>().ShowPrivacyPolicyWindow(SEndParams)) return;
        Service<IAttManager>().RequestAtt();
        FillNames();
        if (Login.CheckShowLoginDialog())
        {
            LoginScreen.ShowScreen(ScreenMode.SignIn);
            return;
        }
        if (TryAutomaticLogin()) return;

        if (!parentBehaviour.IsForcedRoom && !Env.GetBoolean(SESSION_SUGGESTED_ROOM_RECEIVED, true)
            && StateId == Protocol.STATE_LOADING) GetSuggestedRoom();
        else if (Login.SessionLogouted) SignIn();
    }

    static void FillNames()
    {
        var store = Env.GetDefaults();
        store.Replace("<platform>", Text("LB_PLATFORM"));
        store.Replace("%platform%", Text("LB_PLATFORM"));
        store.Replace("<currentGame>", Text("LB_GAME_NAME"));
        if (Env.Exists("COINS_LANGID")) store.Replace("<coins>", Env.GetString("LB_" + Env.GetString("COINS_LANGID")));
    }

    bool TryAutomaticLogin()
    {
        if (!IsOn(SESSION_AUTO_LOGIN)) return false;
        Env.Put(SESSION_AUTO_LOGIN, false);
        try
        {
            LoadUserData();
            var facebook = Service<IFacebookManager>();
            // Nobody who only starts the game finds himself in the browser.
            if (facebook.PreviouslyAuthorizedWithFacebook && facebook.IsLoggedIn)
            {
                facebook.Login();
                return true;
            }
            if (string.IsNullOrEmpty(UserName.Name) || string.IsNullOrEmpty(Login.PasswordEncrypted)) return false;
            Service<IGuestEngine>().IngameLogin(UserName.Name, Login.PasswordEncrypted, rememberMe: false, auto: true, OnAutomaticLogin);
            return true;
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            return false;
        }
    }

    void OnAutomaticLogin(IngameLoginResultSync result)
    {
        if (result.Success)
        {
            LoginScreen.HideScreen();
            return;
        }
        if (result.Retry)
        {
            // Guests know no password. With the connection lost as well, the loading starts over by itself.
            if (Net.IsConnected)
                Notice.Force("LB_ERROR_DEFAULT_TITLE", Text("LB_ERROR_DEFAULT_TRY_AGAIN_LATER"),
                    Notice.Button("LB_CONNECTION_PROBLEM_TRY_AGAIN", Reload));
            return;
        }
        LoginScreen.ShowScreen(ScreenMode.Login);
        LoginScreen.Instance.loginDialog.SetError(result.ErrorMsg);
    }

    void SignIn()
    {
        // A guest's account that is just being made has no credential yet. Its answer signs him in; if none comes, he asks again.
        var isCreating = string.IsNullOrEmpty(Login.PasswordEncrypted) && Service<IGuestEngine>().IsCreatingGuest;
        if (string.IsNullOrWhiteSpace(UserName.Name) || isCreating) LoginScreen.ShowScreen(ScreenMode.SignIn);
        else if (!Login.CheckNameInUse()) Login.Login(reloading: false);
        SetLoadingStatus(Text("LB_WAITING_FOR_LOGGING_IN"));
    }

    /// <summary>The server answers over the web, and the client then signs in there or goes to another server.</summary>
    public void GetSuggestedRoom()
    {
        OpenLoadingWindow();
        SetLoadingStatus(Text("LB_WAITING_DIALOG_PREPARE_ROOMS_LIST"));
        var push = Service<OneSignalManager>();
        if (push.IsQueueNotEmpty)
        {
            push.ProcessMessagesInQueue();
            return;
        }
        var message = Notifications.GetMessage<CGetSuggestedRoomNotify>();
        (message.GameVersion, message.UserName, message.LastSavedRoom, message.Lang) =
            (BuildConfig.ReleaseInfo, UserName.Name, GetSavedRoom()?.port ?? 0, Language);
        Notifications.Send(message);
    }

    /// <summary>The web has let the player in.</summary>
    public void AuthToken(string token) => Env.StartCoroutine(AuthTokenCoroutine(token));

    IEnumerator AuthTokenCoroutine(string token)
    {
        yield return Wait.Frames(2);
        if (Env.GetBoolean(SESSION_SSO_ERROR))
        {
            Env.Put(SESSION_SSO_ERROR, false);
            yield break;
        }
        Env.Put(SESSION_AUTH_TOKEN, token);
        if (StateId != Protocol.STATE_LOADING) yield break;
        if (ConnectionMonitor.SessionSkipRoomChange)
        {
            ConnectionMonitor.SessionSkipRoomChange = false;
            Login.Login(reloading: false);
        }
        else GetSuggestedRoom();
    }

    // ---- after the sign-in

    /// <summary>Loads the content and builds the screens. What can't be loaded now comes when it is needed.</summary>
    public async Task ContinueLoading()
    {
        // A loss, a change of servers or a new scene begins it all again, while this one still waits for something.
        var load = ++_loads;
        bool IsOver() => load != _loads || Env.GetClient() != this;
        try
        {
            Env.GetDefaults().Replace("<currentPlayer>", UserName.Name ?? "");
            if (Pane.Initialized) Chats.Connect();
            Service<IBingoSupportManager>().Init();
            LogSystem();
            await Preload();
            if (IsOver()) return;
            Pane.Init();
            await Service<ScreenLobbyBase>().WaitUntilBackgroundSet(LobbyPatience);
            if (IsOver()) return;
            SetSliderValue(100);
            if (Pane.View is { } view)
            {
                AddScreen(view.Node, ScreenType.CONTENT_PANE, null);
                view.Node.Active = false;
            }
            Pane.InitScreenGame();
            await Task.Yield();
            if (IsOver()) return;
            ReportLoaded();
            SetLoadingStatus(Text("LB_RECEIVING_ROOM_INFO"));
            ResourceLoader.Node.Active = false;
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            if (!IsOver()) Notice.Force("LB_ERROR_DEFAULT_TITLE", Text("LB_ERROR_DEFAULT_TRY_AGAIN_LATER"), Notice.Ok(Reload));
        }
    }

    static void LogSystem()
    {
        OrbLog.Log(LogType.NioClient, LogLevel.Info, "SystemInfo - Run {0}:{1}", Text("LB_GAME_NAME"), Rooms.CurrentPort);
        OrbLog.Log(LogType.NioClient, LogLevel.Info, "SystemInfo - Screen size: {0} x {1}", Device.Current.Width, Device.Current.Height);
        OrbLog.Log(LogType.NioClient, LogLevel.Info, "SystemInfo - OS: {0}", RuntimeInformation.OSDescription);
    }

    static async Task Preload()
    {
        var progress = 50;
        Loading.SetProgressValue(progress);
        await Task.Yield();
        await Try(() => Service<IAssetBundlesManager>().InitializeAssetBundles());
        await Try(() => Service<IAssetBundlesManager>().PreloadAssetBundles(step => Loading.SetProgressValue(progress += step)));
        await Try(() => Service<ICarouselCardFactory>().PreloadAllModeCards());
        await Try(() => Service<ICardFactory>().PreloadOneCardElement());

        static async Task Try(Func<Task> load)
        {
            try { await load(); }
            catch (Exception e) { OrbLog.LogException(e); }
        }
    }
}
