using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Settings;

/// <summary>What others may know of the player.</summary>
public class SettingsUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_SHARE_THAT_I_WON", false, false)] public ReactiveProperty<bool> ShowWinningsToFriends { get; } = new(true);
    [UserConfigProperty("USER_CFG_DONT_ALLOW_TO_SHARE_PROFILE_PICTURE", false, false)]
    public ReactiveProperty<bool> DontShareProfilePicture { get; } = new();
}
