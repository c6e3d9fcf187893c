namespace Orb.Engine;

/// <summary>The one control that has the keyboard.</summary>
public static class Selection
{
    static Node? current;

    public static Node? Current => current is { Destroyed: false, ActiveInTree: true } ? current : null;
    public static event Action<Node?>? Changed;

    public static void Select(Node? node)
    {
        if (node is { Destroyed: true }) node = null;
        if (node == current) return;
        var before = current;
        current = node;
        if (before.Exists()) foreach (var c in before.Components.ToArray()) if (c is IDeselect d) d.OnDeselect();
        // A handler of the loss may have chosen another one already.
        if (current != node) return;
        if (node != null) foreach (var c in node.Components.ToArray()) if (c is ISelect s) s.OnSelect();
        Changed?.Invoke(current);
    }

    public static void Clear() => Select(null);

    internal static void PressedOn(Node? node) => Select(node);

    internal static bool Next(Node root, bool back)
    {
        var stops = root.All<ITabStop>().Where(s => s.CanSelect).Select(s => ((Component)s).Node).Distinct().ToList();
        // Only what the pointer could reach as well: a window above shuts the others off.
        var top = Current;
        if (stops.Count == 0 || top == null) return false;
        var at = stops.IndexOf(top);
        if (at < 0) return false;
        Select(stops[(at + (back ? stops.Count - 1 : 1)) % stops.Count]);
        return true;
    }
}
