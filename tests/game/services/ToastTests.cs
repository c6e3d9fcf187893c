/*
 * Checks how notices queue, stack, move and close on a simulated stage with a pointer. The
 * constructor installs the toast system on its own canvas and binds News to NewsController, which
 * copies the data into the model. Tests then open notices through toasts, advance time with
 * stage.Run and compare Shown, which lists active notices as title, distance from the top and
 * height. Timing matters throughout: notices appear one after another, so an assertion holds for
 * the moment reached by the preceding runs.
 */
using System.Numerics;
using Orb.Bingo.Toast;
using Orb.Common.Client.content;
using Orb.Framework.Core.Signals;
using Orb.Framework.ToastNotifications.ExternalData;
using Orb.Framework.ToastNotifications.QueuePriorityElement;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Ui;
using IToastController = Orb.Framework.ToastNotifications.Toast.IToastController;

namespace Orb.Game.Tests.Services;

public sealed class ToastTests : IDisposable
{
    /// <summary>
    /// A notice whose behaviour each test can set. A lower priority number goes first, so 3
    /// overtakes the default 5 in the queue.
    /// </summary>
    class News(string title, string button = "", Action<IToastController>? click = null, int priority = 5)
        : ToastOpenData(click, new Priority(priority))
    {
        public string Title => title;
        public string Button => button;
        public string Text { get; init; } = "";
        public Task<Sprite?>? Picture { get; init; }
        /// <summary>
        /// Can be changed after the notice has been queued, which lets a test make it outdated
        /// while it waits.
        /// </summary>
        public bool Over { get; set; }
        public override bool IsOver => Over;
        /// <summary>
        /// The title alone decides; two notices with different texts, pictures or priorities still
        /// count as the same.
        /// </summary>
        public override bool Repeats(IToastOpenData other) => other is News news && news.Title == Title;
    }

    class Priority(int value) : IToastPriority
    {
        public int Value => value;
    }

    class NewsView : ToastView<ToastModel<News>, News>;

    class NewsController : ToastController<NewsView, ToastModel<News>, News>
    {
        /// <summary>
        /// Copies the data into the model and then hands over to the base class. The green button
        /// is enabled by a non-empty caption, which makes a notice taller: 122 instead of 72.
        /// </summary>
        protected override void OnApplyView(NewsView view)
        {
            var data = Model.OpenData;
            (Model.TitleText.Value, Model.GreenButtonText.Value, Model.GreenButtonEnabled.Value) =
                (data.Title, data.Button, data.Button != "");
            Model.DescriptionText.Value = data.Text;
            // The task itself is passed on rather than its result, so a picture may arrive after
            // the notice has opened.
            if (data.Picture != null) ShowIcon(view, data.Picture);
            base.OnApplyView(view);
        }

        /// <summary>
        /// Closes without touching the click callback, which is why pressing the button doesn't
        /// count as a tap in the tests.
        /// </summary>
        protected override void ButtonGreenClick() => Close();
    }

    readonly WindowStage stage;
    readonly IToastManager toasts;
    /// <summary>
    /// Holds the Column node inside the toast canvas, not the canvas root; its children are the
    /// notices themselves.
    /// </summary>
    readonly Node canvas;

    public ToastTests()
    {
        // Assigned inside the callback and read after the stage is built, so the constructor
        // relies on the callback having run by then.
        Node? made = null;
        stage = new(c =>
        {
            made = new Node("Toasts", World.Current.Root);
            made.Add<CanvasRoot>().Depth = 20;
            c.Bind<Orb.Framework.Network.Messages.LogFormatter.LogFormatterResolver>();
            c.Bind<SignalManager>();
            c.Install<ToastInstaller>();
            c.BindToast<NewsController, NewsView, News>();
        });
        toasts = stage.Container.Resolve<IToastManager>();
        // Column isn't created here, so it is looked up after the installer has run and the
        // manager has been resolved.
        canvas = made!.Find("Column")!;
    }

    public void Dispose() => stage.Dispose();

    /// <summary>From top to bottom, each with its distance from the top and its height.</summary>
    string Shown => string.Join(", ",
        canvas.Children.Where(n => n.Active).OrderByDescending(n => n.AnchoredPosition.Y).Select(n
            => $"{n.Get<ToastViewElements>()!.Title.Text} {-n.AnchoredPosition.Y:0}+{n.Size.Y:0}"));

