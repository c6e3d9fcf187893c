using Orb.Bingo.Factories;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Bet;

public interface IBetFactory
{
    BetBallWinner CreateBetBallWinner(Node parent);
    BetBall CreateBetBall(Node parent);
    BetButton CreateBetButton(Node parent);
}

public class BetFactory(Container container, IAddressableManager addressableManager)
    : FactoryBase(container, addressableManager), IBetFactory
{
    public const string Folder = "dialogs/bet/";

    protected override string FeatureName => "Bet";

    public BetBallWinner CreateBetBallWinner(Node parent) => CreateObject<BetBallWinner>(Folder + "BetBallWinner", parent);
    public BetBall CreateBetBall(Node parent) => CreateObject<BetBall>(Folder + "BetBall", parent);
    public BetButton CreateBetButton(Node parent) => CreateObject<BetButton>(Folder + "BingoBetButton", parent);
}

public class BetInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BetManager>().Lazy();
        Container.Bind<BetFactory>().Lazy();
        Container.BindWindow<WindowBetController>(BetFactory.Folder + "DialogBet");
    }
}
