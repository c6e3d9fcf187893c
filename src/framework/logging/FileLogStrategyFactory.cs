using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Logger.Strategies;
using Orb.Framework.Core.Logger.Strategies.FileStrategies;
using Orb.Framework.Core.Logger.Strategies.FileStrategies.Settings;

namespace Orb.Framework.Core.Logger.StrategyFactories;

public interface IFileLogStrategyFactory : IDisposable
{
    FileLogStrategy GetFileLogStrategy(ISessionInfo sessionInfo, ILogStrategySettings settings, string additionalFolder = "",
        params IEnumerable<Enum> excludedTypes);
    FileLogStrategy GetFileLogStrategy(ISessionInfo sessionInfo, string additionalFolder = "", params IEnumerable<Enum> excludedTypes);
}

public class FileLogStrategyFactory : IFileLogStrategyFactory
{
    readonly List<IDisposable> _disposableList = [];

    public virtual FileLogStrategy GetFileLogStrategy(ISessionInfo sessionInfo, ILogStrategySettings settings, string additionalFolder = "",
        params IEnumerable<Enum> excludedTypes)
    {
        var strategy = new FileLogStrategy(sessionInfo, settings, additionalFolder, excludedTypes);
        _disposableList.Add(strategy);
        return strategy;
    }

    public FileLogStrategy GetFileLogStrategy(ISessionInfo sessionInfo, string additionalFolder = "",
        params IEnumerable<Enum> excludedTypes) =>
        GetFileLogStrategy(sessionInfo, new LogStrategySettings(), additionalFolder, excludedTypes);

    public void Dispose()
    {
        foreach (var strategy in _disposableList) strategy.Dispose();
        _disposableList.Clear();
    }
}

/// <summary>With the whole prefix before each line.</summary>
public class DefaultFileLogStrategyFactory : FileLogStrategyFactory
{
    public override FileLogStrategy GetFileLogStrategy(ISessionInfo sessionInfo, ILogStrategySettings settings,
        string additionalFolder = "", params IEnumerable<Enum> excludedTypes)
    {
        var strategy = base.GetFileLogStrategy(sessionInfo, settings, additionalFolder, excludedTypes);
        strategy.With(LogBuilder.All());
        return strategy;
    }
}
