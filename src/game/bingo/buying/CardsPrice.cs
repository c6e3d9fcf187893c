namespace Orb.Bingo.BuyCards;

/// <summary>What a purchase of cards comes to. Buttons show it and the purchase itself goes by it.</summary>
/// <param name="Cards">To be bought; free cards come on top.</param>
/// <param name="Vouchers">Those that pay for some of them.</param>
/// <param name="Coins">For the others.</param>
public readonly record struct CardsPrice(int Cards, int Vouchers, long Coins)
{
    public int Paid => Cards - Vouchers;

    /// <param name="wanted">Below 0: all that may still be bought.</param>
    /// <param name="left">How many cards the player may still get.</param>
    /// <param name="free">How many of these come free.</param>
    /// <param name="price">Of one card.</param>
    public static CardsPrice Of(int wanted, int left, int free, int vouchers, long price)
    {
        var most = Math.Max(0, left - Math.Max(0, free));
        var cards = wanted < 0 ? most : Math.Min(wanted, most);
        var covered = Math.Clamp(vouchers, 0, cards);
        return new(cards, covered, (cards - covered) * price);
    }
}
