using System.Numerics;
using R3;

namespace Orb.Framework.ToastNotifications.Swipe;

public interface ISwipeController
{
    ReactiveProperty<bool> IsDragActive { get; }

    /// <summary>How far the last drag went, in pixels of the screen.</summary>
    float DragDelta { get; set; }
}

/// <summary>Lets the player push a notice aside.</summary>
public abstract class SwipeController : Component, ISwipeController, IDragBegin, IDrag, IDragEnd
{
    [NotCopied] Vector2 begin;

    [field: NotCopied] public ReactiveProperty<bool> IsDragActive { get; } = new(false);
    public float DragDelta { get; set; }

    /// <summary>Where the notice was when the drag began.</summary>
    protected Vector2 RootPosition { get; private set; }

    public void OnDragBegin(PointerEvent e)
    {
        (begin, RootPosition) = (e.PressPosition, Node.LocalPosition);
        IsDragActive.Value = true;
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsDragValid(e)) Node.LocalPosition += GetPositionDelta(e);
    }

    public void OnDragEnd(PointerEvent e)
    {
        DragDelta = GetDragDelta(begin, e.Position);
        IsDragActive.Value = false;
    }

    protected abstract bool IsDragValid(PointerEvent e);
    protected abstract Vector2 GetPositionDelta(PointerEvent e);
    protected abstract float GetDragDelta(Vector2 from, Vector2 to);
}

/// <summary>To the right and back again.</summary>
public class DefaultSwipeController : SwipeController
{
    protected override bool IsDragValid(PointerEvent e) => e.Delta.X > 0 || e.Delta.X < 0 && Node.LocalPosition.X > RootPosition.X;
    protected override Vector2 GetPositionDelta(PointerEvent e) => new(e.Delta.X / Node.Parent!.WorldScale.X, 0);
    protected override float GetDragDelta(Vector2 from, Vector2 to) => to.X - from.X;
}
