using System.Globalization;
using Orb.Bingo.Advertisement;
using Orb.Bingo.IAP;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Shop.Mobile;

public class CoinsShopPageModel : ScrollShopPageModel;

public class CoinsShopPageView : ScrollShopPageView<CoinsShopPageModel>
{
    public const string Template = FullScreenShopInstaller.Folder + "CoinsShopPage";

    [ViewTemplate(Template)] static Node Make() => BuildScroll<CoinsShopPageView>().Node;

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<CoinsShopPageView>()!;
        view.ApplyModel(new CoinsShopPageModel());
        Templates.FillSample(CoinsShopItemView.FREE_COINS_ITEM_PATH, view.Offer<ShopItemView>(CoinsShopItemView.FREE_COINS_ITEM_PATH).Node);
        foreach (var product in SampleProducts.Coins) view.Offer<CoinsShopItemView>(CoinsShopItemView.ITEM_PATH).Init(product);
        view.Show(view.Model!, new() { EnableShopScrollArrows = true }, view.All.Count);
    }
}

/// <summary>Coins for money, and first of all those for a video.</summary>
public class CoinsShopPageController : ProductsPageController<CoinsShopPageView, CoinsShopPageModel>
{
    [Inject] readonly IAdvertisementManager _advertisementManager = null!;

    public override ShopTab ShopPageType => ShopTab.Coins;

    protected override void AddItems(CoinsShopPageView view)
    {
        if (_advertisementManager.Enabled) Add<ShopItemView>(CoinsShopItemView.FREE_COINS_ITEM_PATH, view.Items);
        foreach (var product in _iapManager.Products.Where(p => p.Type == OrbaltPurchaseType.Coins))
            Add<CoinsShopItemView>(CoinsShopItemView.ITEM_PATH, view.Items).Init(product);
        view.Show(Model, _shopConfig, ItemsCount);
    }
}

/// <summary>A pile of coins with the reasons why it is so large.</summary>
public class CoinsShopItemView : ShopItemView
{
    public const string ITEM_PATH = FullScreenShopInstaller.Folder + "ShopCoinsItem",
        FREE_COINS_ITEM_PATH = FullScreenShopInstaller.Folder + "ShopCoinsFreeItem";

    [ViewTemplate(ITEM_PATH)]
    static Node Build() => new Node("Coins") { SizeDelta = new(230, 506) }.Add<CoinsShopItemView>().Node;

    public void Init(OrbaltProduct product)
    {
        var pile = Math.Clamp(product.ProductImageId + 1, 1, 5);
        var card = Kit.CoinCard(Node, pile, CardPile.Tones[pile], best: product.BestDeal);
        card.Buy.Caption().Text = Price(product);
        card.Buy.Clicked += () => Buy(product);
        card.Info.Clicked += () => card.Open = !card.Open;
        card.Coins = Money(product.TotalAmount);
        card.Before = product.HasDisplayBonus || product.HasCampaignBonus ? Money(product.OriginalAmount) : "";
        if (product.BestDeal) card.Sticker(Text("LB_BEST_DEAL"));
        else if (product.MostPopular) card.Sticker(Text("LB_MOST_POPULAR"));
        if (product.HasCampaignBonus) card.Flag(Text("LB_SALE_BANNER"));
        card.More = product.HasDisplayBonus
            ? Text("LB_FULL_SCREEN_SHOP_PERCENTAGE_MORE").Replace("<value>", product.DisplayBonus)
            : Text("LB_FULL_SCREEN_SHOP_PERCENTAGE_BONUS").Replace("<value>", "0");

        if (product.TierBonus is { } tier) card.Add("chest", Percent(tier), text: Text("LB_PACKAGE_BONUS"), coins: Coins(tier));
        if (product.VipOrSuperVipBonus is { } member)
            card.Add(product.IsSVipBonus ? "crown" : "vip", Percent(member),
                text: Text(product.IsSVipBonus ? "LB_SVIP_BONUS" : "LB_VIP_BONUS"), coins: Coins(member));
        else card.Add("vip", "+0%", faint: true, text: Text("LB_MOBILE_SHOP_BECOME_VIP"));
        if (product.CampaignOrTierCampaignBonus is { } sale)
            card.Add("tag", Percent(sale), Text("LB_DEPOSIT_SALE"), text: Text("LB_SALE_BONUS"), coins: Coins(sale));
    }

    static string Percent(Bonus bonus) => "+" + bonus.Percentage.ToString(CultureInfo.InvariantCulture) + "%";
    static string Coins(Bonus bonus) => "+ " + Money(bonus.Amount);

    [ViewSample(ITEM_PATH)]
    static void Sample(Node node) => node.Get<CoinsShopItemView>()!.Init(SampleProducts.Coins[1]);
}
