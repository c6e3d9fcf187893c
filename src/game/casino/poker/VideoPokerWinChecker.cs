using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino.VideoPoker;

/// <summary>Finds the cards of a hand that win, to keep and to show them. What they pay is the server's business.</summary>
public static class VideoPokerWinChecker
{
    const int Jack = 11, King = 13, Ace = 14;

    /// <summary>The best combination, or null. The tests go from the most expensive prize to the cheapest.</summary>
    public static CardData[]? WinningHand(CardData[] hand) =>
        RoyalFlush(hand) ?? StraightFlush(hand) ?? FourOfAKind(hand)
        ?? FullHouse(hand) ?? Flush(hand) ?? Straight(hand) ?? ThreeOfAKind(hand) ?? TwoPair(hand) ?? JacksOrBetter(hand);

    public static CardData[]? RoyalFlush(CardData[] hand)
        => StraightFlush(hand) != null && hand.Any(c => c.worth == King) && hand.Any(c => c.worth == Ace) ? hand : null;
    public static CardData[]? StraightFlush(CardData[] hand) => Straight(hand) != null ? Flush(hand) : null;
    public static CardData[]? FourOfAKind(CardData[] hand) => OfAKind(hand, 4);

    /// <summary>Four of a kind pass as well, and are found before.</summary>
    public static CardData[]? FullHouse(CardData[] hand) => hand.DistinctBy(c => c.value).Count() < 3 ? hand : null;
    public static CardData[]? Flush(CardData[] hand) => Array.TrueForAll(hand, c => c.suit == hand[0].suit) ? hand : null;

    /// <summary>Sorted. The ace ends a straight, or begins the lowest one.</summary>
    public static CardData[]? Straight(CardData[] hand)
    {
        CardData[] sorted = [.. hand.OrderBy(c => c.worth)];
        var worths = sorted.Select(c => c.worth).ToArray();
        return worths.SequenceEqual([2, 3, 4, 5, Ace]) || worths.Zip(worths.Skip(1)).All(p => p.Second == p.First + 1) ? sorted : null;
    }

    public static CardData[]? ThreeOfAKind(CardData[] hand) => OfAKind(hand, 3);
    public static CardData[]? TwoPair(CardData[] hand) => hand.DistinctBy(c => c.value).Count() < hand.Length - 1 ? Pairs(hand) : null;
    public static CardData[]? JacksOrBetter(CardData[] hand)
        => Array.FindAll(Pairs(hand), c => c.worth is >= Jack or 1) is { Length: 2 } pair ? pair : null;

    static int Count(CardData[] hand, CardData card) => hand.Count(c => c.value == card.value);
    static CardData[] Pairs(CardData[] hand) => Array.FindAll(hand, c => Count(hand, c) == 2);
    static CardData[]? OfAKind(CardData[] hand, int count)
        => Array.FindAll(hand, c => Count(hand, c) == count) is { Length: > 0 } found ? found : null;
}
