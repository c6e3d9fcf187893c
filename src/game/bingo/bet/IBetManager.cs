using System.Numerics;

namespace Orb.Bingo.Bet;

/// <summary>Bets on the first ball of a round.</summary>
public interface IBetManager : IDisposable
{
    /// <summary>A ball lies in the tube as the player's bet, or doesn't any more.</summary>
    event Action<bool>? BetSet;

    /// <summary>Whether the way to the bet is to be seen.</summary>
    event Action<bool>? BetAvailable;

    /// <summary>A new level was reached; true while the bet is still locked.</summary>
    event Action<bool>? OnUnlockEvent;
    bool IsLockedByLevel { get; }

    void Reset();
    void ShowDialogBet();

    /// <summary>The balls come: what was chosen is forgotten, though the bet holds.</summary>
    void HideDialogBet();

    // What the tube has places for.
    BetButton CreateBetButton(Node holder);
    void CreateBetBall(Node holder);

    /// <param name="ballPosition">Where the ball lies in the window, from which it flies into the tube.</param>
    void ConfirmBet(int id, WindowBetController.BingoColor color, Vector2 ballPosition, Vector2 frameSize);
}
