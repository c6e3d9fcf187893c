using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Game.Balls.Tube;

public class BallsTubeConfig : Config
{
    /// <summary>Who comes in the middle of a round finds the last balls in the tube.</summary>
    [Config(Name = "ENABLE_DISPLAY_PREVIOUS_DRAWNED_BALLS")]
    public bool DisplayAlreadyShownBallsOnJoin { get; set; }

    /// <summary>An event has a golden ball of its own.</summary>
    [Config(Name = "SHOW_EVENT_GOLDENBALL")]
    public bool ShowEventGoldenBall { get; set; }

    /// <summary>Pictures that come with an event; 0 for the game's own.</summary>
    [Config(Name = "BALL_THEME")]
    public int BallThemeId { get; set; }
}
