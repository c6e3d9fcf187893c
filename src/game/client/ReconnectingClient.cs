using Orb.Bingo.Filter;
using Orb.Bingo.Network;
using Orb.Bingo.Welcome;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client;

/// <summary>The client as those see it who watch its connection.</summary>
public class ReconnectingClient : IReconnectingClient
{
    static Client Client => Env.GetClient();

    public int StateId => Client.StateId;
    public bool IsContentPaneInitialized => Pane.Initialized;
    public bool IsLoadingWindowOpen => Loading.IsWindowOpened;

    public void SwitchToCurrentRoom() => Client.SwitchRoom(Rooms.GetCurrentRoom(), forceReconnect: true, fast: true);

    /// <summary>Whoever is in the lobby or at home stays there.</summary>
    public void ChangeRoom(bool fast, Action? beforeNewStart = null) => Client.ChangeRoom(fast,
        forceReconnect: Pane.IsLandingScreenVisible || Windows.IsOpened<WelcomeWindowController>(), null, beforeNewStart);

    /// <summary>Passes over rooms in which the player couldn't play.</summary>
    public void SetNextRoomToConnect()
    {
        var canEnter = Service<BingoFilterByCanEnter>();
        Client.SetNextRoomToConnect(next => Rooms.GetRoom(next.port) is not { } room || canEnter.Validate(room));
    }

    public void StopLoadingPanel() => Client.StopLoadingPanel();
    public void Reload() => Client.Reload();
    public void ReturnToLoginScreen() => Client.ReturnToLoginScreen(fast: true, forceReconnect: true);
}
