using Orb.Framework.WindowSystem;

namespace Orb.Bingo.SuperBingo;

public class SuperBingoInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<SuperBingoManager>();
        Container.BindWindow<WindowSuperBingoExplanationController>("dialogs/explanation/DialogExplanationSuperBingo");
        Container.BindWindow<WindowWaitingForSuperBingoRoomsController>(
            "dialogs/waitingForSuperBingoRooms/WaitingForSuperBingoRoomsDialog");
        Container.BindWindow<WindowSuperBingoControllerMobile>("Window/RoomlistSuper");
    }
}
