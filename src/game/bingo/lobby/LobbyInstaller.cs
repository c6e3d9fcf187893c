using Orb.Bingo.RoomList.Mobile;
using Orb.Common.Banners;
using Orb.Common.Client;
using Orb.Common.LiveStream;
using Orb.Common.News;

namespace Orb.Bingo.Lobby;

public class LobbyInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LobbyManager>();
        Container.Bind<RoomListCarouselFactory>();
        Container.Bind<CarouselScrollFactory>();
        Container.BindInert<INewsManager>();
        Container.BindInert<IBannersManager>();
        Container.BindInert<ILiveStreamManager>();
    }
}
