using System.Diagnostics;
using System.Numerics;
using System.Text;
using Orb.Engine;
using Orb.Framework.Core.Logger;
using Orb.Game;
using Orb.Server;

namespace Orb.Driver;

/// <summary>
/// Plays the real client without a window, against the local server in the same process. Things are found by what a
/// player sees (their text) or by their node's name; whatever is asked for is waited for.
/// </summary>
public sealed partial class Play : IAsyncDisposable
{
    const double Frame = 1 / 60.0;

    /// <summary>Frames that take longer are the busy machine's fault, and cost no patience beyond this.</summary>
    const double LongestFrame = .05;

    static readonly Vector2 FullSize = new(1334, 750);
    readonly bool ownServer, desktop;
    readonly Vector2 screen;
    readonly string formerFolder = DataFolder.Location;
    readonly Action<Uri> formerOpener = AddressOpener.Launch;
    readonly ServerOptions options;
    GameApp? app;

    /// <summary>A server in another process, if the play has joined one.</summary>
    ServerAddresses? joined;

    Play(LocalServer server, bool ownServer, string folder, ServerOptions options, bool desktop, bool large)
    {
        (Server, this.ownServer, Folder, this.options, this.desktop) = (server, ownServer, folder, options, desktop);
        screen = desktop || large ? FullSize : FullSize / 2;
    }

    public LocalServer Server { get; private set; }
    public World World { get; private set; } = null!;

    /// <summary>The player's data; a second start with the same folder is a later start.</summary>
    public string Folder { get; }

    /// <summary>How long anything may take before the play fails, in seconds.</summary>
    public double Patience { get; set; } = 30;

    /// <summary>
    /// How much quicker than the server's the client's time passes: for plays in which the client mostly shows what it knows already.
    /// </summary>
    public double Pace { get; set; } = LongLine == null ? 16 : 1;

    /// <summary>Milliseconds that the server is away.</summary>
    static string? LongLine => Environment.GetEnvironmentVariable("LAG");

    /// <summary>What went wrong in components and routines while playing.</summary>
    public List<string> Failures { get; } = [];

    /// <summary>Addresses that the game has given to the browser. None opens while playing.</summary>
    public List<string> Opened { get; } = [];

    /// <summary>The last errors in the log; a play that waits in vain tells them.</summary>
    readonly Queue<string> errors = [];

    void Note(string text, string stack, CommonLogType type)
    {
        if (type is CommonLogType.Log or CommonLogType.Warning) return;
        lock (errors)
        {
            errors.Enqueue(text);
            if (errors.Count > 5) errors.Dequeue();
        }
    }

    /// <summary>
    /// Starts the server (unless one is given) and the client, on a fresh or a given data folder. Painting is most of what a play costs, so
    /// the screen is small, but for plays that measure on it.
    /// </summary>
    public static async Task<Play> Start(LocalServer? server = null, string? folder = null,
        Func<ServerOptions, ServerOptions>? adjust = null, bool desktop = false, bool large = false)
    {
        folder ??= Directory.CreateTempSubdirectory("orb-play-").FullName;
        var options = ServerOptions.Beside(Path.Combine(folder, "server"));
        options = adjust?.Invoke(options) ?? options;
        var play = new Play(server ?? await LocalServer.StartAsync(options), server == null, folder, options, desktop, large);
        play.Server.Command("lag " + (LongLine ?? "0")); // a play that failed may have left one
        play.Open();
        return play;
    }

    /// <summary>
    /// Starts the client alone, for a server that runs in another process. The play has no <see cref="Server"/> then.
    /// </summary>
    public static Play Join(ServerAddresses server, string folder, bool desktop = false)
    {
        var play = new Play(null!, ownServer: false, folder, new ServerOptions(), desktop, large: false) { joined = server };
        play.Open();
        return play;
    }

    void Open(Func<GameOptions, GameOptions>? adjust = null)
    {
        var server = joined ?? Server.Addresses;
        DataFolder.Location = Path.Combine(Folder, "client");
        ServerTrust.Local = server.ReadCertificate();
        EngineConsole.MessageReceived += Note;
        AddressOpener.Launch = address => Opened.Add(address.AbsoluteUri);
        World.Report = (e, who) =>
        {
            lock (Failures) Failures.Add($"{who}: {e}");
        };
        World = new World(screen.X, screen.Y);
        World.Renderer.Painters = 2; // other plays need the other cores
        var game = new GameOptions { RoomList = Task.FromResult(server.RoomList), DesktopPresentation = desktop };
        app = GameApp.Start(World, adjust?.Invoke(game) ?? game);
    }

