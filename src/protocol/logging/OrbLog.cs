using System.Collections.Immutable;
using Orb.Framework.Core.Logger.Strategies;

namespace Orb.Framework.Core.Logger;

/// <summary>
/// The program's log. Each feature names its lines with a value of an enumeration of its own. A first string is a
/// composite format when arguments follow it (<c>"{0} cards", count</c>); other values are joined with blanks.
/// Callable from any thread; a dropped line costs next to nothing.
/// </summary>
public static class OrbLog
{
    public const LogLevel DefaultLogLevel = LogLevel.Debug, DefaultMinLogLevel = LogLevel.Debug;

    sealed record Filter(LogLevel Minimum, ImmutableDictionary<Enum, LogLevel> MinimumPerType, ImmutableHashSet<Enum> Excluded);

    static readonly Lock gate = new();
    static volatile Filter filter = new(DefaultMinLogLevel, ImmutableDictionary<Enum, LogLevel>.Empty, []);
    static volatile ILogMediator? _logger;

    public static void Log(Enum type, params object?[] parts) => Log(type, DefaultLogLevel, parts);
    public static void Log(Enum type, string format, params object?[] args) => Log(type, DefaultLogLevel, format, args);

    public static void Log(Enum type, LogLevel level, params object?[] parts)
    {
        if (IsLogIncluded(type, level)) GetLogger().Log(CommonLogType.Log, type, parts);
    }

    public static void Log(Enum type, LogLevel level, string format, params object?[] args)
    {
        if (IsLogIncluded(type, level)) GetLogger().LogFormat(CommonLogType.Log, type, format, args);
    }

    public static void LogWarning(Enum type, params object?[] parts)
    {
        if (!filter.Excluded.Contains(type)) GetLogger().Log(CommonLogType.Warning, type, parts);
    }

    public static void LogWarning(Enum type, string format, params object?[] args)
    {
        if (!filter.Excluded.Contains(type)) GetLogger().LogFormat(CommonLogType.Warning, type, format, args);
    }

    public static void LogAssertion(Enum type, string format, params object?[] args)
    {
        if (!filter.Excluded.Contains(type)) GetLogger().LogFormat(CommonLogType.Assert, type, format, args);
    }

    public static void LogError(Enum type, params object?[] parts) => GetLogger().Log(CommonLogType.Error, type, parts);
    public static void LogError(Enum type, string format, params object?[] args) => GetLogger().LogFormat(CommonLogType.Error, type, format, args);
    public static void LogException(Exception exception, object? context = null) => GetLogger().LogException(exception, context);

    public static bool IsLogIncluded(Enum type, LogLevel level)
    {
        var current = filter;
        return level >= current.MinimumPerType.GetValueOrDefault(type, current.Minimum) && !current.Excluded.Contains(type);
    }

    public static void SetMinLogLevel(LogLevel level) => Change(f => f with { Minimum = level });
    public static void SetMinLogLevel(Enum type, LogLevel level) => Change(f => f with { MinimumPerType = f.MinimumPerType.SetItem(type, level) });
    public static void ResetMinLogLevel() => Change(f => f with { Minimum = DefaultMinLogLevel, MinimumPerType = f.MinimumPerType.Clear() });
    public static void AddExcludeType(Enum type) => Change(f => f with { Excluded = f.Excluded.Add(type) });
    public static void RemoveExcludeType(Enum type) => Change(f => f with { Excluded = f.Excluded.Remove(type) });
    public static void SetExcludeTypes(IEnumerable<Enum>? types) => Change(f => f with { Excluded = [.. types ?? []] });

    static void Change(Func<Filter, Filter> change)
    {
        lock (gate) filter = change(filter);
    }

    /// <summary>Until a mediator is installed, lines go to the console alone.</summary>
    public static ILogMediator GetLogger()
    {
        if (_logger is { } installed) return installed;
        lock (gate) return _logger ??= new LogMediator(new DebugLogStrategy());
    }

    public static void Initialize() => Initialize(new LogMediator(StrategyFactories.DebugLogStrategyFactory.GetDebugLogStrategy()));

    public static void Initialize(ILogMediator mediator)
    {
        lock (gate) _logger = mediator;
        Log(CommonLogType.Log, LogLevel.Debug, "Installed logger " + mediator.GetType().Assembly.GetName().Name);
    }

    public static void AddStrategy(ILogStrategy strategy, bool clearBeforeAdd = false)
    {
        if (clearBeforeAdd) ClearStrategies();
        GetLogger().AddStrategy(strategy);
    }

    public static void ClearStrategies() => GetLogger().ClearStrategyList();
}
