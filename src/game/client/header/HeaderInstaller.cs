using Orb.Framework.Clearable;
using Orb.Framework.Helpshift.Models;

namespace Orb.Bingo.Header;

public class HeaderInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<HeaderMobile>().As<HeaderBase>().As<HeaderMobile>().As<IClearable>();
        Container.Bind<HelpshiftServiceModel>().AsFallback<HelpshiftServiceModel>();
    }
}
