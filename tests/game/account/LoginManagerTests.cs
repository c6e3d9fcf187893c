using Orb.Bingo.CurrentUser;
using Orb.Bingo.InGameCom;
using Orb.Bingo.Layout;
using Orb.Bingo.Login;
using Orb.Bingo.Network;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.Login;
using Orb.Game.Tests.Client;
using static com.orbalt.common.nio.Protocol;

namespace Orb.Game.Tests.Account;

public sealed class LoginManagerTests : IDisposable
{
    readonly ClientStage stage = new();
    readonly LoginManager login;

    public LoginManagerTests()
    {
        var container = stage.Server.Container;
        container.Bind<LoginManager>().As<LoginManager>();
        container.Bind<LoginConfig>();
        container.Bind<LoginUserConfig>();
        container.Bind<SessionInfo>();
        container.Bind<InGameComConfig>();
        container.Bind<LayoutConfig>();
        container.Bind<Orb.Common.Performance.PerformanceManager>();
        container.Bind<LayoutManager>();
        Type[] handlers =
        [
            typeof(LoginNotifyHandler), typeof(ForceLogoutNotifyHandler), typeof(SLoginOkHandler), typeof(SQueryParamsHandler),
            typeof(SLoadedSyncHandler)
        ];
        foreach (var handler in handlers) ((IInitializable)container.Create(handler)).Initialize();
        login = stage.Service<LoginManager>();
        login.PasswordEncrypted = "credential";
        stage.Service<ICurrentUserManager>().Name = "Anna";
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(false, false, false, "initialLoad", true, false)]
    [InlineData(true, false, false, "roomSwitch", true, true)]
    [InlineData(true, true, false, "reconnect", true, false)]
    [InlineData(true, false, true, "reconnect", true, false)]
    public void The_server_learns_why_somebody_signs_in(bool reloading, bool loggedOut, bool lost, string initiator, bool force,
        bool roomSwitch)
    {
        stage.Service<NetworkConfig>().EnableSeamlessPlayIngameReconnect = true;
        login.SessionLogouted = loggedOut;
        stage.Service<NetworkMonitor>().SessionIsReconnectingAfterDisconnection = lost;
        login.Login(reloading);
        login.Login(reloading);
        var sent = Assert.IsType<CLogin>(Assert.Single(stage.Server.Told));
        Assert.Equal(("Anna", "credential", 20, -1, VERSION),
            (sent.user, sent.password, sent.gameId, sent.roomTheme, sent.protocolVersion));
        Assert.Equal((initiator, force, roomSwitch), (sent.loginInitiator, sent.force, sent.roomSwitch));

        stage.Server.Say(new SLoginOK());
        Assert.False(login.SessionLogouted);
        login.Login(reloading);
        Assert.Equal(2, stage.Server.Told.Count);
    }

    [Theory]
    [InlineData(STATE_FREE, false, false, STATE_FREE, C_LOGIN)]
    [InlineData(STATE_RELOADING, false, false, STATE_RELOADING, C_LOGIN)]
    [InlineData(STATE_RELOADING, false, true, STATE_RELOADING, C_FORCE_LOGOUT)]
    [InlineData(STATE_RELOADING, true, false, STATE_LOADING, C_QUERY_PARAMS)]
    [InlineData(STATE_LOADING, false, false, STATE_LOADING, C_QUERY_PARAMS)]
    public void Asked_who_is_there_the_client_answers_as_far_as_it_has_got(int state, bool wantsScreen, bool nameInUse, int next,
        short answer)
    {
        stage.Client.SetState(state);
        (login.ShowLoginDialog, login.ShowLoginFailedNameInUse) = (wantsScreen, nameInUse);
        stage.Server.Say(new Msg(S_QUERY_LOGIN));
        stage.Client.Run();
        Assert.Equal((next, answer), (stage.Client.StateId, Assert.Single(stage.Told)));
    }

    [Fact]
    public void Who_lost_the_answer_with_the_connection_signs_in_on_the_next_one()
    {
        stage.Client.SetState(STATE_RELOADING);
        for (var i = 0; i < 2; i++) stage.Server.Say(new Msg(S_QUERY_LOGIN));
        stage.Client.Run();
        Assert.Equal([C_LOGIN, C_LOGIN], stage.Told);
    }

    [Fact]
    public void A_launch_counts_once_the_game_has_loaded_for_the_first_time()
    {
        var first = new List<bool>();
        stage.Service<ISignalSubscriber>().Subscribe<LoginLoadingEndSignal>(s => first.Add(s.FirstTime));
        foreach (var restored in new[] { false, false, true })
        {
            stage.Server.Say(new Msg.Bool(S_LOADED, restored));
            for (var i = 0; i < 3; i++) stage.World.Step(.02);
        }
        Assert.Equal((1, true), (stage.Service<LoginUserConfig>().AppLaunchCount.Value, Assert.Single(first)));
    }

    [Theory]
    [InlineData(null, false, null, null, null)]
    [InlineData("10.0.0.5", false, null, null, "10.0.0.5")]
    [InlineData("10.0.0.5:4000", true, "10.0.0.5", "4000", null)]
    [InlineData("10.0.0.5:4000:f", true, "10.0.0.5", "4000", "10.0.0.5:4000:f")]
    public void A_server_chosen_for_tests_counts_once_or_until_it_is_taken_back(string? stored, bool found, string? host, string? number,
        string? left)
    {
        Preferences.Delete("FORCED_SERVER");
        if (stored != null) Preferences.Set("FORCED_SERVER", stored);
        Assert.Equal((found, host, number), (login.GetForcedConfiguration(out var server, out var port, clear: true), server, port));
        Assert.Equal(left ?? "", Preferences.GetText("FORCED_SERVER"));
        Preferences.Delete("FORCED_SERVER");
    }

    [Theory]
    [InlineData(0, "LOGIN_FAILED_WORNG_APPLET"), InlineData(5, "LOGIN_FAILED_NAME_IN_USE"), InlineData(12, null)]
    public void Refusals_have_names(int code, string? name) => Assert.Equal(name, new LoginFailedReason(code).Message);
}
