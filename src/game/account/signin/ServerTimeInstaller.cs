namespace Orb.Bingo.ServerTime;

public class ServerTimeInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<Framework.Core.ServerTime>();
        Container.Bind<Framework.Login.ServerTimeSynchronizer>();
    }
}
