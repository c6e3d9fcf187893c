using Orb.Bingo.RoomList.Mobile;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Lobby;

public class LobbyInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LobbyManager>();
        if (Env.IsWebOrWindows) Container.Bind<AssetBundleThemeLobby>();
        Container.Bind<RoomListCarouselFactory>();
        Container.Bind<CarouselScrollFactory>();
        Container.Bind<CarouselCardFactory>();
        Container.Bind<GameModeIconsFactory>();
        Container.Bind<RoomListFactoryMobile>();
        Container.BindWindow<RoomListWindowController>("Window/Roomlist");
        Container.BindWindow<WindowRoomInfoExplanationController>("Carousel/RoomInfo/RoomInfoExplanationDialog");
    }
}
