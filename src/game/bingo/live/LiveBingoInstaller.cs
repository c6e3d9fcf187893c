using Orb.Framework.WindowSystem;

namespace Orb.Bingo.LiveBingo;

public class LiveBingoInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<LiveBingoProxy>();
        Container.Bind<LiveBingoManager>();
        Container.Bind<LiveScreen>().Lazy();
        Container.BindWindow<LiveBingoMenuController>("Prefabs/LiveBingoMenuWindow");
        Container.BindWindow<LiveBingoLeaveController>("Prefabs/LiveBingoLeaveWindow");
        Container.BindWindow<LiveBingoHelpController>("Prefabs/LiveBingoHelpWindow");
    }
}
