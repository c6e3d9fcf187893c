using System.Collections.Concurrent;

namespace Orb.Engine;

/// <summary>Brings work of other threads, and awaited work, onto the thread that owns the scene.</summary>
public sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> queue = new();
    int owner;

    /// <summary>Runs at the motion station of the next frame.</summary>
    public static void Post(Action action) => World.Current.Thread.Post(static a => ((Action)a!)(), action);

    public override void Post(SendOrPostCallback d, object? state) => queue.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Environment.CurrentManagedThreadId == owner)
        {
            d(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        queue.Enqueue((_ =>
        {
            try { d(state); }
            finally { done.Set(); }
        }, null));
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    internal Scope Enter()
    {
        var before = Current;
        owner = Environment.CurrentManagedThreadId;
        SetSynchronizationContext(this);
        return new Scope(before);
    }

    internal void Pump()
    {
        // Work that posts itself again waits for the next frame.
        for (var n = queue.Count; n > 0 && queue.TryDequeue(out var item); n--)
            try { item.Call(item.State); }
            catch (Exception e) { World.Report(e, "posted work"); }
    }

    internal readonly struct Scope(SynchronizationContext? before) : IDisposable
    {
        public void Dispose() => SetSynchronizationContext(before);
    }
}
