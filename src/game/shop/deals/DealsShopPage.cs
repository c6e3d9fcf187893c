using Orb.Bingo.Deals;
using Orb.Bingo.IAP;
using Orb.Common.Promotions;
using Orb.Common.Util;
using Orb.Framework.Core.MVC;
using Orb.Framework.Core.Timers;
using Orb.Game.Kit;
using Promotion = Orb.Common.Promotions.Promotion;

namespace Orb.Bingo.Shop.Mobile.Deals;

public class DealsShopPageModel : ScrollShopPageModel;

public class DealsShopPageView : ScrollShopPageView<DealsShopPageModel>
{
    public const string Template = FullScreenShopInstaller.Folder + "DealsShopPage";

    [ViewTemplate(Template)] static Node Make() => BuildScroll<DealsShopPageView>().Node;

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<DealsShopPageView>()!;
        view.ApplyModel(new DealsShopPageModel());
        for (var i = 0; i < 3; i++)
            Templates.FillSample(DealsShopItemView.ITEM_PATH, view.Offer<DealsShopItemView>(DealsShopItemView.ITEM_PATH).Node);
        view.Show(view.Model!, new() { EnableShopScrollArrows = true }, view.All.Count);
    }
}

/// <summary>What is offered for a time.</summary>
public class DealsShopPageController : Controller<DealsShopPageView, DealsShopPageModel>, IFullScreenShopTabController
{
    [Inject] readonly ShopConfig _shopConfig = null!;
    [Inject] readonly IDealsManager _dealsManager = null!;
    [Inject] readonly IPromotionsManager _promotionsManager = null!;
    [Inject] readonly ShopItemFactory _itemFactory = null!;
    [Inject] readonly IIAPManagerMobile _iapManager = null!;

    public ShopTab ShopPageType => ShopTab.Deals;

    protected override void OnApplyView(DealsShopPageView? view)
    {
        AddItems();
        _dealsManager.DealsUpdated += OnDealsUpdated;
        _iapManager.PurchaseCompleted += OnPurchaseCompleted;
    }

    protected override void OnCloseView(DealsShopPageView view)
    {
        _dealsManager.DealsUpdated -= OnDealsUpdated;
        _iapManager.PurchaseCompleted -= OnPurchaseCompleted;
        view.Dispose();
    }

    void AddItems()
    {
        if (View is not { Destroyed: false } view) return;
        Deal[] deals = [.. _dealsManager.GetDeals().Where(d => d.PromotionId > 0 || _shopConfig.EnableCampaignsInDeals)];
        foreach (var deal in deals)
            _itemFactory.Create<DealsShopItemView>(DealsShopItemView.ITEM_PATH, view.Items)
                .Show(deal, _dealsManager.LoadDealImage(deal.ImagePath));
        view.Show(Model, _shopConfig, deals.Length);
        view.Tell(deals.Length > 0 ? "" : Text("LB_NO_DEALS"));
    }

    void OnDealsUpdated() => World.Current.Input.WhenLetGo(MakeAnew);

    void MakeAnew()
    {
        if (View is not { Destroyed: false } view) return;
        foreach (var item in view.Items.Children.ToArray()) item.DestroyNow();
        AddItems();
    }

    /// <summary>What was bought isn't offered any more; the operator needs a moment to know that.</summary>
    void OnPurchaseCompleted(OrbaltProduct? product, Promotion? promotion)
        => Delay.Call(_shopConfig.RefreshPromotionsTimer, _promotionsManager.SendUpdatePromotionsRequest);
}

/// <summary>A deal: its picture, what the player gets, for how much and for how long.</summary>
public class DealsShopItemView : ShopItemView
{
    public const string ITEM_PATH = FullScreenShopInstaller.Folder + "DealsShopItem";
    const float Width = 230, WideWidth = 420, Height = 506, Picture = 296;

    Deal deal = null!;
    Button action = null!;
    PhotoLook picture = null!;
    OfferPriceLook facts = null!;
    Caption time = null!;
    Node timeGround = null!;

    [ViewTemplate(ITEM_PATH)]
    static Node Build()
    {
        var node = new Node("Deal") { SizeDelta = new(Width, Height) };
        var view = node.Add<DealsShopItemView>();
        Kit.Paper(node, "Sheet", 20);
        view.picture = Kit.Photo(node, 20, name: "Picture").Inside(0, 0, 0, Height - Picture);
        view.timeGround = Kit.Well(node, "Time", 15, Hue.Sea900);
        view.timeGround.Dock(.5f, 0, 0, 76, 176, 30);
        view.time = Kit.Caption(view.timeGround, "clock", "", Fonts.Strong, Hue.Calm, iconSize: 22).Inside(8, 0, 8);
        view.facts = Kit.OfferPrice(node).Inside(-4, Picture - 40, -4, Height - Picture - 100);
        view.action = Kit.Button(node, "", ButtonHue.Green, size: 22, name: "Take");
        view.action.Inside(12, 440, 12, 10);
        return node;
    }

    /// <param name="image">Comes when it can.</param>
    public async void Show(Deal offered, Task<Sprite?> image)
    {
        deal = offered;
        var own = deal.PromotionId > 0;
        // Pictures of campaigns are made for the whole screen.
        Node.SizeDelta = new(own ? Width : WideWidth, Height);
        (facts.Icon, facts.Content, facts.Price) =
            (WindowPromotionView.IconOf(deal.PromotionType), deal.VirtualCurrency ?? "", deal.Price ?? "");
        facts.Stake = deal.PromotionType == Promotion.EType.Cards ? deal.Stake ?? "" : "";
        facts.Node.Active = deal.PromotionType != Promotion.EType.None;
        action.Node.Active = !deal.OnlyCloseAction;
        action.SetText(deal.ButtonText ?? "");
        action.Clicked += deal.CallToAction;
        ShowTime();
        var sprite = await image;
        if (!Destroyed) picture.Sprite = sprite;
    }

    long Left => deal.EndDate - Epoch.Device.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>When the time is over, a few words take its place, if there are any.</summary>
    void ShowTime()
    {
        var left = Left;
        time.Icon = left > 0 ? "clock" : "";
        time.Text = left > 0 ? TimeSignLook.Text(TimeSpan.FromSeconds(left)) : deal.HeaderButtonText ?? "";
        timeGround.Active = time.Text != "";
    }

    protected override void OnStart() => StartRoutine(CountDown());

    System.Collections.IEnumerator CountDown()
    {
        while (deal != null && Left >= 0)
        {
            ShowTime();
            yield return Wait.RealSeconds(1);
        }
    }

    [ViewSample(ITEM_PATH)]
    static void Sample(Node node) => node.Get<DealsShopItemView>()!.Show(new Deal
    {
        PromotionId = 1, PromotionType = Promotion.EType.Cards, Price = "€1.99", VirtualCurrency = "60 " + Text("LB_SHOP_BINGO_CARDS"),
        Stake = "100", ButtonText = Text("LB_OFFER_BUY"),
        EndDate = Epoch.Device.GetUtcNow().ToUnixTimeSeconds() + 94_000,
    }, Task.FromResult<Sprite?>(Campaigns.CampaignPictures.OfferCards));
}
