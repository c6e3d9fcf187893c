using Orb.Framework.Analytics;

namespace Orb.Bingo.Analytics;

public class AnalyticsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindAll<IAnalyticsAdapter>();
        Container.Bind<AnalyticsManager>();
        Container.Bind<AnalyticsInitializer>();
    }
}
