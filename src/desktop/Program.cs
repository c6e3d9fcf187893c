using Orb.Desktop;
using Orb.Engine;
using SkiaSharp;

Options options;
try { options = Options.Read(args); }
catch (Exception e) when (e is ArgumentException or FormatException) { Console.Error.WriteLine(e.Message); return 2; }

if (options.Data != null) DataFolder.Location = options.Data;
Templates.Scan(typeof(Orb.Game.Assets).Assembly);
using var window = new Window("Orb Bingo") { FullScreen = options.FullScreen };
using var sound = SdlSound.Open();
SoundPlayer.Output = sound;
SoundPlayer.Clips = new AudioLibrary(Orb.Game.Assets.Find("sounds"));
var world = new World();
if (options.Show != null && !Showcase.Open(world, options.Show)) return 2;

world.On(Phase.EndOfFrame, () =>
{
    if (world.RealNow < options.Seconds) return;
    if (options.Picture != null) Save(world, options.Picture);
    window.Close();
});
window.Run();
return 0;

static void Save(World world, string file)
{
    using var picture = world.Renderer.Snapshot();
    using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
    File.WriteAllBytes(file, png.ToArray());
}
