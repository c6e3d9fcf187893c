using System.Collections;
using Orb.Desktop;
using Orb.Engine;
using Orb.Game;
using Orb.Server;
using SkiaSharp;

Options options;
try { options = Options.Read(args); }
catch (Exception e) when (e is ArgumentException or FormatException) { Console.Error.WriteLine(e.Message); return 2; }

if (options.Data != null) DataFolder.Location = Path.Combine(options.Data, "client");
_ = Orb.Game.Kit.Pictures.Prepare();
var serving = options.Show == null && options.Rooms == null ? StartServer() : null;

Templates.Scan(typeof(GameApp).Assembly);
AppState.FullScreen = options.FullScreen;
using var window = new Window("Orb Bingo");
var world = new World();
if (options.Show == null) world.Routines.Start(Open());
else if (!Showcase.Open(world, options.Show)) return 2;

world.On(Orb.Engine.Phase.EndOfFrame, () =>
{
    if (world.RealNow < options.Seconds) return;
    if (options.Picture != null) Save(world, options.Picture);
    window.Close();
});
window.Run();
GameApp.Current?.Dispose();
if (serving is { IsCompletedSuccessfully: true }) serving.Result?.DisposeAsync().AsTask().Wait(3000);
return 0;

// The local server starts beside the window; a second client on this machine plays on the first one's.
async Task<LocalServer?> StartServer()
{
    var server = options.Data == null ? new ServerOptions() : new ServerOptions { DataFolder = Path.Combine(options.Data, "server") };
    if (ServerAddresses.FindRunning(server.DataFolder) is { } running) { Trust(running); return null; }
    var started = await LocalServer.StartAsync(server).ConfigureAwait(false);
    Trust(started.Addresses);
    return started;
}

void Trust(ServerAddresses addresses)
{
    ServerTrust.Local = addresses.ReadCertificate();
    options.Rooms = addresses.RoomList.ToString();
}

IEnumerator Open()
{
    if (serving != null) yield return serving;
    if (options.Rooms == null) { Console.Error.WriteLine("The local server could not start."); window.Close(); yield break; }
    GameApp.Start(world, new GameOptions { RoomList = new Uri(options.Rooms), DesktopPresentation = options.DesktopPresentation, Debug = options.Debug });
}

static void Save(World world, string file)
{
    using var picture = world.Renderer.Snapshot();
    using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
    File.WriteAllBytes(file, png.ToArray());
}
