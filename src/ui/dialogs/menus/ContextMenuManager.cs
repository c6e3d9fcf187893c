using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.MVC;

namespace Orb.Bingo.ContextMenu;

public interface IContextMenuManager
{
    /// <summary>Says how the view of a kind of menu is made.</summary>
    void Register<TController>(Func<Node, IView> creator) where TController : class, IController, IContextMenuController, new();

    /// <summary>Opens a menu. Whoever opens it keeps its controller, which is made the first time.</summary>
    void Open<TController>(ContextMenuParametersBase parameters, ref TController? controller)
        where TController : class, IController, IContextMenuController, new();
}

public class ContextMenuManager(Container _container) : IContextMenuManager
{
    readonly Dictionary<Type, Func<Node, IView>> _viewCreators = [];

    public void Register<TController>(Func<Node, IView> creator) where TController : class, IController, IContextMenuController, new()
        => _viewCreators[typeof(TController)] = creator;

    public void Open<TController>(ContextMenuParametersBase parameters, ref TController? controller)
        where TController : class, IController, IContextMenuController, new()
    {
        if (controller is { HasView: true }) controller.UpdateView(parameters);
        else controller = Create<TController>(parameters);
        controller.ShowView();
    }

    TController Create<TController>(ContextMenuParametersBase parameters)
        where TController : class, IController, IContextMenuController, new()
    {
        var controller = new TController();
        _container.Inject(controller);
        var view = _viewCreators[typeof(TController)](parameters.ViewParent);
        view.Disable();
        controller.Open(parameters);
        controller.ApplyView(view);
        return controller;
    }
}

/// <summary>Makes the views of a menu from its template.</summary>
public abstract class ContextMenuFactoryBase(Container container, IBingoResourceManager _bingoResourceManager) : Factory(container)
{
    protected abstract string PrefabPath { get; }

    public TView Create<TView>(Node parent) where TView : Component
        => CreateObject<TView>(_bingoResourceManager.GetPrefabPath(PrefabPath) ?? PrefabPath, parent);
}

public class ContextMenuInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ContextMenuManager>();
}
