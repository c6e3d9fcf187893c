using Orb.Bingo.Window.Confirmation;
using Orb.Framework.Localization.Core;
using Orb.Framework.UI.Dialog;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Waiting;

/// <summary>
/// Covers the screen until an answer has come. It lies above all windows, so it gives way to a question that the player must be able to
/// answer. Nobody waits forever: after a while it says so and goes. A late answer still counts.
/// </summary>
[WindowLayer(WindowLayer.System)]
public class WindowWaitingController : WindowController<WindowWaitingView, WindowWaitingModel>
{
    const double Patience = 30;
    Delay? patience;

    /// <summary>No answer has come: whoever has locked a form can open it again.</summary>
    public event Action? GivenUp;

    protected override void OnApplyView(WindowWaitingView view)
    {
        WindowManager.WindowOpenedEvent += OnWindowOpened;
        patience = Delay.Call(Patience, GiveUp);
    }

    protected override void OnDispose()
    {
        patience?.Cancel();
        WindowManager.WindowOpenedEvent -= OnWindowOpened;
    }

    void GiveUp()
    {
        Close(executeImmediately: true);
        GivenUp?.Invoke();
        var texts = LocalizationManager.Instance;
        WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = texts.GetTextValue("LB_ERROR_NO_SERVER_TITLE"), Content = texts.GetTextValue("LB_ERROR_NO_SERVER"),
            Buttons = [new() { Label = texts.GetTextValue("LB_OK") }],
        });
    }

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
