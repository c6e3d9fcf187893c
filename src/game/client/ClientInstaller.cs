using Orb.Bingo.Game;
using Orb.Bingo.Network;
using Orb.Common.Chat;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.CurrentUser;
using Orb.Common.Gacha;
using Orb.Common.Push;
using Orb.Framework.SharedModels.Login;

namespace Orb.Common.Client;

/// <summary>Binds the client's own services.</summary>
public class ClientInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ClientBehaviorController>().Lazy();
        Container.Bind<ReconnectingClient>().As<IReconnectingClient>();
        Container.Bind<GameCollections>();
        Fallback<PlayerFactory>();
        Fallback<OneSignalManager>();
        Container.Bind<SharedLoginModel>().AsFallback<ISharedLoginModel>();
        Fallback<GameManagerConfig>();
        Fallback<ChatConfig>();
        Fallback<GachaConfig>();
    }

    void Fallback<T>() where T : class => Container.Bind<T>().AsFallback<T>();
}
