using System.Collections;
using System.Numerics;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.Sounds;
using Orb.Bingo.Tutorial.Old;
using Orb.Bingo.Vouchers;
using Orb.Bingo.Winners;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Cue = Orb.Game.Kit.Cue;

namespace Orb.Bingo.Game.CardPanel;

public enum LogType { CardPanel = 0 }

/// <summary>
/// The player's cards in the current room: makes them again for each round, brings the server's word to the right one, and offers
/// the places that are still empty. A card's number is its place in the list.
/// </summary>
public abstract class CardsPanelManager : ICardsPanelManager, IGamePanelComponent, IInitializable
{
    [Inject] readonly IVouchersManager _vouchersManager = null!;
    [Inject] readonly IFreeCardsManager _freeCardsManager = null!;
    [Inject] readonly IRuleSetManager _ruleSetManager = null!;
    [Inject] readonly ICardsPanelFactory _cardsPanelFactory = null!;
    [Inject] readonly IRoundSetup _roundSetup = null!;
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;
    [Inject] protected readonly IMessageSubscriber MessageSubscriber = null!;
    [Inject] protected readonly ISignalSubscriber SignalSubscriber = null!;
    [Inject] readonly ITutorialManager _tutorialManager = null!;
    [Inject] readonly AssetBundleBingoSounds _sounds = null!;
    [Inject] readonly Lazy<ScreenGameBase> _screen = null!;
    [Inject] protected readonly ICardFactory _cardFactory = null!;
    [Inject] protected readonly IGameManager GameManager = null!;
    [Inject] protected readonly IBingoRoomManager RoomsManager = null!;
    [Inject] protected readonly ISignalSender SignalSender = null!;

    protected readonly List<ICard> _cards = [];

    /// <summary>What the server has told about cards that are still being made.</summary>
    readonly Queue<Action> _held = [];
    Task _rebuild = Task.CompletedTask;

    /// <summary>Seconds within which daubs belong together.</summary>
    const double Row = 1.2;
    double _lastDaub = -Row;
    int _daubs;

    /// <summary>The player has bought since the cards were made; what is dealt without that was his before.</summary>
    bool _cardBought;

    public event Action? OnHide;

    public CardsPanelView? CardsPanelView { get; private set; }
    public Node CardLayoutContainer => CardsPanelView!.Node;
    public IReadOnlyList<ICard> Cards => _cards;
    public IReadOnlyList<ICard> GetBoughtCards() => [.. _cards.Where(c => c.Bought)];
    public int CardsLeft => _cards.Count - GameManager.BoughtCardsCount.Value - _freeCardsManager.GetNumOfFreeCards();
    public bool HasDaubed { get; set; }
    public bool DoChatCommandRaycast { get; set; }
    public string? Pattern { get; private set; }
    public bool BuyingCards { get; set; } = true;

    protected bool IsVisible => CardsPanelView is { IsVisible: true };
    protected bool IsPatternEnabled => _ruleSetManager.IsPatternEnabled(RoomsManager.GetCurrentRoom().RuleSetId);

    public virtual void Initialize()
    {
        _vouchersManager.OnVouchersChanged += UpdateOffers;
        SignalSubscriber.Subscribe<CardSkin.UpdateCardSkinSignal>(_ =>
        {
            foreach (var card in _cards) card.UpdateSkin(ViewType.All);
        });
        SignalSubscriber.Subscribe<CardsBoughtSignal>(_ => _cardBought = true);
        MessageSubscriber.Subscribe<LockCardSync>(m =>
        {
            var id = m.Id;
            WhenMade(() => Find(id)?.Lock());
        });
        MessageSubscriber.Subscribe<UnlockCardSync>(m =>
        {
            var id = m.Id;
            WhenMade(() => Find(id)?.Unlock());
        });
        MessageSubscriber.Subscribe<LockAllCardsSync>(_ => WhenMade(LockAllCards));
        MessageSubscriber.Subscribe<UnlockAllCardsSync>(_ => WhenMade(UnlockAllCards));
        MessageSubscriber.Subscribe<SUpdateCardSync>(m =>
        {
            var update = m.Clone();
            WhenMade(() => UpdateCard(update));
        });
        MessageSubscriber.Subscribe<SHighlightPatternSync>(m =>
        {
            var (id, pattern) = (m.Id, m.Pattern ?? "");
            WhenMade(() => HighlightPattern(id, pattern));
        });
        MessageSubscriber.Subscribe<SWinnersSync>(m =>
        {
            var type = m.Type;
            if (!m.Earlier) WhenMade(() => Winners(type));
        });
        MessageSubscriber.Subscribe<SLoadedSync>(_ =>
        {
            if (Env.GetClient().StateId == Protocol.STATE_RELOADING) WhenMade(Clear);
        });
        MessageSubscriber.Subscribe<SShoppingSync>(_ => SetBuying(true));
        MessageSubscriber.Subscribe<SStopShoppingSync>(_ => SetBuying(false));
        _roundSetup.Add(RoundStep.Cards, OnRoundConfig);
    }

