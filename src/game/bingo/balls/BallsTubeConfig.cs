using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Game.Balls.Tube;

public class BallsTubeConfig : Config
{
    /// <summary>An event has a golden ball of its own.</summary>
    [Config(Name = "SHOW_EVENT_GOLDENBALL")]
    public bool ShowEventGoldenBall { get; set; }
}
