/*
 * Checks tweens, eases, curves and sequences by moving time on by hand. Tween.To and Sequence are
 * given no world, yet the Tweens of the one made in the field initializer run them. To and Named
 * make linear tweens of the shared field x, so a value can be worked out from the time alone.
 * Named also writes starts and ends to the log, which shows the order of calls.
 */
using System.Numerics;
using SkiaSharp;

namespace Orb.Engine.Tests.Motion;

public sealed class TweenTests : IDisposable
{
    readonly World world = new(100, 100);
    readonly List<string> log = [];
    double x;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Each number is a tick of its own, so Tick(1.5, 1) is two frames. Both of the runner's times
    /// get the same value; the test that tells them apart uses world.Step.
    /// </summary>
    void Tick(params double[] steps)
    {
        foreach (var s in steps) world.Tweens.Tick(s, s);
    }
    /// <summary>
    /// Reads and writes the field itself, so two of these running at once would both write x.
    /// </summary>
    Tween<double> To(double end, double seconds) => Tween.To(() => x, v => x = v, end, seconds).Ease(Ease.Linear);
    Tween<double> Named(string name, double seconds)
        => To(1, seconds).OnStart(() => log.Add(name + " starts")).OnComplete(() => log.Add(name + " ends"));
    /// <summary>
    /// Reading empties the log, so the next read shows just what came after.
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

    [Fact]
    public void Every_kind_of_value_ends_exactly_where_it_should()
    {
        var (f, i, l, v, c) = (.1f, 7, 0L, Vector2.Zero, SKColors.Black);
        Tween.To(() => f, n => f = n, 16777217.7f, 1).Ease(Ease.InOutElastic);
        Tween.To(() => i, n => i = n, -3, 1);
        // This is 2 to the power of 53 plus 1, which a double cannot hold. A last value worked out
        // in doubles would be off by one, so the end itself has to be set.
        Tween.To(() => l, n => l = n, 9007199254740993, 1).Ease(Ease.Linear);
        Tween.To(() => v, n => v = n, new Vector2(3, 4), 1);
        Tween.To(() => c, n => c = n, new SKColor(200, 100, 50, 0), 1).Ease(Ease.Linear);
        Tick(.5);
        // Halfway, alpha goes from 255 to 127.5 and is rounded to 128.
        Assert.Equal((4503599627370496, new SKColor(100, 50, 25, 128)), (l, c));
        Tick(.5);
        Assert.Equal((16777217.7f, -3, 9007199254740993, new Vector2(3, 4), new SKColor(200, 100, 50, 0)), (f, i, l, v, c));
    }

