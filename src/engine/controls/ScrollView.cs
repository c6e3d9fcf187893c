using System.Numerics;

namespace Orb.Engine;

public enum ScrollEdges { Elastic, Firm, None }

/// <summary>
/// Moves a content behind a window. It hangs on the viewport, which clips it, and keeps its anchored position when it grows:
/// with its pivot at the top, what is in sight stays where it is while rows are added below.
/// </summary>
public class ScrollView : Component, IDragPrepare, IDragBegin, IDrag, IDragEnd, IDragChoice, IScroll, IKeyInput
{
    const float WheelTime = .07f, Catch = 60;
    Node? content, viewport;
    Scrollbar? horizontalBar, verticalBar;
    [NotCopied] Vector2 velocity, glide, grab, former;
    [NotCopied] (Vector2 Position, Box View, Box Content) told;
    [NotCopied] readonly float[] shares = [-1, -1];
    [NotCopied] bool dragging;

    /// <summary>Makes a node the window of a new content, which hangs from its top or, sideways, from its left edge.</summary>
    public static ScrollView On(Node node, bool sideways = false)
    {
        node.GetOrAdd<ClipBox>();
        if (node.Get<Graphic>() == null) node.Add<HitArea>();
        var content = new Node("Content", node)
        { AnchorMin = new(0, sideways ? 0 : 1), AnchorMax = new(sideways ? 0 : 1, 1), Pivot = new(0, 1), SizeDelta = Vector2.Zero };
        var view = node.Add<ScrollView>();
        (view.Content, view.Horizontal, view.Vertical) = (content, sideways, !sideways);
        return view;
    }

    public Node? Content
    {
        get => content;
        set
        {
            content = value;
            if (value != null) value.MovesByPixels = true;
            Stop();
        }
    }

    /// <summary>The window; the view's own node, unless it is set.</summary>
    public Node Viewport { get => viewport.Live() ?? Node; set => viewport = value; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public ScrollEdges Edges { get; set; }

    /// <summary>Seconds that the content takes to spring back from beyond its end.</summary>
    public float Elasticity { get; set; } = .1f;

    /// <summary>Goes on moving after the finger has let go.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>The share of the speed that is left after a second.</summary>
    public float Deceleration { get; set; } = .135f;

    /// <summary>Units for each of the three lines that a wheel step moves; 0 for no wheel.</summary>
    public float Sensitivity { get; set; } = 25;

    public Scrollbar? HorizontalBar { get => horizontalBar; set => Connect(ref horizontalBar, value, MoveHorizontally); }
    public Scrollbar? VerticalBar { get => verticalBar; set => Connect(ref verticalBar, value, MoveVertically); }

    /// <summary>Shows a scrollbar only while there is something to scroll.</summary>
    public bool HidesBars { get; set; } = true;

    /// <summary>
    /// Told of every movement, and when the content or the window changes its size; the argument is <see cref="Position"/>. Callers may
    /// raise it, too.
    /// </summary>
    public Action<Vector2>? Changed { get; set; }

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get => velocity; set => velocity = value; }
    public bool Dragging => dragging;

    public void Stop() => velocity = glide = Vector2.Zero;

    // ---- where the content stands

    /// <summary>
    /// Of the way there is to scroll: (0, 0) at the lower left end, (1, 1) at the upper right one, beyond them when pulled over.
    /// </summary>
    public Vector2 Position
    {
        get => new(HorizontalPosition, VerticalPosition);
        set
        {
            HorizontalPosition = value.X;
            VerticalPosition = value.Y;
        }
    }

    public float HorizontalPosition { get => Along(0); set => Put(0, value); }
    public float VerticalPosition { get => Along(1); set => Put(1, value); }

    float Along(int axis)
    {
        if (!content.Exists()) return 0;
        var (view, all) = Bounds();
        var hidden = all.Size[axis] - view.Size[axis];
        if (hidden > .001f) return (view.Min[axis] - all.Min[axis]) / hidden;
        return view.Min[axis] > all.Min[axis] + .001f ? 1 : 0;
    }

