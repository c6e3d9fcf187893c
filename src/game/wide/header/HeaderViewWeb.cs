using Orb.Bingo.BoardGame;
using Orb.Bingo.Client.content.header;
using Orb.Bingo.Friends;
using Orb.Common.Client;
using Orb.Common.Missions;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Header;

public class HeaderViewWeb : HeaderBaseView
{
    const float Low = 36;

    public PlayerInfoComponentViewWeb playerInfoView = null!;
    public CoinsComponentViewWeb coinsView = null!;
    public FriendsComponentViewWeb friendsView = null!;
    public LockableComponentView minigamesView = null!;
    public SoundsComponentViewWeb soundView = null!;
    public FullScreenComponentViewWeb fullScreenView = null!;
    public ButtonComponentView roomView = null!;
    public TooltipsContainerView TooltipsContainerView = null!;
    MissionEventEntryButton eventButton = null!;
    BoardGameEntryButton boardGameButton = null!;

    public override void Show() { }
    public override void Hide() { }

    // ---- template

    [ViewTemplate("Header_windows")]
    static Node Build()
    {
        var bar = Kit.HeaderBar(new Node(), name: "Header");
        bar.SetParent(null);
        var view = bar.Add<HeaderViewWeb>();
        // Presses beside the buttons don't reach the screen.
        bar.Add<HitArea>();
        bar.Add<Canvas>();
        view.playerInfoView = Player(bar);
        view.experienceBarView = Experience(bar);

        var values = Row(bar, "Values", left: true, 266);
        view.coinsView = Coins(values);
        view.cardsView = Cards(values);
        Promotion(bar, view.coinsView);

        var ways = Row(bar, "Ways", left: true, 650);
        ways.Get<RowLayout>()!.Spacing = 6;
        view.eventButton = MissionEventEntryButton.Build(ways);
        view.boardGameButton = BoardGameEntryButton.BuildInHeader(ways);
        (view.personalDailyMissionsButton, var missions) = Way<DailyMissionsComponentView>(ways, "missions");
        view.personalDailyMissionsButton.highlightNotification = Mark(missions);
        view.friendsView = Friends(ways);
        (view.inventoryView, var inventory) = Lockable<InventoryComponentView>(ways, "dauber");
        view.inventoryView.saleBanner = Kit.Icon(inventory, "tag").Node.Dock(1, 1, 4, 3, 22, 22);
        (view.clansView, _) = Lockable<LockableComponentView>(ways, "clan");
        (view.teamsView, _) = Way<TeamsComponentViewBase>(ways, "team");
        view.collectionsView = Collections(ways);
        (view.minigamesView, _) = Lockable<LockableComponentView>(ways, "casino");

        var tools = Row(bar, "Tools", left: false, 9);
        view.roomView = Tool<ButtonComponentView>(tools, "leave", out var leave);
        view.roomView.actionButton = leave;
        var sounds = Kit.HeaderMenu(tools, "sound-on", "Sounds");
        view.soundView = sounds.Node.Add<SoundsComponentViewWeb>();
        view.soundView.soundsToggle = sounds;
        var screen = new Node("FullScreen", tools) { Size = new(54, Low) };
        view.fullScreenView = screen.Add<FullScreenComponentViewWeb>();
        view.fullScreenView.fullIn = Kit.HeaderIcon(screen, "full-screen", size: 27, name: "In");
        view.fullScreenView.fullOut = Kit.HeaderIcon(screen, "full-screen", size: 21, name: "Out");

        view.flyTargetView = Targets(view);
        view.TooltipsContainerView = Tooltips(view);
        return bar;
    }

    static PlayerInfoComponentViewWeb Player(Node bar)
    {
        var view = Player<PlayerInfoComponentViewWeb>(bar);
        view.Node.Name = "PlayerInfo";
        var toggle = view.toggle = view.Node.Add<Toggle>();
        var opener = Kit.Piece(view.Node, "Arrow", (c, r) => Desktop.Opener(c, r, toggle.On), 0, ("header opener", false));
        view.arrowIcon = opener.Centred(57, 57, 22).Node;
        toggle.LooksChanged += Grow;
        toggle.LooksChanged += _ =>
        {
            var on = toggle.On;
            opener.Show((c, r) => Desktop.Opener(c, r, on), 0, ("header opener", on));
        };
        return view;
    }

    static ExperienceBarViewWeb Experience(Node bar)
    {
        var view = bar.Add<ExperienceBarViewWeb>();
        view.level = Kit.Level(bar, 0, 0).At(100, 11, 142, 22);
        view.level.Node.Add<HitArea>();
        view.forceButton = view.level.Node.Add<Button>();
        return view;
    }

