using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Casino;

public class CasinoConfig : Config
{
    [Config(Name = "ENABLE_CASINO_GAMES")]
    public bool EnableCasinoGames { get; set; }

    [Config(Name = "ENABLE_CASINO_GAMES_MIN_LEVEL")]
    public int EnableCasinoGamesMinLevel { get; set; }
}
