namespace Orb.Bingo.Game.Balls;

/// <summary>The one record of the balls drawn in this round.</summary>
public interface IBallsManager : IDisposable
{
    event Action? BallsCleared;

    /// <summary>The server has told all balls so far.</summary>
    event Action<IReadOnlyList<int>>? AlreadyShownBallsSet;
    event Action<int>? BallShown;

    /// <summary>In their order. It changes with the round: copy it to keep it.</summary>
    IReadOnlyList<int> PlayedBalls { get; }
    bool IsBallShown(int number);
}
