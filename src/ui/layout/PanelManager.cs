/*
 * Creates panel controllers and brings each its view once that is ready. A creator is registered
 * per controller type; Create builds the controller, starts the creator and returns, and the
 * creator's callback passes the view to ApplyView. Until then, and after a failure, View is null.
 */
namespace Orb.Bingo.Panel;

public enum LogType { Panel = 0 }

public interface IPanelView;

public class PanelView : IPanelView;

public interface IPanelController : IDisposable
{
    void ApplyView(IPanelView view);
}

public class PanelController<TPanelView> : IPanelController where TPanelView : class, IPanelView
{
    public TPanelView? View { get; private set; }

    public void ApplyView(IPanelView view)
    {
        // A view of another type becomes null here, which also drops an earlier view, and
        // OnApplyView isn't called.
        View = view as TPanelView;
        if (View != null) OnApplyView(View);
    }

    protected virtual void OnApplyView(TPanelView view) { }
    public virtual void Dispose() { }
}

/// <summary>Makes panels that are neither windows nor menus: a controller at once, and its view when it is ready.</summary>
public interface IPanelManager
{
    TController Create<TController>(Node parent) where TController : IPanelController, new();
}

public class PanelManager(Container _container) : IPanelManager
{
    readonly Dictionary<Type, Action<Node, Action<IPanelView?>>> _viewCreators = [];

    /// <summary>
    /// Registering a type again replaces its creator.
    /// </summary>
    public void Register<TController>(Action<Node, Action<IPanelView?>> creator) where TController : IPanelController
        => _viewCreators[typeof(TController)] = creator;

    public TController Create<TController>(Node parent) where TController : IPanelController, new()
    {
        var controller = new TController();
        _container.Inject(controller);
        // Injection must come first, since the creator may call back before Create returns. A type
        // without a creator throws KeyNotFoundException here.
        _viewCreators[typeof(TController)](parent, view =>
        {
            if (view == null)
            {
                OrbLog.LogError(LogType.Panel, "Couldn't create View: {0}", typeof(TController).Name);
                return;
            }
            OrbLog.Log(LogType.Panel, "Create {0}", typeof(TController).Name);
            controller.ApplyView(view);
        });
        return controller;
    }
}

public class PanelInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PanelManager>().Lazy();
}
