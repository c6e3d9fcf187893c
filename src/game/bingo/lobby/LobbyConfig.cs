using Orb.Bingo.Backgrounds;
using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Lobby;

public class LobbyConfig : Config, IBackgroundConfig
{
    [Config(Name = "LOBBY_THEME_BG")] public int BackgroundId { get; set; }
}
