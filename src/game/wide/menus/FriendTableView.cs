using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.list.view;
using Orb.Common.CurrentUser;
using Orb.Game.Kit;

namespace Orb.Common.Client.content.header.buddies;

public class FriendTableView : CachedScrollListView
{
    internal const string Folder = "social/gameheader/menu_friends/";
    const string Template = Folder + "menu_friends";
    const float Width = 384, Height = 560, Tip = 194;

    FriendTable presenter = null!;

    public bool IsVisible { get; private set; }

    [ViewTemplate(Template + "_windows")]
    static Node Build()
    {
        var node = new Node("menu_friends").Dock(0, 1, 596, -66, Width, Height);
        Kit.Drop(node, Tip);
        var view = node.Add<FriendTableView>();
        view.scroll = Kit.ScrollWindow<ScrollView>(node).Inside(12, 10, 0, 10);
        (view.rowGap, view.fitByContentSize, view.scrollBarObject) = (3, true, view.scroll.VerticalBar!.Node);
        return node;
    }

    public static FriendTableView Create() => Env.GetPrefab<FriendTableView>(Template)!;

    public void SetPresenter(FriendTable presenter, Toggle button)
    {
        this.presenter = presenter;
        var outside = Node.Add<HideIfClickedOutside>();
        outside.SetExtraRect(button.Node);
        outside.OnClickedOutside += presenter.OnClickedOutside;
    }

    public override string GetItemPrefabPath(object item) => Folder + (
        item == presenter.EmptyBuddies ? "friends_item_empty" :
        item == presenter.HeaderBuddies ? "friends_title_friends" :
        item == presenter.HeaderOpponents ? "friends_title_lastplayed" :
        item == presenter.HeaderRequests ? "friends_title_requests" :
        item == presenter.FoldingBuddies || item == presenter.FoldingOpponents || item == presenter.FoldingRequests ? "btn_expand" :
        item == presenter.AllFriends ? "btn_allfriends" :
        presenter.GetItemInfo((BasicPlayer)item).type == FriendTable.ItemType.buddy ? "friends_item_online" : "friends_item_request");

    /// <summary>Below its button, at which the tip points.</summary>
    public void Show(Node button)
    {
        IsVisible = true;
        var pane = (ContentPaneWebView)Features.Pane.View!;
        pane.AddMenuPopup(this);
        var middle = Node.Parent!.ToLocal(button.ToWorld(button.Rect.Center)).X + ContentPaneWebView.Width / 2f;
        Node.AnchoredPosition = Node.AnchoredPosition with { X = Math.Clamp(middle - Tip, 8, ContentPaneWebView.Width - Width - 8) };
    }

    public void Hide()
    {
        IsVisible = false;
        Node.SetParent(Env.ParentlessRoot);
    }
}
