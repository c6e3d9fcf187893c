using Orb.Common.CurrentUser;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;

namespace Orb.Bingo.Friends;

/// <summary>Who has asked the player, and whom he has asked.</summary>
public class RequestsTabView : Component
{
    readonly Dictionary<BasicPlayer, RequestsItemModel> _known = [];
    EmptyTab _voidPanel = null!;
    RequestsTabListController _listController = null!;
    RequestsItemModel _received = null!, _sent = null!;
    FriendsInformation _information = null!;

    /// <summary>This many wait for the player's answer.</summary>
    public int Received { get; private set; }

    public static RequestsTabView Build(Node on)
    {
        var tab = on.Add<RequestsTabView>();
        var list = Kit.Group(on, "Requests").Inside(14, 8, 10, 10);
        tab._listController = list.Add<RequestsTabListController>();
        tab._listController.ScrollRect = Kit.ScrollWindow<ScrollView>(list);
        (tab._listController.Spacing, tab._listController.Padding) = (6, new(0, 0, 4, 4));
        tab._voidPanel = EmptyTab.Build(on, "puffin", "Empty");
        return tab;
    }

    public void Init(FriendsInformation friends)
    {
        _information = friends;
        _voidPanel.Say(Text("LB_FRIENDS_DIALOG_REQUEST_RECEIVED_LIST_EMPTY_TOP_TEXT"),
            Text("LB_FRIENDS_DIALOG_REQUEST_RECEIVED_LIST_EMPTY_BOTTOM_TEXT"));
        (_received, _sent) = (new(Text("LB_FRIENDS_DIALOG_REQUEST_RECEIVED_LIST_SECTION_TITLE_TEXT")),
            new(Text("LB_FRIENDS_DIALOG_REQUEST_SENT_LIST_SECTION_TITLE_TEXT")));
        _listController.SetManagers(friends, RequestsItemView.Template);
    }

    public void SetFriends(IReadOnlyCollection<BasicPlayer> players)
    {
        var friends = _information.Friends;
        var rows = new List<RequestsItemModel>();
        Add(_received, players.Where(p => friends.IsIncomingFriendInvite(p.Id)));
        Received = rows.Count(r => r.Player != null);
        Add(_sent, players.Where(p => friends.IsOutgoingFriendInvite(p.Id)));
        _voidPanel.Node.Active = rows.Count == 0;
        _listController.ScrollRect.Node.Active = rows.Count > 0;
        _listController.Refill(rows);
        _known.Clear();
        foreach (var row in rows)
            if (row.Player is { } player)
                _known[player] = row;

        void Add(RequestsItemModel title, IEnumerable<BasicPlayer> section)
        {
            var index = 0;
            foreach (var player in _information.InOrder(section))
            {
                if (index == 0) rows.Add(title);
                var row = _known.GetValueOrDefault(player) ?? new(player);
                row.Index = index++;
                rows.Add(row);
            }
        }
    }

    public void OnShow() => _listController.ScrollPosition = System.Numerics.Vector2.One;
}

/// <summary>A player, or the title of a section.</summary>
public class RequestsItemModel
{
    public enum RequestType { Text = 0, Player = 1 }

    public RequestsItemModel(BasicPlayer player) => (Player, ItemType) = (player, RequestType.Player);
    public RequestsItemModel(string label) => Label = label;

    public BasicPlayer? Player { get; }
    public RequestType ItemType { get; }
    public string Label { get; } = "";

    /// <summary>Rows of a section alternate.</summary>
    public int Index { get; set; }
}

public class RequestsTabListController : PlayersListController<RequestsItemModel, RequestsItemView>
{
    protected override void Show(RequestsItemView row)
    {
        if (row.Model.Player is not { } player)
        {
            row.SetLabel(row.Model.Label);
            return;
        }
        Information.Show(row, player);
        if (Information.Friends.IsIncomingFriendInvite(player.Id)) row.SettingIncomingFriendInvite();
        else if (Information.Friends.IsOutgoingFriendInvite(player.Id)) row.SettingOutgoingFriendInvite();
    }

    protected override void OnItemBecomeVisible(RequestsItemView row)
    {
        base.OnItemBecomeVisible(row);
        row.AcceptFriendInvite += Accept;
        row.DeclineFriendInvite += Decline;
        row.CancelFriendInvite += Cancel;
    }

