using System.Numerics;

namespace Orb.Engine;

/// <summary>
/// While a part of it can be reached, the Tab key doesn't lead to canvases below its own, even where the pointer could go.
/// </summary>
public interface IKeepsKeyboard;

/// <summary>The one control that has the focus, and where it was before.</summary>
public static class Selection
{
    const int Remembered = 12, Patience = 60;
    static readonly List<Place> places = [];
    static Node? current;

    /// <summary>
    /// The keyboard was taken away and may come back; for this many frames by now. The player has pressed something since he last used a
    /// key.
    /// </summary>
    static bool lost, pointed = true;
    static int waited;

    /// <summary>Where the keyboard was: lists make their rows again, and pages and windows go.</summary>
    sealed class Place(Node node)
    {
        public readonly Node Node = node;
        public readonly string Name = node.Name;
        public readonly Node[] Around = [.. Ancestors(node)];
        public Box At = node.WorldBounds;

        /// <summary>It was taken away while the player had reached it by key, or typed in it; he didn't leave it himself.</summary>
        public bool Wanted;

        public bool Gone => !Node.Exists() || !Node.ActiveInTree;

        /// <summary>What is left of that page, or null if the whole screen or window went.</summary>
        public Node? Home => Array.Find(Around, n => n.Exists() && n.ActiveInTree) is { InWorld: true } home && InSight(home) is { } box
            && box.Width * box.Height < .85f * home.World!.Screen.X * home.World.Screen.Y
                ? home
                : null;
    }

    public static Node? Current => current is { Destroyed: false, ActiveInTree: true, InWorld: true } ? current : null;
    public static event Action<Node?>? Changed;

    /// <summary>The player uses the keyboard to get about: he hasn't pressed anything since the last Tab key.</summary>
    public static bool ByKey => !pointed && Current != null;

    public static void Select(Node? node)
    {
        if (node is { Destroyed: true }) node = null;
        lost = false;
        if (node == current) return;
        var before = current;
        current = node;
        if (before.Exists())
            foreach (var c in before.Components.ToArray())
                if (c is IDeselect d)
                    World.Tell(d.OnDeselect, c);
        // A handler of the loss may have chosen another one already.
        if (current != node) return;
        if (node != null)
            foreach (var c in node.Components.ToArray())
                if (c is ISelect s)
                    World.Tell(s.OnSelect, c);
        if (current != null && current == node) Remember(current);
        Changed?.Invoke(current);
    }

    /// <summary>
    /// Takes the keyboard away without the player's doing. A control that was reached by it, or is typed in, has it back as soon as it can.
    /// </summary>
    public static void Clear()
    {
        if (current != null && places.Count > 0 && places[^1] is var place && place.Node == current)
            place.Wanted = current.Components.Any(c => c is InputField or ITabStop and not Selectable { Focused: false });
        Select(null);
        if (current == null) (lost, waited) = (true, 0);
    }

    /// <summary>For a new scene.</summary>
    internal static void Forget()
    {
        Select(null);
        places.Clear();
    }

    internal static void Leave(Node node)
    {
        if (current == node) Clear();
    }

    internal static void PressedOn(Node? node)
    {
        pointed = true;
        Select(node);
    }

    static void Remember(Node node)
    {
        foreach (var p in places) p.Wanted |= !p.Gone && p.Node.World == node.World && Covered(p.Node);
        places.RemoveAll(p => p.Node == node || !p.Wanted);
        if (places.Count == Remembered) places.RemoveAt(0);
        places.Add(new(node));
    }

    /// <summary>
    /// Once a frame: gives the keyboard back after a notice, and to the control that stands where the previous one
    /// stood.
    /// </summary>
    internal static void Watch(World world)
    {
        if (Current is { } now)
        {
            if (places.Count > 0 && places[^1].Node == now) places[^1].At = now.WorldBounds;
            return;
        }
        if (!lost || ++waited % 4 != 0) return;
        while (places.Count > 0)
        {
            var place = places[^1];
            if (place.Gone && place.Home is { } home)
            {
                // Without one, the Tab key goes on from there.
                if (waited > Patience || !place.Wanted) lost = false;
                else if (Stops(home).Find(n => n.Name == place.Name && place.At.Contains(n.WorldBounds.Center) && Reachable(n)) is
                { } twin) GiveBack(twin);
                return;
            }
            if (!place.Gone)
            {
                if (place.Node.World != world || !CanSelect(place.Node) || !Reachable(place.Node)) return;
                lost = false;
                if (place.Wanted) GiveBack(place.Node);
                return;
            }
            places.RemoveAt(places.Count - 1);
        }
        lost = false;
    }

    /// <summary>A mark would surprise whoever has taken the mouse meanwhile.</summary>
    static void GiveBack(Node node)
    {
        lost = false;
        if (!pointed || node.Get<InputField>() != null) Select(node);
    }

    // ---- the Tab key

