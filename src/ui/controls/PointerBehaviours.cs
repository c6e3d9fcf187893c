using System.Numerics;

namespace Orb.Common.Client.gui.scripts;

// Behaviours that tell others what the player does with a node.

public delegate void PointerAction(PointerEvent e);

public class PointerClickDispatcher : Component, IPointerClick
{
    public event PointerAction? OnClick;
    public void OnPointerClick(PointerEvent e) => OnClick?.Invoke(e);
}

public class PointerEnterExitDispatcher : Component, IPointerEnter, IPointerExit
{
    public event PointerAction? OnEnter, OnExit;
    public void OnPointerEnter(PointerEvent e) => OnEnter?.Invoke(e);
    public void OnPointerExit(PointerEvent e) => OnExit?.Invoke(e);
    public void Clear() => OnEnter = OnExit = null;
}

public class PointerUpDownDispatcher : Component, IPointerUp, IPointerDown
{
    public event PointerAction? OnUp, OnDown;
    public void OnPointerUp(PointerEvent e) => OnUp?.Invoke(e);
    public void OnPointerDown(PointerEvent e) => OnDown?.Invoke(e);
}

public class FocusDispatcher : Component, ISelect, IDeselect
{
    public event Action? OnFocus, OnLostFocus;
    public void OnSelect() => OnFocus?.Invoke();
    public void OnDeselect() => OnLostFocus?.Invoke();
}

public class ActionOnSelect : Component, ISelect
{
    public event Action? action;
    public void OnSelect() => action?.Invoke();
}

public class ActionOnDeselect : Component, IDeselect
{
    public event Action? action;
    public void OnDeselect() => action?.Invoke();
}

public class HideOnClick : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e) => Node.Active = false;
}

/// <summary>For menus: tells when the player presses somewhere else, in each frame until he lets go, or the Escape key.</summary>
public class HideIfClickedOutside : Component
{
    Node? extraRect;
    [NotCopied] bool pressed;
    [NotCopied] long shown;

    public event Action? OnClickedOutside;

    /// <summary>Counts as inside, too: the button that opens the menu.</summary>
    public void SetExtraRect(Node? rect) => extraRect = rect;

    protected override void OnEnable()
    {
        (pressed, shown) = (false, Clock.Frame);
        World.Current.Input.UnusedKey += OnKey;
    }

    protected override void OnDisable() => World.Current.Input.UnusedKey -= OnKey;

    void OnKey(KeyEvent e)
    {
        if (e.Key != Key.Escape || e.Used || e.Repeat || OnClickedOutside == null || !Selection.Reachable(Node)) return;
        e.Used = true;
        OnClickedOutside();
    }

    protected override void OnUpdate()
    {
        // The press that has opened the menu doesn't count.
        if (World.Current.Input.Touches is not [var touch, ..]) pressed = false;
        else if (touch.Phase == TouchPhase.Began) pressed = Clock.Frame > shown;
        if (pressed && !UIUtils.IsInputInsideRect(Node) && !(extraRect.Exists() && UIUtils.IsInputInsideRect(extraRect)))
            OnClickedOutside?.Invoke();
    }
}

public static class InputPositionManager
{
    /// <summary>Where on the screen the player pressed last, in pixels from its lower left corner.</summary>
    public static Vector2 LastInputPos => World.Current.Input.LastPress;
}
