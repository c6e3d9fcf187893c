namespace Orb.Framework.Core.Timers;

/// <summary>The clock of everything that counts down: whole Unix seconds, corrected towards the game server's time.</summary>
public static class Epoch
{
    public static readonly DateTime StartPoint = DateTime.UnixEpoch;
    static long _offset;

    /// <summary>Where the device's time comes from; tests bring their own.</summary>
    public static TimeProvider Device { get; set; } = TimeProvider.System;

    public static long Current => Device.GetUtcNow().ToUnixTimeSeconds() + _offset;

    /// <summary>From here a countdown keeps its first number for about a second, even if it begins late in one.</summary>
    public static long Nearest => Device.GetUtcNow().AddSeconds(.5).ToUnixTimeSeconds() + _offset;

    /// <summary>The date counts as UTC whatever its kind.</summary>
    public static long ConvertToTimestamp(DateTime date) => (date.Ticks - StartPoint.Ticks) / TimeSpan.TicksPerSecond;

    public static void SetOffset(long seconds) => _offset = seconds;
}
