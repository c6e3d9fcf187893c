using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.ContainerExtension;
using Orb.Framework.Core.Pause;
using Orb.Framework.Core.Signals;

namespace Orb.Framework
{
    /// <summary>The container for code that is not injected.</summary>
    public static class CurrentContainer
    {
        public static Container DiContainer { get => Container.Root; set => Container.Root = value; }
    }
}

namespace Orb.Framework.Core
{
    /// <summary>The framework's base services for an application that doesn't bind them itself.</summary>
    public class CoreInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Install<PauseInstaller>();
            Container.Install<SignalInstaller>();
            Container.Bind<SessionInfo>().As<ISessionInfo>();
            Container.Install<ContainerExtensionInstaller>();
            Container.Bind<ServerTime>().As<IServerTime>();
        }
    }
}
