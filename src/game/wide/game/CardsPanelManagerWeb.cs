using Orb.Bingo.Game.Card;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Common.Util;

namespace Orb.Bingo.Game.CardPanel;

/// <summary>The cards on large screens, where the room decides how they are laid out.</summary>
public class CardsPanelManagerWeb(Container container, ISuperBingoManager _superBingoManager) : CardsPanelManager
{
    const int Pool = 30;

    CardView? _currentCardPrefab;
    GameMode _currentGameMode;

    CardPanelViewWeb Look => (CardPanelViewWeb)CardsPanelView!;

    public override void Initialize()
    {
        base.Initialize();
        MessageSubscriber.Subscribe<SSetCardSync>(m => SetCard(m.Clone()));
    }

    /// <summary>Every place that the room allows is there from the start of the sale.</summary>
    protected override async Task MakeCards(GameMode gameMode)
    {
        Look.SetMode(GameManager.DaubingMode.Value, GameManager.ExtraCards.Value, GameManager.MaxCardsPlayerCanHave.Value);
        for (var id = _cards.Count; id < GameManager.MaxCardsPlayerCanHave.Value; id++)
        {
            var card = await CreateCard(gameMode, id);
            card.SetCardState(CardState.BUY, playBounceAnimation: true);
            _cards.Add(card);
            Look.InitCard(card);
        }
        UpdateOffers(bounce: true);
        TellOnlooker();
        if (IsVisible) TryToStartFirstBuyRoundTutorial();
    }

    protected override void UpdateOffers(bool bounce)
    {
        base.UpdateOffers(bounce);
        if (_cards.Count > 0) Look.UpdatePlaces(_cards);
    }

    async Task<CardWeb> CreateCard(GameMode gameMode, int id)
    {
        if (_currentCardPrefab == null || gameMode != _currentGameMode)
        {
            var prefab = await _cardFactory.LoadCard(RoomsManager.GetCurrentRoom());
            _currentCardPrefab?.RemoveFromPool();
            (_currentCardPrefab, _currentGameMode) = (prefab, gameMode);
            _currentCardPrefab.CreatePool(Pool);
        }
        return container.Create<CardWeb>(this, _currentCardPrefab, id);
    }

    void SetCard(SSetCardSync m) => WhenMade(() =>
    {
        if (Look.IsLockedScreenVisible) UnlockAllCards();
        Look.ShowOnlooker(false);
        if (Find(m.Id) is { } card) SetCard(card, m.Exp, () => card.SetCard(m, IsPatternEnabled));
    });

    protected override void UpdateCard(SUpdateCardSync m)
    {
        base.UpdateCard(m);
        Find(m.Id)?.UpdateCard(m);
    }

    /// <summary>What nobody can win any more needn't shine.</summary>
    protected override void Winners(BingoPrizeType type)
    {
        if (type is BingoPrizeType.Bingo or BingoPrizeType.Pattern or BingoPrizeType.ExtraBingo) ClearHighlight();
    }

    /// <summary>The player sits in too many rooms: a notice takes the place of his cards.</summary>
    protected override void LockAllCards()
    {
        if (!_superBingoManager.IsSuperBingoRound && !Env.GetBoolean("BINGO_AUTOSCRATCH_UNLIMITED_ACTIVE_ROOMS")) Look.LockAllCards();
    }

    protected override void UnlockAllCards() => Look.UnlockAllCards();

    /// <summary>The player may have come in the middle of a round, before or after its cards were laid out.</summary>
    public void TellOnlooker() => Look.ShowOnlooker(GameManager is { Playing: true, BoughtCardsCount.Value: 0 });

    /// <summary>The round is over, but its cards can still be looked at.</summary>
    public void SetResultsState()
    {
        foreach (var card in _cards) card.SetCardState(CardState.RESULT, playBounceAnimation: true);
    }

    protected override void Clear()
    {
        CardsPanelView?.Live()?.Get<CardPanelViewWeb>()!.Clear();
        base.Clear();
    }
}
