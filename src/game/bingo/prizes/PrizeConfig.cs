using Orb.Framework.Configs.Configs;

namespace Orb.Common.Game.Mobile;

public class PrizeConfig : Config
{
    /// <summary>While balls roll, a prize that is won shows nothing more than that.</summary>
    [Config(Name = "ENABLE_WINNINGS_DISPLAYED_WHEN_CLAIMED")]
    public bool WinningDisplayedWhenClaimed { get; set; }

    [Config(Name = "MAX_WINNERS_TO_DISPLAY")]
    public int MaxWinnersToDisplay { get; set; } = 10;
}
