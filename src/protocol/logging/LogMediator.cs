using System.Collections.Immutable;
using Orb.Framework.Core.Logger.Strategies;

namespace Orb.Framework.Core.Logger;

/// <summary>Hands every accepted line to the destinations, in their order.</summary>
public interface ILogMediator
{
    bool LogEnabled { get; set; }
    void AddStrategy(params ILogStrategy[] strategies);
    void ClearStrategyList();
    void Log(CommonLogType commonType, Enum? customType, params object?[] parts);
    void Log(string format, params object?[] args);
    void LogFormat(CommonLogType commonType, Enum? customType, string format, params object?[] args);
    void LogException(Exception exception, object? context = null);
}

public class LogMediator : ILogMediator
{
    public const string DefaultFormatTemplate = " : {0}";

    ImmutableArray<ILogStrategy> _strategies = [];

    public LogMediator(params ILogStrategy[] strategies) => AddStrategy(strategies);

    /// <summary>Exceptions are written even when this is off.</summary>
    public bool LogEnabled { get; set; } = true;

    public void AddStrategy(params ILogStrategy[] strategies) => ImmutableInterlocked.Update(ref _strategies, (list, more) => list.AddRange(more), strategies);
    public void ClearStrategyList() => ImmutableInterlocked.Update(ref _strategies, _ => []);

    public void Log(CommonLogType commonType, Enum? customType, params object?[] parts)
    {
        if (LogEnabled) Each(strategy => strategy.Log(commonType, customType, parts));
    }

    public void Log(string format, params object?[] args) => LogFormat(CommonLogType.Log, CommonLogType.Log, format, args);

    public void LogFormat(CommonLogType commonType, Enum? customType, string format, params object?[] args)
    {
        if (LogEnabled) Each(strategy => strategy.LogFormat(commonType, customType, format, args));
    }

    public void LogException(Exception exception, object? context = null) =>
        Each(strategy => strategy.LogException(exception, context, DefaultFormatTemplate));

    /// <summary>Nobody fails because of a line, not even if a value in it can't be turned into text.</summary>
    void Each(Action<ILogStrategy> write)
    {
        foreach (var strategy in _strategies)
            try { write(strategy); }
            catch (Exception e) { EngineConsole.LogWarning("A line was not logged: " + e.Message); }
    }
}
