using System.Diagnostics;
using Orb.Bingo.Network;
using Orb.Common.AppleSignIn;
using Orb.Common.Client;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.Facebook;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.EngineWebRequestHttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.Localization.Core;
using Orb.Framework.Localization.Local;
using Orb.Framework.Login.Browser;
using Orb.Framework.Network.Handlers;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Framework.SharedUserConfigs;
using Orb.Server;

namespace Orb.Login.Tests;

/// <summary>
/// An application that uses the sign-in and nothing else of the game: the buses, the connection, the web and windows, against
/// the local server.
/// </summary>
sealed class LoginHost : IAsyncDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("orb-login-").FullName;
    readonly Action<Container> bind;
    readonly string language;
    readonly Action<Uri> formerOpener = AddressOpener.Launch;

    LoginHost(LocalServer server, Action<Container> bind, string language)
        => (Server, this.bind, this.language) = (server, bind, language);

    public static async Task<LoginHost> Start(Action<Container> bind, Action<ServerAddresses>? started = null,
        string language = "en")
    {
        var data = Directory.CreateTempSubdirectory("orb-login-server-").FullName;
        var host = new LoginHost(await LocalServer.StartAsync(ServerOptions.Beside(data)), bind, language);
        // It asks for the parameters before it signs in: the server would wait for that each time.
        await host.Server.Run(game => game.Feature<Sessions>().Patience = TimeSpan.FromSeconds(.1));
        started?.Invoke(host.Server.Addresses);
        host.Open();
        return host;
    }

    public LocalServer Server { get; }
    public World World { get; private set; } = null!;
    public Container Container { get; private set; } = null!;
    public List<string> Opened { get; } = [];
    public List<string> Failures { get; } = [];

    /// <summary>What the log calls errors; whoever waits in vain is told.</summary>
    readonly List<string> errors = [];

    public T Get<T>() => Container.Resolve<T>();

    void Open()
    {
        DataFolder.Location = folder;
        ServerTrust.Local = Server.Addresses.ReadCertificate();
        AddressOpener.Launch = address => Opened.Add(address.AbsoluteUri);
        World.Report = (e, who) => Failures.Add($"{who}: {e}");
        EngineConsole.MessageReceived += Note;
        World = new World();
        World.Renderer.Painters = 1; // other tests need the other cores
        _ = new Env();
        Env.Put("ENABLE_SSL", Server.Addresses.Tls);
        var c = Container = Container.Root = new Container();
        c.Install<DefaultPersistenceDataInstaller>();
        c.Bind<SignalManager>();
        c.Bind<SessionInfo>();
        c.Bind<LogFormatterResolver>();
        c.Bind<MessageManager>();
        c.Bind<BingoNetClient>();
        c.Bind<TimerPool>();
        var texts = LocalizationManager.Instance;
        if (!texts.Initialized)
            texts.Initialize(new LocalDataProvider(new Orb.Bingo.Localization.StringFormatter(), new LocalizationConfig()), language);
        texts.ChangeLanguage(language);
        c.BindInstance<ILocalizationManager>(texts);
        c.Bind<Orb.Framework.Core.ServerTime>().As<Orb.Framework.Core.IServerTime>();
        c.Bind<Orb.Framework.AssetsManager.AddressableContent>();
        c.Bind<Orb.Framework.AssetsManager.ResourceManager>();
        c.Install<Orb.Bingo.Resource.ResourceInstaller>();
        c.Install<Orb.Bingo.Window.WindowInstaller>();
        c.Install<Orb.Bingo.Window.Confirmation.WindowConfirmationInstaller>();
        c.Bind<Orb.Framework.Core.Url.UrlHelper>();
        c.Bind<BrowserSignIn>();

        c.Bind<AccessTokenService>();
        c.Bind<AccessTokenHelperProxy>();
        c.Bind<EngineWebRequestHttpClient>().As<IHttpClient>();
        c.Bind<DefaultJsonSerializer>();
        c.Bind<WebAuthInfo>().With(Protocol.GAME_ID_BINGO);
        c.BindInstance<IRestConfig>(new RestConfig(Server.Addresses.Https));

        c.Bind<LoginPropertyUserConfig>();
        c.Bind<Orb.Framework.Login.Login2.LoginConfig>();
        var page = Server.Addresses.Http + "identity?for=";
        c.BindInstance(new AppleSignInConfig { AppleSignInDeepLink = page + "apple&state=20" });
        c.BindInstance(new FacebookConfig { SignInLink = page + "facebook" });
        foreach (var handler in typeof(Orb.Bingo.Network.NetworkInstaller).Assembly.GetTypes().Where(t => !t.IsAbstract
            && t.IsAssignableTo(typeof(IMessageHandler))
            && t.Namespace?.StartsWith("Orb.Framework.Login.PlatformClient") == true))
            c.Bind(handler).As<IInitializable>().As<IDisposable>();
        bind(c);
        c.Start(World);
    }

    /// <summary>The application is closed and started again.</summary>
    public void Restart()
    {
        Close();
        Open();
    }

    void Note(string text, string stack, Orb.Framework.Core.Logger.CommonLogType type)
    {
        if (type is CommonLogType.Error or CommonLogType.Exception)
            lock (errors)
                errors.Add(text);
    }

    void Close()
    {
        EngineConsole.MessageReceived -= Note;
        Container.Dispose();
        World.Dispose();
    }

    int frames;

    /// <summary>Nobody looks at most pictures: painting now and then shows what can't be painted.</summary>
    void Step()
    {
        World.Renderer.Paints = ++frames % 20 == 0;
        World.Step(1 / 60.0);
    }

    public void Until(Func<bool> condition, string what, double patience = 20)
    {
        for (var watch = Stopwatch.StartNew(); !condition();)
        {
            if (watch.Elapsed.TotalSeconds > patience)
                throw new TimeoutException(
                    $"Waited in vain for {what}. {string.Join('\n', Failures.TakeLast(3).Concat(errors.TakeLast(5)))}");
            Thread.Sleep(5);
            Step();
        }
    }

    public Node? Find(string name) => World.Root.All<Selectable>().Select(c => c.Node).LastOrDefault(n => n.Name == name && n.ActiveInTree
        && World.Renderer.Hit(n.WorldBounds.Center)?.Node is { } hit && hit.GetInParents<Selectable>()?.Node == n);

    /// <summary>With the pointer, once nothing hides it.</summary>
    public void Click(string name)
    {
        Until(() => Find(name) != null, name + " to be clickable");
        World.Input.Move(Find(name)!.WorldBounds.Center);
        Step();
        World.Input.Down();
        Step();
        World.Input.Up();
        Step();
    }

    public void Fill(string field, string text)
    {
        Click(field);
        Find(field)!.Get<InputField>()!.SelectAll();
        World.Input.Text(text);
        Step();
    }

    /// <summary>Until nothing moves any more.</summary>
    public void Settle()
    {
        for (var i = 0; i < 60; i++) Step();
    }

    public void Save(string name)
    {
        if (Environment.GetEnvironmentVariable("PICTURES") is not { } folder) return;
        World.Renderer.Paints = true;
        World.Step(0);
        World.Renderer.Save(Path.Combine(folder, name + ".png"));
    }

    /// <summary>The player gives his name on the page that has just opened.</summary>
    public async Task SignInAs(string name, int pages)
    {
        Until(() => Opened.Count == pages, "the browser to open");
        using var browser = new HttpClient();
        await browser.GetStringAsync($"{Opened[^1]}&name={Uri.EscapeDataString(name)}");
    }

    /// <summary>The page that has just opened leads back with these values.</summary>
    public async Task ComeBack(string values, int pages)
    {
        Until(() => Opened.Count == pages, "the browser to open");
        using var browser = new HttpClient();
        await browser.GetStringAsync(Uri.UnescapeDataString(Opened[^1].Split("return=")[1]) + "?" + values);
    }

    public async ValueTask DisposeAsync()
    {
        Close();
        AddressOpener.Launch = formerOpener;
        await Server.DisposeAsync();
    }
}
