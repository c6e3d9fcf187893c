using Orb.Bingo.AvatarFrame;
using Orb.Bingo.BoardGame;
using Orb.Bingo.Client.content.header;
using Orb.Bingo.Collections;
using Orb.Common.AvatarSquare;
using Orb.Common.Client;
using Orb.Common.Client.content.header;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Missions;
using Orb.Game.Kit;

namespace Orb.Bingo.Header;

public abstract class HeaderBaseView : RectTransformPanel
{
    public PlayerInfoComponentViewMobile playerInfoView = null!;
    public ExperienceBarView experienceBarView = null!;
    public CoinsComponentViewMobile coinsView = null!;
    public CardsComponentViewMobile cardsView = null!;
    public DailyMissionsComponentView personalDailyMissionsButton = null!;
    public FriendsComponentViewMobile friendsView = null!;
    public InventoryComponentView inventoryView = null!;
    public TeamsComponentViewBase teamsView = null!;
    public LockableComponentView clansView = null!;
    public CollectionsButtonView collectionsView = null!;
    public FlyTargetsComponentView flyTargetView = null!;

    public abstract void Show();
    public abstract void Hide();
}

public class HeaderViewMobile : HeaderBaseView
{
    /// <summary>In the game, things that fly over the cards also fly over the header.</summary>
    const int OrderInGame = 1000, OrderElsewhere = 2001;

    public SettingsComponentView settingsView = null!;

    /// <summary>The time until the next gift.</summary>
    public Node timedGift = null!;
    public Canvas currentCanvas = null!;
    HeaderMobile presenter = null!;

    public static HeaderViewMobile Create(HeaderMobile presenter)
    {
        var view = Env.GetPrefab<HeaderViewMobile>("HeaderMobile", Env.GetMainCanvasRectTransform())!;
        view.currentCanvas.Sort("Default", OrderInGame);
        view.presenter = presenter;
        return view;
    }

    public override void Show()
    {
        currentCanvas.Order = presenter.InGame ? OrderInGame : OrderElsewhere;
        Node.Active = true;
    }

    public override void Hide() => Node.Active = false;

    // ---- template

    const float Pills = 33, Icon = 54;

    [ViewTemplate("HeaderMobile")]
    static Node Build()
    {
        var bar = Kit.HeaderBar(new Node(), name: "HeaderMobile");
        bar.SetParent(null);
        var view = bar.Add<HeaderViewMobile>();
        // Presses beside the buttons don't reach the screen.
        bar.Add<HitArea>();
        view.currentCanvas = bar.Add<Canvas>();
        view.playerInfoView = Player(bar);
        view.experienceBarView = bar.Add<ExperienceBarView>();
        view.experienceBarView.level = Kit.Level(bar, 0, 0).At(100, 11, 142, 22);

        var values = Row(bar, "Values", left: true, 266);
        view.coinsView = Coins(values);
        view.cardsView = Cards(values);
        view.timedGift = GiftTimerViewPhone.Pill(Kit.Group(values, "Gift")).At(0, 0, 146, Pills).Node;

        var ways = Row(bar, "Ways", left: false, 9);
        MissionEventEntryButton.Build(ways);
        BoardGameEntryButton.BuildInHeader(ways);
        (view.personalDailyMissionsButton, var missions) = Way<DailyMissionsComponentView>(ways, "missions");
        view.personalDailyMissionsButton.highlightNotification = Mark(missions);
        (view.friendsView, _) = Way<FriendsComponentViewMobile>(ways, "friends");
        (view.inventoryView, var inventory) = Lockable<InventoryComponentView>(ways, "dauber");
        view.inventoryView.saleBanner = Kit.Icon(inventory, "tag").Node.Dock(1, 1, 4, 3, 22, 22);
        (view.clansView, _) = Lockable<LockableComponentView>(ways, "clan");
        (view.teamsView, _) = Way<TeamsComponentViewBase>(ways, "team");
        view.collectionsView = Collections(ways);
        (view.settingsView, _) = Way<SettingsComponentView>(ways, "menu", 27);

        view.flyTargetView = bar.Add<FlyTargetsComponentView>();
        (view.flyTargetView.coinsFlightTarget, view.flyTargetView.hourlyGiftFlightTarget, view.flyTargetView.unlockFlightTarget) =
            (view.coinsView.coinsBalance.coin, view.timedGift, view.settingsView.Node);
        return bar;
    }

    /// <summary>What is hidden leaves no gap.</summary>
    static Node Row(Node bar, string name, bool left, float margin)
    {
        var row = new Node(name, bar).Stretch(left ? margin : 0, 3, left ? 0 : margin, 3);
        var layout = row.Add<RowLayout>();
        (layout.Spacing, layout.ChildAlignment) = (left ? 24 : 6, left ? Alignment.Left : Alignment.Right);
        return row;
    }

