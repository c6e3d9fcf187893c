using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Game;

public class GameManagerConfig : Config
{
    /// <summary>Whoever was away for longer starts in the lobby again. Seconds.</summary>
    [Config(Name = "INACTIVE_TIME_TO_SHOW_LANDING_SCREEN_SECONDS")]
    public int InactiveTimeToShowLandingScreen { get; set; } = 1800;
}
