using Orb.Bingo.Campaigns;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Game;
using Orb.Bingo.IAP;
using Orb.Bingo.Room;
using Orb.Bingo.Shop.Mobile;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Guest.Registration;
using Orb.Common.Promotions;
using Orb.Common.SoundEngine;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.Purchasing.Core.Products;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Shop;

/// <summary>Opens the game's own shop windows, once the player's offers have had their say, and leads through each purchase.</summary>
public class ShopManagerMobile : ShopManagerBase, IShopManagerMobile, IDisposable, IClearable
{
    readonly IIAPManagerMobile _IAPManager;
    readonly IGuestRegistrationManager _guestRegistrationManager;
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly ShopConfig _shopConfig;
    readonly IPromotionsManager _promotionsManager;
    readonly ILocalizationManager _texts;
    readonly ICurrentUserCoinsManager _coins;

    [Inject] readonly Lazy<IBingoRoomManager> _rooms = null!;
    IShopWindow? _windowShopController;
    WindowPaymentPopupController? _paymentPopupController;
    bool _outOfCoinsPromotionPurchased;

    public ShopManagerMobile(IPromotionsManager promotionsManager, IWindowManager windowManager, ISoundManager soundManager,
        ISignalSender signalSender, IIAPManagerMobile iapManager,
        IGuestRegistrationManager guestRegistrationManager, IGameManager gameManager, ICurrentUserExperienceManager experienceManager,
        ICurrentUserCoinsManager coinsManager,
        ICurrentUserStatisticsManager statisticsManager, ICurrentUserMembershipManager membershipManager, ShopConfig shopConfig,
        ILocalizationManager texts)
        : base(promotionsManager, windowManager, soundManager, signalSender, gameManager, experienceManager, coinsManager,
            statisticsManager)
    {
        _IAPManager = iapManager;
        _guestRegistrationManager = guestRegistrationManager;
        _membershipManager = membershipManager;
        _shopConfig = shopConfig;
        _promotionsManager = promotionsManager;
        _texts = texts;
        _coins = coinsManager;
        _IAPManager.PurchaseStarted += OnPurchaseStarted;
        _IAPManager.PurchaseCompleted += OnPurchaseCompleted;
        _IAPManager.PurchaseFailed += OnPurchaseFailed;
        _promotionsManager.AllPromotionsClosed += OnAllPromotionsClosed;
        _membershipManager.CurrentUserMembershipChanged += OnMembershipChanged;
    }

    /// <summary>What the player wanted before his offers came.</summary>
    Action? AllPromotionClosedCallback { get; set; }

    public void Dispose()
    {
        _IAPManager.PurchaseStarted -= OnPurchaseStarted;
        _IAPManager.PurchaseCompleted -= OnPurchaseCompleted;
        _IAPManager.PurchaseFailed -= OnPurchaseFailed;
        _promotionsManager.AllPromotionsClosed -= OnAllPromotionsClosed;
        _membershipManager.CurrentUserMembershipChanged -= OnMembershipChanged;
    }

    public void Clear() => (_outOfCoinsPromotionPurchased, AllPromotionClosedCallback) = (false, null);

    public SaleFeatureType GetSaleFeatureType(ShopTab tab) => tab switch
    {
        ShopTab.Coins => SaleFeatureType.Coins,
        ShopTab.Cards => SaleFeatureType.Cards,
        _ => SaleFeatureType.Unknown
    };

    /// <summary>Members get more for their money: what is on the shelves must say so.</summary>
    void OnMembershipChanged(Membership.Membership membership)
    {
        if (_IAPManager.Products.Count > 0) _IAPManager.UpdateInGameProducts();
    }

    // ---- the shop

    public override void ShowShop(ShopTab tab) => ShowShop(tab, outOfMoney: false);
    public override void CloseShop() => _windowShopController?.Close();
    public override void ShowWallet() => ShowShop(ShopTab.Coins);

    void ShowShop(ShopTab tab, bool outOfMoney)
    {
        if (_guestRegistrationManager.MayBuy(() => ShowShop(tab)))
            AfterPromotions(DeliveryHookType.shopOpen, () => ShowShopWindow(tab, outOfMoney));
    }

