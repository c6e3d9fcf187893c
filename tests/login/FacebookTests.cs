using System.Text.Json.Nodes;
using Orb.Bingo.InGameCom;
using Orb.Common.Facebook;
using Orb.Framework.Facebook;
using Orb.Framework.Login.Login2;
using Orb.Framework.SharedModels.Login;
using ConnectionConfig = Orb.Framework.Login.Login2.ConnectionConfig;

namespace Orb.Login.Tests;

/// <summary>What applications find here that know Facebook in another way than the game.</summary>
public class FacebookTests
{
    [Fact]
    public async Task A_system_service_ties_the_player_to_his_identity_remembers_him_and_lets_him_go()
    {
        await using var host = await LoginHost.Start(c =>
        {
            c.BindInstance<IConnectionConfig>(new ConnectionConfig { GameId = Protocol.GAME_ID_BINGO });
            c.Install<LoginMachineInstaller>();
            c.BindInstance(new InGameComConfig());
            c.Bind<FacebookLoginNotifyHandler>();
            c.Bind<FacebookRegisterNotifyHandler>();
            c.Bind<FacebookManagerUWP>();
        });
        host.Get<ILoginManager>().Connect();
        See(LoginState.WaitForSignInWeb);
        host.Get<ILoginManager>().CreateGuestUser("Annabel");
        See(LoginState.SignedInGameServerIdle);

        var facebook = host.Get<FacebookManagerUWP>();
        facebook.Init();
        var failures = 0;
        facebook.OnLoginFailed += () => failures++;
        // What waits for the browser goes on where it began: on the thread of the scene.
        MainThread.Post(facebook.Login);
        await host.ComeBack("error=blocked", 1);
        host.Until(() => failures == 1, "the failure");
        host.Click("Button");
        Assert.False(facebook.PreviouslyAuthorizedWithFacebook);

        MainThread.Post(facebook.Login);
        await host.SignInAs("Anna Berg", 2);
        host.Until(() => facebook.Username != null, "the name");
        Assert.Equal(("Anna Berg", true), (facebook.Username, facebook.PreviouslyAuthorizedWithFacebook));
        // The server knows from the sign-in who it is.
        var sender = host.Get<IMessageNotifySender>();
        sender.Send(sender.GetMessage<CFacebookRegisterNotify>());
        host.Until(() => !host.Server.Run(game => game.Accounts.Find("Annabel")!.Guest).Result, "the account to be hers");
        facebook.CloseSession();
        Assert.Equal((false, false), (facebook.IsLoggedIn, facebook.PreviouslyAuthorizedWithFacebook));
        Assert.Equal(1, failures);
        Assert.Empty(host.Failures);

        void See(LoginState state) => host.Until(() => host.Get<ISharedLoginModel>().State.Value == state, state.ToString());
    }

    /// <param name="renewed">After this many seconds; never when below 0.</param>
    [Theory, InlineData(true, 0, 0), InlineData(true, 2, 2), InlineData(true, -1, 5), InlineData(false, 0, 0)]
    public void What_needs_a_fresh_token_waits_for_it_but_not_for_ever(bool signedIn, double renewed, double expected)
    {
        using var world = new World();
        world.Step(0);
        var sdk = new Sdk { Session = signedIn ? new() { Token = "old" } : null, AnswersAtOnce = renewed == 0 };
        double? done = null;
        new AccessTokenRefresherMobile(sdk).Refresh(() => done = world.RealNow);
        var start = world.RealNow;
        while (done == null && world.RealNow < start + 10)
        {
            if (renewed > 0 && world.RealNow >= start + renewed) sdk.Session!.Refreshed = DateTime.UtcNow;
            world.Step(.05);
        }
        Assert.InRange(done!.Value - start, expected, expected + .2);
    }

    [Theory]
    [InlineData("Anna Berg", "Anna")]
    [InlineData("Maximiliane Berg", "MaximilianeB")]
    [InlineData("Maximiliane", "Maximiliane")]
    public void The_current_player_has_a_short_name_and_the_permissions_that_he_gave(string name, string expected)
    {
        var sdk = new Sdk { Session = new() { Token = "token", UserId = "7", Permissions = [FacebookPermissionId.Email] } };
        var player = new FacebookCurrentPlayer(sdk);
        player.SetFacebookName(new Dictionary<string, object> { ["name"] = name });
        Assert.Equal((expected, "7", "token"), (player.FacebookName, player.FacebookID, player.FacebookToken));
        Assert.True(player.IsPermissionGranted(FacebookPermissionId.Email));
        Assert.False(player.IsPermissionGranted(FacebookPermissionId.UserFriends));
    }

    [Theory, InlineData("""{"7":"1"}"""), InlineData("spoiled")]
    public void Whoever_was_invited_is_remembered(string stored)
    {
        const string Key = "PLAYER_PREFS_EXCLUDE_IDS_KEY";
        Preferences.Set(Key, stored);
        FacebookPlayer.SaveAlreadyInvitedUserToPlayerPrefs("8");
        var invited = JsonNode.Parse(Preferences.GetText(Key))!.AsObject();
        Assert.Equal(stored[0] == '{', invited.ContainsKey("7"));
        Assert.InRange(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() - long.Parse(invited["8"]!.GetValue<string>()), 0, 60_000);
    }

    /// <summary>Knows a player, and renews his token at once or never.</summary>
    sealed class Sdk : IFacebookSdk
    {
        public bool AnswersAtOnce { get; init; }
        public FacebookSession? Session { get; init; }
        public string AppId => "";
        public bool IsInitialized => true;
        public bool IsLoggedIn => Session != null;

        public void RefreshCurrentAccessToken(Action<FacebookSession?> done) => done(AnswersAtOnce ? Session : null);
        public void Initialize(Action done) => throw new NotSupportedException();
        public Task<FacebookSignIn> LogInWithReadPermissions(IEnumerable<string> permissions)
            => throw new NotSupportedException();
        public void LogOut() => throw new NotSupportedException();
        public void Request(string query, HttpMethod method, Action<CustomFacebookGraphResult> answer,
            IReadOnlyDictionary<string, string> form) => throw new NotSupportedException();
    }
}
