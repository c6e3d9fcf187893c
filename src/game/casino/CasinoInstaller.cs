using Orb.Bingo.Casino.BlackJack;
using Orb.Bingo.Casino.Download;
using Orb.Bingo.Casino.HiLo;
using Orb.Bingo.Casino.Keno;
using Orb.Bingo.Casino.MoneyWheel;
using Orb.Bingo.Casino.VideoPoker;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Casino;

/// <summary>The side games. Each has an installer of its own, which this one runs.</summary>
public class CasinoInstaller : Installer
{
    public override void InstallBindings()
    {
        if (Env.IsWebOrWindows)
        {
            Container.Bind<CasinoManager>();
            Container.BindWindow<WindowMinigamesListControllerWeb>("MiniGamesListView");
        }
        else
        {
            Container.Bind<CasinoManagerMobile>();
            Container.Bind<DualPlayCasinoTabFactory>();
            Container.BindWindow<WindowMinigamesListController>("MiniGamesListView");
        }
        Container.Bind<CasinoServices>();
        Container.BindWindow<WindowHelpPageController>("helppages/dialog_help");
        Container.Install<BlackJackInstaller>();
        Container.Install<HiLoInstaller>();
        Container.Install<KenoInstaller>();
        Container.Install<MoneyWheelInstaller>();
        Container.Install<CasinoDownloadInstaller>();
        Container.Install<VideoPokerInstaller>();
        Container.Install<Slots.SlotsInstaller>();
    }
}
