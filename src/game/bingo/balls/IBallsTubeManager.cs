namespace Orb.Bingo.Game.Balls.Tube;

/// <summary>The tube into which the drawn balls roll.</summary>
public interface IBallsTubeManager { void CreateBallsTubeView(Node container); }
