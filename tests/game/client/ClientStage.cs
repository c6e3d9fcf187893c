using System.Reflection;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Game;
using Orb.Bingo.Lobby;
using Orb.Bingo.Login;
using Orb.Bingo.Network;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Framework.Core.Timers;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Net;
using ClientShell = Orb.Common.Client.Client;

namespace Orb.Game.Tests.Client;

/// <summary>The client in a scene of its own, with a server that only listens and features that only note what they are asked.</summary>
sealed class ClientStage : IDisposable
{
    readonly FakeServer server = new();

    /// <param name="chat">Binds a real chat in place of the one that only notes.</param>
    public ClientStage(int state = Protocol.STATE_FREE, Action<Container>? chat = null)
    {
        World = new World();
        // Earlier tests may have left their texts; here keys stand for themselves.
        new Container().Install<Orb.Bingo.Localization.LocalizationInstaller>();
        Container.Root = server.Container;
        server.Container.Bind<BingoNetClient>().As<BingoNetClient>();
        server.Container.Bind<NetworkConfig>();
        server.Container.Bind<TimerPool>();
        server.Container.Bind<NetworkMonitor>().Lazy();
        server.Container.BindInstance(Inert.Of<INetworkProblemWindows>());
        server.Container.Bind<Orb.Bingo.Javascript.Request.JavascriptRequestManager>();
        server.Container.Bind<Orb.Bingo.Logger.LoggerManager>();
        server.Container.Bind<Orb.Framework.Core.Url.UrlHelper>();
        server.Container.Bind<Orb.Framework.Localization.Core.LocalizationManager>();
        server.Container.BindInstance((IWindowManager)(object)Windows);
        server.Container.BindInstance<ScreenGameBase>(new GameScreen(Calls));
        server.Container.Bind<Screens>().As<ContentPane>();
        server.Container.Bind<Lobby>().As<ScreenLobbyBase>();
        server.Container.Install<Orb.Bingo.Header.HeaderInstaller>();
        Note<IGameManager>();
        Note<ILoginManager>();
        if (chat != null) chat(server.Container);
        else
        {
            Note<Orb.Common.Chat.IChatManager>();
            Note<Orb.Common.Chat.History.IHistoryManager>();
        }
        Note<Orb.Common.SoundEngine.ISoundManager>();
        Note<Orb.Bingo.Shop.IShopManagerBase>();
        server.Container.Install<ClientInstaller>();
        server.Container.StandIn = StandIn;

        var scene = new Node("Scene", World.Root);
        scene.Add<CanvasRoot>();
        var behaviour = scene.Add<ClientBehaviour>();
        behaviour.Enabled = false;
        Client = new ClientShell(behaviour);
        server.Container.Resolve<Orb.Common.CurrentUser.ICurrentUserManager>().SetMe(new(-1));
        Client.SetState(state);
        Calls.Clear();
    }

    readonly Dictionary<Type, object> standIns = [];

    /// <summary>For features that exist, and play no part here.</summary>
    object? StandIn(Type service)
        => !service.IsInterface ? null
            : standIns.TryGetValue(service, out var made) ? made
            : standIns[service] = Inert.Of(service);

    public World World { get; }
    public FakeServer Server => server;
    public ClientShell Client { get; }
    public WindowNotes Windows { get; } = WindowNotes.New();

    /// <summary>What the features were asked, as "Method(arguments)".</summary>
    public List<string> Calls { get; } = [];

    /// <summary>Ids of the messages that were sent to the server since the last question.</summary>
    public short[] Told
    {
        get
        {
            short[] ids = [.. server.Told.Select(m => m.MessageId)];
            server.Told.Clear();
            return ids;
        }
    }

    public T Service<T>() => server.Container.Resolve<T>();
    public void Bind<T>(T service) where T : notnull => server.Container.BindInstance(service);

    void Note<T>() where T : class => server.Container.BindInstance(Notes.Of<T>(Calls));

    /// <summary>Puts messages into the client's queue and has it emptied.</summary>
    public void Process(params Msg[] messages)
    {
        foreach (var m in messages) Client.AddMsg(m);
        Client.Run();
    }

    public void Dispose()
    {
        server.Dispose();
        World.Dispose();
        _ = new Env();
    }

