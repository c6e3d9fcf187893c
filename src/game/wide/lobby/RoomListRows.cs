using System.Globalization;
using Orb.Bingo.Filter;
using Orb.Bingo.Lobby;
using Orb.Common.Client.list.view;
using Orb.Common.Util;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using RoomState = Orb.Common.Room.RoomState;

namespace Orb.Bingo.RoomList.Web;

/// <summary>One room, and the one of three buttons that says whether it can be entered.</summary>
public class RoomListItemRowView : RoomListItemView
{
    internal const string Template = "item_roomlist_row";
    const float Height = 42, Status = 254, StatusWidth = 60;

    Still stateBackground = null!;
    Node globalIcon = null!;
    Label nameLabel = null!, statusLabel = null!;
    Caption buddies = null!, players = null!;
    Button greenButton = null!, blueButton = null!, orangeButton = null!;

    [Inject] readonly BingoFilterByRoomVipSvipOnly _members = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var view = Build<RoomListItemRowView>("item_roomlist_row", Height, out var body);
        view.stateBackground = Kit.Piece(body, "State", static (_, _) => { }).Inside(6, 1.5f, 6, 1.5f);
        view.globalIcon = Kit.Icon(body, "globe", name: "Global").Centred(28, Height / 2, 23).Node;
        view.nameLabel = Kit.Text(body, "", Fonts.Strong, Hue.Ink, Align.Left, "Name");
        view.statusLabel = Kit.Text(body, "", Fonts.Label, Hue.InkSoft, Align.Right, "Status");
        view.statusLabel.Node.Dock(1, .5f, -Status, 0, StatusWidth, 30);
        view.buddies = Count(body, "friends", 186);
        view.players = Count(body, "players", 118);
        view.greenButton = Way("Play", Kit.SmallGreen);
        view.blueButton = Way("Maintenance", ButtonHue.Blue);
        view.orangeButton = Way("Vip", ButtonHue.Orange);
        return view.Node;

        Button Way(string name, ButtonHue hue)
        {
            var button = Kit.Button(body, "", hue, size: 16, name: name);
            button.Node.Dock(1, .5f, -10, 0, 100, 37);
            button.Caption().Inside(6, 0, 6);
            return button;
        }
    }

    internal static Caption Count(Node body, string icon, float right)
    {
        var count = Kit.Caption(body, icon, "", Fonts.Label, Hue.Ink, Align.Left, 25, 5, icon);
        count.Node.Dock(1, .5f, -right, 0, 64, 30);
        return count;
    }

    public override void Init(object item, CachedScrollListView list)
    {
        base.Init(item, list);
        foreach (var button in (Button[])[greenButton, blueButton, orangeButton]) button.Clicked = () => presenter.JoinRoom(roomWrapper!);
    }

    protected override void UpdateGround(HutTheme theme, bool closed)
        => ground.Show((c, r) => RoomBlock.Middle(c, r, theme, closed), RoomBlock.Overlap, ("room block row", theme.Roof, closed));

    protected override void LoadTheme(AssetBundleThemeLobby themes, Action<Sprite?> callback, string theme)
        => themes.LoadRowRoom(callback, theme);

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        var row = roomWrapper!;
        globalIcon.Active = row.IsGlobal(presenter.GetLang());
        nameLabel.Text = row.GetName() ?? "";
        var state = _roomsManager.GetRoomState(row.GetRoom());
        // Beside the lobby's rows the button says enough.
        Say(parent.IsMixed && state is (RoomState.Full or RoomState.SvipOnly) ? Text("LB_ROOM_STAGE_FULL") : "");
        var friends = row.GetBuddiesCount();
        buddies.Node.Active = friends > 0;
        buddies.Text = friends.ToString(CultureInfo.InvariantCulture);
        players.Text = row.GetPlayersCount().ToString(CultureInfo.InvariantCulture);
        SetRoomState(state == RoomState.Play && !_members.Validate(row.GetRoom()) ? RoomState.SvipOnly : state, row.CanEnter());
        ShowState(row.IsCurrentRoom(), row.IsHighlighting);
    }

    /// <param name="status">Takes its room from the name.</param>
    void Say(string status)
    {
        statusLabel.Text = status;
        nameLabel.Inside(globalIcon.Active ? 44 : 18, 0, status == "" ? Status : Status + StatusWidth + 6);
    }

    void ShowState(bool here, bool tinted)
    {
        stateBackground.Node.Active = here || tinted;
        if (here || tinted) stateBackground.Row(0, own: here);
    }

    void SetRoomState(RoomState state, bool canEnter)
    {
        if (state == RoomState.None) return;
        var (shown, text) = state switch
        {
            RoomState.Maintenance => (blueButton, "LB_ROOM_STAGE_MAINTENANCE"),
            RoomState.SvipOnly => (orangeButton, "LB_ROOM_STAGE_VIP_ONLY"),
            RoomState.Invisible => (greenButton, "LB_ROOM_STAGE_INVISIBLE"),
            _ => (greenButton, "LB_PLAY"),
        };
        foreach (var button in (Button[])[greenButton, blueButton, orangeButton]) button.Node.Active = button == shown;
        shown.SetText(Text(text));
        var welcome = canEnter || state == RoomState.SvipOnly;
        // Whoever may not play in an open room is told why when he tries.
        shown.Interactable = welcome || state is RoomState.Play or RoomState.Full;
        if (shown == greenButton) shown.Node.Get<ButtonLook>()!.Colour = welcome ? Kit.SmallGreen : ButtonHue.Gray;
    }

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        RoomListItemRowView Next(int i, string name, RoomState state, bool here = false)
        {
            var row = (i == 0 ? node : Templates.Build(Template, node.Parent!)!).At(20, 100 + i * Height, 560, Height)
                .Get<RoomListItemRowView>()!;
            row.UpdateGround(HutTheme.Mint, false);
            row.globalIcon.Active = i == 1;
            row.Say(i == 1 ? Text("LB_ROOM_STAGE_FULL") : "");
            (row.nameLabel.Text, row.buddies.Text, row.players.Text) = (name, "2", "184");
            row.SetRoomState(state, canEnter: i != 4);
            row.ShowState(here, i % 2 == 1);
            return row;
        }
        Next(0, "Sandcastle", RoomState.Play);
        Next(1, "Rock Pool", RoomState.SvipOnly);
        Next(2, "Bucket and Spade", RoomState.Maintenance);
        Next(3, "Sandbank", RoomState.Play, here: true);
        Next(4, "Gelato", RoomState.Invisible);
    }
}