    void Put(int axis, float place)
    {
        if (!content.Exists()) return;
        Layout.Settle();
        var (view, all) = Bounds();
        var by = view.Min[axis] - place * (all.Size[axis] - view.Size[axis]) - all.Min[axis];
        velocity[axis] = glide[axis] = 0;
        if (MathF.Abs(by) >= .005f) Carry(axis, by);
    }

    /// <summary>Moves the content while it flies or is held, as if it had stood there all the time: something above has grown.</summary>
    public void Carry(int axis, float by)
    {
        Shift(axis, by);
        former[axis] += by;
        grab[axis] -= by;
    }

    /// <summary>
    /// The window and the content in the same coordinates. A smaller content counts as large as the window, on the side of its pivot.
    /// </summary>
    (Box View, Box Content) Bounds()
    {
        var (window, parent) = (Viewport, content!.Parent);
        var view = window.Rect;
        if (parent != null && parent != window)
            view = Span(parent.ToLocal(window.ToWorld(view.Min)), parent.ToLocal(window.ToWorld(view.Max)));
        var (place, rect, scale) = (content.LocalPosition, content.Rect, content.Scale);
        var (min, max) = (place + rect.Min * scale, place + rect.Max * scale);
        var missing = Vector2.Max(Vector2.Zero, view.Size - (max - min));
        return (view, Span(min - missing * content.Pivot, max + missing * (Vector2.One - content.Pivot)));

        static Box Span(Vector2 a, Vector2 b) => Box.FromEdges(a.X, a.Y, b.X, b.Y);
    }

    bool Scrolls(int axis) => axis == 0 ? Horizontal : Vertical;

    void Shift(int axis, float by)
    {
        if (by == 0) return;
        var at = content!.AnchoredPosition;
        at[axis] += by;
        content.AnchoredPosition = at;
    }

    /// <summary>How far the content must move to stand within its ends again, if it were moved before.</summary>
    static float Missing(in (Box View, Box Content) b, int axis, float moved = 0)
    {
        var (low, high) = Way(b, axis);
        var missing = Math.Clamp(moved, low, high) - moved;
        // Places in a very long content are known less exactly; what is nearly there may rest.
        return MathF.Abs(missing) < .01f + b.Content.Size[axis] * 3e-7f ? 0 : missing;
    }

    /// <summary>The least and the greatest movement that leaves no gap.</summary>
    static (float Low, float High) Way(in (Box View, Box Content) b, int axis)
    {
        float low = b.View.Max[axis] - b.Content.Max[axis], high = b.View.Min[axis] - b.Content.Min[axis];
        return (MathF.Min(low, high), high);
    }

    /// <summary>Whether there is anything out of sight.</summary>
    public bool Scrollable => Scrolls(0) && CanScroll(0) || Scrolls(1) && CanScroll(1);

