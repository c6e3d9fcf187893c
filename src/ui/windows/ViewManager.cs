using Orb.Framework.Core.MVC;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.Missions.Core.UI;

/// <summary>
/// Makes list items, pages and other parts of a window: whoever has their views registers them, whoever shows them knows the controllers
/// alone.
/// </summary>
public class ViewManager(IControllerFactory _controllerFactory, IWindowManagerFactory _windowManagerFactory) : IViewManager
{
    readonly Dictionary<Type, Action<Node, IParameters?, Action<IView>>> creators = [];

    public void Register<TController>(Action<Node, IParameters?, Action<IView>> create) where TController : IController, new()
        => creators[typeof(TController)] = create;

    public TController Open<TController>(IParameters? parameters, Node? parent = null, Action<TController>? done = null)
        where TController : IController, new()
    {
        var controller = _controllerFactory.CreateController<TController>();
        creators[typeof(TController)](parent.Exists() ? parent : _windowManagerFactory.GetMainCanvas().Node, parameters, view =>
        {
            if (view == null) throw new NullReferenceException($"Couldn't create View: {typeof(TController).Name}");
            view.Disable();
            controller.Open(parameters);
            controller.ApplyView(view);
            done?.Invoke(controller);
        });
        return controller;
    }
}
