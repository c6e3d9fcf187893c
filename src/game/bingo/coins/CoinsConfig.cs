using Orb.Framework.Configs.Configs;

namespace Orb.Bingo.Coins;

public class CoinsConfig : Config
{
    /// <summary>The currency of the player's coins.</summary>
    [Config(Name = "BANK_CURRENCY")]
    public int BankCurrency { get; set; } = 2;
}
