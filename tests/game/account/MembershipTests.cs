using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.Localization.Core;
using Orb.Game.Tests.Net.Http;

namespace Orb.Game.Tests.Account;

/// <summary>A player who signs in, and the operator's web service that knows his membership.</summary>
public sealed class MembershipTests : IDisposable
{
    const int Me = UserStage.Me, Day = 24 * 60 * 60;

    sealed class NoToken : IAccessTokenService
    {
        public void SaveAccessToken(string token, long expirationDate) { }
        public bool TryLoadAccessToken() => true;
        public Task<bool> RequestAccessToken(bool force) => Task.FromResult(true);
    }

    /// <summary>The wall clock is two hours ahead.</summary>
    sealed class Summer : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2026, 7, 1, 12, 0, 0, TimeSpan.Zero);
        public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("summer", TimeSpan.FromHours(2), "", "");
    }

    readonly FakeWeb web = FakeWeb.New();
    readonly MembershipUserConfig saved = new();
    readonly List<string> heard = [];
    readonly UserStage stage;

    public MembershipTests()
    {
        Epoch.Device = new Summer();
        stage = new(c =>
        {
            c.BindInstance((IHttpClient)(object)web);
            c.BindInstance<IRestConfig>(new RestConfig(new Uri("https://service/")));
            c.BindInstance<IAccessTokenService>(new NoToken());
            c.BindInstance(Inert.Of<ILocalizationManager>());
            c.BindInstance(saved);
            c.Bind<SessionInfo>();
            c.Bind<DefaultJsonSerializer>();
            c.Bind<WebAuthInfo>().With(20);
            c.Bind<CurrentUserProxy>();
            c.Bind<CurrentUserMembershipManager>();
        }, typeof(CurrentUserMembershipManager).Namespace!, "Orb.Common.CurrentUser");
        Membership.CurrentUserMembershipChanged += m => heard.Add("is " + m);
        Membership.ExpirationDateUpdated += d => heard.Add($"until {d:d/M H}h");
        Membership.EventNormalStatusUpdated += s => heard.Add("new " + s);
        Membership.EventExpirationDateEnded += s => heard.Add("longer " + s);
        Membership.EventFromVipToSVipUpdated += () => heard.Add("from vip to svip");
    }

    ICurrentUserMembershipManager Membership => stage.Get<ICurrentUserMembershipManager>();
    static long Now => Epoch.Device.GetUtcNow().ToUnixTimeSeconds();

    public void Dispose()
    {
        stage.Dispose();
        Epoch.Device = TimeProvider.System;
    }

    string Heard(Action? what = null)
    {
        heard.Clear();
        what?.Invoke();
        for (var i = 0; i < 5; i++) stage.World.Step(.1);
        return string.Join(", ", heard);
    }

    void Answer(string status, long until) =>
        web.Answer =
            $$$"""{"users":[{"userID":{{{Me + 1}}},"userId":{{{Me}}}},{"userID":{{{Me}}},"userId":1,"membership":{"status":"{{{status}}}","expirationDateTimestamp":{{{until}}}}}]}""";

    [Theory]
    // What was saved last time, and what the service says now; days from today.
    [InlineData("normal", 0, "svip", 5, "until 6/7 14h, new svip")]
    [InlineData("normal", 3, "vip", 5, "until 6/7 14h, new vip")]
    [InlineData("vip", 2, "vip", 5, "until 6/7 14h, longer vip")]
    [InlineData("vip", 5, "vip", 5, "until 6/7 14h")]
    [InlineData("vip", -9, "vip", -5, "until 26/6 14h")]
    [InlineData("vip", 2, "svip", 5, "until 6/7 14h, from vip to svip")]
    [InlineData("svip", 2, "vip", 5, "until 6/7 14h, longer vip")]
    [InlineData("svip", -5, "normal", 0, "until 26/6 14h")]
    [InlineData("vip", 5, "normal", 0, "until 1/7 14h")]
    [InlineData("normal", 0, "VIP", 5, "")]
    public void What_has_become_of_a_membership_shows_at_the_next_start(string before, int end, string now, int until, string expected)
    {
        saved.LastMembershipStatus.Value = before;
        saved.LastMembershipExpirationTimestamp.Value = end == 0 ? 0 : Now + end * Day;
        Answer(now, Now + until * Day);
        stage.Server.Say(new SLoginOK { uid = Me, vip = true, svip = true });
        Assert.Equal("", Heard());
        Assert.Equal(expected, Heard(() => stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, false))));
    }

    [Fact]
    public void Flags_only_rise_while_the_player_is_signed_in()
    {
        Assert.Equal("is Guest, Vip", Heard(() => stage.Server.Say(new SLoginOK { uid = Me, guest = true, vip = true })));
        Assert.Equal("", Heard(() => stage.Server.Say(new SUpdatePlayerVIPStatus { uid = Me })));
        Assert.Equal("is Guest, SVip", Heard(() => stage.Server.Say(new SUpdatePlayerVIPStatus { uid = Me, svip = true })));
        Assert.Equal("is Normal", Heard(() => stage.Get<ISignalSender>().SendEmpty<RegistrationFinishedSignal>()));
        Assert.Equal("", Heard(() => stage.Server.Say(new SUpdatePlayerVIPStatus { uid = UserStage.Other, vip = true })));
        web.Requests.Clear();
        Assert.Equal("is Normal, Vip, SVip",
            Heard(() => stage.Server.Say(new SUpdatePlayerVIPStatus { uid = Me, vip = true, svip = true })));
        Assert.Equal("", Heard(() => stage.Server.Say(new SUpdatePlayerVIPStatus { uid = Me, vip = true })));
        Assert.Equal((Flags.Normal | Flags.Vip | Flags.SVip, 2), (Membership.CurrentUserMembership, web.Requests.Count));
        // By the wall clock.
        Assert.Equal(Now + 2 * 60 * 60, saved.LastMembershipUpgradeTimestamp.Value);
    }

    [Fact]
    public void A_member_is_one_even_if_the_game_server_does_not_know()
    {
        Answer("vip", Now + Day);
        stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, false));
        Assert.Equal("until 2/7 14h, new vip, is Normal, Vip", Heard(() => stage.Server.Say(new SLoginOK { uid = Me })));
        Assert.Equal("normal", saved.LastMembershipStatus.Value);
    }

    [Fact]
    public void The_next_player_is_compared_with_what_he_had_himself()
    {
        stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, false));
        Membership.Clear();
        Answer("vip", Now + Day);
        Assert.Equal("is Normal, Vip", Heard(() => stage.Server.Say(new SLoginOK { uid = Me, vip = true })));
        (saved.LastMembershipStatus.Value, saved.LastMembershipExpirationTimestamp.Value) = ("vip", Now + Day);
        Assert.Equal("until 2/7 14h", Heard(() => stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, false))));
    }

    [Fact]
    public void An_employee_can_pretend()
    {
        stage.Server.Say(new SLoginOK { uid = Me, employee = true });
        var command = stage.Server.Container.Create<ChatCommandFakeMembershipUpgrade>();
        Assert.True(command.IsAvailable);
        Assert.Equal("", Heard(() =>
        {
            command.Action(["x"]);
            command.Action([]);
        }));
        Assert.StartsWith("Wrong number of parameters. Usages: /fmu {membership}. Use v for vip", command.Messages.Single());
        Assert.Equal("is Normal, Vip, SVip", Heard(() => command.Action(["S"])));
    }
}
