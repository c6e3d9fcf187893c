using System.Collections;

namespace Orb.Engine;

/// <summary>What a routine can yield besides null (the next frame), another routine, an enumerator or a task.</summary>
public abstract class Wait
{
    /// <summary>When it will be over. Each routine remembers that for itself, so that several can wait with one object.</summary>
    internal virtual double End(World world) => 0;
    internal abstract bool Over(World world, Phase station, double end);

    public static readonly Wait FixedStep = new Station(Phase.FixedUpdate);
    public static readonly Wait EndOfFrame = new Station(Phase.EndOfFrame);
    public static Wait Frames(int count) => new FrameCount(count);
    public static Wait Seconds(double seconds) => new Span(seconds, false);
    public static Wait RealSeconds(double seconds) => new Span(seconds, true);
    public static Wait Until(Func<bool> condition) => new Condition(condition, true);
    public static Wait While(Func<bool> condition) => new Condition(condition, false);

    sealed class Station(Phase wanted) : Wait
    {
        internal override bool Over(World world, Phase station, double end) => station == wanted;
    }

    sealed class FrameCount(int count) : Wait
    {
        internal override double End(World world) => world.Frame + count;
        internal override bool Over(World world, Phase station, double end) => station == Phase.Motion && world.Frame >= end;
    }

    sealed class Span(double seconds, bool real) : Wait
    {
        internal override double End(World world) => (real ? world.RealNow : world.Now) + seconds;
        internal override bool Over(World world, Phase station, double end)
            => station == Phase.Motion && (real ? world.RealNow : world.Now) >= end - 1e-9;
    }

    sealed class Condition(Func<bool> condition, bool wanted) : Wait
    {
        internal override bool Over(World world, Phase station, double end) => station == Phase.Motion && condition() == wanted;
    }
}

/// <summary>A running sequence of steps. A finished one, and one that ended in its start call, is not running.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> steps = new();
    readonly World world;
    readonly Component? owner;
    object? pause;
    double end;
    long begun, round;
    bool stepping;

    internal Routine(World world, IEnumerator first, Component? owner)
    {
        this.world = world;
        this.owner = owner;
        steps.Push(first);
    }

    public bool Running { get; private set; } = true;
    internal Routine? Caller;

    public void Stop()
    {
        if (!Running) return;
        Running = false;
        // One that is just stepping can't be disposed from inside itself: that step ends it.
        if (!stepping) End();
    }

    /// <summary>Nothing is left of it, and whoever waited for it goes on.</summary>
    void End()
    {
        Running = false;
        while (steps.Count > 0)
            try { (steps.Pop() as IDisposable)?.Dispose(); }
            catch (Exception e) { World.Report(e, owner ?? (object)this); }
        Caller?.Step();
    }

    internal void Resume(Phase station)
    {
        // Whoever paused at this very station waits for the next one.
        if (!Running || round == world.Routines.Round) return;
        try
        {
            switch (pause)
            {
                case null:
                    if (station != Phase.Motion || begun == world.Frame) return;
                    break;
                case Wait w:
                    if (!w.Over(world, station, end)) return;
                    break;
                case Routine r:
                    if (r.Running) return;
                    break;
                case Task t:
                    if (station != Phase.Motion || !t.IsCompleted) return;
                    if (t.IsFaulted) World.Report(t.Exception!, this);
                    break;
                default:
                    if (station != Phase.Motion || begun == world.Frame) return;
                    break;
            }
        }
        catch (Exception e)
        {
            World.Report(e, owner ?? (object)this);
            End();
            return;
        }
        Step();
    }

    internal void Step()
    {
        if (!Running || stepping) return;
        stepping = true;
        try
        {
            while (Running && steps.Count > 0)
            {
                if (!steps.Peek().MoveNext())
                {
                    (steps.Pop() as IDisposable)?.Dispose();
                    continue;
                }
                if (!Running) break;
                var next = steps.Peek().Current;
                if (next is IEnumerator inner)
                {
                    steps.Push(inner);
                    continue;
                }
                if (next is Routine r)
                {
                    if (!r.Running) continue;
                    r.Caller = this;
                }
                (pause, begun, round) = (next, world.Frame, world.Routines.Round);
                end = (next as Wait)?.End(world) ?? 0;
                stepping = false;
                return;
            }
        }
        catch (Exception e) { World.Report(e, owner ?? (object)this); }
        stepping = false;
        End();
    }

    /// <summary>Belongs to nobody, or to something that is gone.</summary>
    internal bool Orphaned => owner is not { Destroyed: false, Node.InWorld: true };
}

/// <summary>Runs routines of components, and those that belong to nobody.</summary>
public sealed class Routines(World world)
{
    readonly List<Routine> all = [];
    int running;

    /// <summary>Counts the stations at which routines went on.</summary>
    internal long Round { get; private set; }

    public static Routine Run(IEnumerator steps) => World.Current.Routines.Start(steps);

    /// <summary>The first step runs inside this call; nothing does for an owner that is gone.</summary>
    public Routine Start(IEnumerator steps, Component? owner = null)
    {
        var routine = new Routine(world, steps, owner);
        if (owner is { Destroyed: true })
        {
            routine.Stop();
            return routine;
        }
        owner?.Own(routine);
        routine.Step();
        if (routine.Running) all.Add(routine);
        return routine;
    }

    internal void Resume(Phase station)
    {
        running++;
        Round++;
        for (int i = 0, n = all.Count; i < n; i++) all[i].Resume(station);
        if (--running == 0) all.RemoveAll(static r => !r.Running);
    }

    public void StopAll()
    {
        foreach (var r in all.ToArray()) r.Stop();
    }

    /// <summary>Leaves only those of components that are still there.</summary>
    internal void StopOrphans()
    {
        foreach (var r in all.ToArray())
            if (r.Orphaned)
                r.Stop();
    }
}

/// <summary>Calls an action later, on the main thread, unless it is cancelled before.</summary>
public sealed class Delay
{
    Routine? routine;

    public bool Pending => routine?.Running == true;
    public void Cancel() => routine?.Stop();

    public static Delay Call(double seconds, Action action, bool real = true)
    {
        var delay = new Delay();
        delay.routine = Routines.Run(Steps());
        return delay;

        IEnumerator Steps()
        {
            yield return real ? Wait.RealSeconds(seconds) : Wait.Seconds(seconds);
            action();
        }
    }
}
