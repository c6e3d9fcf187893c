using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Network;

public class NetworkConfig : Config
{
    /// <summary>The player can't leave the game from the dialogs about the connection.</summary>
    [Config(Name = "LOGOUT_DISABLED")]
    public bool LogoutDisabled { get; set; }

    /// <summary>Whom the server has sent away may come back without a new start.</summary>
    [Config(Name = "ENABLE_SEAMLESS_PLAY_INGAME_RECONNECT")]
    public bool EnableSeamlessPlayIngameReconnect { get; set; }

    /// <summary>A lost connection shows as a strip over the game; the dialog comes only when it can't be restored.</summary>
    [Config(Name = "ENABLE_INLINE_RECONNECT")]
    public bool EnableInlineReconnect { get; set; } = true;

    [Config(Name = "WEB_SCRIPTS_PATH")]
    public string WebScriptsPath { get; set; } = "/scripts";
}
