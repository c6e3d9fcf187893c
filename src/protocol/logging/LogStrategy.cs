using System.Globalization;
using System.Text;

namespace Orb.Framework.Core.Logger.Strategies;

/// <summary>A destination of log lines.</summary>
public interface ILogStrategy
{
    void LogFormat(CommonLogType commonType, Enum? customType, string format, params object?[] args);
    void LogException(Exception exception, object? context, string format);
    void Log(CommonLogType commonType, Enum? customType, params object?[] parts);
}

public interface ILogInfo
{
    CommonLogType CommonType { get; }
    Enum? CustomType { get; }
}

public readonly record struct LogInfo(CommonLogType CommonType, Enum? CustomType) : ILogInfo;

/// <summary>Builds each line from a prefix and the message; a destination only writes the finished line.</summary>
public abstract class LogStrategy : ILogStrategy
{
    readonly List<ILogBuilder> _logBuilderList = [];

    public LogStrategy With(params IEnumerable<ILogBuilder> builders)
    {
        _logBuilderList.AddRange(builders);
        return this;
    }

    public virtual void LogFormat(CommonLogType commonType, Enum? customType, string format, params object?[] args)
    {
        var line = Begin(commonType, customType);
        // Without arguments the text may hold braces of its own.
        if (args.Length == 0) line.Append(format);
        else Append(line, format, args);
        Log(commonType, line.ToString());
    }

    public virtual void LogException(Exception exception, object? context, string format)
    {
        var line = Begin(CommonLogType.Exception, null);
        line.AppendFormat(CultureInfo.InvariantCulture, format, exception.Message).Append(exception.StackTrace);
        // Many exceptions only wrap the one that tells what happened.
        for (var cause = exception.InnerException; cause != null; cause = cause.InnerException)
            line.Append("\n ---> ").Append(cause.Message).Append(cause.StackTrace);
        LogException(line.ToString());
    }

    public virtual void Log(CommonLogType commonType, Enum? customType, params object?[] parts) =>
        LogFormat(commonType, customType, "{0}", string.Join(' ', parts.Select(p => Convert.ToString(p, CultureInfo.InvariantCulture))));

    protected abstract void Log(CommonLogType commonType, string line);

    protected virtual void LogException(string line) => Log(CommonLogType.Exception, line);

    /// <summary>Nobody fails because of a line that is written wrongly: it then shows its raw parts.</summary>
    static void Append(StringBuilder line, string format, object?[] args)
    {
        var before = line.Length;
        try { line.AppendFormat(CultureInfo.InvariantCulture, format, args); }
        catch (FormatException)
        {
            line.Length = before;
            line.Append(format).Append(" [").AppendJoin("; ", args).Append(']');
        }
    }

    StringBuilder Begin(CommonLogType commonType, Enum? customType)
    {
        var line = new StringBuilder();
        var info = new LogInfo(commonType, customType);
        foreach (var builder in _logBuilderList) builder.LogBuild(line, info);
        return line;
    }
}

/// <summary>Writes to the console.</summary>
public class DebugLogStrategy : LogStrategy
{
    protected override void Log(CommonLogType commonType, string line) =>
        EngineConsole.Write(commonType == CommonLogType.Exception ? CommonLogType.Error : commonType, line);
}
