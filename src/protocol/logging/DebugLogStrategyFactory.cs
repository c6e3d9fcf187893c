using Orb.Framework.Core.Logger.Strategies;

namespace Orb.Framework.Core.Logger.StrategyFactories;

public static class DebugLogStrategyFactory
{
    /// <summary>The console with the whole prefix before each line.</summary>
    public static ILogStrategy GetDebugLogStrategy() => new DebugLogStrategy().With(LogBuilder.All());
}
