using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardLayout;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.Util;

namespace Orb.Bingo.Game.CardPanel;

/// <summary>The panel on phones and tablets, where the player chooses how his cards are laid out.</summary>
public class CardsPanelManagerMobile(Container container, ICardLayoutManager _cardLayoutManager) : CardsPanelManager
{
    CardView? _currentCardPrefab;
    GameMode _currentGameMode;

    /// <summary>Null until the first one is told.</summary>
    public ICardLayout? CurrentLayout { get; private set; }

    public override void Initialize()
    {
        base.Initialize();
        SignalSubscriber.Subscribe<CardLayoutUpdateSignal>(s => UpdateLayout(s.Layout));
        MessageSubscriber.Subscribe<SSetCardSync>(m => SetCard(m.Clone()));
        MessageSubscriber.Subscribe<SNinetyBallSetCardSync>(m => SetCard(m.Clone()));
    }

    public override void Init()
    {
        base.Init();
        _cardLayoutManager.Init(CardLayoutContainer);
    }

    public override void Show()
    {
        base.Show();
        HasDaubed = Env.GetBoolean("USER_CFG_FIRST_TIME_FINISH_GAME", suppressWarning: true);
        _cardLayoutManager.DisplayLayoutSelector = true;
    }

    public override void Hide()
    {
        base.Hide();
        _cardLayoutManager.DisplayLayoutSelector = false;
    }

    // ---- the cards of a round

    /// <summary>Every place that the room allows is there from the start of the sale.</summary>
    protected override async Task MakeCards(GameMode gameMode)
    {
        _cardLayoutManager.UpdateAvailableLayouts();
        for (var id = _cards.Count; id < GameManager.MaxCardsPlayerCanHave.Value; id++)
        {
            var card = await CreateCard(gameMode, id);
            _cards.Add(card);
            CurrentLayout?.InitCard(card);
        }
        UpdateOffers(bounce: true);
        if (IsVisible) TryToStartFirstBuyRoundTutorial();
    }

    async Task<Card.Card> CreateCard(GameMode gameMode, int id)
    {
        if (_currentCardPrefab == null || gameMode != _currentGameMode)
        {
            var prefab = await _cardFactory.LoadCard(RoomsManager.GetCurrentRoom());
            _currentCardPrefab?.RemoveFromPool();
            (_currentCardPrefab, _currentGameMode) = (prefab, gameMode);
            _currentCardPrefab.CreatePool(gameMode == GameMode.NinetyBall ? 6 : 15);
        }
        object[] arguments = [this, _currentCardPrefab, id];
        return gameMode == GameMode.NinetyBall
            ? container.Create<CardMobileNinetyBall>(arguments)
            : container.Create<CardMobile>(arguments);
    }

    void SetCard(SSetCardSync m) => WhenMade(() =>
    {
        SignalSender.SendEmpty<DaubNumberSignal>();
        if (Find(m.Id) is { } card)
            SetCard(card, m.Exp, () =>
            {
                card.SetCard(m, IsPatternEnabled);
                CurrentLayout?.SetCard(card);
            });
    });

    void SetCard(SNinetyBallSetCardSync m) => WhenMade(() =>
    {
        if (Find(m.CardId) is CardMobileNinetyBall card)
            SetCard(card, m.Exp, () =>
            {
                card.SetCard(m);
                CurrentLayout?.SetCard(card);
            });
    });

    protected override void UpdateCard(SUpdateCardSync m)
    {
        base.UpdateCard(m);
        if (Find(m.Id) is not { } card) return;
        if (CurrentLayout != null) CurrentLayout.UpdateCard(card, m);
        else card.UpdateCard(m);
    }

    /// <summary>What nobody can win any more needn't shine.</summary>
    protected override void Winners(BingoPrizeType type)
    {
        if (type is BingoPrizeType.Bingo or BingoPrizeType.Pattern or BingoPrizeType.NinetyBall1Line or BingoPrizeType.NinetyBall2Line
            or BingoPrizeType.NinetyBall3Line) ClearHighlight();
        if (type == BingoPrizeType.Bingo) SetCardsClickable(false);
    }

    // ---- layouts

    protected override void UpdateOffers(bool bounce)
    {
        base.UpdateOffers(bounce);
        CurrentLayout?.UpdatePlaces(_cards);
    }

    /// <summary>Moves the cards into another layout. Big views belong to the layout itself.</summary>
    void UpdateLayout(ICardLayout? layout)
    {
        if (layout == null || layout == CurrentLayout) return;
        foreach (var card in _cards) card.DestroyView(ViewType.Regular);
        CurrentLayout = layout;
        layout.SetupLayout();
        foreach (var card in _cards) layout.InitCard(card);
        layout.Show();
        UpdateOffers(bounce: false);
    }
}

public class CardsPanelInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CardsPanelFactory>();
        if (Env.IsWebOrWindows) Container.Bind<CardsPanelManagerWeb>();
        else Container.Bind<CardsPanelManagerMobile>();
    }
}