    internal static bool Next(World world, bool back)
    {
        pointed = false;
        var stops = Stops(world.Root).FindAll(n => Reachable(n) || Hidden(n));
        if (stops.FindAll(n => n.GetInParents<IKeepsKeyboard>() != null) is { Count: > 0 } kept)
        {
            var least = kept.Max(Depth);
            stops.RemoveAll(n => Depth(n) < least);
        }
        if (stops.Count == 0) return false;
        var at = Current == null ? -1 : stops.IndexOf(Current);
        var next = at >= 0 ? stops[(at + (back ? stops.Count - 1 : 1)) % stops.Count] : Former(stops) ?? stops[back ? ^1 : 0];
        foreach (var n in Ancestors(next)) n.Get<ScrollView>()?.Reveal(next);
        Select(next);
        return true;
    }

    static int Depth(Node node) => node.GetInParents<CanvasRoot>()?.Depth ?? 0;

    /// <summary>Where the keyboard was last, or what is nearest to it on the same page.</summary>
    static Node? Former(List<Node> stops)
    {
        for (var i = places.Count - 1; i >= 0; i--)
        {
            var place = places[i];
            if (stops.Contains(place.Node)) return place.Node;
            if (place.Gone && place.Home is { } home && stops.FindAll(n => Ancestors(n).Contains(home)) is { Count: > 0 } near)
                return near.MinBy(n => Vector2.DistanceSquared(n.WorldBounds.Center, place.At.Center));
        }
        return null;
    }

    /// <summary>All controls below a node that can have the focus, in the order of the Tab key.</summary>
    internal static List<Node> Stops(Node root)
    {
        List<Node> found = [];
        Collect(root, found);
        return found;
    }

    static void Collect(Node node, List<Node> found)
    {
        // What lies in a field, like the eye that shows a password, comes after the fields beside it.
        List<Node> extras = [];
        foreach (var child in InOrder(node))
        {
            if (child.Get<KeyGrid>() is { Enabled: true } grid)
            {
                if (Stops(child) is { Count: > 0 } inside) found.Add(grid.Door(inside));
                continue;
            }
            if (CanSelect(child)) found.Add(child);
            Collect(child, child.Get<InputField>() != null ? extras : found);
        }
        found.AddRange(extras);
    }

    static IEnumerable<Node> InOrder(Node node)
    {
        var children = node.Children.Where(c => c.Active);
        // Long lists lend their few rows to whatever is in sight.
        if (node.Parent?.GetInParents<ScrollView>() is { } view && view.Content == node)
            children = view.Vertical
                ? children.OrderByDescending(c => MathF.Round(c.WorldBounds.Top)).ThenBy(c => c.WorldBounds.Left)
                : children.OrderBy(c => MathF.Round(c.WorldBounds.Left)).ThenByDescending(c => c.WorldBounds.Top);
        return children.OrderBy(c => c.Get<ITabStop>()?.TabOrder ?? 0);
    }

    static bool CanSelect(Node node) => node.Components.Any(c => c is ITabStop { CanSelect: true } && c.ActiveAndEnabled);

    static IEnumerable<Node> Ancestors(Node node)
    {
        for (var n = node.Parent; n != null; n = n.Parent) yield return n;
    }

    // ---- what can be reached

    /// <summary>The keyboard works only what the pointer could reach as well: a window above shuts the others off.</summary>
    public static bool Reachable(Node node)
    {
        if (InSight(node) is not { } box) return false;
        foreach (var part in (ReadOnlySpan<Vector2>)[new(.5f), new(.25f), new(.75f), new(.25f, .75f), new(.75f, .25f)])
            for (var hit = node.World!.Renderer.Hit(box.Min + box.Size * part)?.Node; hit != null; hit = hit.Parent)
                if (hit == node)
                    return true;
        return false;
    }

    /// <summary>Something lies over it; merely scrolled away, it can still be typed in.</summary>
    internal static bool Covered(Node node) => !Reachable(node) && !Hidden(node);

    /// <summary>Scrolled away in a list that can be reached itself.</summary>
    static bool Hidden(Node node)
    {
        if (node.Parent?.GetInParents<ScrollView>() is not { Sensitivity: > 0 } view
            || InSight(node)?.Size == node.WorldBounds.Size) return false;
        return view.Scrollable && (Reachable(view.Viewport) || Hidden(view.Node));
    }

    /// <summary>The part that no edge cuts off, in pixels.</summary>
    static Box? InSight(Node node)
    {
        var screen = node.World!.Screen;
        var seen = Common(node.WorldBounds, new(0, 0, screen.X, screen.Y));
        for (var n = node.Parent; n != null; n = n.Parent)
            if (n.Get<ClipBox>() is { Enabled: true })
                seen = Common(seen, n.WorldBounds);
        return seen.Width >= 1 && seen.Height >= 1 ? seen : null;

        static Box Common(Box a, Box b) => Box.FromEdges(MathF.Max(a.Left, b.Left), MathF.Max(a.Bottom, b.Bottom),
            MathF.Min(a.Right, b.Right), MathF.Min(a.Top, b.Top));
    }
}
