using System.Numerics;

namespace Orb.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended }

public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);

/// <summary>
/// Takes what the window or a test reports, and hands it to the scene at the start of the next frame.
/// The left mouse button also appears as touch 0.
/// </summary>
public sealed class Input : IDisposable
{
    const double HoldTime = .5, DoubleClickTime = .35;
    readonly World world;
    readonly List<(Action Call, Press? Begins, bool Release)> queue = [];
    readonly HashSet<Key> down = [], pressed = [], released = [];
    readonly List<Node> hovered = [], chain = [];
    readonly Press[] presses = [new(0), new(1), new(2)];
    readonly List<Touch> touches = [];
    readonly Queue<(KeyEvent Event, Node Field, double Since)> held = new();
    readonly List<Action> postponed = [];

    internal Input(World world) => this.world = world;

    public Vector2 Position { get; private set; } = new(-1, -1);

    /// <summary>Where the pointer was pressed last; read by menus that open beside it.</summary>
    public Vector2 LastPress { get; private set; }
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>What the pointer looks like now; a pressed button keeps it.</summary>
    public PointerShape Shape { get; private set; }

    /// <summary>Whether any key or button was pressed in this frame.</summary>
    public bool AnyPressed { get; private set; }
    public bool ButtonDown(int button) => presses[button].Began;
    public bool ButtonHeld(int button) => presses[button].Held;
    public bool KeyPressed(Key key) => pressed.Contains(key);
    public bool KeyReleased(Key key) => released.Contains(key);

    /// <summary>Off: nothing reaches the scene, for instance during a short animation.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>Pixels that a press may stray before it becomes a drag, on a screen of the usual fineness.</summary>
    public const float UsualDragThreshold = 8;
    public float DragThreshold { get; set; } = UsualDragThreshold;

    /// <summary>Keys that no selected node has used. Whatever came last hears them first.</summary>
    public event Action<KeyEvent>? UnusedKey;

    /// <summary>Before the scene is told of a press anywhere.</summary>
    public event Action<PointerEvent>? AnyPress;

    /// <summary>Set by the focused text field; the window then offers text input there.</summary>
    public Box? TextArea { get; set; }

    /// <summary>
    /// Makes a change at once, or when the pressed button is let go: controls that are replaced under the pointer would swallow the press.
    /// </summary>
    public void WhenLetGo(Action change)
    {
        if (!presses.Any(p => p.Held)) change();
        else if (!postponed.Contains(change)) postponed.Add(change);
    }

    /// <summary>A press on this node, or on a part of it, does nothing when it ends.</summary>
    public void Forget(Node node)
    {
        foreach (var p in presses)
            for (var n = p.Click; n != null; n = n.Parent)
                if (n == node)
                {
                    p.Click = null;
                    break;
                }
    }

    // ---- reported by the window or a test

    public void Move(Vector2 screenPoint) => Add(() => Moved(screenPoint));
    public void Down(int button = 0, KeyModifiers modifiers = KeyModifiers.None) => queue.Add((() =>
    {
        presses[button].Modifiers = modifiers;
        Pressed(presses[button]);
    }, presses[button], false));
    public void Up(int button = 0) => queue.Add((() => Released(presses[button]), null, true));
    public void Wheel(Vector2 steps) => Add(() => Scrolled(steps));
    public void KeyDown(Key key, KeyModifiers modifiers = KeyModifiers.None, bool repeat = false)
        => Add(() => Typed(new KeyEvent { Key = key, Modifiers = modifiers, Repeat = repeat }));
    public void KeyUp(Key key) => Add(() =>
    {
        down.Remove(key);
        released.Add(key);
    });
    public void Text(string text) => Add(() => Typed(new KeyEvent { Text = text }));
    public void Compose(string text) => Add(() => Typed(new KeyEvent { Composition = text }));
    public void Leave() => Add(() =>
    {
        Position = new(-1, -1);
        Hover(null, new PointerEvent { Position = Position });
    });
    void Add(Action call) => queue.Add((call, null, false));

