/*
 * Checks how durations are written and how a label shows the time of its timer. The duration tests
 * compare four notations side by side. The label tests join a pooled text object to a timer and to
 * a label that keeps each text written to it, so they see superfluous writes as well as wrong
 * ones.
 */
using Orb.Bingo.Timer;
using Orb.Framework.Core.Timers.IntervalTimer;
using Orb.Framework.UI.Timers;
using Orb.Game.Tests.Framework;

namespace Orb.Game.Tests.Ui;

public sealed class TimerTextTests : IDisposable
{
    /// <summary>With the English texts.</summary>
    readonly SettingsStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The short notation stops at hours once there are days, and the full one adds minutes: 93720
    /// = 86400 + 2 * 3600 + 2 * 60 gives "1d 2h" and "1d 2h 2m". Units of zero are left out after
    /// days, as in 86520. The shortest form has no unit names below a day, so 60 and 3600 both read
    /// "1:00".
    /// </summary>
    [Theory]
    [InlineData(45, "45s", "45s", "45", "00:00:00:45")]
    [InlineData(60, "1m", "1m", "1:00", "00:00:01:00")]
    [InlineData(3600, "1h 00m", "1h 00m", "1:00", "00:01:00:00")]
    [InlineData(7500, "2h 05m", "2h 05m", "2:05", "00:02:05:00")]
    [InlineData(86399, "23h 59m", "23h 59m", "23:59", "00:23:59:59")]
    [InlineData(86400, "1d", "1d", "1d", "01:00:00:00")]
    [InlineData(93720, "1d 2h", "1d 2h 2m", "1d", "01:02:02:00")]
    [InlineData(86520, "1d", "1d 2m", "1d", "01:00:02:00")]
    [InlineData(8640005, "100d", "100d", "100d", "100:00:00:05")]
    public void Durations(int seconds, string notated, string inFull, string shortest, string clock) =>
        Assert.Equal((notated, inFull, shortest, clock),
            (seconds.ConvertToNotatedTime(), seconds.ConvertToNotatedTime(true), seconds.ConvertToFormattedTime(),
                seconds.ConvertToFullTime()));

    [Fact]
    public void A_very_long_time_stays_long() => Assert.Equal("100000d", (100_000 * 86_400L).ConvertToNotatedTime());

    sealed class Countdown : ITimer
    {
        public long TimeLeft => 0;
        public event Action<long>? TimeLeftUpdatedEvent;
        /// <summary>
        /// Stands in for the passing of time: listeners get whatever value the test passes.
        /// </summary>
        public void Say(long left) => TimeLeftUpdatedEvent?.Invoke(left);
        public void StartTimer(long finishTimestamp, Action? callback) { }
        public void Tick(long now) { }
        public void Reset() { }
    }

    sealed class Written : Component, IText
    {
        public readonly List<string> All = [];
        /// <summary>
        /// Keeps the history of writes. Reading before the first write throws, as the list is then
        /// empty.
        /// </summary>
        public string Text { get => All[^1]; set => All.Add(value); }
    }

    [Fact]
    public void A_label_follows_its_timer_until_the_text_goes_back()
    {
        var (pool, timer, label) = (new TmpTimerTextPool(), new Countdown(), new Node().Add<Written>());
        var text = pool.Get();
        text.Init(timer, label);
        // Five values give four texts, because the repeated 3725 writes nothing. 90000 is 25 hours
        // and shows as "01:00:00"; -1 shows without its sign.
        foreach (var left in new[] { 3725L, 3725, 90000, 0, -1 }) timer.Say(left);
        text.SetCustomTimerText("Ends in {0}!");
        // Null falls back to the general form, which includes the day: 90000 gives "1.01:00:00".
        // Below a minute only the seconds are written.
        text.SetCustomTimerTemplate(t => t.TotalMinutes < 1 ? "ss" : null);
        timer.Say(90000);
        timer.Say(9);
        pool.Put(text);
        // The text is back in the pool, so 8 reaches no label. The next Init starts without the
        // custom text and template, hence "00:00:09".
        timer.Say(8);
        text = pool.Get();
        text.Init(timer, label);
        timer.Say(9);
        Assert.Equal(["01:02:05", "01:00:00", "00:00:00", "00:00:01", "Ends in 1.01:00:00!", "Ends in 09!", "00:00:09"], label.All);
    }

    [Fact]
    public void An_interval_timer_says_what_it_is_for()
    {
        var (timer, label, text) = (new IntervalTimer<string>(), new Node().Add<Written>(), new TmpIntervalTimerTextPool().Get());
        text.Init(timer, label);
        timer.StartTimer(300, "sale", 1);
        timer.Tick();
        Assert.Equal("00:05:00 :: sale", label.Text);
    }
}
