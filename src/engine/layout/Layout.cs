namespace Orb.Engine;

/// <summary>A component that places its node's children. Runs once a frame when something changed, or at once on demand.</summary>
public interface ILayoutGroup { void Arrange(); }

/// <summary>What a component says about the size of its node; any component can have it.</summary>
public interface ILayoutInput
{
    float MinWidth { get; } float PreferredWidth { get; } float FlexibleWidth { get; }
    float MinHeight { get; } float PreferredHeight { get; } float FlexibleHeight { get; }
    int LayoutPriority => 0;
}

/// <summary>Keeps account of the trees whose layout is out of date.</summary>
public static class Layout
{
    static readonly HashSet<Node> marked = new(ReferenceEqualityComparer.Instance);

    /// <summary>Something that the layout of this node depends on has changed.</summary>
    public static void Mark(Node node)
    {
        // The topmost group of an unbroken chain arranges all below it.
        Node? top = null;
        for (var n = node; n != null; n = n.Parent)
            if (n.Get<ILayoutGroup>() != null) top = n; else if (n != node) break;
        if (top != null) marked.Add(top);
    }

    internal static void Run()
    {
        for (var pass = 0; marked.Count > 0 && pass < 8; pass++)
        {
            var now = marked.ToArray();
            marked.Clear();
            foreach (var n in now) if (n.Exists() && n.ActiveInTree) Rebuild(n);
            // What the pass itself has moved needs no second one, except where sizes fed back.
        }
        marked.Clear();
    }

    /// <summary>Arranges a tree at once.</summary>
    public static void Rebuild(Node node)
    {
        foreach (var c in node.Components.ToArray()) if (c is ILayoutGroup g && c.Enabled) g.Arrange();
        foreach (var child in node.Children.ToArray()) if (child.ActiveInTree) Rebuild(child);
        marked.Remove(node);
    }
}
