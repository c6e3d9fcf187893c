/*
 * Checks the window manager from request to closing: queueing, hiding, layers, the dimming veil
 * and recovery from failures. The constructor binds small window classes to one plain template,
 * gives two of them views that fail to come, and records the manager's events in a list. Requests
 * are queued, so a test has to let the stage run before it looks at states or views. Views and
 * Shown read the node tree itself, which lets the tests compare what the manager believes with
 * what is on the screen.
 */
using System.Numerics;
using Orb.Framework.WindowSystem;
using Orb.Game.Kit;

namespace Orb.Game.Tests.Ui;

public class WindowManagerTests : IDisposable
{
    readonly WindowStage stage;
    readonly List<string> events = [];

    public WindowManagerTests()
    {
        Templates.Register("test window", PlainView.Build);
        stage = new(container =>
        {
            container.BindWindow<PopUp>("test window");
            container.BindWindow<Dialog>("test window");
            container.BindWindow<Wait>("test window");
            container.BindWindow<Full>("test window");
            container.BindWindow<Failing>("test window");
            container.BindWindow<Leading>("test window");
            container.BindWindow<BadTemplate>("no such template");
        });
        var (windows, views) = (stage.Windows, stage.Container.Resolve<IWindowRegistration>());
        // NoView gets an answer without a view, while LateView never gets an answer at all, so the
        // manager has to give up on it by itself.
        views.Register<NoView>((_, ready) => ready(null));
        views.Register<LateView>((_, _) => { });
        // Joining the controller to a string writes the name of its class, as the expected list of
        // events shows.
        windows.WindowOpenedEvent += c => events.Add("+" + c);
        windows.WindowClosedEvent += c => events.Add("_" + c);
        windows.AllWindowsClosedEvent += () => events.Add("none left");
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Windows_open_hide_each_other_and_close()
    {
        var windows = stage.Windows;
        var first = windows.Open<PopUp>()!;
        Assert.True(first.IsOpen);
        // The window counts as open at once, but its frame is not fully opaque before the stage
        // has run.
        Assert.Empty(Shown());
        stage.Run();
        Assert.Equal(["PopUp"], Shown());
        Assert.True(Dimmed(WindowLayer.PopUp));

        var second = windows.Open<PopUp>()!;
        var waiting = windows.DeferredOpen<PopUp>(info => events.Add("turn of " + info.Controller))!;
        stage.Run();
        // An ordinary request minimizes the window below it, while a deferred one stays in state
        // None until the open window has gone.
        Assert.Equal((WindowState.Minimize, WindowState.Open, WindowState.None), (first.State, second.State, waiting.State));
        second.Close();
        stage.Run();
        // The deferred window takes its turn before first comes back.
        Assert.Equal((WindowState.Close, WindowState.Open), (second.State, waiting.State));
        stage.World.Input.KeyDown(Key.Escape);
        stage.Run();
        // Escape closes only the uppermost window, and the minimized one below becomes active
        // again.
        Assert.True(first.IsOpen && windows.IsOpened<PopUp>() && windows.GetActiveWindow()!.Controller == first);

        // By the button in its corner.
        stage.Click(Views().Single().FindDeep("Close")!);
        Assert.Equal(WindowState.Close, first.State);
        Assert.Empty(Views());
        Assert.False(Dimmed(WindowLayer.PopUp));
        // first comes back from below with an opening event of its own, which makes four openings
        // for three windows. The one closing entry stands before the deferred turn, so it belongs
        // to second.Close().
        Assert.Equal(["+PopUp", "+PopUp", "_PopUp", "turn of PopUp", "+PopUp", "+PopUp", "none left"], events);
        Assert.Empty(stage.Failures);
    }

    [Fact]
    public void The_next_request_waits_until_nothing_moves()
    {
        var (first, second) = (stage.Windows.Open<PopUp>()!, stage.Windows.Open<Dialog>()!);
        // The first window is still moving after this short time, so the second has not begun.
        stage.Run(.1);
        Assert.Equal((WindowState.Open, WindowState.None), (first.State, second.State));
        // Nothing can be pressed meanwhile.
        Assert.False(stage.Reaches(Views()[0].FindDeep("Close")!));
        stage.Run();
        Assert.True(second.IsOpen);
        // second is open already but may still be moving, and its button can be reached only after
        // a further run.
        stage.Run();
        Assert.True(stage.Reaches(Views()[1].FindDeep("Close")!));
    }

    /// <summary>A second press at the same place was still meant for the window.</summary>
    [Theory, InlineData(100, 1), InlineData(0, 0)]
    public void A_press_while_a_window_goes_counts_for_what_lies_below(float away, int counts)
    {
        var pressed = 0;
        var screen = Kit.Kit.Button(new Node("Screen", stage.World.Root).Stretch(), "Menu", clicked: () => pressed++).Node.Stretch();
        stage.Windows.Open<PopUp>();
        stage.Run();

        var close = Views().Single().FindDeep("Close")!.WorldBounds.Center;
        Press(close);
        // While the window goes, the screen below cannot be reached directly, so a press made now
        // has to be kept for it or dropped.
        Assert.False(stage.Reaches(screen));
        // A press 100 away on both axes reaches the screen in the end. One at the very place of
        // the closing button is taken as a repeat and dropped.
        Press(close + new Vector2(away, away));
        stage.Run();
        Assert.Empty(Views());
        Assert.Equal(counts, pressed);

        void Press(Vector2 at)
        {
            stage.World.Input.Move(at);
            stage.World.Input.Down();
            stage.World.Input.Up();
            stage.Run(.05);
        }
    }

    [Fact]
    public void What_is_closed_before_its_turn_never_appears()
    {
        var (first, second, appeared) = (stage.Windows.Open<PopUp>()!, stage.Windows.Open<Dialog>()!, false);
        second.OnOpenEvent += _ => appeared = true;
        // second has not had its turn yet. Closing it goes straight to Close, without a view and
        // without OnOpenEvent.
        second.Close();
        stage.Run();
        Assert.Equal((false, WindowState.Close, first), (appeared, second.State, stage.Windows.GetActiveWindow()!.Controller));
        Assert.Single(Views());
        first.Close();
        stage.Run();
        Assert.Empty(Views());
        Assert.Empty(stage.Failures);
    }

    /// <summary>What goes wrong with one window must not keep the next one from opening.</summary>
    [Fact]
    public void The_queue_never_stalls()
    {
        var windows = stage.Windows;
        var missing = windows.Open<NoView>()!;
        Opens("without a view");
        Assert.False(missing.IsOpen);

        // The exception of the missing template comes out of Open itself, and the queue has to go
        // on in spite of it.
        Assert.Throws<NullReferenceException>(() => windows.Open<BadTemplate>());
        Opens("after a failing template");

        var late = windows.Open<LateView>()!;
        // Gives the manager time to stop waiting for the view that never comes.
        stage.Run(11);
        Opens("whose view never came");
        Assert.False(late.IsOpen);

        var failing = windows.Open<Failing>()!;
        // The failing window stays open below, so this check minimizes it and then brings it back.
        Opens("after a failing one");
        failing.Close();
        Opens("after one that failed to close");

        // Given up while it is still opening, with its hiding in the queue.
        windows.Open<PopUp>();
        windows.Open<PopUp>();
        windows.ForceOpen<PopUp>();
        Opens("after windows that never showed");

        Views()[^1].Destroy();
        stage.Run();
        Opens("after a view was taken away");

        var part = new Node("Part", stage.World.Root).Stretch();
        // The part is hidden either while the window closes or before it opens. Movement in a
        // hidden part may never finish, and the queue must not wait for it.
        foreach (var hiddenFirst in new[] { false, true })
        {
            part.Active = !hiddenFirst;
            var lying = windows.Open<PopUp>()!;
            // The view of a PopUp exists as soon as Open returns, so it can be moved before
            // anything runs.
            Views()[^1].Get<PlainView>()!.LieIn(part);
            stage.Run();
            lying.Close();
            part.Active = false;
            Opens("after one that lay in a hidden part");
        }

        windows.CloseWindows(WindowLayer.Default);
        stage.Run();
        Assert.Empty(Views());
        // Only the Failing window leaves entries here. "open" comes twice because the window is
        // opened again when the one above it has gone.
        Assert.Equal(["view", "open", "open", "close"], stage.Failures.Select(f => f.Message));

        // Opens a fresh window, expects it to be fully visible within the given time and closes it
        // again, so each check starts with a free queue. The text names the case that stalled.
        void Opens(string when)
        {
            var next = windows.Open<PopUp>()!;
            stage.Run(2);
            Assert.True(next.IsOpen && Shown().Contains("PopUp"), when);
            next.Close();
            stage.Run(2);
        }
    }

    [Fact]
    public void Windows_turn_in_the_order_of_requests()
    {
        var windows = stage.Windows;
        // Hiding one whose view is still to come ends at once, upon which the queue goes on.
        windows.Open<LateView>();
        var (second, third) = (windows.Open<PopUp>()!, windows.Open<Full>(executeImmediately: true)!);
        stage.Run(2);
        Assert.Equal((WindowState.Minimize, WindowState.Open), (second.State, third.State));

        // One that loses its place asks for another.
        windows.Open<Leading>();
        windows.Open<Full>();
        // Leading opens a Full from OnCloseView when it is pushed out. That one ends up above the
        // forced window, which is therefore minimized, with a single window in sight.
        var forced = windows.ForceOpen<Full>()!;
        stage.Run(3);
        Assert.Equal((WindowState.Minimize, 1), (forced.State, Shown().Count));
    }

    /// <summary>Whatever is asked for and whenever, in the end the screen shows what the trees hold.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4), InlineData(5), InlineData(6)]
    public void The_screen_follows_all_requests(int seed)
    {
        // The fixed seed repeats the same requests on each run, so a failing case can be followed
        // again.
        var (windows, random, opened) = (stage.Windows, new Random(seed), new List<IWindowController>());
        for (var i = 0; i < 40; i++)
        {
            // About one request in six skips the queue.
            var now = random.Next(6) == 0;
            switch (random.Next(9))
            {
                case 0: opened.Add(windows.Open<PopUp>(executeImmediately: now)!); break;
                case 1: opened.Add(windows.Open<Leading>(executeImmediately: now)!); break;
                case 2: opened.Add(windows.Open<Dialog>(executeImmediately: now)!); break;
                case 3: opened.Add(windows.ForceOpen<Wait>(executeImmediately: now)!); break;
                case 4: opened.Add(windows.DeferredOpen<Leading>(executeImmediately: now)!); break;
                // LateView is not added to opened, so case 8 never closes it; it goes by the
                // manager's waiting time or with its layer.
                case 5: windows.Open<LateView>(executeImmediately: now); break;
                case 6: windows.CloseWindows(random.Next(2) == 0 ? WindowLayer.System : WindowLayer.Dialog); break;
                // Cases 7 and 8 need something to act on. When their condition fails, the round
                // makes no request and only lets time pass.
                case 7 when Views() is { Count: > 0 } views: views[random.Next(views.Count)].Destroy(); break;
                case 8 when opened.Count > 0: windows.Close(opened[random.Next(opened.Count)], now); break;
            }
            // The pause is 0 to 19 sixtieths, so some requests follow each other with no time
            // between and others meet a window halfway.
            stage.Run(random.Next(20) / 60.0);
        }
        // Long enough for the queue to empty and for the late views to be given up.
        stage.Run(30);
        Assert.Equal(((WindowManager)windows).GetLayerGroups().Sum(g => Open(g.Tree.Root)), Shown().Count);
        // One round is not enough, because each Leading opens a Full as it closes, and that has to
        // be closed too.
        for (var i = 0; i < 3; i++)
        {
            windows.CloseWindows(WindowLayer.System);
            windows.CloseWindows(WindowLayer.Default);
            stage.Run(2);
        }
        Assert.Empty(Views());
        Assert.Empty(stage.Failures);

        // Follows the last child of each node for as long as it is active. A root with an active
        // window that has another active one below it gives 2, and a minimized last child ends the
        // count.
        static int Open(WindowTreeNode node) => node.LastChild is { State: WindowTreeNodeState.Active } next ? 1 + Open(next) : 0;
    }

    [Fact]
    public void A_window_ends_with_its_view()
    {
        var windows = stage.Windows;
        windows.Open<Dialog>();
        windows.DeferredOpen<Leading>();
        stage.Run();
        Views()[^1].Destroy();
        stage.Run();
        // Here Full is opened only by Leading.OnCloseView, so finding it open shows that losing
        // the view went through the regular closing.
        Assert.True(windows.IsOpened<Full>());
        windows.CloseWindows(WindowLayer.Default);
        stage.Run(2);
        Assert.Null(windows.GetActiveWindow());
    }

    [Fact]
    public void The_veil_follows_what_the_player_must_answer()
    {
        var windows = stage.Windows;
        windows.Open<Full>();
        stage.Run();
        // A window on the Screen layer gets no veil, as there is nothing to answer above the
        // screen itself.
        Assert.False(Dimmed(WindowLayer.Screen));
        windows.Open<PopUp>();
        windows.Open<Wait>();
        stage.Run(2);
        Assert.True(Dimmed(WindowLayer.System));
        windows.Open<Dialog>();
        stage.Run();
        // The Dialog is asked for later but lies on a lower layer than Wait, so the veil stays
        // with the System layer.
        Assert.True(Dimmed(WindowLayer.System));
        windows.CloseWindows(WindowLayer.System);
        stage.Run();
        Assert.True(Dimmed(WindowLayer.Dialog));
        // Closing a layer takes those above it along: PopUp and Dialog go together with the
        // screen.
        windows.CloseWindows(WindowLayer.Screen);
        stage.Run();
        Assert.Empty(Views());
        Assert.Null(windows.GetActiveWindow());
    }

    /// <summary>
    /// Inactive views count too, so a minimized window is still found here and an empty list means
    /// that the views are really gone.
    /// </summary>
    List<Node> Views() => [.. stage.World.Root.All<PlainView>(inactive: true).Select(v => v.Node)];
    /// <summary>
    /// Takes active views only, and of these the ones whose frame is fully opaque, so windows that
    /// are still fading are left out.
    /// </summary>
    List<string> Shown() =>
    [
        .. stage.World.Root.All<PlainView>().Where(v => v.Node.Find("Window/Frame")!.Get<CanvasGroup>()!.Alpha == 1).Select(v => v.Owner)
    ];

    bool Dimmed(string layer)
    {
        var veil = stage.World.Root.FindDeep("BackgroundBlocker")!;
        // The veil must catch presses, be clearly dark and lie on the given layer. A veil on
        // another layer counts as not dimmed.
        return veil.GetInChildren<DimLook>() is { HitTarget: true, Alpha: > .4f } && veil.Get<Canvas>()!.SortingLayer == layer;
    }

    class Model : WindowModel;

    class PlainView : WindowView<Model>
    {
        /// <summary>
        /// The name comes from the layer in the model and not from the controller's class.
        /// </summary>
        public string Owner => Model.Layer!.Name;
        public static Node Build() => Build<PlainView>("Test", 300, 200).Node;
    }

    [WindowLayer(WindowLayer.PopUp)] class PopUp : WindowController<PlainView, Model>;

    [WindowLayer(WindowLayer.Dialog)] class Dialog : WindowController<PlainView, Model>;

    [WindowLayer(WindowLayer.System)] class Wait : WindowController<PlainView, Model>;

    [WindowLayer(WindowLayer.Screen)] class Full : WindowController<PlainView, Model>;

    class NoView : PopUp;

    /// <summary>
    /// Fails at each of its three callbacks; the messages tell the test which ones ran and in what
    /// order.
    /// </summary>
    class Failing : PopUp
    {
        protected override void OnApplyView(PlainView view) => throw new InvalidOperationException("view");
        protected override void OnOpen() => throw new InvalidOperationException("open");
        protected override void OnCloseView(PlainView view) => throw new InvalidOperationException("close");
    }

    /// <summary>Leads on to another window when it goes.</summary>
    class Leading : PopUp
    {
        /// <summary>
        /// Asks for the next window in the middle of closing, so the manager has to accept requests
        /// while it is still busy with this one.
        /// </summary>
        protected override void OnCloseView(PlainView view) => WindowManager.Open<Full>();
    }

    class LateView : PopUp;

    class BadTemplate : PopUp;
}
