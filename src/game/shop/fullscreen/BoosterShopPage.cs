using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Booster;
using Orb.Bingo.IAP;
using Orb.Common.Gift;
using Orb.Common.Promotions;
using Orb.Framework.Core.MVC;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop.Mobile;

public class BoostersShopPageModel : Model, IShopPageModel;

public class BoostersShopPageView : ShopPageView<BoostersShopPageModel>
{
    public const string Template = FullScreenShopInstaller.Folder + "BoosterShopMembershipPage";

    [ViewTemplate(Template)] static Node Make() => Build<BoostersShopPageView>().Node;

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<BoostersShopPageView>()!;
        foreach (var path in new[] { EnabledBoosterShopItemView.ITEM_PATH, DisabledBoosterShopItemView.ITEM_PATH })
            Templates.FillSample(path, view.Offer<ShopItemView>(path).Node);
        view.Arrange();
    }
}

/// <summary>Coin boosters: what the player has of them, and those that he could buy. It is also a part of the membership page.</summary>
public class BoosterShopPageController : ProductsPageController<BoostersShopPageView, BoostersShopPageModel>
{
    [Inject] readonly CurrentUserProxy _currentUserProxy = null!;
    [Inject] readonly ICurrentUserBoosterManager _currentUserBoosterManager = null!;
    [Inject] readonly IGiftManager _giftManager = null!;
    Delay? _refresh;

    public override ShopTab ShopPageType => ShopTab.Booster;

    protected override void OnApplyView(BoostersShopPageView? view)
    {
        base.OnApplyView(view);
        _currentUserProxy.UserInfoRequestSuccess += OnUserInfoRequestedSuccess;
        _currentUserProxy.UsersRequest();
        _iapManager.PurchaseCompleted += OnPurchaseCompleted;
    }

    protected override void OnCloseView(BoostersShopPageView view)
    {
        _currentUserProxy.UserInfoRequestSuccess -= OnUserInfoRequestedSuccess;
        _iapManager.PurchaseCompleted -= OnPurchaseCompleted;
        _refresh?.Cancel();
        base.OnCloseView(view);
    }

    protected override void AddItems(BoostersShopPageView view)
    {
        foreach (var product in _iapManager.Products.Where(p => p.Type == OrbaltPurchaseType.Deals))
            if (_currentUserBoosterManager.CurrentBoosters.FirstOrDefault(b => b.coinAmount * 100L == product.TotalAmount) is { } mine)
                Add<EnabledBoosterShopItemView>(EnabledBoosterShopItemView.ITEM_PATH, view.Items).Setup(mine);
            else Add<DisabledBoosterShopItemView>(DisabledBoosterShopItemView.ITEM_PATH, view.Items).Setup(product);
        view.Arrange();
    }

    // The boosters' manager has heard of it first.
    void OnUserInfoRequestedSuccess(UsersResponse.UserInfo user) => Rebuild();

    void OnPurchaseCompleted(OrbaltProduct? product, Promotion? promotion)
    {
        if (product?.Type != OrbaltPurchaseType.Deals) return;
        _refresh?.Cancel();
        _refresh = Delay.Call(_shopConfig.RefreshUserDataTimer, () =>
        {
            _giftManager.ShowGiftsIfNeeded();
            _currentUserProxy.UsersRequest();
        });
    }
}

public abstract class BaseBoosterShopItemView : ShopItemView
{
    protected ShopCardLook Card(string coins, bool active)
    {
        var card = Kit.ShopCard(Node, active ? Hue.Hex(0xF5A623) : Hue.Hex(0x8A7BDB), "booster",
            static (c, stage) => c.Icon("booster", stage.MidX, stage.Top + 96, 132, shadow: true), "coin", active);
        card.Amount = coins;
        return card;
    }

    /// <summary>One of two boxes above the foot of the card.</summary>
    protected static void Fact(ShopCardLook card, float y, string label, string icon, string value)
    {
        var row = Kit.Piece(card.Node, "Fact", static (c, r) =>
        {
            c.Round(r, 12, Hue.Paper200.A(.85f));
            c.Rim(r, 12, 1.5f, Hue.Paper300);
        }, 0, "booster fact").At(12, y, 206, 56).Node;
        Kit.Text(row, label, Fonts.Label, Hue.InkSoft).At(8, 4, 190, 20);
        Kit.Caption(row, icon, value, Fonts.Heading, Hue.Ink, iconSize: 24).At(8, 24, 190, 28);
    }

