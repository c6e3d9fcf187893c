using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.SuperBingo;

/// <summary>Prices of rooms that the list of super bingo rooms leaves out.</summary>
public class SuperBingoConfig : Config
{
    [Config(Name = "HIDDEN_SUPERBINGO_ROOM_AUTO")] public List<int> HiddenSuperBingoRoomAuto { get; set; } = [];
    [Config(Name = "HIDDEN_SUPERBINGO_ROOM_MANUAL")] public List<int> HiddenSuperBingoRoomManual { get; set; } = [];
}

public class SuperBingoUserConfig : PropertyUserConfig
{
    /// <summary>The player wants no invitations to other rooms.</summary>
    [UserConfigProperty("USER_CFG_HIDE_SUPERBINGO_NOTIFICATIONS", false, false)]
    public ReactiveProperty<bool> HideSBNotification { get; } =
        new(false);
}
