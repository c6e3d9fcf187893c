using Orb.Common.Client.list.view;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using orbalt.client.list.view;

namespace Orb.Common.Client.content.header.buddies;

/// <summary>A row that is no player: a heading, or the line that unfolds what is below it.</summary>
public abstract class FriendTableRow : CachedScrollItemView
{
    protected FriendTable presenter = null!;

    protected static T Build<T>(string name, float height) where T : FriendTableRow, new()
    {
        var node = new Node(name) { Size = new(357, height) };
        node.Add<LayoutItem>().MinHeight = height;
        return node.Add<T>();
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        presenter = parent.GetPresenter<FriendTable>();
    }
}

/// <summary>Names a section; pressed, it unfolds it.</summary>
public abstract class HeaderView : FriendTableRow
{
    protected Label txt_title = null!;
    protected Button headerClickButton = null!;

    protected static T BuildHead<T>(string name, string title) where T : HeaderView, new()
    {
        var view = Build<T>(name, 42);
        view.headerClickButton = Kit.Group(view.Node, "Head").Inside(0, 2).Add<Button>();
        view.headerClickButton.Node.Add<Still>().HitTarget = true;
        view.headerClickButton.LooksChanged += Light;
        Light(view.headerClickButton);
        Kit.Piece(view.Node, "Arrow", static (c, r) =>
        {
            using var tip = Brush.Path("M3 5l6 6 6 -6");
            c.Outline(tip, 3.6f, Hue.Cream);
        }, 2, "menu head arrow").At(11, 14, 18, 16);
        view.txt_title = Kit.Text(view.Node, "", Fonts.Strong, Hue.Cream, Align.Left, "Title").Inside(36, 2, 160);
        view.txt_title.Localize(title);
        return view;
    }

    static void Light(Selectable control)
    {
        var lit = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
        control.Node.Get<Still>()!.Show((c, r) => Desktop.MenuHead(c, r, lit), 0, ("menu head", lit));
    }

    protected Label Count(float right) => Kit.Text(Node, "", Fonts.Label, Hue.SunLight, Align.Right, "Count").Inside(190, 2, right);
}

public class HeaderRequestsView : HeaderView
{
    Label counts = null!;

    [ViewTemplate(FriendTableView.Folder + "friends_title_requests_windows")]
    static Node Build()
    {
        var view = BuildHead<HeaderRequestsView>("friends_title_requests", "LB_BUDDY_REQUESTS");
        view.counts = view.Count(10);
        view.counts.Inside(130, 2, 10);
        return view.Node;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        headerClickButton.Clicked = presenter.ToggleRequests;
    }

    public override void UpdateInfo(object item)
    {
        counts.Text = $"{Of("LB_REQUESTS_IN", presenter.RequestsReceived)}, {Of("LB_REQUESTS_OUT", presenter.RequestsSent)}";

        static string Of(string key, int number) => Text(key, new KeyValuePair("num", $"{number}"));
    }
}

public class HeaderFriendsView : HeaderView
{
    Label txt_amount = null!;
    Button btn_friend_addfriend = null!, btn_removefriend = null!;

    [ViewTemplate(FriendTableView.Folder + "friends_title_friends_windows")]
    static Node Build()
    {
        var view = BuildHead<HeaderFriendsView>("friends_title_friends", "LB_BUDDIES");
        view.txt_amount = view.Count(84);
        view.btn_friend_addfriend = Kit.IconButton(view.Node, "plus", Kit.SmallGreen, name: "AddFriend");
        view.btn_friend_addfriend.Node.Dock(1, .5f, -42, -1, 32, 32);
        view.btn_removefriend = Kit.IconButton(view.Node, "edit", ButtonHue.DarkBlue, name: "EditFriends");
        view.btn_removefriend.Node.Dock(1, .5f, -5, -1, 32, 32);
        return view.Node;
    }

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        headerClickButton.Clicked = presenter.ToggleBuddies;
        btn_friend_addfriend.Clicked = presenter.AddBuddy;
        btn_removefriend.Clicked = () => presenter.IsEditable = !presenter.IsEditable;
    }

    public override void UpdateInfo(object item)
    {
        var all = presenter.BuddiesOnline + presenter.BuddiesOffline;
        txt_amount.Text = $"{presenter.BuddiesOnline}/{all}";
        btn_removefriend.Node.Active = all > 0;
    }
}

public class HeaderOpponentsView : HeaderView
{
    [ViewTemplate(FriendTableView.Folder + "friends_title_lastplayed_windows")]
    static Node Build() => BuildHead<HeaderOpponentsView>("friends_title_lastplayed", "LB_LAST_PLAYED_WITH").Node;

    public override void Init(object item, CachedScrollListView parent)
    {
        base.Init(item, parent);
        headerClickButton.Clicked = presenter.ToggleOpponents;
    }
}

/// <summary>Unfolds a section, and folds it again.</summary>
public class ItemFoldingView : FriendTableRow
{
    static readonly SkiaSharp.SKColor tone = Hue.Hex(0x0F5E78);

    Button toggle = null!;
    Label text = null!;

    [ViewTemplate(FriendTableView.Folder + "btn_expand_windows")]
    static Node Build()
    {
        var view = Build<ItemFoldingView>("btn_expand", 30);
        view.toggle = view.Node.Add<Button>();
        view.Node.Add<HitArea>();
        view.text = Kit.Text(view.Node, "", Fonts.Label, tone);
        return view.Node;
    }

    public override void UpdateInfo(object item)
    {
        toggle.Clicked = item == presenter.FoldingBuddies ? presenter.ToggleBuddies :
            item == presenter.FoldingOpponents ? presenter.ToggleOpponents : presenter.ToggleRequests;
        text.Text = Text(presenter.IsExpanded(item) ? "LB_COLLAPSE" : "LB_EXPAND");
    }
}

public class ItemEmptyView : FriendTableRow
{
    [ViewTemplate(FriendTableView.Folder + "friends_item_empty_windows")]
    static Node Build()
    {
        var node = Build<ItemEmptyView>("friends_item_empty", 96).Node;
        Kit.Piece(node, "Ground", static (c, r) => c.Round(r, 12, Hue.Paper100), key: "empty friends");
        Kit.Text(node, "", Fonts.Heading, Hue.Ink, name: "Title").Inside(10, 12, 10, 58).Localize("LB_BUDDY_LIST_EMPTY_TITLE");
        Kit.Paragraph(node, "", Fonts.Body.At(15), Hue.InkSoft, Align.Center).Inside(14, 42, 14).Localize("LB_BUDDY_LIST_EMPTY_TEXT");
        return node;
    }
}
