using Orb.Bingo.Window.Confirmation;
using Orb.Framework.UI.Dialog;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Waiting;

/// <summary>
/// Covers the screen until an answer has come. It lies above all windows, so it gives way to a question that the player must be able to
/// answer.
/// </summary>
[WindowLayer(WindowLayer.System)]
public class WindowWaitingController : WindowController<WindowWaitingView, WindowWaitingModel>
{
    protected override void OnApplyView(WindowWaitingView view) => WindowManager.WindowOpenedEvent += OnWindowOpened;
    protected override void OnDispose() => WindowManager.WindowOpenedEvent -= OnWindowOpened;

    void OnWindowOpened(IWindowController window)
    {
        if (window is WindowConfirmationController or DialogController) Close(executeImmediately: true);
    }
}

public class WindowWaitingModel : WindowModel;

public class WindowWaitingInstaller : Installer
{
    public override void InstallBindings() => Container.BindWindow<WindowWaitingController>("waiting_dialog");
}
