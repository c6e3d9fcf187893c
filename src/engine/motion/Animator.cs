namespace Orb.Engine;

/// <summary>Where an animator stands: the state, and how much of it has passed (1 is its end; a state without length has ended).</summary>
public readonly record struct StateInfo(string Name, double Time, double Length);

/// <summary>
/// Shows one of several named states of a view, and moves over to another one when told so: by name, by a flag, a
/// trigger or a number. Values that a state doesn't mention return to what the view was built with. The first state is
/// there from the beginning, as if it had been played to its end. Disabled or inactive, it keeps its place.
/// </summary>
/// <example>
/// <code>
/// var look = window.Add&lt;Animator&gt;().Flag("Open", on: "Open", off: "Closed");
/// look.State("Closed", .16).Fade(frame, 0, Ease.InQuad);
/// look.State("Open", .28).Fade(frame, 1).Scale(frame, Ease.OutBack, (0, .86f), (.28, 1)).Call(.1, shine.Play);
/// </code>
/// </example>
public sealed partial class Animator : Component
{
    readonly Dictionary<string, double> numbers = [];
    readonly List<string> changed = [], fired = [];
    bool ready, replay = true;
    float speed = 1;
    [NotCopied] IDisposable? ticking;

    /// <summary>Negative: backwards.</summary>
    public float Speed
    {
        get => speed;
        set
        {
            if (speed == value) return;
            speed = value;
            foreach (var l in layers) l.Moving = l.Current != null;
        }
    }

    /// <summary>Keeps its pace when the game's time is slowed or stopped.</summary>
    public bool RealTime { get; set; }

    /// <summary>Something is still moving or about to. Endless states never stop.</summary>
    public bool Playing => ActiveAndEnabled && (changed.Count > 0 || layers.Exists(static l => l.Moving));

    /// <summary>For routines: waits until nothing moves any more.</summary>
    public Wait Over => Wait.While(() => Playing);

    public StateInfo Current => StateOf(0);

    public StateInfo StateOf(int layer)
    {
        Prepare();
        return layers[layer] is { Current: { } s } l ? new(s.Name, s.Length == 0 ? 1 : l.Time / s.Length, s.Length) : new("", 1, 0);
    }

    // ---- what moves it

    public double GetNumber(string name) => numbers.GetValueOrDefault(name);
    public bool GetFlag(string name) => GetNumber(name) != 0;
    public void Set(string name, bool value) => Set(name, value ? 1 : 0);

    /// <summary>Transitions follow at the animation station of this frame.</summary>
    public void Set(string name, double value)
    {
        if (GetNumber(name) == value) return;
        numbers[name] = value;
        if (!changed.Contains(name)) changed.Add(name);
    }

    /// <summary>
    /// A flag that falls back once a transition has used it. If no transition asks for it, it plays the state of its own name.
    /// </summary>
    public void Trigger(string name)
    {
        numbers[name] = 1;
        if (!fired.Contains(name)) fired.Add(name);
        if (!changed.Contains(name)) changed.Add(name);
    }

    public void ResetTrigger(string name)
    {
        numbers[name] = 0;
        fired.Remove(name);
        changed.Remove(name);
    }

    /// <summary>Plays a state, unless it is just being played. False when there is none of this name.</summary>
    public bool Play(string name) => Find(name) is { } to && (to.Layer.Current == to.State && to.Layer.Moving || Enter(to, 0));

    /// <summary>Plays a state from a point between 0 and 1.</summary>
    public bool Play(string name, double from) => Find(name) is { } to && Enter(to, from);

    // ---- running

    protected override void OnWake() => Prepare();

    protected override void OnEnable()
    {
        ticking = Node.World!.On(Phase.Animation, () => Tick(RealTime ? Clock.RealDelta : Clock.Delta));
        if (replay && intro != null) Play(intro, 0);
        replay = false;
    }

    protected override void OnDisable()
    {
        ticking?.Dispose();
        replay = !Node.ActiveInTree;
    }

