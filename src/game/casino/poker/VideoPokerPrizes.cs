namespace Orb.Bingo.Casino.VideoPoker;

/// <summary>The rows of the pay table, as the server counts them.</summary>
public enum VideoPokerPrizes
{
    None = -1, RoyalFlush, StraightFlush, FourOfAKind, FullHouse, Flush, Straight, ThreeOfAKind, TwoPair, JacksOrBetter, Count
}
