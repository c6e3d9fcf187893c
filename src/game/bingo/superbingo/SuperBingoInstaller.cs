using Orb.Common.Client;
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
        if (Env.IsWebOrWindows) Container.BindWindow<WindowSuperBingoControllerWeb>("SuperBingoList/dialog_superbingo");
        else Container.BindWindow<WindowSuperBingoControllerMobile>("Window/RoomlistSuper");
    }
}
