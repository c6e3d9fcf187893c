using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.FreeCards;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Room;
using Orb.Bingo.Shop;
using Orb.Bingo.SuperBingo;
using Orb.Bingo.Vouchers;
using Orb.Common.Chat;
using Orb.Common.Chat.History;
using Orb.Common.Client;
using Orb.Common.Client.data.tracking;
using Orb.Common.Util.support;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.BuyCards;

/// <summary>
/// Asks the server for cards, if the player can pay for them. Cards, coins and vouchers change only when the server says so.
/// </summary>
public class BuyCardsManager : IBuyCardsManager
{
    const string BINGO_CARD_CONTENT_TYPE = "bingocard";

    /// <summary>Seconds in which the second click of a double click comes. By then a card may lie where the offer was.</summary>
    const double DoubleClick = .4;

    double _lastOffer = double.MinValue;

    [Inject] protected readonly IGameManager _gameManager = null!;
    [Inject] protected readonly IVouchersManager _vouchersManager = null!;
    [Inject] protected readonly IFreeCardsManager _freeCardsManager = null!;
    [Inject] protected readonly IBingoRoomManager RoomManager = null!;
    [Inject] readonly ICurrentUserCoinsManager _coinsManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly BuyCardWindowConfig _buyCardWindowConfig = null!;
    [Inject] readonly GameUserConfig _gameUserConfig = null!;
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly IHistoryManager _historyManager = null!;
    [Inject] readonly IChatManager _chatManager = null!;
    [Inject] readonly ISuperBingoManager _superBingoManager = null!;
    [Inject] readonly IShopManagerBase _shopManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IMessageNotifySender _messageNotifySender = null!;

    public BuyCardsManager(ISignalSubscriber signals)
    {
        signals.Subscribe<BuyCardSignal>(s =>
        {
            if (!IsSecondClick) BuyCard(s.Id);
        });
        signals.Subscribe<BuyCardsSignal>(s =>
        {
            if (IsSecondClick) return;
            _lastOffer = Clock.RealNow;
            BuyCards(s.CardsCount);
        });
    }

    bool IsSecondClick => Clock.RealNow - _lastOffer < DoubleClick;

    int Price => _gameManager.BingoCardPrice.Value;
    DaubingMode DaubingMode => _gameManager.DaubingMode.Value;

    /// <summary>Those that count for the cards of this round.</summary>
    protected int Vouchers => _vouchersManager.GetNumOfVouchers(DaubingMode, Price);

    public bool OnSale
        => Env.GetBoolean("ENABLE_BUYING_CARDS_AT_ANY_TIME") || Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_START;

    public virtual void BuyCards(int count)
    {
        if (IsForbidden()) return;
        var cost = CardsPrice.Of(count, _gameManager.CardsLeftToBuy, _freeCardsManager.GetNumOfFreeCards(), Vouchers, Price);
        if (cost.Cards > 0) Buy(cost, () => Order<CBuyCardsNotify>(cost.Cards, m => m.Count = cost.Cards));
    }

    /// <summary>For one place among the cards. Whether it comes free is up to the server.</summary>
    void BuyCard(int id)
    {
        var button = TrackingButton.INGAME_BUTTON_CARDX;
        Tracker.ButtonPressedBingoImpl(button.Name + id, button.Category, button.FirstTimeFlagId, Features.GameScreen.TrackerPhaseName, -1);
        if (IsForbidden()) return;
        Buy(CardsPrice.Of(1, 1, 0, Vouchers, Price), () =>
        {
            if (TrackingButton.CardButtons.TryGetValue("BUTTON_CARD" + id, out var card)) Tracker.ButtonPressed(card);
            Order<CBuyCardNotify>(1, m => m.Id = id);
        });
    }

    bool IsForbidden()
    {
        if (!_membershipManager.CurrentUserMembership.HasFlag(Flags.Admin) || Env.GetBoolean("ADMINS_CAN_BUY_CARDS")) return false;
        _historyManager.AddInfoMessage(_chatManager.LobbyChannel, "Admins are not allowed to buy cards in this room!",
            new Color(1, 0, 0, 1));
        return true;
    }

    void Buy(CardsPrice cost, Action order)
    {
        if (_coinsManager.GetCoins() < cost.Coins) _shopManager.ShowShopOutOfMoney(Price, cost.Cards);
        else if (Env.IsWebOrWindows && cost.Paid > 0 && _buyCardWindowConfig.EnableBuyCardWindow)
            _windowManager.Open<BuyCardWindowController>(new BuyCardWindowParameters
            { PayCard = cost.Paid, Price = Price, OnAccept = order });
        else order();
    }

    void Order<T>(int cards, Action<T> fill) where T : IMessageNotify
    {
        // Counted again: the player may have thought about it for a while.
        var paid = cards - _vouchersManager.GetVouchersWillBeUsed(Vouchers, cards);
        Tracker.BingoPurchaseCard(DaubingMode == DaubingMode.AutoScratch, Price, cards,
            Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_START, false, _superBingoManager.IsSuperBingoRound);

        var bought = _signalSender.GetSignal<CardsBoughtSignal>();
        (bought.FirstTime, bought.CardValue, bought.DaubingMode, bought.NumberBought) =
            (!_gameUserConfig.FirstCardBoughtAlready.Value, Price, DaubingMode, cards);
        _signalSender.Send(bought);
        _gameUserConfig.FirstCardBoughtAlready.Value = true;
        ScheduleBingoPartyParticipateNotification();

        if (paid > 0)
        {
            var spent = _signalSender.GetSignal<CoinsSpentSignal>();
            (spent.Price, spent.ContentType) = ((long)Price * paid, BINGO_CARD_CONTENT_TYPE);
            _signalSender.Send(spent);
        }
        var message = _messageNotifySender.GetMessage<T>();
        fill(message);
        _messageNotifySender.Send(message);
    }

    protected virtual void ScheduleBingoPartyParticipateNotification() { }
}
