using Orb.Framework.Login.Login2;
using Orb.Framework.Login.Login2.Signals;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Network;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Users.Rest.Requests;
using Orb.Framework.Users.Rest.Response;
using static Orb.Framework.SharedModels.Login.LoginState;
using ConnectionConfig = Orb.Framework.Login.Login2.ConnectionConfig;

namespace Orb.Login.Tests;

/// <summary>The whole sign-in by its manager, with the real server.</summary>
public class MachineTests
{
    static Task<LoginHost> Start(Action<ConnectionConfig>? adjust = null)
    {
        var config = new ConnectionConfig { GameId = Protocol.GAME_ID_BINGO, FastReconnectEnabled = true, AutoFastReconnect = true };
        adjust?.Invoke(config);
        return LoginHost.Start(c =>
        {
            c.BindInstance<IConnectionConfig>(config);
            c.Install<LoginMachineInstaller>();
        });
    }

    static void See(LoginHost host, LoginState state)
        => host.Until(() => host.Get<ISharedLoginModel>().State.Value == state, $"{state}; it is {host.Get<ISharedLoginModel>().State.Value}");

    static ILoginManager Connect(LoginHost host, LoginState until = WaitForSignInWeb)
    {
        var manager = host.Get<ILoginManager>();
        manager.Connect();
        See(host, until);
        return manager;
    }

    [Fact]
    public async Task A_guest_comes_in_comes_back_by_himself_gets_an_account_and_signs_out()
    {
        await using var host = await Start();
        Connect(host).CreateGuestUser("Annabel");
        See(host, SignedInGameServerIdle);
        Assert.True(host.Get<ILoginManager>().IsGuest.Value);

        host.Restart();
        var manager = Connect(host, SignedInGameServerIdle);
        Assert.Equal("Annabel", manager.Username);
        bool? registered = null;
        manager.RegisterGuestResultEvent += (success, _) => registered = success;
        manager.RegisterGuest("anna@mail.example.com", "secret", true);
        host.Until(() => registered != null, "the account");
        Assert.True(registered);
        Assert.False(manager.IsGuest.Value);

        manager.SignOut();
        See(host, WaitForSignInWeb);
        string? error = null;
        manager.ErrorOccurredEvent += text => error = text;
        manager.LoginOrbUser("anna@mail.example.com", "wrong");
        host.Until(() => error != null, "the refusal");
        Assert.StartsWith("3103: ", error);
        manager.LoginOrbUser("anna@mail.example.com", "secret");
        See(host, SignedInGameServerIdle);
        Assert.Equal("Annabel", manager.Username);
        Assert.Empty(host.Failures);
    }

    [Fact]
    public async Task A_player_changes_his_name_and_comes_back_by_the_new_one()
    {
        await using var host = await Start();
        Connect(host).CreateGuestUser("Annabel");
        See(host, SignedInGameServerIdle);
        Assert.False(Ask(host, (UserRenameInfoRequest _) => { }, (UserRenameInfoResponse r) => r.RenameInfo!.ShouldApplyLimit));
        Assert.Equal((false, ""), Rename("x"));
        Assert.Equal((true, "Belinda"), Rename("Belinda"));
        Assert.Equal("Belinda", Ask(host, (UserInfoRequest _) => { }, (UserInfoResponse r) => r.UserInfo!.Name));

        host.Restart();
        Assert.Equal("Belinda", Connect(host, SignedInGameServerIdle).Username);
        // Without a password he would be locked out.
        Assert.NotEmpty(Ask(host, (UserRemoveSsoRequest _) => { }, (UserRemoveSsoResponse r) => r.ErrorInfo!.Message)!);
        Assert.DoesNotContain(true, Ask(host, (SsoConnectionsRequest _) => { }, (SsoConnectionsResponse r) => r.ConnectionsStatuses!.Values)!);
        Assert.NotEmpty(Ask(host, (UserInfoModifyRequest r) => r.Password = "x", (UserInfoModifyResponse r) => r.Errors!)!);
        Assert.True(Ask(host, (UserInfoModifyRequest r) => (r.Email, r.Password) = ("belinda@example.org", "oyster42"),
            (UserInfoModifyResponse r) => r.Success));
        Assert.Equal("belinda@example.org", Ask(host, (UserInfoRequest _) => { }, (UserInfoResponse r) => r.UserInfo!.Email));
        Assert.Empty(host.Failures);

        (bool, string) Rename(string name) => Ask(host, (UserRenameRequestSignal r) => { r.Username = name; },
            (UserRenameResponseSignal r) => (r.Success, r.NewUserName));
    }