    [Fact]
    public void The_newest_notice_pushes_the_others_down()
    {
        foreach (var name in "abcd") toasts.OpenToast(new News(name.ToString()));
        stage.Run(.3);
        // After 0.3 seconds just the first notice exists, although four were opened together.
        Assert.Equal("a", canvas.Children.Single().Get<ToastViewElements>()!.Title.Text);
        stage.Run(1.5);
        // Three fit at a time. The newest sits at 80 and each older one begins where the one above
        // ends: 80+72=152, 152+72=224. The fourth, d, waits for a place.
        Assert.Equal("c 80+72, b 152+72, a 224+72", Shown);
        stage.Run(4);
        Assert.StartsWith("d 80+72", Shown);
        stage.Run(6);
        Assert.Equal("", Shown);
        // An empty Shown could also mean inactive nodes, so this checks that the closed ones have
        // been removed.
        Assert.Empty(canvas.Children);
    }

    [Fact]
    public void The_button_that_closes_a_window_stays_free()
    {
        // With a lifetime of 0 the notices are still up four seconds later, which the final
        // comparison of positions needs.
        foreach (var name in "ab") toasts.OpenToast(new News(name.ToString()) { Lifetime = 0 });
        stage.Run(2);
        var notice = canvas.Children[0];
        var before = notice.WorldBounds;
        var close = new Node("Close", canvas.Parent).Dock(1, 1, -100, -150, 40, 40).Add<KeptFree>().Node;
        stage.Run(1);
        // World Y grows upwards, so a notice lies below the button when its top edge is under the
        // button's bottom edge.
        Assert.All(canvas.Children, n => Assert.True(n.WorldBounds.Max.Y < close.WorldBounds.Min.Y));
        close.Active = false;
        stage.Run(1);
        // Once the button is inactive, the notice must return to exactly where it was, not merely
        // near it.
        Assert.Equal(before, notice.WorldBounds);
    }

    [Fact]
    public void A_picture_that_comes_late_leaves_every_notice_in_its_place()
    {
        var picture = new TaskCompletionSource<Sprite?>();
        // One line without a picture beside it, and two with one.
        foreach (var name in "ab")
            toasts.OpenToast(new News(name.ToString()) { Text = "You have found a piece of a collection", Picture = picture.Task });
        stage.Run(2);
        var before = Shown;
        picture.SetResult(new("shell", 44, 44, _ => { }));
        stage.Run(1);
        // The height is 94 before and after the picture arrives, so its space was reserved while
        // the task was still pending.
        Assert.Equal("b 80+94, a 174+94", Shown);
        Assert.Equal(Shown, before);
    }

    [Fact]
    public void Urgent_ones_come_first_and_the_rest_in_their_order()
    {
        foreach (var (name, priority) in new[] { ("a", 5), ("b", 5), ("c", 3), ("d", 3) })
            toasts.OpenToast(new News(name, priority: priority) { Lifetime = 0 });
        stage.Run(3);
        // Read from the bottom up, this is the order of appearance: a was first in line, then c
        // and d with priority 3 overtook b, which waits as the fourth.
        Assert.Equal("d 80+72, c 152+72, a 224+72", Shown);
    }

    [Fact]
    public void Nobody_reads_the_same_twice_at_a_time()
    {
        foreach (var name in "abab") toasts.OpenToast(new News(name.ToString()));
        stage.Run(2);
        // This a repeats one already on display, whereas the second pair in "abab" repeats notices
        // opened in the same loop. Neither may add a row.
        toasts.OpenToast(new News("a"));
        stage.Run(1);
        Assert.Equal("b 80+72, a 152+72", Shown);
        stage.Run(6);
        // Once the first a has gone, the same title is news again and must be shown.
        toasts.OpenToast(new News("a"));
        stage.Run(1);
        Assert.Equal("a 80+72", Shown);
    }

    [Fact]
    public void What_is_over_before_its_turn_is_not_told()
    {
        var news = "abcde".Select(name => new News(name.ToString())).ToArray();
        foreach (var one in news) toasts.OpenToast(one);
        stage.Run(1.8);
        // Three notices are on display by now and d is still queued, so it has to be skipped when
        // a place becomes free, and e takes it.
        news[3].Over = true;
        stage.Run(4);
        Assert.StartsWith("e 80+72", Shown);
        Assert.DoesNotContain("d", Shown);
    }

