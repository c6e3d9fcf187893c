namespace Orb.Engine;

public enum BatteryStatus { Unknown = 0, Charging = 1, Discharging = 2, NotCharging = 3, Full = 4 }

/// <summary>The machine's battery, as the system tells it.</summary>
public static class Battery
{
    /// <summary>How it is and how full, from 0 to 1. The window sets it; without one nobody knows.</summary>
    public static Func<(BatteryStatus Status, float Level)> Read { get; set; } = static () => (BatteryStatus.Unknown, 1);
}
