using Orb.Bingo.Http;
using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Localization.Core;
using Orb.Server;

namespace Orb.Game.Tests.Net.Http;

/// <summary>The client's web services against the real local server.</summary>
public sealed class AccessTokenTests : IAsyncLifetime
{
    readonly string before = DataFolder.Location, folder = Directory.CreateTempSubdirectory("orb-http").FullName;
    readonly World world = new();
    readonly LogCapture log = new();
    readonly FakeServer gameServer = new();
    readonly List<string> secrets = [];
    LocalServer server = null!;
    int fetched;

    T Service<T>() => gameServer.Container.Resolve<T>();
    WebAuthInfo Auth => Service<WebAuthInfo>();
    UserProxy Users => Service<UserProxy>();

    public async Task InitializeAsync()
    {
        DataFolder.Location = folder;
        server = await LocalServer.StartAsync(ServerOptions.Beside(Path.Combine(folder, "server")));
        ServerTrust.Local = server.Addresses.ReadCertificate();
        var c = gameServer.Container;
        c.Install<DefaultPersistenceDataInstaller>();
        c.Bind<SessionInfo>();
        c.BindInstance(Inert.Of<ILoginManager>());
        c.BindInstance(Inert.Of<ILocalizationManager>());
        c.BindInstance(new HttpConfig());
        c.Bind<Orb.Bingo.Http.SEndParamsSyncHandler>().As<IInitializable>();
        c.Bind<SLoginOkSyncHandler>().As<IInitializable>();
        c.Install<HttpInstaller>();
        c.Bind<UserProxy>();
        c.Start(world);
        Service<ISignalSubscriber>().Subscribe<AccessTokenUpdatedSignal>(s =>
        {
            fetched++;
            secrets.Add(s.AccessToken);
        });
        Service<HttpConfig>().OrbaltApiUrl = server.Addresses.Https.ToString();
        gameServer.Say(new Msg(Protocol.S_END_PARAMS));
    }

    public async Task DisposeAsync()
    {
        gameServer.Dispose();
        world.Dispose();
        await server.StopAsync();
        ServerTrust.Local = null;
        DataFolder.Location = before;
        log.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>A feature's proxy as they all are.</summary>
    public class UserProxy : AccessTokenProxy
    {
        public class Answer
        {
            public List<User> users = [];
        }

        public class User
        {
            public string name = "", city = "";
        }

        /// <summary>What the callbacks got, in order: names of users, or errors.</summary>
        public List<string> Told { get; } = [];

        protected override string RootRoute => "/users/";

        public void Move(long id, string city) => PutRequestWithToken<Answer>(id.ToString(),
            new Dictionary<string, string?> { ["city"] = city }, null, _ => Told.Add("moved"), e => Told.Add(e.ToString()!));
        public void Ask(long id) => GetRequestWithToken<Answer>($"/{id}", new Dictionary<string, string?>(), null,
            a => Told.Add(a.users[0].name + a.users[0].city), e => Told.Add($"{e.Type} {e.Code} {e.HttpStatusCode}"));
    }

    async Task<int> SignIn(string name)
    {
        var (account, credential) = await server.Run(g => g.Feature<Entrance>().Create(name));
        secrets.Add(credential);
        Service<ILoginManager>().PasswordEncrypted = credential;
        gameServer.Say(new SLoginOK { uid = account.Id, name = name });
        return account.Id;
    }

    /// <summary>Until this many callbacks have come.</summary>
    string[] Wait(int callbacks)
    {
        for (var end = DateTime.UtcNow.AddSeconds(10); Users.Told.Count < callbacks && DateTime.UtcNow < end; Thread.Sleep(1))
            world.Step(1 / 60.0);
        string[] told = [.. Users.Told];
        Users.Told.Clear();
        return told;
    }

    [Fact]
    public async Task A_token_is_fetched_once_for_all_kept_and_renewed_when_the_server_refuses_it()
    {
        var ann = await SignIn("Anna");
        Users.Ask(ann);
        Users.Ask(ann);
        Assert.Equal(["Anna", "Anna"], Wait(2));
        Assert.Equal(1, fetched);

        // The server knows this token no more; both calls are repeated with a new one.
        Service<IAccessTokenService>().SaveAccessToken("old-token", long.MaxValue);
        Users.Ask(ann);
        Users.Ask(ann);
        Assert.Equal(["Anna", "Anna"], Wait(2));
        Assert.Equal(2, fetched);
        Users.Move(ann, " & Sea");
        Assert.Equal(["moved"], Wait(1));
        Users.Ask(ann);
        Assert.Equal(["Anna & Sea"], Wait(1));

        // Another player's data: the second refusal is final.
        Users.Ask(ann + 1);
        Assert.Equal(["Api 1000 401"], Wait(1));
        Assert.Equal(3, fetched);

        Assert.Contains(log.Lines, l => l.Contains("password : ***"));
        Assert.Contains(log.Lines, l => l.Contains("\"accessToken\":\"***\""));
        Assert.Contains(log.Lines, l => l.Contains("Orb-Context-Authentication-Token : ***"));
        Assert.DoesNotContain(log.Lines, l => secrets.Any(l.Contains));
    }

    [Fact]
    public async Task Nobody_gets_the_token_of_the_player_before()
    {
        var ann = await SignIn("Anna");
        Users.Ask(ann);
        Wait(1);
        var annsToken = Auth.AccessToken;
        Service<ISignalSender>().SendEmpty<LogoutSignal>();
        Assert.Equal(WebAuthInfo.AccessTokenPlaceHolder, Auth.AccessToken);
        Users.Ask(ann);
        Assert.Equal(["Anna"], Wait(1));
        Assert.Equal((annsToken, 1), (Auth.AccessToken, fetched));

        // Somebody else has Anna's number on a friend's server.
        Orb.Common.Client.Client.ChooseLogin(new("https://friend.example/"));
        Assert.False(Service<IAccessTokenService>().TryLoadAccessToken());
        Orb.Common.Client.Client.ChooseLogin(null);
        Assert.True(Service<IAccessTokenService>().TryLoadAccessToken());

        // Ben signs in while a token for Anna is on its way.
        _ = Service<IAccessTokenService>().RequestAccessToken(force: true);
        var ben = await SignIn("Bennie");
        Assert.Equal(WebAuthInfo.AccessTokenPlaceHolder, Auth.AccessToken);
        Users.Ask(ben);
        Assert.Equal(["Bennie"], Wait(1));

        // Without a right credential there is none, after some attempts.
        Auth.SetAuthData(ann, "wrong", null);
        Users.Ask(ann);
        Assert.Equal(["Api 1000 401"], Wait(1));
        Assert.Equal(WebAuthInfo.AccessTokenPlaceHolder, Auth.AccessToken);
        Assert.Equal(8, log.Lines.Count(l => l.Contains("POST response") && l.Contains("failed")));
    }
}
