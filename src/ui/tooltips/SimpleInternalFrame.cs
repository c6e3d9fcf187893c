using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;

namespace Orb.Common.Client.gui;

/// <summary>
/// A frame that the player moves about within its parent, and closes by its upper right corner. Its pivot stands at the parent's upper left
/// corner.
/// </summary>
public class SimpleInternalFrame : RectTransformPanel, IPointerDown, IPointerUp, IDrag
{
    public const int DO_NOTHING_ON_CLOSE = 0, HIDE_ON_CLOSE = 1, DISPOSE_ON_CLOSE = 2, EXIT_ON_CLOSE = 3;

    bool closeAction = true, closing;
    int defaultCloseOperation = DISPOSE_ON_CLOSE;
    string? title;

    public virtual void Init()
    {
        Hide();
        defaultCloseOperation = HIDE_ON_CLOSE;
    }

    public virtual void Show() => Node.Active = true;
    public virtual void Hide() => Node.Active = false;
    public void setCloseAction(bool on) => closeAction = on;
    public void setDefaultCloseOperation(int operation) => defaultCloseOperation = operation;
    public void setTitle(string? value) => title = value;
    public string? getTitle() => title;

    public virtual void doDefaultCloseAction()
    {
        if (defaultCloseOperation == DISPOSE_ON_CLOSE) Node.Destroy();
        else if (defaultCloseOperation == HIDE_ON_CLOSE) Hide();
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (closeAction && OnCloseZone(e)) closing = true;
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        if (!closing || !OnCloseZone(e)) return;
        closing = false;
        doDefaultCloseAction();
    }

    bool OnCloseZone(PointerEvent e)
    {
        var at = e.GetLocalPosition(Node);
        return (int)at.X > Node.Width - 20 && (int)at.X < Node.Width - 4 && (int)at.Y < 15;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (Node.Parent is not { } parent) return;
        var to = Node.AnchoredPosition + e.Delta / Node.WorldScale;
        // Only the edge towards which it moves holds it, so that a frame that is too large can be moved, too.
        if (e.Delta.X < 0) to.X = MathF.Max(to.X, 0);
        if (e.Delta.X > 0) to.X = MathF.Min(to.X, parent.Width - Node.Width);
        if (e.Delta.Y < 0) to.Y = MathF.Max(to.Y, Node.Height - parent.Height);
        if (e.Delta.Y > 0) to.Y = MathF.Min(to.Y, 0);
        Node.AnchoredPosition = to;
    }
}
