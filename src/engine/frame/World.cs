using System.Numerics;

namespace Orb.Engine;

/// <summary>The stations of a frame, in their fixed order.</summary>
public enum Phase { Input, Start, FixedUpdate, Update, Motion, Animation, PreLate, LateUpdate, Layout, Draw, EndOfFrame }

/// <summary>One scene with its clock. <see cref="Step"/> runs a frame; no behaviour depends on a real window.</summary>
public sealed class World : IDisposable
{
    /// <summary>Where failures of components, routines and handlers go. They never stop the frame.</summary>
    public static Action<Exception, object?> Report { get; set; } = (e, who) => Console.Error.WriteLine($"{who}: {e}");
    public static World Current { get; private set; } = null!;

    readonly List<Action>[] phases = Enumerable.Range(0, Enum.GetValues<Phase>().Length).Select(_ => new List<Action>()).ToArray();
    readonly Roster waiting = new(), fixedOnes = new(), updating = new(), late = new();
    readonly List<Node> doomed = [];
    double fixedLeft;

    public World(float width = 1334, float height = 750)
    {
        Thread = new MainThread();
        // Other threads may post work from here on.
        Current = this;
        Routines = new Routines(this);
        Renderer = new Renderer(this);
        Input = new Input(this);
        Tweens = new Tweens();
        Sounds = new SoundPlayer();
        On(Phase.Motion, () =>
        {
            Tweens.Tick(Delta, RealDelta);
            Sounds.Tick(RealDelta);
        });
        Screen = new Vector2(width, height);
        Root = new Node("World") { Pivot = Vector2.Zero, SizeDelta = Screen };
        Root.SetWorld(this);
    }

    public Node Root { get; }
    public MainThread Thread { get; }
    public Routines Routines { get; }
    public Renderer Renderer { get; }
    public Input Input { get; }
    public Tweens Tweens { get; }
    public SoundPlayer Sounds { get; }
    public float FixedDelta { get; set; } = .02f;
    public float TimeScale { get; set; } = 1;
    public float Delta { get; private set; }
    public float RealDelta { get; private set; }
    public double Now { get; private set; }
    public double RealNow { get; private set; }
    public long Frame { get; private set; }
    public Phase Station { get; private set; } = Phase.EndOfFrame;

    Vector2 screen;
    /// <summary>The drawn surface in physical pixels.</summary>
    public Vector2 Screen
    {
        get => screen;
        set
        {
            value = Vector2.Max(value, Vector2.One);
            if (screen == value) return;
            screen = value;
            if (Root != null) Root.SizeDelta = value;
            ScreenChanged?.Invoke();
            Renderer.Reset();
        }
    }
    public event Action? ScreenChanged;

    Box? safeArea;
    /// <summary>
    /// The part of the screen that no notch or rounded corner hides, in pixels. All of it, unless a device says otherwise.
    /// </summary>
    public Box SafeArea { get => safeArea ?? new(0, 0, screen.X, screen.Y); set => safeArea = value; }

    /// <summary>Runs an action in each frame at a station until the result is disposed.</summary>
    public IDisposable On(Phase phase, Action action)
    {
        var list = phases[(int)phase];
        list.Add(action);
        return new Subscription(() =>
        {
            var i = list.IndexOf(action);
            if (i >= 0) list[i] = null!;
        });
    }

    internal sealed class Subscription(Action end) : IDisposable
    {
        Action? end = end;
        public void Dispose()
        {
            end?.Invoke();
            end = null;
        }
    }

    /// <summary>
    /// Tells the handlers of others: what fails there is reported, keeps no other from hearing it, and leaves nothing here half done.
    /// </summary>
    public static void Tell(Action? handlers, object? who)
    {
        foreach (var one in Delegate.EnumerateInvocationList(handlers))
            try { one(); }
            catch (Exception e) { Report(e, who); }
    }

    public static void Tell<T>(Action<T>? handlers, T what, object? who)
    {
        foreach (var one in Delegate.EnumerateInvocationList(handlers))
            try { one(what); }
            catch (Exception e) { Report(e, who); }
    }

    /// <summary>One whole frame without drawing to a window; the host shows what <see cref="Renderer"/> has drawn.</summary>
    public void Step(double seconds)
    {
        Current = this;
        using var context = Thread.Enter();
        seconds = Math.Clamp(seconds, 0, 1);
        Frame++;
        RealDelta = (float)seconds;
        RealNow += seconds;
        Delta = RealDelta * TimeScale;
        Now += seconds * TimeScale;

        Enter(Phase.Input);
        Input.Deliver();
        Enter(Phase.Start);
        Run(waiting, static c =>
        {
            c.Waiting = false;
            if (!c.Started) c.Start();
        }, clear: true);
        fixedLeft += Delta;
        // After a long stall a few steps are enough: the rest would only lengthen it.
        for (var steps = 0; fixedLeft >= FixedDelta && steps < 8; steps++)
        {
            fixedLeft -= FixedDelta;
            Enter(Phase.FixedUpdate);
            Run(fixedOnes, static c => c.FixedUpdate());
            Routines.Resume(Station);
        }
        if (fixedLeft > FixedDelta) fixedLeft = 0;
        Enter(Phase.Update);
        Run(updating, static c => c.Update());
        Enter(Phase.Motion);
        Routines.Resume(Station);
        Thread.Pump();
        Enter(Phase.Animation);
        Enter(Phase.PreLate);
        Enter(Phase.LateUpdate);
        Run(late, static c => c.LateUpdate());
        Enter(Phase.Layout);
        Layout.Settle();
        Enter(Phase.Draw);
        Renderer.Draw();
        Enter(Phase.EndOfFrame);
        Routines.Resume(Station);
        Bury();
        if (afterFrame.Count == 0) return;
        var now = afterFrame.ToArray();
        afterFrame.Clear();
        foreach (var action in now)
            try { action(); }
            catch (Exception e) { Report(e, "after the frame"); }
    }