    /// <summary>How often it pays: "every day", but "every 2 days".</summary>
    public static string Tick(OrbaltProduct product)
    {
        var unit = GetDynamicDurationType(product.TickDuration, product.TickDurationType.ToString().ToLowerInvariant());
        return product.TickDuration == 1 ? unit : $"{product.TickDuration} {unit}";
    }

    /// <summary>A unit of time for this many of it.</summary>
    /// <param name="unit">"minutes", "days" and so on.</param>
    public static string GetDynamicDurationType(int value, string unit)
    {
        var one = value < 2;
        return LocalizationManager.Instance.InSentence(Text(unit switch
        {
            "minutes" => "LB_MIN",
            "hours" => one ? "LB_HOUR" : "LB_HOURS",
            "days" => one ? "LB_DAY_" : "LB_DAYS",
            "weeks" => one ? "LB_WEEK" : "LB_WEEKS",
            "months" => one ? "LB_MONTH_" : "LB_MONTHS",
            "years" => one ? "LB_YEAR_" : "LB_YEARS",
            _ => "",
        }));
    }
}

/// <summary>A booster that the player could have.</summary>
public class DisabledBoosterShopItemView : BaseBoosterShopItemView
{
    public const string ITEM_PATH = FullScreenShopInstaller.Folder + "DisabledBoosterShopItem";

    [ViewTemplate(ITEM_PATH)]
    static Node Build() => new Node("Booster") { SizeDelta = new(230, 506) }.Add<DisabledBoosterShopItemView>().Node;

    public void Setup(OrbaltProduct product)
    {
        var card = Card(Money(product.TotalAmount), active: false);
        card.Words = Text("LB_SHOP_COINS").Replace("<coins>", Money(product.TotalAmount)) + "\n"
            + Text("LB_SHOP_INFO_COINS").Replace("<tickDuration>", Tick(product));
        if (product.Duration > 0)
            Fact(card, 340, Text("LB_SHOP_BOOSTER_DURATION"), "clock",
                $"{product.Duration} {GetDynamicDurationType(product.Duration, product.DurationType.ToString().ToLowerInvariant())}");
        card.Buy.Caption().Text = Price(product);
        card.Buy.Clicked += () => Buy(product);
    }

    [ViewSample(ITEM_PATH)]
    static void Sample(Node node) => node.Get<DisabledBoosterShopItemView>()!.Setup(SampleProducts.Boosters[1]);
}

/// <summary>A booster that brings the player coins.</summary>
public class EnabledBoosterShopItemView : BaseBoosterShopItemView
{
    public const string ITEM_PATH = FullScreenShopInstaller.Folder + "EnabledBoosterShopItem";

    [ViewTemplate(ITEM_PATH)]
    static Node Build() => new Node("Booster") { SizeDelta = new(230, 506) }.Add<EnabledBoosterShopItemView>().Node;

    public void Setup(UsersResponse.CoinBooster booster)
    {
        var card = Card(CoinsExtensions.MoneyToString(booster.coinAmount * 10_000L), active: true);
        var end = TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(booster.endDateUnix),
            Framework.Core.Timers.Epoch.Device.LocalTimeZone);
        var culture = LocalizationManager.Instance.CurrentCulture ?? CultureInfo.InvariantCulture;
        var earned = Text("LB_MOBILE_SHOP_TOTAL_EARNED");
        card.Words = $"{Text("LB_MOBILE_SHOP_COIN_BOOSTER_EXPIRY")} {end.ToString(culture.DateTimeFormat.MonthDayPattern, culture)}";
        Fact(card, 310, earned.Contains(':') ? earned : earned + ":", "coin",
            CoinsExtensions.MoneyToString(booster.coinsClaimed * 10_000L));
        Fact(card, 372, Text("LB_MOBILE_SHOP_COIN_BOOSTER_DAYS_LEFT") + ":", "clock",
            booster.daysRemaining.ToString(CultureInfo.InvariantCulture));
        card.Buy.Node.Active = false;
        Kit.Caption(card.Node, "check", Text("LB_MOBILE_SHOP_COIN_BOOSTER_ACTIVE"), Fonts.Heading, Hue.Leaf.Darker(.25f), iconSize: 32,
            name: "Active").At(12, 440, 206, 52);
    }

    [ViewSample(ITEM_PATH)]
    static void Sample(Node node) => node.Get<EnabledBoosterShopItemView>()!.Setup(new()
    { coinAmount = 300, coinsClaimed = 2100, daysRemaining = 23, endDateUnix = 1_800_000_000 });
}
