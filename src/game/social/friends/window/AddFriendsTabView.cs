using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

/// <summary>Finds players by the beginning of their names.</summary>
public class AddFriendsTabView : SearchTabsBaseView
{
    const int MIN_SEARCH_CHAR = 3;

    readonly List<AddFriendsModel> _itemModels = [];
    EmptyTab _voidContainer = null!, _incompleteContainer = null!, _noFoundContainer = null!;
    AddFriendsTabListController _listController = null!;
    string _searchMask = "";
    FriendsInformation _information = null!;
    FriendsConfig _config = null!;
    ICurrentUserManager _currentUser = null!;
    PlayerFactory _playerFactory = null!;

    public static AddFriendsTabView Build(Node on)
    {
        var tab = on.Add<AddFriendsTabView>();
        tab.BuildSearch("Find a player", 774);
        var list = Kit.Group(on, "Found").Inside(14, 68, 10, 10);
        tab._listController = list.Add<AddFriendsTabListController>();
        tab._listController.ScrollRect = Kit.ScrollWindow<ScrollView>(list);
        (tab._listController.Spacing, tab._listController.Padding) = (6, new(0, 0, 2, 4));
        tab._voidContainer = EmptyTab.Build(on, "puffin-cheer", "Empty");
        tab._incompleteContainer = EmptyTab.Build(on, "puffin", "More letters");
        tab._noFoundContainer = EmptyTab.Build(on, "puffin", "Nobody");
        tab.BuildLoading(list);
        return tab;
    }

    public void Init(FriendsInformation friends, FriendsConfig friendsConfig, ICurrentUserManager user, PlayerFactory players)
    {
        _information = friends;
        _config = friendsConfig;
        _currentUser = user;
        _playerFactory = players;
        friends.Friends.SuggestedFriends += DrawSuggestedFriends;
        friends.Friends.SearchFailed += OnSearchFailed;
        Search.Placeholder.Text = Text("LB_FRIENDS_DIALOG_ADD_FRIEND_LIST_SEARCH_BOX_PLACEHOLDER_TEXT");
        var invite = _config.EnableFriendsDialogInviteButton
            ? $"{Text("LB_FRIENDS_DIALOG_ADD_FRIEND_LIST_EMPTY_OR_TEXT")} {Text("LB_FRIENDS_DIALOG_ADD_FRIEND_LIST_EMPTY_EMPTY_BOTTOM_TEXT")}"
            : "";
        _voidContainer.Say(Text("LB_FRIENDS_DIALOG_ADD_FRIEND_LIST_EMPTY_TOP_TEXT"), invite);
        _incompleteContainer.Say(Text("LB_FRIENDS_DIALOG_ADD_FRIEND_LIST_SEARCH_TEXT").Replace("<count>", $"{MIN_SEARCH_CHAR}"), "");
        _listController.SetManagers(friends, AddFriendsItemView.Template);
        UpdateContent();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_information == null) return;
        _information.Friends.SuggestedFriends -= DrawSuggestedFriends;
        _information.Friends.SearchFailed -= OnSearchFailed;
    }

    protected override (int One, int Two, int Three) SearchDelays
        => (_config.SearchDelayMillisecondsOne, _config.SearchDelayMillisecondsTwo, _config.SearchDelayMillisecondsThree);

    protected override void OnSearch(string text)
    {
        _searchMask = text.Trim();
        SearchForPlayers();
        _listController.ScrollPosition = System.Numerics.Vector2.One;
    }

    /// <summary>Asks again: somebody found may be a friend by now.</summary>
    public void SearchForPlayers()
    {
        if (_searchMask.Length >= MIN_SEARCH_CHAR)
        {
            Loading = true;
            _information.Friends.SearchFriends(_searchMask);
        }
        else
        {
            _itemModels.Clear();
            UpdateContent();
        }
    }

    void DrawSuggestedFriends(List<SearchFriendsResponse.SearchFriendsDTO> found)
    {
        // The player has given up the search meanwhile.
        if (_searchMask.Length < MIN_SEARCH_CHAR) return;
        var known = _itemModels.ToDictionary(m => m.Player.Id);
        _itemModels.Clear();
        if (found.Exists(u => _information.Friends.IsOutgoingFriendInvite(u.id)))
            _noFoundContainer.Say(Text("LB_FRIENDS_DIALOG_REQUEST_ON_ITS_WAY_TEXT"), Text("LB_FRIENDS_DIALOG_REQUEST_ON_ITS_WAY_HINT"));
        else _noFoundContainer.Say(Text("LB_FRIENDS_DIALOG_NO_FRIENDS_FOUND_TEXT"), "");
        foreach (var user in found)
        {
            if (_currentUser.IsCurrentPlayer(user.id) || _information.Friends.IsOutgoingFriendInvite(user.id)) continue;
            var model = known.GetValueOrDefault(user.id)
                ?? new(_information.Friends.GetFriend(user.id) ?? _playerFactory.Create(user.id, user.name));
            model.Index = _itemModels.Count;
            _itemModels.Add(model);
        }
        UpdateContent();
    }

    void OnSearchFailed() => Loading = false;

    public void UpdateContent()
    {
        var (empty, letters) = (_itemModels.Count == 0, _searchMask.Length);
        _voidContainer.Node.Active = empty && letters == 0;
        _incompleteContainer.Node.Active = empty && letters is > 0 and < MIN_SEARCH_CHAR;
        _noFoundContainer.Node.Active = empty && letters >= MIN_SEARCH_CHAR;
        _listController.ScrollRect.Node.Active = !empty;
        _listController.Refill([.. _itemModels]);
        Loading = false;
    }

    public void OnShow()
    {
        ResetSearch();
        OnSearch("");
    }
}

