namespace Orb.Engine;

/// <summary>
/// A change that runs by itself, from the next frame on. Killing leaves everything where it is and calls nobody;
/// completing brings it to its end at once, with all its callbacks.
/// </summary>
public abstract class Tween
{
    internal Func<double, double>? Curve;
    internal object? Id, Tag, Target;
    internal Action? Begun, Stepped, Ended;
    internal int Loops = 1;
    internal bool Mirrored, Real, Nested;
    double at;
    bool begun, completing;

    private protected Tween() => World.Current.Tweens.Add(this);

    /// <summary>Neither ended nor killed.</summary>
    public bool Alive { get; private set; } = true;
    public bool Paused { get; set; }

    /// <summary>Seconds before the start.</summary>
    public float Delay { get; internal set; }

    /// <summary>Seconds of one pass.</summary>
    public double Length { get; internal set; }

    /// <summary>Seconds with all repetitions, without the delay.</summary>
    public double Duration => Length <= 0 ? 0 : Loops < 0 ? double.PositiveInfinity : Length * Loops;
    public double Elapsed => Math.Clamp(at - Delay, 0, Duration);

    /// <summary>Seconds until the end, the delay included.</summary>
    public double Remaining => Alive ? Math.Max(0, Delay + Duration - at) : 0;

    /// <summary>For routines: waits until it has ended or was killed.</summary>
    public Wait Over => Wait.While(() => Alive);

    public void Kill() => Alive = false;

    public void Complete()
    {
        // Its own callbacks may ask for the end, too.
        if (!Alive || completing) return;
        completing = true;
        if (Loops < 0) Loops = Length > 0 ? (int)(Elapsed / Length) + 1 : 1;
        try { Go(Delay + Duration); }
        finally { completing = false; }
    }

    /// <summary>Ends all changes with this id, tag or target (a node, for the changes made on it). Returns their number.</summary>
    public static int Kill(object what, bool complete = false) => World.Current.Tweens.End(what, complete);

    /// <summary>A value that goes from where it is at the start to <paramref name="end"/>.</summary>
    public static Tween<T> To<T>(Func<T> get, Action<T> set, T end, double seconds) => new(get, set, end, seconds);

    /// <summary>Calls an action later.</summary>
    public static Tween Call(double seconds, Action? action = null) => new Pause(seconds) { Ended = action };

    internal void Advance(double seconds) => Go(at + seconds);

    internal void Go(double to)
    {
        if (Target is Node { Destroyed: true } or Component { Destroyed: true }) Kill();
        if (!Alive) return;
        at = to;
        if (!begun)
        {
            if (to < Delay) return;
            begun = true;
            Begin();
            World.Tell(Begun, Target);
            if (!Alive) return;
        }
        var elapsed = Elapsed;
        var done = elapsed >= Duration;
        var pass = Length <= 0 ? 0 : done ? Loops - 1 : (long)(elapsed / Length);
        Show(pass, done ? Length : elapsed - pass * Length);
        if (!Alive) return;
        World.Tell(Stepped, Target);
        if (!done || !Alive) return;
        // One inside a sequence may run again.
        if (!Nested) Alive = false;
        World.Tell(Ended, Target);
    }

    /// <summary>Back to the first moment, without callbacks.</summary>
    internal void Rewind()
    {
        at = 0;
        if (begun && Alive) ToStart();
    }

    private protected virtual void ToStart() => Show(0, 0);
    private protected virtual void Begin() { }
    private protected abstract void Show(long pass, double within);

    sealed class Pause : Tween
    {
        public Pause(double seconds) => Length = seconds;
        private protected override void Show(long pass, double within) { }
    }
}

/// <summary>One value on its way.</summary>
public sealed class Tween<T> : Tween
{
    readonly Func<T> get;
    readonly Action<T> set;
    T start = default!, end;
    bool fixedStart;

    internal Tween(Func<T> get, Action<T> set, T end, double seconds)
    {
        this.get = get;
        this.set = set;
        this.end = end;
        Length = seconds;
        Curve = Easing.Of(Ease.Default);
    }

    /// <summary>The other way round: from the given value, which it takes at once, back to the current one.</summary>
    public Tween<T> From()
    {
        var given = end;
        end = get();
        return From(given);
    }

    /// <summary>Starts at a value, which it takes at once.</summary>
    public Tween<T> From(T value)
    {
        start = value;
        fixedStart = true;
        set(value);
        return this;
    }

    private protected override void Begin()
    {
        if (!fixedStart) start = get();
    }

    private protected override void Show(long pass, double within)
    {
        var part = Length <= 0 ? 1 : within / Length;
        set(Blend<T>.Between(start, end, Curve!(Mirrored && pass % 2 == 1 ? 1 - part : part)));
    }
}
