using Orb.Bingo.BoardGame;
using Orb.Bingo.Client.content.header;
using Orb.Bingo.Friends;
using Orb.Common.Client;
using Orb.Common.Client.content.header;
using Orb.Common.Missions;
using Orb.Game.Kit;

namespace Orb.Bingo.Header;

public class HeaderViewMobile : HeaderBaseView
{
    /// <summary>In the game, things that fly over the cards also fly over the header.</summary>
    const int OrderInGame = 1000, OrderElsewhere = 2001;

    public PlayerInfoComponentViewMobile playerInfoView = null!;
    public CoinsComponentViewMobile coinsView = null!;
    public FriendsComponentViewMobile friendsView = null!;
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

        // An event and a board at once leave just this room.
        var values = Row(bar, "Values", left: true, 263);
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
        // Opened rooms have no place here: they lie below.
        (view.flyTargetView.coinsFlightTarget, view.flyTargetView.hourlyGiftFlightTarget) =
            (view.coinsView.coinsBalance.coin, view.timedGift);
        return bar;
    }

    static PlayerInfoComponentViewMobile Player(Node bar)
    {
        var view = Player<PlayerInfoComponentViewMobile>(bar);
        view.button = view.Node.Add<Button>();
        view.button.LooksChanged += Grow;
        return view;
    }

    static CoinsComponentViewMobile Coins(Node row)
    {
        var (pill, whole, sale) = Pill(row, "coin", 188, "Coins");
        var balance = pill.Node.Add<BingoCoinBalance>();
        balance.txtCoins = pill.Label;
        balance.coin = pill.Picture;
        balance.followTime = .9f;
        balance.ForceRemoveCents = true;
        var view = pill.Node.Add<CoinsComponentViewMobile>();
        view.coinsBalance = balance;
        view.coinsButton = whole;
        view.buyButton = pill.More!;
        view.saleButton = sale;
        return view;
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
        view.friendsView.notification.ShowFriends(online: 5, requests: 0);
        view.clansView.SetLockState(true);
        view.teamsView.UpdateUnclaimedRewardCountBadge(1);
    }
}
