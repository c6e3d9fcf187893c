using Orb.Bingo.Game.Card;
using Orb.Bingo.Resource;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Core.Factories;
using R3;

namespace Orb.Bingo.Game.CardLayout;

/// <summary>A view with places for the player's cards: all that the room allows while they are sold, then those that he has.</summary>
public abstract class CardLayout : RectTransformPanel, ICardLayout
{
    [Inject] protected readonly IGameManager GameManager = null!;
    [NotCopied] IDisposable? subscription;
    [NotCopied] int places;

    public abstract LayoutType Type { get; }
    public abstract Node CurrentContainer { get; }

    /// <summary>Follows the room from now on.</summary>
    public void Init() => subscription = GameManager.MaxCardsPlayerCanHave.Subscribe(max =>
    {
        Reset();
        Arrange(places = max);
    });

    /// <summary>Sizes everything for this many cards.</summary>
    protected abstract void Arrange(int count);
    protected override void OnRectChanged()
    {
        if (subscription != null) Arrange(places);
    }

    public virtual void UpdatePlaces(IReadOnlyList<ICard> cards)
    {
        var open = cards.Count(c => c.State != CardState.HIDDEN);
        foreach (var card in cards)
            if (card.GetMultiViewPresenter.Views.TryGetValue(ViewType.Regular, out var view))
                view.Node.Active = open == 0 || card.State != CardState.HIDDEN;
        if (open == 0) open = cards.Count;
        if (open == places) return;
        Arrange(places = open);
        Tween.Kill(CurrentContainer);
        CurrentContainer.ScaleTo(1, .3).From(new(.94f)).Ease(Ease.OutBack).RealTime();
    }

    /// <summary>How a dealt card is presented here.</summary>
    protected virtual CardState PlayedState => GameManager.DaubingMode.Value == DaubingMode.AutoScratch ? CardState.AUTO : CardState.MANUAL;

    /// <summary>Where a card goes.</summary>
    protected virtual Node PlaceOf(ICard card) => CurrentContainer;

    public virtual void SetupLayout() { }

    public virtual void InitCard(ICard card)
    {
        if (card.State == CardState.NONE) card.SetCardState(CardState.BUY, playBounceAnimation: false);
        else if (card is { Bought: true, State: CardState.AUTO or CardState.MANUAL or CardState.TOGGLE } && card.State != PlayedState)
            card.SetCardState(PlayedState, playBounceAnimation: false);
        card.GetMultiViewPresenter.CreateView(PlaceOf(card), ViewType.Regular);
    }

    public virtual void SetCard(ICard card) { }
    public virtual void UpdateCard(ICard card, SUpdateCardSync update) => card.UpdateCard(update);
    public void Show() => Node.Active = true;
    public virtual void Reset() { }

    void ICardLayout.Destroy()
    {
        subscription?.Dispose();
        Reset();
        Node.Destroy();
    }

    [ViewSample("Common/Classic/GridCardLayout"), ViewSample("Common/Classic/ManualBigCardLayout"),
     ViewSample("Common/Classic/ScrollCardLayout")]
    static void Classic(Node view) => Sample(view, SampleRound.Cards(6));

    [ViewSample("Common/NinetyBall/GridCardLayout"), ViewSample("Common/NinetyBall/ScrollCardLayout")]
    static void NinetyBall(Node view) => Sample(view, SampleRound.Cards(6, ninetyBall: true));

    [ViewSample("Common/TutorialCardLayout")]
    static void Tutorial(Node view) => Sample(view, SampleRound.Cards(1));

    static void Sample(Node view, SampleCard[] cards)
    {
        view.Place(12, 152, 940, 590);
        SampleRound.Services().InjectTree(view);
        var layout = view.Get<CardLayout>()!;
        foreach (var card in cards) layout.InitCard(card.Deal(layout.PlayedState));
        layout.UpdatePlaces(cards);
    }
}

public interface ICardLayoutFactory
{
    CardLayout Create(LayoutType type, bool ninetyBall, Node parent);
}

/// <summary>Makes layouts from the templates for the device.</summary>
public class CardLayoutFactory(Container container, IBingoResourceManager resourceManager) : Factory(container), ICardLayoutFactory
{
    public CardLayout Create(LayoutType type, bool ninetyBall, Node parent)
    {
        var kind = ninetyBall ? "NinetyBall" : "Classic";
        var name = type switch
        {
            LayoutType.BigCard => $"Common/{kind}/ManualBigCardLayout",
            LayoutType.Scroll => $"Common/{kind}/ScrollCardLayout",
            LayoutType.Tutorial => "Common/TutorialCardLayout",
            _ => $"Common/{kind}/GridCardLayout",
        };
        var layout = CreateObject<CardLayout>(
            resourceManager.GetPrefabPath(name) ?? throw new InvalidOperationException($"There is no layout \"{name}\"."), parent);
        layout.Init();
        return layout;
    }
}
