using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Window.Waiting;

/// <summary>Covers the screen until an answer has come.</summary>
[WindowLayer(WindowLayer.System)]
public class WindowWaitingController : WindowController<WindowWaitingView, WindowWaitingModel>;

public class WindowWaitingModel : WindowModel;

public class WindowWaitingInstaller : Installer
{
    public override void InstallBindings() => Container.BindWindow<WindowWaitingController>("waiting_dialog");
}
