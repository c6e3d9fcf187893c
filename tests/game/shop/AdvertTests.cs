/*
 * Checks when adverts are shown, when a rewarded video is requested again and how an advert delays
 * entry to a room. The tests answer for the network and the operator by sending signals through
 * the server's container, and Hear records the signals that come back. Two kinds of time are
 * involved: the clock behind Epoch.Device, which the test moves by hand, and World.Step, which
 * advances the running world.
 */
using Orb.Bingo.Interstitials;
using Orb.Bingo.Room;
using Orb.Common.Room;
using Orb.Framework.Advertising;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.Core.Timers.IntervalTimer;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.RemoteConfig.Core;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Shop;

/// <summary>Adverts, with a network and an operator that are the test.</summary>
public sealed class AdvertTests : IDisposable
{
    readonly World world = new();
    readonly FakeServer server = new();
    readonly OfferStage.Clock clock = new();

    public AdvertTests()
    {
        // Static state, so Dispose has to put the system clock back or later tests would run on
        // this one.
        Epoch.Device = clock;
        Orb.Framework.FeaturesConfig.ResetAllFeaturesState(true);
    }

    public void Dispose()
    {
        server.Dispose();
        world.Dispose();
        Epoch.Device = TimeProvider.System;
    }

    ISignalSender Signals => server.Container.Resolve<ISignalSender>();
    void Hear<T>(Orb.Framework.Core.Signals.SignalHandler<T> handler) where T : Orb.Framework.Core.Signals.Domain.ISignal
        => server.Container.Resolve<ISignalSubscriber>().Subscribe(handler);

    /// <summary>
    /// The offset is the number of moments passed over first and the step is the distance between
    /// adverts: 2 and 3 give the third and the sixth. A step of 0 behaves like 1 and -2 like 2. A
    /// stake of 1000 matches no hook, so nothing is shown.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 25, "++++++")]
    [InlineData(2, 3, 25, "--+--+")]
    [InlineData(1, 0, 25, "-+++++")]
    [InlineData(0, -2, 25, "+-+-+-")]
    [InlineData(0, 1, 1000, "------")]
    public void The_rules_choose_among_the_moments(int offset, int step, int stake, string shown)
    {
        // Three dollar signs make triple braces the placeholders, leaving the single braces to the
        // JSON. The null hook at the front must be passed over without an error.
        var table =
            $$$"""{"hooks":[null,{"placementID":"END","room_stake":25,"triggers":[{"eventType":"end","offset":{{{offset}}},"step":{{{step}}}}]}]}""";
        var rules = new RemoteConfigRestrictionHandler(
            Fake.Of<IRemoteConfigManager>(("GetValue", _ => new ConfigValue(table, ValueSource.RemoteValue))), Signals);
        Dictionary<string, string> moment = new() { ["STAKE"] = $"{stake}", ["EVENT_TYPE_KEY"] = "end" };
        Assert.Equal(shown, string.Concat(Enumerable.Range(0, 6).Select(_ =>
        {
            // Both questions look ahead without moving the counter and must agree. If either moved
            // it, the pattern of pluses and minuses would shift.
            Assert.Equal(rules.IsAdsShownNextTime(stake, "end"), rules.GetInterstitialPlacementId(moment, affectStepCounter: false) != "");
            return rules.GetInterstitialPlacementId(moment, affectStepCounter: true) == "END" ? '+' : '-';
        })));
    }

