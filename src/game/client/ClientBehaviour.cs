using System.Collections;
using Orb.Bingo.Client.Logger;
using Orb.Bingo.Game;
using Orb.Bingo.Localization;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Facebook;
using Orb.Common.Push;
using Orb.Common.Util.support;
using Orb.Framework.Core.Pause;
using Orb.Framework.Localization.Core;
using Orb.Game;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

/// <summary>
/// Brings the client to life with the scene, drives it in each frame, and closes its connection when the application is paused for long.
/// </summary>
public class ClientBehaviour : Component
{
    const int PauseSeconds = 31;

    readonly Lock locker = new();
    string? server, port;
    Client? client;
    IClientBehaviorController? _clientBehaviorController;
    CancellationTokenSource? activityMonitor;
    bool roomListWait = true;
    DateTime? lastActiveTime;

    /// <summary>The player was away for so long that the lobby is the better place to come back to.</summary>
    public bool showLandingOnAppPause;

    public RoomListParser RoomListParser { get; private set; } = null!;

    /// <summary>It scales the canvas on which the scene hangs.</summary>
    public MyCanvasScaler MyCanvasScaler => Node.GetOrAdd<MyCanvasScaler>();

    /// <summary>The player has chosen a game server for tests.</summary>
    public bool IsForcedRoom => !string.IsNullOrEmpty(server) && !string.IsNullOrEmpty(port);

    protected override void OnStart() => StartRoutine(Begin());

    IEnumerator Begin()
    {
        OrbLog.Log(OrbLogType.Client, LogLevel.Info, "ClientBehaviour started...");
        _clientBehaviorController = Service<IClientBehaviorController>();
        _clientBehaviorController.OnPauseApplication += OnPauseStatusChange;
        client = new Client(this);
        OrbLog.Log(OrbLogType.Client, "MyCanvasScaler setup started...");
        MyCanvasScaler.Setup();
        Login.GetForcedConfiguration(out server, out port, clear: false);

        var address = GameApp.Current.Options.RoomList;
        if (!address.IsCompleted) yield return address;
        Client.ChooseLogin(GameApp.Current.Options.Away ? address.Result : null);
        RoomListParser = new RoomListParser(address.Result);
        yield return RoomListParser.RequestRoomList();
        roomListWait = false;

        Service<Bingo.Localization.ILocalizationManager>().SetClientLanguage();
        Configuration.UpdateServer(server, port);
        InitLocalizationManager();
        OrbLog.LogWarning(OrbLogType.Client, "ClientBehaviour being started ! ({0}:{1})", server, port);
        client.Init(RoomListParser);
        Service<Bingo.AssetBundles.IAssetBundlesManager>().InitializeAssetBundles().ReportFailure();
        Service<IFacebookManager>().Init();
        Service<OneSignalManager>().Create();
    }

    static void InitLocalizationManager()
    {
        var texts = Service<Framework.Localization.Core.ILocalizationManager>();
        if (texts.Initialized) return;
        texts.Initialize(Service<IDataProvider>(), Configuration.GetParam("GAME_LANGUAGE"));
        Signals.SendEmpty<InitLocalizationSignal>();
    }

    protected override void OnUpdate()
    {
        if (!roomListWait) client?.Update();
    }

    protected override void OnDestroy()
    {
        activityMonitor?.Cancel();
        if (_clientBehaviorController != null) _clientBehaviorController.OnPauseApplication -= OnPauseStatusChange;
        client?.OnDestroy();
        client = null;
    }

    /// <summary>The player came in through a notice, which leads where he wants to be.</summary>
    public void AppWasOpenFromActionButton(string? actionId) => showLandingOnAppPause = false;

    // ---- pause

    void OnPauseStatusChange(PauseStatus status)
    {
        if (client == null || roomListWait) return;
        if (status == PauseStatus.Pause) OnPaused(client);
        else OnResumed(client);
    }

    void OnPaused(Client client)
    {
        if (Pane.Initialized) Pane.IsInitAndReadyForAction = false;
        OrbLog.Log(OrbLogType.Client, LogLevel.Info, "needToCloseSocket {0}", client.needToCloseSocket);
        if (client.needToCloseSocket)
        {
            activityMonitor?.Cancel();
            activityMonitor = new CancellationTokenSource();
            CloseAfterLongPause(client, activityMonitor.Token).ReportFailure();
        }
        Preferences.Save();
        lastActiveTime = AppState.PausedSince;
    }

    /// <summary>Runs in the background: a paused application has no frames.</summary>
    async Task CloseAfterLongPause(Client client, CancellationToken resumed)
    {
        var (net, monitor) = (Net, ConnectionMonitor);
        // After the machine's sleep the time is already over.
        var left = AppState.PausedSince.AddSeconds(PauseSeconds) - DateTime.UtcNow;
        try
        {
            if (left > TimeSpan.Zero) await Task.Delay(left, resumed).ConfigureAwait(false);
        }
        catch (OperationCanceledException) { return; }
        lock (locker)
        {
            if (resumed.IsCancellationRequested) return;
            OrbLog.Log(OrbLogType.Client, LogLevel.Info, "Closing socket");
            client.ClearMessageQueue();
            net.CloseSocket();
            monitor.Suspend(false);
        }
    }

    void OnResumed(Client client)
    {
        lock (locker) activityMonitor?.Cancel();
        if (client.needToCloseSocket) ConnectionMonitor.Resume();
        client.needToCloseSocket = true;

        if (lastActiveTime is not { } last) return;
        if (DateTime.UtcNow - last > TimeSpan.FromSeconds(Service<GameManagerConfig>().InactiveTimeToShowLandingScreen))
            showLandingOnAppPause = true;
        if (Net.IsConnected && !showLandingOnAppPause && Pane.Initialized) Pane.IsInitAndReadyForAction = true;
    }
}
