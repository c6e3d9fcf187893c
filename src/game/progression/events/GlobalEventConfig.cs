using Orb.Framework.Configs.Configs;

namespace Orb.Common.GlobalEvent;

public class GlobalEventConfig : Config
{
    [Config(Name = "ENABLE_GLOBAL_MISSION")] public bool EnableGlobalEvent { get; set; }
    [Config(Name = "ENABLE_GLOBAL_MISSION_EVENT_WELCOME_DIALOG")] public bool EnableWelcomeDialog { get; set; }

    /// <summary>A new rank brings other offers.</summary>
    [Config(Name = "ENABLE_PERSONAL_PROMOTION_ROAD_RANK_UP_REFETCH")] public bool EnablePersonalPromotion { get; set; }
    [Config(Name = "ENABLE_GLOBAL_EVENT_ROAD_RANK_LABEL")] public bool EnableRoadRankLabel { get; set; }
    [Config(Name = "GLOBAL_MISSION_EVENT_BUNDLE_NAME")] public string BundleName { get; set; } = "didedozev";
    [Config(Name = "ENABLE_THEME_ANIMATIONS")] public bool EnableThemeAnimations { get; set; }
    [Config(Name = "ENABLE_GLOBAL_EVENT_STAGES_UI")] public bool EnableGlobalEventStagesUi { get; set; }
    [Config(Name = "ENABLE_FLOAT_CALCULATIONS_WITH_ROUNDING")]
    public bool EnableFloatCalculationsWithRounding { get; set; }

    /// <summary>
    /// After a round that brought a reward the event's screen comes up, in place of a window for each.
    /// </summary>
    [Config(Name = "ENABLE_GLOBAL_EVENT_AUTO_OPEN_END_OF_ROUND")]
    public bool EnableGlobalEventAutoOpenEndOfRound { get; set; }
}
