using Orb.Bingo.Network;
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

    /// <summary>Whoever is in the lobby stays there.</summary>
    public void ChangeRoom(bool fast, Action? beforeNewStart = null) => Client.ChangeRoom(fast, forceReconnect: Pane.IsLandingScreenVisible, null, beforeNewStart);
    public void SetNextRoomToConnect() => Client.SetNextRoomToConnect();
    public void StopLoadingPanel() => Client.StopLoadingPanel();
    public void Reload() => Client.Reload();
    public void ReturnToLoginScreen() => Client.ReturnToLoginScreen(fast: true, forceReconnect: true);
}
