using Orb.Bingo.Backgrounds;
using Orb.Bingo.Pomby;
using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.RetentionCalendar;

public class RetentionCalendarConfig : Config, IBackgroundConfig, IPombyConfig
{
    /// <summary>Shows what makes the next gift greater.</summary>
    [Config(Name = "ENABLE_RETENTION_CALENDAR_UI_ACTIVITY_REQUIREMENT")]
    public bool EnableUIActivityRequirement { get; set; }

    /// <summary>The gift is claimed for whoever waits; see the window for how long.</summary>
    [Config(Name = "RETENTION_CALENDAR_CLAIM_AUTO_TIMER_SEC")] public int AutoClaimTimerInSec { get; set; } = 8;
    [Config(Name = "RETENTION_CALENDAR_THEME_POMBY")] public int PombyId { get; set; }

    /// <summary>Shows the time until the next gift.</summary>
    [Config(Name = "ENABLE_RETENTION_CALENDAR_DAILY_BONUS_TIMER")] public bool EnableDailyBonusTimer { get; set; }
    [Config(Name = "RETENTION_CALENDAR_MAIN_THEME_ID")] public int BackgroundId { get; set; } = 51;

    /// <summary>There is an explanation, and new players see it by itself.</summary>
    [Config(Name = "ENABLE_RETENTION_CALENDAR_HELP")] public bool EnableRetentionCalendarHelp { get; set; } = true;
}

public class RetentionCalendarUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_RETENTION_CALENDAR_WELCOME_DIALOG_WAS_SHOWN", false, false)]
    public ReactiveProperty<bool> RetentionCalendarWelcomeWasShown { get; } = new(false);
}
