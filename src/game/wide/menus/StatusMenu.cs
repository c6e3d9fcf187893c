using Orb.Bingo.CurrentUser.Status;
using Orb.Bingo.CurrentUser.StatusMessage;
using Orb.Bingo.Status;
using Orb.Common.Client.data.tracking;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;

namespace Orb.Common.Client.content.header.profilemenu;

/// <summary>How the player wants to be seen, chosen from a list.</summary>
public class StatusMenu
{
    readonly StatusMenuView view;
    readonly ProfileMenu profileMenu;
    readonly ICurrentUserStatusManager _currentUserStatusManager;
    readonly IStatusManager _statusManager;

    public StatusMenu(StatusMenuView view, ProfileMenu profileMenu, ICurrentUserStatusManager currentUserStatusManager,
        IStatusManager statusManager)
    {
        this.view = view;
        this.profileMenu = profileMenu;
        _currentUserStatusManager = currentUserStatusManager;
        _statusManager = statusManager;
        view.button.Clicked += togglePopup;
        Choice(view.online, Protocol.STATUS_FREE, statusFree);
        Choice(view.away, Protocol.STATUS_AWAY, statusAway);
        Choice(view.busy, Protocol.STATUS_BUSY, statusBusy);
        Choice(view.invisible, Protocol.STATUS_INVISIBLE, statusInvisible);
        hidePopup();
        currentUserStatusManager.CurrentUserPersonalStatusChanged += OnCurrentUserPersonalStatusChanged;
        OnCurrentUserPersonalStatusChanged(currentUserStatusManager.GetCurrentUserPersonalStatus());
    }

    void Choice(Button button, int status, Action chosen)
    {
        button.Node.GetInChildren<Label>(true)!.Text = _statusManager.GetStatusName(status);
        button.Clicked += chosen;
    }

    public void togglePopup()
    {
        var open = view.list.Active;
        profileMenu.hideSubmenu();
        view.list.Active = !open;
        Tracker.ButtonPressedBingo(TrackingButton.PROFILE_STATUS);
    }

    public void hidePopup() => view.list.Active = false;

    public void setStatus(int status)
    {
        hidePopup();
        _currentUserStatusManager.SetCurrentUserPersonalStatus(status);
    }

    public void statusFree() => Choose(Protocol.STATUS_FREE, TrackingButton.SET_STATUS_ONLINE);
    public void statusAway() => Choose(Protocol.STATUS_AWAY, TrackingButton.SET_STATUS_NOT_AVAILABLE);
    public void statusBusy() => Choose(Protocol.STATUS_BUSY, TrackingButton.SET_STATUS_BUSY);
    public void statusInvisible() => Choose(Protocol.STATUS_INVISIBLE, TrackingButton.SET_STATUS_INVISIBLE);

    void Choose(int status, TrackingButton button)
    {
        Tracker.ButtonPressedBingo(button);
        setStatus(status);
    }

    /// <summary>What counts is what the server has told everybody.</summary>
    public void OnCurrentUserPersonalStatusChanged(int status)
        => view.Show(_statusManager.GetStatusIcon(status), _statusManager.GetStatusName(status));
}

public class StatusMenuView : RectTransformPanel
{
    const float RowHeight = 38;

    static readonly Sprite[] signs =
        [Dot("online", 0x2BB257), Dot("away", 0xFFC031), Dot("busy", 0xC42A2A), Dot("invisible", 0x66808D)];

    public Button button = null!, online = null!, away = null!, busy = null!, invisible = null!;
    public Node list = null!;
    MultiImage icon = null!;
    Label text = null!;

    static Sprite Dot(string name, uint colour) => new(name, 20, 20, c => c.Disc(10, 10, 8, Hue.Hex(colour)));

    public static StatusMenuView Build(Node parent)
    {
        var view = new Node("StatusMenu", parent).Add<StatusMenuView>();
        view.button = Kit.Group(view.Node, "Status").Add<Button>();
        var ground = view.button.Node.Add<Still>();
        ground.HitTarget = true;
        view.button.LooksChanged += Light;
        Light(view.button);
        (view.icon, view.text) = Parts(view.button.Node, 40);

        view.list = Kit.Piece(view.Node, "list", static (c, r) => Controls.Choices(c, r), 26, "choices").At(0, 46, 192, RowHeight * 4 + 12)
            .Node;
        view.online = view.Row("online", 0);
        view.away = view.Row("away", 1);
        view.busy = view.Row("busy", 2);
        view.invisible = view.Row("invisible", 3);
        view.list.Active = false;
        return view;

        void Light(Selectable control)
        {
            var hover = control.State is ControlState.Hover or ControlState.Pressed or ControlState.Selected;
            ground.Show((c, r) => Controls.DropDown(c, r, false, hover, true), 14, ("drop-down", false, hover, true));
        }
    }

    Button Row(string sign, int index)
    {
        var row = MenuRow.Create(list, sign).At(6, 6 + index * RowHeight, 180, RowHeight);
        row.Node.Find("Line")!.Active = index > 0;
        Parts(row.Node, 6).Icon.SetSpriteName(sign);
        return row;
    }

    static (MultiImage Icon, Label Text) Parts(Node on, float right)
    {
        var icon = new Node("icons_status", on).Dock(0, .5f, 10, 0, 20, 20).Add<MultiImage>();
        icon.sprites = signs;
        return (icon, Kit.Text(on, "", Fonts.Strong, Hue.Ink, Align.Left).Inside(38, 0, right));
    }

    public void Show(string sign, string name)
    {
        icon.SetSpriteWithPartialName(sign);
        text.Text = name;
    }
}

/// <summary>Beside the field for the player's words about himself: they are kept when he leaves it, Escape takes them back.</summary>
public class StatusMessage : Component, IDeselect, IKeyInput
{
    const int Longest = 32;

    InputField peer = null!;

    static ICurrentUserStatusMessageManager Manager => Features.Service<ICurrentUserStatusMessageManager>();

    protected override void OnWake()
    {
        peer = Get<InputField>()!;
        peer.Limit = Longest;
        peer.Submitted = _ => Selection.Select(null);
    }

    public void OnKey(KeyEvent e)
    {
        if (e.Key != Key.Escape || e.Used) return;
        e.Used = true;
        peer.SetWithoutEvent(Manager.GetStatusMessage() ?? "");
        Selection.Select(null);
    }

    public void OnDeselect() => Manager.ChangeStatusMessage(peer.Text.Trim());
}
