using static Orb.Common.Performance.PerformanceManager;

namespace Orb.Common.Performance;

/// <summary>
/// Has the game draw half as many frames on a machine that was slow in its first minute, and while the battery runs low. Tells when the
/// memory runs out.
/// </summary>
public class PerformanceAdapter
{
    const int FastRate = 60, SlowRate = 30, SecondsToJudge = 60;
    const double BatteryCheckDelay = 30;

    readonly Action<WarningLevel, PerformanceBottleneck> _warn;
    readonly Func<bool>? _isMemoryLow;
    WarningLevel _frameRate, _battery, _memory;
    double _windowStart = double.PositiveInfinity, _checked = double.NegativeInfinity;
    int _frames, _seconds, _total;

    public PerformanceAdapter(Action<WarningLevel, PerformanceBottleneck> warn, Func<bool>? isMemoryLow = null)
    {
        (_warn, _isMemoryLow) = (warn, isMemoryLow);
        AppState.FramesPerSecond = FastRate;
    }

    /// <summary>What came before was loading.</summary>
    public void InitAverageFpsCount(double now)
    {
        if (_seconds < SecondsToJudge) (_windowStart, _frames) = (now, 0);
        // Nobody has listened until now.
        _memory = WarningLevel.None;
    }

    public void Tick(double now)
    {
        if (_seconds < SecondsToJudge) Count(now);
        if (now - _checked < BatteryCheckDelay) return;
        _checked = now;
        var (status, level) = Battery.Read();
        RespondOnBatteryChange(status, level);
        Change(ref _memory, _isMemoryLow?.Invoke() == true ? WarningLevel.ThrottlingImminent : WarningLevel.None,
            PerformanceBottleneck.Memory);
    }

    void Count(double now)
    {
        if (now - _windowStart <= 1)
        {
            _frames++;
            return;
        }
        if (_windowStart > now) return;
        _total += _frames;
        (_windowStart, _frames) = (now, 0);
        if (++_seconds == SecondsToJudge) RespondOnFrameRate(_total / SecondsToJudge);
    }

    public void RespondOnFrameRate(int frames)
    {
        OrbLog.Log(LogType.Performance, LogLevel.Info, "FrameRate {0}", frames);
        Change(ref _frameRate, frames > 50 ? WarningLevel.None : frames > 20 ? WarningLevel.ThrottlingImminent : WarningLevel.Throttling,
            PerformanceBottleneck.TargetFrameRate);
    }

    /// <param name="level">From 0 to 1.</param>
    public void RespondOnBatteryChange(BatteryStatus status, float level) => Change(ref _battery,
        status is not (BatteryStatus.Discharging or BatteryStatus.NotCharging) || level > .3f ? WarningLevel.None
            : level > .1f ? WarningLevel.ThrottlingImminent : WarningLevel.Throttling, PerformanceBottleneck.Battery);

    void Change(ref WarningLevel known, WarningLevel level, PerformanceBottleneck bottleneck)
    {
        if (known == level) return;
        known = level;
        AppState.FramesPerSecond = _frameRate == WarningLevel.None && _battery == WarningLevel.None ? FastRate : SlowRate;
        _warn(level, bottleneck);
    }
}
