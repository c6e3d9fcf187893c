using System.Collections;
using Orb.Bingo.Casino;
using Orb.Bingo.Filter;
using Orb.Bingo.Friends;
using Orb.Bingo.Game;
using Orb.Bingo.Network;
using Orb.Bingo.Room;
using Orb.Common.Chat;
using Orb.Common.Client.content.screens;
using Orb.Common.Client.content.screens.main.game.game;
using Orb.Common.Client.data;
using Orb.Common.Client.state;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Common.SoundEngine;
using Orb.Common.UnlockRooms;
using Orb.Framework.Core.Network;
using static Orb.Common.Client.Features;
using SharedLogin = Orb.Framework.SharedModels.Login.LoginState;

namespace Orb.Common.Client;

// The way from room to room, and back after a loss: each room has its own game server.
public sealed partial class Client
{
    const double LongReconnectDelay = 1800, FreeReconnectDelay = 60, PauseBetweenServers = 1;
    const int ShutdownNow = 1;

    Routine? _switchRoomCoroutine, _fullChange;
    long reconnectRequestedAt = -1;
    Tween? reconnectRequestTimer, reconnectRequestTween;
    ConnectionProblemScreen? dialog;

    /// <summary>The player is on the way to a room.</summary>
    public Action<IBingoRoom>? OnTryToSwitchRoomStarted;

    /// <summary>
    /// Goes to a room, or to the recommended one. Forced, it enters even the current room again, and without a logout.
    /// A fast switch leaves the screens as they are in place of the loading window.
    /// </summary>
    public void SwitchRoom(IBingoRoom? room, bool forceReconnect, bool fast, DaubingMode daubingMode = DaubingMode.None,
        long[]? prices = null)
    {
        room ??= Recommended(daubingMode, prices) ?? Rooms.GetCurrentRoom();
        Service<IBingoUnlockRoomsManager>().SetRoomVisited(Rooms.GetCardPrice(room));
        if (!forceReconnect) Service<ICasinoManager>().Leave();

        var change = forceReconnect || room != Rooms.GetCurrentRoom();
        if (!forceReconnect)
        {
            Pane.ShowScreenGame();
            if (change) GameScreen.SetLoadingScreenVisibility(true);
        }
        OnTryToSwitchRoomStarted?.Invoke(room);
        if (!change) return;
        _switchRoomCoroutine?.Stop();
        _switchRoomCoroutine = Env.StartCoroutine(SwitchRoomCoroutine(room, forceReconnect, fast));
    }

    static IBingoRoom? Recommended(DaubingMode daubingMode, long[]? prices)
    {
        var filter = Service<IBingoRoomsFilterManager>();
        return filter.GetRecommendedRoom(daubingMode, null, prices) ?? filter.GetRecommendedRoom(daubingMode, null, []);
    }

    void SwitchToCurrentRoom() => SwitchRoom(Rooms.GetCurrentRoom(), forceReconnect: true, fast: true);

    IEnumerator SwitchRoomCoroutine(IBingoRoom room, bool forceReconnect, bool fast)
    {
        User.FireOnChange();
        if (fast) Pane.ShowScreen(ScreenType2.MAIN);
        else OpenLoadingWindow();
        // Who comes back after a loss goes on reading.
        if (room.Port != Rooms.CurrentPort) Chats.Clear(ChatType.LOBBY);
        ForgetReconnectRequest();
        Rooms.CurrentPort = room.Port;
        // A damaged list may have left the room without one: then it is where it was.
        if (!string.IsNullOrEmpty(room.Address)) Env.Put("GAME_SERVER", room.Address);
        ConnectionMonitor.SessionIsSoftReboot = true;
        ForgetRoom();
        Sounds.StopGroup(AudioGroup.MusicWorldMap);
        ConnectionMonitor.Suspend(false);
        if (!forceReconnect && Net.IsConnected) yield return LeaveServer();
        Reconnect(fast, Env.IsReconnecting() ? -1 : Env.GetInt("MAX_SWITCH_ROOM_RECONNECT_TRIES", 0));
    }

    static void ForgetRoom()
    {
        Pane.DeinitTables();
        Players.Clear();
        Env.GetGamesList().clear(true);
    }

    IEnumerator LeaveServer()
    {
        Send(new Msg(Protocol.C_LOGOUT));
        SetLoadingStatus(Text("LB_WAITING_FOR_LOGOUT"));
        return LogoutWait();
    }

    void Reconnect(bool fast, int connectNumber)
    {
        if (StateId != Protocol.STATE_LOADING) Reload(fast ? new BasicStateFastReloading() : new StateReloading());
        // The loading goes on only for those who sign in on the new connection.
        else
        {
            _loads++;
            User.SetMe(Service<PlayerFactory>().Create(-1, ""));
        }
        LoginState = SharedLogin.ConnectToGameServer;
        Net.Disconnect(DisconnectReason.Regular);
        Login.WaitingForLoginAnswer = false;
        OrbLog.Log(LogType.NioClient, LogLevel.Info, "Reconnect to {0}:{1}", Env.GetString("GAME_SERVER"), Rooms.CurrentPort);
        Net.CreateConnection(BingoNetClient.GetConnectionConfig(Env.GetString("GAME_SERVER"), Rooms.CurrentPort));
        Net.StartReconnecting();
        Env.StartCoroutine(Net.StartConnection(connectNumber, OnTriesUsedUp));
        // Not before: it would take the closed connection for a loss, and restore it too.
        ConnectionMonitor.Start();
    }

