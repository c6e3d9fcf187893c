using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino.Slots;

/// <summary>What the server sets for one slot machine.</summary>
public abstract class SlotMachineConfig : CasinoGameConfig
{
    public override int GameId => 6;
}

public class DuziViZovuverConfig : SlotMachineConfig
{
    public override int SubTypeId => 3;
    [Config(Name = "ENABLE_SLOTS_MINI_3")] public override bool Enabled { get; set; }
    [Config(Name = "CASINO_DUZIVIZOVUVER_MINIGAME_UNLOCK_LEVEL")] public override int UnlockLevel { get; set; } = 1;
    [Config(Name = "SLOTS_GAME_3_SUPPORTED_BY_PLATFORM")] public override bool IsSupportedByPlatform { get; set; } = true;
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_SLOT_3")] public override bool EnableDoubleMaxBetCasinoGame { get; set; }
}

public class ZuvoDudeConfig : SlotMachineConfig
{
    public override int SubTypeId => 13;
    [Config(Name = "ENABLE_SLOTS_MINI_13")] public override bool Enabled { get; set; }
    [Config(Name = "CASINO_ZUVODUDE_MINIGAME_UNLOCK_LEVEL")] public override int UnlockLevel { get; set; } = 1;
    [Config(Name = "SLOTS_GAME_13_SUPPORTED_BY_PLATFORM")] public override bool IsSupportedByPlatform { get; set; } = true;
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_SLOT_13")] public override bool EnableDoubleMaxBetCasinoGame { get; set; }
}

public class MiniSlotsConfig : SlotMachineConfig
{
    public override int SubTypeId => 14;
    [Config(Name = "ENABLE_SLOTS_MINI_14")] public override bool Enabled { get; set; }
    [Config(Name = "CASINO_SLOTS_MINIGAME_UNLOCK_LEVEL")] public override int UnlockLevel { get; set; } = 1;
    [Config(Name = "SLOTS_GAME_14_SUPPORTED_BY_PLATFORM")] public override bool IsSupportedByPlatform { get; set; } = true;
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_SLOT_14")] public override bool EnableDoubleMaxBetCasinoGame { get; set; }
}
