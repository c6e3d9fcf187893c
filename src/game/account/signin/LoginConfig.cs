using Orb.Framework.Configs.Configs;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using R3;

namespace Orb.Bingo.Login;

public class LoginConfig : Config
{
    /// <summary>Seconds that the other session of the same name gets to end.</summary>
    [Config(Name = "FORCE_LOGIN_TIMEOUT")]
    public int ForceLoginTimeout { get; set; } = 10;

    [Config(Name = "PUBLISH_INFO")]
    public string PublishInfo { get; set; } = "";

    /// <summary>A lost connection shows as a strip over the game; the dialog comes only when it can't be restored.</summary>
    [Config(Name = "ENABLE_INLINE_RECONNECT")]
    public bool EnableInlineReconnect { get; set; } = true;

    /// <summary>New players can make an account.</summary>
    [Config(Name = "ENABLE_Orb_REGISTRATION")]
    public bool EnableOrbRegistration { get; set; } = true;
}

public class LoginUserConfig : PropertyUserConfig
{
    /// <summary>How often the player has started the game.</summary>
    [UserConfigProperty("USER_CFG_APP_LAUNCH_COUNT", false, false)] public ReactiveProperty<int> AppLaunchCount { get; } = new(0);
}

public class LoginUsernameConfig : PropertyUserConfig
{
    /// <summary>The player has confirmed his name.</summary>
    [UserConfigProperty("USER_CFG_CONFIRM_USERNAME", false, false)]
    public ReactiveProperty<bool> UserConfigConfirmUsername { get; } =
        new(false);
}
