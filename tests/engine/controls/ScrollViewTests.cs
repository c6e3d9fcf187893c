using System.Numerics;
using SkiaSharp;

namespace Orb.Engine.Tests.Controls;

public class ScrollViewTests : IDisposable
{
    const float Frame = 1 / 60f;
    readonly World world = new(400, 400);
    public void Dispose() => world.Dispose();

    /// <summary>A window of 200 × 200 at the lower left, its content so long.</summary>
    ScrollView List(float length, bool sideways = false, Node? parent = null)
    {
        var view = ScrollView.On(new Node("list", parent ?? world.Root).Dock(0, 0, width: 200, height: 200), sideways);
        view.Content!.Size = sideways ? new(length, 200) : new(200, length);
        world.Step(Frame);
        return view;
    }

    void Drag(Vector2 from, Vector2 by, int frames, bool release = true)
    {
        world.Input.Move(from);
        world.Input.Down();
        world.Step(Frame);
        for (var i = 1; i <= frames; i++)
        {
            world.Input.Move(from + by * i / frames);
            world.Step(Frame);
        }
        if (!release) return;
        world.Input.Up();
        world.Step(Frame);
    }

    int Rest(ScrollView view, int limit = 600)
    {
        var frames = 0;
        for (var before = new Vector2(float.NaN); before != view.Content!.AnchoredPosition && frames < limit; frames++)
        {
            before = view.Content.AnchoredPosition;
            world.Step(Frame);
        }
        return frames;
    }

    [Fact]
    public void The_content_follows_the_finger_and_flies_on()
    {
        var view = List(2000);
        Assert.Equal(1, view.VerticalPosition);
        Drag(new(100, 50), new(0, 100), 5, release: false);
        // The way up to the threshold of a drag is not made up for.
        Assert.InRange(view.Content!.AnchoredPosition.Y, 79, 100);
        var held = view.Content.AnchoredPosition.Y;
        world.Input.Up();
        world.Step(Frame);
        Assert.InRange(view.Velocity.Y, 600, 1300);
        Rest(view);
        Assert.InRange(view.Content.AnchoredPosition.Y, held + 200, held + 700);
        Assert.Equal(Vector2.Zero, view.Velocity);
    }

    [Fact]
    public void A_finger_that_rests_before_it_lets_go_throws_nothing()
    {
        var view = List(2000);
        Drag(new(100, 50), new(0, 100), 5, release: false);
        for (var i = 0; i < 20; i++) world.Step(Frame);
        var held = view.Content!.AnchoredPosition.Y;
        world.Input.Up();
        Rest(view);
        Assert.Equal(held, view.Content.AnchoredPosition.Y, 1f);
    }

    [Theory]
    [InlineData(ScrollEdges.Elastic, 20, 60)]
    [InlineData(ScrollEdges.Firm, 0, 0)]
    [InlineData(ScrollEdges.None, 85, 100)]
    public void Beyond_its_end_the_content_gives_and_comes_back(ScrollEdges edges, float least, float most)
    {
        var view = List(2000);
        view.Edges = edges;
        Drag(new(100, 150), new(0, -100), 10, release: false);
        Assert.InRange(-view.Content!.AnchoredPosition.Y, least, most);
        Assert.Equal(edges != ScrollEdges.Firm, view.VerticalPosition > 1);
        for (var i = 0; i < 20; i++) world.Step(Frame);
        world.Input.Up();
        Assert.InRange(Rest(view), 1, 60);
        if (edges != ScrollEdges.None) Assert.Equal(0, view.Content.AnchoredPosition.Y, .01f);
    }

    [Fact]
    public void A_throw_against_the_end_bounces_softly()
    {
        var view = List(2000);
        view.VerticalPosition = .9f;
        view.Velocity = new(0, -3000);
        var furthest = 0f;
        for (var i = 0; i < 90; i++)
        {
            world.Step(Frame);
            furthest = MathF.Min(furthest, view.Content!.AnchoredPosition.Y);
        }
        Assert.InRange(furthest, -80, -20);
        Assert.Equal(0, view.Content!.AnchoredPosition.Y, .01f);
    }

    [Fact]
    public void A_content_that_has_become_much_shorter_is_in_sight_at_once()
    {
        var view = List(20_000);
        view.VerticalPosition = .1f;
        world.Step(Frame);
        view.Content!.Height = 500;
        world.Step(Frame);
        Assert.Equal(300, view.Content.AnchoredPosition.Y, .01f);
    }

