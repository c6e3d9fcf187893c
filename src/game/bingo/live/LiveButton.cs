namespace Orb.Bingo.LiveBingo;

/// <summary>What the lobby's way to the live game says.</summary>
public static class LiveButton
{
    /// <summary>The two largest units; nothing when it has begun.</summary>
    public static string FormatTime(int seconds) => TimeSpan.FromSeconds(Math.Max(0, seconds)) switch
    {
        { Days: > 0 } t => $"{t.Days}d {t.Hours}h",
        { Hours: > 0 } t => $"{t.Hours}h {t.Minutes}m",
        { Minutes: > 0 } t => $"{t.Minutes}m {t.Seconds}s",
        { Seconds: > 0 } t => $"{t.Seconds}s",
        _ => "",
    };
}
