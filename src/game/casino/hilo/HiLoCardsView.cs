using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino.HiLo;

/// <summary>A card that comes up on the deck and moves to its place beside it.</summary>
public class HiLoCard : Card
{
    public const float Width = 172, Height = 241;
    const double scaleDuration = .35, moveDuration = .5;

    public HiLoCard(Node parent, Vector2 place, CardData data, double delay, Action shown) : base(0, parent, Width, Height)
    {
        card.AnchoredPosition = place;
        Roll(data);
        card.ScaleTo(1, scaleDuration).Ease(Ease.OutBack).Delay(delay).OnComplete(shown);
    }

    public void AnimateToPosition(Vector2 target, Action? done) => card.MoveTo(target, moveDuration).Ease(Ease.InOutQuad).OnComplete(done);

    /// <summary>Shrinks away.</summary>
    public void DestroyCard(double delay)
    {
        Tween.Kill(card);
        card.ScaleTo(0, scaleDuration).Ease(Ease.InBack).Delay(delay).OnComplete(card.Destroy);
    }
}

/// <summary>The deck, and the card in play on its spot. A new card comes up on the deck and stays there until the player goes on.</summary>
public class HiLoCardsView : RectTransformPanel
{
    const int amountOfCardsInDeck = 3;
    const float deckCardSpacingY = 5, DeckX = 542, SpotX = 792, Y = 376;

    HiLoCard? prevCard, currentCard;

    /// <summary>A card has reached its place.</summary>
    public event Action? OnCardDrawn;

    static Vector2 Deck => new(DeckX, -Y);
    static Vector2 Spot => new(SpotX, -Y);

    public static HiLoCardsView Build(Node table)
    {
        for (var i = amountOfCardsInDeck; i >= 0; i--)
            Kit.Piece(table, "Deck", static (_, _) => { }).CardBack().At(DeckX - HiLoCard.Width / 2,
                Y - HiLoCard.Height / 2 + i * deckCardSpacingY, HiLoCard.Width, HiLoCard.Height);
        Kit.Piece(table, "Spot", static (c, r) => Felt.Place(c, r), 0, "card place").At(SpotX - 98, Y - 132, 196, 264);
        Kit.Piece(table, "Arrow", static (c, r) => Felt.Arrow(c, r), 6, "deck arrow").At((DeckX + SpotX) / 2 - 9, Y - 15, 18, 30);
        return Kit.Group(table, "Cards").Add<HiLoCardsView>();
    }

    /// <summary>0 while there is none.</summary>
    public int CurrentCardWorth => currentCard?.CardInterface?.worth ?? 0;

    /// <param name="moveDirectly">The first card of a game goes to the spot at once; any other has the one before it settle there.</param>
    public void DrawCard(CardData data, bool moveDirectly)
    {
        prevCard?.DestroyCard(.1);
        prevCard = currentCard;
        HiLoCard card = null!;
        currentCard = card = new HiLoCard(Node, Deck, data, prevCard != null ? .15 : 0, () =>
        {
            if (moveDirectly) card.AnimateToPosition(Spot, Told);
            else Told();
        });
    }

    /// <summary>The card on the deck takes the place of the last one.</summary>
    public void MoveCurrentCard(bool enableAction)
    {
        currentCard?.AnimateToPosition(Spot, enableAction ? Told : null);
        prevCard?.DestroyCard(.3);
        prevCard = null;
    }

    void Told() => OnCardDrawn?.Invoke();

    public void ResetCards()
    {
        currentCard?.DestroyCard(0);
        prevCard?.DestroyCard(0);
        currentCard = prevCard = null;
    }

    public void RemoveCurrentCards()
    {
        currentCard?.DestroyCard();
        prevCard?.DestroyCard();
        currentCard = prevCard = null;
    }
}
