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
        if (!LogEnabled) return;
        foreach (var strategy in _strategies) strategy.Log(commonType, customType, parts);
    }

    public void LogFormat(CommonLogType commonType, Enum? customType, string format, params object?[] args)
    {
        if (!LogEnabled) return;
        foreach (var strategy in _strategies) strategy.LogFormat(commonType, customType, format, args);
    }

    public void LogException(Exception exception, object? context = null)
    {
        foreach (var strategy in _strategies) strategy.LogException(exception, context, DefaultFormatTemplate);
    }
}
