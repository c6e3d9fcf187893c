using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino.HiLo;

public class HiLoConfig : CasinoGameConfig
{
    public override int GameId => 4;
    [Config(Name = "ENABLE_CASINO_GAME_4")] public override bool Enabled { get; set; } = true;
    [Config(Name = "CASINO_HILO_MINIGAME_UNLOCK_LEVEL")] public override int UnlockLevel { get; set; }
    [Config(Name = "CASINO_GAME_4_SUPPORTED_BY_PLATFORM")] public override bool IsSupportedByPlatform { get; set; } = true;
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_CASINO_GAME_4")] public override bool EnableDoubleMaxBetCasinoGame { get; set; }
}
