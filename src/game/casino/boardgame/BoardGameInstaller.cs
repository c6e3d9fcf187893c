using Orb.Framework.WindowSystem;

namespace Orb.Bingo.BoardGame;

public class BoardGameInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BoardGameManagerMobile>();
        Container.Bind<DualPlayBoardGameTabFactory>().Lazy();
        Container.Bind<AssetBundleBoardGame>();
        Container.Bind<BoardGameResourceManager>().Lazy();
        Container.BindWindow<BoardGameWindowController>("BoardGame");
        Container.BindWindow<BoardGameDiceRewardWindowController>("DiceReward");
        Container.BindWindow<BoardGameHelpWindowController>("BoardGameHelp");
        Container.BindWindow<BoardGameCelebrationWindowController>("BoardGameCelebrationWindow");
        Container.BindWindow<BoardGameKeepGoingWindowController>("BoardGameKeepGoingWindow");
        Container.BindWindow<BoardGameEndWindowController>("BoardGameEndWindow");
    }
}