    void Prepare()
    {
        if (ready || layers[0].States.Count == 0) return;
        ready = true;
        foreach (var p in properties) p.Remember();
        foreach (var l in layers)
            if (l.States.Count > 0)
                Enter((l, l.States[0]), l.States[0].Endless ? 0 : 1);
    }

    internal void Tick(double delta)
    {
        Prepare();
        if (changed.Count > 0) Decide();
        var moved = false;
        for (var i = 0; i < layers.Count; i++)
        {
            var layer = layers[i];
            if (layer.Current is not { } state) continue;
            if (layer.Moving || state.Pace != null) moved |= Advance(layer, state, delta);
            if (layer.Current == state) Follow(layer, state, moved);
        }
        if (moved) Show();
    }

    /// <summary>Transitions out of any state answer to a change.</summary>
    void Decide()
    {
        for (var i = 0; i < changed.Count; i++)
        {
            var name = changed[i];
            var trigger = fired.Contains(name);
            var link = links.Find(l => l.Name == name && l.Holds(this));
            if (link == null && (!trigger || Asked(name))) continue;
            if (trigger) Use(name);
            if (Find(link?.To ?? name) is { } to && (trigger || to.Layer.Current != to.State)) Enter(to, 0);
        }
        changed.Clear();
    }

    bool Asked(string name) => layers.Exists(l => l.States.Exists(s => s.Links.Exists(k => k.Name == name)));
    void Use(string name)
    {
        if (fired.Remove(name)) numbers[name] = 0;
    }

    /// <summary>Transitions out of one state hold as long as it lasts.</summary>
    void Follow(Layer layer, Pose state, bool moved)
    {
        Link? link = null;
        foreach (var l in state.Links)
            if (l.Holds(this))
            {
                link = l;
                break;
            }
        if (link != null) Use(link.Name);
        if ((link?.To ?? (layer.Moving ? null : state.Next)) is not { } next || Find(next) is not { } to || to.State == state) return;
        // The next one begins where this one ends, though a long frame may have passed over that.
        if (moved) Show();
        Enter(to, 0);
    }

    bool Advance(Layer layer, Pose state, double delta)
    {
        var pace = speed * (state.Pace == null ? 1 : GetNumber(state.Pace));
        var to = layer.Time + (layer.Fresh ? 0 : delta * pace);
        if (!state.Endless) to = Math.Clamp(to, 0, state.Length);
        var moved = layer.Fresh || to != layer.Time;
        layer.Fresh = false;
        layer.Time = to;
        layer.Moving = state.Endless || pace >= 0 && to < state.Length || pace < 0 && to > 0;
        var from = layer.Seen;
        layer.Seen = to;
        foreach (var (at, action) in state.Calls)
        {
            if (!state.Crosses(at, from, to)) continue;
            World.Tell(action, this);
            // The call may have led elsewhere.
            if (layer.Current != state || layer.Fresh) break;
        }
        return moved;
    }

    bool Enter((Layer Layer, Pose State) to, double part)
    {
        Prepare();
        var (layer, state) = to;
        World.Tell(layer.Current?.Left, this, this);
        if (layer == layers[0])
            foreach (var p in properties)
                p.Leave();
        foreach (var t in state.Tracks) t.Begin();
        layer.Current = state;
        layer.Time = Math.Clamp(part, 0, 1) * state.Length;
        layer.Seen = part > 0 ? layer.Time : -1e-9;
        layer.Moving = layer.Fresh = part < 1 || state.Endless || speed < 0;
        World.Tell(state.Entered, this, this);
        if (layer.Current == state) Show();
        return true;
    }

    void Show()
    {
        var rest = layers[0] is { Current.Length: > 0 } b ? Math.Min(b.Time / b.Current.Length, 1) : 1;
        foreach (var p in properties) p.Rest(rest);
        foreach (var l in layers)
            if (l.Weight > 0 && l.Current is { } state)
                foreach (var t in state.Tracks)
                    t.Mix(state.Place(l.Time), l.Weight);
        foreach (var p in properties) p.Write();
    }

    (Layer Layer, Pose State)? Find(string name)
    {
        foreach (var l in layers)
            foreach (var s in l.States)
                if (s.Name == name)
                    return (l, s);
        return null;
    }
}
