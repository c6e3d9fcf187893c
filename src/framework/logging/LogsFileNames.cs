namespace Orb.Framework.Core.Logger
{
    /// <summary>Remembers every log file in the order of creation, between runs too.</summary>
    public class LogsFileNames(string directory)
    {
        const string LogsFileNameListAlias = "LogsFileNameList.txt";
        const char LogsFileNameSeparator = '|';

        readonly string _pathToFile = Path.Combine(directory, LogsFileNameListAlias);
        List<string>? _fileNames;

        public List<string> GetLogsFileNameList()
            => _fileNames ??= File.Exists(_pathToFile) ? [.. File.ReadAllText(_pathToFile).Split(LogsFileNameSeparator)] : [];

        public void AddLogFileName(string path)
        {
            GetLogsFileNameList().Add(path);
            DataFolder.AllowWriting(_pathToFile);
            File.AppendAllText(_pathToFile, File.Exists(_pathToFile) ? LogsFileNameSeparator + path : path);
        }

        public string? GetOldestLog() => GetLogsFileNameList().FirstOrDefault();

        public void RemoveLog(string? path)
        {
            if (path == null) return;
            GetLogsFileNameList().Remove(path);
            DataFolder.Write(_pathToFile, string.Join(LogsFileNameSeparator, GetLogsFileNameList()));
        }
    }
}

namespace Orb.Framework.Core.Logger.Strategies.FileStrategies.Settings
{
    /// <summary>Bytes.</summary>
    public interface ILogStrategySettings
    {
        long MaxSizeDirectory { get; }
        long MaxSizePerFile { get; }
    }

    public class LogStrategySettings : ILogStrategySettings
    {
        public int MaxSizeDirectoryMB = 40, MaxSizePerFileMB = 4;

        public long MaxSizeDirectory => ConvertMbToByte(MaxSizeDirectoryMB);
        public long MaxSizePerFile => ConvertMbToByte(MaxSizePerFileMB);

        static long ConvertMbToByte(int count) => (long)count << 20;
    }
}
