using Orb.Bingo.Booklets;
using Orb.Bingo.BuyCards;
using Orb.Bingo.Casino;
using Orb.Bingo.Game;
using Orb.Bingo.Game.Card;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.FreeCards;
using Orb.Bingo.GrayCard;
using Orb.Bingo.IAP;
using Orb.Bingo.PlayerList;
using Orb.Bingo.PlayerList.Experience;
using Orb.Bingo.Prizes;
using Orb.Bingo.RateUs;
using Orb.Bingo.ResultScreen;
using Orb.Bingo.Savings;
using Orb.Bingo.Shop;
using Orb.Bingo.Statistics;
using Orb.Bingo.Support;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Bingo.Vibration;
using Orb.Bingo.Welcome;
using Orb.Bingo.Winners;
using Orb.Common.Chat;
using Orb.Common.Chat.History;
using Orb.Common.GlobalEvent;
using Orb.Common.Performance;
using Orb.Framework.AppTrackingTransparency.Core.Managers;
using Orb.Framework.Helpshift;

namespace Orb.Common.Client;

/// <summary>
/// Features that others call and nobody has built yet. Something inert stands in for each; whoever builds one takes its line away.
/// </summary>
public class MissingFeaturesInstaller : Installer
{
    public override void InstallBindings()
    {
        // What new players see. The wide presentations have no first game.
        Missing<ITutorialClassicGameManager>();
        if (!Env.IsWebOrWindows) Missing<IWelcomeManager>();
        Missing<IStatisticsManagerWeb>();

        // The device and the support
        Missing<IAttManager>();
        Missing<IVibrationManager>();
        Missing<IPerformanceManager>();
        Missing<IRateUsManager>();
        Missing<IHelpshiftService>();
        Missing<IBingoSupportManager>();
    }

    void Missing<T>() where T : class => Container.BindInert<T>();
}
