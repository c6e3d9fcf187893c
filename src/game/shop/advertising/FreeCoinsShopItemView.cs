using Orb.Bingo.Advertisement;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Shop.Mobile;

/// <summary>The first card among the coins: some for a video.</summary>
public class FreeCoinsShopItemView : ShopItemView
{
    AdvertisementVideoButtonMobileView video = null!;

    [ViewTemplate(CoinsShopItemView.FREE_COINS_ITEM_PATH)]
    static Node Build()
    {
        var node = new Node("FreeCoins") { SizeDelta = new(230, 506) };
        var view = node.Add<FreeCoinsShopItemView>();
        Kit.Piece(node, "Sheet", static (c, r) => CoinCard.Free(c, r), 24, "free coins");
        Kit.Text(node, Text("LB_FULL_SCREEN_SHOP_FREE_COINS"), Fonts.Title.At(31),
            new Ink(Hue.Paper0, Edge: Hue.Hex(0x0C4A46), EdgeWidth: 4, Drop: 3), name: "Label").At(18, 26, 194, 44);
        var plate = Kit.Sign(node, "Amount", bolts: false).At(14, 362, 202, 58);
        var amount = Kit.Caption(plate, "coin", "", Fonts.Amount.At(31), Hue.SunLight, iconSize: 37, gap: 5).Inside(8, 0, 8);
        view.video = node.Add<AdvertisementVideoButtonMobileView>();
        view.video.videoBtn = Kit.Button(node, "", ButtonHue.Green, icon: "video", size: 19, name: "Video").At(12, 436, 206, 60);
        (view.video.videoCoinsLbl, view.video.coinsPlate) = (amount, plate);
        return node;
    }

    protected override void OnStart() => video.Init(PlacementName.SHOP);

    [ViewSample(CoinsShopItemView.FREE_COINS_ITEM_PATH)]
    static void Sample(Node node)
    {
        var view = node.Get<FreeCoinsShopItemView>()!;
        (view.video.videoCoinsLbl!.Text, view.video.Enabled) = ("50", false);
        view.video.videoBtn.Caption().Text = Text("LB_WATCH_AD");
    }
}
