namespace Orb.Engine;

public enum Direction { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

/// <summary>A handle that runs along its parent: what sliders and scrollbars share.</summary>
public abstract class Rail : Selectable, IDragPrepare, IDrag, IDragEnd
{
    Direction direction;
    Node? handle, fill;
    float grab;

    public Direction Direction
    {
        get => direction;
        set
        {
            direction = value;
            Show();
        }
    }

    /// <summary>Runs along its parent, whose length is the way.</summary>
    public Node? Handle
    {
        get => handle;
        set
        {
            handle = value;
            Show();
        }
    }

    /// <summary>Grows from the beginning of its parent up to the handle.</summary>
    public Node? Fill
    {
        get => fill;
        set
        {
            fill = value;
            Show();
        }
    }

    /// <summary>From 0 to 1.</summary>
    protected abstract float Place { get; }

    /// <summary>The handle's share of the way.</summary>
    protected virtual float Share => 0;

    /// <summary>The player has moved the handle.</summary>
    protected abstract void Move(float place);
    protected virtual void Drop() { }

    int Along => direction < Direction.BottomToTop ? 0 : 1;
    bool Backwards => direction is Direction.RightToLeft or Direction.TopToBottom;

    /// <summary>Puts the handle where it belongs.</summary>
    protected void Show()
    {
        var from = Math.Clamp(Place, 0, 1) * (1 - Share);
        Stretch(handle, from, from + Share);
        Stretch(fill, 0, from + Share / 2);
        OnLooksChanged();
    }

    void Stretch(Node? node, float from, float to)
    {
        if (!node.Exists()) return;
        var (min, max) = (node.AnchorMin, node.AnchorMax);
        (min[Along], max[Along]) = Backwards ? (1 - to, 1 - from) : (from, to);
        (node.AnchorMin, node.AnchorMax) = (min, max);
    }

    public void OnDragPrepare(PointerEvent e) => e.DragAtOnce = true;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (e.Button != 0 || !Usable || handle?.Parent is not { } way) return;
        grab = handle.Contains(e.Position) ? way.ToLocal(e.Position)[Along] - way.ToLocal(handle.ToWorld(handle.Rect.Center))[Along] : 0;
        Follow(e);
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (e.Button == 0 && Usable) Follow(e);
    }
    public virtual void OnDragEnd(PointerEvent e)
    {
        if (e.Button == 0) Drop();
    }

    void Follow(PointerEvent e)
    {
        if (handle?.Parent is not { } way) return;
        var length = way.Size[Along];
        if (length <= 0 || Share >= 1) return;
        var at = (way.ToLocal(e.Position)[Along] - grab - way.Rect.Min[Along]) / length;
        if (Backwards) at = 1 - at;
        Move(Math.Clamp((at - Share / 2) / (1 - Share), 0, 1));
    }
}
