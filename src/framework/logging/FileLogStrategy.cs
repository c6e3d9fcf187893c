using System.Globalization;
using System.Text;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Logger.Strategies.FileStrategies.Settings;

namespace Orb.Framework.Core.Logger.Strategies.FileStrategies;

/// <summary>Writes lines to a file. While none is open, they wait.</summary>
public abstract class BaseFileLogStrategy : LogStrategy, IDisposable
{
    /// <summary>Lines that wait for a file that can't be opened; older ones are given up beyond this length.</summary>
    const int MaxWaiting = 1 << 20;

    readonly StringBuilder _stringBuilder = new();
    protected FileStream? _fileStream;
    protected StreamWriter? StreamWriter;

    public string PathToFile { get; private set; } = "";

    protected override void Log(CommonLogType commonType, string line)
    {
        if (StreamWriter != null)
        {
            Guard(() => StreamWriter.WriteLine(line));
            return;
        }
        _stringBuilder.AppendLine(line);
        if (_stringBuilder.Length > MaxWaiting) _stringBuilder.Remove(0, _stringBuilder.Length / 2);
    }

    protected void CreateFile(string path)
    {
        PathToFile = path;
        Guard(() =>
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // Support reads the file while it is open.
            _fileStream ??= new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
            StreamWriter ??= new StreamWriter(_fileStream, new UTF8Encoding(false)) { AutoFlush = true };
            StreamWriter.Write(_stringBuilder);
            _stringBuilder.Clear();
        });
    }

    protected void CloseFile()
    {
        Guard(() => StreamWriter?.Dispose());
        (StreamWriter, _fileStream) = (null, null);
    }

    public virtual void Dispose() => CloseFile();

    /// <summary>Trouble with files never reaches whoever logs; nor does its notice come back into the file.</summary>
    protected void Guard(Action action)
    {
        try { action(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            var outer = Reporting;
            Reporting = true;
            EngineConsole.LogException(e);
            Reporting = outer;
        }
    }

    protected bool Reporting { get; private set; }
}

/// <summary>
/// The log of this run in numbered files: a new one when the last grows too long, and the oldest go when all
/// together take too much room. It also takes what reaches the console as an error.
/// </summary>
public class FileLogStrategy : BaseFileLogStrategy
{
    readonly Lock _gate = new();
    readonly HashSet<Enum> _excludeTypeList = [];
    readonly ILogStrategySettings _logSettings;
    readonly string _cachedLogsDirectory, _sessionId, _sessionData;
    readonly LogsFileNames _logsFileNames;
    int _subSession;
    bool _listed;

    public FileLogStrategy(ISessionInfo sessionInfo, ILogStrategySettings settings, string additionalFolder = "",
        params IEnumerable<Enum> excludedTypes)
    {
        _logSettings = settings;
        _sessionId = sessionInfo.SessionId;
        _sessionData = DateTime.UtcNow.ToString("yyyy'-'MM'-'dd'--'HH-mm-ss", CultureInfo.InvariantCulture);
        _cachedLogsDirectory = DataFolder.Of("Logs", additionalFolder);
        _logsFileNames = new(_cachedLogsDirectory);
        _excludeTypeList.UnionWith(excludedTypes);
        OpenNext();
        EngineConsole.MessageReceived += OnEngineMessage;
    }

    public string GetLogsDirectory() => _cachedLogsDirectory;

    /// <summary>The paths of all log files, the oldest first.</summary>
    public List<string> GetLogsFileNameList()
    {
        lock (_gate) return [.. Names()];
    }

    public void AddExcludeTypes(params IEnumerable<Enum> types)
    {
        lock (_gate) _excludeTypeList.UnionWith(types);
    }
    public void Flush()
    {
        lock (_gate) Guard(() => StreamWriter?.Flush());
    }

    /// <summary>Gives up the oldest files if all together take too much room.</summary>
    public void Trim()
    {
        lock (_gate) Guard(CheckMaxSizeAllLogs);
    }

    public override void LogFormat(CommonLogType commonType, Enum? customType, string format, params object?[] args)
    {
        lock (_gate)
        {
            if (customType != null && _excludeTypeList.Contains(customType)) return;
            if (!_listed) Guard(() => _logsFileNames.AddLogFileName(PathToFile));
            _listed = true;
            base.LogFormat(commonType, customType, format, args);
            if (_fileStream?.Position > _logSettings.MaxSizePerFile) Rotate();
        }
    }

    public override void LogException(Exception exception, object? context, string format)
    {
        lock (_gate) base.LogException(exception, context, format);
    }

    /// <summary>The newest files of the newest runs, the newest first, as far as they fit.</summary>
    public IEnumerable<string> GetFilesFromLatestSessions(int count, float maxKb)
    {
        var (runs, run, bytes) = (0, "", 0L);
        foreach (var path in GetLogsFileNameList().AsEnumerable().Reverse())
        {
            // The second piece is the time of day at which the run began.
            var pieces = Path.GetFileName(path).Split("--");
            if (pieces.Length < 2) continue;
            if (pieces[1] != run) (run, runs) = (pieces[1], runs + 1);
            if (runs > count) yield break;
            if (new FileInfo(path) is not { Exists: true } file) continue;
            bytes += file.Length;
            if (bytes / 1024f > maxKb) yield break;
            yield return path;
        }
    }

    public override void Dispose()
    {
        EngineConsole.MessageReceived -= OnEngineMessage;
        lock (_gate) base.Dispose();
    }

    List<string> Names()
    {
        List<string> names = [];
        Guard(() => names = _logsFileNames.GetLogsFileNameList());
        return names;
    }

    /// <summary>The list takes a file with its first line.</summary>
    void OpenNext()
    {
        _listed = false;
        CreateFile(Path.Combine(_cachedLogsDirectory, $"{_sessionData}--{_subSession}--{_sessionId}--log.txt"));
    }

    void Rotate()
    {
        _subSession++;
        CloseFile();
        Guard(CheckMaxSizeAllLogs);
        OpenNext();
    }

    void CheckMaxSizeAllLogs()
    {
        var total = Names().Where(File.Exists).Sum(path => new FileInfo(path).Length);
        while (total > 0 && total >= _logSettings.MaxSizeDirectory && _logsFileNames.GetOldestLog() is { } oldest)
        {
            if (File.Exists(oldest))
            {
                total -= new FileInfo(oldest).Length;
                DataFolder.Delete(oldest);
            }
            _logsFileNames.RemoveLog(oldest);
        }
    }

    void OnEngineMessage(string message, string stackTrace, CommonLogType type)
    {
        lock (_gate)
        {
            if (Reporting) return;
            var text = stackTrace == "" ? message : message + "\n" + stackTrace;
            if (type == CommonLogType.Error) LogFormat(type, EngineLogType.EngineLog, "{0}", text);
            else if (type == CommonLogType.Exception) LogException(new Exception(text), null, "{0}");
        }
    }
}
