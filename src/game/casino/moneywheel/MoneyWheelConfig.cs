using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino.MoneyWheel;

public class MoneyWheelConfig : CasinoGameConfig
{
    public override int GameId => 3;
    [Config(Name = "ENABLE_CASINO_GAME_3")] public override bool Enabled { get; set; } = true;
    [Config(Name = "CASINO_MONEYWHEEL_MINIGAME_UNLOCK_LEVEL")] public override int UnlockLevel { get; set; } = 1;
    [Config(Name = "CASINO_GAME_3_SUPPORTED_BY_PLATFORM")] public override bool IsSupportedByPlatform { get; set; } = true;
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_CASINO_GAME_3")] public override bool EnableDoubleMaxBetCasinoGame { get; set; }
}
