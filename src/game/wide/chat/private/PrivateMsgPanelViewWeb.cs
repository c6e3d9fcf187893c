using Orb.Bingo.Prizes;
using Orb.Common.Client.gui.ugui;
using Orb.Game.Kit;

namespace Orb.Common.Chat.Web;

/// <summary>
/// Six pictures of those with whom the player talks, and arrows to the others. Below them hangs the talk that he reads.
/// </summary>
public class PrivateMsgPanelViewWeb : RectTransformPanel, IPrivateMsgPanelView
{
    public const float StripHeight = 54;
    const int HOLDER_CAPACITY_MAX = 6;
    const float Side = 8, Arrow = 22, Pitch = 44, Size = 40;

    readonly List<PrivateChatButtonViewWeb> _buttonsMap = [];
    Button _left = null!, _right = null!;
    Node _holder = null!;
    PrivatePreviewWeb _preview = null!;
    [NotCopied] PrivateMsgPanel _presenter = null!;
    int _selectedIndex = -1, _selectedShift;

    public event Action<bool>? OnVisiblePrivateOverlay;

    /// <summary>The strip has come or gone.</summary>
    public event Action? OnStripChanged;

    public PrivateOverlayViewWeb PrivateOverlay { get; private set; } = null!;
    public bool HasTalks => _buttonsMap.Count > 0;

    /// <summary>Fills the chat's window above the input.</summary>
    public static PrivateMsgPanelViewWeb On(Node parent)
    {
        var node = new Node("PrivateTalks", parent).Stretch();
        var view = node.Add<PrivateMsgPanelViewWeb>();
        var strip = Kit.Strip(node).Node;
        (strip.AnchorMin, strip.AnchorMax, strip.Pivot, strip.AnchoredPosition, strip.SizeDelta) =
            (new(0, 1), new(1, 1), new(.5f, 1), new(0, -4), new(-2 * Side, StripHeight - 6));
        view._holder = Kit.Group(strip, "Players");
        view._left = Turn("back", -1, 1);
        view._right = Turn("next", 1, 287);
        view.PrivateOverlay = PrivateOverlayViewWeb.On(node);
        view._preview = PrivatePreviewWeb.On(node, view.Place);
        view.UpdateVisible();
        return view;

        Button Turn(string icon, int direction, float x) => Kit
            .IconButton(strip, icon, clicked: () => view.OnScreenChanged(direction), name: icon).At(x, 9, Arrow - 2, 30);
    }

    public void Init(PrivateMsgPanel presenter)
    {
        _presenter = presenter;
        PrivateOverlay.Init(presenter);
    }

    /// <summary>The middle of a talk's picture, from the left edge of the column; null while it is out of sight.</summary>
    float? Place(ChannelPrivate channel)
        => Centre(_presenter.Channels.IndexOf(channel));

    float? Centre(int index) => index - _selectedShift is >= 0 and < HOLDER_CAPACITY_MAX and var place
        ? Side + Arrow + Pitch * place + Pitch / 2
        : null;

    // ---- the strip

    public void SetButton(ChannelPrivate channel)
    {
        _buttonsMap.Add(PrivateChatButtonViewWeb.Create(_holder, channel, _presenter));
        // The new one is in sight.
        _selectedShift = Math.Max(_selectedShift, _buttonsMap.Count - HOLDER_CAPACITY_MAX);
        UpdateVisible();
    }

    public void Close(int index)
    {
        _buttonsMap[index].Node.Destroy();
        _buttonsMap.RemoveAt(index);
        UpdateVisible();
    }

    public void Clear()
    {
        foreach (var button in _buttonsMap) button.Node.Destroy();
        _buttonsMap.Clear();
        _preview.Clear();
        SetSelected(-1);
    }

    /// <summary>The talk that is read stays open when its picture leaves the strip.</summary>
    void OnScreenChanged(int direction)
    {
        _selectedShift += direction;
        UpdateVisible();
    }

    void UpdateVisible()
    {
        _selectedShift = Math.Clamp(_selectedShift, 0, Math.Max(0, _buttonsMap.Count - HOLDER_CAPACITY_MAX));
        Node.Active = HasTalks;
        _left.Node.Active = _selectedShift > 0;
        _right.Node.Active = _buttonsMap.Count - _selectedShift > HOLDER_CAPACITY_MAX;
        for (var i = 0; i < _buttonsMap.Count; i++)
        {
            var centre = Centre(i);
            _buttonsMap[i].Node.Active = centre != null;
            if (centre is { } x) _buttonsMap[i].Node.At(x - Side - Size / 2, 4, Size, Size);
        }
        PrivateOverlay.UpdateArrow(Centre(_selectedIndex));
        OnStripChanged?.Invoke();
    }

    // ---- the talk that is read

    public void SetSelected(int index)
    {
        _selectedIndex = index;
        for (var i = 0; i < _buttonsMap.Count; i++) _buttonsMap[i].SetSelected(i == index);
        if (index >= 0) _selectedShift = Math.Clamp(_selectedShift, index - HOLDER_CAPACITY_MAX + 1, index);
        PrivateOverlay.Node.Active = index >= 0;
        if (index >= 0) _preview.Forget(_presenter.Channels[index]);
        UpdateVisible();
        OnVisiblePrivateOverlay?.Invoke(index >= 0);
    }

    public void SetTextPane(string name, TextPane? pane) => PrivateOverlay.SetTextPane(name, pane);

    public void ShowPreview(int index, string playerName, string message)
    {
        if (index < 0 || index >= _buttonsMap.Count) return;
        _buttonsMap[index].SetHighlight(true);
        _preview.Show(_presenter.Channels[index], playerName, message);
    }
}

/// <summary>The picture of one with whom the player talks. It shines while a line waits there.</summary>
public class PrivateChatButtonViewWeb : Component
{
    Still glow = null!;
    bool selected, highlight;

    public static PrivateChatButtonViewWeb Create(Node parent, ChannelPrivate channel, PrivateMsgPanel panel)
    {
        var node = new Node("Talk_" + channel.Name, parent);
        var view = node.Add<PrivateChatButtonViewWeb>();
        view.glow = Kit.Piece(node, "Glow", static (_, _) => { });
        view.glow.HitTarget = true;
        Kit.Avatar(node, "", shadow: false, name: "Picture").Inside(4, 4, 4, 4).Show(channel.Name);
        node.Add<Button>().Clicked = () =>
        {
            var index = panel.Channels.IndexOf(channel);
            panel.SetChannelActive(channel, true);
            panel.Select(index, panel.Selected != index);
        };
        var end = Kit.Piece(node, "End", static (c, r) =>
        {
            c.Disc(r.MidX, r.MidY, 9, Hue.Paper0);
            c.Disc(r.MidX, r.MidY, 7.5f, Hue.Danger);
        }, 0, "end of a talk");
        end.HitTarget = true;
        Kit.Icon(end.Node, "close").Inside(4, 4, 4, 4);
        end.Node.Dock(1, 1, 4, 4, 18, 18).Add<Button>().Clicked = () => panel.Close(panel.Channels.IndexOf(channel));
        return view;
    }

    public void SetSelected(bool on)
    {
        selected = on;
        if (on) highlight = false;
        Light();
    }

    public void SetHighlight(bool on)
    {
        highlight = on;
        Light();
    }

    void Light()
    {
        var (open, waits) = (selected, highlight);
        glow.Show((c, r) =>
        {
            if (open) Orb.Game.Kit.Recipes.Chat.Chosen(c, r);
            else if (waits) c.Round(r, 13, Hue.CoralLight, Hue.Coral);
        }, 12, ("private talk", open, waits));
    }
}
