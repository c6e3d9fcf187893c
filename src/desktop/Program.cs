using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography.X509Certificates;
using Orb.Bingo.Loading;
using Orb.Desktop;
using Orb.Engine;
using Orb.Framework.Core.Logger;
using Orb.Game;
using Orb.Game.Kit;
using Orb.Game.Kit.Recipes;
using Orb.Server;
using Pictures = Orb.Game.Kit.Pictures;
using Phase = Orb.Engine.Phase;

// Servers and stored files want the same numbers everywhere, whatever this machine's habits; the game's texts have a language of their own.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

Options options;
try { options = Options.Read(args); }
catch (Exception e) when (e is ArgumentException or FormatException)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

EngineConsole.Quiet = !options.Debug;
// What ends the program stands in the log file, too.
AppDomain.CurrentDomain.UnhandledException += (_, e) =>
{
    if (e.ExceptionObject is Exception failure) OrbLog.LogException(failure);
};
if (options.Data != null) DataFolder.Location = Path.Combine(options.Data, "client");
if (options.Trust != null) ServerTrust.Local = X509CertificateLoader.LoadCertificateFromFile(options.Trust);
_ = Pictures.Prepare();
LocalServer? local = null;
var serving = options.Show == null && options.Rooms == null ? StartServer() : null;

Templates.Scan(typeof(GameApp).Assembly);
AppState.FullScreen = options.FullScreen;
var running = Stopwatch.StartNew();
Window opened;
try { opened = new Window("Orb Bingo", icon: Pictures.Get("icons/ball")?.Render(2)) { Surroundings = Scenery.Around }; }
catch (NoWindowException e)
{
    Console.Error.WriteLine(options.Debug ? $"Orb Bingo needs a display ({e.Message})." : "Orb Bingo needs a display.");
    if (serving != null) await serving;
    if (local != null) await local.DisposeAsync();
    return 1;
}
using var window = opened;
SceneryLook.LatestChanged += window.RenewSurroundings;
SoundPlayer.Output = SdlSound.Open();
var world = new World();
if (options.Show == null) world.Routines.Start(Open());
else if (Orb.Game.Kit.Gallery.Showcase.Open(world, options.Show, options.Language) == null)
{
    Console.Error.WriteLine($"No view \"{options.Show}\". There are:\n  " + string.Join("\n  ", Templates.Paths));
    return 2;
}

world.On(Phase.EndOfFrame, () =>
{
    if (running.Elapsed.TotalSeconds < options.Seconds) return;
    if (options.Picture != null) world.Renderer.Save(options.Picture);
    window.Close();
});
window.Run();
GameApp.Current?.Dispose();
SoundPlayer.Output?.Dispose();
local?.DisposeAsync().AsTask().Wait(3000);
return 0;

// The local server starts beside the window; a second client on this machine plays on the first one's.
async Task StartServer()
{
    var server = options.Data == null ? new ServerOptions() : new ServerOptions { DataFolder = Path.Combine(options.Data, "server") };
    if (ServerAddresses.FindRunning(server.DataFolder) is { } running)
    {
        Trust(running);
        _ = TakeOver(server);
        return;
    }
    local = await LocalServer.StartAsync(server).ConfigureAwait(false);
    Trust(local.Addresses);
}

// The first client may be closed first: its server goes on here, where the others look for it.
async Task TakeOver(ServerOptions server)
{
    while (local == null)
    {
        await Task.Delay(1000).ConfigureAwait(false);
        if (ServerAddresses.FindRunning(server.DataFolder) != null) continue;
        try { local = await LocalServer.StartAsync(server).ConfigureAwait(false); }
        catch (IOException) { } // somebody else was quicker
    }
}

void Trust(ServerAddresses addresses)
{
    ServerTrust.Local = addresses.ReadCertificate();
    options.Rooms = addresses.RoomList.ToString();
}

IEnumerator Open()
{
    var curtain = LoadingWindowView.BuildCurtain();
    curtain.SetParent(world.Root);
    yield return Wait.Frames(1);
    var rooms = new TaskCompletionSource<Uri>();
    GameApp.Start(world,
        new GameOptions { RoomList = rooms.Task, DesktopPresentation = options.DesktopPresentation, Debug = options.Debug });
    if (serving != null) yield return serving;
    while (options.Rooms == null)
    {
        var again = false;
        var notice = NoServerNotice.Show(curtain, () => again = true);
        yield return Wait.Until(() => again);
        notice.Destroy();
        yield return serving = StartServer();
    }
    rooms.SetResult(new Uri(options.Rooms));
    // The loading window looks the same, so nobody sees the change.
    yield return Wait.Until(() => world.Root.GetInChildren<LoadingWindowView>() != null);
    yield return Wait.Frames(1);
    curtain.Destroy();
}
