using Orb.Game.Kit;
using Orb.Game.Kit.Gallery;
using SkiaSharp;

namespace Orb.Tests.Kits;

public class PaintingTests
{
    [Fact]
    public void Several_threads_paint_the_same_as_one()
    {
        // The cards among the items have other numbers each time.
        foreach (var page in Templates.Paths.Where(p
            => p.StartsWith("gallery/", StringComparison.Ordinal) && !p.StartsWith("gallery/items", StringComparison.Ordinal)))
        {
            using SKImage alone = Draw(page, 1), together = Draw(page, 7);
            using SKPixmap expected = alone.PeekPixels(), seen = together.PeekPixels();
            Assert.True(expected.GetPixelSpan().SequenceEqual(seen.GetPixelSpan()), page);
        }
    }

    /// <summary>Large pictures come coarse at first, so that no frame waits for them.</summary>
    [Fact]
    public void On_a_large_screen_fine_pictures_follow()
    {
        using World alone = Open(1), together = Open(4);
        alone.Step(0);
        Assert.False(Same(), "Nothing was coarse.");
        for (var i = 0; i < 500 && !Same(); i++) Thread.Sleep(20);
        Assert.True(Same());

        static World Open(int painters)
        {
            var world = new World { Screen = new(2668, 1500) };
            world.Renderer.Painters = painters;
            Showcase.Open(world, "gallery/cards");
            return world;
        }

        bool Same()
        {
            together.Renderer.Reset();
            together.Step(0);
            using SKImage expected = alone.Renderer.Snapshot(), seen = together.Renderer.Snapshot();
            using SKPixmap a = expected.PeekPixels(), b = seen.PeekPixels();
            return a.GetPixelSpan().SequenceEqual(b.GetPixelSpan());
        }
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(2560, 1440)]
    [InlineData(1337, 751)]
    public void The_backdrop_fills_a_screen_to_its_last_pixels(int width, int height)
    {
        using var world = new World { Screen = new(width, height) };
        (world.Renderer.Painters, world.Renderer.Background) = (1, SKColors.White);
        var canvas = new Node("canvas", world.Root);
        canvas.Add<CanvasRoot>();
        Kit.Backdrop(canvas);
        world.Step(0);
        using var seen = SKBitmap.FromImage(world.Renderer.Snapshot());
        Assert.InRange(seen.GetPixel(900, height - 1).Red, 0, seen.GetPixel(900, height - 2).Red + 8);
        Assert.InRange(seen.GetPixel(width - 1, 500).Red, 0, seen.GetPixel(width - 2, 500).Red + 8);
    }

    static SKImage Draw(string page, int painters)
    {
        using var world = new World();
        (world.Renderer.Painters, world.Renderer.Large) = (painters, 0);
        Showcase.Open(world, page);
        for (var i = 0; i < 3; i++) world.Step(0);
        return world.Renderer.Snapshot();
    }
}
