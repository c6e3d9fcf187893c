namespace Orb.Common.Performance;

public class PerformanceManager
{
    public enum WarningLevel { None = 0, ThrottlingImminent = 1, Throttling = 2 }

    public enum PerformanceBottleneck { None = 0, TargetFrameRate = 1, Memory = 2, Battery = 3 }
}
