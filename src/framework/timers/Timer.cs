using Orb.Framework.Core.Pool;

namespace Orb.Framework.Core.Timers;

public interface ITimer
{
    /// <summary>Seconds; goes on below zero while the timer stays active.</summary>
    long TimeLeft { get; }
    /// <summary>Comes with each new second.</summary>
    event Action<long>? TimeLeftUpdatedEvent;
    void StartTimer(long finishTimestamp, Action? callback = null);
    void Tick(long now);
    void Reset();
}

/// <summary>Counts down to a time stamp of <see cref="Epoch"/>. Take it from the <see cref="TimerPool"/>.</summary>
public class Timer : ITimer
{
    Action? _callback;
    long _finishTimestamp, _cachedTimeLeft = -1;

    public event Action<long>? TimeLeftUpdatedEvent;
    public long TimeLeft { get; set; }

    public void StartTimer(long finishTimestamp, Action? callback = null)
    {
        _finishTimestamp = finishTimestamp;
        TimeLeft = finishTimestamp - Epoch.Current;
        _callback = callback;
    }

    public void Tick(long now)
    {
        if (now == _cachedTimeLeft) return;
        TimeLeft = _finishTimestamp - now;
        try { TimeLeftUpdatedEvent?.Invoke(TimeLeft); }
        catch (Exception e) { OrbLog.LogException(e); }
        // The event may have restarted the timer, and the callback may do so too.
        if (TimeLeft < 1 && _callback is { } callback)
        {
            _callback = null;
            try { callback(); }
            catch (Exception e) { OrbLog.LogException(e); }
        }
        _cachedTimeLeft = now;
    }

    public void Reset() => _callback = null;
}

/// <summary>Lends timers and makes them run until they are put back.</summary>
public class TimerPool : ActiveItemPool<ITimer>, ITickable
{
    protected override ITimer CreateItem() => new Timer();

    public void Tick()
    {
        if (_activeTimerList.Count == 0) return;
        var now = Epoch.Current;
        Visit(timer => timer.Tick(now));
    }

    protected override void Reset(ITimer item) => item.Reset();
}

/// <summary>A pool that remembers what it has handed out.</summary>
public abstract class ActiveItemPool<T> : Pool<T> where T : class
{
    protected readonly List<T> _activeTimerList = [];

    public override T Get() => GetOrCreate()!;
    protected override void OnGet(T item) => _activeTimerList.Add(item);

    protected override void OnPut(T item)
    {
        if (_activeTimerList.Remove(item)) Reset(item);
    }

    protected abstract void Reset(T item);

    /// <summary>Backwards, so that items may be put back meanwhile and none is passed over.</summary>
    protected void Visit(Action<T> visit)
    {
        for (var i = _activeTimerList.Count - 1; i >= 0; i--)
            if (i < _activeTimerList.Count)
                visit(_activeTimerList[i]);
    }
}
