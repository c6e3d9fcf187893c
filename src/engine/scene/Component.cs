using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Orb.Engine;

/// <summary>Behaviour or looks on a node. Hooks run only while the node hangs on a <see cref="World"/>.</summary>
public abstract class Component
{
    bool enabled = true, woken, on, ended;
    internal bool Started, Waiting;
    internal Hooks Overrides;
    List<Routine>? routines;

    public Node Node { get; private set; } = null!;
    public bool Destroyed => ended || Node is { Destroyed: true };
    public string Name { get => Node.Name; set => Node.Name = value; }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Refresh();
        }
    }

    /// <summary>Enabled, on an active node, in a world.</summary>
    public bool ActiveAndEnabled => on;

    /// <summary>At the first activation, inside the call that builds or activates the node.</summary>
    protected virtual void OnWake() { }
    protected virtual void OnEnable() { }
    protected virtual void OnDisable() { }
    /// <summary>On a later step than waking, so that a caller can set the view up in between.</summary>
    protected virtual void OnStart() { }
    protected virtual void OnFixedUpdate() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnLateUpdate() { }
    protected virtual void OnDestroy() { }
    protected virtual void OnRectChanged() { }
    protected virtual void OnParentChanged() { }

    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>For properties after whose change there is something to do; false when the value stays the same.</summary>
    protected static bool SetField<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        return true;
    }

    /// <summary>Runs its first step at once; ends with the component or when its node becomes inactive.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        if (routines is { Count: > 8 }) routines.RemoveAll(r => !r.Running);
        return (Node.World ?? World.Current).Routines.Start(steps, this);
    }

    internal void Own(Routine routine) => (routines ??= []).Add(routine);

    public void StopRoutines()
    {
        if (routines is not { } all) return;
        // Whoever hears of an end may start another one.
        routines = null;
        foreach (var r in all) r.Stop();
    }

    /// <summary>Removes this component alone.</summary>
    public void Remove()
    {
        if (ended) return;
        Node.Detach(this);
        End();
    }

    internal void Bind(Node node)
    {
        Node = node;
        Overrides = HooksOf(GetType());
    }

    internal void Refresh()
    {
        if (ended) return;
        if (Node.Live && !woken)
        {
            woken = true;
            Guard(OnWake);
        }
        var now = enabled && Node.Live;
        if (now == on) return;
        on = now;
        var world = Node.World ?? World.Current;
        if (on)
        {
            world.Activate(this);
            Guard(OnEnable);
        }
        else
        {
            world.Deactivate(this);
            if (!Node.Live) StopRoutines();
            Guard(OnDisable);
        }
    }

    internal void End()
    {
        if (ended) return;
        enabled = false;
        if (on)
        {
            on = false;
            Node.World?.Deactivate(this);
            StopRoutines();
            Guard(OnDisable);
        }
        StopRoutines();
        ended = true;
        if (woken) Guard(OnDestroy);
    }

    internal void Start()
    {
        Started = true;
        Guard(OnStart);
    }
    internal void FixedUpdate() => OnFixedUpdate();
    internal void Update() => OnUpdate();
    internal void LateUpdate() => OnLateUpdate();
    internal void RectChanged()
    {
        if (woken && (Overrides & Hooks.Rect) != 0 && !Destroyed) Guard(OnRectChanged);
    }
    internal void ParentChanged()
    {
        if (woken && (Overrides & Hooks.Parent) != 0 && !Destroyed) Guard(OnParentChanged);
    }

    /// <summary>One failing component must not stop the frame of all others.</summary>
    void Guard(Action hook)
    {
        try { hook(); }
        catch (Exception e) { World.Report(e, this); }
    }

    [Flags]
    internal enum Hooks { None = 0, Fixed = 1, Update = 2, Late = 4, Rect = 8, Parent = 16, Start = 32 }

    static readonly ConcurrentDictionary<Type, Hooks> known = new();

    /// <summary>Only components that override a per-frame hook are visited in a frame.</summary>
    static Hooks HooksOf(Type type) => known.GetOrAdd(type, static t =>
    {
        bool Has(string name)
            => t.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes)?.DeclaringType
                != typeof(Component);
        return (Has(nameof(OnFixedUpdate)) ? Hooks.Fixed : 0) | (Has(nameof(OnUpdate)) ? Hooks.Update : 0)
            | (Has(nameof(OnLateUpdate)) ? Hooks.Late : 0)
            | (Has(nameof(OnRectChanged)) ? Hooks.Rect : 0) | (Has(nameof(OnParentChanged)) ? Hooks.Parent : 0)
            | (Has(nameof(OnStart)) ? Hooks.Start : 0);
    });

    public override string ToString() => $"{GetType().Name} on {Node}";
}
