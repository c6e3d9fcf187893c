using Orb.Bingo.CurrentUser;
using Orb.Framework.Network.Handlers;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Account;

/// <summary>Services of the current player, with a game server that has signed him in as number 7, Anna.</summary>
sealed class UserStage : IDisposable
{
    public const int Me = 7, Other = 8;

    public UserStage(Action<Container> bind, params string[] namespaces)
    {
        World = new World();
        var c = Server.Container;
        c.Bind<CurrentUserManager>();
        bind(c);
        foreach (var handler in typeof(Orb.Bingo.Network.NetworkInstaller).Assembly.GetTypes()
            .Where(t => !t.IsAbstract && typeof(IMessageHandler).IsAssignableFrom(t)))
            if (namespaces.Append(typeof(CurrentUserManager).Namespace).Contains(handler.Namespace))
                c.Bind(handler).As<IInitializable>().As<IDisposable>();
        c.Start(World);
        Server.Say(new SLoginOK { uid = Me, name = "Anna" });
    }

    public World World { get; }
    public FakeServer Server { get; } = new();
    public T Get<T>() => Server.Container.Resolve<T>();

    public void Dispose()
    {
        Server.Dispose();
        World.Dispose();
    }
}
