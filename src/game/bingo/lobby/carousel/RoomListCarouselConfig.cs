using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.RoomList.Mobile;

public class RoomListCarouselConfig : Config
{
    [Config(Name = "ENABLE_CAROUSEL_THEME_LOAD")] public bool EnableCarouselThemeLoad { get; set; } = true;

    /// <summary>Off: kinds of rooms that cost nothing have no card while they can't be entered.</summary>
    [Config(Name = "ENABLE_FREEROLL_ALWAYS_VISIBLE")] public bool EnableFreerollAlwaysVisible { get; set; } = true;
    [Config(Name = "ENABLE_MODE_ROOM_GROUP_INFO_BUTTON")] public bool EnableModeRoomGroupInfoButton { get; set; }

    /// <summary>The lobby's background while the rooms of a game mode are shown.</summary>
    [Config(Name = "RULE_SET_GROUP_BACKGROUND_ASSET_NAME_", AggregateByPrefix = true)]
    public Dictionary<int, int> RuleSetGroupBackgroundAssets { get; set; } = [];
}