    /// <summary>
    /// Brings a part of the content into sight, with a little of what is around it. Pages are left to those who turn them.
    /// </summary>
    public virtual void Reveal(Node part)
    {
        const float margin = 14;
        if (!content.Exists() || Sensitivity == 0) return;
        Layout.Settle();
        var (bounds, parent, box) = (Bounds(), content.Parent ?? Node, part.WorldBounds);
        var (min, max) = (parent.ToLocal(box.Min) - new Vector2(margin), parent.ToLocal(box.Max) + new Vector2(margin));
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Scrolls(axis) || !CanScroll(axis)) continue;
            var (low, high) = Way(bounds, axis);
            var by = min[axis] < bounds.View.Min[axis]
                ? bounds.View.Min[axis] - min[axis]
                : MathF.Min(0, bounds.View.Max[axis] - max[axis]);
            if (by == 0) continue;
            velocity[axis] = glide[axis] = 0;
            Shift(axis, Math.Clamp(by, low, high));
        }
    }

    // ---- each frame

    protected override void OnLateUpdate()
    {
        if (!content.Exists()) return;
        Layout.Settle();
        var seconds = Clock.RealDelta;
        if (seconds > 0)
            for (var axis = 0; axis < 2; axis++)
                if (dragging) Follow(axis, seconds);
                else if (Scrolls(axis)) Move(axis, seconds);
        former = content.AnchoredPosition;
        Tell();
    }

    /// <summary>The speed of the last few frames, so that a finger that rests before it lets go throws nothing.</summary>
    void Follow(int axis, float seconds)
    {
        var now = (content!.AnchoredPosition[axis] - former[axis]) / seconds;
        velocity[axis] = !Inertia ? 0 : velocity[axis] == 0 ? now : float.Lerp(now, velocity[axis], MathF.Exp(-seconds / .04f));
    }

    void Move(int axis, float seconds)
    {
        var bounds = Bounds();
        if (glide[axis] != 0)
        {
            var step = MathF.Abs(glide[axis]) < .5f ? glide[axis] : glide[axis] * (1 - MathF.Exp(-seconds / WheelTime));
            glide[axis] -= step;
            Shift(axis, step);
            return;
        }
        var missing = Edges == ScrollEdges.None ? 0 : Missing(bounds, axis);
        if (missing == 0 && velocity[axis] == 0) return;
        // Nobody pulls that far: the content has become shorter, and an empty window would wait for it.
        if (MathF.Abs(missing) > bounds.View.Size[axis])
        {
            velocity[axis] = 0;
            Shift(axis, missing);
            return;
        }
        if (missing != 0 && Edges == ScrollEdges.Elastic)
        {
            Spring(axis, missing, -missing, seconds);
            return;
        }
        if (!Inertia || missing != 0)
        {
            velocity[axis] = 0;
            Shift(axis, missing);
            return;
        }

        var rate = Math.Clamp(Deceleration, 0, 1);
        var left = MathF.Pow(rate, seconds);
        var way = rate is > 0 and < 1 ? velocity[axis] * (left - 1) / MathF.Log(rate) : velocity[axis] * seconds * rate;
        var over = Edges == ScrollEdges.None ? 0 : Missing(bounds, axis, way);
        if (over != 0 && Edges == ScrollEdges.Elastic)
        {
            Spring(axis, way + over, 0, seconds);
            return;
        }
        Shift(axis, way + over);
        velocity[axis] *= left;
        if (over != 0 || MathF.Abs(velocity[axis]) < 15) velocity[axis] = 0;
    }

    /// <summary>A spring without swing pulls the content to its end, from where it stands beyond it and at the speed that it has.</summary>
    void Spring(int axis, float toEnd, float beyond, float seconds)
    {
        var pull = 2 / MathF.Max(Elasticity, .001f);
        var (start, fading) = (velocity[axis] + pull * beyond, MathF.Exp(-pull * seconds));
        var place = (beyond + start * seconds) * fading;
        velocity[axis] = (velocity[axis] - pull * start * seconds) * fading;
        if (MathF.Abs(place) < .1f && MathF.Abs(velocity[axis]) < 10) place = velocity[axis] = 0;
        Shift(axis, toEnd + place);
    }

    void Tell()
    {
        var (view, all) = Bounds();
        var now = (content!.AnchoredPosition, view, all);
        if (told == now) return;
        told = now;
        Show(horizontalBar, 0, view, all);
        Show(verticalBar, 1, view, all);
        if (!dragging) Node.World?.Input.SceneMoved();
        OnChanged(Position);
    }

    protected virtual void OnChanged(Vector2 position) => Changed?.Invoke(position);

    // ---- scrollbars

    void Show(Scrollbar? bar, int axis, Box view, Box all)
    {
        if (!bar.Exists()) return;
        var pulled = MathF.Abs(Missing((view, all), axis));
        var share = all.Size[axis] > 0 ? (view.Size[axis] - pulled) / all.Size[axis] : 1;
        // Only news is written: somebody may have given the handle a least size.
        if (shares[axis] != share)
        {
            shares[axis] = share;
            bar.Size = share;
        }
        bar.SetWithoutEvent(Along(axis));
        if (HidesBars) bar.Node.Active = all.Size[axis] > view.Size[axis] + .01f;
    }

    static void Connect(ref Scrollbar? field, Scrollbar? bar, Action<float> move)
    {
        if (field != null) field.Moves = null;
        field = bar;
        if (bar != null) bar.Moves = move;
    }

    void MoveHorizontally(float place) => HorizontalPosition = place;
    void MoveVertically(float place) => VerticalPosition = place;

    // ---- finger and wheel

    /// <summary>A touch stops a flying content, and then means nothing else.</summary>
    public virtual void OnDragPrepare(PointerEvent e)
    {
        if (e.Button != 0) return;
        if (velocity.Length() > Catch) e.Caught = true;
        Stop();
        Outer?.OnDragPrepare(e);
    }

    ScrollView? Outer => Node.Parent?.GetInParents<ScrollView>();

    /// <summary>Across its axis, or with nothing to scroll, a drag belongs to the scroll view around this one.</summary>
    public virtual bool WantsDrag(Vector2 direction)
    {
        var axis = MathF.Abs(direction.X) > MathF.Abs(direction.Y) ? 0 : 1;
        return Scrolls(axis) && CanScroll(axis);
    }

    bool CanScroll(int axis) => content.Exists() && Bounds() is var (view, all) && all.Size[axis] > view.Size[axis] + .01f;

    public virtual void OnDragBegin(PointerEvent e)
    {
        if (e.Button != 0 || !content.Exists()) return;
        dragging = true;
        Stop();
        // Caught beyond its end, the content doesn't jump: the finger holds it where it would have pulled it.
        var bounds = Bounds();
        former = content.AnchoredPosition;
        grab = Pointer(e) - former - new Vector2(Pull(0), Pull(1));

        float Pull(int axis)
        {
            var beyond = -Missing(bounds, axis);
            return Edges == ScrollEdges.Elastic && beyond != 0 ? Pulled(beyond, bounds.View.Size[axis]) - beyond : 0;
        }
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (e.Button != 0 || !dragging || !content.Exists()) return;
        var bounds = Bounds();
        var wanted = Pointer(e) - grab - content.AnchoredPosition;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!Scrolls(axis)) continue;
            var missing = Edges == ScrollEdges.None ? 0 : Missing(bounds, axis, wanted[axis]);
            Shift(axis, wanted[axis] + missing - (Edges == ScrollEdges.Elastic ? Given(missing, bounds.View.Size[axis]) : 0));
        }
    }

    public virtual void OnDragEnd(PointerEvent e)
    {
        if (e.Button == 0) dragging = false;
    }

    Vector2 Pointer(PointerEvent e) => (content!.Parent ?? Node).ToLocal(e.Position);

    /// <summary>The further the finger pulls beyond the end, the less the content gives; never more than the window's length.</summary>
    static float Given(float pulled, float length)
        => length <= 0 ? 0 : MathF.Sign(pulled) * length * (1 - 1 / (MathF.Abs(pulled) * .55f / length + 1));
    static float Pulled(float given, float length)
        => length <= 0 ? 0 : MathF.Sign(given) * length / .55f * (1 / (1 - MathF.Min(MathF.Abs(given) / length, .99f)) - 1);

    public virtual void OnScroll(PointerEvent e)
    {
        var (x, y) = (e.Scroll.X, e.Scroll.Y);
        // A plain wheel also moves what only goes sideways, unless something around it goes up and down.
        if (Horizontal && !Vertical && x == 0 && Outer == null) x = -y;
        var used = Glide(0, -x) | Glide(1, -y);
        if (!used) Outer?.OnScroll(e);
    }

    /// <summary>What is only to be read moves as well, and so does a list in which some control has the focus.</summary>
    public virtual void OnKey(KeyEvent e)
    {
        if (!content.Exists()) return;
        var page = Viewport.Size / MathF.Max(1, Sensitivity * 3) * .9f;
        e.Used = e.Key switch
        {
            Key.Down => Glide(1, 1),
            Key.Up => Glide(1, -1),
            Key.Right => Glide(0, -1),
            Key.Left => Glide(0, 1),
            Key.PageDown => Glide(1, page.Y),
            Key.PageUp => Glide(1, -page.Y),
            _ => false,
        };
    }

    /// <summary>The wheel moves in steps, the content runs after it smoothly and stops at its end.</summary>
    bool Glide(int axis, float steps)
    {
        if (steps == 0 || !Scrolls(axis) || Sensitivity == 0 || !CanScroll(axis)) return false;
        var (low, high) = Way(Bounds(), axis);
        velocity[axis] = 0;
        glide[axis] = Math.Clamp(glide[axis] + steps * Sensitivity * 3, low, high);
        return true;
    }

    protected override void OnDisable()
    {
        // Somebody may hide the bars meanwhile.
        told = default;
        dragging = false;
        Stop();
    }
}