    internal void Deliver()
    {
        AnyPressed = false;
        pressed.Clear();
        released.Clear();
        touches.Clear();
        Selection.Watch(world);
        HandleHeld();
        foreach (var p in presses) p.Began = p.Ended = p.Moved = false;
        // A press and its release in one frame are told apart by handing the second over in the next.
        var taken = 0;
        var pressedNow = false;
        for (; taken < queue.Count; taken++)
        {
            if (queue[taken].Release && pressedNow || queue[taken].Begins is { } press && Waits(press)) break;
            try { queue[taken].Call(); }
            catch (Exception e) { World.Report(e, "input"); }
            pressedNow |= presses.Any(p => p.Began);
        }
        queue.RemoveRange(0, taken);
        if (postponed.Count > 0 && !presses.Any(p => p.Held))
        {
            var changes = postponed.ToArray();
            postponed.Clear();
            foreach (var change in changes) World.Tell(change, "a postponed change");
        }
        var main = presses[0];
        if (main.Began) touches.Add(new(0, Position, TouchPhase.Began));
        else if (main.Ended) touches.Add(new(0, Position, TouchPhase.Ended));
        else if (main.Held) touches.Add(new(0, Position, main.Moved ? TouchPhase.Moved : TouchPhase.Stationary));
        foreach (var p in presses) Hold(p);
        if (moved || hovered.Count > 0 && !hovered[0].Exists()) Hover(Target(), new PointerEvent { Position = Position });
        moved = false;
        if (!main.Held)
            Shape = hovered.Count > 0 && Owner<IPointerShape>(hovered[0])?.Get<IPointerShape>() is { } above
                ? above.Shape
                : PointerShape.Arrow;
    }

    /// <summary>Something else may lie under the resting pointer now.</summary>
    internal void SceneMoved() => moved = true;
    bool moved;

    sealed class Press(int button)
    {
        public readonly int Button = button;
        public bool Held, Began, Ended, Moved, Holding;
        public double Since, LastClick = -1;
        public Vector2 At, LastAt;
        public int Clicks;
        public string? Name;
        public Box Place;
        public KeyModifiers Modifiers;
        public Node? Hit, Up, Click, Drag;
        public bool Dragging, AtOnce;
    }

    Node? Target() => Enabled ? world.Renderer.Hit(Position)?.Node : null;

    /// <summary>What lay below the pointer when the press came that waits, and when that was.</summary>
    Node[]? below;
    double waitsSince;

    /// <summary>
    /// Whether a press must wait, with all that comes after it, until what covers everything has gone. A quick second one at the same
    /// place doesn't: it was meant for what goes.
    /// </summary>
    bool Waits(Press p)
    {
        if (Owner<IPassingCover>(Target())?.Get<IPassingCover>() is not { Leaves: true }) return false;
        if (below != null) return world.RealNow - waitsSince < HoldTime;
        if (IsRepeated(p)) return false;
        (below, waitsSince) = ([.. world.Renderer.Hits(Position).Select(g => g.Node)], world.RealNow);
        return true;
    }

    bool IsRepeated(Press p) => world.RealNow - p.LastClick < DoubleClickTime && (Position - p.LastAt).Length() < DragThreshold;

    PointerEvent Event(Press p, Node? target, Vector2 delta = default) => new()
    {
        Position = Position, PressPosition = p.At, Delta = delta, Button = p.Button, Clicks = p.Clicks, Modifiers = p.Modifiers,
        Dragging = p.Dragging, Target = target, Pressed = p.Hit, Dragged = p.Dragging ? p.Drag : null,
    };

