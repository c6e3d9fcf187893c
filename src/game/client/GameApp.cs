using System.Reflection;
using Orb.Bingo.Common.DI;
using Orb.Bingo.Debugging;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;
using Plugins;

namespace Orb.Game;

/// <summary>What the program is told at its start.</summary>
public sealed record GameOptions
{
    /// <summary>Where the list of rooms is fetched. The game builds itself while a local server still starts.</summary>
    public required Task<Uri> RoomList { get; init; }

    /// <summary>It isn't the program's own server: the player is perhaps somebody else there.</summary>
    public bool Away { get; init; }

    /// <summary>Whatever the list says: the player has been given the server's certificate.</summary>
    public bool Encrypted { get; init; }

    /// <summary>The presentation for large screens instead of the phone's.</summary>
    public bool DesktopPresentation { get; init; }

    /// <summary>Shows the panel of debug options.</summary>
    public bool Debug { get; init; }

    /// <summary>The id of a notice whose button the player has pressed to start the game.</summary>
    public string? Push { get; init; }

    /// <summary>An address that leads somewhere in the game.</summary>
    public string? Link { get; init; }
}

/// <summary>The running game: one scene with its three canvases and the container of all services.</summary>
public sealed class GameApp : IDisposable
{
    readonly GameOptions options;
    readonly World world;
    Container container = null!;

    GameApp(World world, GameOptions options)
    {
        this.world = world;
        this.options = options;
    }

    /// <summary>The game that runs now.</summary>
    public static GameApp Current { get; private set; } = null!;

    /// <summary>The scene's own canvas, that of the windows above it, and that of short notices above all.</summary>
    public Node Scene { get; private set; } = null!;
    public Node Windows => container.Resolve<IWindowManagerFactory>().GetMainCanvas().Node;
    public Node Toasts { get; private set; } = null!;
    public GameOptions Options => options;

    /// <summary>A new scene begins without what the program was started for.</summary>
    public bool PushOpened { get; set; }
    public bool LinkOpened { get; set; }

    /// <summary>What the game is made of: installers, handlers and views are looked for in each.</summary>
    public static Assembly[] Assemblies { get; } = [typeof(Assets).Assembly, typeof(Kit.Kit).Assembly, typeof(GameApp).Assembly];

    /// <summary>Finds them in the background, for that takes as long as to open the window.</summary>
    public static Task Prepare() => Task.Run(() =>
    {
        FindViews();
        Container.Compile(InstallerOrder.All);
    });

    public static void FindViews()
    {
        foreach (var assembly in Assemblies) Templates.Scan(assembly);
    }

    public static GameApp Start(World world, GameOptions options)
    {
        FindViews();
        // Seen beside a picture that doesn't fill the window.
        world.Renderer.Background = Kit.Hue.Sea950;
        var app = Current = new GameApp(world, options);
        app.Load();
        return app;
    }

    void Load()
    {
        Env.IsWindows = options.DesktopPresentation;
        Templates.Variant = Env.IsWindows ? "_windows" : "";
        // A new scene opens the lobby, and all that comes before it, as the first one did.
        Bingo.AutoOpen.SLoadedSyncHandler.IsReloading = false;
        Scene = Canvas("Scene", 0);
        Toasts = Canvas("Toasts", 20);
        container = Container.Root = new Container();
        container.BindInstance(options);
        container.BindInstance(this);
        container.Install(new BingoInstaller());
        container.Start(world);
        Scene.Add<AppControllerListener>();
        Scene.Add<Kit.FocusMark>();
        Scene.Add<ClientBehaviour>();
        if (options.Debug) DebugPanel.Add(Toasts);
    }

    Node Canvas(string name, int depth)
    {
        var node = new Node(name);
        node.Add<CanvasRoot>().Depth = depth;
        node.SetParent(world.Root);
        return node;
    }

    /// <summary>Ends the scene with all its services and starts it again, at the end of the current frame.</summary>
    public void Reload() => world.AfterFrame(() =>
    {
        Unload();
        Load();
    });

    void Unload()
    {
        world.Clear();
        container.Dispose();
    }

    /// <summary>Ends the game. The next one knows nothing of this session.</summary>
    public void Dispose()
    {
        Unload();
        _ = new Env();
        Env.IsWindows = false;
        Templates.Variant = "";
        Bingo.AssetBundles.AssetBundlesManager.Forget();
        Framework.Localization.Core.LocalizationManager.Instance = new Framework.Localization.Core.LocalizationManager();
    }
}
