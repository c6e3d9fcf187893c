namespace Orb.Engine;

public enum Axis { Horizontal, Vertical }

/// <summary>
/// What a component says about the size of its node; any component can have it. A negative value says nothing.
/// Of several statements the one with the highest priority holds, among equals the largest.
/// </summary>
public interface ILayoutInput
{
    float MinWidth => -1;
    float PreferredWidth => -1;
    /// <summary>The share it takes of space that is left over.</summary>
    float FlexibleWidth => -1;
    float MinHeight => -1;
    /// <summary>Asked for when the width is already settled, so that texts can wrap.</summary>
    float PreferredHeight => -1;
    float FlexibleHeight => -1;
    int LayoutPriority => 0;
}

/// <summary>Places the children of its node: first all widths, then all heights.</summary>
public interface ILayoutGroup
{
    /// <summary>Takes the children's wishes into account; theirs are already measured.</summary>
    void Measure(Axis axis);
    void Arrange(Axis axis);
}

/// <summary>Sets the size of its own node from what the node's components say.</summary>
public interface ILayoutFitter
{
    /// <summary>The size that the node will have, or null when this axis is left alone.</summary>
    float? Fitted(Axis axis);
}

/// <summary>Arranges trees whose layout is out of date: once a frame, or at once on demand.</summary>
public static class Layout
{
    static List<Node> marked = [], batch = [];
    static Node? arranging;

    /// <summary>Something that the layout around this node depends on has changed: a text, a picture, a wish.</summary>
    public static void Mark(Node? node)
    {
        if (node is not { InWorld: true, ActiveInTree: true, LayoutMarked: false }) return;
        if (Top(node) is not { LayoutMarked: false } top) return;
        top.LayoutMarked = true;
        marked.Add(top);
    }

    /// <summary>A size change that the running pass itself has caused needs no second pass.</summary>
    internal static void Resized(Node node)
    {
        if (arranging == null || Top(node) != arranging) Mark(node);
    }

    internal static void ChildrenChanged(Node parent)
    {
        if (Group(parent) != null) Mark(parent);
    }

    /// <summary>The topmost group of the unbroken chain around a node arranges all of it.</summary>
    static Node? Top(Node node)
    {
        var top = Group(node) != null || Fitter(node) != null ? node : null;
        for (var n = node; n.Parent is { } parent && Group(parent) != null && !Ignored(n); n = parent) top = parent;
        return top;
    }

    /// <summary>Brings everything that is out of date into order now.</summary>
    public static void Settle()
    {
        if (arranging != null) return;
        // Sizes can feed back through handlers; what hasn't come to rest after a few rounds goes on in the next frame.
        for (var round = 0; marked.Count > 0 && round < 8; round++)
        {
            (marked, batch) = (batch, marked);
            if (batch.Count > 1) batch.Sort(static (a, b) => Depth(a).CompareTo(Depth(b)));
            foreach (var node in batch)
                if (node.LayoutMarked)
                    Arrange(node);
            batch.Clear();
        }
    }

    /// <summary>Arranges a whole tree at once, also one that is inactive or in no world.</summary>
    public static void Rebuild(Node node)
    {
        if (arranging != null)
        {
            Mark(node);
            return;
        }
        Arrange(node);
        Inner(node);

        static void Inner(Node node)
        {
            var chained = Group(node) != null;
            for (var i = 0; i < node.Children.Count; i++)
            {
                var child = node.Children[i];
                if (!child.Active) continue;
                if ((!chained || Ignored(child)) && (Group(child) != null || Fitter(child) != null)) Arrange(child);
                Inner(child);
            }
        }
    }

    static void Arrange(Node node)
    {
        node.LayoutMarked = false;
        if (!node.Exists()) return;
        arranging = node;
        try
        {
            for (var axis = Axis.Horizontal; axis <= Axis.Vertical; axis++)
            {
                Measure(node, axis);
                Place(node, axis);
            }
        }
        catch (Exception e) { World.Report(e, node); }
        finally { arranging = null; }
    }

    static void Measure(Node node, Axis axis)
    {
        if (Group(node) is not { } group) return;
        for (var i = 0; i < node.Children.Count; i++)
            if (node.Children[i].Active)
                Measure(node.Children[i], axis);
        group.Measure(axis);
    }

    static void Place(Node node, Axis axis)
    {
        if (Fitter(node)?.Fitted(axis) is { } size) node.SetSizeAlong((int)axis, size);
        if (Group(node) is not { } group) return;
        group.Arrange(axis);
        for (var i = 0; i < node.Children.Count; i++)
            if (node.Children[i].Active && !Ignored(node.Children[i]))
                Place(node.Children[i], axis);
    }

    static int Depth(Node node)
    {
        var d = 0;
        for (var n = node.Parent; n != null; n = n.Parent) d++;
        return d;
    }

    static ILayoutGroup? Group(Node node)
    {
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is ILayoutGroup g && node.Components[i].Enabled)
                return g;
        return null;
    }

    internal static ILayoutFitter? Fitter(Node node)
    {
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is ILayoutFitter f && node.Components[i].Enabled)
                return f;
        return null;
    }

    internal static bool Ignored(Node node)
    {
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is LayoutItem { Ignore: true, Enabled: true })
                return true;
        return false;
    }

    // ---- what the components of a node say together

    public static float Min(Node node, Axis axis) => Said(node, axis == 0 ? 0 : 3);
    public static float Preferred(Node node, Axis axis) => MathF.Max(Min(node, axis), Said(node, axis == 0 ? 1 : 4));
    public static float Flexible(Node node, Axis axis) => Said(node, axis == 0 ? 2 : 5);

    static float Said(Node node, int what)
    {
        var (best, priority) = (0f, int.MinValue);
        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is not ILayoutInput input || !node.Components[i].Enabled || input.LayoutPriority < priority) continue;
            var value = what switch
            {
                0 => input.MinWidth,
                1 => input.PreferredWidth,
                2 => input.FlexibleWidth,
                3 => input.MinHeight,
                4 => input.PreferredHeight,
                _ => input.FlexibleHeight,
            };
            if (value < 0) continue;
            best = input.LayoutPriority > priority ? value : MathF.Max(best, value);
            priority = input.LayoutPriority;
        }
        return best;
    }
}

/// <summary>Inner margins. Counted in units.</summary>
public readonly record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }
    public float Along(Axis axis) => axis == 0 ? Left + Right : Top + Bottom;
    public float Before(Axis axis) => axis == 0 ? Left : Top;
}

/// <summary>Where a smaller thing stands in a larger one.</summary>
public enum Alignment { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight }

public static class Alignments
{
    /// <summary>0 at the left or upper edge, 1 at the right or lower one.</summary>
    public static float Along(this Alignment alignment, Axis axis) => (axis == 0 ? (int)alignment % 3 : (int)alignment / 3) * .5f;
}
