using System.Numerics;
using SkiaSharp;

namespace Orb.Engine.Tests.Drawing;

public class RendererTests
{
    sealed class Square : Graphic
    {
        public int Painted;
        public SKColor Colour = SKColors.Red;
        public object? Key;
        protected override object? PictureKey => Key;
        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            Painted++;
            canvas.DrawRect(0, 0, size.Width, size.Height, new SKPaint { Color = Colour });
        }
    }

    static SKColor Pixel(World world, int x, int y)
    {
        using var picture = world.Renderer.Snapshot();
        using var pixels = picture.PeekPixels() ?? SKBitmap.FromImage(picture).PeekPixels();
        return pixels.GetPixelColor(x, y);
    }

    static Square Add(World world, Node parent, float x, float y, float w, float h, SKColor colour)
    {
        var s = new Node("square", parent).Place(x, y, w, h).Add<Square>();
        s.Colour = colour;
        return s;
    }

    [Fact]
    public void Only_what_changed_is_drawn_anew()
    {
        using var world = new World(200, 100);
        var a = Add(world, world.Root, 0, 0, 50, 50, SKColors.Red);
        var b = Add(world, world.Root, 100, 0, 50, 50, SKColors.Lime);
        world.Step(.016);
        Assert.Equal((SKColors.Red, SKColors.Lime), (Pixel(world, 10, 10), Pixel(world, 110, 10)));
        world.Step(.016);
        Assert.Equal(1, world.Renderer.Drawn);
        b.Colour = SKColors.Blue;
        b.Repaint();
        world.Step(.016);
        Assert.Equal((1, 2), (a.Painted, b.Painted));
        Assert.Equal(SKColors.Blue, Pixel(world, 110, 10));
        a.Node.Destroy();
        world.Step(.016);
        Assert.Equal(SKColors.Black, Pixel(world, 10, 10));
    }

    sealed class Broken : Graphic
    {
        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            canvas.Save();
            canvas.Scale(0);
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void A_copy_of_the_screen_has_what_several_threads_painted()
    {
        using var world = new World(200, 100);
        (world.Renderer.Painters, world.Renderer.Large) = (3, 1);
        var square = Add(world, world.Root, 0, 0, 200, 100, SKColors.Red);
        world.Step(.016);
        world.Renderer.Snapshot().Dispose();
        square.Colour = SKColors.Blue;
        square.Repaint();
        world.Step(.016);
        using var copy = SKBitmap.FromImage(world.Renderer.Snapshot());
        Assert.Equal(SKColors.Blue, copy.GetPixel(10, 10));
    }

    [Fact]
    public void What_is_cut_off_at_the_border_of_a_change_is_not_painted()
    {
        using var world = new World(1000, 400);
        (world.Renderer.Painters, world.Renderer.Large) = (3, 1);
        var left = new Node("left", world.Root).Place(0, 0, 500, 400);
        left.Add<ClipBox>();
        Add(world, left, 400, 0, 200, 400, SKColors.Red);
        var right = Add(world, world.Root, 500, 0, 500, 400, SKColors.Lime);
        world.Step(.016);
        right.Colour = SKColors.Blue;
        right.Repaint();
        world.Step(.016);
        Assert.Equal((SKColors.Red, SKColors.Blue), (Pixel(world, 499, 10), Pixel(world, 500, 10)));
    }

    [Fact]
    public void A_picture_that_comes_sharp_later_leaves_nothing_of_the_rough_one_around_it()
    {
        using var world = new World(2000, 1000);
        (world.Renderer.Painters, world.Renderer.Large) = (3, 1);
        // The first one takes all the time that a frame has.
        Add(world, world.Root, 0, 0, 600, 600, SKColors.Lime).Kept = true;
        var late = Add(world, world.Root, 1000, 300, 300, 300, SKColors.Red);
        late.Kept = true;
        for (var i = 0; i < 3; i++) world.Step(.016);
        Assert.Equal((2, SKColors.Red, SKColors.Black), (late.Painted, Pixel(world, 1000, 400), Pixel(world, 999, 400)));
    }

    [Fact]
    public void A_kept_picture_as_wide_as_the_screen_reaches_its_last_pixel()
    {
        using var world = new World(2560, 400);
        var wide = Add(world, world.Root, 480, 150, 1600, 100, SKColors.Red);
        (wide.Kept, wide.Node.Scale) = (true, new(1.6f));
        world.Step(.016);
        Assert.Equal((SKColors.Red, SKColors.Red), (Pixel(world, 0, 200), Pixel(world, 2559, 200)));
    }

    [Fact]
    public void A_large_picture_that_was_painted_beside_the_frames_serves_others_too()
    {
        using var world = new World(2000, 1000);
        (world.Renderer.Painters, world.Renderer.Large) = (3, 1);
        var first = Add(world, world.Root, 0, 0, 900, 900, SKColors.Red);
        (first.Kept, first.Key) = (true, "red");
        // Roughly at first, then as it came from the other thread.
        DrawUntil(2);
        first.Node.Scale = new(1.0123f);
        // Stretched twice, then sharp.
        DrawUntil(5);
        var second = Add(world, world.Root, 0, 0, 900, 900, SKColors.Red);
        (second.Kept, second.Key, second.Node.Scale) = (true, "red", first.Node.Scale);
        DrawUntil(6);
        Assert.Equal(0, second.Painted);

        void DrawUntil(int frames) => Assert.True(SpinWait.SpinUntil(() =>
        {
            world.Step(.016);
            return world.Renderer.Drawn == frames;
        }, 10_000));
    }

    [Fact]
    public void A_painter_that_fails_spoils_nothing_else()
    {
        var (former, reports) = (World.Report, 0);
        World.Report = (_, _) => reports++;
        using var world = new World(200, 100);
        new Node("broken", world.Root).Place(0, 0, 50, 50).Add<Broken>().Alpha = .5f;
        Add(world, world.Root, 100, 0, 50, 50, SKColors.Lime);
        world.Step(.016);
        Assert.Equal((1, SKColors.Lime), (reports, Pixel(world, 110, 10)));
        World.Report = former;
    }

    [Fact]
    public void The_pointer_meets_neither_what_has_no_size_nor_what_was_just_switched_off()
    {
        using var world = new World(200, 100);
        var below = Add(world, world.Root, 0, 0, 200, 100, SKColors.Red);
        var above = Add(world, world.Root, 0, 0, 200, 100, SKColors.Lime);
        below.HitTarget = above.HitTarget = true;
        above.Node.Scale = Vector2.Zero;
        world.Step(.016);
        Assert.Same(below, world.Renderer.Hit(new(100, 50)));
        above.Node.Scale = Vector2.One;
        var group = above.Node.Add<CanvasGroup>();
        world.Step(.016);
        Assert.Same(above, world.Renderer.Hit(new(100, 50)));
        group.BlocksInput = false;
        world.Step(.016);
        Assert.Same(below, world.Renderer.Hit(new(100, 50)));
    }

    [Fact]
    public void Pictures_that_nobody_shows_give_their_memory_back()
    {
        using var world = new World(1000, 1000);
        var square = Add(world, world.Root, 0, 0, 1000, 1000, SKColors.Red);
        square.Kept = true;
        var before = Environment.WorkingSet;
        for (var i = 0; i < 300; i++)
        {
            square.Repaint();
            world.Step(.016);
        }
        // All of them together would take 1200 MB.
        Assert.InRange((Environment.WorkingSet - before) >> 20, -10_000, 400);
    }

    [Fact]
    public void The_longest_unseen_pictures_make_room_and_come_back()
    {
        using var world = new World(1000, 1000);
        var always = Add(world, world.Root, 0, 0, 10, 10, SKColors.Lime);
        always.Kept = true;
        var squares = Enumerable.Range(0, 16).Select(_ => Add(world, world.Root, 0, 0, 1000, 1000, SKColors.Red)).ToArray();
        foreach (var s in squares)
        {
            s.Kept = true;
            s.Node.Active = false;
        }
        foreach (var s in squares.Append(squares[0]).Append(squares[15]))
        {
            s.Node.Active = true;
            world.Step(.016);
            Assert.Equal(SKColors.Red, Pixel(world, 500, 500));
            s.Node.Active = false;
        }
        world.Step(.016);
        Assert.Equal((2, 1, 1), (squares[0].Painted, squares[15].Painted, always.Painted));
        Assert.Equal(SKColors.Lime, Pixel(world, 5, 5));
    }

    sealed class Lamp : Graphic
    {
        protected override SKBlendMode Blend => SKBlendMode.Plus;
        protected override void Paint(SKCanvas canvas, SKSize size) => canvas.DrawColor(new SKColor(0, 60, 0));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_shines_adds_its_light(bool kept)
    {
        using var world = new World(50, 50);
        Add(world, world.Root, 0, 0, 50, 50, new SKColor(200, 10, 0));
        new Node("lamp", world.Root).Place(0, 0, 50, 50).Add<Lamp>().Kept = kept;
        world.Step(.016);
        Assert.Equal(new SKColor(200, 70, 0), Pixel(world, 10, 10));
    }

    [Fact]
    public void What_fills_more_than_its_place_leaves_no_line_behind_when_it_moves()
    {
        using var world = new World(200, 100);
        var lamp = new Node("lamp", world.Root).Place(20, 20, 50, 50);
        lamp.Add<Lamp>().Kept = true;
        world.Step(.016);
        lamp.AnchoredPosition += new Vector2(5, -5);
        world.Step(.016);
        Assert.Equal((SKColors.Black, SKColors.Black, new SKColor(0, 60, 0)),
            (Pixel(world, 19, 40), Pixel(world, 40, 19), Pixel(world, 40, 40)));
    }

    [Fact]
    public void Order_clipping_groups_and_canvases_hold()
    {
        using var world = new World(100, 100);
        var low = Add(world, world.Root, 0, 0, 100, 100, SKColors.Red);
        var high = Add(world, world.Root, 0, 0, 50, 50, SKColors.Lime);
        world.Step(.016);
        Assert.Equal(SKColors.Lime, Pixel(world, 10, 10));
        low.Node.Index = 1;
        world.Step(.016);
        Assert.Equal(SKColors.Red, Pixel(world, 10, 10));
        high.Node.Add<Canvas>().Sort("Default", 3);
        world.Step(.016);
        Assert.Equal(SKColors.Lime, Pixel(world, 10, 10));
        high.Node.Add<CanvasGroup>().Alpha = 0;
        world.Step(.016);
        Assert.Equal(SKColors.Red, Pixel(world, 10, 10));

        var window = new Node("window", world.Root).Place(60, 60, 20, 20);
        window.Add<ClipBox>();
        Add(world, window, -50, -50, 200, 200, SKColors.Blue);
        world.Step(.016);
        Assert.Equal((SKColors.Red, SKColors.Blue, SKColors.Red), (Pixel(world, 59, 70), Pixel(world, 60, 70), Pixel(world, 80, 70)));
    }

    [Fact]
    public void Kept_pictures_look_like_painted_ones_at_every_scale()
    {
        using var world = new World(2668, 1500);
        var root = new Node("canvas", world.Root);
        root.Add<CanvasRoot>();
        var square = Add(world, root, 10, 10, 20, 20, SKColors.Lime);
        square.Kept = true;
        world.Step(.016);
        Assert.Equal((SKColors.Black, SKColors.Lime, SKColors.Lime, SKColors.Black),
            (Pixel(world, 18, 30), Pixel(world, 21, 30), Pixel(world, 58, 30), Pixel(world, 62, 30)));
        square.Node.AnchoredPosition += new Vector2(5, 0);
        world.Step(.016);
        Assert.Equal(1, square.Painted);
    }

    [Fact]
    public void A_flattened_tree_fades_and_grows_as_one_picture()
    {
        using var world = new World(200, 100);
        var window = new Node("window", world.Root).Place(20, 10, 100, 80);
        var fade = window.Add<CanvasGroup>();
        window.Add<Flattened>();
        Add(world, window, 0, 0, 100, 80, SKColors.Red);
        var front = Add(world, window, 20, 20, 40, 40, SKColors.Lime);
        fade.Alpha = .5f;
        world.Step(.016);
        // The red below the green square doesn't shine through.
        Assert.Equal((new SKColor(0, 128, 0), new SKColor(128, 0, 0)), (Pixel(world, 60, 50), Pixel(world, 30, 20)));
        var painted = front.Painted;
        (fade.Alpha, window.Scale) = (1, new(.5f));
        world.Step(.016);
        Assert.Equal((painted, SKColors.Lime, SKColors.Red, SKColors.Black),
            (front.Painted, Pixel(world, 60, 48), Pixel(world, 90, 65), Pixel(world, 30, 20)));
        front.Colour = SKColors.Blue;
        front.Repaint();
        world.Step(.016);
        Assert.Equal(SKColors.Blue, Pixel(world, 60, 48));
        window.Scale = new(1);
        world.Step(.016);
        Assert.Equal((SKColors.Blue, SKColors.Red), (Pixel(world, 60, 50), Pixel(world, 30, 20)));
        painted = front.Painted;
        for (var angle = 30; angle <= 180; angle += 30)
        {
            window.Rotation = angle;
            world.Step(.016);
        }
        Assert.Equal((SKColors.Blue, SKColors.Red, SKColors.Black),
            (Pixel(world, 80, 50), Pixel(world, 45, 50), Pixel(world, 10, 50)));
        Assert.InRange(front.Painted, painted, painted + 2); // at 180° it stands upright again
    }
}
