namespace Orb.Framework.Core.Logger;

/// <summary>The program's console. Whatever is written there can also be listened to.</summary>
public static class EngineConsole
{
    /// <summary>Message, stack trace (perhaps empty) and severity, on the thread that wrote it.</summary>
    public static event Action<string, string, CommonLogType>? MessageReceived;

    /// <summary>Prints errors alone. Listeners, the log file among them, still get every line.</summary>
    public static bool Quiet { get; set; }

    public static void Log(string text) => Write(CommonLogType.Log, text);
    public static void LogWarning(string text) => Write(CommonLogType.Warning, text);
    public static void LogError(string text) => Write(CommonLogType.Error, text);
    public static void LogException(Exception e) => Write(CommonLogType.Exception, e.GetType().Name + ": " + e.Message, e.StackTrace ?? "");

    public static void Write(CommonLogType type, string text, string stackTrace = "")
    {
        if (!Quiet || type is CommonLogType.Error or CommonLogType.Exception)
        {
            var output = type is CommonLogType.Log ? Console.Out : Console.Error;
            output.WriteLine(stackTrace == "" ? text : text + Environment.NewLine + stackTrace);
        }
        MessageReceived?.Invoke(text, stackTrace, type);
    }
}
