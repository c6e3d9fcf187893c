using System.Globalization;
using System.Text;

namespace Orb.Framework.Core.Logger.Strategies;

/// <summary>Writes one part of the prefix of a line.</summary>
public interface ILogBuilder
{
    void LogBuild(StringBuilder line, ILogInfo info);
}

public abstract class LogBuilder : ILogBuilder
{
    /// <summary>The whole prefix of a line in a log file.</summary>
    public static ILogBuilder[] All(TimeProvider? clock = null) =>
        [new DateLogBuilder(clock), new TimeLogBuilder(clock), new CommonTypeLogBuilder(), new CustomTypeLogBuilder()];

    public abstract void LogBuild(StringBuilder line, ILogInfo info);
}

public class DateLogBuilder(TimeProvider? clock = null) : LogBuilder
{
    public override void LogBuild(StringBuilder line, ILogInfo info) =>
        line.Append(CultureInfo.InvariantCulture, $"{(clock ?? TimeProvider.System).GetUtcNow():yyyy-M-dd} ");
}

public class TimeLogBuilder(TimeProvider? clock = null) : LogBuilder
{
    public override void LogBuild(StringBuilder line, ILogInfo info) =>
        line.Append(CultureInfo.InvariantCulture, $"{(clock ?? TimeProvider.System).GetUtcNow():HH-mm-ss.fff} ");
}

public class CommonTypeLogBuilder : LogBuilder
{
    public override void LogBuild(StringBuilder line, ILogInfo info) => line.Append($"{info.CommonType,-10} ");
}

public class CustomTypeLogBuilder : LogBuilder
{
    public override void LogBuild(StringBuilder line, ILogInfo info)
    {
        if (info.CustomType != null) line.Append(info.CustomType).Append(' ');
    }
}
