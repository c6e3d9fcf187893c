using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Orb.Bingo.Javascript.Request;
using Orb.Bingo.Network;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.Network.Messages.LogFormatter;

namespace Orb.Game.Tests.Net;

public sealed class NetworkMonitorTests : IDisposable
{
    /// <summary>The client shell and the window, which only note what they are asked for.</summary>
    sealed class Stage : INetworkProblemWindows, IWindowNetworkProblemBase, IReconnectingClient, IJavascriptRequestManager
    {
        public readonly List<string> Done = [];
        public Action? Changed;
        Action<IWindowNetworkProblemBase> lostFailed = null!;

        public int StateId { get; set; } = Protocol.STATE_FREE;
        public bool IsContentPaneInitialized => StateId != Protocol.STATE_LOADING;
        public void SwitchToCurrentRoom() => Done.Add("switch");
        public void ChangeRoom(bool fast, Action? beforeNewStart)
        {
            Done.Add(fast ? "change fast" : "change");
            beforeNewStart?.Invoke();
            Changed?.Invoke();
        }
        public void SetNextRoomToConnect() => Done.Add("next");
        public void StopLoadingPanel() => Done.Add("stop panel");
        public bool IsLoadingWindowOpen => false;
        public void Reload() => Done.Add("reload");
        public void ReturnToLoginScreen() => Done.Add("login");
        public void CallJsFunction(string call) => Done.Add(call);
        public void InvokeOpenWindow(string arg) { }
        public void GetAppletParamsCall() { }
        public void AddFullScreenChangedListener() { }

        public IWindowNetworkProblemBase Open(Action<IWindowNetworkProblemBase> lostFailedButtonAction,
            Action<IWindowNetworkProblemBase> replaced)
        {
            lostFailed = lostFailedButtonAction;
            IsClosed = false;
            Done.Add("open");
            return this;
        }
        public bool IsClosed { get; set; }
        public void Connecting() => Done.Add("connecting");
        public void Reconnected() => Done.Add("reconnected");
        public void Failed()
        {
            Done.Add("failed");
            lostFailed(this);
        }
        public void ForceReconnect() => Done.Add("force");
        public void Dispose() => Done.Add("close");
    }

    readonly Stage stage = new();
    readonly World world = new();
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly BingoNetClient net = new(new SignalManager(new LogFormatterResolver()));
    readonly NetworkMonitor monitor;

    public NetworkMonitorTests()
    {
        server.Start();
        monitor = new(net, stage, stage, stage, new NetworkConfig());
        Connect();
        monitor.Start();
    }

    public void Dispose()
    {
        net.Dispose();
        server.Dispose();
        world.Dispose();
    }

    void Connect()
    {
        net.CreateConnection(new() { Address = "127.0.0.1", Port = ((IPEndPoint)server.LocalEndpoint).Port });
        Routines.Run(net.StartConnection(-1));
        while (net.IsConnecting)
        {
            Thread.Sleep(1);
            world.Step(0);
        }
        Assert.False(net.IsBroken);
    }

    void Lose()
    {
        net.CloseSocket();
        SpinWait.SpinUntil(() => net.IsBroken, 5000);
    }

    void Pass(double seconds)
    {
        for (; seconds > 0; seconds -= .5) world.Step(.5);
    }

    [Fact]
    public void A_loss_in_the_game_is_shown_and_mended()
    {
        Pass(5);
        monitor.Suspend(false);
        Lose();
        Pass(5);
        Assert.Empty(stage.Done);

        monitor.Resume();
        Pass(5);
        Assert.Equal(["open", "switch", "connecting"], stage.Done);
        Assert.True(monitor.SessionIsReconnectingAfterDisconnection);

        // With it gone, nobody would give up a reconnection that comes to nothing.
        stage.IsClosed = true;
        Pass(1);
        Assert.Equal("open", stage.Done[^1]);
        stage.Done.RemoveAt(3);

        stage.StateId = Protocol.STATE_RELOADING;
        Connect();
        monitor.Start();
        Pass(1);
        stage.StateId = Protocol.STATE_FREE;
        Pass(1);
        Assert.Equal(["reconnected"], stage.Done.Skip(3));
        Pass(3);
        Assert.Equal(["close"], stage.Done.Skip(4));
        Assert.Null(monitor.Dialog);
        Assert.False(monitor.SessionIsReconnectingAfterDisconnection);
    }

