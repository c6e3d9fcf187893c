using Orb.Bingo.FreeCards;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.BuyCards;

public class BuyCardsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<FreeCardsManager>();
        Container.BindWindow<BuyCardWindowController>("dialogs/buyCards/dialog_buy_cards");
        if (Env.IsWebOrWindows)
        {
            Container.Bind<BuyCardsManagerWeb>();
            return;
        }
        Container.Bind<BuyCardsFactory>();
        Container.Bind<BuyCardsManagerMobile>();
    }
}