    [Fact]
    public void After_a_video_there_is_a_pause_and_then_the_next_one()
    {
        var network = Fake.Of<IAdNetwork>(("IsVideoReady", _ => true));
        var timers = new IntervalTimerPool<string>();
        var manager = new AdvertisingManager(Signals, server.Container.Resolve<ISignalSubscriber>(), timers, network);
        List<string> asked = [];
        Hear<GetRewardInfoRequest>(r => asked.Add(r.RewardedVideoPlacementName + (r.AfterWatchingVideo ? " after" : "")));
        // Returns the requests since the last call and empties the list, so each assertion covers
        // one stage. An empty result proves that nothing was asked, and a double request would
        // show up as two names.
        string Asked()
        {
            var all = string.Join(", ", asked);
            asked.Clear();
            return all;
        }
        void Answer(int cooldown)
        {
            var answer = Signals.GetSignal<GetRewardInfoResponse>();
            (answer.Success, answer.PlacementName, answer.Cooldown, answer.Rewards) =
                (true, "SHOP", cooldown, [new() { rewardValue = 50 }]);
            Signals.Send(answer);
        }

        manager.RegisterPlacementIdList(["SHOP"]);
        // Registering a placement isn't enough; the request goes out once the user is known.
        Assert.Equal("", Asked());
        var player = Signals.GetSignal<UserDataUpdatedSignal>();
        player.UserId = 7;
        Signals.Send(player);
        Assert.Equal("SHOP", Asked());
        manager.Init("7|20");
        Answer(0);
        Assert.True(manager.IsAdAvailable(AdvertisingType.RewardedVideo, "SHOP"));

        void Available(bool yes)
        {
            var signal = Signals.GetSignal<VideoAvailabilityChangedSignal>();
            signal.IsAvailable = yes;
            Signals.Send(signal);
        }
        Available(true);
        // Discards whatever the availability signal caused, so the next check sees the closing of
        // the video alone.
        Asked();
        Signals.SendEmpty<RewardedVideoAdClosedSignal>();
        Assert.Equal("SHOP after", Asked());
        Available(true); // the pause has begun already
        Assert.Equal("", Asked());
        Answer(30);
        Assert.False(manager.IsAdAvailable(AdvertisingType.RewardedVideo, "SHOP"));
        // One second more than the cooldown of 30. Moving the clock does nothing by itself; the
        // Tick below makes the timers notice it.
        clock.Now += TimeSpan.FromSeconds(31);
        timers.Tick();
        Assert.Equal("SHOP", Asked());

        Signals.SendEmpty<GetRewardInfoResponse>(); // the answer was lost
        // With no usable answer, the manager must ask again on its own within a minute, and
        // exactly once.
        for (var second = 0; second < 60; second++) world.Step(1);
        Assert.Equal("SHOP", Asked());
    }

    [Theory]
    [InlineData("declined", "at once")]
    [InlineData("fails at once", "at once")]
    [InlineData("closed", "after the advert")]
    [InlineData("fails later", "after the advert")]
    [InlineData("never opens", "after the advert")]
    public void An_advert_before_a_room_lets_everybody_in(string what, string expected)
    {
        var manager = Fake.Of<IInterstitialsManager>(("TryToShowInterstitial", _ =>
        {
            // The failure arrives while TryToShowInterstitial is still running, before it returns
            // true. The filter must notice it and let the player in directly.
            if (what == "fails at once") Signals.SendEmpty<InterstitialAdShowFailedSignal>();
            return what != "declined";
        }
        ));
        var filter = new InterstitialRoomFilter(manager, Signals, server.Container.Resolve<ISignalSubscriber>());
        var room = Fake.Of<IBingoRoom>();
        List<IRoom?> joined = [];
        // A join without ForceJoin is recorded as null, so it can't pass for the expected room.
        Hear<JoinRoomSignal>(s => joined.Add(s.ForceJoin ? s.Room : null));

        var free = filter.Validate(room, callBackOnFalse: true, needToSwitchRoom: false);
        for (var second = 0; second < 9; second++)
        {
            if (what == "closed" && second == 0) Signals.SendEmpty<InterstitialAdOpenedSignal>();
            if (what == "closed" && second == 8) Signals.SendEmpty<InterstitialAdClosedSignal>();
            if (what == "fails later" && second == 1) Signals.SendEmpty<InterstitialAdShowFailedSignal>();
            world.Step(1);
            // The advert opens at once and stays for eight seconds. In that time the limit that
            // rescues an advert that never opens must not let the player in.
            if (what == "closed" && second < 8) Assert.Empty(joined);
        }
        Assert.Equal(expected, free ? "at once" : "after the advert");
        // Entry granted at once sends no join signal, since the caller goes on by itself.
        // Otherwise there must be exactly one, even if no advert ever opened.
        Assert.Equal(free ? [] : [room], joined);
    }
}
