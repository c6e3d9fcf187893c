/*
 * Checks the Animator: its states, what leads from one to the next, callbacks, layers and copies.
 * The constructor builds a view with a child "frame" outside the world. A test declares states on
 * look, which move the frame, and then hangs the view under the root, which starts the animator.
 * From there it steps the world and reads the frame, look.Current and the log that callbacks write
 * to. Current.Time is a share of the state's length, not seconds.
 */
using System.Numerics;

namespace Orb.Engine.Tests.Motion;

public sealed class AnimatorTests : IDisposable
{
    readonly World world = new(100, 100);
    readonly List<string> log = [];
    readonly Node view, frame;
    readonly Animator look;

    public AnimatorTests()
    {
        view = new Node("view");
        frame = new Node("frame", view);
        look = view.Add<Animator>();
    }

    public void Dispose() => world.Dispose();
    /// <summary>
    /// Needs a CanvasGroup on the node. No test adds one by hand; those that read it have declared
    /// a Fade on that node first.
    /// </summary>
    float Alpha(Node of) => MathF.Round(of.Get<CanvasGroup>()!.Alpha, 3);
    /// <summary>
    /// Reading empties the log, so an assertion sees just what was called since the last read.
    /// </summary>
    string Log
    {
        get
        {
            var all = string.Join(", ", log);
            log.Clear();
            return all;
        }
    }

    void Window()
    {
        // Names both states before they are declared. Setting the flag leads to Open, clearing it
        // to Closed.
        look.Flag("Open", on: "Open", off: "Closed");
        look.State("Closed", .2).Fade(frame, 0, Ease.Linear).OnEnter(_ => log.Add("closed"));
        look.State("Open", .4).Fade(frame, 1, Ease.Linear).Scale(frame, Ease.Linear, (0, .5f), (.4, 1)).Call(0, () => log.Add("begins"))
            .Call(.3, () => log.Add("shines")).OnLeave(a => log.Add("leaves at " + Math.Round(a.Current.Time, 3)));
        view.SetParent(world.Root);
    }

    [Fact]
    public void A_flag_opens_and_closes_from_wherever_it_stands()
    {
        Window();
        // No step yet: the first state declared is current, stands at its end and has run its
        // OnEnter.
        Assert.Equal((new StateInfo("Closed", 1, .2), 0, "closed"), (look.Current, Alpha(frame), Log));
        look.Set("Open", true);
        Assert.True(look.Playing);
        // The step that enters a state leaves it at time 0; its .1 seconds are not counted. So the
        // next one brings it to .1 / .4 = .25, and the scale to .5 + .25 * .5 = .625.
        world.Step(.1);
        Assert.Equal((new StateInfo("Open", 0, .4), 0, .5f, "begins"), (look.Current, Alpha(frame), frame.Scale.X, Log));
        world.Step(.1);
        Assert.Equal((.25f, .625f), (Alpha(frame), frame.Scale.X));
        look.Set("Open", false);
        // The first step leaves Open and enters Closed, the second gets halfway through its .2
        // seconds. Fading from .25, that gives .125.
        world.Step(.1);
        world.Step(.1);
        // From a quarter, not from the whole.
        Assert.Equal(("leaves at 0.25, closed", .125f), (Log, Alpha(frame)));
        world.Step(.1);
        Assert.Equal((0, 1, false), (Alpha(frame), look.Current.Time, look.Playing));
        look.Set("Open", true);
        world.Step(.1);
        // One step jumps past both the callback at .3 and the end, and the callback still runs.
        world.Step(1);
        Assert.Equal(("begins, shines", 1, 1), (Log, Alpha(frame), look.Current.Time));
    }

    [Fact]
    public void What_follows_begins_at_the_end_even_after_one_long_frame()
    {
        look.State("Appear", .6).Scale(frame, Ease.OutBack, (0, .2f), (.6, 1)).Then("Breathe");
        look.State("Breathe", 2).Scale(frame, 1.02f).Loop(mirrored: true);
        view.SetParent(world.Root);
        look.Play("Appear", 0);
        world.Step(.1);
        // Jumps over the end of Appear at .6. Breathe must still set out from the final scale of
        // 1; from an earlier value the loop would swing below it.
        world.Step(1);
        for (var i = 0; i < 9; i++)
        {
            world.Step(.5);
            Assert.InRange(frame.Scale.X, 1, 1.02f);
        }
    }

    [Fact]
    public void A_failing_handler_holds_no_state_up()
    {
        var (former, reports) = (World.Report, 0);
        // World.Report is static and outlives this world, so the former one is put back at the
        // end.
        World.Report = (_, _) => reports++;
        Window();
        look.State("Last", .1).Fade(frame, .5f).Call(0, Fail).Call(0, () => log.Add("last")).OnEnter(_ => Fail());
        look.Play("Open");
        look.State("Odd").OnLeave(_ => Fail());
        look.Play("Odd");
        look.Play("Last");
        world.Step(.1);
        world.Step(.1);
        // The three are the OnLeave of Odd, and the OnEnter and first Call of Last. The second
        // Call and the fade still run.
        Assert.Equal((3, .5f), (reports, Alpha(frame)));
        Assert.EndsWith("last", Log);
        World.Report = former;

        static void Fail() => throw new InvalidOperationException();
    }

