/*
 * Checks a loader, fading scrollbars, wheel sensitivity and a slider on a stage that the tests
 * step through time themselves. List builds a view of the wanted type over a window 400 high, and
 * Pull places its content relative to the end of the list. The tests then play frames or pointer
 * input and read back counters and component state, so the order of the steps and the time between
 * them are part of what is checked.
 */
using System.Numerics;
using Orb.Common.Client.gui.scripts;
using Orb.Common.Client.gui.ugui;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Ui;

public sealed class ScrollHelperTests : IDisposable
{
    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    T List<T>(float length) where T : ScrollView, new()
    {
        var view = Kit.Kit.ScrollWindow<T>(new Node("list", stage.Canvas).Place(0, 0, 300, 400));
        view.Content!.Height = length;
        stage.Run(.05);
        return view;
    }

    /// <summary>
    /// Height - 400 is where the end of the content meets the bottom of the window. With a height
    /// of 1000 and 80 beyond, the content stands at 1000 - 400 + 80 = 680.
    /// </summary>
    static void Pull(ScrollView view, float beyond) => view.Content!.AnchoredPosition = new(0, view.Content.Height - 400 + beyond);

    [Fact]
    public void Pulling_beyond_the_end_loads_more_once()
    {
        var view = List<OrbScrollRect>(1000);
        var loader = view.Node.Add<ScrollLoader>();
        var loads = 0;
        (loader.scroll, loader.loadingAnim) = (view, new Node("loading", view.Node) { Active = false });
        loader.OnStartLoading += () => loads++;
        void Frame(float beyond)
        {
            Pull(view, beyond);
            stage.World.Step(.02);
        }

        // A pull of 80 is still within the limit and 81 is over it. The second frame at 81 finds
        // the loader busy and the view disabled, so the count stays at 1.
        Frame(80);
        Assert.Equal(0, loads);
        Frame(81);
        Frame(81);
        Assert.Equal((1, false, true), (loads, view.Enabled, loader.loadingAnim.Active));

        // Also while nobody sees it.
        view.Node.Active = false;
        loader.StopLoading();
        view.Node.Active = true;
        // The list is still pulled over the limit, but a pause follows StopLoading: this frame
        // loads nothing, while the same pull a second later does.
        Frame(81);
        Assert.Equal((1, true, false), (loads, view.Enabled, loader.loadingAnim.Active));
        stage.Run(1);
        Frame(81);
        Assert.Equal(2, loads);
        loader.StopLoading();
        stage.Run(1.1);
        // The pause is over and 300 - 400 + 200 = 100 is over the limit, so only the content being
        // shorter than the window keeps the count at 2.
        view.Content!.Height = 300;
        Frame(200);
        Assert.Equal(2, loads);
    }

    [Fact]
    public void Scrollbars_fade_in_while_the_player_drags()
    {
        var view = List<ScrollView>(5000);
        view.Node.Add<FadeableScrollbar>().speed = .1f;
        stage.Run(.05);
        var bar = view.VerticalBar!.Node.Get<CanvasGroup>()!;
        Assert.Equal(0, bar.Alpha);
        stage.World.Input.Move(new(100, 400));
        stage.World.Input.Down();
        for (var i = 0; i < 10; i++)
        {
            stage.World.Input.Move(new(100, 400 + i * 20));
            stage.World.Step(.02);
        }
        Assert.Equal(1, bar.Alpha);
        stage.World.Input.Up();
        stage.Run(.3);
        // It still flies.
        Assert.Equal(1, bar.Alpha);
        stage.Run(4);
        Assert.Equal(0, bar.Alpha);
    }

    [Theory, InlineData(.5f, 25), InlineData(2, 2), InlineData(0, 0)]
    public void A_wheel_moves_a_list_by_a_useful_way(float set, float expected)
    {
        var node = new Node("list");
        var view = node.Add<OrbScrollRect>();
        view.Sensitivity = set;
        // The node joins the canvas after the value is set. Read back, .5 has become 25, while 2
        // and 0 are kept.
        node.SetParent(stage.Canvas);
        Assert.Equal(expected, view.Sensitivity);
    }

    [Fact]
    public void A_slider_tells_when_its_handle_is_let_go()
    {
        var ends = 0;
        var slider = Kit.Kit.Slider<OrbSlider>(new Node("slider", stage.Canvas).Place(100, 100, 200, 30));
        slider.OnEndDragEvent += () => ends++;
        stage.Press(slider.Node);
        // The slider spans 100 to 300 with its centre at 200, so the handle goes to (250 - 100) /
        // 200 = .75.
        stage.World.Input.Move(slider.Node.WorldBounds.Center + new Vector2(50, 0));
        stage.Run(.1);
        Assert.Equal(0, ends);
        stage.Release();
        Assert.Equal(1, ends);
        Assert.InRange(slider.Value, .7f, .8f);
    }
}
