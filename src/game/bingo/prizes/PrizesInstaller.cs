namespace Orb.Bingo.Prizes;

public class PrizesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<PrizesFactoryMobile>();
        Container.Bind<PrizesManager>();
    }
}
