using System.Globalization;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Game;
using Orb.Common.Client.data.tracking;
using Orb.Common.Promotions;
using Orb.Common.SoundEngine;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Shop;

/// <summary>What the coins shop does whoever shows it: the game itself, or a page that hosts it.</summary>
public abstract class ShopManagerBase(
    IPromotionsManager promotionsManager,
    IWindowManager windowManager,
    ISoundManager _soundManager,
    ISignalSender _signalSender,
    IGameManager _gameManager,
    ICurrentUserExperienceManager _currentUserExperienceManager,
    ICurrentUserCoinsManager _currentUserCoinsManager,
    ICurrentUserStatisticsManager _currentUserStatisticsManager) : IShopManagerBase
{
    const string _CTA_OPENSHOP_PERSONALPROMOTIONS = "personalpromotions", _CTA_OPENSHOP_BINGOCARDS = "bingocards",
        _CTA_OPENSHOP_CARDSHOP = "cardsShop", _CTA_OPENSHOP_COINS = "coins",
        _CTA_OPENSHOP_DEPOSIT = "deposit", _CTA_OPENSHOP_WHEEL = "wheel";
    const ShopTab _DEFAULT_SHOPTAB = ShopTab.Coins;
    const int AllCards = 10, AllExtraCards = 15;

    protected IPromotionsManager PromotionsManager => promotionsManager;
    protected IWindowManager WindowManager => windowManager;

    public void ShowShop(string? tab) => ShowShop(Enum.TryParse<ShopTab>(tab, out var named)
        ? named
        : tab switch
        {
            _CTA_OPENSHOP_BINGOCARDS or _CTA_OPENSHOP_CARDSHOP => ShopTab.Cards,
            _CTA_OPENSHOP_COINS or _CTA_OPENSHOP_DEPOSIT => ShopTab.Coins,
            "membership" => ShopTab.Membership,
            _CTA_OPENSHOP_WHEEL => ShopTab.Wheel,
            _CTA_OPENSHOP_PERSONALPROMOTIONS => ShopTab.Deals,
            _ => _DEFAULT_SHOPTAB,
        });

    public virtual void ShowShop(ShopTab tab)
    {
        var signal = _signalSender.GetSignal<OpenShopSignal>();
        signal.OpenedTab = tab;
        _signalSender.Send(signal);
    }

    public virtual void CloseShop() { }
    public abstract void ShowWallet();

    public virtual void ShowShopOutOfMoney(string? trackEvent, string? parameters)
        => _soundManager.PlayGroupSound(AudioGroup.SfxMain, "out_of_coins");

    public virtual void ShowShopOutOfMoney(int price, int cards)
    {
        var all = _gameManager.ExtraCards.Value ? AllExtraCards : AllCards;
        var pressed = cards switch
        {
            < 0 => "BUY_CARD_AUTO",
            1 => "BUY_CARD_1",
            _ when cards == all => "BUY_CARD_ALL",
            _ => "BUY_CARD_MULTI",
        };
        ShowShopOutOfMoney(pressed, TrackingRecord());
        Tracker.GlobalNoCreditsShown(price);
    }

    string TrackingRecord()
    {
        var rounds = int.TryParse(_currentUserStatisticsManager.StatisticsDictionary.GetValueOrDefault(Protocol.STAT_PLAYED_ROUNDS),
            NumberStyles.Integer, CultureInfo.InvariantCulture, out var played)
            ? played
            : 0;
        return string.Create(CultureInfo.InvariantCulture, $$"""
            {"uniqueTrackingTag": "{{Tracker.GetLastTrackingTag()}}", "roundsPlayed_lifetime": {{rounds}}, "roundsPlayed_session": {{Tracker.PlayedRounds}}, "stake": {{_gameManager.BingoCardPrice.Value}}, "playerLevel": {{_currentUserExperienceManager.GetLevelExperienceData().Level}}, "balance": {{_currentUserCoinsManager.GetCoins()}}, "gameId": {{Protocol.GAME_ID_BINGO}}}
            """);
    }
}
