using System.Globalization;
using System.Runtime.InteropServices;
using Orb.Framework.Core.Logger.Strategies.Loggly.SendingStrategies;

namespace Orb.Framework.Core.Logger.Strategies.Loggly;

/// <summary>Sends lines to a hosted log service. Add it with <see cref="OrbLog.AddStrategy"/> once a token is configured.</summary>
public class LogglyStrategy : ILogStrategy
{
    static readonly string DeviceModel = RuntimeInformation.OSArchitecture.ToString(), OperatingSystem = RuntimeInformation.OSDescription;
    static readonly string DeviceUniqueIdentifier = Installation.Id;

    ISendingStrategy? _sendingStrategy;
    string _userId = "", _sessionId = "";

    public LogglyStrategy(ISendingStrategy? sendingStrategy) => SetSendingStrategy(sendingStrategy);

    public void SetSendingStrategy(ISendingStrategy? sendingStrategy)
    {
        _sendingStrategy = sendingStrategy;
        _userId = Installation.Id;
        _sessionId = Installation.Session.ToString(CultureInfo.InvariantCulture);
    }

    public void LogFormat(CommonLogType commonType, Enum? customType, string format, params object?[] args)
    {
        var message = format;
        if (args.Length > 0)
            try { message = string.Format(CultureInfo.InvariantCulture, format, args); }
            catch (FormatException e)
            {
                EngineConsole.LogError(e.Message);
                message = $"{format}/[{string.Join(';', args)}]";
            }
        SendLog(commonType, customType, message);
    }

    public void Log(CommonLogType commonType, Enum? customType, params object?[] parts)
    {
        if (parts.Length > 0) SendLog(commonType, customType, string.Join(';', parts));
    }

    public void LogException(Exception? exception, object? context, string format)
    {
        if (exception == null) return;
        var name = context switch
        {
            Node node when node.Exists() => node.Name,
            Component component when component.Exists() => component.Name,
            _ => null
        };
        SendLog(CommonLogType.Exception, null, $"{(name == null ? "" : "Context: " + name)} Exception: {exception}");
    }

    /// <summary>The last chance to look at an event.</summary>
    protected virtual void ModifyLogEvent(LogEvent logEvent) { }

    void SendLog(CommonLogType commonType, Enum? customType, string message)
    {
        if (_sendingStrategy == null) return;
        var logEvent = new LogEvent(commonType, customType?.ToString() ?? "", message, new Dictionary<string, string>
        {
            ["timestamp"] = DateTime.UtcNow.ToString("O", CultureInfo.InvariantCulture),
            ["engineAnalyticsUserId"] = _userId,
            ["engineAnalyticsSessionId"] = _sessionId,
            ["deviceModel"] = DeviceModel,
            ["deviceUniqueIdentifier"] = DeviceUniqueIdentifier,
            ["operatingSystem"] = OperatingSystem,
        });
        ModifyLogEvent(logEvent);
        _sendingStrategy.EnqueueEvent(logEvent);
    }
}
