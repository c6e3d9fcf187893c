using System.Numerics;
using Orb.Common.Util;

namespace Orb.Bingo.Layout;

/// <summary>Keeps its own size whatever its parent has, and is scaled to fit into it.</summary>
public class ScaledBox : Component
{
    Vector2 size;
    float above;

    /// <param name="above">So far it reaches over the parent's upper edge.</param>
    public static ScaledBox On(Node node, float width, float height, float above = 0)
    {
        var box = node.GetOrAdd<ScaledBox>();
        (box.size, box.above) = (new(width, height), above);
        box.Fit();
        return box;
    }

    protected override void OnWake() => Fit();
    protected override void OnParentChanged() => Fit();
    protected override void OnRectChanged() => Fit();

    void Fit()
    {
        if (Node.Parent is not { } parent || parent.Size.X <= 0 || parent.Size.Y <= 0) return;
        // Stretched, it hears when the parent changes.
        if (Node.AnchorMin != Vector2.Zero || Node.AnchorMax != Vector2.One) Node.SetAnchor(AnchorVertical.Stretch, AnchorHorizontal.Stretch);
        var room = parent.Size + new Vector2(0, above);
        var (delta, scale, at) = (size - parent.Size, MathF.Min(room.X / size.X, room.Y / size.Y), new Vector2(0, above / 2));
        if (Node.SizeDelta != delta) Node.SizeDelta = delta;
        if (Node.AnchoredPosition != at) Node.AnchoredPosition = at;
        if (Node.Scale.X != scale) Node.Scale = new(scale);
    }
}
