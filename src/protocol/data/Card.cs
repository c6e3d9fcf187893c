using System.Runtime.CompilerServices;

namespace com.orbalt.client.data.card;

/// <summary>A playing card. Its text is made once, from the fields that it has at first.</summary>
public sealed class Card : IComparable<Card>
{
    public enum Suit { SPADES = 0, CLUBS = 1, DIAMONDS = 2, HEARTS = 3, BACK = 4, NO_TRUMP = 5, JOKER_0 = 6, JOKER_1 = 7 }

    /// <summary>Suits and values as they stand in a card's text.</summary>
    public static readonly IReadOnlyList<string> ABBR = ["s", "c", "d", "h", "back", "n", "a", "b"];
    public static readonly IReadOnlyList<string> Abbr = ["", "", "2", "3", "4", "5", "6", "7", "8", "9", "0", "J", "Q", "K", "A", "C"];
    public const string ABBR_BACK = "back", ABBR_JOKER_0 = "aC", ABBR_JOKER_1 = "bC";

    public static readonly IReadOnlyList<string> FULL_CARD_NAME = ["", "", "2", "3", "4", "5", "6", "7", "8", "9", "10", "Jack", "Queen", "King", "Ace", "Joker"];
    public static readonly IReadOnlyList<string> SUIT_ABBR = ["spades", "clubs", "diamonds", "hearts", "none", "no_trump", "_0", "_1"];

    public Suit suit;
    public int value, worth, pack;
    readonly string text;

    public Card(Suit suit, int value) : this(suit, value, value) { }

    public Card(Suit suit, int value, int worth, int pack = 0)
    {
        if (!Exists((int)suit, value)) throw new ArgumentOutOfRangeException(nameof(value), $"No such card: {(int)suit} {value}");
        this.suit = suit;
        this.value = value;
        this.worth = worth;
        this.pack = pack;
        text = ABBR[(int)suit] + (suit == Suit.BACK ? "" : Abbr[value]) + pack;
    }

    internal static bool Exists(int suit, int value) => (uint)suit < ABBR.Count && (suit == (int)Suit.BACK || (uint)value < Abbr.Count);

    /// <summary>The name of the value in the keys of texts and pictures.</summary>
    public string GetCardKey() => value == 10 ? FULL_CARD_NAME[value] : Abbr[value];

    public override string ToString() => text;

    /// <summary>A card also equals its own text.</summary>
    public override bool Equals(object? other) => other switch
    {
        string s => s == text,
        Card card => card.value == value && card.suit == suit && card.pack == pack,
        _ => false,
    };

    public override int GetHashCode() => unchecked(((int)suit * 31 + value) * 31 + pack);

    /// <summary>Orders by suit, then by value.</summary>
    public int CompareTo(Card? other) => other == null ? 1 : (suit - other.suit) * Abbr.Count + value - other.value;
}

/// <summary>How cards travel: no card is a suit of -1 and nothing else.</summary>
public static class CardSerializator
{
    public static readonly Item<Card?> Item = (c, ref card) => c.PlayingCard(ref card);

    public static void PlayingCard(this Codec c, ref Card? card, [CallerArgumentExpression(nameof(card))] string name = "")
    {
        if (c.Logging)
        {
            string? text = card?.ToString() ?? "null";
            c.F(ref text, name);
            return;
        }
        int suit = card == null ? -1 : (int)card.suit, value = card?.value ?? 0, worth = card?.worth ?? 0, pack = card?.pack ?? 0;
        c.F(ref suit);
        if (suit != -1)
        {
            c.F(ref value); c.F(ref worth); c.F(ref pack);
        }
        if (!c.Reading) return;
        if (suit != -1 && !Card.Exists(suit, value)) throw new InvalidDataException($"No such card: {suit} {value}");
        card = suit == -1 ? null : new Card((Card.Suit)suit, value, worth, pack);
    }
}
