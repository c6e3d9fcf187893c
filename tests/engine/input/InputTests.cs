/*
 * Drives a 100 by 100 World with simulated pointer moves, presses and releases and checks which
 * handlers run. Small recording components append a letter to a log, or raise a counter, when they
 * are called. A test builds its nodes, steps the world, gives input and steps again. The order
 * matters, because input is mostly reported during a step, and a press and release made before the
 * same step are spread over two.
 */
using SkiaSharp;

namespace Orb.Engine.Tests.Pointer;

public class InputTests
{
    sealed class Area : Graphic
    {
        protected override void Paint(SKCanvas canvas, SKSize size) { }
    }

    /// <summary>
    /// The letters stand in the order of the calls, so "edc" reads as enter, down, click.
    /// </summary>
    sealed class Clicker : Component, IPointerDown, IPointerClick, IPointerEnter, IPointerExit
    {
        public string Log = "";
        public void OnPointerDown(PointerEvent e) => Log += "d";
        public void OnPointerClick(PointerEvent e) => Log += "c";
        public void OnPointerEnter(PointerEvent e) => Log += "e";
        public void OnPointerExit(PointerEvent e) => Log += "x";
    }

    /// <summary>
    /// Here "e" is the end of a drag, while in Clicker it is the pointer entering.
    /// </summary>
    sealed class Dragger : Component, IDragBegin, IDrag, IDragEnd
    {
        public string Log = "";
        public void OnDragBegin(PointerEvent e) => Log += "b";
        public void OnDrag(PointerEvent e) => Log += "m";
        public void OnDragEnd(PointerEvent e) => Log += "e";
    }

    sealed class Holder : Component, IPointerHold
    {
        public int Held;
        public double HoldTime { get; set; } = .5;
        public void OnPointerHold(PointerEvent e) => Held++;
    }

    [Fact]
    public void A_long_press_is_no_click_where_it_means_something()
    {
        using var world = new World(100, 100);
        var row = new Node("row", world.Root).Stretch();
        row.Add<Area>().HitTarget = true;
        var clicker = row.Add<Clicker>();
        world.Step(.01);
        world.Input.Move(new(50, 50));
        // With no IPointerHold on the row, even a press of two seconds ends as a click.
        LongPress();
        Assert.Equal("edc", clicker.Log);
        var holder = row.Add<Holder>();
        // Now the hold replaces the click: the log gains just "d", and Held becomes 1.
        LongPress();
        Assert.Equal(("edcd", 1), (clicker.Log, holder.Held));
        // It can ask for more patience.
        holder.HoldTime = 3;
        LongPress();
        Assert.Equal(("edcddc", 1), (clicker.Log, holder.Held));

        // Holds for 2.01 seconds before letting go: longer than the default HoldTime of .5,
        // shorter than 3.
        void LongPress()
        {
            world.Input.Down();
            world.Step(.01);
            world.Step(1);
            world.Step(1);
            world.Input.Up();
            world.Step(.01);
        }
    }

    [Fact]
    public void A_change_under_the_pointer_waits_for_the_end_of_the_press()
    {
        using var world = new World(100, 100);
        var row = new Node("row", world.Root).Stretch();
        row.Add<Area>().HitTarget = true;
        var (clicker, changes) = (row.Add<Clicker>(), 0);
        world.Step(.01);
        world.Input.Move(new(50, 50));
        world.Input.Down();
        world.Step(.01);
        world.Input.WhenLetGo(Change);
        // Both delegates come from the same local function and compare equal, so the change runs
        // once after the release.
        world.Input.WhenLetGo(Change);
        world.Step(.01);
        Assert.Equal(0, changes);
        world.Input.Up();
        world.Step(.01);
        Assert.Equal(("edc", 1, true), (clicker.Log, changes, row.Destroyed));
        // Nothing is pressed now, so the change runs inside this call, without a step.
        world.Input.WhenLetGo(Change);
        Assert.Equal(2, changes);

        void Change()
        {
            changes++;
            row.Destroy();
        }
    }

    [Theory]
    [InlineData(0, 50, 0, "dc")] // the button slides on
    [InlineData(0, 0, 30, "d")] // the pointer leaves it
    [InlineData(50, 0, 0, "d")] // something covers it
    public void A_button_that_moves_off_under_the_pointer_was_pressed(float covered, float moved, float strayed, string log)
    {
        using var world = new World(100, 100);
        var button = new Node("button", world.Root).Place(0, 0, 100, 20);
        button.Add<Area>().HitTarget = true;
        var clicker = button.Add<Clicker>();
        world.Step(.01);
        // Pointer y grows upwards: the button spans 80 to 100, and 90 is its middle.
        world.Input.Move(new(50, 90));
        world.Input.Down();
        world.Step(.01);
        button.AnchoredPosition -= new System.Numerics.Vector2(0, moved);
        // In the first two cases the cover has no height. In the third it spans 50 to 100 and lies
        // over the pointer.
        new Node("cover", world.Root).Place(0, 0, 100, covered).Add<Area>().HitTarget = true;
        world.Step(.01);
        world.Input.Move(new(50, 90 - strayed));
        world.Input.Up();
        world.Step(.01);
        Assert.Equal(log, clicker.Log.Replace("e", "").Replace("x", ""));
    }

    [Fact]
    public void A_press_reaches_the_row_and_a_drag_its_list()
    {
        using var world = new World(100, 100);
        var list = new Node("list", world.Root).Place(0, 0, 100, 100);
        var dragger = list.Add<Dragger>();
        var row = new Node("row", list).Place(0, 0, 100, 20);
        row.Add<Area>().HitTarget = true;
        var clicker = row.Add<Clicker>();
        world.Step(.01);

        world.Input.Move(new(50, 90));
        world.Input.Down();
        // Press and release come before the same step, so the first step reports the down and the
        // next one the click.
        world.Input.Up();
        world.Step(.01);
        Assert.Equal("ed", clicker.Log);
        world.Step(.01);
        Assert.Equal("edc", clicker.Log);

        world.Input.Down();
        world.Step(.01);
        world.Input.Move(new(50, 60));
        // Back over the row before the release, yet there is no click, since the press has become
        // a drag. Both moves are reported although one step handles them.
        world.Input.Move(new(50, 95));
        world.Input.Up();
        world.Step(.01);
        Assert.Equal("bmme", dragger.Log);
        Assert.DoesNotContain("cdc", clicker.Log);
    }
}
