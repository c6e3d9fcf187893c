using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;

namespace Orb.Framework.WindowSystem;

public class WindowSystemInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<WindowSystemSettings>();
        Container.Bind<WindowManagerFactory>();
        Container.Bind<WindowManager>();
        Container.Bind<CommandFactory>();
        Container.Bind<Orb.Framework.Core.MVC.ControllerFactory>();
        Container.Bind<WindowSystemDiagnostics>();
    }
}

public static class WindowBindings
{
    /// <summary>
    /// Makes a kind of window openable. Its view is built from the template of this name, as the platform and the device want it.
    /// </summary>
    public static void BindWindow<TController>(this Container container, string template)
        where TController : class, IWindowController, new() =>
        container.Bind<WindowMapper<TController>>().With(template);

    sealed class WindowMapper<TController>(
        Container container,
        IWindowRegistration windows,
        IBingoResourceManager resources,
        string template) : Factory(container), IInitializable
        where TController : class, IWindowController, new()
    {
        public void Initialize() => windows.Register<TController>((parent, ready)
            => ready(CreateObject<IWindowView>(resources.GetPrefabPath(template) ?? template, parent)));
    }
}
