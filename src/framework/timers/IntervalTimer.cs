namespace Orb.Framework.Core.Timers.IntervalTimer;

public interface IIntervalTimer<T>
{
    int Interval { get; }
    long TimeLeft { get; }
    void Tick();
    void Reset();
    void StartTimer(long seconds, T parameter, int interval, Action? onFinish = null);
    void Subscribe(Action<T, long> callback);
    void Unsubscribe(Action<T, long> callback);
}

/// <summary>Reports the time left at intervals, together with a parameter.</summary>
public class IntervalTimer<T> : IIntervalTimer<T>
{
    Action? OnFinish;
    long FinishTimestamp, PrevTimeLeft;
    T Parameter = default!;
    event Action<T, long>? TimeLeftUpdatedEvent;

    public int Interval { get; private set; }
    public long TimeLeft { get; private set; }

    public void StartTimer(long seconds, T parameter, int interval, Action? onFinish = null)
    {
        OnFinish = onFinish;
        FinishTimestamp = Epoch.Current + seconds;
        TimeLeft = seconds;
        Interval = interval;
        // The first tick reports at once.
        PrevTimeLeft = TimeLeft + interval;
        Parameter = parameter;
    }

    public void Tick()
    {
        TimeLeft = FinishTimestamp - Epoch.Current;
        if (TimeLeft > 0 && TimeLeft != PrevTimeLeft && PrevTimeLeft - TimeLeft >= Interval)
        {
            PrevTimeLeft = TimeLeft;
            TimeLeftUpdatedEvent?.Invoke(Parameter, TimeLeft);
        }
        if (TimeLeft > 0 || OnFinish is not { } finish) return;
        OnFinish = null;
        finish();
    }

    public void Reset()
    {
        OnFinish = null;
        TimeLeftUpdatedEvent = null;
    }

    public void Subscribe(Action<T, long> callback) => TimeLeftUpdatedEvent += callback;
    public void Unsubscribe(Action<T, long> callback) => TimeLeftUpdatedEvent -= callback;
}

public class IntervalTimerPool<T> : ActiveItemPool<IIntervalTimer<T>>, ITickable
{
    protected override IIntervalTimer<T> CreateItem() => new IntervalTimer<T>();
    protected override void Reset(IIntervalTimer<T> item) => item.Reset();
    public void Tick() => Visit(static timer => timer.Tick());
}
