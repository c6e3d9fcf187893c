using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Game;

public class GameManagerConfig : Config
{
    [Config(Name = "ENABLE_PRIZE_EXPLANATION")] public bool EnabledPrizeExplanation { get; set; }
    [Config(Name = "PRIZE_EXPLANATION_LEVEL")] public int PrizeExplanationLevel { get; set; } = 5;
    [Config(Name = "ENABLE_PRIZE_EXPLANATION_BEFORE_FIRST_ROUND")] public bool EnablePrizeExplanationBeforeFirstRound { get; set; } = true;
    [Config(Name = "ENABLE_PRIZE_EXPLANATION_AFTER_FIRST_ROUND")] public bool EnablePrizeExplanationAfterFirstRound { get; set; } = true;
    [Config(Name = "ENABLE_PRIZE_EXPLANATION_AFTER_FIRST_PRIZE")] public bool EnablePrizeExplanationAfterFirstPrize { get; set; } = true;
    [Config(Name = "ENABLE_INGAME_XP_BAR")] public bool EnableXPBar { get; set; }
    [Config(Name = "ENABLE_ROOM_THEME_LOAD")] public bool EnableRoomThemeLoad { get; set; } = true;
    [Config(Name = "ENABLE_THEME_ANIMATIONS")] public bool EnableThemeAnimations { get; set; }
    [Config(Name = "ENABLE_CHAT_SAFEAREA")] public bool EnableChatSafeArea { get; set; }

    /// <summary>Whoever was away for longer starts in the lobby again. Seconds.</summary>
    [Config(Name = "INACTIVE_TIME_TO_SHOW_LANDING_SCREEN_SECONDS")]
    public int InactiveTimeToShowLandingScreen { get; set; } = 1800;
}

/// <summary>What happens to a player only once.</summary>
public class GameUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_FIRST_TIME_FINISH_GAME", false, false)]
    public ReactiveProperty<bool> FirstRoundFinishedAlready { get; } =
        new(false);
    [UserConfigProperty("USER_CFG_STATS_FIRST_CARD", false, false)]
    public ReactiveProperty<bool> FirstCardBoughtAlready { get; } =
        new(false);
    [UserConfigProperty("USER_CFG_WON_FIRST_PRIZE", false, false)] public ReactiveProperty<bool> WonFirstPrize { get; } = new(false);
    [UserConfigProperty("USER_CFG_PLAYED_FIRST_ROUND", false, false)] public ReactiveProperty<bool> PlayedFirstRound { get; } = new(false);
}
