using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino.VideoPoker;

public class VideoPokerConfig : CasinoGameConfig
{
    public override int GameId => 2;
    [Config(Name = "ENABLE_CASINO_GAME_2")] public override bool Enabled { get; set; } = true;
    [Config(Name = "CASINO_VIDEOPOKER_MINIGAME_UNLOCK_LEVEL")] public override int UnlockLevel { get; set; }
    [Config(Name = "CASINO_GAME_2_SUPPORTED_BY_PLATFORM")] public override bool IsSupportedByPlatform { get; set; } = true;
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_CASINO_GAME_2")] public override bool EnableDoubleMaxBetCasinoGame { get; set; }
}
