using com.orbalt.common.nio.cmd.data;
using Orb.Common.GlobalEvent;
using Orb.Common.Missions;
using Orb.Framework.Core.Timers;
using Orb.Game.Tests.Net;
using MissionData = com.orbalt.common.nio.cmd.SMissions.MissionData;

namespace Orb.Game.Tests.Progression;

/// <summary>Trees of missions as the server tells them.</summary>
public sealed class MissionTreeTests : IDisposable
{
    const int Road = 4, Clan = 5, Reached = 3, Over = 5;
    const long Log = 1_000_000_000;

    readonly World world = new();
    readonly FakeServer server = new();
    readonly List<long[]> changes = [];

    public MissionTreeTests()
    {
        var c = server.Container;
        c.Bind<GlobalEventConfig>();
        c.Install<MissionsInstaller>();
        foreach (var handler in typeof(MissionController).Assembly.GetTypes().Where(t
            => t is { IsAbstract: false, Namespace: "Orb.Common.Missions" }
            && t.IsAssignableTo(typeof(Orb.Framework.Network.Handlers.IMessageHandler))))
            c.Bind(handler);
        c.Start(world);
        Manager.OnMissionsChanged += set => changes.Add([.. set.Order()]);
    }

    public void Dispose()
    {
        Epoch.Device = TimeProvider.System;
        server.Dispose();
        world.Dispose();
    }

    IMissionsManager Manager => server.Container.Resolve<IMissionsManager>();
    MissionController Event => Manager.GetGlobalEventController()!;

    /// <summary>A main mission 6000 and its submissions 6001, 6002…, the last one first on the road.</summary>
    static SMissions Tree(long log, sbyte status, params (int Status, long Value, long Target)[] submissions) => new()
    {
        groups = [new() { id = Road, type = Road }],
        missions =
        [
            new()
            {
                id = 6000, groupId = Road, rewardId = 7, contributionCoeff = 1,
                submissions = [.. submissions.Select((_, i) => 6001L + i), 6999]
            },
            .. submissions.Select((s, i) => new Mission
            {
                id = 6001 + i, parentMissionId = 6000, targetValue = s.Target, sortWeight = i + 1,
                contributionCoeff = .5
            })
        ],
        missionData =
        [
            new() { missionId = 6000, mainMissionLogId = log, status = status },
            .. submissions.Select((s, i) => new MissionData
            {
                missionId = 6001 + i, mainMissionLogId = log, status = (sbyte)s.Status, value = s.Value,
                remainingTime = 90
            })
        ],
        rewards = [new MissionReward { id = 7 }], rewardData = [],
    };

    static MissionRewardData Waiting(long mission, long log = Log)
        => new() { id = 5, missionId = mission, mainMissionLogId = log };

    [Fact]
    public void The_road_is_counted_from_what_the_server_says()
    {
        var tree = Tree(Log, 1, (1, 20, 300), (Reached, 300, 300), (Over, 300, 300));
        tree.rewardData = [Waiting(6002)];
        server.Say(tree);
        Assert.Equal([[Log]], changes);
        Assert.Equal([6003, 6002, 6001], Event.GetSubmissions().Select(s => s.GetMission().id));
        Assert.Equal((1, 620f, 900L, 1 / 3f),
            (Event.NumberOfCompletedSubmissions, Event.GetTotalTargetValue(), Event.GetAllTargetValue(),
                Event.GetProgress()));
        Assert.Equal([true, false, false], Event.GetSubmissions().Select(s => s.IsRewardClaimed()));
        Assert.Equal((1, 1), (Event.GetLastMission(), Event.GetNumberOfUnclaimedRewards()));
        Event.GetSubmissions()[1].DeleteRewardData();
        Assert.Equal(2, Event.GetLastMission());
    }

    [Fact]
    public void Missions_that_lead_in_a_circle_hold_nobody_up()
    {
        var tree = Tree(Log, 1, (1, 0, 3));
        tree.missions![1].submissions = [6000, 6001];
        tree.missions.AddRange([new() { id = 7000, parentMissionId = 7001 }, new() { id = 7001, parentMissionId = 7000 }]);
        tree.missionData!.Add(new() { missionId = 7000, mainMissionLogId = 5 });
        server.Say(tree);
        Assert.Equal([6001], Event.GetSubmissions().Select(s => s.GetMission().id));
    }

