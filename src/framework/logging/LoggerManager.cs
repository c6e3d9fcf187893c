namespace Orb.Bingo.Logger;

public enum LogType { Logger = 0, Collections = 1 }

public interface ILoggerManager
{
    LogLevel CurrentMinLogLevel { get; set; }

    /// <summary>Applies a level, and stores it unless it was just read.</summary>
    void SetMinLogLevel(LogLevel level, bool fromSave);
}

/// <summary>Keeps the least level of logged lines between runs.</summary>
public class LoggerManager : ILoggerManager
{
    const string Key = "LogLevel";

    public static readonly Enum[] ConfigLogTypes =
        [Framework.Configs.LogType.Config, Framework.Configs.LogType.ConfigMissing, Framework.Configs.LogType.ConfigParam];

    public LoggerManager() => SetMinLogLevel(Enum.TryParse<LogLevel>(Preferences.GetText(Key), out var stored) ? stored : LogLevel.Debug,
        fromSave: true);

    public LogLevel CurrentMinLogLevel { get; set; }

    public void SetMinLogLevel(LogLevel level, bool fromSave)
    {
        if (level == CurrentMinLogLevel && !fromSave) return;
        if (!fromSave) Preferences.Set(Key, level.ToString());
        OrbLog.Log(LogType.Logger, LogLevel.Info, "Min Log level is " + level);
        OrbLog.SetMinLogLevel(level);
        OrbLog.SetExcludeTypes(ConfigLogTypes);
        CurrentMinLogLevel = level;
    }
}
