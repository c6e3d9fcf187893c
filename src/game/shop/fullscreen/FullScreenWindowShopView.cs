using Orb.Bingo.Backgrounds;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop.Mobile;

public class FullScreenWindowShopView : WindowView<FullScreenWindowShopModel>
{
    public const string Template = "PaymentDialog/NewShopWindow/ShopWindow";

    /// <summary>The tabs in their order.</summary>
    static readonly (ShopTab Tab, string Name, string Icon)[] tabs =
    [
        (ShopTab.Coins, "LB_SHOP_TAB_COINS", "coins"), (ShopTab.Cards, "LB_SHOP_TAB_CARDS", "card"),
        (ShopTab.Booster, "LB_SHOP_TAB_BOOSTERS", "booster"),
        (ShopTab.Membership, "LB_SHOP_TAB_MEMBERSHIP", "vip"), (ShopTab.Deals, "LB_SHOP_TAB_DEALS", "tag"),
        (ShopTab.Wheel, "LB_SHOP_TAB_WHEELS", "wheel"),
    ];

    Node _backgroundContainer = null!, _titleFront = null!, _bannerContainer = null!;
    Label _titleText = null!, _bannerText = null!;
    Caption _bannerTimerText = null!;
    TabsLook _toggles = null!;
    PillLook _coinsBalance = null!;
    Button _vouchersBalance = null!, _bookletsBalance = null!;

    public Action<ShopTab>? ShopTabChanged { get; set; }
    public Action? VouchersClicked { get; set; }
    public Action? BookletsClicked { get; set; }
    public Action? CloseButtonClicked { get; set; }

    public Node PageContainer { get; private set; } = null!;
    public PurseStatusLook Membership { get; private set; } = null!;
    public PurseStatusLook CoinBooster { get; private set; } = null!;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<FullScreenWindowShopView>();
        var node = view.Node;
        node.Add<HitArea>();
        view._backgroundContainer = Kit.Group(node, "Background");
        view.PageContainer = Kit.Group(node, "Page").At(0, 134, 1334, 534);
        view._titleFront = Kit.Group(node, "Title");
        view._titleText = Kit.Text(Kit.Kiosk(view._titleFront, 330), "", Fonts.Title, new Ink(Hue.Cream, Drop: 1.5f, DropColor: Hue.Sea950))
            .Inside(24, 0, 24);
        view._bannerContainer = Kit.Group(node, "Sale");
        var sign = Kit.Kiosk(view._bannerContainer, 500, bulbs: true);
        view._bannerText = Kit.Text(sign, "", Fonts.Title, new Ink(Hue.SunLight, Drop: 1.5f, DropColor: Hue.Sea950), Align.Left, "Banner")
            .At(26, 0, 296, 56);
        view._bannerTimerText = Kit.Caption(Kit.Well(sign, radius: 17).At(336, 11, 146, 34), "clock", "", Fonts.Button, Hue.Calm)
            .Inside(8, 0, 8);

        view._toggles = Kit.Tabs(node, TabKind.Pill);
        foreach (var (tab, _, icon) in tabs) view._toggles.Add<ShopToggle>(" ", icon).Node.Name = tab + "Toggle";
        view._toggles.Changed += i => view.ShopTabChanged?.Invoke(tabs[i].Tab);

        var counter = Kit.Counter(node);
        view._coinsBalance = Kit.Pill(counter, "coin", size: 20).At(20, 23, 200, 40);
        view._vouchersBalance =
            Kit.Button(counter, "", ButtonHue.DarkBlue, () => view.VouchersClicked?.Invoke(), "ticket", name: "Vouchers")
                .At(236, 18, 124, 52);
        view._bookletsBalance =
            Kit.Button(counter, "", ButtonHue.DarkBlue, () => view.BookletsClicked?.Invoke(), "booklet", name: "Booklets")
                .At(372, 18, 124, 52);
        view.Membership = Kit.PurseStatus(counter, "vip", "Membership").At(520, 14, 390, 58);
        view.CoinBooster = Kit.PurseStatus(counter, "booster", "Booster").At(924, 14, 390, 58);
        view.Lead(view.Membership, ShopTab.Membership);
        view.Lead(view.CoinBooster, ShopTab.Booster);

