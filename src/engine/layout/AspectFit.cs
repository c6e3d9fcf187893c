using System.Numerics;

namespace Orb.Engine;

public enum AspectMode { Off, WidthSetsHeight, HeightSetsWidth, InsideParent, AroundParent }

/// <summary>Keeps the shape of its node. Inside or around a parent, the node's pivot says where it stands.</summary>
public sealed class AspectFit : Component
{
    AspectMode mode;
    float ratio = 1;
    [NotCopied] bool busy;

    public AspectMode Mode
    {
        get => mode;
        set
        {
            mode = value;
            Apply();
        }
    }

    /// <summary>Width divided by height.</summary>
    public float Ratio
    {
        get => ratio;
        set
        {
            ratio = MathF.Max(value, .001f);
            Apply();
        }
    }

    protected override void OnEnable() => Apply();
    protected override void OnRectChanged() => Apply();
    protected override void OnParentChanged() => Apply();

    void Apply()
    {
        if (busy || !ActiveAndEnabled) return;
        busy = true;
        switch (mode)
        {
            case AspectMode.WidthSetsHeight: Node.Height = Node.Width / ratio; break;
            case AspectMode.HeightSetsWidth: Node.Width = Node.Height * ratio; break;
            case AspectMode.InsideParent or AspectMode.AroundParent when Node.Parent is { } parent:
                // Anchors on the parent's corners bring word of its size changes.
                (Node.AnchorMin, Node.AnchorMax, Node.AnchoredPosition) = (Vector2.Zero, Vector2.One, Vector2.Zero);
                var (room, byWidth) = (parent.Size, parent.Size.X / ratio);
                Node.Size = byWidth <= room.Y == (mode == AspectMode.InsideParent) ? new(room.X, byWidth) : new(room.Y * ratio, room.Y);
                break;
        }
        busy = false;
    }
}
