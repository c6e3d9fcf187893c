using Orb.Bingo.Avatar.Change;
using SkiaSharp;

namespace Orb.Game.Tests.Account;

public class MirrorTests
{
    sealed class Webcam(bool works) : ICamera
    {
        public bool Refused => false;
        public void Dispose() { }
        public SKImage? Next() => works ? SKImage.Create(new SKImageInfo(8, 8)) : null;
    }

    [Fact]
    public void A_camera_that_shows_nothing_any_more_is_noticed_when_its_window_comes_back()
    {
        using var world = new World(100, 100);
        var mirror = new Node("mirror", world.Root).Place(0, 0, 50, 50).Add<MirrorLook>();
        try
        {
            Camera.Open = () => new Webcam(true);
            world.Step(.1);
            Assert.True(mirror.Sees);
            mirror.Node.Active = false;
            Camera.Open = () => new Webcam(false);
            mirror.Node.Active = true;
            for (var i = 0; i < 12; i++) world.Step(1);
            Assert.Equal((false, true), (mirror.Sees, mirror.Broken));
        }
        finally { Camera.Open = () => null; }
    }
}
