using System.Numerics;

namespace Orb.Common.Util;

public enum AnchorVertical { Top, Middle, Bottom, Stretch }

public enum AnchorHorizontal { Left, Center, Right, Stretch }

public static class Pivot2
{
    public static readonly Vector2 TopLeft = new(0, 1), Top = new(.5f, 1), TopRight = new(1, 1), Left = new(0, .5f), Center = new(.5f, .5f),
        Right = new(1, .5f), BottomLeft = new(0, 0), Bottom = new(.5f, 0), BottomRight = new(1, 0);
}

/// <summary>Rectangles of nodes. Locations count downwards from the anchor.</summary>
public static class RectTransformExtensions
{
    public static void SetVisible(this Node t, bool visible) => t.Active = visible;
    public static void SetVisibleSafe(this Node? t, bool visible)
    {
        if (t.Exists()) t.Active = visible;
    }
    public static bool IsVisibleInHierarchy(this Node t) => t.ActiveInTree;
    public static void Reset(this Node t) => (t.SizeDelta, t.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
    public static void ResetOffset(this Node t) => (t.OffsetMin, t.OffsetMax) = (Vector2.Zero, Vector2.Zero);
    public static void DestroyChildren(this Node t)
    {
        foreach (var child in t.Children.ToArray()) child.Destroy();
    }

    public static void SetHeight(this Node t, int height) => t.SizeDelta = t.SizeDelta with { Y = height };
    public static void SetWidth(this Node t, int width) => t.SizeDelta = t.SizeDelta with { X = width };
    public static void SetX(this Node t, int x) => t.AnchoredPosition = t.AnchoredPosition with { X = x };
    public static void SetY(this Node t, int y) => t.AnchoredPosition = t.AnchoredPosition with { Y = -y };
    public static void SetLocation(this Node t, int x, int y) => t.AnchoredPosition = new(x, -y);

    /// <summary>A value that is none of the presets stretches both ways.</summary>
    public static void SetAnchor(this Node t, AnchorVertical vertical, AnchorHorizontal horizontal)
    {
        var unknown = !Enum.IsDefined(vertical) || !Enum.IsDefined(horizontal);
        var (wide, high) = (unknown || horizontal == AnchorHorizontal.Stretch, unknown || vertical == AnchorVertical.Stretch);
        var (x, y) = ((int)horizontal / 2f, 1 - (int)vertical / 2f);
        t.AnchorMin = new(wide ? 0 : x, high ? 0 : y);
        t.AnchorMax = new(wide ? 1 : x, high ? 1 : y);
    }

    /// <summary>Hangs a node on another with its own anchors, size and position.</summary>
    public static void AddChild(this Node parent, Node child) => child.SetParent(parent);
    public static void AddChild(this Node parent, Component panel) => panel.Node.SetParent(parent);

    public static void AddChild(this Node parent, Node child, AnchorVertical vertical, AnchorHorizontal horizontal)
    {
        child.SetParent(parent);
        child.SetAnchor(vertical, horizontal);
    }

    public static void AddChildAndReset(this Node parent, Node child, AnchorVertical vertical, AnchorHorizontal horizontal)
    {
        child.SetParent(parent);
        child.Reset();
        child.SetAnchor(vertical, horizontal);
    }

    public static void AddChildAndReset(this Node parent, Component panel, AnchorVertical vertical, AnchorHorizontal horizontal)
        => parent.AddChildAndReset(panel.Node, vertical, horizontal);
}
