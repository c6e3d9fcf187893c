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

    [Config(Name = "WEB_SCRIPTS_PATH")]
    public string WebScriptsPath { get; set; } = "/scripts";
}