    void Moved(Vector2 to)
    {
        var delta = to - Position;
        Position = to;
        var target = Target();
        Hover(target, new PointerEvent { Position = to, Delta = delta, Target = target });
        foreach (var p in presses)
        {
            if (!p.Held) continue;
            p.Moved = true;
            if (!p.Dragging && p.Drag.Exists() && (to - p.At).Length() >= (p.AtOnce ? .01f : DragThreshold))
            {
                p.Dragging = true;
                p.Drag = Taker(p.Drag, to - p.At);
                // What was pressed is let go: the finger meant the list, not the button on it.
                if (p.Up != p.Drag)
                {
                    Call<IPointerUp>(p.Up, h => h.OnPointerUp(Event(p, target)));
                    p.Up = null;
                }
                p.Click = null;
                Call<IDragBegin>(p.Drag, h => h.OnDragBegin(Event(p, target, to - p.At)));
                delta = to - p.At;
            }
            if (p.Dragging && p.Drag.Exists()) Call<IDrag>(p.Drag, h => h.OnDrag(Event(p, target, delta)));
        }
    }

    void Pressed(Press p)
    {
        AnyPressed = true;
        LastPress = Position;
        var target = Target();
        // What has only come up meanwhile wasn't meant.
        if (below?.Contains(target) == false) target = null;
        below = null;
        (p.Held, p.Began, p.Holding, p.Dragging, p.At, p.Since) = (true, true, false, false, Position, world.RealNow);
        p.Clicks = IsRepeated(p) ? p.Clicks + 1 : 1;
        var late = ComesLate(p, target);
        if (late) target = null;
        p.Hit = target;
        var e = Event(p, target);
        World.Tell(AnyPress, e, "a press");
        if (!Enabled)
        {
            p.Hit = p.Up = p.Click = p.Drag = null;
            return;
        }
        // A field that has just come up keeps the keyboard.
        if (!late) Selection.PressedOn(Owner<ISelect>(target));
        var down = Owner<IPointerDown>(target);
        p.Up = down ?? Owner<IPointerUp>(target);
        p.Click = Owner<IPointerClick>(target);
        if (!late) (p.Name, p.Place) = (p.Click?.Name, p.Click?.WorldBounds ?? default);
        p.Drag = Owner<IDrag>(target) ?? Owner<IDragBegin>(target);
        Call<IDragPrepare>(Owner<IDragPrepare>(target), h => h.OnDragPrepare(e));
        p.AtOnce = e.DragAtOnce;
        if (e.Caught)
        {
            p.Hit = p.Up = p.Click = null;
            return;
        }
        Call<IPointerDown>(down, h => h.OnPointerDown(e));
    }

    /// <summary>
    /// The second press of a double click means what the first one has pressed, not what came up in its place. A twin by the same name
    /// is the same to the player.
    /// </summary>
    bool ComesLate(Press p, Node? target)
        => p.Clicks > 1 && p.Place.Contains(Position) && Owner<IPointerClick>(target)?.Name != p.Name;

    static Node Taker(Node first, Vector2 direction)
    {
        for (var n = first; n != null; n = Owner<IDrag>(n.Parent))
            if (n.Components.All(c => c is not IDragChoice choice || !c.ActiveAndEnabled || choice.WantsDrag(direction)))
                return n;
        return first;
    }

    void Released(Press p)
    {
        if (!p.Held) return;
        var target = Target();
        (p.Held, p.Ended) = (false, true);
        var e = Event(p, target);
        Call<IPointerUp>(p.Up, h => h.OnPointerUp(e));
        if (!p.Dragging && p.Click.Exists() && (Owner<IPointerClick>(target) == p.Click || LeftThePointer(p.Click, p.At)))
        {
            (p.LastClick, p.LastAt) = (world.RealNow, Position);
            Call<IPointerClick>(p.Click, h => h.OnPointerClick(e));
        }
        if (p.Dragging)
        {
            Call<IDrop>(Owner<IDrop>(target), h => h.OnDrop(e));
            Call<IDragEnd>(p.Drag, h => h.OnDragEnd(e));
        }
        p.Dragging = false;
        p.Hit = null;
        p.Up = null;
        p.Click = null;
        p.Drag = null;
    }

    /// <summary>A button that still slides into its place was meant, although it has moved on before it was let go.</summary>
    bool LeftThePointer(Node control, Vector2 pressedAt)
        => Enabled && (Position - pressedAt).Length() < DragThreshold && !control.Contains(Position);

