using Orb.Bingo.Advertisement;
using Orb.Bingo.Avatar;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Membership.Expiration;
using Orb.Bingo.IAP;
using Orb.Bingo.Shop.Mobile;
using Orb.Common.Client.gui.ugui;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop;

/// <summary>One tab with what it shows.</summary>
public class ShopTabView : Component
{
    public ShopTab CurrentType { get; set; }
    public Toggle TabButton { get; set; } = null!;
    public Node Container { get; set; } = null!;
    public ScrollView? Scroll { get; set; }
}

public class WindowShopView : WindowView<WindowShopModel>
{
    const float Width = 1196, Height = 604, Side = 250, Main = Width - Side - 16, BannerHeight = 90, Tile = ShopItemViewBase.Width,
        TileHeight = ShopItemViewBase.Height, Gap = 14;

    [Inject(Optional = true)] readonly ShopConfig? _shopConfig = null;
    TabsLook _tabs = null!;
    ShopTabView _coinsTab = null!, _cardsTab = null!, _vipTab = null!, _dealsTab = null!;
    Node _moneyContainer = null!, _secondaryCurrencyContent = null!, _secondaryCurrencyContainer = null!, _cardsContainer = null!,
        _dealsContainer = null!, _vipContainer = null!, _svipContainer = null!;
    Node _vipAdvantageContainer = null!, _sVipAdvantageContainer = null!, _bonusPanel = null!, _membershipInfoPanel = null!,
        _newMark = null!, _avatarPlace = null!, _bannerStatic = null!, _bannerDynamic = null!;
    AdvertisementVideoButtonMobileView? _videoItem;
    SpecIconImage _specIcon = null!;
    PillLook _currentBalanceText = null!;
    Label _bonusValue = null!, _extraCoins = null!, _membershipLevelText = null!, _statusText = null!, _dealsTitleText = null!,
        _dealsInfoText = null!, _durationValue = null!, _durationText = null!, _vipComingSoon = null!;
    [NotCopied] readonly List<ShopItemViewBase> _productsView = [];
    [NotCopied] MessageLook? _notice;

    public event Action<ShopTab>? OnSelectTab;
    public event Action<string>? OnBuyProduct;
    public event Action<OrbaltProduct>? OnHelp;
    public event Action? CloseButtonClicked;

    ShopTabView[] All => [_coinsTab, _cardsTab, _vipTab, _dealsTab];

    [ViewTemplate("PaymentDialog/ShopWindow")]
    static Node Build()
    {
        var view = Build<WindowShopView>("", Width + 48, Height + 88);
        view.BuildSide(Kit.Sea(view.Look.Content, "Player", 18).At(0, 0, Side, Height));
        var main = new Node("Offers", view.Look.Content).At(Side + 16, -2, Main, Height + 2);
        view._bannerDynamic = new Node("Banners", main).At(0, 0, Main, BannerHeight);
        var banners = view._bannerDynamic.Add<RowLayout>();
        banners.Spacing = Gap;
        banners.ControlWidth = true;
        banners.ControlHeight = true;
        banners.ExpandWidth = true;
        banners.ExpandHeight = true;
        view._bannerDynamic.Active = false;
        view._tabs = Kit.Tabs(main);
        view._coinsTab = view.AddTab(ShopTab.Coins, "LB_CREDITS", "coins");
        view._cardsTab = view.AddTab(ShopTab.Cards, "LB_BINGOCARDS", "card");
        view._vipTab = view.AddTab(ShopTab.Membership, "LB_MEMBERSHIP", "vip", scrolls: false);
        view._dealsTab = view.AddTab(ShopTab.Deals, "LB_DEALS", "booster");

        var coins = view._coinsTab.Container;
        view._moneyContainer = Grid(coins, "Coins", Tile);
        view._secondaryCurrencyContent = Column(coins, "SecondaryCurrency");
        Line(Kit.Text(view._secondaryCurrencyContent, "", Fonts.Heading, Hue.Ink, Align.Left), 30)
            .Localize("LB_SECONDARY_CURRENCY");
        view._secondaryCurrencyContainer = Grid(view._secondaryCurrencyContent, "Offers", Tile);
        view._cardsContainer = Grid(view._cardsTab.Container, "Cards", Tile);
        view.BuildDeals(view._dealsTab.Container);
        (view._vipAdvantageContainer, view._vipContainer) = BuildMembership(view._vipTab.Container, "LB_VIP", "vip", 0);
        (view._sVipAdvantageContainer, view._svipContainer) = BuildMembership(view._vipTab.Container, "LB_SVIP", "crown", 1);
        view._vipComingSoon = Kit.Text(view._vipTab.Container, "", Fonts.Heading, Hue.InkSoft, name: "ComingSoon").At(0, 330, Main, 40);
        view._vipComingSoon.Localize("LB_SHOP_COMING_SOON");
        view._newMark = Kit.Tag(view._dealsTab.TabButton.Node, Text("LB_DEALS_NEW"), "New").Node
            .Dock(1, 1, 4, 8);
        view._newMark.Active = view._secondaryCurrencyContent.Active = false;
        return view.Node;
    }

