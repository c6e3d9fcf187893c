using Orb.Bingo.Statistics;
using Orb.Bingo.Tutorial.ClassicGame;
using Orb.Bingo.Welcome;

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
    }

    void Missing<T>() where T : class => Container.BindInert<T>();
}
