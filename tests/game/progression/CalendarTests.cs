using Orb.Bingo.AutoOpen;
using Orb.Bingo.Game;
using Orb.Bingo.RetentionCalendar;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.Room;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using Orb.Game.Tests.Net.Http;

namespace Orb.Game.Tests.Progression;

public sealed class CalendarTests : IDisposable
{
    sealed class Watch : TimeProvider
    {
        public DateTimeOffset Now = DateTimeOffset.UnixEpoch.AddYears(50);
        public override DateTimeOffset GetUtcNow() => Now;
    }

    readonly World world = new();
    readonly FakeServer server = new();
    readonly FakeWeb web = FakeWeb.New();
    readonly Watch watch = new();
    readonly List<string> told = [];
    readonly IRetentionCalendarManager calendar;
    RetentionCalendarWindowController? window;

    public CalendarTests()
    {
        Epoch.Device = watch;
        var c = server.Container;
        c.BindInstance((IHttpClient)(object)web);
        c.BindInstance(Fake.Of<IWindowManager>(("Open", _ => window = new RetentionCalendarWindowController())));
        c.BindInstance(Fake.Of<IAccessTokenService>(("RequestAccessToken", _ => Task.FromResult(true))));
        c.BindInstance(Fake.Of<IRestConfig>(("Host", _ => new Uri("https://web/"))));
        c.BindInstance(Fake.Of<ICurrentUserManager>(("Id", _ => (object?)7)));
        c.BindInstance(Fake.Of<IRoomsManager<IBingoRoom>>(("CurrentPort", _ => (object?)9120)));
        c.BindInert<ISessionInfo>();
        c.BindInert<IQuietMoments>();
        c.BindInstance(new WebAuthInfo(20));
        c.BindInstance(new RetentionCalendarConfig());
        c.BindInstance(new RetentionCalendarUserConfig());
        c.Bind<DefaultJsonSerializer>();
        c.Bind<RetentionCalendarProxy>();
        c.Bind<RetentionCalendarManager>();
        c.Start();
        calendar = c.Resolve<IRetentionCalendarManager>();
        c.Resolve<IMessageSubscriber>().Subscribe<SIngameComCallSync>(_ => told.Add("asked"));
        c.Resolve<ISignalSubscriber>().Subscribe<RetentionCalendarShowWoFSignal>(_ => told.Add("wheel"));
        c.Resolve<ISignalSubscriber>().Subscribe<RetentionCalendarStepPassedSignal>(_ => told.Add("passed"));
    }

    public void Dispose()
    {
        Epoch.Device = TimeProvider.System;
        server.Dispose();
        world.Dispose();
    }

    void Fetch(long cooldown, int days = 28)
    {
        var award = new RetentionCalendarStreakAwardRequirements();
        var day = new RetentionCalendarStreak
        {
            ActivityRequirement = new(),
            Awards = new() { ActivityRequirementsNotMet = award }
        };
        web.Answer = new DefaultJsonSerializer().Serialize(new RetentionCalendarResponse
        {
            ClaimCalendar = new()
            {
                CurrentStreak = 3, CurrentCooldownSec = cooldown, CooldownSec = 90,
                Config = new() { Streaks = Enumerable.Range(1, days).ToDictionary(d => d, _ => day) },
            }
        });
        calendar.SendRequest();
    }

    void Allow() => server.Container.Resolve<ISignalSender>().SendEmpty<AllowToShowRetentionCalendarSignal>();

    [Fact]
    public void The_next_day_is_asked_for_once_however_long_the_device_slept()
    {
        var times = new List<string>();
        calendar.NextRewardAvailableInText += (h, m, s) => times.Add($"{h}:{m}:{s}");
        Fetch(cooldown: 3661);
        watch.Now += TimeSpan.FromSeconds(1);
        for (var i = 0; i < 12; i++) world.Step(.1);
        Assert.Equal(["01:01:01", "01:01:00"], times);
        watch.Now += TimeSpan.FromDays(2);
        for (var i = 0; i < 40; i++) world.Step(.1);
        Assert.Equal("00:00:00", times[^1]);
        Assert.Equal(["asked"], told);
    }

    [Fact]
    public void Spins_hold_the_wheel_back_until_the_calendar_has_gone()
    {
        Fetch(cooldown: 0, days: 27);
        Allow();
        Assert.False(calendar.TryToShowCalendar());
        Fetch(cooldown: 0);
        Assert.True(calendar.TryToShowCalendar());

        web.Answer = null;
        calendar.ClaimReward(4);
        Assert.True(calendar.AllowToShowWheelOfFortune());
        web.Answer = """{"success":true,"award":{"type":3,"settings":{"wheelID":5}}}""";
        calendar.ClaimReward(4);
        Assert.Equal(("Post", "https://web/users/7/claim-calendar", "9120"),
            (web.Requests[^1].Method, web.Requests[^1].Uri, web.Requests[^1].Headers["Orb-Context-Port"]));
        Assert.False(calendar.AllowToShowWheelOfFortune());
        ((IWindowManipulation)window!).Close();
        Assert.True(calendar.AllowToShowWheelOfFortune());
        Assert.Equal(["passed", "wheel"], told);
    }

    [Fact]
    public void The_next_player_inherits_nothing()
    {
        Fetch(cooldown: 5);
        Allow();
        Assert.True(calendar.TryToShowCalendar());
        web.Answer = """{"success":true,"award":{"type":3,"settings":{"wheelID":5}}}""";
        calendar.ClaimReward(4);
        calendar.Clear();
        Assert.True(calendar.AllowToShowWheelOfFortune());
        watch.Now += TimeSpan.FromDays(1);
        for (var i = 0; i < 30; i++) world.Step(.1);
        Fetch(cooldown: 0);
        Assert.False(calendar.TryToShowCalendar());
        Assert.Empty(told);
    }
}
