using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Framework.ToastNotifications.Toast;
using Orb.Framework.WindowSystem;

namespace Orb.Framework.ToastNotifications.Managers;

public interface IToastControllerManager
{
    void RegisterController<TController, TOpenData>() where TController : class, IToastController, new() where TOpenData : IToastOpenData;

    /// <summary>Null when no kind of notice is registered for the data.</summary>
    IToastController? CreateController<TOpenData>() where TOpenData : IToastOpenData;
}

public class ToastControllerManager(IToastControllerFactory _factory) : IToastControllerManager
{
    readonly Dictionary<Type, Type> controllers = [];

    public void RegisterController<TController, TOpenData>()
        where TController : class, IToastController, new() where TOpenData : IToastOpenData
        => controllers[typeof(TOpenData)] = typeof(TController);

    public IToastController? CreateController<TOpenData>() where TOpenData : IToastOpenData
    {
        if (controllers.TryGetValue(typeof(TOpenData), out var type)) return _factory.CreateToastController(type);
        OrbLog.LogError(LogType.ToastNotification, "Toast controller for {0} didn't register.", typeof(TOpenData).Name);
        return null;
    }
}

public interface IToastControllerFactory
{
    IToastController CreateToastController(Type controllerType);
}

public class ToastControllerFactory(Container container) : IToastControllerFactory
{
    public IToastController CreateToastController(Type controllerType) => (IToastController)container.Create(controllerType);
}

public interface IToastViewManager
{
    /// <summary>Where notices are made; by default among the windows.</summary>
    Node? Parent { get; set; }
    void RegisterView<TOpenData>(Action<Node, Action<IToastView?>> createMethod) where TOpenData : IToastOpenData;
    void CreateView<TOpenData>(IToastController controller, TOpenData openData, Action<IToastController> opened)
        where TOpenData : IToastOpenData;
}

public class ToastViewManager(IWindowManagerFactory _windowManagerFactory) : IToastViewManager
{
    readonly Dictionary<Type, Action<Node, Action<IToastView?>>> creators = [];

    public Node? Parent { get; set; }

    public void RegisterView<TOpenData>(Action<Node, Action<IToastView?>> createMethod) where TOpenData : IToastOpenData
        => creators[typeof(TOpenData)] = createMethod;

    public void CreateView<TOpenData>(IToastController controller, TOpenData openData, Action<IToastController> opened)
        where TOpenData : IToastOpenData =>
        creators[typeof(TOpenData)](Parent.Exists() ? Parent : _windowManagerFactory.GetMainCanvas().Node, view =>
        {
            if (view == null) throw new NullReferenceException($"Couldn't create View: {controller.GetType().Name}");
            view.Disable();
            ((IToastManipulator)controller).Open(view, openData);
            opened(controller);
        });
}

public class ToastInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ToastControllerManager>();
        Container.Bind<ToastControllerFactory>();
        Container.Bind<ToastViewManager>();
        Container.Bind<ToastManager>();
    }
}
