namespace Orb.Common.GlobalEvent;

public class GlobalEventInstaller : Installer
{
    public override void InstallBindings()
    {
        EventPictures.Offer();
        Container.Bind<GlobalEventManager>();
        Container.Bind<EvolvingRoadManager>();
        Container.Bind<GlobalEventMapper>();
        Container.Bind<GlobalEventFactory>();
        Container.Bind<GlobalEventAssetBundle>();
        Container.Bind<GlobalEventResourceManager>();
        Container.Bind<EventScreen>();
    }
}
