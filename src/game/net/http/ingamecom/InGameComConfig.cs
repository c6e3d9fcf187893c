using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.InGameCom;

/// <summary>Where the game server's longer answers are fetched.</summary>
public class InGameComConfig : Config
{
    [Config(Name = "URL_INGAMECOM")]
    public string InGameComUrl { get; set; } = "";
}
