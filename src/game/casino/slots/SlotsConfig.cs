using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino.Slots;

/// <summary>What the server sets for the slot machines, mostly by machine; 0 holds for all that have no entry of their own.</summary>
public class SlotsConfig : Config
{
    public const int DefaultSlotTypeId = 0, BigWinType = 0, SuperWinType = 1, MegaWinType = 2;

    [Config(Name = "PRINT_SPIN_DEBUG_INFO")] public bool PrintSpinDebugInfo { get; set; }
    [Config(Name = "ENABLE_SLOTS_SYMBOL_ANIMATIONS_", AggregateByPrefix = true)]
    public Dictionary<int, bool> EnableSlotsSymbolAnimations { get; set; } = new() { [3] = true, [13] = true };
    [Config(Name = "CASINO_SLOTS_WINNINGS_MAX_DECIMAL_COUNT")] public int WinningsMaxDecimalCount { get; set; } = 2;

    [Config(Name = "SLOTS_REEL_ANIMATION_DURATION_SECONDS_", AggregateByPrefix = true)]
    public Dictionary<int, float> ReelAnimationDurations { get; set; } = new() { [14] = 1.8f, [3] = 2.65f, [13] = 2.65f };
    [Config(Name = "SLOTS_REEL_AUTO_SPIN_ANIMATION_DURATION_SECONDS_", AggregateByPrefix = true)]
    public Dictionary<int, float> AutoSpinReelAnimationDurations { get; set; } = new() { [14] = 1.4f, [3] = 1.75f, [13] = 1.75f };
    [Config(Name = "SLOTS_REEL_ANIMATION_ANTICIPATION_ADDITION_SECONDS_", AggregateByPrefix = true)]
    public Dictionary<int, float> ReelAnimationDurationAdditionAnticipation { get; set; } = new() { [14] = 2, [3] = 1.75f, [13] = 1.75f };

    /// <summary>The share of a spin for which all reels turn.</summary>
    [Config(Name = "SLOTS_REEL_ANIMATION_DURATION_BASE_PERCENTAGE_", AggregateByPrefix = true)]
    public Dictionary<int, int> ReelAnimationDurationBasePercentage { get; set; } = new() { [DefaultSlotTypeId] = 50 };

    /// <summary>From this many of the highest bets on, a win is celebrated.</summary>
    [Config(Name = "SLOTS_BIG_WIN_MAX_BET_MULTIPLIER_THRESHOLD_", AggregateByPrefix = true)]
    public Dictionary<int, long> BigWinMaxBetMultiplierThresholds { get; set; } = new() { [DefaultSlotTypeId] = 5 };
    [Config(Name = "SLOTS_SUPER_WIN_MAX_BET_MULTIPLIER_THRESHOLD_", AggregateByPrefix = true)]
    public Dictionary<int, long> SuperWinMaxBetMultiplierThresholds { get; set; } = new() { [DefaultSlotTypeId] = 10 };
    [Config(Name = "SLOTS_MEGA_WIN_MAX_BET_MULTIPLIER_THRESHOLD_", AggregateByPrefix = true)]
    public Dictionary<int, long> MegaWinMaxBetMultiplierThresholds { get; set; } = new() { [DefaultSlotTypeId] = 20 };

    [Config(Name = "ENABLE_SLOTS_GAMES_IN_CHAT")] public List<int> SlotGamesEnabledInChat { get; set; } = [3, 13, 14];

    public bool IsSlotsSymbolAnimationEnabled(int slotId) => EnableSlotsSymbolAnimations.GetValueOrDefault(slotId);
    public int GetReelAnimationDurationBasePercentage(int slotId)
        => ReelAnimationDurationBasePercentage[GetConfiguredSlotType(ReelAnimationDurationBasePercentage, slotId)];

    /// <summary>How a win is celebrated; -1: not at all.</summary>
    public int GetSpecialWinType(int slotId, long coinsWon, long maxBet)
    {
        return Reaches(MegaWinMaxBetMultiplierThresholds) ? MegaWinType :
            Reaches(SuperWinMaxBetMultiplierThresholds) ? SuperWinType :
            Reaches(BigWinMaxBetMultiplierThresholds) ? BigWinType : -1;

        bool Reaches(Dictionary<int, long> thresholds)
            => thresholds.TryGetValue(GetConfiguredSlotType(thresholds, slotId), out var threshold) && coinsWon >= maxBet * threshold;
    }

    public static int GetConfiguredSlotType<T>(Dictionary<int, T> map, int slotId) => map.ContainsKey(slotId) ? slotId : DefaultSlotTypeId;
}