    void BuildSide(Node side)
    {
        _avatarPlace = Kit.Group(side, "Avatar").At((Side - 128) / 2, 22, 128, 128);
        _currentBalanceText = Kit.Pill(side, "coin", "", size: 20, name: "Balance").At(16, 172, Side - 32, 44);
        _bonusPanel = Kit.Well(side, "Bonus").At(16, 232, Side - 32, 78);
        _specIcon = Kit.Group(_bonusPanel, "Icon").At(12, 15, 48, 48).Add<SpecIconImage>();
        _bonusValue = Kit.Text(_bonusPanel, "", Fonts.Amount.At(28), Hue.SunLight, Align.Left, "Percent").At(72, 10, Side - 112, 34);
        _extraCoins = Kit.Text(_bonusPanel, "", Fonts.Label, Hue.Cream, Align.Left, "Words").At(72, 44, Side - 112, 22);
        _membershipInfoPanel = Kit.Group(side, "Membership").At(16, 322, Side - 32, 52);
        _membershipLevelText = Kit.Text(_membershipInfoPanel, "", Fonts.Label, Hue.CreamSoft).At(0, 0, Side - 32, 22);
        _statusText = Kit.Text(_membershipInfoPanel, "", Fonts.Label, Hue.Cream).At(0, 24, Side - 32, 24);
        Kit.Art(side, "puffin").At((Side - 128) / 2, Height - 232, 128, 128);
        var promise = Kit.Paragraph(side, "", Fonts.Label, Hue.CreamSoft, Align.Center, "Promise").At(14, Height - 96, Side - 28, 84);
        promise.Upright = Upright.Middle;
        promise.Localize("LB_SHOP_PROMISE");
        _bannerStatic = promise.Node;
    }

    ShopTabView AddTab(ShopTab type, string text, string icon, bool scrolls = true)
    {
        var tab = _tabs.Add(Text(text), icon);
        var container = new Node(type.ToString(), _tabs.Sheet).Stretch();
        var scroll = scrolls ? Kit.Scroll(container.Inside(10, 2, 4, 8), Gap) : null;
        if (scroll != null) scroll.Content!.Get<ColumnLayout>()!.Padding = new(15, 0, 28, 12);
        var view = container.Add<ShopTabView>();
        (view.CurrentType, view.TabButton, view.Container, view.Scroll) = (type, tab, scroll?.Content ?? container, scroll);
        return view;
    }

    static Node Grid(Node parent, string name, float cell)
    {
        var node = new Node(name, parent);
        var grid = node.Add<GridLayout>();
        (grid.Cell, grid.Spacing, grid.Fit, grid.Count) = (new(cell, TileHeight), new(Gap), GridFit.FixedColumns, cell == Tile ? 3 : 2);
        return node;
    }

    static Node Column(Node parent, string name)
    {
        var node = new Node(name, parent);
        var column = node.Add<ColumnLayout>();
        column.Spacing = Gap;
        column.ControlWidth = true;
        column.ControlHeight = true;
        column.ExpandWidth = true;
        return node;
    }

    static Label Line(Label label, float height)
    {
        label.Node.Add<LayoutItem>().PreferredHeight = height;
        return label;
    }

    void BuildDeals(Node container)
    {
        var words = new Node("Words", container) { Size = new(900, 66) };
        words.Add<LayoutItem>().PreferredHeight = 66;
        var duration = Kit.Well(words, "Duration").At(6, 0, 96, 60);
        _durationValue = Kit.Text(duration, "", Fonts.Amount, Hue.SunLight, name: "Value").At(6, 4, 84, 34);
        _durationText = Kit.Text(duration, "", Fonts.Small, Hue.Cream, name: "Unit").At(6, 36, 84, 18);
        _dealsTitleText = Kit.Text(words, "", Fonts.Heading, Hue.Ink, Align.Left, "Title").Inside(116, 2, 6, 34);
        _dealsInfoText = Kit.Text(words, "", Fonts.Body, Hue.InkSoft, Align.Left, "Info").Inside(116, 32, 6, 8);
        _dealsContainer = Grid(container, "Boosters", Tile);
    }