        view.CloseWindowButton = Kit.IconButton(node, "close", ButtonHue.Red, round: true, fill: .56f, name: "Close").At(1277, 11, 46, 46);
        var motion = node.Add<Animator>().Flag("Open", on: "Open", off: "Closed");
        motion.RealTime = true;
        motion.State("Closed", .15).Fade(node, 0);
        motion.State("Open", .25).Fade(node, Ease.OutQuad, (0, 0), (.25, 1));
        node.Add<AnimatorTransitionController>();
        return node;
    }

    /// <summary>What the player has, or could have, is sold on a page.</summary>
    void Lead(PurseStatusLook status, ShopTab tab)
    {
        status.Node.Add<HitArea>();
        status.Node.Add<Button>().Clicked += () => SelectTab(tab);
    }

    protected override void OnApplyModel(FullScreenWindowShopModel model)
    {
        _titleText.Text = Text("LB_BINGO_SHOP");
        for (var i = 0; i < tabs.Length; i++) _toggles.Tabs[i].Node.GetInChildren<Caption>(true)!.Text = Text(tabs[i].Name);
        ShowSale("");
        PlaceTabs();
    }

    public ShopToggle? Toggle(ShopTab tab)
        => Array.FindIndex(tabs, t => t.Tab == tab) is >= 0 and var i ? (ShopToggle)_toggles.Tabs[i] : null;

    public void ShowTab(ShopTab tab, bool shown)
    {
        Toggle(tab)!.Node.Active = shown;
        PlaceTabs();
    }

    /// <summary>As wide as their number needs.</summary>
    void PlaceTabs()
    {
        var width = 8 + 173.3f * _toggles.Tabs.Count(t => t.Node.Active);
        _toggles.At((1334 - width) / 2, 82, width, 50);
        _toggles.Refresh();
    }

    public void SelectTab(ShopTab tab)
    {
        // Also one that isn't shown to the player, if something leads there.
        var toggle = Toggle(tab) ?? Toggle(ShopTab.Coins)!;
        // The first one is on from the beginning, and nobody has heard of it.
        if (toggle.On) ShopTabChanged?.Invoke(tabs[_toggles.Chosen].Tab);
        else toggle.On = true;
    }

    /// <summary>The sale takes the place of the shop's name; empty ends it.</summary>
    public void ShowSale(string text)
    {
        _bannerText.Text = text;
        (_bannerContainer.Active, _titleFront.Active) = (text != "", text == "");
    }

    public void ShowTimeLeft(string time) => _bannerTimerText.Text = time;

    public void ShowBackground(BackgroundView background)
    {
        foreach (var old in _backgroundContainer.Children.ToArray()) old.Destroy();
        background.SetLogoActive(false);
        background.Node.SetParent(_backgroundContainer);
        background.Node.Stretch();
    }

    public void ShowCoins(string coins) => _coinsBalance.Text = coins;
    public void ShowVouchers(string count) => Count(_vouchersBalance, count);
    public void ShowBooklets(string count) => Count(_bookletsBalance, count);

    /// <summary>Empty hides it.</summary>
    static void Count(Button button, string count)
    {
        button.Node.Active = count != "";
        button.Caption().Text = count;
    }

    protected override void CloseButtonClickHandler()
    {
        CloseButtonClicked?.Invoke();
        base.CloseButtonClickHandler();
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        Show(node, new FullScreenWindowShopParameters { ActiveShopTab = ShopTab.Coins });
        var view = node.Get<FullScreenWindowShopView>()!;
        view.ShowBackground(Templates.Build("Background")!.Get<BackgroundView>()!);
        Templates.FillSample(CoinsShopPageView.Template, Templates.Build(CoinsShopPageView.Template, view.PageContainer)!);
        view.ShowSale("25% " + Text("LB_EXTRA_COINS"));
        view.ShowTimeLeft("05:07:09");
        view.ShowTab(ShopTab.Wheel, false);
        view.Toggle(ShopTab.Coins)!.UpdateSale(true);
        view.ShowCoins("48,250");
        view.ShowVouchers("x12");
        view.ShowBooklets("x7");
        view.Membership.Show(Text("LB_MOBILE_SHOP_VIP_STATUS"),
            Orb.Common.Gift.GiftSheet.Capital(Text("LB_WALLET_STATUS_EXPIRATION",
                new KeyValuePair("date", "14.08.2026"))), "+50%", on: true);
        view.CoinBooster.Show(Text("LB_BOOST_NOW"), "", "", on: false);
    }
}

/// <summary>A tab of the shop, with a badge while there is a sale behind it.</summary>
public class ShopToggle : Toggle
{
    [NotCopied] Node? badge;

    public void UpdateSale(bool active)
    {
        if (active == badge.Exists()) return;
        if (active)
            badge = Kit.Tag(Node, Text("LB_DEPOSIT_SALE"), "Badge")
                .Node.Dock(1, 1, 4, 12);
        else badge!.Destroy();
    }
}