    [Fact]
    public void Disabled_or_hidden_it_keeps_its_place_and_an_intro_plays_anew()
    {
        // Names a state declared later. It goes before Rest, though Rest is declared first.
        look.Intro("Show");
        look.State("Rest");
        look.State("Show", 1).Turn(frame, 90, Ease.Linear).Then("Rest");
        view.SetParent(world.Root);
        world.Step(.1);
        world.Step(.5);
        look.Enabled = false;
        world.Step(1);
        Assert.Equal((.5, 45), (look.Current.Time, frame.Rotation));
        look.Enabled = true;
        // Goes on from .5 at once: enabling is no new entry, so this step counts in full.
        world.Step(.25);
        Assert.Equal(.75, look.Current.Time);
        world.Step(.5);
        world.Step(.1);
        // What the next state doesn't mention goes back to how it was built.
        Assert.Equal(("Rest", 0), (look.Current.Name, frame.Rotation));
        view.Active = false;
        view.Active = true;
        // Showing the view starts the intro without waiting for a step.
        Assert.Equal("Show", look.Current.Name);
    }

    [Fact]
    public void Plays_from_any_point_and_backwards()
    {
        look.State("Idle");
        look.State("Swipe", 2).Move(frame, new Vector2(100, 0), Ease.Linear).PacedBy("Speed").Call(.5, () => log.Add("half"));
        view.SetParent(world.Root);
        look.Set("Speed", 0);
        // Shows the point at once: .4 of the way to 100 is 40, before any step.
        look.Play("Swipe", .4);
        Assert.Equal(40, frame.AnchoredPosition.X, 3);
        world.Step(.1);
        world.Step(.1);
        Assert.Equal((.4, ""), (look.Current.Time, Log));
        look.Set("Speed", -1);
        // Speed -1 runs .4 seconds back, from .8 to .4 of the 2 seconds. That passes the callback
        // at .5, which runs in this direction too.
        world.Step(.4);
        Assert.Equal((20, "half"), (MathF.Round(frame.AnchoredPosition.X), Log));
        // Would go below 0, but stops there and no longer plays.
        world.Step(1);
        Assert.Equal((0, 0, false), (frame.AnchoredPosition.X, look.Current.Time, look.Playing));
        Assert.False(look.Play("Nowhere"));
    }

    [Fact]
    public void Triggers_numbers_and_conditions_lead_on()
    {
        look.State("Locked").When("unlocked", "Unlock");
        look.State("Unlock", .1).Then("Free").When("count", "Many", 3);
        look.State("Free");
        look.State("Many");
        look.State("Hit", .2, clip: "Card_hit").Then("Free");
        view.SetParent(world.Root);
        string Next()
        {
            world.Step(.05);
            return look.Current.Name;
        }
        look.Trigger("unlocked");
        // The trigger is used up by the change it caused, so its flag reads false.
        Assert.Equal(("Unlock", false), (Next(), look.GetFlag("unlocked")));
        // Reaching 3 leads on to Many before Unlock has run its .1 seconds, which would have led
        // to Free.
        look.Set("count", 3);
        Assert.Equal("Many", Next());
        // No When names this trigger; it leads to the state of the same name, and again from
        // within that state, which then starts over.
        look.Trigger("Hit");
        Assert.Equal("Hit", Next());
        Next();
        Next();
        Assert.Equal(.5, look.Current.Time, 3);
        look.Trigger("Hit");
        Next();
        Assert.Equal(0, look.Current.Time);
        // Lengths are found by clip name, the ending without regard to case. "Hit" is a state and
        // no clip, so it gives 0.
        Assert.Equal((.2, .2, 0), (look.ClipLength("Card_hit"), look.ClipLengthEnding("_HIT"), look.ClipLength("Hit")));
    }

    [Fact]
    public void Layers_lie_over_each_other_by_weight()
    {
        look.State("Base").Scale(frame, 2);
        look.AddLayer("big").State("big").Scale(frame, 4);
        var picture = "a";
        look.AddLayer("other", 1).State("other").To(look.Animate(() => picture, p => picture = p), "b");
        view.SetParent(world.Root);
        // The layer "big" was added without a weight and has no effect yet, while "other" has 1
        // and sets the picture.
        Assert.Equal((2, "b"), (frame.Scale.X, picture));
        look.SetWeight(1, 1);
        look.SetWeight(2, 0);
        // At weight 0 the picture goes back to what it was before the layer.
        Assert.Equal((4, "a", "big"), (frame.Scale.X, picture, look.LayerName(1)));
        // Half of the way from the base's 2 to this layer's 4 is 3.
        look.SetWeight(1, .5f);
        Assert.Equal(3, frame.Scale.X);
    }

    [Fact]
    public void An_endless_state_goes_on_and_a_copy_moves_its_own_nodes()
    {
        look.State("Pulse", 1).Scale(frame, Ease.Linear, (0, 1), (1, 2)).Loop(mirrored: true).Call(.5, () => log.Add("beat"));
        view.SetParent(world.Root);
        world.Step(0);
        world.Step(.75);
        world.Step(.5);
        // Time counts on past 1 in a loop. At 1.25 the mirrored way back is a quarter done, so the
        // scale is 1.75.
        Assert.Equal((1.75f, 1.25, "beat"), (frame.Scale.X, look.Current.Time, Log));
        var copy = view.Clone(world.Root);
        look.Enabled = false;
        world.Step(.5);
        // The copy took over the time: 1.25 + .5 = 1.75, three quarters back, gives 1.25. The
        // disabled one stands still.
        Assert.Equal((1.75f, 1.25f), (frame.Scale.X, copy.Find("frame")!.Scale.X));
    }
}
