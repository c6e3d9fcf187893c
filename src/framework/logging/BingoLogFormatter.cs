using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Network.Messages.LogFormatter;

namespace Orb.Bingo.Logger.Network;

/// <summary>Marks signals and messages that are never logged.</summary>
public interface IEmptyLogSignal;

/// <summary>Marks those that are logged only at the lowest level.</summary>
public interface ITraceLogSignal;

public class TraceLogFormatter(ILoggerManager _loggerManager) : DefaultLogFormatter, IDisposable
{
    public override string? Format(ISignal signal) => _loggerManager.CurrentMinLogLevel == LogLevel.Trace ? base.Format(signal) : null;
    public void Dispose() { }
}

/// <summary>Goes by the two marks, then by a formatter set for exactly the signal's class.</summary>
public class LogFormatterResolver(TraceLogFormatter _traceLogFormatter) : LogFormatterResolverBase
{
    protected override ILogFormatter FormatterOf(ISignal signal) => signal switch
    {
        IEmptyLogSignal => _emptyFormatter,
        ITraceLogSignal => _traceLogFormatter,
        _ => _formatters.GetValueOrDefault(signal.GetType(), _defaultFormatter),
    };
}

public class LoggerNetworkInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TraceLogFormatter>();
        Container.Bind<LogFormatterResolver>();
    }
}
