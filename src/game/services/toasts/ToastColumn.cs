using System.Numerics;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Toast;

/// <summary>On what the notices hang. It makes way for tabs, and for the button that closes a window.</summary>
public sealed class ToastColumn : Component
{
    const float Gap = 8, Pace = 14;

    /// <summary>Where it hangs while nothing is in the way.</summary>
    public float Rest { get; set; }

    bool empty = true;

    protected override void OnLateUpdate()
    {
        var (above, below, left) = Extent();
        // The next one comes in where there is room.
        var jump = empty;
        empty = above <= below;
        if (empty) return;
        var wanted = Rest;
        foreach (var button in KeptFree.Shown)
        {
            var (low, high) = (Node.Parent!.ToLocal(button.Node.WorldBounds.Min), Node.Parent.ToLocal(button.Node.WorldBounds.Max));
            if (high.X > left && high.Y > below + wanted && low.Y < above + wanted) wanted = low.Y - Gap - above;
        }
        var now = Node.AnchoredPosition.Y;
        if (now == wanted) return;
        var next = jump || MathF.Abs(wanted - now) < .5f ? wanted : now + (wanted - now) * MathF.Min(1, Pace * Clock.RealDelta);
        Node.AnchoredPosition = new Vector2(0, next);
    }

    /// <summary>The upper, lower and left edge of all notices, in the canvas, for a column that hangs at its top.</summary>
    (float Above, float Below, float Left) Extent()
    {
        var (above, below, left) = (float.MinValue, float.MaxValue, float.MaxValue);
        var (top, right, scale) = (Node.Parent!.Rect.Top, Node.Parent.Rect.Right, Node.Scale.X);
        foreach (var toast in Node.Children)
        {
            if (!toast.Active || toast.AnchoredPosition.Y > 0) continue;
            above = MathF.Max(above, top + toast.AnchoredPosition.Y * scale);
            below = MathF.Min(below, top + (toast.AnchoredPosition.Y - toast.Size.Y) * scale);
            left = MathF.Min(left, right - toast.Size.X * scale);
        }
        return (above, below, left);
    }
}
