using Orb.Framework.Core.Factories;

namespace Orb.Framework.WindowSystem;

public class WindowManagerFactory(Container container) : Factory(container), IWindowManagerFactory
{
    public const string WindowsManagerPath = "Prefabs/Windows/MainCanvas", BackgroundBlockerPath = "Prefabs/Windows/BackgroundBlocker",
        ForegroundBlockerPath = "Prefabs/Windows/ForegroundBlocker";

    CanvasRoot? _mainCanvas;
    Blocker? _backgroundBlocker;
    ForegroundBlocker? _foregroundBlocker;

    [ViewTemplate(WindowsManagerPath)]
    static Node BuildCanvas()
    {
        var node = new Node("Windows");
        node.Add<CanvasRoot>();
        return node;
    }

    public CanvasRoot GetMainCanvas() => _mainCanvas = _mainCanvas.Live() ?? CreateObject<CanvasRoot>(WindowsManagerPath);
    public IBlocker GetBackgroundBlocker() => _backgroundBlocker =
        _backgroundBlocker.Live() ?? CreateObject<Blocker>(BackgroundBlockerPath, GetMainCanvas().Node);
    public ForegroundBlocker GetForegroundBlocker() => _foregroundBlocker =
        _foregroundBlocker.Live() ?? CreateObject<ForegroundBlocker>(ForegroundBlockerPath, GetMainCanvas().Node);

    public TController CreateWindowController<TController>(IWindowParameters? parameters)
        where TController : class, IWindowController, new()
    {
        var controller = new TController();
        ((IWindowManipulation)controller).ApplyInputData(parameters);
        DiContainer.Inject(controller);
        return controller;
    }

    public Button CreateOutsideAreaButton(Component view)
    {
        var area = new Node("OutsideAreaButton", view.Node) { SizeDelta = GetMainCanvas().Node.Size, Index = 0 };
        area.Add<HitArea>();
        return area.Add<Backdrop>();
    }
}
