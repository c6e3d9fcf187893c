using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino.BlackJack;

public class BlackJackConfig : CasinoGameConfig
{
    public override int GameId => 5;
    [Config(Name = "ENABLE_CASINO_GAME_5")] public override bool Enabled { get; set; } = true;
    [Config(Name = "CASINO_BLACKJACK_MINIGAME_UNLOCK_LEVEL")] public override int UnlockLevel { get; set; } = 1;
    [Config(Name = "CASINO_GAME_5_SUPPORTED_BY_PLATFORM")] public override bool IsSupportedByPlatform { get; set; } = true;
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_CASINO_GAME_5")] public override bool EnableDoubleMaxBetCasinoGame { get; set; }
}