    /// <summary>Closes the client and starts it again, as a player would.</summary>
    public void Restart(Func<GameOptions, GameOptions>? adjust = null)
    {
        Close();
        Open(adjust);
    }

    /// <summary>Ends the server under the player's hands.</summary>
    public ValueTask StopServer() => Server.DisposeAsync();

    /// <summary>The server is back, with all that it knew and on the same ports.</summary>
    public async Task StartServer()
    {
        Server = await LocalServer.StartAsync(options);
        // The client pauses between two attempts. Nobody talks meanwhile, so that time may pass at once.
        Wait(9);
    }

    void Close()
    {
        EngineConsole.MessageReceived -= Note;
        AddressOpener.Launch = formerOpener;
        app?.Dispose();
        app = null;
        World.Dispose();
    }

    // ---- time

    int frames;

    /// <summary>
    /// Nobody looks between two pictures: painting now and then shows what can't be painted, and spares the machine the rest.
    /// </summary>
    void Step(double seconds)
    {
        World.Renderer.Paints = ++frames % 60 == 0;
        World.Step(seconds);
    }

    /// <summary>Lets game time pass, as fast as the machine can.</summary>
    public void Wait(double seconds)
    {
        for (var t = 0.0; t < seconds; t += Frame) Step(Frame);
    }

    /// <summary>Runs frames until a condition holds. Time passes as on the player's clock, for the server lives by it.</summary>
    public void Until(Func<bool> condition, string what, double? patience = null)
    {
        var watch = Stopwatch.StartNew();
        var (last, waited) = (0.0, 0.0);
        while (!condition())
        {
            if (waited > (patience ?? Patience)) throw new PlayException($"Waited {last:0} s for {what}.\n{Report()}");
            Thread.Sleep(2);
            var now = watch.Elapsed.TotalSeconds;
            Step(Math.Max(now - last, Math.Min((now - last) * Pace, LongestFrame)));
            waited += Math.Min(now - last, LongestFrame);
            last = now;
        }
    }

    /// <summary>Runs frames until others have heard something: the client sends only while they run.</summary>
    public T Await<T>(Task<T> answer)
    {
        Until(() => answer.IsCompleted, "an answer", double.MaxValue);
        return answer.GetAwaiter().GetResult();
    }

    // ---- looking

    /// <summary>The first visible thing with this text or node name, or null.</summary>
    public Node? Find(string textOrName) => All(textOrName).FirstOrDefault(n => !Hidden(n));

    /// <summary>A screen in front hides those behind it, although they are still there.</summary>
    bool Hidden(Node node) => node.All<Graphic>() is { Count: > 0 } all && all.TrueForAll(World.Renderer.IsHidden);

    public IEnumerable<Node> All(string textOrName) => Visible().Where(n => n.Name == textOrName || TextOf(n) == textOrName);

    public bool Sees(string textOrName) => Find(textOrName) != null;

    /// <summary>Everything that can be read on the screen, from back to front.</summary>
    public IEnumerable<string> Texts() => Visible().Select(TextOf).OfType<string>().Where(t => t != "");

    public Node See(string textOrName, double? patience = null)
    {
        Until(() => Sees(textOrName), $"\"{textOrName}\" to appear", patience);
        return Find(textOrName)!;
    }

    public void SeeNoMore(string textOrName, double? patience = null)
        => Until(() => !Sees(textOrName), $"\"{textOrName}\" to go", patience);

    static string? TextOf(Node node) => node.Get<IText>()?.Text;

    IEnumerable<Node> Visible()
    {
        return Below(World.Root, 1);

        static IEnumerable<Node> Below(Node node, float alpha)
        {
            if (node.Get<CanvasRoot>() is { Shown: false }) yield break;
            if (node.Get<CanvasGroup>() is { Enabled: true } group) alpha *= group.Alpha;
            if (alpha < .05f) yield break;
            yield return node;
            foreach (var child in node.Children.ToArray())
                if (child.ActiveInTree)
                    foreach (var n in Below(child, alpha))
                        yield return n;
        }
    }

    // ---- acting