    [Fact]
    public void Every_ease_joins_its_ends_and_mirrors_its_family()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
            // A ten-thousandth away from either end the value must still be near it, so an ease
            // that jumps at its ends fails.
            Assert.True(Math.Abs(ease.At(1e-4)) < .02 && Math.Abs(1 - ease.At(1 - 1e-4)) < .02, ease.ToString());
        }
        Assert.Equal(1 - Ease.InBounce.At(.3), Ease.OutBounce.At(.7), 9);
        Assert.True(Ease.OutBack.At(.6) > 1);
        // An empty curve gives 0, keys may come in any order, and outside its keys a curve keeps
        // the value of the nearest one.
        Assert.Equal((0, .5, 3, 3),
            (new Curve().At(.5), Curve.Straight((1, 1), (0, 0)).At(.5), new Curve((0, 0), (1, 3)).At(9), new Curve((0, 3)).At(-1)));
    }

    [Fact]
    public void Starts_after_its_delay_from_the_value_of_that_moment()
    {
        var tween = Named("a", 1).Delay(.5);
        Tick(.4);
        x = -1;
        // Remaining includes the delay: .5 + 1 - .4 = 1.1.
        Assert.Equal(("", 1.1), (Log, Math.Round(tween.Remaining, 6)));
        Tick(.6);
        // One second in, half of it was delay. Starting from the -1 set meanwhile, halfway to 1 is
        // 0. Elapsed leaves the delay out.
        Assert.Equal(("a starts", 0, .5), (Log, Math.Round(x, 6), Math.Round(tween.Elapsed, 6)));
        Tick(.6);
        Assert.Equal(("a ends", 1, false, 0), (Log, x, tween.Alive, tween.Remaining));
    }

    [Fact]
    public void From_mode_jumps_away_and_comes_back()
    {
        x = 5;
        To(1, 1).From().Delay(1);
        // The jump to the far value does not wait for the delay; just the way back to 5 does.
        Assert.Equal(1, x);
        Tick(1.5);
        Assert.Equal(3, x);
        Tick(.5);
        Assert.Equal(5, x);
    }

    [Theory]
    [InlineData(false, .5, .5), InlineData(false, 1.25, .25), InlineData(false, 3, 1), InlineData(true, 1.25, .75), InlineData(true, 2, 0),
     InlineData(true, 3, 1)]
    public void Repeats(bool mirrored, double time, double expected)
    {
        // PingPong counts single ways: three are there, back and there again, so it ends at 1 and
        // stands at 0 after two.
        var tween = mirrored ? To(1, 1).PingPong(3) : To(1, 1).Loop(3);
        Tick(time);
        Assert.Equal((expected, time < 3), (x, tween.Alive));
    }

    [Fact]
    public void Killing_is_silent_and_completing_calls_at_once()
    {
        var node = new Node("n", world.Root);
        Named("id", 1).Id(7);
        Named("tag", 1).Tag("t");
        node.MoveXTo(10, 1).OnComplete(() => log.Add("node"));
        Named("endless", 1).Loop();
        Tick(.1);
        // Drops the "starts" entries, so that what follows shows just what killing and completing
        // call.
        log.Clear();
        // Kill returns how many it found, by id, tag or node. With complete it sets the end value
        // and runs OnComplete before it returns, without a tick.
        Assert.Equal((1, 1, 0, 1),
            (Tween.Kill(7), Tween.Kill("t", complete: true), Tween.Kill("nobody"), Tween.Kill(node, complete: true)));
        Assert.Equal(("tag ends, node", 10), (Log, node.AnchoredPosition.X));
        Tick(5);
        Assert.Equal(("", 1), (Log, world.Tweens.Count));
    }

    [Fact]
    public void Can_be_killed_and_completed_by_what_it_calls()
    {
        Tween? killed = null, completed = null;
        // The setter kills its own tween in the middle of a tick; neither OnStep nor OnComplete
        // may follow.
        killed = Tween.To(() => 0f, _ => killed!.Kill(), 1, 1).OnStep(() => log.Add("killed steps"))
            .OnComplete(() => log.Add("killed ends"));
        // Complete is called from within the tween's own step, and "ends" must still come just
        // once.
        completed = Tween.To(() => 0f, _ => { }, 1, 1).OnStep(() => completed!.Complete()).OnComplete(() => log.Add("ends"));
        Tick(.1);
        Tick(.1);
        Assert.Equal(("ends", 0), (Log, world.Tweens.Count));
    }

    [Fact]
    public void Ends_with_its_node_and_survives_a_failing_neighbour()
    {
        var report = World.Report;
        World.Report = (e, _) => log.Add(e.Message);
        try
        {
            var node = new Node("n", world.Root);
            var turn = node.TurnTo(720, 1).OnStep(() => log.Add("turned"));
            Tween.Call(0, () => throw new InvalidOperationException("broken"));
            Named("b", 0);
            // The part that throws is reported, and the sequence goes on through the .05 seconds
            // to its own end.
            var whole = new Sequence().Call(() => throw new InvalidOperationException("part")).Append(Tween.Call(.05))
                .OnComplete(() => log.Add("whole"));
            // Destroyed before the first tick, so "turned" is not logged.
            node.Destroy();
            Tick(.1);
            Assert.Equal(("broken, b starts, b ends, part, whole", false, false), (Log, turn.Alive, whole.Alive));
        }
        finally { World.Report = report; }
    }

    [Fact]
    public void Scaled_and_real_time_differ()
    {
        var real = 0f;
        To(1, 1);
        Tween.To(() => real, v => real = v, 1, 1).Ease(Ease.Linear).RealTime();
        // world.Step applies the scale: scaled time stands still while real time goes on by .5.
        world.TimeScale = 0;
        world.Step(.5);
        Assert.Equal((0, .5f), (x, real));
    }

    [Fact]
    public void A_sequence_keeps_the_order_of_its_parts()
    {
        // a runs from 0 to 1 with b beside it, then comes a wait until 2, the call, and c until 3.
        // Insert puts d at .75 without making the whole longer.
        var sequence = new Sequence().Append(Named("a", 1)).Join(Named("b", .5)).Wait(1).Call(() => log.Add("call")).Append(Named("c", 1))
            .Insert(.75, Named("d", .1)).OnComplete(() => log.Add("all"));
        Assert.Equal(3, sequence.Duration);
        Tick(.5);
        Assert.Equal("a starts, b starts, b ends", Log);
        sequence.Paused = true;
        Tick(5);
        sequence.Paused = false;
        Tick(1);
        // Within one tick the log goes part by part, not by the clock: the end of a at 1 stands
        // before the start of d at .75.
        Assert.Equal("a ends, d starts, d ends", Log);
        sequence.Complete();
        Assert.Equal(("call, c starts, c ends, all", false), (Log, sequence.Alive));
    }

    [Fact]
    public void A_sequence_repeats_with_its_callbacks_and_runs_back()
    {
        // The second argument puts the call at .5 instead of at the end, so it runs once in each
        // round.
        new Sequence().Append(To(10, 1)).Append(To(20, 1)).Call(() => log.Add("end"), .5).Loop(2).Id("loop");
        Tick(1.5);
        Assert.Equal((15, "end"), (x, Log));
        Tick(1);
        // Time 2.5 is .5 into the second round, which starts from 0 again and not from 20.
        Assert.Equal((5, "end"), (x, Log));
        // Otherwise the looping sequence and the next one would both write x.
        Tween.Kill("loop");
        x = 0;
        new Sequence().Append(To(10, 1)).Append(To(20, 1)).PingPong(2);
        Tick(1.5, 1);
        // Time 2.5 is .5 into the way back from 2, so x is as it was at 1.5.
        Assert.Equal(15, x);
        Tick(1);
        Assert.Equal(5, x);
        Tick(.5);
        Assert.Equal((0, 0), (x, world.Tweens.Count));
    }

    [Fact]
    public void A_running_frame_allocates_nothing()
    {
        var node = new Node("n", world.Root);
        node.ScaleTo(1.06f, .6).Ease(Ease.InOutSine).PingPong();
        new Sequence().Append(node.TurnTo(360, 1)).Append(node.MoveXTo(5, 1)).Loop();
        // Runs 4.8 seconds first, so that what is allocated once, at the start or in the first
        // rounds, does not count.
        for (var i = 0; i < 300; i++) Tick(.016);
        var before = GC.GetAllocatedBytesForCurrentThread();
        // Calls the runner directly, because the params array of the Tick helper would itself
        // allocate. The 4.8 seconds take in several turns of both loops.
        for (var i = 0; i < 300; i++) world.Tweens.Tick(.016, .016);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
