namespace Orb.Engine;

/// <summary>
/// What the system does with the application. The window sets it; a minimised window is not paused, only system sleep is a pause.
/// </summary>
public static class AppState
{
    static bool focused, paused, fullScreen;

    public static event Action<bool>? FocusChanged, PauseChanged, FullScreenChanged;

    /// <summary>Ends the application; the window sets it.</summary>
    public static Action Quit { get; set; } = () => { };

    public static bool Focused
    {
        get => focused;
        set
        {
            if (focused == value) return;
            focused = value;
            World.Tell(FocusChanged, value, nameof(AppState));
        }
    }

    public static bool Paused
    {
        get => paused;
        set
        {
            if (value && !paused) PausedSince = DateTime.UtcNow;
            SetPaused(value);
        }
    }

    /// <summary>When the latest pause began.</summary>
    public static DateTime PausedSince { get; private set; }

    /// <summary>Tells of a pause that is already over: nobody hears of the machine's sleep before it wakes.</summary>
    public static void Slept(DateTime since)
    {
        if (paused) return;
        PausedSince = since;
        SetPaused(true);
        SetPaused(false);
    }

    static void SetPaused(bool value)
    {
        if (paused == value) return;
        paused = value;
        World.Tell(PauseChanged, value, nameof(AppState));
    }

    /// <summary>While the game can be seen, the screen neither locks nor goes dark.</summary>
    public static bool KeepsAwake { get; set; }

    /// <summary>At most this many are drawn.</summary>
    public static int FramesPerSecond { get; set; } = 60;

    /// <summary>At most this many lines are drawn; a higher window shows them larger. For machines with little memory.</summary>
    public static int MostLines { get; set; } = int.MaxValue;

    /// <summary>Whoever sets it is followed by the window.</summary>
    public static bool FullScreen
    {
        get => fullScreen;
        set
        {
            if (fullScreen == value) return;
            fullScreen = value;
            World.Tell(FullScreenChanged, value, nameof(AppState));
        }
    }
}
