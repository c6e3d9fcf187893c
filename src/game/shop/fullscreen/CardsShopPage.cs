using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.IAP;
using Orb.Framework.Core.MVC;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Shop.Mobile;

public class CardsShopPageModel : Model, IShopPageModel;

public class CardsShopPageView : ShopPageView<CardsShopPageModel>
{
    public const string Template = FullScreenShopInstaller.Folder + "CardsShopPage";

    [ViewTemplate(Template)] static Node Make() => Build<CardsShopPageView>().Node;

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var (view, place) = (node.Get<CardsShopPageView>()!, 0);
        foreach (var product in SampleProducts.Cards)
            view.Offer<CardShopItemView>(CardShopItemView.ITEM_PATH)
                .Init(product, product.ProductMetadata!.LocalizedPriceString, place++, new());
        view.Arrange();
    }
}

/// <summary>Packs of bingo cards, each for the rooms of one price.</summary>
public class CardsShopPageController : ProductsPageController<CardsShopPageView, CardsShopPageModel>
{
    public override ShopTab ShopPageType => ShopTab.Cards;

    protected override void AddItems(CardsShopPageView view)
    {
        foreach (var product in _iapManager.Products.Where(p => p is { Type: OrbaltPurchaseType.BingoCards, Enabled: true }))
        {
            var price = product.ProductMetadata;
            OrbLog.Log(LogType.Shop, LogLevel.Info,
                "Create product from Orb product ID: {0}, type: {1}, original amount: {2}, total amount: {3}, priceString: {4}, price: {5}",
                product.ProductId, product.Type, product.OriginalAmount, product.TotalAmount, price?.LocalizedPriceString,
                price?.LocalizedPrice);
            var text = string.IsNullOrEmpty(price?.LocalizedPriceString)
                ? _iapManager.GetLocalPrice(product.Definition.Id)
                : price.LocalizedPriceString;
            Add<CardShopItemView>(CardShopItemView.ITEM_PATH, view.Items).Init(product, text, ItemsCount - 1, _shopConfig);
        }
        view.Arrange();
    }
}

public class CardShopItemView : ShopItemView
{
    public const string ITEM_PATH = FullScreenShopInstaller.Folder + "DiscountItem";

    /// <summary>Blue, green, orange, and from the start again.</summary>
    static readonly int[] tones = [1, 0, 5];

    [ViewTemplate(ITEM_PATH)]
    static Node Build() => new Node("Cards") { SizeDelta = new(230, 506) }.Add<CardShopItemView>().Node;

    /// <param name="position">Among the offers of the page, from 0.</param>
    public void Init(OrbaltProduct product, string price, int position, ShopConfig config)
    {
        var (free, count) = (product.IncludesFreeAmount, product.TotalAmount.ToString(CultureInfo.InvariantCulture));
        var (cards, golden, stake) = (Math.Min(6, position + 3), free > 0 ? 1 : 0, CoinsExtensions.MoneyToString(product.Stake * 10_000L));
        var card = Kit.ShopCard(Node, CardPile.Tones[tones[position % tones.Length]], (cards, golden),
            (c, stage) => CardPile.Fan(c, Brush.Rect(stage.MidX - 94, stage.Top + 34, 188, 152), cards, golden), "card",
            best: position > 1);
        card.Amount = count + "x";
        card.Words = $"{count}x {Text("LB_SHOP_BINGO_CARDS")} ({stake})";
        Kit.Voucher(card.Node, stake).At(50, 308, 130, 73);
        card.Before = product.OriginalPrice ?? "";
        if (product.HasDisplayBonus) card.Flag(product.DisplayBonus!);
        if (free >= 1 && config.EnableMobileFullScreenShopBingoCardsFreeStickers)
            card.Sticker($"{Text("LB_SHOP_INCL")} {free} {Text("LB_SHOP_FREE")}");
        card.Buy.Caption().Text = price;
        card.Buy.Clicked += () => Buy(product);
        card.Ground.Clicked += () => Buy(product);
    }

    [ViewSample(ITEM_PATH)]
    static void Sample(Node node) => node.Get<CardShopItemView>()!.Init(SampleProducts.Cards[2], "€9.99", 2, new());
}
