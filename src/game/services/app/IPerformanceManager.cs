namespace Orb.Common.Performance;

public interface IPerformanceManager
{
    void Init(Action<PerformanceManager.WarningLevel, PerformanceManager.PerformanceBottleneck> performanceChange);
}