    sealed class GameScreen(List<string> calls) : ScreenGameBase
    {
        protected override GamePanelBaseView CreateView() => throw new NotSupportedException();
        public override void ShowGamePanel() { }
        public override void ShowWaitingForResultPanelHide() { }
        public override void ShowShoppingPanel() => calls.Add("ShowShoppingPanel()");
        public override void StartShoppingTimer() => calls.Add("StartShoppingTimer()");
        public override void ShowWaitingForPlayersPanel() => calls.Add("ShowWaitingForPlayersPanel()");
        public override void ShowWaitingForNextRoundPanel(int seconds) => calls.Add($"ShowWaitingForNextRoundPanel({seconds})");
        public override void ShowWaitingForSuperBingoPanel() => calls.Add("ShowWaitingForSuperBingoPanel()");
        public override void SetBingoColor(int color) => calls.Add($"SetBingoColor({color})");
    }

    /// <summary>Has no screens of its own.</summary>
    public sealed class Screens : ContentPane
    {
        protected override ContentPaneView CreateView(params object?[] parameters) => ContentPaneView.Create<ContentPaneView>();
        public override void Init() => Initialized = true;
        public override void OnLoaded() => IsInitAndReadyForAction = true;
        public override bool ShowScreen(Orb.Common.Client.content.screens.ScreenType2? type) => false;
        public override void ShowScreen(IScreenBase? panel) { }
        public override void DisableScreens() { }
        public override void OnDestroy() { }
    }

    public sealed class Lobby : ScreenLobbyBase
    {
        protected override ScreenLobbyBaseView CreateView(ContentPane contentPane) => new Node("Lobby").Add<ScreenLobbyBaseView>();
        public override Task WaitUntilBackgroundSet(int timeout) => Task.CompletedTask;
    }

    /// <summary>Notes every call but those of properties.</summary>
    public class Notes : Inert
    {
        List<string> calls = null!;

        public static T Of<T>(List<string> calls) where T : class
        {
            var made = Create<T, Notes>();
            ((Notes)(object)made).calls = calls;
            return made;
        }

        protected override object? Invoke(MethodInfo? method, object?[]? args)
        {
            if (!method!.IsSpecialName) calls.Add($"{method.Name}({string.Join(", ", args ?? [])})");
            return base.Invoke(method, args);
        }
    }

    /// <summary>Opens nothing, and notes the notices.</summary>
    public class WindowNotes : Inert
    {
        public List<WindowConfirmationParameters> Notices { get; } = [];
        public List<WindowFeatureUnlockParameters> Features { get; } = [];

        /// <summary>What was opened: the texts of notices, and other windows by their parameters' class.</summary>
        public List<string> Opened { get; } = [];

        /// <summary>What the last one was opened with.</summary>
        public IWindowParameters? Parameters { get; private set; }

        /// <summary>What the player has before him.</summary>
        public IWindowOpenInfo? Active { get; set; }

        /// <summary>Presses a button of the last notice, by its label.</summary>
        public void Press(string label) => Notices[^1].Buttons!.Single(b => b.Label == label).Action?.Invoke();

        public static WindowNotes New() => (WindowNotes)(object)Create<IWindowManager, WindowNotes>();

        protected override object? Invoke(MethodInfo? method, object?[]? args)
        {
            if (method!.Name == nameof(IWindowManager.GetActiveWindow)) return Active;
            if (method.Name is not (nameof(IWindowManager.Open) or nameof(IWindowManager.ForceOpen)
                or nameof(IWindowManager.DeferredOpen))) return base.Invoke(method, args);
            var parameters = args!.OfType<IWindowParameters>().FirstOrDefault();
            Parameters = parameters;
            if (parameters is WindowConfirmationParameters notice) Notices.Add(notice);
            if (parameters is WindowFeatureUnlockParameters feature) Features.Add(feature);
            Opened.Add((parameters as WindowConfirmationParameters)?.Content ?? (parameters as WindowFeatureUnlockParameters)?.Info
                ?? parameters?.GetType().Name ?? method.GetGenericArguments()[0].Name);
            return Activator.CreateInstance(method.GetGenericArguments()[0]);
        }
    }
}
