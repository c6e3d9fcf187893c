using Orb.Bingo.AvatarFrame;
using Orb.Bingo.Collections;
using Orb.Common.AvatarSquare;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Bingo.Header;

public abstract class HeaderBaseView : RectTransformPanel
{
    public ExperienceBarView experienceBarView = null!;
    public CardsComponentViewBase cardsView = null!;
    public DailyMissionsComponentView personalDailyMissionsButton = null!;
    public InventoryComponentView inventoryView = null!;
    public TeamsComponentViewBase teamsView = null!;
    public LockableComponentView clansView = null!;
    public CollectionsButtonView collectionsView = null!;
    public FlyTargetsComponentView flyTargetView = null!;

    public abstract void Show();
    public abstract void Hide();

    // ---- pieces of the templates

    protected const float Pills = 33;

    /// <summary>What is hidden leaves no gap.</summary>
    protected static Node Row(Node bar, string name, bool left, float margin)
    {
        var row = new Node(name, bar).Stretch(left ? margin : 0, 3, left ? 0 : margin, 3);
        var layout = row.Add<RowLayout>();
        (layout.Spacing, layout.ChildAlignment) = (left ? 24 : 6, left ? Alignment.Left : Alignment.Right);
        return row;
    }

    protected static T Player<T>(Node bar) where T : PlayerInfoComponentViewBase, new()
    {
        var look = Kit.Avatar(bar, "").Centred(42, 35, 62);
        look.HitTarget = true;
        var view = look.Node.Add<T>();
        (view.avatar, view.avatarFrame) = (look.Node.Add<AvatarImageSquare>(), look.Node.Add<AvatarFrameView>());
        return view;
    }

    protected static void Grow(Selectable control) => control.Node.Scale = new(control.State == ControlState.Hover ? 1.06f : 1);

    /// <summary>A pill that is a button as a whole, with a plus that turns into the word of a sale.</summary>
    protected static (PillLook Pill, Button Whole, Button Sale) Pill(Node row, string icon, float width, string name)
    {
        var pill = Kit.Pill(row, icon, "", () => { }, name: name).At(0, 0, width, Pills);
        pill.Node.Add<HitArea>();
        var whole = pill.Node.Add<Button>();
        var sale = Kit.Button(pill.Node, "", ButtonHue.Orange, size: 14, name: "Sale");
        sale.Node.Dock(1, .5f, 12, 0, 60, 32);
        sale.Caption().Inside(4, 0, 4);
        sale.Node.Active = false;
        return (pill, whole, sale);
    }

    protected static CardsComponentViewBase Cards(Node row)
    {
        var (pill, whole, sale) = Pill(row, "ticket", 140, "Cards");
        var view = pill.Node.Add<CardsComponentViewBase>();
        view.root = pill.Node;
        view.cardsText = pill.Label;
        view.cardsButton = whole;
        view.buyButton = pill.More!;
        view.saleButton = sale;
        return view;
    }

    protected static (T View, Node Place) Way<T>(Node row, string icon, float size = 33) where T : CountingComponentView, new()
    {
        var button = Kit.HeaderIcon(row, icon, size: size, name: icon);
        var view = button.Node.Add<T>();
        (view.actionButton, view.notification) = (button, Kit.Badge(button.Node, dx: -6, dy: -30));
        Lock(view, button.Node);
        return (view, button.Node);
    }

    protected static (T View, Node Place) Lockable<T>(Node row, string icon) where T : LockableComponentView, new()
    {
        var button = Kit.HeaderIcon(row, icon, name: icon);
        var view = button.Node.Add<T>();
        view.actionButton = button;
        Lock(view, button.Node);
        return (view, button.Node);
    }

    static void Lock(LockableComponentView view, Node place)
    {
        view.icon = place.Find("Icon")!.Get<Picture>()!;
        view.lockerIcon = Kit.Icon(place, "lock", name: "Lock").Centred(39, 25, 22);
        view.lockerIcon.Enabled = false;
    }

    protected static CollectionsButtonView Collections(Node row)
    {
        var button = Kit.HeaderIcon(row, "collection", name: "collection");
        var view = button.Node.Add<CollectionsButtonView>();
        (view.showButton, view.highlightNotification, view.unclaimedNotification) =
            (button, Mark(button.Node), Kit.Badge(button.Node, "!", -6, -30).Node);
        view.unclaimedNotification.Active = false;
        return view;
    }

    /// <summary>Asks for attention without a number.</summary>
    protected static Node Mark(Node on)
    {
        var mark = Kit.Icon(on, "star", name: "Mark").Node.Dock(1, 1, 3, 3, 20, 20);
        mark.Active = false;
        return mark;
    }
}
