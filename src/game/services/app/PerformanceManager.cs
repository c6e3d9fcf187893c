namespace Orb.Common.Performance;

public enum LogType { Performance = 0 }

/// <summary>Tells whoever wants to know how the machine copes, but not more often than every ten seconds.</summary>
public class PerformanceManager : IPerformanceManager, ITickable
{
    const double PERFORMANCE_CHANGE_DELAY = 10;

    public enum WarningLevel { None = 0, ThrottlingImminent = 1, Throttling = 2 }

    public enum PerformanceBottleneck { None = 0, TargetFrameRate = 1, Memory = 2, Battery = 3 }

    readonly PerformanceAdapter _adapter;
    double _lastChange;

    public PerformanceManager()
    {
        _adapter = new PerformanceAdapter(OnWarningChange, IsMemoryLow);
        OrbLog.Log(LogType.Performance, LogLevel.Info, "Available RAM: {0}", CurrentRAMAvailable);
    }

    public event Action<WarningLevel, PerformanceBottleneck>? PerformanceChange;

    public int CurrentRAMAvailable { get; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Desktops raise no alarm, but the collector knows how full the machine was when it last ran.</summary>
    static bool IsMemoryLow()
    {
        var memory = GC.GetGCMemoryInfo();
        return memory.MemoryLoadBytes > memory.HighMemoryLoadThresholdBytes;
    }

    public void Init(Action<WarningLevel, PerformanceBottleneck> performanceChange)
    {
        _adapter.InitAverageFpsCount(Clock.RealNow);
        PerformanceChange -= performanceChange;
        PerformanceChange += performanceChange;
    }

    public void Tick() => _adapter.Tick(Clock.RealNow);

    public void OnWarningChange(WarningLevel level, PerformanceBottleneck bottleneck)
    {
        OrbLog.Log(LogType.Performance, LogLevel.Info, "warningLevel/bottleneck: {0}/{1}", level, bottleneck);
        if (Clock.RealNow - _lastChange < PERFORMANCE_CHANGE_DELAY) return;
        _lastChange = Clock.RealNow;
        PerformanceChange?.Invoke(level, bottleneck);
    }
}

public class PerformanceInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PerformanceManager>();
}
