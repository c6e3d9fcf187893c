namespace Orb.Bingo.Casino;

public interface ICasinoManager
{
    void ProcessMessage(Msg? message);

    /// <summary>A side game runs.</summary>
    bool GameStarted { get; }

    /// <summary>Closes the open side game, if any.</summary>
    void Leave();

    bool IsLockedByLevel { get; }
    void OpenGamesOverview();

    /// <summary>Whether the game opened; slot machines are told apart by the second number.</summary>
    Task<bool> TryShowCasinoGame(int gameId, int slotId = 0, CancellationTokenSource? cancellation = null);
}
