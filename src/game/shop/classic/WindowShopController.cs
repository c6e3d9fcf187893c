using Orb.Bingo.Advertisement;
using Orb.Bingo.Campaigns.ShopBanner;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Membership.Expiration;
using Orb.Bingo.IAP;
using Orb.Common.Client;
using Orb.Common.Promotions;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Shop;

public class WindowShopParameters : IWindowParameters
{
    public ShopTab ActiveShopTab { get; set; } = ShopTab.Coins;

    /// <summary>The player has come because he couldn't pay.</summary>
    public bool OutOfMoney { get; set; }
}

public class WindowShopModel : ParameterizedWindowModel<WindowShopParameters>;

/// <summary>The coins shop as a window, with everything on four tabs.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowShopController : WindowController<WindowShopView, WindowShopModel>, IShopWindow
{
    const int Advantages = 5;

    [Inject] readonly ICurrentUserCoinsManager _coinsManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IIAPManagerMobile _IAPManager = null!;
    [Inject] readonly IAdvertisementManager _advertisementManager = null!;
    [Inject] readonly IShopBannersManager _bannersManager = null!;
    [Inject] readonly CurrentUserProxy _currentUserProxy = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    [Inject] readonly ShopConfig _shopConfig = null!;
    [Inject] readonly IPromotionsManager _promotionsManager = null!;
    [Inject] readonly MembershipExpirationConfig _membershipExpirationConfig = null!;
    readonly List<ShopBannerController> _bannerControllers = [];
    ShopTab _currentTab;

    protected override void OnApplyView(WindowShopView view)
    {
        view.OnSelectTab += OnSelectTab;
        view.OnBuyProduct += OnBuyProduct;
        view.OnHelp += OnHelp;
        view.CloseButtonClicked += OnCloseButton;
        view.SetHeadline("LB_BINGO_SHOP");
        view.ShowPlayer();
        if (_advertisementManager.Enabled) view.AddVideo();
        view.AddAdvantages(_shopConfig.VipAdvantagesEnabled, Texts("LB_VIP_ADVANTAGE_"), _shopConfig.SVipAdvantagesEnabled,
            Texts("LB_S_VIP_ADVANTAGE_"));
        UpdateProducts();
        // The store may have been out of reach when the game began.
        if (_IAPManager.Products.Count == 0) _IAPManager.UpdateInGameProducts();

        ShowBanners();
        _bannersManager.OnBannersUpdated += OnBannersUpdated;
        _bannersManager.OnTickSecond += OnTickSecond;
        _bannersManager.OnTickUrgentSecond += OnTickUrgentSecond;
        _bannersManager.OnTickDone += OnTickDone;
        _coinsManager.CoinsAmountChanged += view.SetBalance;
        _membershipManager.CurrentUserMembershipChanged += UpdatePlayerMembership;
        _IAPManager.ProductsUpdated += OnProductsUpdated;
        _currentUserProxy.UserInfoRequestSuccess += OnUserInfo;
        UpdatePlayerMembership(_membershipManager.CurrentUserMembership);
        view.SetBalance(_coinsManager.GetCoins());
    }

    string[] Texts(string key) => [.. Enumerable.Range(1, Advantages).Select(n => _localizationManager.GetTextValue(key + n))];

    protected override void OnOpen() => OnSelectTab(Model.Parameters.ActiveShopTab);

    protected override void OnCloseView(WindowShopView view)
    {
        _bannersManager.OnBannersUpdated -= OnBannersUpdated;
        _bannersManager.OnTickSecond -= OnTickSecond;
        _bannersManager.OnTickUrgentSecond -= OnTickUrgentSecond;
        _bannersManager.OnTickDone -= OnTickDone;
        ClearBanners();
        _coinsManager.CoinsAmountChanged -= view.SetBalance;
        _membershipManager.CurrentUserMembershipChanged -= UpdatePlayerMembership;
        _IAPManager.ProductsUpdated -= OnProductsUpdated;
        _currentUserProxy.UserInfoRequestSuccess -= OnUserInfo;
    }

    protected override void OnViewDestroyed() => _signalSender.SendEmpty<ShopClosedSignal>();

    /// <summary>Offers that wait for the shop to close don't hold it up.</summary>
    void OnCloseButton() => _promotionsManager.ActivatePersonalPromotionsWithHook(DeliveryHookType.shopClose).ReportFailure();

    public void SetToggleByShopTab(ShopTab tab) => OnSelectTab(tab);

    public void OnSelectTab(ShopTab tab)
    {
        // Here boosters are the deals.
        if (tab == ShopTab.Booster) tab = ShopTab.Deals;
        if (tab == _currentTab || View is not { } view) return;
        _currentTab = Model.Parameters.ActiveShopTab = tab;
        view.SelectTab(tab);
        if (tab == ShopTab.Membership) view.SetHeadline("LB_BECOME_A_VIP");
        else if (tab == ShopTab.Coins) view.SetHeadline(Model.Parameters.OutOfMoney ? "LB_OUT_OF_COINS" : "LB_GET_COINS");
        view.SetBalance(_coinsManager.GetCoins());
        if (_membershipExpirationConfig.EnableMembershipExpirationDate
            && (_membershipManager.CurrentUserMembership & (Flags.Vip | Flags.SVip)) != 0) _currentUserProxy.UsersRequest();
    }

    void OnProductsUpdated(IReadOnlyList<OrbaltProduct> products) => World.Current.Input.WhenLetGo(UpdateProducts);
    void OnBannersUpdated() => World.Current.Input.WhenLetGo(ShowBanners);

    void UpdateProducts()
    {
        View?.ShowProducts(
            [
                .. _IAPManager.Products.Where(p
                    => !p.IsPromotionOnly && p.Type != OrbaltPurchaseType.WheelOfFortune
                    && (p.Type != OrbaltPurchaseType.Deals || _shopConfig.DealsEnabled))
            ],
            _shopConfig.EnablePaymentSummary, _membershipExpirationConfig);
        UpdatePlayerMembership(_membershipManager.CurrentUserMembership);
    }

    void OnBuyProduct(string productId)
    {
        if (!Env.IsReconnecting()) _IAPManager.Purchase(productId, -1, true);
    }
    void OnHelp(OrbaltProduct product)
        => WindowManager.Open<WindowPaymentSummaryController>(new WindowPaymentSummaryParameters { product = product });

    void UpdatePlayerMembership(Flags membership)
    {
        var (svip, vip) = (membership.HasFlag(Flags.SVip), membership.HasFlag(Flags.Vip));
        OrbLog.Log(LogType.Shop, "{0}: svip: {1}, vip {2}", nameof(UpdatePlayerMembership), svip, vip);
        View?.SetMembership(membership, svip ? "+100%" : vip ? "+50%" : "");
    }

    void OnUserInfo(UsersResponse.UserInfo info)
    {
        if (info.membership is { status.Length: > 0, expirationDateFormatted.Length: > 0 } membership && membership.status != "normal")
            View?.SetMembershipEnd(membership.status == "svip", membership.expirationDateFormatted);
    }

    // ---- banners of campaigns

    void ShowBanners()
    {
        if (View == null) return;
        ClearBanners();
        _bannerControllers.AddRange(_bannersManager.Create(_bannersManager.BannerModels));
        View.ShowBanners([.. _bannerControllers.Select(b => b.View)]);
    }

    void ClearBanners()
    {
        _bannerControllers.ForEach(b => b.Dispose());
        _bannerControllers.Clear();
    }

    ShopBannerController? ControllerOf(ShopBannerModel model) => _bannerControllers.Find(b => ReferenceEquals(b.Model, model));

    void OnTickSecond(ShopBannerModel model) => ControllerOf(model)?.View.UpdateTimer(model.TimeLeft);
    void OnTickUrgentSecond(ShopBannerModel model) => ControllerOf(model)?.View.SetUrgentStatus();

    void OnTickDone(ShopBannerModel model)
    {
        if (ControllerOf(model) is not { } ended) return;
        _bannerControllers.Remove(ended);
        ended.Dispose();
        View?.ShowBanners([.. _bannerControllers.Select(b => b.View)]);
    }
}
