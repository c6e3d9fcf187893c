using System.Collections.Concurrent;
using System.Diagnostics;

namespace Orb.Server;

/// <summary>
/// The one thread on which the game lives. Players, rooms, accounts and the database are touched here alone,
/// so features need no locks; whoever comes from another thread posts his work.
/// </summary>
public sealed class GameThread : IDisposable
{
    readonly BlockingCollection<Action> work = [];
    readonly PriorityQueue<Timer, long> timers = new();
    readonly Thread thread;

    public GameThread()
    {
        thread = new Thread(Loop) { Name = "Game server", IsBackground = true };
        thread.Start();
    }

    /// <summary>Something that happens later, unless it is cancelled.</summary>
    public sealed class Timer(Action action, long every)
    {
        internal readonly Action Action = action;
        internal readonly long Every = every;
        internal bool Cancelled;

        public void Cancel() => Cancelled = true;
    }

    public bool IsHere => Thread.CurrentThread == thread;

    public void Post(Action action)
    {
        try { work.Add(action); }
        catch (InvalidOperationException) { } // the server has stopped
    }

    /// <summary>Does work on the game's thread and gives its result to the caller's.</summary>
    public Task<T> Run<T>(Func<T> function)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        void Do()
        {
            try { done.SetResult(function()); }
            catch (Exception e) { done.SetException(e); }
        }
        try { work.Add(Do); }
        catch (InvalidOperationException) { done.SetException(new OperationCanceledException("The server has stopped")); }
        return done.Task;
    }

    public Task Run(Action action) => Run(() =>
    {
        action();
        return true;
    });

    /// <summary>Does slow work elsewhere and comes back with its result.</summary>
    /// <param name="failed">Somebody waits for it: what happens if either can't be done.</param>
    public void Aside<T>(Func<T> slow, Action<T> then, Action failed)
        => Aside(() => Task.FromResult(slow()), then, failed);

    public void Aside<T>(Func<Task<T>> slow, Action<T> then, Action failed) => Task.Run(async () =>
    {
        try
        {
            T result = await slow();
            Post(() => Try(() => then(result)));
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            Post(failed);
        }

        void Try(Action action)
        {
            try { action(); }
            catch (Exception e)
            {
                OrbLog.LogException(e);
                failed();
            }
        }
    });

    /// <summary>To be called on the game's thread.</summary>
    public Timer After(TimeSpan delay, Action action) => Schedule(new Timer(action, 0), delay);

    public Timer Every(TimeSpan interval, Action action) => Schedule(new Timer(action, (long)interval.TotalMilliseconds), interval);

    Timer Schedule(Timer timer, TimeSpan delay)
    {
        timers.Enqueue(timer, Now + Math.Max(0, (long)delay.TotalMilliseconds));
        return timer;
    }

    /// <summary>Nothing that was to happen later happens any more.</summary>
    public void CancelTimers() => timers.Clear();

    static long Now => Stopwatch.GetTimestamp() / (Stopwatch.Frequency / 1000);

    void Loop()
    {
        while (!work.IsCompleted)
        {
            int wait = timers.TryPeek(out _, out long due) ? (int)Math.Clamp(due - Now, 0, 60_000) : 60_000;
            if (work.TryTake(out var action, wait)) Do(action);
            while (timers.TryPeek(out var timer, out due) && due <= Now)
            {
                timers.Dequeue();
                if (timer.Cancelled) continue;
                Do(timer.Action);
                if (timer.Every > 0 && !timer.Cancelled) timers.Enqueue(timer, Math.Max(due + timer.Every, Now));
            }
        }
    }

    /// <summary>One failing request must not end the game for everybody.</summary>
    static void Do(Action action)
    {
        try { action(); }
        catch (Exception e) { OrbLog.LogException(e); }
    }

    public void Dispose()
    {
        work.CompleteAdding();
        if (!IsHere) thread.Join();
    }
}
