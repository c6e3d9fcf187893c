using System.Collections;
using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino.BlackJack;

public class BlackJackCard(int index, Node parent, float width, float height) : Card(index, parent, width, height)
{
    const float DISABLE_VALUE = .5f, ENABLE_VALUE = 1;
    const double durationMoveAnimation = .42, durationFlip = .5;

    /// <summary>Null while it lies on its face.</summary>
    public CardData? Interface { get; private set; }

    /// <summary>It counts for the hand.</summary>
    public bool IsShowing => Interface != null;

    /// <summary>An ace may come as a one.</summary>
    protected override string RankText(CardData data) => data.value == 1 ? "A" : base.RankText(data);

    public IEnumerator Draw(CardData? data, Vector2 deck, Vector2 place, bool animate)
    {
        if (data != null) Show(data);
        card.Scale = new(1);
        card.AnchoredPosition = animate ? deck : place;
        if (animate) yield return card.MoveTo(place, durationMoveAnimation).Ease(Ease.OutQuad).Over;
    }

    void Show(CardData data)
    {
        Interface = data;
        Roll(data);
    }

    /// <summary>Turns the closed card over.</summary>
    public IEnumerator Flip(CardData data)
    {
        yield return card.ScaleXTo(0, durationFlip / 2).Ease(Ease.InSine).Over;
        Show(data);
        yield return card.ScaleXTo(1, durationFlip / 2).Ease(Ease.OutSine).Over;
    }

    public void SlideTo(Vector2 place) => card.MoveTo(place, .2).Ease(Ease.OutQuad);
    public void SetDisabledState(bool dim) => SetDisabledState(dim ? DISABLE_VALUE : ENABLE_VALUE);
}

/// <summary>The cards of one hand, side by side around a place; where there are many, they overlap.</summary>
public class BlackJackCardsManager : RectTransformPanel
{
    static readonly Vector2 deck = new(958, -332);

    Node counter = null!, bust = null!, stitches = null!;
    Label valueText = null!;
    float wide, high, room, left;
    Vector2 middle;

    protected List<BlackJackCard> Cards { get; } = [];
    protected BlackJackView game = null!;

    /// <summary>What the open cards count.</summary>
    public int StackValue { get; private set; }
    public Vector2 Middle => middle;
    public float High => high;

    public static T Build<T>(Node table, BlackJackView game, float x, float y, float width, float height, float room, bool own, string name)
        where T : BlackJackCardsManager, new()
    {
        var hand = Kit.Group(table, name).Add<T>();
        (hand.game, hand.wide, hand.high) = (game, width, height);
        hand.stitches = Kit.Piece(hand.Node, "Place", static (c, r) => Felt.Place(c, r), 0, "card place").At(0, 0, width, height).Node;
        var size = own ? 68 : 54;
        hand.counter = Kit.Piece(table, name + "Value", (c, r) => Felt.Count(c, r, own), 12, ("hand value", own)).At(0, 0, size, size).Node;
        hand.valueText = Kit.Text(hand.counter, "", Fonts.Amount.At(size * .46f), own ? ButtonHue.Orange.Text : Hue.Cream);
        hand.bust = Kit.Sign(table, name + "Bust", 16, bolts: false).At(0, 0, 150, 44);
        var text = Kit.Text(hand.bust, "", Fonts.Subtitle, Hue.SunLight).Inside(8, 0, 8);
        text.Localize("LB_BLACKJACK_MINI_BUST");
        hand.Place(x, y, room);
        hand.Reset();
        return hand;
    }

    /// <summary>Where the hand lies; a split has less room for each.</summary>
    public void Place(float x, float y, float width)
    {
        (middle, room) = (new(x, -y), width);
        stitches.AnchoredPosition = middle;
        stitches.SizeDelta = new(MathF.Min(wide * 2 + 36, width + 20), high + 22);
        Arrange();
    }

    /// <summary>Whether its place is stitched into the cloth.</summary>
    public void MarkPlace(bool on) => stitches.Active = on;

    /// <summary>The place of a card, once there are this many.</summary>
    Vector2 At(int index, int count)
    {
        var step = count < 2 ? 0 : MathF.Min(wide + 14, (room - wide) / (count - 1));
        left = middle.X - (step * (count - 1) + wide) / 2;
        return new(left + wide / 2 + index * step, middle.Y);
    }

    void Arrange()
    {
        for (var i = 0; i < Cards.Count; i++) Cards[i].SlideTo(At(i, Cards.Count));
        if (Cards.Count == 0) At(0, 1);
        counter.AnchoredPosition = new(left - counter.Size.X / 2 - 6, middle.Y);
        bust.AnchoredPosition = middle;
    }

    public void Reset()
    {
        foreach (var card in Cards) card.DestroyCard();
        Cards.Clear();
        StackValue = 0;
        SetBustText(false);
        CounterSetActive(false);
    }

    public IEnumerator Draw(CardData data, bool animate)
    {
        yield return Add(data, animate);
        UpdateStackValue();
    }

    protected IEnumerator Add(CardData? data, bool animate)
    {
        var card = new BlackJackCard(Cards.Count, Node, wide, high);
        Cards.Add(card);
        var place = At(Cards.Count - 1, Cards.Count);
        if (Cards.Count > 1) Arrange();
        Tween.Kill(card.Node);
        if (animate) game.PlaySound(CasinoConfig.SF_CARD_DRAW);
        yield return card.Draw(data, deck, place, animate);
    }

    /// <summary>An ace counts 11 as long as the hand stays below 22.</summary>
    public static int Count(IEnumerable<int> worths)
    {
        var (sum, aces) = (0, 0);
        foreach (var worth in worths)
        {
            sum += worth == 11 ? 1 : Math.Min(worth, 10);
            if (worth == 11) aces++;
        }
        return aces > 0 && sum <= 11 ? sum + 10 : sum;
    }

    public void UpdateStackValue() => SetStackValue(StackValue = Count(Cards.Where(c => c.IsShowing).Select(c => c.Interface!.worth)));

    public void SetStackValue(int value)
    {
        valueText.Text = $"{value}";
        CounterSetActive(true);
    }

    public void CounterSetActive(bool on) => counter.Active = on;

    public void SetBustText(bool active)
    {
        bust.Active = active;
        if (active) bust.ScaleTo(1, .4).From(new(.4f)).Ease(Ease.OutBack);
    }

    public void Disable(bool dim)
    {
        foreach (var card in Cards) card.SetDisabledState(dim);
    }
}

/// <summary>The bank's second card lies on its face until the end.</summary>
public class BlackJackBankCardsManager : BlackJackCardsManager
{
    public IEnumerator DrawClosed(bool animate) => Add(null, animate);

    public IEnumerator RevealAll(CardData closed)
    {
        if (Cards is [_, { IsShowing: false } card, ..]) yield return card.Flip(closed);
        UpdateStackValue();
    }
}
