using System.Collections;
using Orb.Bingo.Campaigns;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.IAP;
using Orb.Bingo.Shop;
using Orb.Common.Promotions;
using Orb.Common.Util;

namespace Orb.Bingo.Header;

public class CoinsComponentViewWeb : CoinsComponentView
{
    public Button salePromotionButton = null!;
    public Label salePromotionText = null!, salePromotionTimerText = null!;

    [NotCopied] float _promotionTimeLeft;
    [NotCopied] bool _isPromotionTimeRunning;

    /// <summary>The promotion is over.</summary>
    public event Action? OnPromotionTimeEnd;

    static string Offer => Text("LB_DEPOSIT_SALE");

    public override void Init(ICoinsComponent component)
    {
        buyButton.Clicked += component.BuyCoins;
        saleButton.Clicked += component.BuyCoins;
        saleButton.SetText(Text("LB_TRAY_SALE"));
        salePromotionButton.Clicked += component.SaleCoins;
        salePromotionText.Text = Offer;
    }

    public void ActivatePromotionSale(string saleInfo)
    {
        salePromotionButton.Node.Active = true;
        salePromotionText.Text = saleInfo == "" ? Offer : saleInfo;
        salePromotionTimerText.Node.Active = false;
    }

    /// <param name="time">Milliseconds that are left.</param>
    public void ActivateTimePromotionSale(long time)
    {
        if (time < 1) return;
        salePromotionButton.Node.Active = salePromotionTimerText.Node.Active = true;
        salePromotionText.Text = Offer;
        _promotionTimeLeft = time / 1000f;
        UpdateTimer(_promotionTimeLeft);
        if (_isPromotionTimeRunning) return;
        _isPromotionTimeRunning = true;
        StartRoutine(TimeTick());
    }

    /// <summary>Hours and minutes; a minute that has begun counts.</summary>
    void UpdateTimer(float seconds)
    {
        var left = TimeSpan.FromSeconds(seconds + 60);
        salePromotionTimerText.Text = $"{(int)left.TotalHours:00} : {left.Minutes:00}";
    }

    IEnumerator TimeTick()
    {
        while (_promotionTimeLeft > 0)
        {
            yield return Wait.Seconds(1);
            UpdateTimer(--_promotionTimeLeft);
        }
        _isPromotionTimeRunning = false;
        OnPromotionTimeEnd?.Invoke();
    }

    public void DisablePromotionSale() => salePromotionButton.Node.Active = false;
}

/// <summary>A sale and a personal promotion stand side by side.</summary>
public class CoinsComponentWeb : CoinsComponent
{
    readonly CoinsComponentViewWeb _wide;
    readonly IPromotionsManager _promotionsManager;

    public CoinsComponentWeb(CoinsComponentViewWeb view, IShopManagerBase shopManager, ICampaignsManager campaignsManager,
        ICurrentUserCoinsManager coinsManager, IPromotionsManager promotionsManager)
        : base(view, shopManager, campaignsManager, coinsManager)
    {
        (_wide, _promotionsManager) = (view, promotionsManager);
        view.OnPromotionTimeEnd += OnPromotionTimerEnd;
    }

    public override void SaleCoins() => _promotionsManager.ClaimSaleOffer();

    public override void UpdateSale(OrbaltPurchaseType type, int value)
    {
        if (type == OrbaltPurchaseType.Coins) view.ActivateSale(value >= 1, value >= 1 ? $"+{value}%" : "");
    }

    public override void OnSetPromotion(string headerText) => _wide.ActivatePromotionSale(headerText);
    public override void OnSetPromotionTimer(long remainingTime) => _wide.ActivateTimePromotionSale(remainingTime);

    void OnPromotionTimerEnd()
    {
        CampaignsManager.UpdateCampaigns(false);
        _wide.DisablePromotionSale();
    }

    /// <summary>The next player has offers of his own.</summary>
    public override void Clear()
    {
        base.Clear();
        _wide.DisablePromotionSale();
    }
}
