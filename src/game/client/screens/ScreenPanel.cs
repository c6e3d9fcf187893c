using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;

namespace Orb.Common.Client.content.screens;

/// <summary>One screen of a panel. A soft one stays awake while it is hidden.</summary>
public class Screen(ScreenType2? type, Node comp, bool softVisible)
{
    public ScreenType2? Type => type;
    public Node Comp => comp;

    public void Show()
    {
        comp.Active = true;
        if (softVisible) SetSoftVisible(true);
    }

    public void Hide()
    {
        if (softVisible) SetSoftVisible(false);
        else comp.Active = false;
    }

    public void SetSoftVisible(bool visible)
    {
        var group = comp.GetOrAdd<CanvasGroup>();
        (group.Alpha, group.BlocksInput) = (visible ? 1 : 0, visible);
    }
}

/// <summary>Holds screens, among them other panels, and shows one of them.</summary>
public class ScreenPanel : RectTransformPanel
{
    readonly List<Screen> screens = [];
    ScreenType2? _defaultScreen;
    Screen? _selected;

    /// <param name="defaultScreen">Screens of this type are shown as soon as they are added.</param>
    public static ScreenPanel Create(ScreenType2? defaultScreen, string name)
    {
        var panel = new Node(name).Add<ScreenPanel>();
        panel._defaultScreen = defaultScreen;
        return panel;
    }

    /// <summary>Stretches the panel but for margins; those on the right and at the top are negative.</summary>
    public void setBounds(int left, int right, int top, int bottom)
    {
        Node.SetAnchor(AnchorVertical.Stretch, AnchorHorizontal.Stretch);
        (Node.OffsetMin, Node.OffsetMax) = (new(left, bottom), new(right, top));
    }

    /// <summary>Adds a screen, once. The first one is shown; later ones wait until they are asked for.</summary>
    /// <param name="wide">It fills the panel.</param>
    public void setScreen(Node view, ScreenType2? type, bool wide, bool softVisible = false, bool addToList = true)
    {
        if (screens.Exists(s => s.Comp == view)) return;
        var screen = new Screen(type, view, softVisible);
        if (addToList) screens.Add(screen);
        if (wide) Node.AddChildAndReset(view, AnchorVertical.Stretch, AnchorHorizontal.Stretch);
        else Node.AddChild(view);
        if (_selected != null && type != _defaultScreen) screen.Hide();
        else show(type);
    }

    /// <summary>Without a screen of this type the selected one stays and false is the answer.</summary>
    public bool show(ScreenType2? type)
    {
        if (_selected != null && _selected.Type == type) return true;
        var found = false;
        foreach (var screen in screens)
            if (screen.Type == type)
            {
                _selected?.Hide();
                _selected = screen;
                screen.Show();
                found = true;
            }
            else if (screen != _selected) screen.Hide();
        return found;
    }

    public void HideSelectedScreen()
    {
        _selected?.Hide();
        _selected = null;
    }

    public ScreenType2? getVisibleScreenType() => _selected?.Type;
    public Node? getScreen(ScreenType2? type) => screens.Find(s => s.Type == type)?.Comp;
    public bool HasScreenType(ScreenType2? type) => screens.Exists(s => s.Type == type);

    public void setDefaultScreen(ScreenType2? type)
    {
        if (_defaultScreen == type) return;
        if (_selected != null && _selected.Type == _defaultScreen && HasScreenType(type)) show(type);
        _defaultScreen = type;
    }

    /// <summary>Forgets a screen; its view stays as it is.</summary>
    public void removeScreen(ScreenType2? type)
    {
        if (screens.Find(s => s.Type == type) is { } screen) screens.Remove(screen);
        if (_selected != null && _selected.Type == type) _selected = null;
    }

    public void SetScreenSoftVisible(bool visible, ScreenType2? type)
    {
        foreach (var s in screens)
            if (s.Type == type)
                s.SetSoftVisible(visible);
    }
}
