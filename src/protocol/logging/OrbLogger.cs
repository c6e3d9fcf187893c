using System.Collections.Concurrent;

namespace Orb.Framework.Core.Logger;

/// <summary>The log with its type fixed.</summary>
public interface IOrbLogger
{
    void Log(params object?[] parts);
    void Log(LogLevel level, params object?[] parts);
    void Log(string format, params object?[] args);
    void Log(LogLevel level, string format, params object?[] args);
    void LogWarning(string format, params object?[] args);
    void LogError(string format, params object?[] args);
    void LogAssertion(string format, params object?[] args);
    void LogException(Exception exception, object? context = null);
}

public class OrbLogger(Enum _customType) : IOrbLogger
{
    public void Log(params object?[] parts) => OrbLog.Log(_customType, parts);
    public void Log(LogLevel level, params object?[] parts) => OrbLog.Log(_customType, level, parts);
    public void Log(string format, params object?[] args) => OrbLog.Log(_customType, format, args);
    public void Log(LogLevel level, string format, params object?[] args) => OrbLog.Log(_customType, level, format, args);
    public void LogWarning(string format, params object?[] args) => OrbLog.LogWarning(_customType, format, args);
    public void LogError(string format, params object?[] args) => OrbLog.LogError(_customType, format, args);
    public void LogAssertion(string format, params object?[] args) => OrbLog.LogAssertion(_customType, format, args);
    public void LogException(Exception exception, object? context = null) => OrbLog.LogException(exception, context);
}

public static class LoggerFactory
{
    static readonly ConcurrentDictionary<string, OrbLogger> _logList = [];

    /// <summary>One logger for each name: types of the same name share the one made first.</summary>
    public static IOrbLogger GetLogger(Enum type) => _logList.GetOrAdd(type.ToString(), _ => new OrbLogger(type));
}
