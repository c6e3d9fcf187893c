using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using SkiaSharp;
using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino;

/// <summary>A playing card on a table: its back, or its face. The games move it.</summary>
public class Card
{
    const char CARD_NAME_CHARACTER_SPLITTER = ',';

    protected readonly int index;
    protected readonly Node card;
    protected readonly Still picture;

    /// <summary>It begins unseen, with its back up.</summary>
    public Card(int index, Node parent, float width, float height)
    {
        this.index = index;
        card = new Node($"Card{index}", parent).Place(0, 0, width, height);
        card.Scale = default;
        picture = Kit.Piece(card, "Picture", static (_, _) => { });
        BackCard();
    }

    public Node Node => card;
    public bool isShowing { get; set; }

    /// <summary>What was shown last.</summary>
    public CardData? CardInterface { get; set; }

    public void BackCard() => picture.CardBack();

    public virtual void Roll(CardData data)
    {
        (CardInterface, isShowing) = (data, true);
        FrontCard();
    }

    public void FrontCard()
    {
        if (CardInterface is { } data) picture.Card(RankText(data), data.value, (Suit)Math.Clamp((int)data.suit, 0, 3));
    }

    /// <summary>Courts and aces have names in the player's language; where one is missing, the first stands in.</summary>
    protected virtual string RankText(CardData data)
    {
        if (data.value <= 10) return data.GetCardKey();
        var names = Text("LB_CASINO_CARDS").Split(CARD_NAME_CHARACTER_SPLITTER);
        return (names.ElementAtOrDefault(data.value % 11) ?? names[0]).Trim();
    }

    /// <summary>1 is full light.</summary>
    public virtual void SetDisabledState(float amount)
        => picture.Tint = new SKColor((byte)(255 * amount), (byte)(255 * amount), (byte)(255 * amount));

    public virtual void DestroyCard()
    {
        Tween.Kill(card);
        card.Destroy();
    }
}
