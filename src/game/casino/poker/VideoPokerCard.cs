using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using CardData = com.orbalt.client.data.card.Card;

namespace Orb.Bingo.Casino.VideoPoker;

/// <summary>One card of the hand. A press keeps it in its place, or lets it go.</summary>
public class VideoPokerCard : Card
{
    public const float Width = 166, Height = 232;
    const double delayIn = .1, durationIn = .5, delayOut = .05, durationOut = .3, holdDuration = .2;
    const float Lift = 18;

    readonly Node holdHighlight, pin;
    readonly Button button;
    readonly float rest;
    Tween? pending;

    public VideoPokerCard(int index, Node parent) : base(index, parent, Width, Height)
    {
        card.Place(index * (Width + 16), 0, Width, Height);
        rest = card.AnchoredPosition.Y;
        holdHighlight = Kit.Group(card, "Held");
        Kit.Piece(holdHighlight, "Edge", static (c, r) => Felt.Edge(c, r), 26, "card edge").Inside(-5, -5, -5, -5);
        holdHighlight.Index = 0;
        pin = Kit.Piece(card, "Pin", static (c, r) => Felt.Pin(c, r), 12, "card pin").Node.Dock(.5f, 0, 0, -23, 42, 42);
        pin.Active = holdHighlight.Active = false;
        card.Add<HitArea>();
        button = card.Add<Button>();
        button.Clicked += HoldAction;
        SetInteractable(false);
    }

    public event Action? OnAnimationFinished;
    public bool Held { get; private set; }

    /// <summary>Belongs to the combination that has won.</summary>
    public bool Winning { get; set; }

    public void SetInteractable(bool on) => button.Interactable = on;

    void HoldAction()
    {
        Cue.Give("ui/press");
        if (Held) Unhold();
        else Hold();
    }

    public void Hold() => Keep(true);
    public void Unhold() => Keep(false);

    void Keep(bool held)
    {
        Held = held;
        Lighten(held);
    }

    void Lighten(bool up)
    {
        if (holdHighlight.Active == up) return;
        pin.Active = holdHighlight.Active = up;
        Tween.Kill(card);
        card.ScaleTo(1, holdDuration).Ease(Ease.OutBack);
        card.MoveYTo(rest + (up ? Lift : 0), holdDuration).Ease(Ease.OutBack);
    }

    /// <summary>A card that is kept stays; any other gives way to the new one.</summary>
    public void Animate(CardData data)
    {
        pending?.Kill();
        if (Held)
        {
            pending = Tween.Call(delayOut * 5 + durationOut + durationIn, () => OnAnimationFinished?.Invoke());
            return;
        }
        Lighten(false);
        Tween.Kill(card);
        card.AnchoredPosition = card.AnchoredPosition with { Y = rest };
        if (isShowing) pending = card.ScaleTo(0, durationOut).Ease(Ease.InBack).Delay(delayOut * index).OnComplete(() => Show(data, 0));
        else Show(data, delayIn * index);
    }

    void Show(CardData data, double delay)
    {
        if (data.suit == CardData.Suit.BACK) BackCard();
        else Roll(data);
        isShowing = true;
        SetDisabledState(1);
        pending = card.ScaleTo(1, durationIn).Ease(Ease.OutBack).Delay(delay).OnComplete(() => OnAnimationFinished?.Invoke());
    }

    /// <summary>After the exchange: what has won stands out, whoever kept it.</summary>
    public void ShowWinning()
    {
        Lighten(Winning);
        if (Winning) SetDisabledState(1);
        Held = Winning = false;
    }

    public void Reset()
    {
        pending?.Kill();
        Winning = false;
        Unhold();
        Tween.Kill(card);
        (card.Scale, card.AnchoredPosition) = (isShowing ? new(1) : default, card.AnchoredPosition with { Y = rest });
        CardInterface = null;
        BackCard();
    }
}
