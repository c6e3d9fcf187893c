using Orb.Bingo.Friends.ActiveItems;
using Orb.Bingo.Friends.Clan;
using Orb.Bingo.Friends.Membership;
using Orb.Bingo.Friends.Online;
using Orb.Common.Clan;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

public class WindowFriendsView : WindowView<WindowFriendsModel>
{
    public const string Template = "Friends/FriendsDialog";
    const float StageWidth = 264;

    TabsController _tabsController = null!;
    FriendsTabView _friendsTab = null!;
    RequestsTabView _requestsTab = null!;
    AddFriendsTabView _addFriendsTab = null!;
    Label _bannerLabel = null!;
    Button _connectFaceBookButton = null!, _inviteFriendsButton = null!;
    BadgeLook _waiting = null!;

    /// <summary>The friend, his tile, and where the menu may stand.</summary>
    public event Action<BasicPlayer, Node, Node>? ShowContextMenu;
    public event Action? OnConnectFB, OnInviteFriends;
    public event Action<WindowFriendsController.States>? OnStateChanged;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var view = Build<WindowFriendsView>("", 1126, 684);
        var body = view.Look.Content;
        var stage = Kit.Outlook(body, "Banner").At(-2, 2, StageWidth, 594);
        var pair = Kit.Group(stage, "Friends").Inside(4, 4, 4, 4);
        pair.Add<ClipBox>();
        Kit.Art(pair, "puffin-cheer").At(94, 290, 164, 211);
        Kit.Art(pair, "puffin").At(-14, 280, 168, 224).Node.Scale = new(-1, 1);
        var sign = Kit.Sign(stage, "Sign").At(16, 18, StageWidth - 32, 48);
        view._bannerLabel = Kit.Text(sign, "", Fonts.Subtitle.At(23), new Ink(Hue.SunLight, Drop: 1.5f, DropColor: Hue.Sea950))
            .Inside(27, 0, 27);
        view._connectFaceBookButton = Kit.Button(stage, "", ButtonHue.Blue, () => view.OnConnectFB?.Invoke(), size: 17, name: "Connect")
            .At(18, 460, StageWidth - 36, 54);
        view._inviteFriendsButton = Kit.Button(stage, "", ButtonHue.Green, () => view.OnInviteFriends?.Invoke(), "mail", 19, "Invite")
            .At(18, 522, StageWidth - 36, 56);

