using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Tutorial.ClassicGame;

/// <summary>Prizes are parts of what the player has; times are seconds, after which the game goes on by itself.</summary>
public class TutorialClassicGameConfig : Config
{
    [Config(Name = "ENABLE_CLASSIC_GAME_TUTORIAL")] public bool Enabled { get; set; }

    [Config(Name = "TUTORIAL_CLASSIC_GAME_DIAGONAL_PRIZE_PERCENT_AMOUNT")] public float DiagonalPrizePercent { get; set; } = 2.5f;
    [Config(Name = "TUTORIAL_CLASSIC_GAME_BINGO_PRIZE_PERCENT_AMOUNT")] public float BingoPrizePercent { get; set; } = 12.5f;

    [Config(Name = "TUTORIAL_DELAY_TOOLTIP_SEC")] public int TutorialDelayTooltip { get; set; } = 3;
    [Config(Name = "TUTORIAL_HAND_ANIMATION_TIMER_SEC")] public int TutorialHandAnimationTimer { get; set; } = 5;
    [Config(Name = "TUTORIAL_BUYING_TIMER_LIMIT_SEC")] public int TutorialBuyingTimerLimit { get; set; } = 20;
    [Config(Name = "TUTORIAL_DELAY_AFTER_BUYING_CARD_SEC")] public int TutorialDelayAfterBuyingCard { get; set; } = 3;
    [Config(Name = "TUTORIAL_DAUBING_TIMER_LIMIT_SEC")] public int TutorialDaubingTimerLimit { get; set; } = 20;
    [Config(Name = "TUTORIAL_DIAGONAL_TIMER_LIMIT_SEC")] public int TutorialDiagonalTimerLimit { get; set; } = 15;
    [Config(Name = "TUTORIAL_BINGO_TIMER_LIMIT_SEC")] public int TutorialBingoTimerLimit { get; set; } = 15;
    [Config(Name = "TUTORIAL_WELCOME_MESSAGE_TIMER_SEC")] public int TutorialWelcomeMessageTimer { get; set; } = 15;

    /// <summary>The bundle with the room's scenery; below 1 the room keeps its own.</summary>
    [Config(Name = "TUTORIAL_THEME_BG")] public int BackgroundId { get; set; } = 51;
    [Config(Name = "ENABLE_THEME_ANIMATIONS")] public bool EnableThemeAnimations { get; set; }
}

public class TutorialClassicGameUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_CLASSIC_GAME_TUTORIAL_COMPLETED", false, false)]
    public ReactiveProperty<bool> GameCoreTutorialCompleted { get; } = new(false);
}
