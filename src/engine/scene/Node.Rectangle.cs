using System.Numerics;

namespace Orb.Engine;

public sealed partial class Node
{
    Vector2 anchorMin = new(.5f), anchorMax = new(.5f), pivot = new(.5f), anchored, sizeDelta = new(100), scale = Vector2.One;
    float rotation;
    Vector2 lastSize = new(float.NaN);
    Matrix3x2 world;
    bool worldKnown;

    /// <summary>Where the rectangle's lower left anchor stands in the parent, from (0, 0) to (1, 1).</summary>
    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point of the rectangle that is placed, and about which it turns and grows.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>The pivot's distance from its point between the anchors.</summary>
    public Vector2 AnchoredPosition { get => anchored; set => Set(ref anchored, value); }

    /// <summary>The size beyond the distance of the anchors; the whole size when they coincide.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }
    public Vector2 Scale { get => scale; set => Set(ref scale, value); }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value) return;
            rotation = value;
            Moved();
        }
    }

    public Vector2 OffsetMin
    {
        get => anchored - sizeDelta * pivot;
        set
        {
            var d = value - OffsetMin;
            sizeDelta -= d;
            anchored += d * (Vector2.One - pivot);
            Resized();
        }
    }

    public Vector2 OffsetMax
    {
        get => anchored + sizeDelta * (Vector2.One - pivot);
        set
        {
            var d = value - OffsetMax;
            sizeDelta += d;
            anchored += d * pivot;
            Resized();
        }
    }

    Vector2 ComputeSize() => ParentSize * (anchorMax - anchorMin) + sizeDelta;
    Vector2 ParentSize => Parent?.Size ?? Vector2.Zero;

    public Vector2 Size
    {
        get => float.IsNaN(lastSize.X) ? ComputeSize() : lastSize;
        set => SizeDelta = value - ParentSize * (anchorMax - anchorMin);
    }

    public float Width { get => Size.X; set => Size = new(value, Size.Y); }
    public float Height { get => Size.Y; set => Size = new(Size.X, value); }

    /// <summary>The rectangle in the node's own space, whose origin is the pivot.</summary>
    public Box Rect
    {
        get
        {
            var s = Size;
            return new(-pivot.X * s.X, -pivot.Y * s.Y, s.X, s.Y);
        }
    }

    Vector2 AnchorPoint
    {
        get
        {
            if (Parent is not { } p) return Vector2.Zero;
            var at = anchorMin + (anchorMax - anchorMin) * pivot;
            return (at - p.pivot) * p.Size;
        }
    }

    /// <summary>The pivot's place seen from the parent's pivot.</summary>
    public Vector2 LocalPosition { get => AnchorPoint + anchored; set => AnchoredPosition = value - AnchorPoint; }

    public Vector2 WorldPosition
    {
        get => Vector2.Transform(Vector2.Zero, WorldMatrix);
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    /// <summary>The accumulated scale (turning aside).</summary>
    public Vector2 WorldScale
    {
        get
        {
            var m = WorldMatrix;
            return new(MathF.Sqrt(m.M11 * m.M11 + m.M12 * m.M12), MathF.Sqrt(m.M21 * m.M21 + m.M22 * m.M22));
        }
    }

    public Matrix3x2 WorldMatrix
    {
        get
        {
            if (worldKnown) return world;
            var m = Matrix3x2.CreateScale(scale);
            if (rotation != 0) m *= Matrix3x2.CreateRotation(rotation * MathF.PI / 180);
            m *= Matrix3x2.CreateTranslation(LocalPosition);
            world = Parent == null ? m : m * Parent.WorldMatrix;
            worldKnown = true;
            return world;
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, WorldMatrix);
    public Vector2 ToLocal(Vector2 point) => Matrix3x2.Invert(WorldMatrix, out var back) ? Vector2.Transform(point, back) : Vector2.Zero;

    /// <summary>False for everything that is shrunk to nothing.</summary>
    public bool Contains(Vector2 worldPoint)
        => Matrix3x2.Invert(WorldMatrix, out var back) && Rect.Contains(Vector2.Transform(worldPoint, back));

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void WorldCorners(Span<Vector2> corners)
    {
        var r = Rect;
        corners[0] = ToWorld(r.Min);
        corners[1] = ToWorld(new(r.Left, r.Top));
        corners[2] = ToWorld(r.Max);
        corners[3] = ToWorld(new(r.Right, r.Bottom));
    }

    public Box WorldBounds
    {
        get
        {
            Span<Vector2> c = stackalloc Vector2[4];
            WorldCorners(c);
            var min = Vector2.Min(Vector2.Min(c[0], c[1]), Vector2.Min(c[2], c[3]));
            var max = Vector2.Max(Vector2.Max(c[0], c[1]), Vector2.Max(c[2], c[3]));
            return Box.FromEdges(min.X, min.Y, max.X, max.Y);
        }
    }

    /// <summary>Fills the parent, with a margin on each side.</summary>
    public Node Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        sizeDelta = new(-left - right, -bottom - top);
        anchored = new(left + sizeDelta.X * pivot.X, bottom + sizeDelta.Y * pivot.Y);
        Resized();
        return this;
    }

    /// <summary>
    /// Places the node in its parent's coordinates counted from the upper left corner, y downwards, as drawings are measured.
    /// </summary>
    public Node Place(float x, float y, float width, float height)
    {
        anchorMin = anchorMax = new(0, 1);
        sizeDelta = new(width, height);
        anchored = new(x + pivot.X * width, -y - (1 - pivot.Y) * height);
        Resized();
        return this;
    }

    /// <summary>Ties the node to one point of its parent, with its own same point.</summary>
    public Node Dock(float x, float y, float dx = 0, float dy = 0, float? width = null, float? height = null)
    {
        anchorMin = anchorMax = pivot = new(x, y);
        anchored = new(dx, dy);
        sizeDelta = new(width ?? sizeDelta.X, height ?? sizeDelta.Y);
        Resized();
        return this;
    }

    /// <summary>One axis at a time: ties the node to its parent's left (0) or upper (1) edge at a distance.</summary>
    internal void PlaceAlong(int axis, float from, float size)
    {
        var at = axis == 0 ? from + size * pivot.X : -from - size * (1 - pivot.Y);
        if (anchorMin[axis] == axis && anchorMax[axis] == axis && sizeDelta[axis] == size && anchored[axis] == at) return;
        anchorMin[axis] = anchorMax[axis] = axis;
        sizeDelta[axis] = size;
        anchored[axis] = at;
        Resized();
    }

    internal void SetSizeAlong(int axis, float size)
    {
        var now = Size;
        if (now[axis] == size) return;
        now[axis] = size;
        Size = now;
    }

    internal bool LayoutMarked;

    /// <summary>The tree is drawn at whole pixels: right for everything that slides slowly.</summary>
    public bool MovesByPixels { get; set; }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        var sized = !(System.Runtime.CompilerServices.Unsafe.AreSame(ref field, ref anchored)
            || System.Runtime.CompilerServices.Unsafe.AreSame(ref field, ref scale));
        field = value;
        if (sized) Resized();
        else Moved();
    }

    void Resized()
    {
        Moved();
        CheckSize();
    }

    void Moved()
    {
        ForgetMatrix();
        World?.Renderer.Touch();
    }

    void ForgetMatrix()
    {
        if (!worldKnown) return;
        worldKnown = false;
        foreach (var c in children) c.ForgetMatrix();
    }

    /// <summary>Tells components and stretched children when the resulting size has changed.</summary>
    internal void CheckSize()
    {
        var size = ComputeSize();
        if (size == lastSize) return;
        lastSize = size;
        ForgetMatrix();
        Layout.Resized(this);
        for (var i = 0; i < components.Count; i++)
        {
            var c = components[i];
            c.RectChanged();
            i = Stand(components, i, c);
        }
        for (var i = 0; i < children.Count; i++)
        {
            var c = children[i];
            if (c.anchorMin == c.anchorMax) continue;
            c.CheckSize();
            i = Stand(children, i, c);
        }
    }

    internal void CopyRectangle(Node from)
    {
        anchorMin = from.anchorMin;
        anchorMax = from.anchorMax;
        pivot = from.pivot;
        anchored = from.anchored;
        sizeDelta = from.sizeDelta;
        scale = from.scale;
        rotation = from.rotation;
        MovesByPixels = from.MovesByPixels;
        lastSize = new(float.NaN);
        ForgetMatrix();
    }

    void PlaceAt(Matrix3x2 target)
    {
        var local = target;
        if (Parent != null && Matrix3x2.Invert(Parent.WorldMatrix, out var back)) local = target * back;
        scale = new(MathF.Sqrt(local.M11 * local.M11 + local.M12 * local.M12), MathF.Sqrt(local.M21 * local.M21 + local.M22 * local.M22));
        if (local.M11 * local.M22 - local.M12 * local.M21 < 0) scale.Y = -scale.Y;
        rotation = MathF.Atan2(local.M12, local.M11) * 180 / MathF.PI;
        anchored = new Vector2(local.M31, local.M32) - AnchorPoint;
        ForgetMatrix();
    }
}
