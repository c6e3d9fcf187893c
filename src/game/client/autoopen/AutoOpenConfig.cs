using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.AutoOpen;

public class AutoOpenConfig : Config
{
    /// <summary>The player starts in the lobby; otherwise in the current room.</summary>
    [Config(Name = "NEED_TO_SHOW_LANDING_SCREEN")]
    public bool StartWithLobby { get; set; } = true;

    [Config(Name = "START_WITH_WELCOME_SCREEN")]
    public bool StartWithWelcome { get; set; } = true;
}
