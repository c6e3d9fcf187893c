using System.Collections;

namespace Orb.Engine.Tests.Frame;

public class RoutineTests
{
    [Fact]
    public void Waits_end_when_they_should()
    {
        using var world = new World();
        var log = new List<string>();
        var open = false;
        IEnumerator Inner()
        {
            log.Add("inner");
            yield return null;
            log.Add("inner end");
        }
        IEnumerator Outer()
        {
            log.Add("first");
            yield return Inner();
            log.Add("resumed");
            yield return Wait.Seconds(.1);
            log.Add("second");
            yield return Wait.Until(() => open);
            log.Add("open");
            yield return Wait.EndOfFrame;
            log.Add("end");
        }
        var routine = world.Routines.Start(Outer());
        Assert.Equal(["first", "inner"], log);
        world.Step(.05);
        Assert.Equal(["first", "inner", "inner end", "resumed"], log);
        world.Step(.05);
        Assert.DoesNotContain("second", log);
        world.Step(.05);
        Assert.Contains("second", log);
        open = true;
        world.Step(.05);
        Assert.Equal("end", log[^1]);
        Assert.False(routine.Running);
    }

    [Fact]
    public void An_ended_one_resumes_its_caller_in_the_same_frame()
    {
        using var world = new World();
        var frame = 0L;
        IEnumerator Short() { yield return Wait.Frames(2); }
        var inner = world.Routines.Start(Short());
        IEnumerator Long()
        {
            yield return inner;
            frame = world.Frame;
        }
        world.Routines.Start(Long());
        world.Step(.01);
        world.Step(.01);
        Assert.Equal(2, frame);
    }

    [Fact]
    public void Several_can_wait_with_one_object()
    {
        using var world = new World();
        var pause = Wait.Seconds(1);
        IEnumerator Pausing() { yield return pause; }
        var first = world.Routines.Start(Pausing());
        world.Step(.6);
        var second = world.Routines.Start(Pausing());
        world.Step(.6);
        Assert.Equal((false, true), (first.Running, second.Running));
    }

    [Fact]
    public void A_routine_that_ended_or_stopped_itself_at_the_start_is_not_running()
    {
        using var world = new World();
        IEnumerator Nothing() { yield break; }
        Assert.False(world.Routines.Start(Nothing()).Running);
        Routine? self = null;
        var after = false;
        IEnumerator Suicidal()
        {
            yield return null;
            self!.Stop();
            yield return null;
            after = true;
        }
        self = world.Routines.Start(Suicidal());
        for (var i = 0; i < 4; i++) world.Step(.01);
        Assert.False(self.Running);
        Assert.False(after);
    }

    sealed class Owner : Component
    {
        public int Disabled;
        protected override void OnDisable() => Disabled++;
    }

    [Fact]
    public void One_that_fails_while_it_ends_stops_neither_its_owner_nor_the_frame()
    {
        var (former, reports) = (World.Report, 0);
        World.Report = (_, _) => reports++;
        using var world = new World();
        IEnumerator Faulty()
        {
            try
            {
                yield return null;
                yield return null;
            }
            finally { throw new InvalidOperationException(); }
        }
        var resumed = 0;
        IEnumerator Caller(Routine of)
        {
            yield return of;
            resumed++;
        }
        var owner = new Node("owner", world.Root).Add<Owner>();
        world.Routines.Start(Caller(owner.StartRoutine(Faulty())));
        owner.Node.Active = false;
        Assert.Equal((1, 1, 1), (owner.Disabled, reports, resumed));
        world.Routines.Start(Caller(world.Routines.Start(Faulty())));
        for (var i = 0; i < 4; i++) world.Step(.01);
        Assert.Equal((2, 2), (reports, resumed));
        World.Report = former;
    }

    [Fact]
    public void A_step_that_hides_its_owner_is_the_last_one()
    {
        using var world = new World();
        var owner = new Node("owner", world.Root).Add<Owner>();
        IEnumerator Leaving()
        {
            owner.Node.Active = false;
            yield return null;
            owner.Node.Name = "back";
        }
        owner.StartRoutine(Leaving());
        for (var i = 0; i < 3; i++) world.Step(.01);
        Assert.Equal("owner", owner.Node.Name);
        // And one that is gone begins nothing.
        IEnumerator Late()
        {
            owner.Node.Name = "late";
            yield return null;
        }
        owner.Node.Destroy();
        Assert.False(owner.StartRoutine(Late()).Running);
        Assert.Equal("owner", owner.Node.Name);
    }

    [Fact]
    public void Awaited_work_resumes_on_the_main_thread()
    {
        using var world = new World();
        var thread = 0;
        async Task Work()
        {
            await Task.Run(() => Thread.Sleep(5));
            thread = Environment.CurrentManagedThreadId;
        }
        world.On(Phase.Update, () =>
        {
            if (world.Frame == 1) _ = Work();
        });
        for (var i = 0; i < 500 && thread == 0; i++)
        {
            world.Step(.01);
            Thread.Sleep(1);
        }
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Work_that_nobody_waits_for_reports_its_failure_but_not_its_end_by_wish(bool cancelled)
    {
        var (former, reports) = (World.Report, new List<Exception>());
        World.Report = (e, _) => reports.Add(e);
        using var world = new World();
        var over = new TaskCompletionSource();
        async Task Work()
        {
            await over.Task;
            throw new InvalidOperationException();
        }
        Work().ReportFailure();
        if (cancelled) over.SetCanceled();
        else over.SetResult();
        Assert.Equal(cancelled ? 0 : 1, reports.Count);
        World.Report = former;
    }
}