    static (Node Advantages, Node Offers) BuildMembership(Node container, string title, string icon, int place)
    {
        const float width = (Main - 42) / 2;
        var column = Kit.Paper(container, title, 16).At(14 + place * (width + 14), 14, width, 524);
        Kit.Icon(column, icon, shadow: true).Centred(38, 36, 46);
        Kit.Text(column, "", Fonts.Subtitle.At(25), Hue.Ink, Align.Left, "Title").At(72, 14, width - 90, 44).Localize(title);
        var advantages = new Node("Advantages", column).At(18, 68, width - 36, 150);
        advantages.Add<ColumnLayout>().Spacing = 4;
        var offers = Grid(column, "Offers", 202).At(12, 268, width - 24, 240);
        return (advantages, offers);
    }

    protected override void OnApplyModel(WindowShopModel model)
    {
        foreach (var tab in All)
            tab.TabButton.Changed += on =>
            {
                if (on) OnSelectTab?.Invoke(tab.CurrentType);
            };
        _dealsTab.TabButton.Node.Active = _shopConfig?.DealsEnabled != false;
        _tabs.Refresh();
        _newMark.Active = _shopConfig?.EnableShopDealsNewFlag == true;
        _extraCoins.Text = Text("LB_EXTRA_COINS");
        _bonusPanel.Active = _membershipInfoPanel.Active = false;
    }

    protected override void CloseButtonClickHandler()
    {
        CloseButtonClicked?.Invoke();
        base.CloseButtonClickHandler();
    }

    /// <summary>His own picture, in the frame that he uses.</summary>
    public void ShowPlayer()
    {
        var items = Container.Root.Resolve<ICurrentUserActiveItemsManager>();
        var avatar = Templates.Build(AvatarView.Template, _avatarPlace)!.Get<AvatarView>()!;
        avatar.ResetPosition();
        avatar.Show((int)Math.Max(0, items.GetActiveItemByTypeId(items.CommonAvatarFrameTypeId)));
    }

    /// <summary>Coins for a video stand before those for money.</summary>
    public void AddVideo()
    {
        _videoItem = Templates.Build(VideoItem.Template, _moneyContainer)!.Get<AdvertisementVideoButtonMobileView>()!;
        Container.Root.Inject(_videoItem);
        _videoItem.Init(PlacementName.SHOP);
    }

    public void SetHeadline(string key) => Look.Title = Text(key);
    public void SetBalance(long coins) => _currentBalanceText.Text = CoinsExtensions.MoneyToString(Math.Max(0, coins));

    public void SelectTab(ShopTab selected)
    {
        foreach (var tab in All)
        {
            if (tab.CurrentType == selected) tab.TabButton.On = true;
            tab.Node.Active = tab.CurrentType == selected;
        }
        if (selected == ShopTab.Coins) _coinsTab.Scroll!.VerticalPosition = 1;
    }

    public void AddAdvantages(IReadOnlyList<int> vip, IReadOnlyList<string> vipTexts, IReadOnlyList<int> svip,
        IReadOnlyList<string> svipTexts)
    {
        AdvantageItemView.AddAdvantages(vip, vipTexts, _vipAdvantageContainer);
        AdvantageItemView.AddAdvantages(svip, svipTexts, _sVipAdvantageContainer);
    }

