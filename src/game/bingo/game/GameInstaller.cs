using Orb.Bingo.Game.RoundIntro;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Game;

public class GameInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<RoundSetup>();
        Container.Bind<GameManager>();
        Container.Bind<RoundPauses>();
        Container.Bind<QuietMoments>();
        Container.Bind<Invitations>();
        Container.Install<RoundIntroInstaller>();
        Container.BindWindow<WindowAddCardsController>("game/AddCards/DialogAddCards");
        Container.BindWindow<WindowExplanationWinnersController>("dialogs/explanation/ExplanationWinnersDialog");
        Container.Install<BuyCards.BuyCardsInstaller>();
        Container.Install<Prizes.PrizesInstaller>();
    }
}
