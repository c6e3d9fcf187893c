using Orb.Bingo.Campaigns;
using Orb.Bingo.IAP;
using Orb.Bingo.Shop;
using Orb.Bingo.Vouchers;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Game.Kit;

namespace Orb.Bingo.Header;

public class CardsComponentViewBase : Component
{
    public Node root = null!;
    public Label cardsText = null!;
    public Button buyButton = null!, saleButton = null!, cardsButton = null!;

    public void Init(ICardsComponent component)
    {
        buyButton.Clicked += component.BuyCards;
        saleButton.Clicked += component.SaleCards;
        cardsButton.Clicked += component.OpenVouchersInventory;
    }

    /// <summary>An empty text ends the sale.</summary>
    public void ActivateSales(string text = "")
    {
        (saleButton.Node.Active, buyButton.Node.Active) = (text != "", text == "");
        Node.Get<PillLook>()?.WideEnd = text != "";
        saleButton.SetText(text);
    }
}

/// <summary>The cards that the player needn't pay for.</summary>
public abstract class CardsComponentBase : ICardsComponent
{
    readonly CardsComponentViewBase view;
    readonly ICampaignsManager _campaignsManager;
    protected readonly IShopManagerBase _shopManager;
    protected readonly IVouchersManager _vouchersManager;

    protected CardsComponentBase(CardsComponentViewBase view, IShopManagerBase shopManager, IVouchersManager vouchersManager,
        ICampaignsManager campaignsManager)
    {
        this.view = view;
        _shopManager = shopManager;
        _vouchersManager = vouchersManager;
        _campaignsManager = campaignsManager;
        view.Init(this);
    }

    public bool IsEnable => Env.GetBoolean("ENABLE_OPEN_CARDSHOP_BUTTONS");
    public void Show() => view.root.Active = true;
    public void Hide() => view.root.Active = false;

    public void UpdateVouchers() => view.cardsText.Text = "x " + _vouchersManager.TotalVouchersCount;

    public void UpdateSale(OrbaltPurchaseType type, int value)
    {
        if (type == OrbaltPurchaseType.BingoCards)
            view.ActivateSales(value > 0 && _campaignsManager.IsSaleActive(SaleFeatureType.Cards) ? $"+{value}%" : "");
    }

    public void DisableSale() => view.ActivateSales();
    public void BuyCards() => _shopManager.ShowShop(ShopTab.Cards);
    public void SaleCards() => BuyCards();
    public abstract void OpenVouchersInventory();
}

public class CardsComponentMobile(
    CardsComponentViewBase view,
    IShopManagerBase shopManager,
    IVouchersManager vouchersManager,
    ICampaignsManager campaignsManager) : CardsComponentBase(view, shopManager, vouchersManager, campaignsManager)
{
    public override void OpenVouchersInventory()
    {
        if (_vouchersManager.TotalVouchersCount < 1) BuyCards();
        else _vouchersManager.ShowVoucher(default);
    }
}