    static PlayerInfoComponentViewMobile Player(Node bar)
    {
        var look = Kit.Avatar(bar, "").Centred(42, 35, 62);
        look.HitTarget = true;
        var view = look.Node.Add<PlayerInfoComponentViewMobile>();
        (view.avatar, view.avatarFrame, view.button) =
            (look.Node.Add<AvatarImageSquare>(), look.Node.Add<AvatarFrameView>(), look.Node.Add<Button>());
        view.button.LooksChanged += control => Grow(look.Node, control);
        return view;
    }

    static void Grow(Node node, Selectable control) => node.Scale = new(control.State == ControlState.Hover ? 1.06f : 1);

    /// <summary>A pill that is a button as a whole, with a plus that turns into the word of a sale.</summary>
    static (PillLook Pill, Button Whole, Button Sale) Pill(Node row, string icon, float width, string name)
    {
        var pill = Kit.Pill(row, icon, "", () => { }, name: name).At(0, 0, width, Pills);
        pill.Node.Add<HitArea>();
        var whole = pill.Node.Add<Button>();
        var sale = Kit.Button(pill.Node, "", ButtonHue.Orange, size: 14, name: "Sale");
        sale.Node.Dock(1, .5f, 12, 0, 60, 32);
        sale.Caption().Inside(4, 0, 4);
        sale.Node.Active = false;
        return (pill, whole, sale);
    }

    static CoinsComponentViewMobile Coins(Node row)
    {
        var (pill, whole, sale) = Pill(row, "coin", 196, "Coins");
        var balance = pill.Node.Add<BingoCoinBalance>();
        (balance.txtCoins, balance.coin, balance.followTime, balance.ForceRemoveCents) = (pill.Label, pill.Picture, .9f, true);
        var view = pill.Node.Add<CoinsComponentViewMobile>();
        (view.coinsBalance, view.coinsButton, view.buyButton, view.saleButton) = (balance, whole, pill.More!, sale);
        return view;
    }

    static CardsComponentViewMobile Cards(Node row)
    {
        var (pill, whole, sale) = Pill(row, "ticket", 140, "Cards");
        var view = pill.Node.Add<CardsComponentViewMobile>();
        (view.root, view.cardsText, view.cardsButton, view.buyButton, view.saleButton) = (pill.Node, pill.Label, whole, pill.More!, sale);
        return view;
    }

    static (T View, Node Place) Way<T>(Node row, string icon, float size = 33) where T : CountingComponentView, new()
    {
        var button = Kit.HeaderIcon(row, icon, size: size, name: icon);
        var view = button.Node.Add<T>();
        (view.actionButton, view.notification) = (button, Kit.Badge(button.Node, dx: -6, dy: -30));
        Lock(view, button.Node);
        return (view, button.Node);
    }

    static (T View, Node Place) Lockable<T>(Node row, string icon) where T : LockableComponentView, new()
    {
        var button = Kit.HeaderIcon(row, icon, name: icon);
        var view = button.Node.Add<T>();
        view.actionButton = button;
        Lock(view, button.Node);
        return (view, button.Node);
    }

    static void Lock(LockableComponentView view, Node place)
    {
        view.icon = place.Find("Icon")!.Get<Picture>()!;
        view.lockerIcon = Kit.Icon(place, "lock", name: "Lock").Centred(39, 25, 22);
        view.lockerIcon.Enabled = false;
    }

    static CollectionsButtonView Collections(Node row)
    {
        var button = Kit.HeaderIcon(row, "collection", name: "collection");
        var view = button.Node.Add<CollectionsButtonView>();
        (view.showButton, view.highlightNotification, view.unclaimedNotification) =
            (button, Mark(button.Node), Kit.Badge(button.Node, "!", -6, -30).Node);
        view.unclaimedNotification.Active = false;
        return view;
    }

    /// <summary>Asks for attention without a number.</summary>
    static Node Mark(Node on)
    {
        var mark = Kit.Icon(on, "star", name: "Mark").Node.Dock(1, 1, 3, 3, 20, 20);
        mark.Active = false;
        return mark;
    }

    [ViewSample("HeaderMobile")]
    static void Sample(Node node)
    {
        var view = node.Get<HeaderViewMobile>()!;
        view.playerInfoView.avatar.PlayerName = "Marlene";
        view.playerInfoView.avatarFrame.SetMembershipFrame(Membership.Membership.Vip);
        (view.experienceBarView.level.Level, view.experienceBarView.level.Bar.Value, view.experienceBarView.level.Bar.Text) =
            (24, .62f, "62 %");
        view.coinsView.SetCoins(482_500_000);
        view.cardsView.cardsText.Text = "x 12";
        view.timedGift.Get<GiftTimerViewPhone>()!.SetTime("00", "24", "18");
        view.friendsView.UpdateUnclaimedRewardCountBadge(5);
        view.clansView.SetLockState(true);
        view.teamsView.UpdateUnclaimedRewardCountBadge(1);
    }
}