/// <summary>The foot of a block that has more rooms than it shows.</summary>
public class RoomListItemFoldingView : RoomListItemView
{
    internal const string Template = "item_roomlist_folding";
    internal const float Gap = 10;

    Still moreArrow = null!;
    Label moreLabel = null!;
    Caption buddies = null!, players = null!;
    Button moreContainer = null!;

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var view = Build<RoomListItemFoldingView>("item_roomlist_folding", RoomBlock.Foot + Gap, out var body);
        var line = new Node("Unfold", body).Inside(6, 0, 6, Gap + 4);
        line.Add<HitArea>();
        view.moreContainer = line.Add<Button>();
        view.moreArrow = Kit.Piece(line, "Arrow", static (_, _) => { }).Centred(19, 15, 18);
        view.moreLabel = Kit.Text(line, "", Fonts.Label, Hue.Hex(0x0F5E78), Align.Left, "Label").Inside(36, 0, 200);
        view.buddies = RoomListItemRowView.Count(line, "friends", 180);
        view.players = RoomListItemRowView.Count(line, "players", 112);
        return view.Node;
    }

    public override void Init(object item, CachedScrollListView list)
    {
        base.Init(item, list);
        moreContainer.Clicked = () => Rooms.ExpandItem(roomWrapper!);
    }

    protected override void UpdateGround(HutTheme theme, bool closed) => ground.Show(
        (c, r) => RoomBlock.Bottom(c, r, RoomBlock.Foot, theme, closed), 24, ("room block foot", theme.Roof, closed));

    protected override void LoadTheme(AssetBundleThemeLobby themes, Action<Sprite?> callback, string theme)
        => themes.LoadBlockBottom(callback, theme);

    public override void UpdateInfo(object item)
    {
        base.UpdateInfo(item);
        Show(Rooms.IsExpanded(roomWrapper!), Rooms.GetRoomsInfo(roomWrapper!));
    }

    RoomListController Rooms => (RoomListController)presenter;

    void Show(bool expanded, (int Rooms, int Friends, int Players) hidden)
    {
        moreLabel.Text = expanded ? Text("LB_ROOM_LIST_COLLAPSE") : $"{Text("LB_ROOMLIST_MORE")} ({hidden.Rooms})";
        moreArrow.Show((c, r) => Desktop.Arrow(c, r.MidX, r.MidY, expanded, Hue.Hex(0x0F5E78)), 2, ("room fold", expanded));
        players.Node.Active = !expanded;
        buddies.Node.Active = !expanded && hidden.Friends > 0;
        (buddies.Text, players.Text) = ($"{hidden.Friends}", $"{hidden.Players}");
    }

    [ViewSample(Template + "_windows")]
    static void Sample(Node node)
    {
        node.At(20, 100, 560, RoomBlock.Foot + Gap);
        var view = node.Get<RoomListItemFoldingView>()!;
        view.UpdateGround(HutTheme.Mint, false);
        view.Show(false, (4, 2, 143));
    }
}

/// <summary>The foot of a block that shows all its rooms.</summary>
public class RoomListItemSmallFoldingView : RoomListItemView
{
    internal const string Template = "item_roomlist_folding_small";

    [ViewTemplate(Template + "_windows")]
    static Node Build() => Build<RoomListItemSmallFoldingView>("item_roomlist_folding_small",
        RoomBlock.SmallFoot + RoomListItemFoldingView.Gap, out _).Node;

    protected override void UpdateGround(HutTheme theme, bool closed) => ground.Show(
        (c, r) => RoomBlock.Bottom(c, r, RoomBlock.SmallFoot, theme, closed), 24, ("room block small foot", theme.Roof, closed));

    protected override void LoadTheme(AssetBundleThemeLobby themes, Action<Sprite?> callback, string theme)
        => themes.LoadBlockBottom(callback, theme);
}
