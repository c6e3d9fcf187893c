using Orb.Bingo.Timer;
using System.Globalization;
using System.Numerics;
using Orb.Bingo.Backgrounds;
using Orb.Bingo.Booklets;
using Orb.Bingo.Campaigns;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Booklets;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.IAP;
using Orb.Bingo.Membership;
using Orb.Bingo.Vouchers;
using Orb.Common.Promotions;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Shop.Mobile;

public class FullScreenWindowShopParameters : IWindowParameters
{
    public ShopTab ActiveShopTab { get; set; }
}

public class FullScreenWindowShopModel : ParameterizedWindowModel<FullScreenWindowShopParameters>;

/// <summary>The shop as large as the screen: one page for each tab, a sale that runs, and what the player has.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class FullScreenWindowShopController : WindowController<FullScreenWindowShopView, FullScreenWindowShopModel>, IShopWindow
{
    const int DEFAULT_BACKGROUND_ID = 88, None = -1;

    [Inject] readonly ICurrentUserMembershipManager _currentUserMembershipManager = null!;
    [Inject] readonly ICurrentUserCoinsManager _currentUserCoinsManager = null!;
    [Inject] readonly ICurrentUserBookletsManager _currentUserBookletsManager = null!;
    [Inject] readonly IMembershipManager _membershipManager = null!;
    [Inject] readonly CurrentUserProxy _currentUserProxy = null!;
    [Inject] readonly ShopConfig _shopConfig = null!;
    [Inject] readonly IAssetBundleBackgrounds _assetBundleBackgrounds = null!;
    [Inject] readonly IVouchersManager _vouchersManager = null!;
    [Inject] readonly IBookletsManager _bookletsManager = null!;
    [Inject] readonly IFullScreenShopTabManager _tabManager = null!;
    [Inject] readonly IPromotionsManager _promotionsManager = null!;
    [Inject] readonly ICampaignsManager _campaignsManager = null!;
    [Inject] readonly IIAPSaleManager _saleManager = null!;
    [Inject] readonly TimerPool _timerPool = null!;
    [Inject] readonly IIAPManagerMobile _iapManager = null!;
    [Inject] readonly IShopManagerMobile _shopManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;

    IFullScreenShopTabController? currentOpenedPageController;
    ShopTab _currentShopTab;
    ITimer? _saleTimer;
    int _currentBackgroundId = None;

    protected override void OnApplyView(FullScreenWindowShopView view)
    {
        _vouchersManager.OnVouchersChanged += ShowVouchers;
        _currentUserCoinsManager.CoinsAmountChanged += ShowCoins;
        _currentUserBookletsManager.BookletsAmountChanged += ShowBooklets;
        _currentUserMembershipManager.CurrentUserMembershipChanged += ShowMembership;
        _currentUserProxy.UserInfoRequestSuccess += ShowUser;
        _saleManager.SaleUpdated += OnSaleUpdated;
        (view.ShopTabChanged, view.VouchersClicked, view.BookletsClicked, view.CloseButtonClicked) =
            (Select, OpenVouchers, OpenBooklets, LeaveShop);
        _currentUserProxy.UsersRequest();
        // The store may have been out of reach when the game began.
        if (_iapManager.Products.Count == 0) _iapManager.UpdateInGameProducts();

        ShowVouchers();
        ShowBooklets(_currentUserBookletsManager.GetBooklets());
        ShowCoins(_currentUserCoinsManager.GetCoins());
        ShowMembership(_currentUserMembershipManager.CurrentUserMembership);
        ShowUser(_currentUserProxy.CurrentUserInfo);

        view.ShowTab(ShopTab.Wheel, _shopConfig.WofPageEnabled);
        view.ShowTab(ShopTab.Deals, _shopConfig.DealsEnabled);
        SetToggleByShopTab(Model.Parameters.ActiveShopTab);
    }

    protected override void OnCloseView(FullScreenWindowShopView view)
    {
        _vouchersManager.OnVouchersChanged -= ShowVouchers;
        _currentUserCoinsManager.CoinsAmountChanged -= ShowCoins;
        _currentUserBookletsManager.BookletsAmountChanged -= ShowBooklets;
        _currentUserMembershipManager.CurrentUserMembershipChanged -= ShowMembership;
        _currentUserProxy.UserInfoRequestSuccess -= ShowUser;
        _saleManager.SaleUpdated -= OnSaleUpdated;
        view.ShopTabChanged = null;
        view.VouchersClicked = null;
        view.BookletsClicked = null;
        view.CloseButtonClicked = null;
        StopSaleTimer();
        ClosePage();
    }

    protected override void OnViewDestroyed() => _signalSender.SendEmpty<ShopClosedSignal>();

    // ---- tabs

    public void OnSelectTab(ShopTab tab) { }

    /// <summary>Coins, if there is no such tab.</summary>
    public void SetToggleByShopTab(ShopTab tab) => View?.SelectTab(tab);

    void Select(ShopTab tab)
    {
        _currentShopTab = tab;
        if (currentOpenedPageController?.ShopPageType != tab)
        {
            ClosePage();
            currentOpenedPageController = _tabManager.OpenFullScreenShopTab(tab, View!.PageContainer);
            if (currentOpenedPageController is IFullScreenShopTabManipulation page) page.CloseShop += Close;
        }
        Refresh();
    }

    void ClosePage()
    {
        if (currentOpenedPageController is IFullScreenShopTabManipulation page) page.CloseShop -= Close;
        currentOpenedPageController?.Close();
        currentOpenedPageController = null;
    }

    // ---- sales

    void Refresh()
    {
        ShowSale();
        foreach (var tab in Enum.GetValues<ShopTab>()) View?.Toggle(tab)?.UpdateSale(IsOnSale(tab));
        ShowBackground();
    }

    bool IsOnSale(ShopTab tab) => _shopManager.GetSaleFeatureType(tab) is not SaleFeatureType.Unknown and var kind
        && _campaignsManager.IsSaleActive(kind);

    void OnSaleUpdated(OrbaltPurchaseType type, int percent) => ShowSale();

    void ShowSale()
    {
        var value = _saleManager.GetCurrentSale(_currentShopTab == ShopTab.Cards
            ? OrbaltPurchaseType.BingoCards
            : OrbaltPurchaseType.Coins);
        // Until the new prices have come, there is nothing to praise.
        if (!_shopConfig.EnableShopSaleTopBanner || value == 0 || !IsOnSale(_currentShopTab))
        {
            View?.ShowSale("");
            StopSaleTimer();
            return;
        }
        View?.ShowSale(Text("LB_FULL_SCREEN_SHOP_SALE_BANNER_EXTRA").Replace("<value>", value.ToString(CultureInfo.InvariantCulture)));
        StopSaleTimer();
        _saleTimer = _timerPool.Get();
        _saleTimer.TimeLeftUpdatedEvent += ShowTimeLeft;
        _saleTimer.StartTimer(_campaignsManager.GetSaleCampaignEndTime(_shopManager.GetSaleFeatureType(_currentShopTab)), EndSale);
    }

    void ShowTimeLeft(long seconds) => View?.ShowTimeLeft(seconds.ConvertToClock());

    void EndSale()
    {
        Refresh();
        _iapManager.UpdateInGameProducts();
    }

    void StopSaleTimer()
    {
        if (_saleTimer == null) return;
        _saleTimer.TimeLeftUpdatedEvent -= ShowTimeLeft;
        _timerPool.Put(_saleTimer);
        _saleTimer = null;
    }

    void ShowBackground()
    {
        var id = !_shopConfig.BackgroundEnabled ? DEFAULT_BACKGROUND_ID :
            IsOnSale(_currentShopTab) ? _shopConfig.SaleBackgroundId : _shopConfig.BackgroundId;
        if (id == _currentBackgroundId) return;
        _currentBackgroundId = id;
        _assetBundleBackgrounds.GetBackground(id, background =>
        {
            if (View is { } view && id == _currentBackgroundId) view.ShowBackground(background);
            else background.Node.Destroy();
        });
    }

    // ---- what the player has

    void ShowCoins(long coins) => View?.ShowCoins(CoinsExtensions.MoneyToString(Math.Max(0, coins)));
    void ShowVouchers()
        => View?.ShowVouchers(_shopConfig.EnableVouchersIndicator && _vouchersManager.TotalVouchersCount is > 0 and var count
            ? "x" + count
            : "");
    void ShowBooklets(long booklets) => View?.ShowBooklets(_shopConfig.EnableBookletsIndicator && booklets > 0 ? "x" + booklets : "");

    void ShowMembership(Flags membership)
    {
        if (!_shopConfig.EnableMembershipIndicator)
        {
            View?.Membership.Hide();
            return;
        }
        var (title, percent) = membership.HasFlag(Flags.SVip) ? ("LB_MOBILE_SHOP_SVIP_STATUS", "+100%") :
            membership.HasFlag(Flags.Vip) ? ("LB_MOBILE_SHOP_VIP_STATUS", "+50%") : ("LB_MOBILE_SHOP_BECOME_VIP", "");
        var until = percent == "" ? "" : Until(_currentUserMembershipManager.CurrentUserMembershipExpirationDateFormatted);
        View?.Membership.Show(Text(title), until, percent, on: percent != "",
            _membershipManager.GetMembershipIcon(membership, extraSize: true)
            ?? _membershipManager.GetMembershipIcon(Flags.Vip, extraSize: true));
    }

    void ShowUser(UsersResponse.UserInfo? user)
    {
        if (_shopConfig.EnableMembershipIndicator && user?.membership is
            { status: not (null or ""), expirationDateFormatted: not (null or "") } member
            && IsMember) View?.Membership.Tell(Until(member.expirationDateFormatted));
        if (!_shopConfig.EnableCoinBoosterIndicator)
        {
            View?.CoinBooster.Hide();
            return;
        }
        var booster = user?.coinBoosters?.MaxBy(b => b.coinAmount);
        if (booster != null
            && DateTime.TryParse(booster.endDate, CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var end)
            && end > DateTime.UnixEpoch.AddSeconds(Epoch.Current))
            View?.CoinBooster.Show(Text("LB_SHOP_FULL_COIN_BOOST") + booster.coinAmount.ToString("#,##0", CultureInfo.InvariantCulture),
                Until(Day(end)), "", on: true);
        else View?.CoinBooster.Show(Text("LB_BOOST_NOW"), "", "", on: false);
    }

    bool IsMember => (_currentUserMembershipManager.CurrentUserMembership & (Flags.Vip | Flags.SVip)) != 0;

    string Day(DateTime date) => _localizationManager.CurrentCulture is { TwoLetterISOLanguageName: not "en" } culture
        ? date.ToString(culture.TwoLetterISOLanguageName == "de" ? "d. MMM yyyy" : "d MMM yyyy", culture)
        : date.ToString("MMM d yyyy", CultureInfo.InvariantCulture);
    string Until(string? date)
        => !string.IsNullOrEmpty(date) && Text("LB_WALLET_STATUS_EXPIRATION").Replace("%date%", date) is [var first, ..] text
            ? char.ToUpperInvariant(first) + text[1..]
            : "";
    string Text(string key) => _localizationManager.GetTextValue(key);

    // ---- ways out

    void OpenVouchers() => _vouchersManager.ShowVoucher(Vector2.Zero);

    void OpenBooklets()
    {
        _bookletsManager.OpenBookletPopUp();
        Close();
    }

    void LeaveShop() => _promotionsManager.ActivatePersonalPromotionsWithHook(DeliveryHookType.shopClose).ReportFailure();
}