    static T Ask<TRequest, TResponse, T>(LoginHost host, Action<TRequest> fill, Func<TResponse, T> read)
        where TRequest : HttpRequestSignal, new() where TResponse : HttpResponseSignal, new()
    {
        var (signals, answered, answer) = (host.Get<ISignalSender>(), false, default(T));
        SignalHandler<TResponse> hear = response => (answered, answer) = (true, read(response));
        host.Get<ISignalSubscriber>().Subscribe(hear);
        var request = signals.GetSignal<TRequest>();
        fill(request);
        signals.Send(request);
        host.Until(() => answered, typeof(TResponse).Name);
        host.Get<ISignalSubscriber>().Unsubscribe(hear);
        return answer!;
    }

    [Fact]
    public async Task Both_companies_let_players_in_and_one_is_tied_to_an_account()
    {
        await using var host = await Start();
        var manager = Connect(host);
        manager.AppleLogin();
        await host.SignInAs("Anna Berg", 1);
        See(host, SignedInGameServerIdle);
        Assert.Equal("AnnaBerg", manager.Username);

        manager.FbLogin();
        await host.SignInAs("Anna", 2);
        See(host, FacebookConnectedIdle);
        manager.Connect();
        See(host, SignedInGameServerIdle);
        manager.SignOut();
        See(host, WaitForSignInWeb);
        manager.FbLogin();
        await host.SignInAs("Anna", 3);
        See(host, SignedInGameServerIdle);
        Assert.Equal("AnnaBerg", manager.Username);
        Assert.Empty(host.Failures);
    }

    [Fact]
    public async Task An_account_with_a_password_is_made_and_a_stored_credential_that_has_ended_asks_anew()
    {
        await using var host = await Start();
        Connect(host).RegisterOrbaltUser("Annabel", "anna@example.org", "secret", false);
        See(host, SignedInGameServerIdle);
        await host.Server.Run(game =>
        {
            game.Accounts.Revoke(game.Accounts.Find("Annabel")!);
            return 0;
        });
        host.Restart();
        Connect(host);
        Assert.Empty(host.Failures);
    }

    [Theory, InlineData(true), InlineData(false)]
    public async Task A_lost_connection_comes_back_by_itself_or_when_it_is_told_to(bool automatic)
    {
        await using var host = await Start(c => c.AutoFastReconnect = automatic);
        var manager = Connect(host);
        manager.CreateGuestUser("Annabel");
        See(host, SignedInGameServerIdle);
        host.Server.Command("drop");
        host.Until(() => host.Get<ISharedLoginModel>().State.Value != SignedInGameServerIdle, "the loss");
        if (!automatic)
        {
            See(host, StartFastReconnect);
            host.Get<ISignalSender>().SendEmpty<FastReconnectSignal>();
        }
        See(host, SignedInGameServerIdle);

        var lost = new List<DisconnectReason>();
        host.Get<ISignalSubscriber>().Subscribe<LostConnectionToServerSignal>(s => lost.Add(s.DisconnectReason));
        manager.Disconnect();
        See(host, ConnectToGameServerFailed);
        manager.Connect();
        See(host, SignedInGameServerIdle);
        host.Server.Command("elsewhere");
        See(host, ConnectToGameServerFailed);
        Assert.Equal([DisconnectReason.Regular, DisconnectReason.LoggedInOnAnotherDevice], lost);
    }
}
