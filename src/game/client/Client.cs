using System.Collections;
using com.orbalt.external;
using Orb.Bingo.Advertisement;
using Orb.Bingo.Client.data;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Loading;
using Orb.Bingo.Network;
using Orb.Common.Client.content.dialogs.guest;
using Orb.Common.Client.data.tracking;
using Orb.Common.Client.gui.ugui;
using Orb.Common.CurrentUser;
using Orb.Common.Facebook;
using Orb.Common.Util;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using static Orb.Bingo.Analytics.UserSession.UserSessionTrackingConfig;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

public enum LogType { Client = 0, RoomList = 1, NioClient = 2, Performance = 3 }

/// <summary>
/// The client of the game server: its messages, its state, and the way between the rooms. Features reach it through
/// <see cref="Env.GetClient"/>.
/// </summary>
public sealed partial class Client : IMsgProcessor
{
    public enum ScreenType { LOGIN = 0, CONTENT_PANE = 1 }

    static readonly Dictionary<short, string> msgNames = new(200);

    /// <summary>What a reloaded scene still knows of the session before.</summary>
    static readonly string[] lastingKeys =
    [
        "GAME_SERVER", SESSION_AUTH_TOKEN, SESSION_AUTO_LOGIN, SESSION_SHOW_UPDATE_DIALOG_IN_LOADING_STATE, SESSION_FIRST_LOGIN,
        SESSION_SUGGESTED_ROOM_RECEIVED,
        Bingo.Login.SLoadedSyncHandler.LoadedBefore
    ];

    readonly CardLayoutPanel rootPane;
    readonly TimerPool _timerPool;

    List<RoomListParser.RoomListParserRoom> _parsedRoomList = [];
    int _currentRoomIndex = -1;
    bool _constLoaded;
    Routine? _start, _covering;

    /// <summary>Routines of the client run on it.</summary>
    public readonly ClientBehaviour parentBehaviour;

    /// <summary>
    /// Whether a long pause closes the connection. Whoever sends the player out of the game for a while switches it off before.
    /// </summary>
    public volatile bool needToCloseSocket = true;

    static Client()
    {
        foreach (var (id, name) in Protocol.consts.Concat(BingoProtocol.consts)) msgNames[id] = name;
    }

    public Client(ClientBehaviour parent)
    {
        parentBehaviour = parent;
        LoadEnvOld(Env.INSTANCE, new Env(this));
        rootPane = CardLayoutPanel.Create();
        _timerPool = Service<TimerPool>();

        Service<IFacebookManager>().OnLoginFailed += OnFacebookLoginFailed;
        var messages = Service<IMessageSubscriber>();
        messages.Subscribe<SEndParamsSync>(SEndParams);
        messages.Subscribe<SIngameComCallSync>(DoIngameComCall);
        messages.Subscribe<Bingo.Game.SPersonalRoundResultSync>(PersonalRoundResult);
        messages.Subscribe<SLoadedSync>(OnLoadingComplete);
        messages.Subscribe<Bingo.Game.SJoinSuccessfulSync>(Join);
        messages.Subscribe<Core.SLogoutSync>(LogoutNotify);
        Service<ISignalSubscriber>().Subscribe<Bingo.Login.LogoutSignal>(Logout);
        Net.Shell = this;
    }

    static void LoadEnvOld(Env old, Env current)
    {
        foreach (var key in lastingKeys)
            if (old.getValue(key) is { } value)
                current.putValue(key, value);
    }

    static void OnFacebookLoginFailed()
    {
        if (User.Me == null || !Service<ICurrentUserMembershipManager>().CurrentUserMembership.HasFlag(Flags.Guest))
            LoginScreen.ShowScreen(ScreenMode.SignIn);
    }

    /// <summary>How the protocol calls a message.</summary>
    internal static string? NameOf(short id) => msgNames.GetValueOrDefault(id);

    /// <summary>In Unix milliseconds.</summary>
    public long LoadingStartTime { get; set; }

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    // ---- start

    /// <summary>Connects to a game server of the list and starts to load; again after each full change of the server.</summary>
    public void Init(RoomListParser roomListParser)
    {
        _start?.Stop();
        _start = Env.StartCoroutine(InitCoroutine(roomListParser));
    }

    int lossesWhileLoading;

    IEnumerator InitCoroutine(RoomListParser roomListParser)
    {
        _parsedRoomList = roomListParser.rooms;
        Tracker.Init(Env.GetString("FINGERPRINT"));
        Service<IAdvertisementManager>().InitAdvertisement();
        LoadingStartTime = Now;
        OrbLog.Log(LogType.NioClient, LogLevel.Info, "Init starting...");
        OpenLoadingWindow();
        LoadDefaults();
        Loading.SetProgressValue(20);
        if (_parsedRoomList.Count == 0)
        {
            Notice.Force("LB_ERROR_NO_SERVER_TITLE", Text("LB_ERROR_NO_SERVER"),
                Notice.Button("LB_CONNECTION_PROBLEM_TRY_AGAIN", () => ChangeRoom(false, false)));
            yield break;
        }

        // A loss while the game loads brought us here: this time it keeps trying.
        var again = ConnectionMonitor.SessionIsDisconnectedDuringLoading;
        ConnectionMonitor.SessionIsDisconnectedDuringLoading = false;
        if (again) ConnectionMonitor.ShowDialog();
        ChooseServer();
        // Another program may answer there by now, or a server that isn't in the list: the next one has its turn.
        lossesWhileLoading = again ? lossesWhileLoading + 1 : 0;
        if (lossesWhileLoading > 2) SetNextRoomToConnect();
        SetLoadingStatus(Text("LB_CONNECTION_TO_SERVER"));
        OrbLog.LogWarning(LogType.NioClient, "Trying to connect to defined server: {0}:{1}", Env.GetString("GAME_SERVER"),
            Rooms.CurrentPort);

        if (StartConnecting(again) is not { } connecting) yield break;
        yield return connecting;
        if (!again && Net.IsBroken)
        {
            // Where the player was last time, nobody is in now. The next server needs no patience.
            SetNextRoomToConnect();
            if (StartConnecting(again) is not { } elsewhere) yield break;
            yield return elsewhere;
        }
        if (again)
        {
            OrbLog.LogWarning(LogType.NioClient, "Disconnect During Loading: wait for Sender to reconnect or stop");
            while (Net.IsBusy) yield return null;
            if (Net.IsBroken)
            {
                ChangeRoom(false, false, null, () => ConnectionMonitor.SessionIsDisconnectedDuringLoading = true);
                yield break;
            }
        }

        User.SetMe(Service<PlayerFactory>().Create(-1, ""));
        stateMap = CreateStates();
        SetState(Protocol.STATE_LOADING);
        ConnectionMonitor.Start();
        OrbLog.Log(LogType.NioClient, "{0} {1}", Text("LB_GAME_NAME"),
            Text("LB_COPYRIGHT").Replace("<year>", DateTime.Now.Year.ToString()));
    }

