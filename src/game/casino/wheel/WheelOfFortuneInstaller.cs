using Orb.Common.WheelOfFortune.Mobile;

namespace Orb.Common.WheelOfFortune;

public class WheelOfFortuneInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<WheelOfFortuneAdapterMobile>();
        Container.Bind<WheelOfFortuneManager>();
        Container.Bind<WindowWOFFactory>();
        Container.Bind<WindowWOFMapper>();
        Container.Bind<WheelOfFortuneBundlesLoader>();
    }
}
