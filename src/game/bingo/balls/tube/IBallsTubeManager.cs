namespace Orb.Bingo.Game.Balls.Tube;

/// <summary>The tube into which the drawn balls roll.</summary>
public interface IBallsTubeManager
{
    void CreateBallsTubeView(Node container);
}

/// <summary>The tube as the game screen drives it: between the balls it shows the countdown.</summary>
public interface IBallsTubeTimer
{
    /// <param name="start">The countdown begins now; otherwise somebody else starts it, or it runs.</param>
    void ShowTimer(string message, bool start);
    void HideTimer();
    void ClearBalls();
}
