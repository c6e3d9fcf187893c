namespace Orb.Framework.WindowSystem;

/// <summary>What a window was opened with.</summary>
public interface IWindowParameters;

public interface IWindowController
{
    bool IsOpen { get; }
    void Close();
}

public interface IWindowOpenInfo
{
    IWindowController Controller { get; }
}

/// <summary>Opens and closes the windows of all features.</summary>
public interface IWindowManager
{
    event Action? AllWindowsClosedEvent;

    /// <summary>Waits behind the windows that wait already.</summary>
    TController? Open<TController>(IWindowParameters? parameters = null, bool enableBlocker = true, bool executeImmediately = false) where TController : class, IWindowController, new();

    /// <summary>Goes before the windows that wait, and over those that are open.</summary>
    TController? ForceOpen<TController>(IWindowParameters? parameters = null, bool enableBlocker = true, bool executeImmediately = false) where TController : class, IWindowController, new();

    void CloseWindows(string layerName);

    /// <summary>The window on top, if any is open.</summary>
    IWindowOpenInfo? GetActiveWindow();
}
