using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Experience;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Common.Client.nio.ingamecom;
using Orb.Common.Game;
using Orb.Common.Gift;
using Orb.Common.Gift.Hourly;
using Orb.Common.Gift.OutOfCoins;
using Orb.Common.Gift.Welcome;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.WindowSystem;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Shop;

public sealed class GiftTests : IDisposable
{
    sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now = new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
    }

    readonly World world = new();
    readonly FakeServer server = new();
    readonly Clock clock = new();
    readonly ClientStage.WindowNotes windows = ClientStage.WindowNotes.New();
    Flags member = Flags.Normal;

    public GiftTests()
    {
        Epoch.Device = clock;
        var c = server.Container;
        c.BindInstance((IWindowManager)(object)windows);
        c.BindInstance(Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => (object?)member)));
        c.BindInstance(Fake.Of<ICurrentUserExperienceManager>(("GetLevelExperienceData", _ => (object?)new LevelExperienceData(7, 0, 1))));
        c.BindInert<Orb.Common.CurrentUser.ICurrentUserManager>();
        c.BindInstance(new HourlyGiftConfig { EnableClaimGift = true, EnableClaimGiftNormal = true, EnableClaimGiftLevel = "all" });
        c.BindInstance(new GiftProxy(c, Inert.Of<Orb.Common.CurrentUser.ICurrentUserManager>(), c.Resolve<IMessageSubscriber>(),
            c.Resolve<IMessageSyncSender>()));
        c.BindInert<Orb.Bingo.Casino.ICasinoManager>();
        c.BindInert<Orb.Bingo.Tutorial.ClassicGame.ITutorialClassicGameManager>();
        c.Bind<RoundPauses>();
        c.Bind<ClaimGiftHandler>();
        c.Bind<GiftManager>();
        c.Bind<HourlyGiftManager>();
        c.Bind<WelcomeGiftManager>();
        c.Bind<OutOfCoinsGiftManager>();
        c.Start();
    }

    public void Dispose()
    {
        Epoch.Device = TimeProvider.System;
        server.Dispose();
        world.Dispose();
    }

    IGiftManager Gifts => server.Container.Resolve<IGiftManager>();
    IHourlyGiftManager Hourly => server.Container.Resolve<IHourlyGiftManager>();

    void Pass(double seconds)
    {
        for (var i = 0; i < seconds * 4; i++)
        {
            clock.Now = clock.Now.AddSeconds(.25);
            world.Step(.25);
        }
    }

    static Orb.Common.Client.nio.ingamecom.Action Gift(string type, ActionGiftResult result = ActionGiftResult.given, long credits = 5) =>
        new() { type = ActionType.gift, giftType = type, giftResult = result, credits = credits, dialogVersion = 2 };

    [Fact]
    public void The_time_runs_as_the_clock_does_however_many_views_ask_for_it_and_the_gift_is_claimed_once()
    {
        List<string> shown = [];
        var ready = 0;
        Hourly.GiftTimeLeft += (h, m, s) => shown.Add($"{h}:{m}:{s}");
        Hourly.TimedGiftIsReadyToClaim += () => ready++;
        Hourly.SetGiftTimer(3725, HourlyGiftType.Timed);
        Hourly.UpdateTimer();
        Assert.Equal(["--:--:--"], shown); // not before the game has loaded
        server.Container.Resolve<IMessageSyncSender>().Send(new Orb.Bingo.AutoOpen.SLoadedSync());
        Pass(.25);
        clock.Now = clock.Now.AddSeconds(-.25);
        for (var i = 0; i < 5; i++) Hourly.UpdateTimer();
        Assert.Equal("01:02:05", shown[^1]);
        Hourly.CollectTimedGift();
        clock.Now = clock.Now.AddHours(1); // asleep
        Pass(124);
        Assert.Equal(("00:00:01", 0), (shown[^1], ready));
        Assert.Empty(server.Told);
        Pass(10);
        Assert.Equal(("00:00:00", 1), (shown[^1], ready));
        for (var i = 0; i < 3; i++) Hourly.CollectTimedGift();
        Assert.Single(server.Told);
        Pass(11); // no answer came
        Hourly.CollectTimedGift();
        Assert.Equal(2, server.Told.Count(m => m.MessageId == Protocol.C_CLAIM_GIFT));

        member = Flags.Admin | Flags.Normal;
        Assert.False(Hourly.GiftNeedsToBeClaimed);
    }

    [Fact]
    public void A_gift_is_announced_once_though_its_time_begins_anew_in_each_room()
    {
        var notices = 0;
        var toasts = Fake.Of<Orb.Bingo.Toast.IToastManager>(("OpenToast", _ => ++notices));
        using var announcer = new Orb.Common.Gift.Notifications.HourlyGiftToastManager(toasts, Hourly);
        server.Container.Resolve<IMessageSyncSender>().Send(new Orb.Bingo.AutoOpen.SLoadedSync());
        foreach (var (seconds, expected) in new[] { (2, 1), (0, 1), (0, 1), (2, 2) })
        {
            Hourly.SetGiftTimer(seconds, HourlyGiftType.Timed);
            Pass(seconds + 2);
            Assert.Equal(expected, notices);
        }
    }

    [Fact]
    public void Every_gift_has_its_window_once_and_not_in_a_round()
    {
        var signals = server.Container.Resolve<ISignalSender>();
        void State(int id)
        {
            var signal = signals.GetSignal<StateChangeSignal>();
            signal.StateId = id;
            signals.Send(signal);
        }
        State(Protocol.STATE_GAME_YOU_MOVE);
        foreach (var type in new[] { "timed", "welcome", "outOfCoinsGift", "surprise" }) Gifts.ParseIngameComResponse(Gift(type));
        Gifts.ParseIngameComResponse(Gift("surprise", ActionGiftResult.refusedIp));
        Gifts.ParseIngameComResponse(new());
        Gifts.ShowGiftsIfNeeded();
        Gifts.ShowGiftsIfNeeded();
        State(Protocol.STATE_RELOADING);
        Pass(3);
        Assert.Empty(windows.Opened);
        State(Protocol.STATE_GAME_ROUND_END);
        Pass(3);
        Gifts.ShowGiftsIfNeeded();
        Assert.Equal(
        [
            "WindowGiftParameters", "WindowNotGivenGiftParameters", "WindowOutOfCoinsGiftParameters", "WindowTimedGiftParameters",
            "WindowWelcomeGiftParameters"
        ], windows.Opened.Order());
    }

    [Fact]
    public void The_welcome_gift_waits_while_a_game_is_explained_and_comes_once()
    {
        var welcome = server.Container.Resolve<IWelcomeGiftManager>();
        Gifts.ParseIngameComResponse(Gift("welcome", credits: 0));
        Gifts.ShowGiftsIfNeeded();
        Assert.Empty(windows.Opened);
        welcome.CanShowWelcomeGiftDialog = false;
        Gifts.ParseIngameComResponse(Gift("welcome"));
        Gifts.ShowGiftsIfNeeded();
        Assert.Equal((0, 5L), (windows.Opened.Count, welcome.WelcomeGift?.Credits));
        welcome.CanShowWelcomeGiftDialog = true;
        Gifts.ShowGiftsIfNeeded();
        Assert.Equal((1, 1), (windows.Opened.Count, Gifts.OpenedGiftCounter));
        Gifts.ParseIngameComResponse(Gift("welcome"));
        Gifts.ShowGiftsIfNeeded();
        Assert.Equal((1, 1), (windows.Opened.Count, Gifts.OpenedGiftCounter));
    }

    [Fact]
    public void A_refusal_says_why_in_the_words_of_the_server()
    {
        var error = new HourlyGiftError(7);
        error.AddErrorVar("when", "8", true);
        error.AddErrorVar("name", "Anna", false);
        Assert.Equal("Anna, come back tomorrow.",
            WindowHourlyGiftErrorController.Reason(error, id => id == "7" ? "%name%, come back %when%." : "tomorrow"));
        var whole = new HourlyGiftError();
        whole.AddErrorVar("woftimed", "No turns today.", false);
        Assert.Equal("No turns today.", WindowHourlyGiftErrorController.Reason(whole, _ => "?"));
    }
}
