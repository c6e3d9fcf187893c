using Orb.Framework.Login.Login2;
using Orb.Framework.Login.Manager;
using ConnectionConfig = Orb.Framework.Login.Login2.ConnectionConfig;
using ILoginManager = Orb.Framework.Login.Manager.ILoginManager;
using LoginConfig = Orb.Framework.Login.Manager.LoginConfig;

namespace Orb.Login.Tests;

/// <summary>The same ways in by the older manager.</summary>
public class OlderManagerTests
{
    static async Task<LoginHost> Start()
    {
        var config = new LoginConfig { GameId = Protocol.GAME_ID_BINGO, Timeout = 10, MessageClientVersion = "1.0" };
        var host = await LoginHost.Start(c =>
        {
            c.BindInstance<IConnectionConfig>(new ConnectionConfig { GameId = Protocol.GAME_ID_BINGO });
            c.Install<LoginMachineInstaller>();
            c.BindInstance(config);
            c.Install<LoginInstaller>();
        }, addresses => (config.Server, config.Port) = (addresses.Host, addresses.RoomPorts[0]));
        host.Until(() => host.Get<ILoginManager>().Initialized, "the connection");
        return host;
    }

    [Fact]
    public async Task Players_come_in_in_all_ways_and_are_told_why_when_they_dont()
    {
        await using var host = await Start();
        var manager = host.Get<ILoginManager>();
        var errors = new List<string?>();
        manager.ErrorOccurredEvent += errors.Add;
        Do(() => manager.CreateGuestUser("Annabel"), "Annabel");
        Assert.True(manager.LoginResult!.IsGuest);
        Do(manager.LogOut, null);

        // The guest that this makes is the one who gets the account.
        Do(() => manager.RegisterOrbaltUser("bob@example.org", "secret", false), null, anybody: true);
        var name = manager.LoginResult!.Username;
        Assert.NotEqual("Annabel", name);
        Assert.False(manager.LoginResult.IsGuest);
        manager.RegisterOrbaltUser("bob@example.org", "secret", false);
        Assert.Equal("Logged in as not guest", Assert.Single(errors));
        Do(manager.LogOut, null);

        Do(() => manager.LoginOrbUser("bob@example.org", "wrong"), null);
        Assert.StartsWith("3103: ", errors[^1]);
        Do(() => manager.LoginOrbUser("bob@example.org", "secret"), name);
        host.Restart();
        manager = host.Get<ILoginManager>();
        host.Until(() => manager.Initialized, "the connection");
        Do(manager.Restore, name);
        Do(manager.LogOut, null);

        manager.AppleLogin();
        await host.SignInAs("Anna", 1);
        host.Until(() => manager.IsLoggedIn, "Apple's way");
        Do(manager.LogOut, null);
        manager.FBLogin();
        await host.SignInAs("Carl", 2);
        host.Until(() => manager.IsLoggedIn, "Facebook's way");
        Assert.Equal("Carl", manager.LoginResult!.Username);
        Assert.Empty(host.Failures);

        void Do(Action wish, string? player, bool anybody = false)
        {
            var idle = false;
            void OnChanged(bool now) => idle = now;
            manager.StateChangedEvent += OnChanged;
            wish();
            host.Until(() => idle, "an answer");
            manager.StateChangedEvent -= OnChanged;
            Assert.Equal(anybody || player != null, manager.IsLoggedIn);
            if (player != null) Assert.Equal(player, manager.LoginResult!.Username);
        }
    }
}