    double pressed;
    Vector2 pressedAt;

    /// <summary>Waits for a thing to be there and reachable, and clicks its middle.</summary>
    public void Click(string textOrName, double? patience = null) => Click(() => All(textOrName), textOrName, patience);

    void Click(Func<IEnumerable<Node>> nodes, string what, double? patience = null)
    {
        Node? found = null;
        var aim = Vector2.Zero;
        Until(() =>
        {
            found = nodes().LastOrDefault(n => Reachable(n) && n.GetInParents<Selectable>() is not { Interactable: false });
            if (found == null) return false;
            bool stands = found.WorldBounds.Contains(aim); // nobody hits what has just jumped aside
            aim = found.WorldBounds.Center;
            return stands && !IsDoubleClick(aim);
        }, $"\"{what}\" to be clickable", patience);
        Click(found!);
    }

    /// <summary>Nobody means what has come up under his finger before he could see it, and the game knows.</summary>
    bool IsDoubleClick(Vector2 point) => Math.Abs(World.RealNow - pressed) < .4 && (point - pressedAt).Length() < 20;

    public void Click(Node node) => Click(node.WorldBounds.Center);

    public void Click(Vector2 point)
    {
        World.Input.Move(point);
        Step(Frame);
        World.Input.Down();
        Wait(.1);
        World.Input.Up();
        Step(Frame);
        (pressed, pressedAt) = (World.RealNow, point);
    }

    /// <summary>Presses at one point and lets go at another, in a few frames.</summary>
    public void Drag(Vector2 from, Vector2 to, int frames = 12)
    {
        World.Input.Move(from);
        World.Input.Down();
        for (var i = 1; i <= frames; i++)
        {
            Step(Frame);
            World.Input.Move(Vector2.Lerp(from, to, i / (float)frames));
        }
        World.Input.Up();
        Step(Frame);
    }

    /// <summary>Waits for a field to have the focus, and types into it.</summary>
    public void Type(string text)
    {
        Until(() => World.Input.Enabled && Selection.Current?.Get<InputField>() != null, "a field to type in");
        foreach (var rune in text.EnumerateRunes())
        {
            World.Input.Text(rune.ToString());
            Step(Frame);
        }
    }

    public void Press(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Until(() => World.Input.Enabled, "keys to be taken");
        World.Input.KeyDown(key, modifiers);
        Step(Frame);
        World.Input.KeyUp(key);
        Step(Frame);
    }

    /// <summary>Every control that a player could press now.</summary>
    public IEnumerable<Node> Controls()
        => Visible().Where(n => n.Get<Selectable>() is { Enabled: true, Interactable: true } && Reachable(n));

    /// <summary>Whether a click on the node's middle would reach it, a part of it, or the control it belongs to.</summary>
    bool Reachable(Node node)
    {
        if (!World.Input.Enabled) return false; // for a moment the game takes none
        if (World.Renderer.Hit(node.WorldBounds.Center)?.Node is not { } hit) return false;
        for (var n = hit; n != null; n = n.Parent)
            if (n == node)
                return true;
        return Input.Owner<IPointerClick>(hit) is { } owner && owner == Input.Owner<IPointerClick>(node);
    }

    // ---- showing

    /// <summary>Saves what the player sees as a PNG file.</summary>
    public void Save(string file)
    {
        World.Screen = FullSize;
        World.Renderer.Paints = true;
        World.Step(Frame);
        World.Renderer.Save(file);
        World.Screen = screen;
    }

    string Report()
    {
        var text = new StringBuilder("On the screen: ").AppendJoin(" | ", Texts().TakeLast(60)).AppendLine();
        lock (Failures)
            foreach (var f in Failures.TakeLast(5))
                text.AppendLine(f);
        lock (errors)
            foreach (var e in errors)
                text.Append("In the log: ").AppendLine(e);
        var file = Path.Combine(Path.GetTempPath(), $"orb-play-{Environment.ProcessId}.png");
        Save(file);
        return text.Append("Picture: ").Append(file).ToString();
    }

    public async ValueTask DisposeAsync()
    {
        Close();
        DataFolder.Location = formerFolder;
        if (!ownServer) return;
        await Server.DisposeAsync();
        try { Directory.Delete(Folder, true); }
        catch (IOException) { }
    }
}

public sealed class PlayException(string message) : Exception(message);
