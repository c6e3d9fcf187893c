namespace Orb.Bingo.Bet;

/// <summary>Bets on the first ball of a round.</summary>
public interface IBetManager
{
    /// <summary>A ball lies in the tube as the player's bet, or doesn't any more.</summary>
    event Action<bool>? BetSet;

    // What the tube has places for.
    void CreateBetBall(Node holder);
    void CreateBetButton(Node holder);
}