    protected override void OnItemBecomeInvisible(RequestsItemView row)
    {
        base.OnItemBecomeInvisible(row);
        row.AcceptFriendInvite -= Accept;
        row.DeclineFriendInvite -= Decline;
        row.CancelFriendInvite -= Cancel;
    }

    void Accept(int id) => Information.Friends.AcceptDeclineFriendRequest(id, true);
    void Decline(int id) => Information.Friends.AcceptDeclineFriendRequest(id, false);
    void Cancel(int id) => Information.Friends.CancelOutgoingFriendInvite(id);
}

public class RequestsItemView : PlayerItemView<RequestsItemModel, RequestsItemView>
{
    public const string Template = "friends/Items/RequestsItem";
    const float Width = 757, Height = 80, TitleHeight = 30;

    Node _textContainer = null!, _friendsContainer = null!, _acceptContainer = null!, _sentContainer = null!, _line = null!;
    Still _ground = null!;
    Label _tileLabel = null!;

    public event Action<int>? AcceptFriendInvite, DeclineFriendInvite, CancelFriendInvite;

    [ViewTemplate(Template)]
    static Node Build()
    {
        var node = new Node("RequestsItem") { SizeDelta = new(Width, Height) };
        var row = node.Add<RequestsItemView>();
        row._textContainer = Kit.Group(node, "Section");
        row._tileLabel = Kit.Text(row._textContainer, "", Fonts.Strong, Hue.InkSoft, Align.Left, "Title").Inside(4);
        row._line = Kit.Piece(row._textContainer, "Line", static (c, r) => c.Round(r, 0, Hue.Paper300), 0, "section line").Node;

        row._friendsContainer = Kit.Group(node, "Player");
        row._ground = Kit.Piece(row._friendsContainer, "Ground", static (_, _) => { });
        row.BuildPlayer(row._friendsContainer, Height, 58, 250);
        row._acceptContainer = Kit.Group(row._friendsContainer, "Received");
        Kit.Button(row._acceptContainer, "", ButtonHue.Green, () => row.AcceptFriendInvite?.Invoke(row.Id), name: "Accept")
            .At(Width - 232, 14, 156, 52).Caption().Localize("LB_FRIENDS_DIALOG_REQUEST_RECEIVED_LIST_ACCEPT_BUTTON_TEXT");
        Kit.IconButton(row._acceptContainer, "close", ButtonHue.Red, () => row.DeclineFriendInvite?.Invoke(row.Id),
            fill: .56f, name: "Decline")
            .Centred(Width - 38, 40, 52);
        row._sentContainer = Kit.Group(row._friendsContainer, "Sent");
        Kit.Caption(row._sentContainer, "clock", "", Fonts.Strong, Hue.InkSoft, Align.Right, 29, 7).At(Width - 250, 14, 176, 52)
            .Localize("LB_FRIENDS_DIALOG_REQUEST_SENT_LIST_SENT_BUTTON_TEXT");
        Kit.IconButton(row._sentContainer, "close", ButtonHue.Gray, () => row.CancelFriendInvite?.Invoke(row.Id),
            fill: .56f, name: "Cancel")
            .Centred(Width - 38, 40, 52);
        return node;
    }

    int Id => Model.Player!.Id;

    protected override void OnInit(RequestsItemModel model)
    {
        var isPlayer = model.ItemType == RequestsItemModel.RequestType.Player;
        (_textContainer.Active, _friendsContainer.Active) = (!isPlayer, isPlayer);
        _acceptContainer.Active = _sentContainer.Active = false;
        Node.Height = isPlayer ? Height : TitleHeight;
    }

    public void SetLabel(string text)
    {
        _tileLabel.Text = text;
        var start = Kit.Measure(text, Fonts.Strong) + 14;
        _line.At(start, TitleHeight / 2, Width - start, 1.5f);
    }

    public void SettingIncomingFriendInvite() => Dress(incoming: true);
    public void SettingOutgoingFriendInvite() => Dress(incoming: false);

    void Dress(bool incoming)
    {
        (_acceptContainer.Active, _sentContainer.Active) = (incoming, !incoming);
        _ground.Row(Model.Index);
    }

    [ViewSample(Template)]
    static void Sample(Node node)
    {
        var row = node.Get<RequestsItemView>()!;
        row.Init(new(new BasicPlayer(1, "Iris")));
        row.SetPlayerInfo(row.Avatar.PlayerName = "Iris");
        row.SetClanInfo(true, new(1, "The Tide Pool", 2));
        row.SettingIncomingFriendInvite();
    }
}