    [Fact]
    public void Three_that_close_together_make_room_for_the_next()
    {
        // With this lifetime all three are still up after nine seconds, so disabling the toasters
        // closes them together.
        foreach (var name in "abc") toasts.OpenToast(new News(name.ToString()) { Lifetime = -3 });
        stage.Run(9);
        Assert.Equal("c 80+72, b 152+72, a 224+72", Shown);
        toasts.DisableToasters();
        toasts.OpenToast(new News("d"));
        // Notices opened while the toasters are disabled are kept, and both appear after
        // EnableToasters.
        toasts.OpenToast(new News("e"));
        stage.Run(1);
        Assert.Equal("", Shown);
        toasts.EnableToasters();
        stage.Run(3.5);
        Assert.Equal("e 80+72, d 152+72", Shown);

        toasts.Clear();
        // After Clear, without a call to EnableToasters, a new notice stays unseen.
        toasts.OpenToast(new News("f"));
        stage.Run(2);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void On_a_new_screen_a_notice_lets_the_host_explain_first()
    {
        stage.Container.Resolve<ISignalSender>().SendEmpty<ScreenChangeSignal>();
        toasts.OpenToast(new News("a"));
        stage.Run(1);
        // Disabled while a is held back by the screen change; the notice must survive that and
        // appear once the toasters are enabled again.
        toasts.DisableToasters();
        stage.Run(3);
        Assert.Equal("", Shown);
        toasts.EnableToasters();
        stage.Run(3);
        Assert.Equal("a 80+72", Shown);
    }

    [Fact]
    public void A_tap_closes_and_a_short_push_does_not()
    {
        var taps = 0;
        toasts.OpenToast(new News("a", click: _ => taps++) { Lifetime = 0 });
        stage.Run(1);
        var toast = canvas.Children.Single();
        Push(-100);
        // A push of 100 to the left or 150 to the right falls short and the notice returns to its
        // place; 250 is enough to dismiss it. None of the three may count as a tap.
        Push(150);
        Assert.Equal((0, "a 80+72"), (taps, Shown));
        Push(250);
        Assert.Equal((0, ""), (taps, Shown));

        toasts.OpenToast(new News("b", click: _ => taps++) { Lifetime = 0 });
        stage.Run(1);
        // A tap on the notice runs the callback and closes it. It also leaves the pointer where
        // the next notice will appear.
        stage.Click(canvas.Children.Single().WorldBounds.Center);
        Assert.Equal((1, ""), (taps, Shown));

        toasts.OpenToast(new News("c", "Join", _ => taps++) { Lifetime = 0 });
        stage.Run(.8);
        // The pointer has been moved there just now: the player is about to press something.
        Assert.Equal("", Shown);
        stage.Run(1);
        Assert.Equal("c 80+122", Shown);
        // The count stays at 1: the button closes the notice without running its callback.
        stage.Click(canvas.Children.Single().Get<ToastViewElements>()!.GreenButton.Node);
        Assert.Equal((1, ""), (taps, Shown));

        // Drags the first notice sideways in ten steps of a tenth of the distance, 25 each for
        // 250, over 0.2 seconds. The last run gives it time to slide back or disappear before the
        // test looks.
        void Push(float distance)
        {
            var at = toast.WorldBounds.Center;
            stage.World.Input.Move(at);
            stage.World.Input.Down();
            stage.Run(.05);
            for (var i = 1; i <= 10; i++)
            {
                stage.World.Input.Move(at + new Vector2(distance * i / 10, 0));
                stage.Run(.02);
            }
            stage.World.Input.Up();
            stage.Run(.7);
        }
    }

    [Fact]
    public void What_waits_for_a_busy_pointer_is_dropped_when_the_player_signs_out()
    {
        // Puts the pointer where notices appear, 100 from the right edge and 200 below the top, so
        // the next one has to wait.
        stage.World.Input.Move(canvas.ToWorld(new(canvas.Rect.Right - 100, canvas.Rect.Top - 200)));
        stage.Run(.1);
        toasts.OpenToast(new News("a"));
        Assert.Equal("", Shown);
        toasts.Clear();
        // Enabled again so that the emptiness below shows that the notice was dropped, not that
        // the toasters were off.
        toasts.EnableToasters();
        stage.Run(3);
        Assert.Equal("", Shown);
    }

    [Fact]
    public void A_kind_that_is_missing_or_fails_keeps_nobody_waiting()
    {
        toasts.OpenToast(new Unknown());
        // The first notice has no bound controller and this one has a null title; a must still get
        // its turn within a second.
        toasts.OpenToast(new News(null!));
        toasts.OpenToast(new News("a"));
        stage.Run(1);
        Assert.Contains("a 80+72", Shown);
    }

    class Unknown : ToastOpenData;
}