    static CoinsComponentViewWeb Coins(Node row)
    {
        var (pill, whole, sale) = Pill(row, "coin", 196, "Coins");
        var balance = pill.Node.Add<BingoCoinBalance>();
        balance.txtCoins = pill.Label;
        balance.coin = pill.Picture;
        balance.followTime = .9f;
        balance.ForceRemoveCents = true;
        var view = pill.Node.Add<CoinsComponentViewWeb>();
        (view.coinsBalance, view.buyButton, view.saleButton) = (balance, pill.More!, sale);
        // The whole balance leads to where the plus does.
        whole.Clicked += () => (sale.Node.Active ? sale : pill.More!).Clicked?.Invoke();
        return view;
    }

    /// <summary>A red sign with what is offered and how long.</summary>
    static void Promotion(Node bar, CoinsComponentViewWeb view)
    {
        var node = new Node("Promotion", bar).Dock(1, 1, -214, -4, 172, 35);
        Kit.Piece(node, "Ground", static (c, r) => Desktop.Offer(c, r), 0, "header offer").HitTarget = true;
        Kit.Icon(node, "coins").Centred(24, 16, 32);
        var column = new Node("Texts", node).Stretch(44, 0, 10, 3);
        view.salePromotionText = Kit.Text(column, "", Fonts.Button.At(17), new Ink(Hue.SunLight, Drop: 1.5f, DropColor: Hue.Hex(0x741013)),
            Align.Left, "Offer").Inside(0, 0, 54);
        view.salePromotionTimerText = Kit.Text(column, "", Fonts.Label, Hue.Cream, Align.Right, "Time").Inside(64);
        view.salePromotionButton = node.Add<Button>();
        node.Active = false;
    }

    static FriendsComponentViewWeb Friends(Node row)
    {
        var toggle = Kit.HeaderMenu(row, "friends", "friends");
        var view = toggle.Node.Add<FriendsComponentViewWeb>();
        (view.showToggle, view.notification) = (toggle, Kit.Badge(toggle.Node, dx: -6, dy: -30));
        return view;
    }

    static T Tool<T>(Node row, string icon, out Button button) where T : Component, new()
    {
        button = Kit.HeaderIcon(row, icon, name: icon);
        return button.Node.Add<T>();
    }

    static FlyTargetsComponentViewWeb Targets(HeaderViewWeb view)
    {
        var targets = view.Node.Add<FlyTargetsComponentViewWeb>();
        (targets.coinsFlightTarget, targets.hourlyGiftFlightTarget, targets.unlockFlightTarget) =
            (view.coinsView.coinsBalance.coin, view.coinsView.coinsBalance.coin, view.clansView.Node);
        (targets.levelFlightTarget, targets.collectionFlightTarget) = (view.experienceBarView.level.Node, view.collectionsView.Node);
        return targets;
    }

    static TooltipsContainerView Tooltips(HeaderViewWeb view)
    {
        var tips = view.Node.Add<TooltipsContainerView>();
        tips.Add(ETooltipType.Profile, view.playerInfoView.Node);
        tips.Add(ETooltipType.Deposit, view.coinsView.Node);
        tips.Add(ETooltipType.Cards, view.cardsView.Node);
        tips.Add(ETooltipType.GlobalEvent, view.eventButton.Node);
        tips.Add(ETooltipType.BoardGame, view.boardGameButton.Node);
        tips.Add(ETooltipType.DailyMissions, view.personalDailyMissionsButton.Node);
        tips.Add(ETooltipType.Friends, view.friendsView.Node);
        tips.Add(ETooltipType.Inventory, view.inventoryView.Node);
        tips.Add(ETooltipType.Clans, view.clansView.Node);
        tips.Add(ETooltipType.Teams, view.teamsView.Node);
        tips.Add(ETooltipType.Collections, view.collectionsView.Node);
        tips.Add(ETooltipType.MiniGames, view.minigamesView.Node);
        tips.Add(ETooltipType.LeaveRoom, view.roomView.Node);
        tips.Add(ETooltipType.Sounds, view.soundView.Node);
        tips.Add(ETooltipType.FullScreen, view.fullScreenView.Node);
        return tips;
    }

    [ViewSample("Header_windows")]
    static void Sample(Node node)
    {
        var view = node.Get<HeaderViewWeb>()!;
        view.playerInfoView.avatar.PlayerName = "Marlene";
        view.playerInfoView.avatarFrame.SetMembershipFrame(Membership.Membership.Vip);
        (view.experienceBarView.level.Level, view.experienceBarView.level.Bar.Value, view.experienceBarView.level.Bar.Text) =
            (24, .62f, "62 %");
        view.coinsView.SetCoins(482_500_000);
        view.cardsView.cardsText.Text = "x 12";
        view.coinsView.ActivateTimePromotionSale(93_600_000);
        view.fullScreenView.fullOut.Node.Active = false;
        view.friendsView.notification.ShowFriends(online: 5, requests: 0);
        view.clansView.SetLockState(true);
        view.teamsView.UpdateUnclaimedRewardCountBadge(1);
        var menu = Env.GetPrefab<SoundSettingsMenuView>(SoundSettingsMenuView.Template, node.Parent)!;
        menu.SetSliderValue(.7f, fireEvent: false);
    }
}