        var tabs = Kit.Group(body, "Tabs").At(StageWidth + 14, -2, 802, 600);
        view._tabsController = TabsController.Build(tabs, "Friends", "Requests", "Add friends");
        view._waiting = Kit.Badge(view._tabsController.Tab(1), dx: -10, dy: -6);
        view._friendsTab = FriendsTabView.Build(view._tabsController.Content(0));
        view._requestsTab = RequestsTabView.Build(view._tabsController.Content(1));
        view._addFriendsTab = AddFriendsTabView.Build(view._tabsController.Content(2));
        view._tabsController.Switch(0);
        return view.Node;
    }

    public void Init(FriendsInformation information, FriendsConfig friendsConfig, ClansConfig clansConfig, ICurrentUserManager currentUser,
        PlayerFactory playerFactory)
    {
        Look.Title = Text("LB_BUDDIES");
        ReadOnlySpan<string> tabs =
        [
            "LB_FRIENDS_DIALOG_FRIENDS_TAB_TEXT", "LB_FRIENDS_DIALOG_REQUESTS_TAB_TEXT", "LB_FRIENDS_DIALOG_ADD_FRIENDS_TAB_TEXT"
        ];
        for (var i = 0; i < tabs.Length; i++)
        {
            var state = (WindowFriendsController.States)i;
            _tabsController.InitButton(i, Text(tabs[i]), () => OnStateChanged?.Invoke(state));
        }
        _friendsTab.Init(information, clansConfig);
        _friendsTab.ShowContextMenu += (player, tile, area) => ShowContextMenu?.Invoke(player, tile, area);
        _requestsTab.Init(information);
        _addFriendsTab.Init(information, friendsConfig, currentUser, playerFactory);

        _bannerLabel.Text = Text("LB_FRIENDS_DIALOG_DECORATION_IMAGE_TEXT");
        _connectFaceBookButton.Caption().Text = Text("LB_FRIENDS_DIALOG_FB_CONNECT_BUTTON_TEXT");
        _inviteFriendsButton.Caption().Text = Text("LB_FRIENDS_DIALOG_BUTTON_INVITE_TEXT");
        _inviteFriendsButton.Node.Active = friendsConfig.EnableFriendsDialogInviteButton;
    }

    public void OfferFacebook(bool offer) => _connectFaceBookButton.Node.Active = offer;

    public void ChangeState(WindowFriendsController.States state)
    {
        _tabsController.Switch((int)state);
        if (state == WindowFriendsController.States.AddFriends) _addFriendsTab.SearchForPlayers();
    }

    public void SetFriends(IReadOnlyCollection<BasicPlayer> players)
    {
        _friendsTab.SetFriends(players);
        _requestsTab.SetFriends(players);
        _waiting.Count = _requestsTab.Received;
    }

    /// <summary>Somebody found may have become a friend.</summary>
    public void SearchAgain() => _addFriendsTab.SearchForPlayers();

    protected override void OnShowBeginEvent()
    {
        _friendsTab.OnShow();
        _requestsTab.OnShow();
        _addFriendsTab.OnShow();
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var view = node.Get<WindowFriendsView>()!;
        var user = Inert.Of<ICurrentUserManager>();
        var bus = new MessageManager(Inert.Of<Orb.Framework.Network.Messages.LogFormatter.ILogFormatterResolver>());
        var friends = new FriendsManager(user, new(), bus, bus, new(user));
        var information = new FriendsInformation(friends, new FriendsOnlineManager(friends, bus), new FriendsMembershipManager(bus),
            Inert.Of<IFriendsActiveItemsManager>(), new FriendsClanManager(bus), new() { EnableOtherPlayerClanIcon = true });
        (string Name, bool Online, string? Icon, string? Clan)[] all =
        [
            ("Captain_Bo", true, "svip", "Harbour Lights"), ("Karin", true, "svip", "The Tide Pool"), ("Lena", true, "vip", null),
            ("Tessa", true, "vip", "Harbour Lights"), ("Hanna", true, null, null), ("Jonas", true, null, null),
            ("Emma", false, null, "Harbour Lights"), ("Tilda", false, null, null), ("Willem", false, null, "The Tide Pool"),
            ("Wim", false, null, "Old Anchors"), ("Bruno", false, null, null),
        ];
        IMessageSyncSender sender = bus;
        for (var i = 0; i < all.Length; i++)
        {
            var added = sender.GetMessage<SAddBuddySync>();
            (added.UserId, added.Name, added.Attributes) = (i + 1, all[i].Name, Protocol.BUDDY_AUTHORIZATION_GRANTED);
            sender.Send(added);
            var news = new SUpdateBuddy
            {
                buddyId = i + 1, onlineSince = all[i].Online ? 0 : -1, specIcon = all[i].Icon, vip = all[i].Icon != null,
                clanId = all[i].Clan == null ? -1 : 1, clanName = all[i].Clan, clanAvatarId = (sbyte)(i % 3),
            };
            Tell<FriendOnlineSync>(news);
            Tell<SUpdateFriendMembershipSync>(news);
            Tell<UpdateFriendClanSync>(news);
        }
        view.Init(information, new() { EnableFriendsDialogInviteButton = true }, new(), user, new(user));
        view.OfferFacebook(false);
        view.ChangeState(WindowFriendsController.States.Friends);
        view.SetFriends(friends.FriendList.getItems());

        void Tell<T>(SUpdateBuddy news) where T : IBuddyNewsSync
        {
            var message = sender.GetMessage<T>();
            message.Take(news);
            sender.Send(message);
        }
    }
}
