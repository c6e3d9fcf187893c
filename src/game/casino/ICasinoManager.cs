using Orb.Common.Client.content.screens.main.casino;
using R3;

namespace Orb.Bingo.Casino;

/// <summary>Opens and closes the side games.</summary>
public interface ICasinoManager
{
    /// <summary>The player has closed a game or the list of games.</summary>
    event Action? CloseCasinoWindow;

    CasinoGame? CurrentGame { get; }

    /// <summary>A side game runs.</summary>
    bool GameStarted { get; }

    /// <summary>The open game, or the list of games, lies at the edge of the round.</summary>
    bool IsPutAside { get; }

    /// <summary>What was opened last.</summary>
    int CurrentGameId { get; }
    int CurrentSlotId { get; }

    bool IsLockedByLevel { get; }
    ReactiveProperty<bool> IsAutoSpinEnabled { get; }

    /// <summary>The game's presenter comes up: the server is told and its screen shown.</summary>
    void StartGame(CasinoGame? game, CasinoScreenType? screen);
    void ProcessMessage(Msg? message);

    /// <summary>Closes the open side game, if any.</summary>
    void Leave();
    void OpenGamesOverview();
    bool IsGameLockedByLevel(int gameId, int slotId);

    /// <summary>The program has this game.</summary>
    bool HasGame(int gameId, int slotId);

    /// <summary>Whether the game opened; slot machines are told apart by the second number.</summary>
    Task<bool> TryShowCasinoGame(int gameId, int slotId = 0, CancellationTokenSource? cancellation = null);
}