    void Hold(Press p)
    {
        var time = world.RealNow - p.Since;
        if (!p.Held || p.Holding || p.Dragging || time < HoldTime) return;
        var owner = Owner<IPointerHold>(p.Hit);
        if (time < owner?.Get<IPointerHold>()!.HoldTime) return;
        p.Holding = true;
        if (owner == null) return;
        // What the long press has done, the release must not do again or undo.
        p.Click = null;
        Call<IPointerHold>(owner, h => h.OnPointerHold(Event(p, p.Hit)));
    }

    void Scrolled(Vector2 steps)
    {
        var target = Target();
        Call<IScroll>(Owner<IScroll>(target), h => h.OnScroll(new PointerEvent { Position = Position, Scroll = steps, Target = target }));
    }

    /// <summary>Every ancestor of what is under the pointer counts as entered.</summary>
    void Hover(Node? target, PointerEvent e)
    {
        if (hovered.Count > 0 && hovered[0] == target) return;
        chain.Clear();
        for (var n = target; n != null; n = n.Parent) chain.Add(n);
        foreach (var n in hovered.ToArray())
            if (n.Exists() && !chain.Contains(n))
                Call<IPointerExit>(n, h => h.OnPointerExit(e));
        var entered = chain.Where(n => !hovered.Contains(n)).ToArray();
        hovered.Clear();
        hovered.AddRange(chain);
        foreach (var n in entered) Call<IPointerEnter>(n, h => h.OnPointerEnter(e));
    }

    void Typed(KeyEvent e)
    {
        if (e.Key != Key.None)
        {
            AnyPressed = true;
            down.Add(e.Key);
            pressed.Add(e.Key);
        }
        if (e.Key == Key.F11 || e.Key == Key.Enter && (e.Modifiers & KeyModifiers.Alt) != 0)
        {
            if (!e.Repeat) AppState.FullScreen = !AppState.FullScreen;
            return;
        }
        if (!Enabled) return;
        // A fast player types on while a window is still moving. What stays covered takes no keys.
        if (e.Key is not (Key.Escape or Key.Tab) && Selection.Current is { } field && field.Get<InputField>() != null
            && (held.Count > 0 || Selection.Covered(field))) held.Enqueue((e, field, world.RealNow));
        else Handle(e);
    }

    void HandleHeld()
    {
        while (held.TryPeek(out var next))
        {
            var still = next.Field == Selection.Current;
            if (still && world.RealNow - next.Since < HoldTime && Selection.Covered(next.Field)) return;
            held.Dequeue();
            if (still) Handle(next.Event);
        }
    }

    void Handle(KeyEvent e)
    {
        var chosen = Selection.Current;
        if (chosen != null && Selection.Covered(chosen)) chosen = null;
        for (var n = chosen; n.Exists() && !e.Used; n = n.Parent) Call<IKeyInput>(n, h => h.OnKey(e));
        if (e.Used || e.Text != null || e.Composition != null) return;
        if (e.Key is Key.Enter or Key.Space && Selection.Current?.Get<ISubmit>() != null)
        {
            // A window that closes must not act twice, and a key that is held presses once, like the pointer.
            if (chosen != null && !e.Repeat) Call<ISubmit>(chosen, h => h.OnSubmit());
            return;
        }
        if (e.Key == Key.Tab && Selection.Next(world, back: e.Shift)) return;
        foreach (var listener in UnusedKey?.GetInvocationList().Reverse() ?? []) ((Action<KeyEvent>)listener)(e);
    }

    /// <summary>The node itself or its nearest ancestor that handles an event.</summary>
    public static Node? Owner<T>(Node? from) where T : class
    {
        for (var n = from; n.Exists(); n = n.Parent)
            foreach (var c in n.Components)
                if (c is T && c.Enabled)
                    return n;
        return null;
    }

    static void Call<T>(Node? node, Action<T> call) where T : class
    {
        if (!node.Exists()) return;
        foreach (var c in node.Components.ToArray())
            if (c is T handler && c.ActiveAndEnabled)
                try { call(handler); }
                catch (Exception e) { World.Report(e, c); }
    }

    public void Dispose()
    {
        queue.Clear();
        Selection.Forget();
    }
}
