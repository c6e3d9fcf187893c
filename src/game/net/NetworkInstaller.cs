using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.Localization.Core;
using Orb.Framework.Network.Handlers;
using Orb.Framework.WindowSystem;
using Orb.Game;

namespace Orb.Bingo.Network;

/// <summary>Binds the two buses, the connection to the game server and every message handler there is.</summary>
public class NetworkInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Install<DefaultPersistenceDataInstaller>();
        Container.Bind<SignalManager>();
        Container.Bind<SessionInfo>();
        Container.Bind<MessageManager>();
        foreach (var handler in Container.BindAll<IMessageHandler>(GameApp.Assemblies,
            type => type.IsDefined(typeof(HandlesFirstAttribute), true) ? 0 : 1)) handler.As<IInitializable>().As<IDisposable>();
        Container.Bind<BingoNetClient>();
        Container.Bind<NetworkConfig>().AsFallback<NetworkConfig>();
        Container.Bind<TimerPool>().AsFallback<TimerPool>();
        Container.Bind<LocalizationManager>().AsFallback<ILocalizationManager>();
        Container.Bind<NetworkMonitor>().Lazy();
        Container.Bind<NetworkProblemWindows>().Lazy();
        Container.BindWindow<WindowForceLogoutController>("network/window_force_logout");
        Container.BindWindow<WindowNetworkProblemController>("Network/NetworkProblemsDialog");
        Container.BindWindow<InlineNetworkProblemController>("PopUpConnection");
    }
}
