namespace Orb.Engine;

/// <summary>What the system does with the application. The window sets it; a minimised window is not paused, only system sleep is a pause.</summary>
public static class AppState
{
    static bool focused, paused, fullScreen;

    public static event Action<bool>? FocusChanged, PauseChanged, FullScreenChanged;

    /// <summary>Ends the application; the window sets it.</summary>
    public static Action Quit { get; set; } = () => { };

    public static bool Focused
    {
        get => focused;
        set { if (focused == value) return; focused = value; World.Tell(FocusChanged, value, nameof(AppState)); }
    }

    public static bool Paused
    {
        get => paused;
        set { if (paused == value) return; paused = value; World.Tell(PauseChanged, value, nameof(AppState)); }
    }

    /// <summary>Whoever sets it is followed by the window.</summary>
    public static bool FullScreen
    {
        get => fullScreen;
        set { if (fullScreen == value) return; fullScreen = value; World.Tell(FullScreenChanged, value, nameof(AppState)); }
    }
}
