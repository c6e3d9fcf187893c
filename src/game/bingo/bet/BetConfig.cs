using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Bet;

public enum LogType { BingoBet = 0 }

public class BetConfig : Config
{
    [Config(Name = "ENABLE_BINGO_BET")] public bool EnableBingoBet { get; set; }

    /// <summary>Below 2 it is open to everybody.</summary>
    [Config(Name = "BINGO_BET_UNLOCK_LEVEL")] public int UnlockLevel { get; set; } = 1;
    [Config(Name = "SHOW_EVENT_BET_BUTTON")] public bool ShowEventBetButton { get; set; }
}
