namespace Orb.ProtocolTests;

public class CardTests
{
    [Theory]
    [InlineData(Card.Suit.SPADES, 14, 0, "sA0", "A")]
    [InlineData(Card.Suit.HEARTS, 10, 1, "h01", "10")]
    [InlineData(Card.Suit.JOKER_0, 15, 2, "aC2", "C")]
    [InlineData(Card.Suit.CLUBS, 1, 0, "c0", "")]
    [InlineData(Card.Suit.BACK, 99, 0, "back0", null)]
    public void A_card_has_a_text_and_a_key(Card.Suit suit, int value, int pack, string text, string? key)
    {
        var card = new Card(suit, value, value, pack);
        Assert.Equal(text, card.ToString());
        Assert.True(card.Equals(text));
        if (key != null) Assert.Equal(key, card.GetCardKey());
    }

    [Fact]
    public void Cards_are_the_same_whatever_they_are_worth_but_not_in_another_pack()
    {
        Card ace = new(Card.Suit.HEARTS, 14, 11, 1), cheap = new(Card.Suit.HEARTS, 14, 1, 1), other = new(Card.Suit.HEARTS, 14);
        Assert.True(ace.Equals(cheap));
        Assert.Equal((3318, 3318), (ace.GetHashCode(), cheap.GetHashCode()));
        Assert.False(ace.Equals(other));
        Assert.Equal(0, ace.CompareTo(other));
        Assert.Equal(4, new Card(Card.Suit.CLUBS, 2).CompareTo(new(Card.Suit.SPADES, 14)));
    }
}
