using System.Numerics;

namespace Orb.UI.Utils;

/// <summary>
/// Stacks the active children of a panel from the top and makes the panel as tall as they are, when it is told to.
/// Panels of this kind inside it are done first.
/// </summary>
public class CustomVerticalLayout : Component
{
    /// <summary>Distances of the children from the left and the right edge.</summary>
    public Vector2 Padding { get; set; }
    public float Spacing { get; set; }

    public void RebuildLayout()
    {
        var all = Node.All<CustomVerticalLayout>(inactive: true);
        for (var i = all.Count - 1; i >= 0; i--)
            if (all[i] == this || all[i].Node.ActiveInTree)
                all[i].Arrange();
    }

    public float RebuildAndGetHeight()
    {
        RebuildLayout();
        return Node.Height;
    }

    void Arrange()
    {
        var (stacked, below) = (0f, 0f);
        var children = Node.Children.Where(c => c.Active).Select(c => (Node: c, Wish: c.Get<CustomLayoutElement>())).ToArray();
        foreach (var (child, wish) in children)
            if (wish is not { Immovable: true }) stacked += child.Height + Spacing;
            else if (wish.ExpandsParent) below = MathF.Max(below, child.Height * child.Pivot.Y - child.AnchoredPosition.Y);
        var height = MathF.Max(MathF.Max(0, stacked - Spacing), below);
        var top = height / 2;
        foreach (var (child, wish) in children)
        {
            if (wish is { Immovable: true }) continue;
            var (size, x) = (child.Size, child.AnchoredPosition.X);
            (child.AnchorMin, child.AnchorMax) = (child.AnchorMin with { Y = .5f }, child.AnchorMax with { Y = .5f });
            if (wish is { Alignment: not CustomLayoutElement.ElementAlignment.None })
            {
                var side = ((int)wish.Alignment - 1) * .5f;
                child.AnchorMin = child.AnchorMax = new(side, .5f);
                x = side == .5f ? 0 : side == 0 ? size.X / 2 + Padding.X + wish.Padding.X : -size.X / 2 - Padding.Y - wish.Padding.X;
            }
            child.Size = size;
            child.AnchoredPosition = new(x, top - size.Y * (1 - child.Pivot.Y));
            top -= size.Y + Spacing;
        }
        Node.Height = height;
    }
}

/// <summary>What one child wishes of the <see cref="CustomVerticalLayout"/> around it.</summary>
public class CustomLayoutElement : Component
{
    public enum ElementAlignment { None, Left, Center, Right }

    /// <summary>Stays where it is.</summary>
    public bool Immovable;

    /// <summary>The panel reaches down to an immovable child's lower edge.</summary>
    public bool ExpandsParent = true;

    /// <summary>The x part keeps the child further away from the side on which it stands.</summary>
    public Vector2 Padding;
    public ElementAlignment Alignment;
}

public static class RectTransformExtensions
{
    /// <summary>A node's rectangle in the scene, as long as nothing around it is turned.</summary>
    public static Box GetWorldRect(this Node rectTransform)
    {
        var (corner, size) = (rectTransform.ToWorld(rectTransform.Rect.Min), rectTransform.Size * rectTransform.WorldScale);
        return new(corner.X, corner.Y, size.X, size.Y);
    }
}
