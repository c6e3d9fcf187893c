using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino.Keno;

public class KenoConfig : CasinoGameConfig
{
    public override int GameId => 1;
    [Config(Name = "ENABLE_CASINO_GAME_1")] public override bool Enabled { get; set; } = true;
    [Config(Name = "CASINO_QUORLKENO_MINIGAME_UNLOCK_LEVEL")] public override int UnlockLevel { get; set; }
    [Config(Name = "CASINO_GAME_1_SUPPORTED_BY_PLATFORM")] public override bool IsSupportedByPlatform { get; set; } = true;
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_CASINO_GAME_1")] public override bool EnableDoubleMaxBetCasinoGame { get; set; }
}
