namespace com.orbalt.client.data.card;

/// <summary>A playing card.</summary>
public class Card
{
    public enum Suit { SPADES = 0, CLUBS = 1, DIAMONDS = 2, HEARTS = 3, BACK = 4, NO_TRUMP = 5, JOKER_0 = 6, JOKER_1 = 7 }

    public Suit suit;
    public int value, worth, pack;
}

/// <summary>How cards travel: no card is a suit of -1 and nothing else.</summary>
public static class CardSerializator
{
    public static void Item(Codec c, ref Card? card)
    {
        int suit = card == null ? -1 : (int)card.suit;
        c.F(ref suit);
        if (suit == -1)
        {
            card = null;
            return;
        }
        if (c.Reading) card = new Card { suit = (Card.Suit)suit };
        c.F(ref card!.value);
        c.F(ref card.worth);
        c.F(ref card.pack);
    }
}
