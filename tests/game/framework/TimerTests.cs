using Orb.Bingo.ServerTime;
using Orb.Framework.Core;
using Orb.Framework.Core.Timers;
using Orb.Framework.Core.Timers.IntervalTimer;
using Orb.Framework.Login.PlatformClient.Handlers.Sync;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Framework;

public sealed class TimerTests : IDisposable
{
    sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now = new(2026, 1, 2, 3, 4, 5, 700, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
    }

    readonly Clock clock = new();
    readonly List<long> seen = [];

    public TimerTests()
    {
        Epoch.Device = clock;
        Epoch.SetOffset(0);
    }
    public void Dispose()
    {
        Epoch.Device = TimeProvider.System;
        Epoch.SetOffset(0);
    }

    void Pass(int seconds, Action tick)
    {
        for (var i = 0; i < seconds; i++)
        {
            clock.Now += TimeSpan.FromSeconds(1);
            tick();
            tick();
        }
    }

    [Fact]
    public void Reports_each_second_once_and_ends_once()
    {
        var pool = new TimerPool();
        var timer = pool.Get();
        var ends = 0;
        timer.TimeLeftUpdatedEvent += seen.Add;
        timer.StartTimer(Epoch.Current + 2, () => ends++);
        Pass(4, pool.Tick);
        Assert.Equal([1, 0, -1, -2], seen);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Can_be_started_again_from_its_own_callbacks()
    {
        using var log = new LogCapture();
        var pool = new TimerPool();
        var timer = pool.Get();
        var (ends, moved) = (0, false);
        void Again()
        {
            if (++ends < 3) timer.StartTimer(Epoch.Current + 1, Again);
            throw new InvalidOperationException();
        }
        // Moved on in its last moment, it must not end.
        timer.TimeLeftUpdatedEvent += left =>
        {
            if (left == 0 && !moved)
            {
                moved = true;
                timer.StartTimer(Epoch.Current + 1, Again);
            }
        };
        timer.StartTimer(Epoch.Current + 1, () => Assert.Fail("ended"));
        Pass(1, pool.Tick);
        Assert.Equal(0, ends);
        Pass(5, pool.Tick);
        Assert.Equal(3, ends);
        Assert.Equal(3, log.Of(CommonLogType.Exception).Count());
    }

    [Fact]
    public void Timers_can_be_put_back_while_the_pool_ticks()
    {
        var pool = new TimerPool();
        var timers = Enumerable.Range(0, 5).Select(_ => pool.Get()).ToArray();
        var ended = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            var n = i;
            timers[i].StartTimer(Epoch.Current + 1, () =>
            {
                ended.Add(n);
                pool.Put(timers[n]);
                if (n == 3) pool.Put(timers[4]);
            });
        }
        pool.Put(timers[1]);
        pool.Put(timers[1]);
        Pass(3, pool.Tick);
        Assert.Equal([4, 3, 2, 0], ended);
        Assert.Equal(5, pool.Size);
    }

    [Theory]
    [InlineData(3, new long[] { 10, 7, 4, 1 })]
    [InlineData(0, new long[] { 10, 9, 8, 7, 6, 5, 4, 3, 2, 1 })]
    public void Interval_timers_report_at_their_interval(int interval, long[] reports)
    {
        var pool = new IntervalTimerPool<string>();
        var timer = pool.Get();
        var ends = 0;
        timer.Subscribe((name, left) =>
        {
            Assert.Equal("x", name);
            seen.Add(left);
        });
        timer.StartTimer(10, "x", interval, () => ends++);
        if (interval > 0) pool.Tick();
        else seen.Add(10);
        Pass(12, pool.Tick);
        Assert.Equal(reports, seen);
        Assert.Equal(1, ends);
    }

    [Theory]
    [InlineData(90.5, 90)]
    [InlineData(-2.7, -2)]
    public void The_epoch_follows_the_server(double ahead, int offset)
    {
        var time = new ServerTime();
        Assert.Equal(clock.Now, time.Time);
        var device = Epoch.Current;
        time.Sync(clock.Now.AddSeconds(ahead));
        Assert.Equal(device + offset, Epoch.Current);
        clock.Now += TimeSpan.FromSeconds(10);
        Assert.Equal(clock.Now.AddSeconds(ahead), time.Time);
    }

    [Fact]
    public void Each_sign_in_sets_the_clock_unless_the_server_tells_no_time()
    {
        using var server = new FakeServer();
        server.Container.Install<ServerTimeInstaller>();
        server.Container.Bind<LoginOkSyncHandler>();
        server.Container.Start();
        var device = Epoch.Current;
        server.Say(new SLoginOK { currentServerTimeMillis = clock.Now.AddHours(1).ToUnixTimeMilliseconds() });
        Assert.Equal(device + 3600, Epoch.Current);
        server.Say(new SLoginOK());
        Assert.Equal(device + 3600, Epoch.Current);
    }
}