    [Fact]
    public void The_wheel_glides_and_stops_at_the_end()
    {
        var view = List(2000);
        // It comes to lie under the resting pointer.
        var button = new Node("button", view.Content).Place(0, 300, 200, 50).Add<Button>();
        button.Node.Add<HitArea>();
        world.Input.Move(new(100, 100));
        world.Input.Wheel(new(0, -2));
        world.Step(Frame);
        Assert.InRange(view.Content!.AnchoredPosition.Y, 10, 100);
        world.Input.Wheel(new(0, -1));
        Assert.InRange(Rest(view), 5, 60);
        Assert.Equal(225, view.Content.AnchoredPosition.Y, 1f);
        Assert.Equal(ControlState.Hover, button.State);
        world.Input.Wheel(new(0, 30));
        Rest(view);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1f);
    }

    sealed class Row : Component, IPointerClick
    {
        public int Clicks;
        public void OnPointerClick(PointerEvent e) => Clicks++;
    }

    [Fact]
    public void A_touch_that_stops_a_flying_list_clicks_nothing()
    {
        var view = List(2000);
        var row = new Node("row", view.Content).Stretch().Add<Row>();
        row.Node.Add<HitArea>();
        view.Velocity = new(0, 1000);
        world.Step(Frame);
        Drag(new(100, 100), default, 1);
        Assert.Equal((0, Vector2.Zero), (row.Clicks, view.Velocity));
        Drag(new(100, 100), default, 1);
        Assert.Equal(1, row.Clicks);
    }

    [Fact]
    public void An_inner_view_leaves_a_drag_across_its_axis_to_the_outer_one()
    {
        var outer = List(1000);
        var inner = List(1000, sideways: true, outer.Content);
        inner.Node.Dock(0, 1);
        world.Step(Frame);
        Drag(new(100, 50), new(5, 100), 5);
        Assert.Equal(0, inner.Content!.AnchoredPosition.X);
        Assert.InRange(outer.Content!.AnchoredPosition.Y, 50, 150);
        outer.VerticalPosition = 1;
        world.Step(Frame);
        Drag(new(150, 100), new(-100, 5), 5);
        Assert.InRange(inner.Content.AnchoredPosition.X, -150, -50);
        Assert.Equal(0, outer.Content.AnchoredPosition.Y, .01f);

        world.Input.Wheel(new(0, -1));
        Rest(outer);
        Assert.Equal(75, outer.Content.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void A_growing_content_stays_in_place_and_a_listener_can_correct_it_in_the_same_frame()
    {
        var view = List(1000);
        view.VerticalPosition = .5f;
        world.Step(Frame);
        var told = new List<float>();
        view.Changed += p => told.Add(p.Y);
        world.Step(Frame);
        Assert.Empty(told);
        view.Content!.Height = 1800;
        world.Step(Frame);
        Assert.Equal(400, view.Content.AnchoredPosition.Y, .01f);
        Assert.Equal(.75f, Assert.Single(told), .001f);
        view.Changed = _ => view.VerticalPosition = 0;
        view.Content.Height = 2000;
        world.Step(Frame);
        Assert.Equal(1800, view.Content.AnchoredPosition.Y, .01f);
    }

    [Theory]
    [InlineData(-.1f), InlineData(0), InlineData(.3f), InlineData(1), InlineData(1.2f)]
    public void A_position_reads_as_it_was_written(float place)
    {
        var view = List(1000, sideways: true);
        view.HorizontalPosition = place;
        Assert.Equal(place, view.HorizontalPosition, .0001f);
    }

    [Fact]
    public void A_scrollbar_shows_and_moves_the_content_and_hides_when_all_fits()
    {
        var view = List(800);
        var track = new Node("track", view.Node).Dock(1, .5f, width: 20, height: 200);
        var bar = track.Add<Scrollbar>();
        bar.Direction = Direction.BottomToTop;
        bar.Handle = new Node("handle", track) { SizeDelta = new(20, 0) };
        bar.Handle.Add<HitArea>();
        view.VerticalBar = bar;
        view.VerticalPosition = 1;
        view.Content!.Height = 1000;
        world.Step(Frame);
        Assert.Equal((.2f, 1f, 40f), (bar.Size, bar.Value, MathF.Round(bar.Handle.Height)));
        Drag(new(190, 190), new(0, -80), 4);
        Assert.Equal(.5f, view.VerticalPosition, .01f);
        Assert.Equal(400, view.Content.AnchoredPosition.Y, 1f);
        view.Content.Height = 150;
        world.Step(Frame);
        Assert.False(track.Active);
    }

    sealed class Line : Graphic
    {
        protected override void Paint(SKCanvas canvas, SKSize size)
            => canvas.DrawRect(0, 0, size.Width, size.Height, new SKPaint { Color = SKColors.White });
    }

    [Fact]
    public void Rows_never_shift_against_each_other()
    {
        var view = List(2000);
        foreach (var y in new[] { 40, 60.4f }) new Node("line", view.Content).Place(0, y, 200, 10).Add<Line>().Kept = true;
        for (var i = 0; i < 10; i++)
        {
            view.Content!.AnchoredPosition = new(0, i * .1f);
            world.Step(Frame);
            using var pixels = SKBitmap.FromImage(world.Renderer.Snapshot());
            int First(int from) => Enumerable.Range(from, 400 - from).First(y => pixels.GetPixel(50, y).Red > 200);
            Assert.Equal(20, First(First(0) + 10) - First(0));
        }
    }

    [Fact]
    public void A_resting_view_costs_no_drawing_even_at_the_end_of_a_very_long_list()
    {
        var view = List(800_000);
        view.VerticalPosition = 0;
        view.Velocity = new(0, 500);
        Rest(view);
        Assert.InRange(view.Content!.AnchoredPosition.Y, 799_799, 799_801);
        var drawn = world.Renderer.Drawn;
        for (var i = 0; i < 5; i++) world.Step(Frame);
        Assert.Equal(drawn, world.Renderer.Drawn);
    }
}
