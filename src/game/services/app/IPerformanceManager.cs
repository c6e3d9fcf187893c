namespace Orb.Common.Performance;

public interface IPerformanceManager
{
    event Action<PerformanceManager.WarningLevel, PerformanceManager.PerformanceBottleneck>? PerformanceChange;

    /// <summary>Of the machine, in megabytes.</summary>
    int CurrentRAMAvailable { get; }

    /// <summary>The game has loaded: from now on its frames count.</summary>
    void Init(Action<PerformanceManager.WarningLevel, PerformanceManager.PerformanceBottleneck> performanceChange);

    void OnWarningChange(PerformanceManager.WarningLevel level, PerformanceManager.PerformanceBottleneck bottleneck);
}
