using System.Numerics;

namespace Orb.Engine;

/// <summary>What the pointer did. Positions are physical pixels from the lower left corner of the screen.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public Vector2 Scroll { get; internal set; }
    public int Button { get; internal set; }
    public int Clicks { get; internal set; } = 1;
    public bool Dragging { get; internal set; }

    /// <summary>The keys that were held at the press.</summary>
    public KeyModifiers Modifiers { get; internal set; }

    /// <summary>The topmost node under the pointer now, and at the press.</summary>
    public Node? Target { get; internal set; }
    public Node? Pressed { get; internal set; }
    public Node? Dragged { get; internal set; }

    /// <summary>Set at the press: the drag begins with the first movement.</summary>
    public bool DragAtOnce { get; set; }

    /// <summary>Set at the press: whatever lies under the pointer is neither pressed nor clicked.</summary>
    public bool Caught { get; set; }
}

public enum Key
{
    None, Enter, Escape, Tab, Space, Backspace, Delete, Insert, Home, End, PageUp, PageDown, Left, Right, Up, Down,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, Other,
}

[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4, Command = 8 }

public sealed class KeyEvent
{
    public Key Key { get; internal set; }
    public KeyModifiers Modifiers { get; internal set; }
    public bool Repeat { get; internal set; }

    /// <summary>Typed characters; null for a bare key.</summary>
    public string? Text { get; internal set; }

    /// <summary>Characters still being composed, shown at the caret but not yet part of the text.</summary>
    public string? Composition { get; internal set; }

    /// <summary>Set it to keep the event from the ancestors.</summary>
    public bool Used { get; set; }
    public bool Shift => (Modifiers & KeyModifiers.Shift) != 0;

    /// <summary>The key of shortcuts on this system: Control, or Command on a Mac.</summary>
    public bool Shortcut => (Modifiers & (OperatingSystem.IsMacOS() ? KeyModifiers.Command : KeyModifiers.Control)) != 0;
}

// Pointer events go to the topmost hit and up to the nearest ancestor that has the interface.
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>A long press without a drag. No click follows where somebody handles it.</summary>
public interface IPointerHold
{
    /// <summary>Seconds that it takes; at least half of one.</summary>
    double HoldTime => .5;
    void OnPointerHold(PointerEvent e);
}

/// <summary>At the press, before it is known whether a drag follows.</summary>
public interface IDragPrepare
{
    void OnDragPrepare(PointerEvent e);
}

public interface IDragBegin
{
    void OnDragBegin(PointerEvent e);
}

public interface IDrag
{
    void OnDrag(PointerEvent e);
}

public interface IDragEnd
{
    void OnDragEnd(PointerEvent e);
}

/// <summary>Says at the begin of a drag whether it wants one of this direction; if not, the nearest ancestor that does gets it.</summary>
public interface IDragChoice
{
    bool WantsDrag(Vector2 direction);
}

public interface IDrop
{
    void OnDrop(PointerEvent e);
}

public interface IScroll
{
    void OnScroll(PointerEvent e);
}

public interface ISelect
{
    void OnSelect();
}

public interface IDeselect
{
    void OnDeselect();
}

public interface ISubmit
{
    void OnSubmit();
}

public interface IKeyInput
{
    void OnKey(KeyEvent e);
}

/// <summary>Covers everything for a moment. A press that comes while it leaves waits for what lies below.</summary>
public interface IPassingCover
{
    bool Leaves { get; }
}

public enum PointerShape { Arrow, Hand, Text }

/// <summary>Says what the pointer looks like above its node.</summary>
public interface IPointerShape
{
    PointerShape Shape { get; }
}

/// <summary>Can be reached with the Tab key, in the order of the tree.</summary>
public interface ITabStop
{
    bool CanSelect { get; }

    /// <summary>Among its siblings; smaller numbers come first.</summary>
    int TabOrder => 0;
}
