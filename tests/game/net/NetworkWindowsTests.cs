using Orb.Bingo.Network;
using Orb.Common.Client;
using Orb.Driver;
using Orb.Framework.Core.Network;
using Orb.Server;

namespace Orb.Game.Tests.Net;

public class NetworkWindowsTests
{
    /// <summary>Does what the client shell does in a room: connects to the same server again.</summary>
    sealed class Shell(BingoNetClient net, ServerAddresses server) : IReconnectingClient
    {
        public int StateId { get; private set; } = Protocol.STATE_FREE;
        public bool IsContentPaneInitialized => true;
        public bool IsLoadingWindowOpen => false;
        public NetworkMonitor? Monitor;
        public int Switches;

        public void SwitchToCurrentRoom()
        {
            Switches++;
            StateId = Protocol.STATE_RELOADING;
            net.Disconnect(DisconnectReason.Regular);
            net.CreateConnection(BingoNetClient.GetConnectionConfig(server.Host, server.RoomPorts[0]));
            net.StartReconnecting();
            Routines.Run(net.StartConnection(-1));
            Monitor?.Start();
        }

        public void Loaded() => StateId = Protocol.STATE_FREE;
        public void ChangeRoom(bool fast, Action? beforeNewStart) => SwitchToCurrentRoom();
        public void SetNextRoomToConnect() { }
        public void StopLoadingPanel() { }
        public void Reload() { }
        public void ReturnToLoginScreen() { }
    }

    /// <summary>The real client would connect on its own.</summary>
    static async Task<Play> StartWithoutClient()
    {
        var play = await Play.Start();
        GameApp.Current.Scene.Get<ClientBehaviour>()!.Enabled = false;
        return play;
    }

    [Fact]
    public async Task A_dropped_connection_is_shown_and_comes_back()
    {
        await using var play = await StartWithoutClient();
        var net = Container.Root.Resolve<BingoNetClient>();
        var shell = new Shell(net, play.Server.Addresses);
        shell.SwitchToCurrentRoom();
        play.Until(() => net.IsConnected, "a connection");
        shell.Loaded();
        shell.Monitor = Container.Root.Create<NetworkMonitor>(shell);
        shell.Monitor.Start();

        play.Server.Command("drop");
        play.See("Strip");
        play.Until(() => net.IsConnected, "the connection to come back");
        shell.Loaded();
        play.SeeNoMore("Strip");
        Assert.Equal(2, shell.Switches);

        Container.Root.Create<ForceLogoutWindow>(shell, shell.Monitor).Open();
        play.Click(play.See("window_force_logout").All<Button>()[0].Node);
        play.SeeNoMore("window_force_logout");
        Assert.Equal(3, shell.Switches);
        Assert.Empty(play.Failures);
    }

    [Fact]
    public async Task A_strip_gives_up_to_a_dialog_that_tries_on()
    {
        const string patience = "CONNECTION_PROBLEM_LEVEL_ZERO_SEC";
        await using var play = await StartWithoutClient();
        Env.Put(patience, 1);
        try
        {
            var given = 0;
            IWindowNetworkProblemBase shown = null!;
            shown = Container.Root.Resolve<INetworkProblemWindows>().Open(window => { given++; window.ForceReconnect(); }, dialog => shown = dialog);
            play.See("Strip");
            play.See("Failed");
            Assert.False(play.Sees("Strip"));
            Assert.Equal(1, given);

            play.Click(play.See("Failed").FindDeep("Button")!);
            Assert.Equal(2, given);
            Assert.True(play.Sees("Trying") && !play.Sees("Failed"));
            play.Until(() => given == 3, "the dialog to give up");
            shown.Reconnected();
            play.Wait(3);
            Assert.Equal(3, given);
            shown.Dispose();
            play.SeeNoMore("Trying");
            Assert.Empty(play.Failures);
        }
        finally { Env.Put(patience, 60); }
    }
}
