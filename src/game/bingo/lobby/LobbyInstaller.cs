using Orb.Bingo.RoomList.Mobile;

namespace Orb.Bingo.Lobby;

public class LobbyInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<RoomListCarouselFactory>();
        Container.Bind<CarouselScrollFactory>();
    }
}
