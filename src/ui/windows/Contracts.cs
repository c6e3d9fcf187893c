namespace Orb.Framework.WindowSystem;

public enum LogType { Windows = 0 }

public enum WindowState
{
    /// <summary>Waits for its turn.</summary>
    None = 0,
    Open = 1,
    Close = 2,

    /// <summary>Given up while it was out of sight.</summary>
    SilentClose = 3,

    /// <summary>Hidden behind a later window, after which it comes back.</summary>
    Minimize = 4,
}

/// <summary>What a window is opened with.</summary>
public interface IWindowParameters;

public interface IWindowData
{
    int Id { get; }
    Layer Layer { get; }
}

/// <summary>What is kept of a window as long as it exists.</summary>
public interface IWindowOpenInfo
{
    IWindowController Controller { get; }
    IWindowManipulation WindowManipulation { get; }
    IWindowData Data { get; }
    IWindowParameters? Parameters { get; }

    /// <summary>Whether everything below it is dimmed and shut off.</summary>
    bool EnableBlocker { get; }
}

/// <summary>Opens, queues and closes the windows of all features.</summary>
public interface IWindowManager
{
    event Action<IWindowController>? WindowOpenedEvent;

    /// <summary>A window left the screen for a later one.</summary>
    event Action<IWindowController>? WindowClosedEvent;
    event Action<IWindowController?>? ActiveWindowChangedEvent;

    /// <summary>The last window has gone.</summary>
    event Action? AllWindowsClosedEvent;

    /// <summary>Off: no window is seen or can be clicked.</summary>
    bool UiEnabled { get; set; }

    /// <summary>Comes over the windows of lower layers and hides those of its own and of higher ones until it closes.</summary>
    TController? Open<TController>(IWindowParameters? parameters = null, bool enableBlocker = true, bool executeImmediately = false)
        where TController : class, IWindowController, new();

    /// <summary>Closes all windows of its own and of higher layers first.</summary>
    TController? ForceOpen<TController>(IWindowParameters? parameters = null, bool enableBlocker = true, bool executeImmediately = false)
        where TController : class, IWindowController, new();

    /// <summary>Waits until the current window of its layer closes, and behind others that wait already unless it is to be next.</summary>
    TController? DeferredOpen<TController>(Action<IWindowOpenInfo>? onOpenWindow = null, bool enableBlocker = true,
        IWindowParameters? parameters = null, bool addAsLIFO = false, bool executeImmediately = false)
        where TController : class, IWindowController, new();

    void SetCanvasConfig(WindowSystemConfig config);

    /// <summary>Closes a window and all that lie on it.</summary>
    void Close(IWindowController controller, bool executeImmediately = false);

    /// <summary>Closes all windows of a layer and of those above it in its group.</summary>
    void CloseWindows(string layerName);
    void CloseWindows(Layer layer);

    /// <summary>The window on top, of all or among those that share a stack with a layer.</summary>
    IWindowOpenInfo? GetActiveWindow();
    IWindowOpenInfo? GetActiveWindow(Layer layer);
    bool IsOpened<TController>() where TController : class, IWindowController;
    Layer? GetLayer(string layerName);
}

/// <summary>Where features say how the views of their windows are made.</summary>
public interface IWindowRegistration
{
    /// <summary>The creator hands over the view, now or later, or null when there is none.</summary>
    void Register<TController>(Action<Node, Action<IWindowView?>> creator) where TController : class, IWindowController, new();
}

/// <summary>What the queued commands tell the manager.</summary>
public interface IWindowManagerManipulation
{
    void CloseWindow(IWindowOpenInfo info);
    bool TryOpenWindow(IWindowOpenInfo info);
    void OnOpenWindow(IWindowController controller);
    void OnMinimizeWindow(IWindowController controller);
    void OnCloseWindow(IWindowController controller);
}

/// <summary>A window in which the player stays, as at home or beside a side game: what comes up by itself may lie over it.</summary>
public interface IPlace;

public static class WindowManagerExtensions
{
    /// <summary>The player has a window before him, other than the place where he stays.</summary>
    public static bool IsCovered(this IWindowManager windows) => windows.GetActiveWindow() is not (null or { Controller: IPlace });
}

public interface IWindowController : IDisposable
{
    event Action<IWindowController>? OnOpenEvent, OnCloseEvent, ShowEndEvent;

    /// <summary>It has left the screen, for good or until later.</summary>
    event Action<IWindowController, WindowState>? ClosingEndEvent;

    Layer? Layer { get; set; }
    WindowState State { get; }
    bool IsOpen { get; }
    void Close();
    void Close(bool executeImmediately);
    void SilentClose();
}

/// <summary>What the window system does with a window.</summary>
public interface IWindowManipulation
{
    /// <summary>It stands still again: shown, hidden or gone.</summary>
    event Action? Settled;

    void Close();
    void Open(IWindowParameters? parameters);
    void Minimize();
    void ApplyInputData(IWindowParameters? parameters);
    void ApplyView(IWindowView view);
    void PrepareView(IWindowView view);
}

public interface IWindowModel
{
    R3.ReactiveProperty<WindowState> State { get; }
    Layer? Layer { get; set; }
    void SetParameters(IWindowParameters? parameters);
}

public interface IWindowView
{
    /// <summary>The player wants it to close.</summary>
    event Action? CloseWindowIntentEvent;
    event Action? MinimizeEndEvent, ViewDestroyedEvent, ShowEndEvent;

    void Disable();
    void ApplyModel(IWindowModel model);
    void SetupLayer();
}

/// <summary>Makes what the window system needs on the screen.</summary>
public interface IWindowManagerFactory
{
    CanvasRoot GetMainCanvas();
    IBlocker GetBackgroundBlocker();
    ForegroundBlocker GetForegroundBlocker();
    TController CreateWindowController<TController>(IWindowParameters? parameters) where TController : class, IWindowController, new();

    /// <summary>An invisible button behind a view, as large as the screen.</summary>
    Button CreateOutsideAreaButton(Component view);
}

/// <summary>Dims and shuts off what lies below a layer.</summary>
public interface IBlocker
{
    void SetActive(bool active, string layer = WindowLayer.Default);
    void ApplyConfig(BlockerConfig config);
}

public class BlockerConfig
{
    /// <summary>Seconds of the fade.</summary>
    public float AnimationTime { get; set; } = .1f;
    public float Alpha { get; set; } = .3f;
}

public class WindowSystemConfig
{
    /// <summary>Of the windows' canvas among all canvases.</summary>
    public int Depth { get; set; } = -1;

    /// <summary>0 follows the screen's width, 1 its height.</summary>
    public float CanvasScaler { get; set; }
    public System.Numerics.Vector2? ReferenceResolution { get; set; }
    public ScaleMode ScreenMatchMode { get; set; } = ScaleMode.Match;
    public BlockerConfig BlockerConfig { get; set; } = new();
}

public interface IFullscreenLoaderManager
{
    void ShowLoader();
    void HideLoader();
}

public interface ILoadersFactory
{
    Node GetFullscreenLoader();
}
