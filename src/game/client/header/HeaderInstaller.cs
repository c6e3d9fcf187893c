using Orb.Common.Client;
using Orb.Framework.Clearable;
using Orb.Framework.Helpshift.Models;

namespace Orb.Bingo.Header;

public class HeaderInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows) Container.Bind<HeaderWeb>().As<HeaderBase>().As<HeaderWeb>().As<IClearable>();
        else Container.Bind<HeaderMobile>().As<HeaderBase>().As<HeaderMobile>().As<IClearable>();
        Container.Bind<HelpshiftServiceModel>().AsFallback<HelpshiftServiceModel>();
    }
}
