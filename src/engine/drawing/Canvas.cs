using System.Numerics;

namespace Orb.Engine;

/// <summary>Names of sorting layers, from the lowest to the highest.</summary>
public static class SortingLayers
{
    static readonly List<string> names = ["Default"];
    public static IReadOnlyList<string> Names => names;
    public static void Define(params string[] inOrder)
    {
        names.Clear();
        names.Add("Default");
        foreach (var n in inOrder)
            if (!names.Contains(n))
                names.Add(n);
    }
    public static int Number(string name) => Math.Max(0, names.IndexOf(name));
}

/// <summary>Lifts its node's tree out of the tree order into a sorting layer and order of its own.</summary>
public sealed class Canvas : Component
{
    string layer = "Default";
    int order;
    bool overrides;

    public bool OverrideSorting
    {
        get => overrides;
        set
        {
            overrides = value;
            Node?.World?.Renderer.Touch();
        }
    }
    public string SortingLayer
    {
        get => layer;
        set
        {
            layer = value;
            Node?.World?.Renderer.Touch();
        }
    }
    public int Order
    {
        get => order;
        set
        {
            order = value;
            Node?.World?.Renderer.Touch();
        }
    }

    public Canvas Sort(string sortingLayer, int at)
    {
        layer = sortingLayer;
        order = at;
        OverrideSorting = true;
        return this;
    }
}

/// <summary>Fades a whole tree and switches its input.</summary>
public sealed class CanvasGroup : Component
{
    float alpha = 1;

    public float Alpha
    {
        get => alpha;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (alpha == value) return;
            alpha = value;
            Node?.World?.Renderer.Touch();
        }
    }
    /// <summary>Off: the pointer passes through the whole tree.</summary>
    public bool BlocksInput
    {
        get => blocks;
        set
        {
            if (blocks == value) return;
            blocks = value;
            Node?.World?.Renderer.Touch();
        }
    }
    bool blocks = true;

    /// <summary>Off: controls below look and act disabled.</summary>
    public bool Interactive
    {
        get => interactive;
        set
        {
            if (interactive == value) return;
            interactive = value;
            if (Node != null)
                foreach (var c in Node.All<IInteractivityListener>(true))
                    c.OnInteractivityChanged();
        }
    }
    bool interactive = true;

    /// <summary>Fades and switches its tree as if there were no groups above it.</summary>
    public bool IgnoreParents
    {
        get => alone;
        set
        {
            if (alone == value) return;
            alone = value;
            Node?.World?.Renderer.Touch();
        }
    }
    bool alone;

    /// <summary>Whether all groups around a node let it act.</summary>
    public static bool Lets(Node node)
    {
        for (var n = node; n != null; n = n.Parent)
            if (n.Get<CanvasGroup>() is { Enabled: true } g)
            {
                if (!g.interactive) return false;
                if (g.alone) return true;
            }
        return true;
    }
}

public interface IInteractivityListener
{
    void OnInteractivityChanged();
}

/// <summary>Cuts the tree below its node to the node's rectangle.</summary>
public sealed class ClipBox : Component
{
    float left, bottom, right, top;

    /// <summary>Moves the edges inwards; negative values let effects reach over them.</summary>
    public void Pad(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        this.left = left;
        this.bottom = bottom;
        this.right = right;
        this.top = top;
        Node?.World?.Renderer.Touch();
    }

    internal Box Area
    {
        get
        {
            var r = Node.Rect;
            return Box.FromEdges(r.Left + left, r.Bottom + bottom, r.Right - right, r.Top - top);
        }
    }
}

public enum ScaleMode { Match, Expand }

/// <summary>A layer of the screen with its own camera: depth, switch, and scaling to the reference size.</summary>
public sealed class CanvasRoot : Component
{
    Vector2 reference = new(1334, 750);
    ScaleMode mode = ScaleMode.Expand;
    float match = 1;
    bool shown = true;
    World? world;

    /// <summary>Higher ones are drawn later.</summary>
    public int Depth
    {
        get => depth;
        set
        {
            if (depth == value) return;
            depth = value;
            Node?.World?.Renderer.Touch();
        }
    }
    int depth;

    /// <summary>Off: neither drawn nor clickable.</summary>
    public bool Shown
    {
        get => shown;
        set
        {
            if (shown == value) return;
            shown = value;
            Node?.World?.Renderer.Touch();
        }
    }
    public Vector2 Reference
    {
        get => reference;
        set
        {
            reference = value;
            Fit();
        }
    }
    public ScaleMode Mode
    {
        get => mode;
        set
        {
            mode = value;
            Fit();
        }
    }

    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match
    {
        get => match;
        set
        {
            match = value;
            Fit();
        }
    }

    /// <summary>Physical pixels for each unit.</summary>
    public float ScaleFactor { get; private set; } = 1;
    public event Action? Scaled;

    protected override void OnWake()
    {
        world = Node.World;
        world!.ScreenChanged += Fit;
        Fit();
    }
    protected override void OnDestroy()
    {
        if (world != null) world.ScreenChanged -= Fit;
    }

    void Fit()
    {
        if (Node?.World is not { } w) return;
        var s = w.Screen / reference;
        ScaleFactor = mode == ScaleMode.Expand ? MathF.Min(s.X, s.Y) : MathF.Pow(2, float.Lerp(MathF.Log2(s.X), MathF.Log2(s.Y), match));
        Node.Pivot = Node.AnchorMin = Node.AnchorMax = Vector2.Zero;
        Node.AnchoredPosition = Vector2.Zero;
        Node.Scale = new(ScaleFactor);
        Node.SizeDelta = w.Screen / ScaleFactor;
        Scaled?.Invoke();
    }

    public Vector2 ToUnits(Vector2 screenPoint) => Node.ToLocal(screenPoint);
}