    void Enter(Phase phase)
    {
        Station = phase;
        var list = phases[(int)phase];
        var gone = false;
        for (var i = 0; i < list.Count; i++)
        {
            if (list[i] is not { } action)
            {
                gone = true;
                continue;
            }
            try { action(); }
            catch (Exception e) { Report(e, phase); }
        }
        if (gone) list.RemoveAll(a => a == null);
    }

    static void Run(Roster roster, Action<Component> call, bool clear = false)
    {
        var count = roster.Begin();
        for (var i = 0; i < count; i++)
        {
            if (roster[i] is not { } c || !c.ActiveAndEnabled && !clear) continue;
            if (clear)
            {
                roster.Drop(i);
                if (!c.ActiveAndEnabled)
                {
                    c.Waiting = false;
                    continue;
                }
            }
            else if (!c.Started && (c.Overrides & Component.Hooks.Start) != 0) continue;
            try { call(c); }
            catch (Exception e) { Report(e, c); }
        }
        roster.End();
    }

    internal void Activate(Component c)
    {
        var o = c.Overrides;
        if (!c.Started && !c.Waiting && (o & Component.Hooks.Start) != 0)
        {
            c.Waiting = true;
            waiting.Add(c);
        }
        if ((o & Component.Hooks.Fixed) != 0) fixedOnes.Add(c);
        if ((o & Component.Hooks.Update) != 0) updating.Add(c);
        if ((o & Component.Hooks.Late) != 0) late.Add(c);
        Renderer.Touch();
    }

    internal void Deactivate(Component c)
    {
        var o = c.Overrides;
        if ((o & Component.Hooks.Fixed) != 0) fixedOnes.Remove(c);
        if ((o & Component.Hooks.Update) != 0) updating.Remove(c);
        if ((o & Component.Hooks.Late) != 0) late.Remove(c);
        Renderer.Touch();
    }

    /// <summary>Empties the scene for a new start in the same process. What survives keeps its routines and tweens.</summary>
    public void Clear()
    {
        foreach (var node in Root.Children.ToArray())
            if (!node.SurvivesReload)
                node.DestroyNow();
        Bury();
        Routines.StopOrphans();
        Tweens.KillOrphans();
        Sounds.StopAll();
        Selection.Forget();
        // Whoever had stopped time or switched the pointer off can't undo it any more.
        (TimeScale, Input.Enabled) = (1, true);
    }

    /// <summary>Calls an action once, when the current frame is done.</summary>
    public void AfterFrame(Action action) => afterFrame.Add(action);
    readonly List<Action> afterFrame = [];

    internal void DestroyLater(Node node) => doomed.Add(node);

    void Bury()
    {
        for (var i = 0; i < doomed.Count; i++) doomed[i].TakeApart();
        doomed.Clear();
    }

    public void Dispose()
    {
        using var context = Thread.Enter();
        Root.DestroyNow();
        Bury();
        Routines.StopAll();
        Tweens.Clear();
        Sounds.StopAll();
        Input.Dispose();
        Renderer.Dispose();
        foreach (var p in phases) p.Clear();
    }

    /// <summary>Components of one per-frame hook. Removal during a run leaves a hole that is closed afterwards.</summary>
    sealed class Roster
    {
        readonly List<Component?> list = [];
        readonly Dictionary<Component, int> places = new(ReferenceEqualityComparer.Instance);
        int running, holes;

        public Component? this[int i] => list[i];
        public void Add(Component c)
        {
            if (places.TryAdd(c, list.Count)) list.Add(c);
        }
        public void Remove(Component c)
        {
            if (places.Remove(c, out var i))
            {
                list[i] = null;
                holes++;
                if (running == 0 && holes > 64 && holes > list.Count / 2) Close();
            }
        }
        public void Drop(int i)
        {
            if (list[i] is { } c) Remove(c);
        }
        public int Begin()
        {
            running++;
            return list.Count;
        }
        public void End()
        {
            running--;
            if (running == 0 && holes > 0) Close();
        }

        void Close()
        {
            var to = 0;
            for (var i = 0; i < list.Count; i++)
                if (list[i] is { } c)
                {
                    list[to] = c;
                    places[c] = to++;
                }
            list.RemoveRange(to, list.Count - to);
            holes = 0;
        }
    }
}
