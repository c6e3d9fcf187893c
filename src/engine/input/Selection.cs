namespace Orb.Engine;

/// <summary>The one control that has the keyboard.</summary>
public static class Selection
{
    static Node? current;

    public static Node? Current => current is { Destroyed: false, ActiveInTree: true, InWorld: true } ? current : null;
    public static event Action<Node?>? Changed;

    public static void Select(Node? node)
    {
        if (node is { Destroyed: true }) node = null;
        if (node == current) return;
        var before = current;
        current = node;
        if (before.Exists()) foreach (var c in before.Components.ToArray()) if (c is IDeselect d) World.Tell(d.OnDeselect, c);
        // A handler of the loss may have chosen another one already.
        if (current != node) return;
        if (node != null) foreach (var c in node.Components.ToArray()) if (c is ISelect s) World.Tell(s.OnSelect, c);
        Changed?.Invoke(current);
    }

    public static void Clear() => Select(null);

    /// <summary>A control that leaves the screen doesn't have the keyboard when it comes back.</summary>
    internal static void Leave(Node node) { if (current == node) Clear(); }

    internal static void PressedOn(Node? node) => Select(node);

    internal static bool Next(Node root, bool back)
    {
        var stops = root.All<ITabStop>().Where(s => s.CanSelect).OrderBy(s => s.TabOrder).Select(s => ((Component)s).Node).Distinct().Where(Reachable).ToList();
        if (stops.Count == 0) return false;
        var at = Current == null ? -1 : stops.IndexOf(Current);
        Select(stops[at < 0 ? back ? stops.Count - 1 : 0 : (at + (back ? stops.Count - 1 : 1)) % stops.Count]);
        return true;
    }

    /// <summary>The keyboard works only what the pointer could reach as well: a window above shuts the others off.</summary>
    public static bool Reachable(Node node)
    {
        for (var hit = node.World!.Renderer.Hit(node.WorldBounds.Center)?.Node; hit != null; hit = hit.Parent) if (hit == node) return true;
        return false;
    }
}
