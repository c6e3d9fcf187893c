using System.Numerics;

namespace Orb.Engine;

/// <summary>Its controls are a single stop of the Tab key; the arrow keys lead from one to the next.</summary>
public sealed class KeyGrid : Component, IKeyInput
{
    /// <summary>How much worse it is to lie to the side than to lie farther ahead.</summary>
    const float Aside = 3;

    [NotCopied] Node? last;

    /// <summary>Where the keyboard enters: at the control that had it last.</summary>
    internal Node Door(List<Node> controls)
    {
        if (Selection.Current is { } now && controls.Contains(now)) last = now;
        return last.Exists() && controls.Contains(last) ? last : controls[0];
    }

    public void OnKey(KeyEvent e)
    {
        var way = e.Key switch
        {
            Key.Left => new Vector2(-1, 0),
            Key.Right => new(1, 0),
            Key.Up => new(0, 1),
            Key.Down => new(0, -1),
            _ => default,
        };
        if (way == default || Selection.Current is not { } from || from.Get<InputField>() != null) return;
        e.Used = true;
        if (Ahead(from, way) is { } next) Selection.Select(last = next);
    }

    /// <summary>A control was used up by its press: the keyboard goes on to its neighbour.</summary>
    internal bool GoOn(Node from)
    {
        var next = Selection.Stops(Node).Where(n => n != from).MinBy(n => Vector2.DistanceSquared(n.WorldBounds.Center, from.WorldBounds.Center));
        if (next != null) Selection.Select(last = next);
        return next != null;
    }

    Node? Ahead(Node from, Vector2 way)
    {
        Node? best = null;
        var least = float.MaxValue;
        foreach (var node in Selection.Stops(Node))
        {
            var step = node.WorldBounds.Center - from.WorldBounds.Center;
            var ahead = Vector2.Dot(step, way);
            var far = ahead + Aside * (step - ahead * way).Length();
            if (ahead < 1 || far >= least || !Selection.Reachable(node)) continue;
            (best, least) = (node, far);
        }
        return best;
    }
}