    void LoadDefaults()
    {
        if (_constLoaded) return;
        BingoDefaultValues.setDefaultValues(Env.GetDefaults());
        BingoDefaultValuesMobile.setDefaultValues(Env.GetDefaults());
        _constLoaded = true;
    }

    /// <summary>Null when that is impossible.</summary>
    IEnumerator? StartConnecting(bool keepTrying)
    {
        try
        {
            Net.CreateConnection(BingoNetClient.GetConnectionConfig(Env.GetString("GAME_SERVER"), Rooms.CurrentPort));
            if (keepTrying) Net.StartReconnecting();
            Login.WaitingForLoginAnswer = false;
            return Net.StartConnection(Env.GetInt("MAX_SWITCH_ROOM_RECONNECT_TRIES", 0), SetNextRoomToConnect);
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            Notice.Force("LB_ERROR_NO_SERVER_TITLE", Text("LB_ERROR_NO_SERVER"), Notice.Ok(AppState.Quit));
            return null;
        }
    }

    // ---- choice of the server

    /// <summary>The one that was asked for, the last one, or the next of the list.</summary>
    void ChooseServer()
    {
        if (!string.IsNullOrEmpty(Env.GetString("GAME_SERVER", null)) && Rooms.CurrentPort > 0) return;
        if (GetSavedRoom() is { } saved)
        {
            // Its machine may have another address by now.
            _parsedRoomList = [.. _parsedRoomList.OrderBy(r => r.port != saved.port)];
            // On this machine somebody else may have got its port, and would hear the player's credential.
            if (!ServerTrust.IsLoopback(saved.machine)) _parsedRoomList = [saved, .. _parsedRoomList];
        }
        SetNextRoomToConnect();
    }

    public void SetNextRoomToConnect() => SetNextRoomToConnect(static _ => true);

    /// <param name="fits">If no server fits, the next one has to do.</param>
    public void SetNextRoomToConnect(Func<RoomListParser.RoomListParserRoom, bool> fits)
    {
        if (_parsedRoomList.Count == 0) return;
        // The player may have come to the next one by himself.
        var present = new RoomListParser.RoomListParserRoom(Env.GetString("GAME_SERVER", "")!, Rooms.CurrentPort);
        var order = Enumerable.Range(1, _parsedRoomList.Count).Select(i => (_currentRoomIndex + i) % _parsedRoomList.Count);
        _currentRoomIndex = order.FirstOrDefault(i => _parsedRoomList[i] != present && fits(_parsedRoomList[i]), order.First());
        var next = _parsedRoomList[_currentRoomIndex];
        Env.Put("GAME_SERVER", next.machine);
        Rooms.CurrentPort = next.port;
    }

    /// <summary>Where the player was last time.</summary>
    public static RoomListParser.RoomListParserRoom? GetSavedRoom()
    {
        var (server, port) = (Preferences.GetText(Here(Server)), Preferences.GetInt(Here(Port)));
        return server != "" && port > 0 ? new(server, port) : null;
    }

    // ---- parameters

    /// <summary>Asks the server for all settings and texts, or only for the player's.</summary>
    public void QueryParams(bool forceLightMode)
    {
        var light = forceLightMode || !ConnectionMonitor.SessionSkipRoomChange
            && Env.GetDefaults().getBoolean(SESSION_FIRST_LOGIN, true, true)
            && GetSavedRoom() != new RoomListParser.RoomListParserRoom(Env.GetString("GAME_SERVER"), Rooms.CurrentPort);
        AddMsg(new CQueryParams(Env.GetString("GAME_PLATFORM"), Env.GetString("GAME_LANGUAGE"), light, format: 1, Params.loadParams(),
            Protocol.GAME_ID_BINGO));
        Env.Put(SESSION_FIRST_LOGIN, false);
        SetLoadingStatus(Text("LB_RECEIVING_DATA"));
    }

    // ---- loading window

    public void OpenLoadingWindow()
    {
        if (!Loading.IsWindowOpened) Loading.OpenLoadingWindow();
        _covering?.Stop();
        _covering = Env.StartCoroutine(HideCoveredScreen());
    }

    /// <summary>The screen stays until the loading window covers it: another window may have to close first.</summary>
    IEnumerator HideCoveredScreen()
    {
        while (Loading.IsWindowOpened && !Windows.IsOpened<LoadingWindowController>()) yield return null;
        yield return null;
        if (Loading.IsWindowOpened) rootPane.TryHideActivePanel();
    }

    public void SetLoadingStatus(string text) => Loading.SetProgressStatus(text);
}
