using System.Collections;
using Orb.Common.Client;
using Orb.Common.Game;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Loading;

public enum LogType { Loading = 0 }

public class LoadingWindowManager : ILoadingWindowManager
{
    /// <summary>Seconds without any news after which the player is asked, and seconds that the game may need after it has loaded.</summary>
    const double Patience = 45, AfterLoading = 8;

    readonly IWindowManager _windowManager;
    LoadingWindowController? _loadingWindowController;
    double _deadline;
    bool _loaded, _closing;

    public LoadingWindowManager(IWindowManager windowManager, ISignalSubscriber signals)
    {
        _windowManager = windowManager;
        signals.Subscribe<GameLoadedSignal>(_ =>
        {
            _loaded = true;
            _deadline = Clock.RealNow + AfterLoading;
        });
    }

    public bool IsWindowOpened => _loadingWindowController != null && !_closing;

    public void OpenLoadingWindow()
    {
        if (_closing)
        {
            _closing = false;
            News();
            return;
        }
        if (_loadingWindowController != null)
        {
            OrbLog.LogError(LogType.Loading, "LoadingWindowController is already opened. Please check what code tries to open it again");
            return;
        }
        if (_windowManager.Open<LoadingWindowController>(enableBlocker: false) is not { } controller) return;
        _loadingWindowController = controller;
        controller.OnCloseEvent += OnLoadingWindowClosing;
        News();
        Routines.Run(Watch(controller));
    }

    void OnLoadingWindowClosing(IWindowController controller)
    {
        controller.OnCloseEvent -= OnLoadingWindowClosing;
        if (controller == _loadingWindowController) _loadingWindowController = null;
    }

    public void SetProgressValue(int percent)
    {
        if (_loadingWindowController == null) return;
        News();
        _loadingWindowController.SetProgress(percent);
    }

    public void SetProgressStatus(string text)
    {
        if (_loadingWindowController == null) return;
        News();
        _loadingWindowController.SetStatus(text);
    }

    public void TryToCloseWindow()
    {
        if (_loadingWindowController is not { } controller) return;
        _closing = IsBelowAnother(controller);
        if (!_closing) controller.Close();
    }

    /// <summary>It would take a notice that lies on it along, unread: first the player closes that one.</summary>
    bool IsBelowAnother(LoadingWindowController controller) =>
        controller.State != WindowState.Minimize && _windowManager.GetActiveWindow(controller.Layer!) is { } top
        && top.Data.Layer.Order > controller.Layer!.Order;

    void News() => (_loaded, _deadline) = (false, Clock.RealNow + Patience);

    /// <summary>Nobody waits here forever: whatever stands still is ended, or the player may try again.</summary>
    IEnumerator Watch(LoadingWindowController controller)
    {
        while (controller == _loadingWindowController)
        {
            yield return null;
            if (_closing) TryToCloseWindow();
            // A window above it asks or explains something. Only when that is closed does the player wait for the game.
            if (!_loaded && _windowManager.GetActiveWindow()?.Controller != controller) News();
            if (_closing || Clock.RealNow < _deadline) continue;
            if (_loaded) TryToCloseWindow();
            else
                Notice.Force("LB_ERROR_DEFAULT_TITLE", Text("LB_LOADING_TAKES_LONG"),
                    Notice.Button("LB_CONNECTION_PROBLEM_TRY_AGAIN", static () => Env.GetClient().Reload()));
            News();
        }
    }
}

public class LoadingWindowInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LoadingWindowManager>();
        Container.BindWindow<LoadingWindowController>("PreloadPanel/PreloadPanel");
    }
}
