using Orb.Bingo.Backgrounds;
using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Casino;

/// <summary>All side games together.</summary>
public class CasinoConfig : Config, IBackgroundConfig
{
    public const int DefaultCheckValue = -1;

    public const string SF_BALLDROP = "minigames/balldrop", SF_CLICK = "minigames/click", SF_COLLECT = "minigames/collect",
        SF_CARD_DRAW = "minigames/carddraw",
        SF_HIT = "minigames/hit", SF_SPIN_START = "minigames/sfx_spin_start", SF_SPIN_STOP = "minigames/sfx_spin_stop",
        SF_SPIN_LOOP = "minigames/sfx_spin_loop",
        SF_SPIN_SYMBOL = "minigames/sfx_getsymbol", SFX_CHANGE_BET_DECREASE = "sfx_change_bet_decrease",
        SFX_CHANGE_BET_DECREASE_END = "sfx_change_bet_decrease_end",
        SFX_CHANGE_BET_INCREASE = "sfx_change_bet_increase", SFX_CHANGE_BET_INCREASE_END = "sfx_change_bet_increase_end";

    [Config(Name = "ENABLE_CASINO_GAMES")] public bool EnableCasinoGames { get; set; }

    /// <summary>Single games open with the player's level, and tell so.</summary>
    [Config(Name = "ENABLE_CASINO_GAMES_LOCKED_BY_LEVEL")] public bool EnableCasinoGamesLockedByLevel { get; set; }
    [Config(Name = "ENABLE_CASINO_GAMES_MIN_LEVEL")] public int EnableCasinoGamesMinLevel { get; set; } = 1;

    /// <summary>In whole coins: the first bet of a player who has never chosen one.</summary>
    [Config(Name = "NEW_USER_DEFAULT_BET")] public int NewUserDefaultBet { get; set; } = DefaultCheckValue;
    public bool HasNewUserDefaultBet => NewUserDefaultBet != DefaultCheckValue;

    /// <summary>By slot machine: its highest bet can be doubled.</summary>
    [Config(Name = "ENABLE_DOUBLE_MAX_BET_SLOT_", AggregateByPrefix = true)]
    public Dictionary<int, bool> EnableDoubleMaxBet { get; set; } =
        [];
    public bool IsSlotsDoubleMaxBetEnabled(int slotId) => EnableDoubleMaxBet.GetValueOrDefault(slotId);

    [Config(Name = "CASINO_LANDING_PAGE_THEME_BACKGROUND")] public int BackgroundId { get; set; } = 81;

    /// <summary>Games beside the bingo cards. The server's name for it ends in a blank.</summary>
    [Config(Name = "ENABLE_MINI_GAMES_IN_CHAT ")] public List<int> CasinoGamesEnabledInChat { get; set; } = [4, 3, 2, 5];
}

/// <summary>The side games beside the bingo cards.</summary>
public class CasinoDualPlayConfig : Config
{
    [Config(Name = "ENABLE_CASINO_DUAL_PLAY")] public bool IsDualPlayEnabled { get; set; }
    [Config(Name = "ENABLED_SLOTS_GAMES_DUAL_PLAY")] public bool IsDualPlaySlotsEnabled { get; set; } = true;
    [Config(Name = "ENABLED_MINI_GAMES_DUAL_PLAY")] public bool IsDualPlayMiniGamesEnabled { get; set; } = true;
}

/// <summary>What the server remembers for the player.</summary>
public class CasinoUserConfig : PropertyUserConfig
{
    public const int DefaultCheckValue = -1;

    /// <summary>He has seen how the side games opened.</summary>
    [UserConfigProperty("USER_CFG_CASINO_UNLOCK_WATCHED", false, false)]
    public ReactiveProperty<bool> CasinoUnlockWatched { get; } =
        new(false);

    /// <summary>The place of the last bet in its table, below zero when the highest one was doubled.</summary>
    [UserConfigProperty("USER_CFG_BET", false, false)] public ReactiveProperty<int> CurrentBet { get; } = new(DefaultCheckValue);

    /// <summary>In whole coins: what the open hand of blackjack was dealt for. The server doesn't tell it again.</summary>
    [UserConfigProperty("USER_CFG_BLACKJACK_BET", false, false)] public ReactiveProperty<int> BlackJackBet { get; } = new(0);

    [UserConfigProperty("USER_CFG_LINES", false, false)] public ReactiveProperty<int> CurrentLines { get; } = new(DefaultCheckValue);

    public bool HasCurrentBet => CurrentBet.Value != DefaultCheckValue;
    public bool HasCurrentLines => CurrentLines.Value != DefaultCheckValue;
}
