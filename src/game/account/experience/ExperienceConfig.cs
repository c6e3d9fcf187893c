using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.CurrentUser.Experience;

public class ExperienceConfig : Config
{
    /// <summary>The window of a new level tells by how much the hourly gift has grown.</summary>
    [Config(Name = "ENABLE_LEVELUP_INCREASE_VALUE")]
    public bool EnableLevelUpIncreaseValue { get; set; }

    /// <summary>The lowest level whose window can be asked for.</summary>
    [Config(Name = "FORCE_SHOW_LEVEL_UP_MIN_LEVEL")]
    public int ForceShowLevelUpMinLevel { get; set; } = 1;

    [Config(Name = "ENABLE_ROOM_UNLOCK_DIALOG")]
    public bool EnableRoomUnlockDialog { get; set; } = true;

    /// <summary>That window has a close button.</summary>
    [Config(Name = "ENABLE_ROOM_UNLOCK_CROSS")]
    public bool EnableRoomUnlockCross { get; set; } = true;
}

public class ExperienceUserConfig : PropertyUserConfig
{
    /// <summary>The last level whose window the player has seen.</summary>
    [UserConfigProperty("USER_CFG_LAST_CLAIMED_LEVEL", false, false)] public ReactiveProperty<int> LastClaimedLevel { get; } = new(0);
}