    void Reload(StateReloading state)
    {
        stateMap[Protocol.STATE_RELOADING] = state;
        SetState(Protocol.STATE_RELOADING);
    }

    void OnTriesUsedUp()
    {
        if (Net.IsConnected) return;
        Notice.Force(null, Text("LB_SWITCH_PORT_FAILURE"), Notice.Ok(() =>
        {
            SwitchRoom(null, forceReconnect: false, fast: true);
            ConnectionMonitor.Resume();
        }));
    }

    /// <summary>Connects to the current room's server again. While the game is still loading, the whole start begins again.</summary>
    public void ChangeRoom(bool fast, bool forceReconnect, Action? onRoomSwitched = null, Action? onBeforeDoChangeRoom = null)
    {
        if (!Pane.Initialized || StateId == Protocol.STATE_LOADING)
        {
            onBeforeDoChangeRoom?.Invoke();
            DoChangeRoom(Rooms.CurrentPort, null, fullReboot: true);
            return;
        }
        var room = Service<IRoomFactory<IBingoRoom>>().CreateRoom(Rooms.CurrentPort);
        room.Address = Env.GetString("GAME_SERVER");
        SwitchRoom(room, forceReconnect, fast);
        onRoomSwitched?.Invoke();
    }

    /// <summary>Goes to another port or server; on the same one the connection alone is renewed, unless a full start is wanted.</summary>
    public void DoChangeRoom(int port, string? address, bool fullReboot)
    {
        var elsewhere = port != Rooms.CurrentPort || !string.IsNullOrEmpty(address)
            && !address.Equals(Env.GetString("GAME_SERVER"), StringComparison.OrdinalIgnoreCase);
        if (!string.IsNullOrEmpty(address)) Env.Put("GAME_SERVER", address);
        if (fullReboot || elsewhere)
        {
            _fullChange?.Stop();
            _fullChange = Env.StartCoroutine(DoChangeRoomFull(port, fullReboot));
            return;
        }
        ForgetRoom();
        Service<IFriendsManager>().ClearFriendList(true);
        Windows.CloseWindows("PopUp");
        Reload(new StateReloading());
        ClearMessageQueue();
        Send(new Msg.Int(Protocol.C_CLOSE_CONNECTION, port));
        ConnectionMonitor.Start();
    }

    IEnumerator DoChangeRoomFull(int port, bool fullReboot)
    {
        _start?.Stop();
        _loads++;
        Rooms.CurrentPort = port;
        ConnectionMonitor.SessionIsSoftReboot = true;
        ConnectionMonitor.Suspend(false);
        if (StateId != Protocol.STATE_LOADING) OpenLoadingWindow();
        Net.StopConnector();
        var left = false;
        if (Net.IsConnected && (fullReboot || Pane.Initialized && shutdownIn != ShutdownNow))
        {
            yield return LeaveServer();
            left = hasLoggedOut;
        }
        AddMsg(new Msg(Protocol.ERR_APPLET_DESTROYED));
        Login.WaitingForLoginAnswer = false;
        LoginState = SharedLogin.ConnectToGameServer;
        Guard(() => Net.Disconnect(DisconnectReason.Regular));
        if (Pane.Initialized)
        {
            Guard(Chats.SavePrivateChannels);
            Guard(() => Chats.Disconnect(true));
        }
        // A server that has let the player go needs no time to notice that he has gone.
        if (!left) yield return Wait.RealSeconds(PauseBetweenServers);
        var list = parentBehaviour.RoomListParser;
        if (list.rooms.Count == 0)
        {
            yield return list.RequestRoomList();
            // The operator's settings for connections come with the list.
            DefaultValues.loadAppletParams(Env.GetDefaults());
        }
        Init(list);
    }

    static void Guard(Action action)
    {
        try { action(); }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    // ---- the server asks for a reconnection

    public bool IsReconnectRequested => reconnectRequestedAt != -1;

    /// <summary>Not at once: the player may be in the middle of a round.</summary>
    public void ReqReconnect()
    {
        reconnectRequestedAt = Now;
        reconnectRequestTimer?.Kill();
        reconnectRequestTimer = Tween.Call(LongReconnectDelay, () => Reconnect(null)).RealTime();
        if (StateId == Protocol.STATE_FREE) reconnectRequestTween ??= Tween.Call(FreeReconnectDelay, () => Reconnect(null)).RealTime();
    }

    void ForgetReconnectRequest()
    {
        reconnectRequestedAt = -1;
        reconnectRequestTimer?.Kill();
        reconnectRequestTween?.Kill();
        reconnectRequestTimer = reconnectRequestTween = null;
    }

    /// <summary>Enters the current room again, and then sends a message that had to wait for it.</summary>
    public void Reconnect(Msg? m)
    {
        AddMsgAfterLoading(m);
        SwitchToCurrentRoom();
    }

    // ---- other players' connections

    public void ShowConnectionProblemDialog(SConnectionProblem m)
    {
        HideConnectionProblemDialog();
        dialog = new ConnectionProblemScreen(m, User);
        dialog.Show();
    }

    public void HideConnectionProblemDialog()
    {
        dialog?.Hide();
        dialog = null;
    }

    public void KickVote(SKickVote m) => dialog?.kickVote(m);
}
