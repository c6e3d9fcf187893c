using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.IAP;
using Orb.Common.WebCommand;
using Orb.Game.Kit;

namespace Orb.Bingo.Shop.Mobile.Membership;

public class MembershipShopPageModel : ScrollShopPageModel;

public class MembershipShopPageView : ScrollShopPageView<MembershipShopPageModel>
{
    public const string Template = FullScreenShopInstaller.Folder + "MembershipShopPage";

    /// <summary>Boosters are a little smaller here, below their heading.</summary>
    const float Scale = .8f;

    Node boosters = null!;
    Label heading = null!;

    /// <summary>The boosters have their own page, which is shown here, too.</summary>
    public Node BoostersShopItemContainer { get; private set; } = null!;

    [ViewTemplate(Template)]
    static Node Make()
    {
        var view = BuildScroll<MembershipShopPageView>();
        view.boosters = Kit.Group(view.Items, "Boosters").At(0, 0, 230, 506);
        view.heading =
            Kit.Text(Kit.Sign(view.boosters, "Heading", bolts: false).Dock(.5f, 1, 0, -50, 236, 42), "", Fonts.Subtitle, Hue.Cream)
                .Inside(12, 0, 12);
        view.BoostersShopItemContainer = Kit.Group(view.boosters, "Page");
        view.BoostersShopItemContainer.Scale = new(Scale);
        return view.Node;
    }

    /// <summary>They stand behind the memberships, and have the room that they need.</summary>
    public void ShowBoosters()
    {
        var page = BoostersShopItemContainer.GetInChildren<BoostersShopPageView>(true);
        var width = page?.Width ?? 0;
        heading.Text = Text("LB_MOBILE_SHOP_BOOSTER");
        boosters.Index = Items.Children.Count - 1;
        boosters.Active = width > 0;
        boosters.Width = width * Scale;
        if (Math.Abs(BoostersShopItemContainer.Size.X - width) > .1f)
        {
            BoostersShopItemContainer.Dock(.5f, 0, 0, -14 * Scale, width, 534);
            page?.Arrange();
        }
        Arrange();
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var (view, config) = (node.Get<MembershipShopPageView>()!, new ShopConfig { EnableShopScrollArrows = true });
        view.ApplyModel(new MembershipShopPageModel());
        foreach (var type in new[] { OrbaltPurchaseType.VIP, OrbaltPurchaseType.SuperVIP })
            view.Offer<MembershipShopItemView>(MembershipShopItemView.ITEM_PATH).Init(type, SampleProducts.Memberships(type),
                type == OrbaltPurchaseType.VIP ? config.VipAdvantagesEnabled : config.SVipAdvantagesEnabled);
        Templates.FillSample(BoostersShopPageView.Template,
            Templates.Build(BoostersShopPageView.Template, view.BoostersShopItemContainer)!);
        view.ShowBoosters();
        view.Show(view.Model!, config, view.All.Count);
    }
}

/// <summary>Both memberships with what they bring, and the coin boosters.</summary>
public class MembershipShopPageController : ProductsPageController<MembershipShopPageView, MembershipShopPageModel>
{
    const string ReloadMemberships = "reloadActiveMemberships";

    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] readonly IFullScreenShopTabManager _tabManager = null!;
    IFullScreenShopTabController? _boosters;

    public override ShopTab ShopPageType => ShopTab.Membership;

    protected override void OnApplyView(MembershipShopPageView? view)
    {
        _boosters = _tabManager.OpenFullScreenShopTab(ShopTab.Booster, view!.BoostersShopItemContainer);
        if (view.BoostersShopItemContainer.GetInChildren<BoostersShopPageView>(true) is { } page) page.Arranged += OnBoostersArranged;
        base.OnApplyView(view);
        _messageSubscriber.Subscribe<WebCommandSync>(OnWebCommand);
        _membershipManager.CurrentUserMembershipChanged += OnCurrentMembershipChanged;
    }

    protected override void OnCloseView(MembershipShopPageView view)
    {
        _messageSubscriber.UnsubscribeAll(this);
        _membershipManager.CurrentUserMembershipChanged -= OnCurrentMembershipChanged;
        _boosters?.Close();
        base.OnCloseView(view);
    }

    protected override void AddItems(MembershipShopPageView view)
    {
        OrbaltProduct[] all = [.. _iapManager.Products, .. _iapManager.DisabledProducts];
        foreach (var type in new[] { OrbaltPurchaseType.VIP, OrbaltPurchaseType.SuperVIP })
            if (Array.FindAll(all, p => p.Type == type) is { Length: > 0 } products)
                Add<MembershipShopItemView>(MembershipShopItemView.ITEM_PATH, view.Items).Init(type, products,
                    type == OrbaltPurchaseType.SuperVIP ? _shopConfig.SVipAdvantagesEnabled : _shopConfig.VipAdvantagesEnabled);
        view.ShowBoosters();
        view.Show(Model, _shopConfig, ItemsCount + 1);
    }

    void OnBoostersArranged()
    {
        if (View is { Destroyed: false } view) view.ShowBoosters();
    }

    void OnWebCommand(WebCommandSync command)
    {
        if (command.Action == ReloadMemberships) _iapManager.UpdateInGameProducts();
    }

    // Prices and bonuses depend on it.
    void OnCurrentMembershipChanged(Flags membership) => _iapManager.UpdateInGameProducts();
}

