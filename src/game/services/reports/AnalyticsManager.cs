using Orb.Framework.Core.Signals;

namespace Orb.Framework.Analytics;

public enum LogType { AnalyticsSystem = 0, AnalyticsEvent = 1 }

/// <summary>
/// Tells an outside service what happens in the game. Features know nothing of it: an adapter listens to their ordinary signals. A class
/// that implements this is found by itself.
/// </summary>
public interface IAnalyticsAdapter
{
    void Init(ISignalSubscriber subscriber);
}

public interface IAnalyticsManager
{
    void RegisterAdapter(IAnalyticsAdapter adapter);
}

public class AnalyticsManager(ISignalSubscriber _subscriber) : IAnalyticsManager
{
    readonly HashSet<IAnalyticsAdapter> _adapters = [];

    public void RegisterAdapter(IAnalyticsAdapter adapter)
    {
        if (_adapters.Add(adapter)) adapter.Init(_subscriber);
        else OrbLog.LogWarning(LogType.AnalyticsSystem, "adapter is already registered");
    }
}

public class AnalyticsInitializer(IReadOnlyList<IAnalyticsAdapter> _adapters, IAnalyticsManager _manager) : IInitializable
{
    public void Initialize()
    {
        foreach (var adapter in _adapters) _manager.RegisterAdapter(adapter);
    }
}
