using Orb.Bingo.ContextMenu;
using Orb.Common.Clan;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Bingo.Friends;

/// <summary>The friends, those who are there first.</summary>
public class FriendsTabView : SearchTabsBaseView
{
    const float Gap = 10;

    readonly List<FriendsModelBase> _itemModels = [];
    Label _onlineStatusLabel = null!;
    Node _friendsOnline = null!;
    EmptyTab _voidContainer = null!, _noFoundContainer = null!;
    FriendsTabListController _listController = null!;
    string _searchMask = "";
    FriendsInformation _information = null!;
    ClansConfig _config = null!;

    /// <summary>The friend, his tile, and where the menu may stand.</summary>
    public event Action<BasicPlayer, Node, Node>? ShowContextMenu;

    public static FriendsTabView Build(Node on)
    {
        var tab = on.Add<FriendsTabView>();
        tab.BuildSearch("Find a friend", 660);
        tab._friendsOnline = Kit.Piece(on, "Online", static (c, r) =>
        {
            c.Round(r, 12, Hue.Sea700, Hue.Sea900);
            c.Disc(r.Left + 22, r.MidY, 8, Hue.Paper0);
            c.Disc(r.Left + 22, r.MidY, 6, Friendship.Present);
        }, 0, "friends online").Node.Dock(1, 1, -14, -14, 102, 44);
        tab._onlineStatusLabel = Kit.Text(tab._friendsOnline, "", Fonts.Strong, Hue.Cream, name: "Count").Inside(34, 0, 6);

        var list = Kit.Group(on, "Friends").Inside(14, 68, 10, 10);
        tab._listController = list.Add<FriendsTabListController>();
        tab._listController.ScrollRect = Kit.ScrollWindow<ScrollView>(list);
        (tab._listController.Columns, tab._listController.Spacing, tab._listController.Padding) = (2, Gap, new(0, 0, 2, 8));
        tab._voidContainer = EmptyTab.Build(on, "puffin-cheer", "Empty");
        tab._noFoundContainer = EmptyTab.Build(on, "puffin", "Nobody");
        tab.BuildLoading(list);
        return tab;
    }

    public void Init(FriendsInformation friends, ClansConfig clansConfig)
    {
        (_information, _config) = (friends, clansConfig);
        Search.Placeholder.Text = Text("LB_FRIENDS_DIALOG_FRIEND_LIST_SEARCH_BOX_PLACEHOLDER_TEXT");
        _voidContainer.Say(Text("LB_FRIENDS_DIALOG_FRIEND_LIST_EMPTY_TOP_TEXT"),
            Text("LB_FRIENDS_DIALOG_FRIEND_LIST_EMPTY_BOTTOM_TEXT"));
        _noFoundContainer.Say(Text("LB_FRIENDS_DIALOG_NO_FRIENDS_FOUND_TEXT"), "");
        _listController.SetManagers(friends, FriendsItemView.Template);
        _listController.FriendItemClicked += (player, tile) => ShowContextMenu?.Invoke(player, tile, Node);
    }

    /// <summary>All but those whose requests are still open.</summary>
    public void SetFriends(IEnumerable<BasicPlayer> players)
    {
        var known = _itemModels.ToDictionary(m => m.Player);
        _itemModels.Clear();
        foreach (var player in _information.InOrder(players.Where(p => !_information.Friends.IsIncomingFriendInvite(p.Id)
            && !_information.Friends.IsOutgoingFriendInvite(p.Id))))
            _itemModels.Add(known.GetValueOrDefault(player) ?? new(player));
        UpdateContent();
    }

    public void UpdateContent()
    {
        var shown = _itemModels.Where(m => m.Player.Name.StartsWith(_searchMask, StringComparison.InvariantCultureIgnoreCase)).ToList();
        _listController.Refill(shown);
        _onlineStatusLabel.Text = $"{shown.Count(m => _information.Online.IsOnline(m.Player.Id))}/{shown.Count}";
        var hasAny = _itemModels.Count > 0;
        _voidContainer.Node.Active = !hasAny;
        _noFoundContainer.Node.Active = hasAny && shown.Count == 0;
        _listController.ScrollRect.Node.Active = shown.Count > 0;
        Loading = false;
    }

    public void OnShow()
    {
        ResetSearch();
        OnSearch("");
    }

    protected override (int One, int Two, int Three) SearchDelays
        => (_config.SearchDelayMillisecondsOne, _config.SearchDelayMillisecondsTwo, _config.SearchDelayMillisecondsThree);

    protected override void OnSearch(string text)
    {
        _searchMask = text.Trim();
        UpdateContent();
        _listController.ScrollPosition = System.Numerics.Vector2.One;
    }
}

public class FriendsTabListController : PlayersListController<FriendsModelBase, FriendsItemView>
{
    public event Action<BasicPlayer, Node>? FriendItemClicked;

    protected override void Show(FriendsItemView row)
    {
        Information.Show(row, row.Model.Player);
        row.InitFriendsMode(Information.Online.IsOnline(row.Model.Player.Id));
    }

    protected override void OnItemBecomeVisible(FriendsItemView row)
    {
        base.OnItemBecomeVisible(row);
        row.Clicked += OnFriendItemClicked;
    }

    protected override void OnItemBecomeInvisible(FriendsItemView row)
    {
        base.OnItemBecomeInvisible(row);
        row.Clicked -= OnFriendItemClicked;
    }

    void OnFriendItemClicked(FriendsItemView row) => FriendItemClicked?.Invoke(row.Model.Player, row.Node);
}

public class FriendsItemView : PlayerItemView<FriendsModelBase, FriendsItemView>, IMenuTarget
{
    public const string Template = "friends/Items/FriendsItem";
    const float Width = 374, Height = 88;

    Still _tileImage = null!, _online = null!;
    bool _present, _chosen;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("FriendsItem") { SizeDelta = new(Width, Height) };
        var row = node.Add<FriendsItemView>();
        row._tileImage = Kit.Piece(node, "Tile", static (_, _) => { });
        row._tileImage.HitTarget = true;
        row.BuildPlayer(node, Height, 60, 10);
        row._online = Kit.Piece(node, "Presence", static (_, _) => { }).Centred(70, 68, 20);
        return node;
    }

    protected override void OnInit(FriendsModelBase model) => _chosen = false;

    public void InitFriendsMode(bool online)
    {
        _present = online;
        SetPresent(online);
        _online.Show((c, r) => Friendship.Dot(c, r.MidX, r.MidY, online), 0, ("friend dot", online));
        Dress();
    }

    public void MarkAsTarget(bool on)
    {
        _chosen = on;
        Dress();
    }

    void Dress()
    {
        var (online, open) = (_present, _chosen);
        _tileImage.Show((c, r) => Friendship.Tile(c, r, online, open), 10, ("friend tile", online, open));
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var row = node.Get<FriendsItemView>()!;
        row.SetPlayerInfo(row.Avatar.PlayerName = "Captain_Bo");
        row.SetClanInfo(true, new(1, "Harbour Lights", 0));
        row.InitFriendsMode(true);
    }
}
