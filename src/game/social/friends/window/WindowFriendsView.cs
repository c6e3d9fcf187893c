using Orb.Common.Clan;
using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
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
        var pair = Kit.Group(stage, "Friends");
        Kit.Art(pair, "puffin-cheer").At(98, 286, 164, 211);
        var host = Kit.Art(pair, "puffin").At(-8, 276, 168, 224);
        host.Node.Scale = new(-1, 1);
        var sign = Kit.Sign(stage, "Sign").At(16, 18, StageWidth - 32, 48);
        view._bannerLabel = Kit.Text(sign, "", Fonts.Subtitle.At(23), new Ink(Hue.SunLight, Drop: 1.5f, DropColor: Hue.Sea950)).Inside(20, 0, 20);
        view._connectFaceBookButton = Kit.Button(stage, "", ButtonHue.Blue, () => view.OnConnectFB?.Invoke(), size: 17, name: "Connect")
            .At(18, 460, StageWidth - 36, 54);
        view._inviteFriendsButton = Kit.Button(stage, "", ButtonHue.Green, () => view.OnInviteFriends?.Invoke(), "mail", 19, "Invite")
            .At(18, 522, StageWidth - 36, 56);

        var tabs = Kit.Group(body, "Tabs").At(StageWidth + 14, -2, 802, 600);
        view._tabsController = TabsController.Build(tabs, "Friends", "Requests", "Add friends");
        view._friendsTab = FriendsTabView.Build(view._tabsController.Content(0));
        view._requestsTab = RequestsTabView.Build(view._tabsController.Content(1));
        view._addFriendsTab = AddFriendsTabView.Build(view._tabsController.Content(2));
        view._tabsController.Switch(0);
        return view.Node;
    }

    public void Init(FriendsInformation information, FriendsConfig friendsConfig, ClansConfig clansConfig, ICurrentUserManager currentUser,
        PlayerFactory playerFactory)
    {
        Look.Title = Text("LB_FRIENDS");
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
        _connectFaceBookButton.Node.Active = friendsConfig.EnableFriendsDialogFBConnectButton;
        _inviteFriendsButton.Caption().Text = Text("LB_FRIENDS_DIALOG_BUTTON_INVITE_TEXT");
        _inviteFriendsButton.Node.Active = friendsConfig.EnableFriendsDialogInviteButton;
    }

    public void ChangeState(WindowFriendsController.States state)
    {
        _tabsController.Switch((int)state);
        if (state == WindowFriendsController.States.AddFriends) _addFriendsTab.SearchForPlayers();
    }

    public void SetFriends(IReadOnlyCollection<BasicPlayer> players)
    {
        _friendsTab.SetFriends(players);
        _requestsTab.SetFriends(players);
    }

    /// <summary>Somebody found may have become a friend.</summary>
    public void SearchAgain() => _addFriendsTab.SearchForPlayers();

    protected override void OnShowBeginEvent()
    {
        _friendsTab.OnShow();
        _requestsTab.OnShow();
        _addFriendsTab.OnShow();
    }
}
