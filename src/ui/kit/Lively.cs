namespace Orb.Game.Kit;

/// <summary>Whether scenery, bulbs and confetti move. Tests and benchmarks keep them still.</summary>
public static class Lively
{
    static bool on = true;

    public static bool On
    {
        get => on;
        set
        {
            if (on == value) return;
            on = value;
            Changed?.Invoke();
        }
    }
    public static event Action? Changed;

    /// <summary>Running bulbs are one place further every 0.12 seconds, all over the screen together.</summary>
    public static int Step => on ? (int)(Clock.RealNow / .12) % 3 : 0;
}
