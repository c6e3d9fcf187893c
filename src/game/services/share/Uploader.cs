using Orb.Framework.Core.Logger.Strategies.FileStrategies;
using Orb.Framework.NativeSharePlugin;

namespace Orb.Framework.LogFileUploader;

public interface IUploader
{
    void RegisterLogFileStrategy(params FileLogStrategy[] strategies);
    void UploadLastLogFile();
    void UploadAllLogFile();
}

/// <summary>Lets a tester send the log files with another application.</summary>
public class Uploader : IUploader
{
    readonly List<FileLogStrategy> _fileLogStrategyList = [];
    [Inject] readonly IShareMediator _shareMediator = null!;

    public void RegisterLogFileStrategy(params FileLogStrategy[] strategies) => _fileLogStrategyList.AddRange(strategies);
    public void UploadLastLogFile() => Share(names => names.TakeLast(1));
    public void UploadAllLogFile() => Share(names => names);

    void Share(Func<List<string>, IEnumerable<string>> choose) =>
        _shareMediator.Share(new ShareData { Files = [.. _fileLogStrategyList.SelectMany(s => choose(s.GetLogsFileNameList()))] });
}
