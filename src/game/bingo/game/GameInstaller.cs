namespace Orb.Bingo.Game;

public class GameInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<RoundSetup>();
        Container.Bind<GameManager>();
        Container.Install<BuyCards.BuyCardsInstaller>();
    }
}