    public void ShowProducts(IReadOnlyList<OrbaltProduct> products, bool summary, MembershipExpirationConfig config)
    {
        foreach (var old in _productsView) old.Dispose();
        _productsView.Clear();
        _secondaryCurrencyContent.Active = false;
        _notice?.Node.Destroy();
        _notice = products.Count > 0 ? null : Kit.Message(_tabs.Sheet, Main / 2, 250, Text("LB_STORE_CLOSED"));
        _vipComingSoon.Node.Active = !products.Any(p => p.Type is OrbaltPurchaseType.VIP or OrbaltPurchaseType.SuperVIP);
        var cards = 0;
        foreach (var product in products)
        {
            OrbLog.Log(LogType.Shop, LogLevel.Info,
                "Create product from Orb product ID: {0}, type: {1}, original amount: {2}, total amount: {3}, priceString: {4}, price: {5}",
                product.ProductId, product.Type, product.OriginalAmount, product.TotalAmount, product.ProductMetadata?.LocalizedPriceString,
                product.ProductMetadata?.LocalizedPrice);
            ShopItemViewBase item = product.Type switch
            {
                OrbaltPurchaseType.BingoCards => ShopItemViewCard.Create(product, cards++, Buy),
                OrbaltPurchaseType.Deals => ShopItemViewDeal.Create(product, Buy, SetDealsTexts),
                _ => ShopItemViewPhone.Create(product, summary, Buy, p => OnHelp?.Invoke(p), config),
            };
            _productsView.Add(item);
            var place = product.Type switch
            {
                OrbaltPurchaseType.Coins => _moneyContainer,
                OrbaltPurchaseType.SecondaryCurrency => _secondaryCurrencyContainer,
                OrbaltPurchaseType.BingoCards => _cardsContainer,
                OrbaltPurchaseType.Deals => _dealsContainer,
                OrbaltPurchaseType.VIP => _vipContainer,
                OrbaltPurchaseType.SuperVIP => _svipContainer,
                _ => null,
            };
            if (place == null) continue;
            item.Node.SetParent(place);
            _secondaryCurrencyContent.Active |= place == _secondaryCurrencyContainer;
        }

        void Buy(string id) => OnBuyProduct?.Invoke(id);
    }

    /// <summary>They stand above the offers, which make room.</summary>
    public void ShowBanners(IReadOnlyList<RectTransformPanel> banners)
    {
        foreach (var banner in banners) banner.Node.SetParent(_bannerDynamic);
        _bannerDynamic.Active = banners.Count > 0;
        _bannerStatic.Active = banners.Count == 0;
        _tabs.Inside(top: banners.Count > 0 ? BannerHeight + 10 : 0);
    }

    void SetDealsTexts(int duration, string unit, string tick)
    {
        _durationValue.Text = duration.ToString();
        _durationText.Text = Text("LB_DEALS_DURATION", new KeyValuePair("duration", unit));
        _dealsTitleText.Text = Text("LB_DEALS_TITLE", new KeyValuePair("duration", $"{duration} {unit}"));
        _dealsInfoText.Text = Text("LB_DEALS_INFO", new KeyValuePair("tickDuration", tick));
    }

    /// <param name="bonus">This many more coins the member gets.</param>
    public void SetMembership(Flags membership, string bonus)
    {
        // Who is more already can't become less.
        foreach (var item in _productsView.Where(i => i.Type == OrbaltPurchaseType.VIP)) item.Node.Active = !membership.HasFlag(Flags.SVip);
        _bonusPanel.Active = bonus != "";
        if (bonus == "") return;
        _specIcon.ApplyMembership(membership);
        _bonusValue.Text = bonus;
    }

    public void SetMembershipEnd(bool svip, string date)
    {
        _membershipLevelText.Text = Text("LB_WALLET_YOUR_CURRENT_MEMBERSHIP");
        _statusText.Text = $"{Text(svip ? "LB_SVIP" : "LB_VIP")} ({Text("LB_WALLET_STATUS_EXPIRATION", new KeyValuePair("date", date))})";
        _membershipInfoPanel.Active = true;
    }

    [ViewSample("PaymentDialog/ShopWindow")]
    static void Sample(Node node)
    {
        Show(node, new WindowShopParameters());
        var view = node.Get<WindowShopView>()!;
        Kit.Avatar(view._avatarPlace, "Marlene").Inside();
        Templates.FillSample(VideoItem.Template, Templates.Build(VideoItem.Template, view._moneyContainer)!);
        view.ShowProducts(
        [
            .. SampleProducts.Coins, .. SampleProducts.Cards, .. SampleProducts.Boosters,
            .. SampleProducts.Memberships(OrbaltPurchaseType.VIP), .. SampleProducts.Memberships(OrbaltPurchaseType.SuperVIP)
        ], true, new() { EnableMembershipExtraCoins = true });
        view.AddAdvantages([1, 2, 3, 5], Advantages("LB_VIP_ADVANTAGE_"), [1, 2, 3, 4, 5], Advantages("LB_S_VIP_ADVANTAGE_"));
        view.SetHeadline("LB_GET_COINS");
        view.SetBalance(482_500_000);
        view.SelectTab(ShopTab.Coins);
        view.SetMembership(Flags.Vip, "+50%");
        view.SetMembershipEnd(false, "14.08.2026");
        view.OnSelectTab += view.SelectTab;

        static string[] Advantages(string key) => [.. Enumerable.Range(1, 5).Select(n => Text(key + n))];
    }
}