/// <summary>One membership: what it brings, and for how long it can be had.</summary>
public class MembershipShopItemView : ShopItemView
{
    public const string ITEM_PATH = FullScreenShopInstaller.Folder + "MembershipShopItem";
    const float Width = 300, Height = 506, Head = 104, RowHeight = 62;

    [ViewTemplate(ITEM_PATH)]
    static Node Build() => new Node("Membership") { SizeDelta = new(Width, Height) }.Add<MembershipShopItemView>().Node;

    public void Init(OrbaltPurchaseType type, IReadOnlyList<OrbaltProduct> products, IReadOnlyList<int>? advantages)
    {
        var super = type == OrbaltPurchaseType.SuperVIP;
        var (icon, tone) = super ? ("crown", Hue.Hex(0xE0982A)) : ("vip", Hue.Hex(0x2A93AD));
        Kit.Piece(Node, "Sheet", (c, r) => Orb.Game.Kit.Recipes.CoinCard.Sheet(c, r, tone, super, _ => { }, Head), super ? 44 : 24,
            ("membership", super));
        Kit.Icon(Node, icon, shadow: true).Centred(56, Head / 2 + 2, 72);
        Kit.Text(Node, Text(super ? "LB_MOBILE_SHOP_SVIP_TITLE" : "LB_MOBILE_SHOP_VIP_TITLE"), Fonts.Display.At(32),
            new Ink(Hue.Paper0, Edge: tone.Darker(.65f), EdgeWidth: 3, Drop: 2.5f), Align.Left, "Title").At(100, 24, Width - 112, 60);

        var y = Head + 14;
        var step = Math.Clamp((Height - y - 14 - products.Count * RowHeight) / Math.Max(1, advantages?.Count ?? 0), 22, 48);
        foreach (var number in advantages ?? [])
        {
            Kit.Icon(Node, "check").Centred(31, y + step / 2, 22);
            Kit.Paragraph(Node, Text($"LB_{(super ? "S_" : "")}VIP_ADVANTAGE_{number}"), Fonts.Strong.At(16), Hue.Ink, name: "Advantage")
                .At(51, y, Width - 64, step).Upright = Upright.Middle;
            y += step;
        }
        y = Height - 12 - products.Count * RowHeight;
        foreach (var product in products)
        {
            Offer(product, Kit.Group(Node, "Offer").At(12, y, Width - 24, RowHeight - 6));
            y += RowHeight;
        }
    }

    void Offer(OrbaltProduct product, Node row)
    {
        Kit.Piece(row, "Ground", static (c, r) =>
        {
            c.Round(r, 14, Hue.Paper200.A(.85f));
            c.Rim(r, 14, 1.5f, Hue.Paper300);
        }, 0, "membership offer");
        var extra = product.BonusProducts is [{ Type: OrbaltPurchaseType.Coins } coins, ..] ? Money(coins.TotalAmount) : "";
        Kit.Text(row, product.Text, Fonts.Heading.At(19), Hue.Ink, Align.Left, "Duration")
            .At(14, extra == "" ? 0 : 6, 138, extra == "" ? 56 : 25);
        if (extra != "") Kit.Caption(row, "coin", "+ " + extra, Fonts.Label, Hue.InkSoft, Align.Left, 18, 5, "Extra").At(14, 30, 138, 20);
        if (!product.Enabled)
        {
            row.Add<CanvasGroup>().Alpha = .5f;
            return;
        }
        Kit.Button(row, Price(product), ButtonHue.Green, () => Buy(product), size: 18, name: "Buy").Node.Dock(1, .5f, -7, 0, 108, 44);
    }

    [ViewSample(ITEM_PATH)]
    static void Sample(Node node)
    {
        var products = SampleProducts.Memberships(OrbaltPurchaseType.SuperVIP);
        products[1].Enabled = false;
        node.Get<MembershipShopItemView>()!.Init(OrbaltPurchaseType.SuperVIP, products, [1, 2, 3, 4, 5]);
    }
}
