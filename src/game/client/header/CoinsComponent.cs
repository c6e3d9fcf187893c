using System.Collections;
using Orb.Bingo.Campaigns;
using Orb.Bingo.Client.content.header;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.IAP;
using Orb.Bingo.Shop;
using Orb.Bingo.Winners;
using Orb.Common.Util;
using Orb.Common.Client.data.tracking;
using Orb.Game.Kit;

namespace Orb.Bingo.Header;

public class CoinsComponentView : Component
{
    public Button buyButton = null!, saleButton = null!;
    public BingoCoinBalance coinsBalance = null!;

    public virtual void Init(ICoinsComponent component)
    {
        buyButton.Clicked += component.BuyCoins;
        saleButton.Clicked += component.SaleCoins;
        saleButton.SetText(Text("LB_DEPOSIT_SALE"));
    }

    public virtual void ActivateSale(bool value, string saleInfo)
    {
        saleButton.SetText(saleInfo);
        SetSale(value);
    }

    protected void SetSale(bool on)
    {
        (saleButton.Node.Active, buyButton.Node.Active) = (on, !on);
        Node.Get<PillLook>()?.WideEnd = on;
    }

    public virtual void SetCoinsWithAnimation(BingoPrizeType type, long winst, long fromBalance, bool countTowardsCurrentBalance)
    {
        if (coinsBalance.Node.ActiveInTree) StartRoutine(Play());
        IEnumerator Play()
        {
            yield return coinsBalance.PlayCoinsAnimation(type, winst, fromBalance, countTowardsCurrentBalance, forceRemoveCents: true);
        }
    }

    public bool IsPlayingCoinsAnimation => coinsBalance.IsPlayingAnimation;
    public bool IsSaleButtonActive => saleButton.Node.Active;
    public void SetCoins(long value) => coinsBalance.SetCoins(value);
}

/// <summary>On phones the whole balance leads to the shop, the sale keeps its one word, and wins are celebrated elsewhere.</summary>
public class CoinsComponentViewMobile : CoinsComponentView
{
    public Button coinsButton = null!;

    public override void Init(ICoinsComponent component)
    {
        base.Init(component);
        coinsButton.Clicked += component.BuyCoins;
    }

    public override void ActivateSale(bool value, string saleInfo) => SetSale(value);
    public override void SetCoinsWithAnimation(BingoPrizeType type, long winst, long fromBalance, bool countTowardsCurrentBalance) { }
}

public class CoinsComponent : ICoinsComponent
{
    protected readonly CoinsComponentView view;
    readonly IShopManagerBase _shopManager;
    readonly ICurrentUserCoinsManager currentUserCoinsManager;
    protected readonly ICampaignsManager CampaignsManager;

    public CoinsComponent(CoinsComponentView view, IShopManagerBase shopManager, ICampaignsManager campaignsManager,
        ICurrentUserCoinsManager coinsManager)
    {
        this.view = view;
        view.Init(this);
        (_shopManager, CampaignsManager, currentUserCoinsManager) = (shopManager, campaignsManager, coinsManager);
        coinsManager.CoinsAmountChanged += OnCoinsAmountChanged;
        OnCoinsAmountChanged(coinsManager.GetCoins());
    }

    /// <summary>A celebration ends with the true balance by itself.</summary>
    void OnCoinsAmountChanged(long value)
    {
        if (!view.IsPlayingCoinsAnimation) view.SetCoins(value);
    }

    public void BuyCoins()
    {
        Tracker.ButtonPressed(TrackingButton.BUTTON_DEPOSITTOP);
        Tracker.ButtonPressedBingo(TrackingButton.NAVIGATION_ADDFUNDS);
        ShowShop();
    }

    void ShowShop() => _shopManager.ShowShop(ShopTab.Coins);
    public virtual void SaleCoins() => ShowShop();

    public virtual void UpdateSale(OrbaltPurchaseType type, int value)
    {
        if (type != OrbaltPurchaseType.Coins) return;
        view.ActivateSale((value > 0 || view.IsSaleButtonActive) && CampaignsManager.IsSaleActive(SaleFeatureType.Coins), $"+{value}%");
    }

    public virtual void OnSetPromotion(string headerText) => view.ActivateSale(headerText != "", headerText);
    public virtual void OnSetPromotionTimer(long remainingTime) => view.ActivateSale(remainingTime > 0, "");
    public void DisableSale() => view.ActivateSale(false, "");

    public void SetCoinsWithAnimation(BingoPrizeType type, long winst, long fromBalance, bool countTowardsCurrentBalance) =>
        view.SetCoinsWithAnimation(type, winst, fromBalance, countTowardsCurrentBalance);

    public void Show() { }
    public void Hide() { }
    public virtual void Clear() => DisableSale();
    public void Dispose() => currentUserCoinsManager.CoinsAmountChanged -= OnCoinsAmountChanged;
}
