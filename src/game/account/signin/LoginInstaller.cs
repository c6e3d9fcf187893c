using Orb.Framework.SharedModels.Login;

namespace Orb.Bingo.Login;

public class LoginInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LoginManager>();
        Container.Bind<SharedLoginModel>().As<ISharedLoginModel>();
    }
}
