using Orb.Bingo.BingoParty.Mobile.Notifications;
using Orb.Bingo.Game;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Common.Game;
using Orb.Common.Push;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.BuyCards;

/// <summary>With the panel of the game screen that sells cards.</summary>
public class BuyCardsManagerMobile : BuyCardsManager, IBuyCardsManagerMobile
{
    readonly IBuyCardsFactory _buyCardsFactory;
    BuyCardsPanelView? _panelView;
    bool _ordered;

    [Inject] readonly OneSignalManager _pushManager = null!;
    [Inject] readonly OneSignalConfig _pushConfig = null!;
    [Inject] readonly ISoundManager _soundManager = null!;

    public BuyCardsManagerMobile(ISignalSubscriber signals, IMessageSubscriber messages, IRoundSetup roundSetup, IVouchersManager vouchers,
        IBuyCardsFactory buyCardsFactory) : base(signals)
    {
        _buyCardsFactory = buyCardsFactory;
        roundSetup.Add(RoundStep.BuyPanel, config => CreateCards(config.MaxNumOfCardsPlayerCanHave));
        vouchers.OnVouchersChanged += () => _panelView?.UpdateWithVouchers(Vouchers, _gameManager.BingoCardPrice.Value);
        signals.Subscribe<StateChangeSignal>(_ => UpdateSale());
        messages.Subscribe<SStopShoppingSync>(_ => UpdateSale(ended: true));
        signals.Subscribe<CardsBoughtSignal>(_ => _ordered = true);
        messages.Subscribe<SSetCardSync>(_ => OnDealt());
        messages.Subscribe<SNinetyBallSetCardSync>(_ => OnDealt());
    }

    public event Action? OnHide;

    BuyCardsPanelView PanelView
    {
        get
        {
            if (_panelView.Exists()) return _panelView;
            _panelView = _buyCardsFactory.GetBuyCardPanelView();
            _panelView.Init();
            UpdateSale();
            return _panelView;
        }
    }

    public Node BuyCardsPanelRectTransform => PanelView.Node;
    public bool IsVisible => PanelView.Node.ActiveInTree;
    public bool SellsAlways { get; set; }

    public void Show()
    {
        PanelView.Node.Active = true;
        UpdateSale();
    }

    public void Hide()
    {
        PanelView.Node.Active = false;
        OnHide?.Invoke();
    }

    public bool TryToStartFirstBuyRoundTutorial() => PanelView.TryToStartFirstBuyRoundTutorial();
    public void RefreshCards(int maxCardsPlayerCanHave) => CreateCards(maxCardsPlayerCanHave).ReportFailure();

    Task CreateCards(int most) => PanelView.CreateCards(RoomManager.GetCurrentRoom(), _gameManager.ExtraCards.Value, most,
        _freeCardsManager.GetNumOfFreeCards(), Vouchers, _gameManager.BingoCardPrice.Value);

    void UpdateSale(bool ended = false)
    {
        if (!_panelView.Exists()) return;
        _panelView.OnSale = SellsAlways || OnSale && (!ended || Env.GetBoolean("ENABLE_BUYING_CARDS_AT_ANY_TIME"));
    }

    /// <summary>The first card of a purchase is heard.</summary>
    void OnDealt()
    {
        if (_ordered) _soundManager.PlayGroupSound(AudioGroup.SfxMain, "ui/card_bought");
        _ordered = false;
    }

    /// <summary>Reminds a player who has bought cards of a party and then leaves.</summary>
    protected override void ScheduleBingoPartyParticipateNotification()
    {
        if (RoomManager.GetCurrentRoom() is not { IsPartyBingo: true } room) return;
        const ScheduledNotificationType type = ScheduledNotificationType.BINGO_PARTY_PARTICIPATE_NOTIFICATION_ID;
        if (_pushConfig.RemoteScheduleNotification_.GetValueOrDefault((int)type) < room.ShoppingTimeLeft)
            _pushManager.ScheduleNotification(new BingoPartyParticipationPushNotification(room.ShoppingTimeLeft, room.Port, _pushConfig));
        else _pushManager.CancelNotifications(type);
    }
}
