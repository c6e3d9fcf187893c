using System.Collections;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.Client.Logger;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Framework.Core.Network;

namespace Orb.Bingo.Network;

/// <summary>
/// Watches the connection to the game server: tells the player about trouble, has the client shell reconnect, and takes the
/// notice away when all is well again. The client shell starts it, and suspends it while it changes rooms itself.
/// </summary>
public class NetworkMonitor(
    BingoNetClient _netClient,
    IReconnectingClient _client,
    INetworkProblemWindows _windows,
    IJavascriptRequestManager _javascript,
    NetworkConfig _networkConfig)
{
    const int Loading = Protocol.STATE_LOADING, Reloading = Protocol.STATE_RELOADING;
    const double Interval = .5, ReconnectedTime = 2;

    /// <summary>A sign of life is fresh for this many milliseconds.</summary>
    const long Fresh = 2344;

    Routine? _routine;
    volatile bool _suspend;
    bool _isInited, _reconnecting;

    /// <summary>What a connection has heard that is about to be replaced doesn't count.</summary>
    bool _replaced;

    /// <summary>Since when the server could let the player in, on the system's tick count.</summary>
    long _begun;

    /// <summary>The window that shows the current trouble.</summary>
    public IWindowNetworkProblemBase? Dialog { get; private set; }

    public bool IsRunning => _routine?.Running == true;

    /// <summary>The last sign of life in Unix milliseconds, kept only while a reconnection is under way.</summary>
    public long? SessionPingLastTime { get; set; }

    /// <summary>A reconnection had to start the loading again.</summary>
    public bool SessionIsDisconnectedDuringLoading { get; set; }
    public bool SessionIsReconnectingAfterDisconnection { get; set; }

    /// <summary>The server has sent the player away, perhaps for good.</summary>
    public bool SessionsIsDisconnectedByServerRequest { get; set; }
    public bool SessionsIsDisconnectedByServerRequestKill { get; set; }

    /// <summary>Off: a loss is final.</summary>
    public bool SessionEnableReconnectSystem { get; set; } = true;

    /// <summary>The client is changing rooms, or has its own reason to keep silent about a loss.</summary>
    public bool SessionIsSoftReboot { get; set; }
    public bool SessionSuppressDisconnectError { get; set; }

    public bool SessionSkipRoomChange { get; set; } = true;

    /// <summary>A server that answers pings but doesn't let the player in is silent, too.</summary>
    long? Silence => _client.StateId == Reloading ? Environment.TickCount64 - _begun : _netClient.Silence;

    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
    static long Level(string name, int seconds) => 1000L * Env.GetInt($"CONNECTION_PROBLEM_LEVEL_{name}_SEC", seconds);

    /// <summary>Watches on, or from now on. How the last connection ended doesn't matter any more.</summary>
    public void Start()
    {
        SessionEnableReconnectSystem = true;
        SessionsIsDisconnectedByServerRequest = SessionsIsDisconnectedByServerRequestKill = false;
        Resume();
        if (!IsRunning) _routine = Routines.Run(Run());
    }

    public void Stop() => _routine?.Stop();

    /// <summary>Callable from any thread unless it is to end the current reconnection too.</summary>
    public void Suspend(bool forceStopReconnecting)
    {
        _suspend = true;
        if (forceStopReconnecting) StopReconnecting();
    }

    public void Resume()
    {
        _suspend = false;
        _begun = Environment.TickCount64;
        Hear();
    }

    /// <summary>The server has just been heard, perhaps on a connection that came back by itself.</summary>
    public void Hear()
    {
        if (_reconnecting) (SessionPingLastTime, _replaced) = (Now, true);
    }

    /// <summary>The trouble is over, or somebody else cares for it.</summary>
    public void StopReconnecting()
    {
        if (!_isInited) return;
        _isInited = _reconnecting = false;
        SessionPingLastTime = null;
        var dialog = Dialog;
        Dialog = null;
        dialog?.Dispose();
    }

    IEnumerator Run()
    {
        // The way out of a failure may lead to a new connection at once, and that one is watched like any other.
        do
        {
            while (SessionEnableReconnectSystem) yield return Watch();
            ReportFailure();
        } while (SessionEnableReconnectSystem);
    }

    IEnumerator Watch()
    {
        if (_netClient.IsBroken && !_netClient.IsConnecting) OnLost();
        else if (IsMended())
        {
            Dialog?.Reconnected();
            SessionIsReconnectingAfterDisconnection = false;
            OrbLog.LogWarning(OrbLogType.Client, "Reconnected");
            yield return Wait.RealSeconds(ReconnectedTime);
            OrbLog.LogWarning(OrbLogType.Client, "Seems network problems has disappeared");
            StopReconnecting();
            Tracker.GlobalReconnectHided();
        }
        // Whoever closes all notices doesn't mean this one, which alone ends a vain wait.
        if (_isInited) ShowDialog();
        yield return Wait.RealSeconds(Interval);
        while (_suspend) yield return null;
    }

    void OnLost()
    {
        if (_client.StateId == Loading) _client.StopLoadingPanel();
        if (!_isInited)
        {
            Detect();
            SessionPingLastTime = Now - Level("TWO", 20);
        }
        if (!_reconnecting) StartReconnecting();
    }

    /// <summary>
    /// Whether there was trouble and the server has just been heard again. Meanwhile, too long a silence counts as trouble as well.
    /// </summary>
    bool IsMended()
    {
        if (_reconnecting && !_replaced || Silence is not { } silence) return false;
        var limit = Level("ONE", 40);
        if (limit > 0 && !_reconnecting)
        {
            if (_isInited && silence > limit)
            {
                if (_client.StateId == Loading) _client.StopLoadingPanel();
                StartReconnecting();
            }
            else if (!_isInited && silence > Level("TWO", 20)) Detect();
        }
        return _isInited && silence <= Fresh && _netClient.IsConnected && _client.StateId != Reloading;
    }

    void Detect()
    {
        OrbLog.LogWarning(OrbLogType.Network, "Problems detected");
        ShowDialog();
        Tracker.GlobalReconnectShown();
    }

    void StartReconnecting()
    {
        SessionIsReconnectingAfterDisconnection = _reconnecting = true;
        _replaced = false;
        if (_client.StateId == Loading) ChangeRoom(fast: false);
        else _client.SwitchToCurrentRoom();
        Dialog?.Connecting();
    }

    public void ShowDialog()
    {
        _isInited = true;
        if (Dialog is not { IsClosed: false }) Dialog = _windows.Open(OnLostFailedButtonAction, dialog => Dialog = dialog);
    }

    void ReportFailure()
    {
        if (SessionIsSoftReboot || SessionSuppressDisconnectError) return;
        if (!SessionsIsDisconnectedByServerRequest)
        {
            _javascript.CallJsFunction("game_error_user_disconnected()");
            ShowDialog();
            Dialog!.Failed();
        }
        else if (!_networkConfig.EnableSeamlessPlayIngameReconnect || SessionsIsDisconnectedByServerRequestKill)
            _javascript.CallJsFunction("game_error_user_killed()");
    }

    /// <summary>It took too long, or the player wants another try: the next server may be better.</summary>
    void OnLostFailedButtonAction(IWindowNetworkProblemBase window)
    {
        if (_client.IsContentPaneInitialized)
        {
            _client.SetNextRoomToConnect();
            window.ForceReconnect();
        }
        else if (_client.StateId == Loading)
        {
            _netClient.StopConnector();
            _netClient.Disconnect(DisconnectReason.Regular);
        }
        ChangeRoom(fast: _client.IsContentPaneInitialized);
    }

    /// <summary>A start that begins anew keeps trying until it has a connection.</summary>
    void ChangeRoom(bool fast) => _client.ChangeRoom(fast, () => SessionIsDisconnectedDuringLoading = true);
}
