namespace Orb.Bingo.Network;

public enum NetworkProblemsState { ProblemDetected = 0, Connecting = 1, Reconnected = 2, Failed = 3 }

/// <summary>The dialog or strip that shows a problem with the connection.</summary>
public interface IWindowNetworkProblemBase : IDisposable
{
    /// <summary>It has gone, perhaps with all other notices.</summary>
    bool IsClosed { get; }

    void Connecting();
    void Reconnected();

    /// <summary>Shows the failure and does what the window was given for that case.</summary>
    void Failed();

    /// <summary>Starts over with another server.</summary>
    void ForceReconnect();
}

public interface INetworkProblemWindows
{
    /// <summary>Opens the strip or the dialog. A strip that gives up opens the dialog and passes it on as its replacement.</summary>
    IWindowNetworkProblemBase Open(Action<IWindowNetworkProblemBase> lostFailedButtonAction, Action<IWindowNetworkProblemBase> replaced);
}

/// <summary>What the client shell does about a lost connection.</summary>
public interface IReconnectingClient
{
    int StateId { get; }

    /// <summary>The main screen has been set up after the first load.</summary>
    bool IsContentPaneInitialized { get; }

    /// <summary>Enters the current room again, without a logout and without the loading window.</summary>
    void SwitchToCurrentRoom();

    /// <summary>Connects to the current server and port again; while the game is still loading, by a new start.</summary>
    void ChangeRoom(bool fast, Action? beforeNewStart = null);

    /// <summary>The next connection goes to the next server of the room list.</summary>
    void SetNextRoomToConnect();

    void StopLoadingPanel();

    bool IsLoadingWindowOpen { get; }

    /// <summary>Ends everything and starts the game again.</summary>
    void Reload();
    void ReturnToLoginScreen();
}