    void ShowShopWindow(ShopTab tab, bool outOfMoney)
    {
        if (_windowShopController is { IsOpen: true } open)
        {
            open.SetToggleByShopTab(tab);
            return;
        }
        _windowShopController = _shopConfig.EnableFullScreenShop
            ? WindowManager.Open<FullScreenWindowShopController>(new FullScreenWindowShopParameters { ActiveShopTab = tab },
                enableBlocker: false)
            : WindowManager.Open<WindowShopController>(new WindowShopParameters { ActiveShopTab = tab, OutOfMoney = outOfMoney });
        base.ShowShop(tab);
    }

    public override void ShowShopOutOfMoney(string? trackEvent, string? parameters)
    {
        base.ShowShopOutOfMoney(trackEvent, parameters);
        if (!_guestRegistrationManager.MayBuy(ShowWallet, $"{WhatIsMissing} {_texts.GetTextValue("LB_COINS_FOR_FREE_GUEST")}")) return;
        _outOfCoinsPromotionPurchased = false;
        AfterPromotions(DeliveryHookType.outOfCoins, () =>
        {
            if (!_outOfCoinsPromotionPurchased) AskOutOfCoins();
        });
    }

    /// <summary>Who can still buy a card somewhere isn't out of coins.</summary>
    string WhatIsMissing
    {
        get
        {
            var cheapest = _rooms.Value.DataValues.Select(r => (long)_rooms.Value.GetCardPrice(r)).Where(price => price > 0)
                .DefaultIfEmpty(0).Min();
            return _texts.GetTextValue(_coins.GetCoins() < Math.Max(1, cheapest) ? "LB_OUT_OF_COINS" : "LB_TOO_FEW_COINS");
        }
    }

    void AskOutOfCoins() => WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
    {
        Content = $"<b>{WhatIsMissing}</b>\n\n{_texts.GetTextValue("LB_COINS_FOR_FREE")}",
        Buttons =
        [
            new()
            {
                Label = _texts.GetTextValue("LB_OPEN_SHOP"), Color = ConfirmationButtonColor.Green,
                Action = () => ShowShop(ShopTab.Coins, outOfMoney: true)
            },
            new() { Label = _texts.GetTextValue("LB_CANCEL"), Color = ConfirmationButtonColor.Red },
        ],
    });

    /// <summary>The player's own offers go first; the newest wish waits for them.</summary>
    async void AfterPromotions(DeliveryHookType hook, Action action)
    {
        try
        {
            if (await _promotionsManager.ActivatePersonalPromotionsWithHook(hook)) AllPromotionClosedCallback = action;
            else action();
        }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    /// <summary>Whoever has taken an offer has what he came for.</summary>
    void OnAllPromotionsClosed(IPromotionWindow last)
    {
        var action = AllPromotionClosedCallback;
        AllPromotionClosedCallback = null;
        if (!last.IsPurchased) action?.Invoke();
    }

    // ---- a purchase

    void OnPurchaseStarted(IProduct product) => _paymentPopupController =
        WindowManager.Open<WindowPaymentPopupController>(new WindowPaymentPopupParameters { Product = product });

    void OnPurchaseCompleted(OrbaltProduct product, Promotion? promotion)
    {
        var accompanied = _paymentPopupController is { State: not (WindowState.Close or WindowState.SilentClose) } popup
            && popup.IsFor(product);
        if (accompanied) _paymentPopupController!.Close();
        // The wheel shows by itself what was bought just now, and what the catalogue knows no more has no name to congratulate with.
        var thanks = product.Type != OrbaltPurchaseType.None && !(accompanied && product.Type == OrbaltPurchaseType.WheelOfFortune);
        // An offer that was bought closes itself just now, with all that lies on it: thanks come a frame later.
        if (thanks) Delay.Call(0, Thank);
        _guestRegistrationManager.ShowRegistrationDialogIfGuest(logoutOnClose: false);
        if (promotion?.type == Promotion.EType.Coins) _outOfCoinsPromotionPurchased = true;

        void Thank()
        {
            var parameters = new WindowReceivedPaymentParameters { Product = product, Promotion = promotion };
            if (accompanied) WindowManager.Open<WindowReceivedPaymentController>(parameters);
            // It was paid before something broke; the player may have given it up.
            else Env.GetClient().RunWhenStarted(() => WindowManager.DeferredOpen<WindowReceivedPaymentController>(parameters: parameters));
        }
    }

    /// <summary>The store knows no such product, or hasn't answered yet: nothing has begun that could tell the player.</summary>
    void OnPurchaseFailed(IProduct? product, string reason)
    {
        if (product != null) return;
        WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        { Content = _texts.GetTextValue("LB_STORE_CLOSED") });
    }
}