    [Fact]
    public void The_server_that_follows_on_a_closed_one_is_watched_too()
    {
        stage.Changed = monitor.Start;
        monitor.SessionEnableReconnectSystem = false;
        Pass(1);
        Assert.Contains("change fast", stage.Done);
        Lose();
        Pass(4);
        Assert.Equal("switch", stage.Done[^2]);
    }

    [Fact]
    public void A_loss_while_loading_starts_anew()
    {
        stage.StateId = Protocol.STATE_LOADING;
        Lose();
        Pass(.5);
        Assert.Equal(["stop panel", "open", "change", "connecting"], stage.Done);
        Assert.True(monitor.SessionIsDisconnectedDuringLoading);

        // After a vain minute, too, it isn't tried just once.
        monitor.SessionIsDisconnectedDuringLoading = false;
        stage.Failed();
        Assert.True(monitor.SessionIsDisconnectedDuringLoading);

        monitor.Hear();
        Pass(1);
        Assert.DoesNotContain("reconnected", stage.Done);
        Connect();
        monitor.Hear();
        Pass(.5);
        Assert.Equal("reconnected", stage.Done[^1]);
    }

    /// <summary>So is one that answers pings, but doesn't let the player in.</summary>
    [Theory]
    [InlineData(Protocol.STATE_FREE, true, "open", "reconnected", "close")]
    [InlineData(Protocol.STATE_FREE, false, "open", "switch", "connecting")]
    [InlineData(Protocol.STATE_RELOADING, true, "open", "switch", "connecting")]
    public void A_silent_server_is_trouble_too(int state, bool speaksAgain, params string[] expected)
    {
        stage.StateId = state;
        Env.Put("CONNECTION_PROBLEM_LEVEL_TWO_SEC", 3);
        Env.Put("CONNECTION_PROBLEM_LEVEL_ONE_SEC", expected.Contains("switch") ? 4 : 40);
        using var peer = server.AcceptTcpClient();
        var speaks = state == Protocol.STATE_RELOADING;
        try
        {
            Until(1);
            speaks = speaksAgain;
            Until(3);
            Assert.Equal(expected, stage.Done);
        }
        finally
        {
            Env.Put("CONNECTION_PROBLEM_LEVEL_TWO_SEC", null);
            Env.Put("CONNECTION_PROBLEM_LEVEL_ONE_SEC", null);
        }

        void Until(int events)
        {
            var watch = Stopwatch.StartNew();
            while (stage.Done.Count < events)
            {
                if (speaks) peer.GetStream().Write(Frames.Write(new Msg.LongM(Protocol.S_PONG, 0)));
                Assert.True(watch.Elapsed.TotalSeconds < 15, "Nothing happened after " + string.Join(", ", stage.Done));
                Thread.Sleep(5);
                world.Step(.5);
            }
        }
    }

    [Theory]
    [InlineData(false, "game_error_user_disconnected()", "open", "failed", "next", "force", "change fast")]
    [InlineData(true, "game_error_user_killed()")]
    public void Without_reconnection_a_loss_is_final(bool sentAway, params string[] expected)
    {
        (monitor.SessionEnableReconnectSystem, monitor.SessionsIsDisconnectedByServerRequest) = (false, sentAway);
        Pass(5);
        Assert.Equal(expected, stage.Done);
        Assert.False(monitor.IsRunning);

        stage.Done.Clear();
        Connect();
        monitor.Start();
        Lose();
        Pass(4);
        Assert.Contains("switch", stage.Done);
    }
}