    [Fact]
    public void Updates_reach_missions_and_participants()
    {
        server.Say(Tree(Log, 1, (1, 0, 3)));
        var island = Event.GetSubmissions().Single();
        void Say(params MissionUpdate[] updates) => server.Say(new SMissionUpdate { updates = [.. updates] });

        Say(new() { missionId = 6001, mainMissionLogId = Log, action = 2, value = 2 },
            new() { missionId = 6001, mainMissionLogId = Log, targetType = 2, targetId = 44, action = 2, value = 9 },
            new() { missionId = 8888, mainMissionLogId = Log, action = 2 });
        Assert.Equal([[Log], [Log]], changes);
        Assert.Equal((2 / 3f, false, 4L), (island.GetProgress(), island.IsCompleted, island.GetContribution(44)));
        server.Container.Resolve<GlobalEventConfig>().EnableFloatCalculationsWithRounding = true;
        Assert.Equal(.66f, island.GetProgress());
        Say(new MissionUpdate { missionId = 6001, mainMissionLogId = Log, action = Reached, value = 3 });
        Assert.True(island.IsCompleted);
        server.Say(new SMissionUpdate());
        Assert.Equal(3, changes.Count);
    }

    [Fact]
    public void Time_runs_down_between_two_reports()
    {
        var clock = new Clock();
        Epoch.Device = clock;
        server.Say(Tree(Log, 1, (1, 0, 3)));
        var island = Event.GetSubmissions().Single();
        Assert.Equal([90, 60, 0], new[] { 0, 30, 200 }.Select(seconds =>
        {
            clock.Passed = TimeSpan.FromSeconds(seconds);
            return island.GetRemainingTime();
        }));
    }

    sealed class Clock : TimeProvider
    {
        public TimeSpan Passed;
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch + TimeSpan.FromDays(20_000) + Passed;
    }

    [Fact]
    public void The_furthest_road_counts_and_what_is_over_goes()
    {
        var both = Tree(Log, 1, (1, 0, 3));
        both.missionData!.AddRange(Tree(Log + 1, Reached, (Reached, 3, 3)).missionData!);
        both.rewardData = [Waiting(6000, Log + 1)];
        server.Say(both);
        Assert.True(Event.CanClaimReward());
        Manager.DeleteMission(Event);
        Assert.Equal(Log, Event.GetMainMissionLogId());

        // Without a reward that waits a finished road isn't even shown, and what the server doesn't name any more is
        // over.
        server.Say(Tree(Log + 2, Reached, (Reached, 3, 3)));
        Assert.Null(Manager.GetGlobalEventController());
        server.Say(Tree(Log + 3, 1, (1, 0, 3)));
        Assert.Equal(Log + 3, Event.GetMainMissionLogId());
        ((Orb.Framework.Clearable.IClearable)Manager).Clear();
        Assert.Null(Manager.GetGlobalEventController());
    }

    [Fact]
    public void The_mission_of_a_clan_is_known_by_its_target()
    {
        var tree = Tree(Log, 1, (1, 0, 3));
        tree.groups = [new() { id = Road, type = Clan }];
        tree.missionData![0].targetType = 1;
        server.Say(tree);
        Assert.Null(Manager.GetGlobalEventController());
        Assert.Equal(Log, Manager.GetClanMissionController()!.GetMainMissionLogId());
    }

    [Fact]
    public void Rewards_are_gained_and_claimed()
    {
        var (gained, claimed) = (new List<long>(), new List<(bool, int)>());
        Manager.OnMissionRewardGained += m => gained.Add(m.Reward!.missionId);
        Manager.OnMissionRewardClaimedDetailed += (paid, m) => claimed.Add((paid, m.StatusCode));
        server.Say(Tree(Log, 1, (1, 0, 3)));
        server.Say(new SMissionRewardGained { reward = Waiting(6001) });
        server.Say(new SMissionRewardGained { reward = Waiting(1234, log: 99) });
        server.Say(new SMissionClaimReward { statusCode = 6 });
        server.Say(new SMissionClaimReward());
        Assert.True(Event.GetSubmissions().Single().CanClaimReward());
        Assert.Equal([6001], gained);
        Assert.Equal([(false, 6), (true, 0)], claimed);
    }

    [Fact]
    public void Stocks_are_unknown_until_the_server_tells()
    {
        int[] Left() => [Manager.GetRewardsInStock(1), Manager.GetRewardsInStock(2)];
        Assert.Equal([-1, -1], Left());
        server.Say(new SMissionStockInfo { missions = [1, 2], amountInStock = [50, 0] });
        server.Say(new SMissionStockUpdate { missionId = 1, amountInStock = 49 });
        Assert.Equal([49, 0], Left());
    }
}
