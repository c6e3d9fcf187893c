using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Missions.Daily;

public interface IDailyMissionsManager { void OpenDailyMissionsPopUp(); }

public class DailyMissionsConfig : Config
{
    [Config(Name = "ENABLE_PERSONAL_MISSIONS")]
    public bool Enabled { get; set; }
}

public class DailyMissionsUserConfig : PropertyUserConfig
{
    /// <summary>The player has found the missions.</summary>
    [UserConfigProperty("USER_CFG_PERSONAL_MISSION_WAS_OPEN_BY_HEADER_BUTTON", false, false)]
    public ReactiveProperty<bool> MissionOpenedByHeader { get; } = new();
}