public class AddFriendsModel(BasicPlayer player) : FriendsModelBase(player)
{
    public int Index { get; set; }
}

public class AddFriendsTabListController : PlayersListController<AddFriendsModel, AddFriendsItemView>
{
    protected override void Show(AddFriendsItemView row)
    {
        var player = row.Model.Player;
        Information.Show(row, player);
        if (Information.Friends.IsFriend(player.Id)) row.SetYourFriendButton();
        else row.SetAddFriendButton();
    }

    protected override void OnItemBecomeVisible(AddFriendsItemView row)
    {
        base.OnItemBecomeVisible(row);
        row.SendFriendInvite += OnSendFriendInvite;
    }

    protected override void OnItemBecomeInvisible(AddFriendsItemView row)
    {
        base.OnItemBecomeInvisible(row);
        row.SendFriendInvite -= OnSendFriendInvite;
    }

    void OnSendFriendInvite(int id) => Information.Friends.AddFriend(id);
}

public class AddFriendsItemView : PlayerItemView<AddFriendsModel, AddFriendsItemView>
{
    public const string Template = "friends/Items/AddFriendsItem";
    const float Width = 757, Height = 74;

    Still _ground = null!;
    Node _addFriendContainer = null!, _yourFriendContainer = null!;

    public event Action<int>? SendFriendInvite;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("AddFriendsItem") { SizeDelta = new(Width, Height) };
        var row = node.Add<AddFriendsItemView>();
        row._ground = Kit.Piece(node, "Ground", static (_, _) => { });
        row.BuildPlayer(node, Height, 56, 240);
        row._addFriendContainer = Kit.Group(node, "Add");
        Kit.Button(row._addFriendContainer, "", ButtonHue.Green, () => row.SendFriendInvite?.Invoke(row.Model.Player.Id), size: 18,
            name: "Add friend").At(Width - 214, 12, 200, 51).Caption().Localize("LB_FRIENDS_DIALOG_ADD_FRIEND_LIST_ADD_FRIEND_BUTTON_TEXT");
        row._yourFriendContainer = Kit.Group(node, "Friend");
        Kit.Caption(row._yourFriendContainer, "check", "", Fonts.Strong, Hue.Hex(0x0B6E2E), Align.Center, 32, 6)
            .At(Width - 224, 12, 210, 51)
            .Localize("LB_FRIENDS_DIALOG_ADD_FRIEND_LIST_YOUR_FRIEND_BUTTON_TEXT");
        return node;
    }

    public void SetAddFriendButton() => Dress(isFriend: false);
    public void SetYourFriendButton() => Dress(isFriend: true);

    void Dress(bool isFriend)
    {
        (_addFriendContainer.Active, _yourFriendContainer.Active) = (!isFriend, isFriend);
        _ground.Row(Model.Index);
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var row = node.Get<AddFriendsItemView>()!;
        row.Init(new(new BasicPlayer(1, "Marco")));
        row.SetPlayerInfo(row.Avatar.PlayerName = "Marco");
        row.SetClanInfo(false, default);
        row.SetAddFriendButton();
    }
}