    /// <summary>Makes the view, once.</summary>
    public virtual void Init()
    {
        if (CardsPanelView.Exists()) return;
        CardsPanelView = _cardsPanelFactory.GetCardPanelView();
        CardsPanelView.Init(this);
        CardsPanelView.Purse = () => _screen.Value.CoinsFlightPoint;
        _cardFactory.PreloadFullCardsElement().ReportFailure();
    }

    // ---- the cards of a round

    Task OnRoundConfig(RoundConfigSync m)
    {
        BuyingCards = !GameManager.Playing;
        if (m is SRoundConfigSync) Pattern = m.Patterns?.FirstOrDefault();
        return _rebuild = Rebuild(_rebuild, _ruleSetManager.GetGameMode(RoomsManager.GetCurrentRoom().RuleSetId));
    }

    // While cards are sold they are those of the next round, and some may be bought.
    public Task SetMode(GameMode gameMode, DaubingMode daubingMode)
        => BuyingCards && _cards.Count > 0 ? _rebuild : _rebuild = Rebuild(_rebuild, gameMode);

    /// <summary>Cards are never made for two rounds at once.</summary>
    async Task Rebuild(Task former, GameMode gameMode)
    {
        await former;
        try
        {
            Clear();
            _cardBought = false;
            await MakeCards(gameMode);
            await CardWin.PreparePool(_cardFactory, RoomsManager.GetCurrentRoom(), gameMode);
        }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    protected abstract Task MakeCards(GameMode gameMode);

    /// <summary>What the server tells about cards that are still being made waits for them, in its order.</summary>
    protected void WhenMade(Action change)
    {
        if (_held.Count == 0 && IsMade)
        {
            change();
            return;
        }
        _held.Enqueue(change);
        if (_held.Count == 1) TellHeld();
    }

    bool IsMade => _roundSetup.Ready.IsCompleted && _rebuild.IsCompleted;

    async void TellHeld()
    {
        while (_held.TryPeek(out var change))
        {
            while (!IsMade) await Task.WhenAll(_roundSetup.Ready, _rebuild);
            World.Tell(change, this);
            _held.Dequeue();
        }
    }

    protected ICard? Find(int id) => id >= 0 && id < _cards.Count ? _cards[id] : null;

    protected virtual void Clear()
    {
        foreach (var card in _cards) card.GetMultiViewPresenter.DestroyAllViews();
        _cards.Clear();
    }

    /// <summary>A card is dealt: <paramref name="fill"/> puts it into its place.</summary>
    protected void SetCard(ICard card, int exp, Action fill)
    {
        // Only one that was just earned is unwrapped.
        if (!_cardBought) card.DestroyFreeCard();
        fill();
        // A first card makes the panel appear, but only when everybody has heard of it.
        if (exp > 0) World.Current.AfterFrame(() => ShowExperience(card));
        UpdateOffers();
        UpdateFreeCardsLeft();
    }

    public Vector2 CollectionPoint => _screen.Value.CollectionPoint;

    void ShowExperience(ICard card)
    {
        if (IsVisible) card.LaunchExperienceFlight(_screen.Value.LevelPoint);
        else SignalSender.SendEmpty<FirstNumberDaubedSignal>();
    }

    protected virtual void UpdateCard(SUpdateCardSync m)
    {
        if (m.X < 0 || m.Y < 0) return;
        if (GameManager.DaubingMode.Value == DaubingMode.Manual) PlayDaub();
        var signal = SignalSender.GetSignal<DaubNumberSignal>();
        (signal.X, signal.Y) = (m.X, m.Y);
        SignalSender.Send(signal);
    }

    /// <param name="pattern">Row by row; the cards want it by columns.</param>
    void HighlightPattern(int id, string pattern) =>
        Find(id)?.HighlightPattern([
            .. Enumerable.Range(0, 5).Select(column
                => Enumerable.Range(0, 5).Select(row => pattern.ElementAtOrDefault(row * 5 + column) == '1').ToArray())
        ]);

    protected virtual void Winners(BingoPrizeType type) { }
    protected virtual void LockAllCards() => _cards.ForEach(c => c.Lock());
    protected virtual void UnlockAllCards() => _cards.ForEach(c => c.Unlock());

    /// <summary>Several in a row climb like a melody.</summary>
    void PlayDaub()
    {
        _daubs = Clock.RealNow - _lastDaub < Row ? _daubs + 1 : 0;
        _lastDaub = Clock.RealNow;
        _sounds.PlayGameSound("scratchednumber_manual", maxSimultaneousInstances: 3, pitch: Cue.Climb(_daubs));
    }

    public void Scratch(int x, int y, int cardId)
    {
        var message = _messageNotifySender.GetMessage<Bingo.Card.CScratchNotify>();
        (message.CardId, message.X, message.Y) = (cardId, x, y);
        _messageNotifySender.Send(message);
    }

    public void SetCardsClickable(bool clickable)
    {
        foreach (var card in _cards) card.IsCardClickable = clickable;
    }
    public void ClearHighlight()
    {
        foreach (var card in _cards) card.ClearHighlight();
    }

    public IEnumerator PlayWinAnimation(BingoPrizeType type, long winValue, IReadOnlyList<sbyte> cardIds, bool isInTutorial)
    {
        var cards = _cards.Where(c => cardIds.Contains((sbyte)c.Id)).ToArray();
        yield return CardsPanelView!.PlayWinAnimation(type, winValue, cards, isInTutorial);
    }

    // ---- the empty places

    void SetBuying(bool buying)
    {
        BuyingCards = buying;
        WhenMade(CheckAllowedToBuyDuringRound);
    }

    public void CheckAllowedToBuyDuringRound() => UpdateOffers(bounce: true);

    void UpdateOffers() => UpdateOffers(bounce: false);

    /// <summary>What each empty place offers: its card for coins, for a voucher or for nothing, or none now.</summary>
    protected virtual void UpdateOffers(bool bounce)
    {
        var selling = BuyingCards || Env.GetBoolean("ENABLE_BUYING_CARDS_AT_ANY_TIME");
        var vouchers = _vouchersManager.GetNumOfVouchers(GameManager.DaubingMode.Value, GameManager.BingoCardPrice.Value);
        var free = _freeCardsManager.GetNumOfFreeCards();
        foreach (var card in _cards)
        {
            if (card.Bought || card.Locked) continue;
            var offer = !selling ? CardState.HIDDEN
                : free > 0 && card.Id >= _cards.Count - free ? CardState.FREE
                : vouchers > 0 ? CardState.VOUCHER
                : CardState.BUY;
            if (card.State != offer) card.SetCardState(offer, bounce);
            card.UpdateVoucherAmount(vouchers);
        }
    }

    public void UpdateFreeCardsLeft()
    {
        foreach (var card in _cards)
            if (card.State == CardState.FREE)
                card.UpdateFreeCardsLeftText();
    }

    public bool TryToStartFirstBuyRoundTutorial()
    {
        TutorialBase.AddObjectToOperate("buyCards",
            _cards.Where(c => c.State is CardState.BUY or CardState.VOUCHER).SelectMany(c => c.GetMultiViewPresenter.Views.Values)
                .ToArray());
        return IsVisible
            && _tutorialManager.StartTutorialByTrigger(TutorialEventBingo.ON_FIRST_BUY_ROUND, TutorialGameModes.NONE_SPECIFIC.Code);
    }

    // ---- as a panel of the game screen

    public virtual void Show() => CardsPanelView!.Show();

    public virtual void Hide()
    {
        OnHide?.Invoke();
        CardsPanelView?.Hide();
    }
}
