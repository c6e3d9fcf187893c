using System.Collections;
using System.Diagnostics;
using System.Globalization;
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

ParentConsole.Join();
if (Options.Read(args, out var refused) is not { } options) return refused;

EngineConsole.Quiet = !options.Debug;
if (options.Data != null) DataFolder.Location = Path.Combine(options.Data, "client");
Window? window = null;
// What ends the program goes to the log file, too. Before there is a window, nobody would know that it was started at all.
AppDomain.CurrentDomain.UnhandledException += (_, e) =>
{
    if (e.ExceptionObject is not Exception failure) return;
    OrbLog.LogException(failure);
    if (window == null) NotStarted(failure);
};
OneProgram? taken = null;
try
{
    if (options.Show == null && (taken = OneProgram.Take(DataFolder.Location)) == null) return 0;
}
catch (Exception e) when (e is TimeoutException or IOException or UnauthorizedAccessException)
{
    Refuse(e.Message);
    NotStarted(e);
    return Options.Refused;
}
using var only = taken;
if (options.Trust != null) ServerTrust.Local = options.Trust;
if (options.Language != null)
    Device.Current = Device.Current with { Language = Device.LanguageOf(CultureInfo.GetCultureInfo(options.Language)) };
Pictures.Prepare().ReportFailure();
GameApp.Prepare().ReportFailure();
LocalServer? local = null;
var rooms = options.Rooms;
var serving = options.Show == null && options.Rooms == null ? StartServer() : null;

const string fullScreen = "full_screen";
AppState.FullScreen = options.FullScreen || options.Show == null && Preferences.GetBool(fullScreen);
AppState.FullScreenChanged += on => Preferences.Set(fullScreen, on);
var running = Stopwatch.StartNew();
var (width, height) = options.DesktopPresentation ? (1600, 900) : (1334, 750);
try { window = new Window("Orb Bingo", width, height) { Surroundings = Scenery.Around }; }
catch (NoWindowException e)
{
    Console.Error.WriteLine(options.Debug ? $"Orb Bingo needs a display ({e.Message})." : "Orb Bingo needs a display.");
    if (serving != null) await serving;
    if (local != null) await local.DisposeAsync();
    return 1;
}
using var closing = window;
if (only != null) only.Called = () => MainThread.Post(window.ComeForward);
SceneryLook.LatestChanged += window.RenewSurroundings;
SoundPlayer.Output = SdlSound.Open();
var world = new World();
ShowIcon().ReportFailure();
if (options.Show == null) world.Routines.Start(Open());
else
{
    GameApp.FindViews();
    if (Orb.Game.Kit.Gallery.Showcase.Open(world, options.Show, options.Language ?? "en") == null)
        return Refuse($"No view \"{options.Show}\". There are:\n  " + string.Join("\n  ", Templates.Paths));
}

string? unsaved = null;
world.On(Phase.EndOfFrame, () =>
{
    if (running.Elapsed.TotalSeconds < options.Seconds) return;
    try
    {
        if (options.Picture != null) world.Renderer.Save(options.Picture);
    }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException) { unsaved = e.Message; }
    window.Close();
});
window.Run();
// Whoever starts the program now wants it again: he waits until everything is written.
only?.Leave();
GameApp.Current?.Dispose();
SoundPlayer.Output?.Dispose();
// With many accounts their copy takes a moment.
window.Dispose();
local?.DisposeAsync().AsTask().Wait(3000);
return unsaved == null ? 0 : Refuse(unsaved);

// The log's own file isn't open yet, and whoever started the program by a double click sees no console.
void NotStarted(Exception failure)
{
    try { DataFolder.Write(DataFolder.Of("Logs", "not-started.txt"), $"{DateTime.Now:u} {failure}\n"); }
    catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    // A start for some seconds has nobody who would press the button.
    if (double.IsInfinity(options.Seconds)) Window.ShowFailure("Orb Bingo", failure.Message);
}

static int Refuse(string why)
{
    Console.Error.WriteLine(why);
    return Options.Refused;
}

// The first picture that is read takes long.
async Task ShowIcon()
{
    if (await Task.Run(() => Pictures.Get("icons/ball")?.Render(2)) is { } icon) MainThread.Post(() => window.SetIcon(icon));
}

// The local server starts beside the window; a second client on this machine plays on the first one's.
async Task StartServer()
{
    var server = new ServerOptions { LetterWritten = letter => MainThread.Post(() => AddressOpener.Open(letter.AbsoluteUri)) };
    if (options.Data != null) server = server with { DataFolder = Path.Combine(options.Data, "server") };
    if (ServerAddresses.FindRunning(server.DataFolder) is { } running)
    {
        Trust(running);
        return;
    }
    local = await LocalServer.StartAsync(server).ConfigureAwait(false);
    Trust(local.Addresses);
}

void Trust(ServerAddresses addresses)
{
    ServerTrust.Local = addresses.ReadCertificate();
    rooms = addresses.RoomList;
}

IEnumerator Open()
{
    var curtain = LoadingWindowView.BuildCurtain();
    curtain.SetParent(world.Root);
    yield return Wait.Frames(1);
    var address = new TaskCompletionSource<Uri>();
    GameApp.Start(world,
        new GameOptions
        {
            RoomList = address.Task, Away = options.Rooms != null, Encrypted = options.Trust != null,
            DesktopPresentation = options.DesktopPresentation, Debug = options.Debug, Push = options.Push, Link = options.Link,
        });
    if (serving != null) yield return serving;
    while (rooms == null)
    {
        var again = false;
        var notice = NoServerNotice.Show(curtain, () => again = true);
        yield return Wait.Until(() => again);
        notice.Destroy();
        yield return serving = StartServer();
    }
    address.SetResult(rooms);
    // The loading window looks the same, so nobody sees the change.
    yield return Wait.Until(() => world.Root.GetInChildren<LoadingWindowView>() != null);
    yield return Wait.Frames(1);
    curtain.Destroy();
}
