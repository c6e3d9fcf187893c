using com.orbalt.common.nio.cmd.data;
using Orb.Bingo.Missions;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.Missions.Core;
using Orb.Framework.Missions.Daily;
using Orb.Framework.Missions.Teams;
using Orb.Game.Tests.Net;
using MissionData = Orb.Framework.Missions.Core.MissionData;
using MissionGroupData = Orb.Framework.Missions.Core.MissionGroupData;
using Slot = com.orbalt.common.nio.cmd.data.MissionGroupData;

namespace Orb.Game.Tests.Progression;

/// <summary>Missions as the server tells them, from its messages to what the windows show.</summary>
public sealed class MissionTests : IDisposable
{
    const int Daily = 1, Road = 4, Team = 6;

    readonly World world = new();
    readonly FakeServer server = new();
    readonly int now = (int)Epoch.Current;

    public MissionTests()
    {
        var c = server.Container;
        c.Bind<TimerPool>();
        c.Bind<MissionsConfig>();
        c.Bind<TeamMissionsConfig>();
        c.Install<MissionDataConverterInstaller>();
        c.Bind<MissionRewardsFiller>();
        c.Bind<MissionLocalizationKeyProvider>();
        c.Bind<DailyMissionServiceModel>();
        c.Bind<DailyMissionService>();
        c.Bind<TeamProgressMissionServiceModel>();
        c.Bind<TeamProgressMissionService>();
        c.Bind<TeamMissionServiceModel>();
        c.Bind<TeamMissionsService>();
        foreach (var handler in typeof(MissionsSync).Assembly.GetTypes().Where(t
            => t is { IsAbstract: false } && t.IsAssignableTo(typeof(Orb.Framework.Network.Handlers.IMessageHandler))
            && t.Namespace!.StartsWith("Orb.Framework.Missions")))
            c.Bind(handler);
        c.Start(world);
        server.Say(new SLoginOK { userNestedBuckets = [] });
    }

    public void Dispose()
    {
        Epoch.SetOffset(0);
        server.Dispose();
        world.Dispose();
    }

    T Service<T>() => server.Container.Resolve<T>();
    List<IMissionData> Missions => [.. Service<IDailyMissionServiceModel>().MissionGroupDataList.SelectMany(g => g.MissionDataList)];
    IMissionData One(long id) => Missions.Single(m => m.Identifier == id);

    /// <param name="missions">Number, value and target; a mission without a target has nothing to do.</param>
    SMissions Sync(int type, params (long Id, int Value, int Target)[] missions) => new()
    {
        gameId = 20,
        groups = [new() { id = type, type = type, minActiveMissions = 3, maxActiveMissions = 3, maxSkippedMissionsPerPhase = 1 }],
        groupPhaseData = [new() { id = 11, groupId = 99 }, new() { id = 12, groupId = type, startDate = now - 100, endDate = now + 1000 }],
        groupData = [.. missions.Select(m => new Slot { id = m.Id, groupPhaseLogId = 12, missionId = m.Id + 1000 })],
        missions = [.. missions.SelectMany(Templates)], missionData = [.. missions.SelectMany(Instances)],
        rewards = [new MissionReward { id = 1, type = MissionReward.Type.coins }], rewardData = [],
    };

    static IEnumerable<Mission> Templates((long Id, int Value, int Target) m) =>
    [
        new()
        {
            id = m.Id + 1000, description = 7, canBeSkipped = true, rewardId = 1, rewardValue = 50_000,
            submissions = m.Target > 0 ? [m.Id + 2000] : []
        },
        new() { id = m.Id + 2000, targetValue = m.Target, icon = 3 }
    ];

    static IEnumerable<SMissions.MissionData> Instances((long Id, int Value, int Target) m) =>
        new[] { m.Id + 1000, m.Id + 2000 }.Select(id => new SMissions.MissionData
        { missionId = id, mainMissionLogId = m.Id, groupLogId = m.Id, value = m.Value });

    void Update(params (int Action, long Id, long Value)[] updates) =>
        server.Say(new SMissionUpdate
        {
            updates =
            [
                .. updates.Select(u => new MissionUpdate
                    { action = (sbyte)u.Action, mainMissionLogId = u.Id, missionId = u.Id + 1000, value = u.Value })
            ]
        });

    [Fact]
    public void What_can_t_be_read_leaves_the_rest()
    {
        server.Say(Sync(Daily, (1, 2, 5), (2, 0, 0), (3, 5, 5)));
        Assert.Equal([1, 3], Missions.Select(m => m.Identifier));
        Assert.Equal((2, 5, "LB_7", "3", 50_000),
            (One(1).Progress.Value, One(1).Objective, One(1).DescriptionKey, One(1).IconAssetName, One(1).RewardList.Single().Amount));
        Assert.True(One(3).IsCollected.Value);
        server.Say(new SMissions { gameId = 0 });
        Assert.Equal(2, Missions.Count);
    }

    /// <summary>The server tells all of them again after each round.</summary>
    [Theory, InlineData(Daily), InlineData(Road), InlineData(Team)]
    public void Former_missions_are_forgotten(int type)
    {
        var told = new List<WeakReference>();
        Service<IMessageSubscriber>().Subscribe<MissionsSync>(
            m => told.AddRange(m.MissionGroupDataList!.Select(g => new WeakReference(g))));
        for (var i = 0; i < 5; i++)
        {
            server.Say(Sync(type, (1, i, 5)));
            world.Step(.1);
        }
        GC.Collect();
        Assert.Equal(5, told.Count);
        Assert.InRange(told.Count(g => g.IsAlive), 0, 1);
    }

    [Fact]
    public void A_mission_is_completed_once_and_its_reward_taken_when_the_server_says_so()
    {
        var (finished, claimed, refused) = (0, 0, 0);
        Service<ISignalSubscriber>().Subscribe<MissionFinishedSignal>(_ => finished++);
        Service<ISignalSubscriber>().Subscribe<MissionRewardClaimedSignal>(_ => claimed++);
        Service<ISignalSubscriber>()
            .Subscribe<MissionClaimRefusedSignal>(s => refused += s.MissionsGroupType == MissionsGroupType.Daily ? 1 : 0);
        server.Say(Sync(Daily, (1, 2, 5), (2, 0, 5)));
        server.Say(new SMissionRewardGained { reward = new() { id = 8001, missionId = 1001, mainMissionLogId = 1 } });
        Update((2, 1, 5), (3, 1, 5));
        Update((3, 1, 5));
        Assert.Equal((1, 1), (finished, Service<IDailyMissionServiceModel>().UnclaimedRewardCount.CurrentValue));

        Service<IDailyMissionService>().CollectReward(One(1));
        Assert.Equal(8001, Assert.IsType<CMissionClaimReward>(server.Told.Last()).rewardLogId);
        server.Say(new SMissionClaimReward { statusCode = 5 });
        Assert.Equal((0, 1, false), (claimed, refused, One(1).IsCollected.Value));
        server.Say(new SMissionClaimReward { rewardData = new() { mainMissionLogId = 1, missionId = 1001 } });
        Assert.Equal((1, true, 0),
            (claimed, One(1).IsCollected.Value, Service<IDailyMissionServiceModel>().UnclaimedRewardCount.CurrentValue));
    }

    [Fact]
    public void A_replacement_takes_the_place_of_what_was_given_up()
    {
        server.Say(Sync(Daily, (1, 0, 5), (2, 0, 5), (3, 0, 5)));
        Assert.True(One(2).DeleteAvailable.Value);
        var next = Sync(Daily, (4, 0, 9));
        next.groupPhaseData![1].missionsSkipped = 1;
        var group = next.groups![0]!;
        group.gameId = 20;
        server.Say(new SMissionInfo
        {
            group = group, groupPhaseData = next.groupPhaseData[1], groupData = next.groupData![0], missions = next.missions,
            missionData = next.missionData, rewards = next.rewards
        });
        server.Say(new SMissionGiveUp { formerMissionLogId = 2 });
        Assert.Equal([1, 2, 3], Missions.Select(m => m.Identifier));
        Update((5, 2, 0), (1, 4, 0));
        Assert.Equal([1, 4, 3], Missions.Select(m => m.Identifier));
        Assert.All(Missions, m => Assert.False(m.DeleteAvailable.Value));
    }

    [Fact]
    public void A_part_of_a_collection_is_given_away()
    {
        var taken = 0;
        Service<IMessageSubscriber>().Subscribe<GiveAwayCollectableComponentSync>(_ => taken++);
        server.Notify<GiveAwayCollectableComponentNotify>(m => (m.GameItemId, m.ComponentId, m.Amount) = (1L << 40, 7, 2));
        var told = Assert.IsType<CGiveAwayCollectableComponent>(Assert.Single(server.Told));
        Assert.Equal((1L << 40, 7, 2), (told.gameItemId, told.componentId, told.amount));
        server.Say(new SGiveAwayCollectableComponent());
        Assert.Equal(1, taken);
    }

    [Fact]
    public void A_renewed_reward_outlives_its_first_end()
    {
        server.Say(Sync(Daily, (1, 5, 5), (2, 0, 5)));
        void Gain(int end) => server.Say(new SMissionRewardGained
        { reward = new() { id = 8001, missionId = 1001, mainMissionLogId = 1, expirationDate = end } });
        Gain(now - 1);
        Gain(now + 500);
        Service<TimerPool>().Tick();
        Assert.Equal(2, Missions.Count);
        Epoch.SetOffset(600);
        Service<TimerPool>().Tick();
        Assert.Equal([2], Missions.Select(m => m.Identifier));
    }

    [Fact]
    public void A_team_sails_from_goal_to_goal_and_its_button_stays()
    {
        (Service<MissionsConfig>().IsMissionsEnabledConfig, Service<TeamMissionsConfig>().IsTeamMissionsEnabledConfig) = (true, true);
        var (way, enabled) = (Service<ITeamProgressMissionServiceModel>(), Service<ITeamMissionsService>().FeatureEnabled);
        Assert.True(enabled.CurrentValue);
        var sync = Sync(Team, (1, 100, 100), (2, 50, 200), (3, 0, 300));
        sync.teamId = 4;
        server.Say(sync);
        Assert.Equal([100, 300, 600], way.Milestones.Select(m => m.CumulativeObjective));
        Assert.Equal((150, .25f, true), (way.TeamPoints.CurrentValue, way.TotalProgress.CurrentValue, enabled.CurrentValue));
        Update((2, 2, 200));
        Assert.Equal(300, way.TeamPoints.CurrentValue);
        sync.groupPhaseData![1].endDate = now - 10;
        server.Say(sync);
        Assert.False(enabled.CurrentValue);
    }

    [Fact]
    public void Equal_points_share_a_place()
    {
        server.Say(new SMissionTeamStandings
        { teams = [new() { id = 3, points = 40 }, new() { id = 2, points = 10 }, new() { id = 1, points = 40 }] });
        Assert.Equal([(1, 40), (1, 40), (2, 10)],
            Service<ITeamMissionServiceModel>().Standings.CurrentValue!.Teams.Select(t => (t.Position, (int)t.Points)));
    }

    [Fact]
    public void Rewards_that_wait_come_first_and_free_places_last()
    {
        var group = new MissionGroupData(1, MissionsGroupType.Daily, now) { MinActiveMissionsAtOnce = 5 };
        group.SetPeriod(DateTimeOffset.FromUnixTimeSeconds(now - 10), DateTimeOffset.FromUnixTimeSeconds(now + 10));
        foreach (var (id, progress, taken) in new[] { (1, 0, false), (2, 5, false), (3, 5, true) })
        {
            var mission = new MissionData { Identifier = id, Objective = 5 };
            mission.Progress.OnNext(progress);
            mission.IsCollected.Value = taken;
            group.AddMissionDataToList(mission);
        }
        var shown = Orb.Bingo.Missions.Daily.DailyMissionsPopupController.GetMissionDataList([group]);
        Assert.Equal([2, 1, 3], shown.Take(3).Select(m => m.Identifier));
        Assert.Equal(2, shown.Skip(3).Select(m => m.Identifier).Distinct().Count());
    }

    [Theory]
    [InlineData(93_780, "1d 2h 3m")]
    [InlineData(86_400, "1d 0h 0m")]
    [InlineData(7_320, "2h 2m")]
    [InlineData(360, "6m")]
    [InlineData(359, "5m 59s")]
    [InlineData(59, "59s")]
    public void Time_left_is_short(int seconds, string text)
    {
        var left = TimeSpan.FromSeconds(seconds);
        Assert.Equal(text, left.ToString(new BingoMissionsTimeFormatter(new()).Format(left)));
        Assert.Equal(text.Replace("m", " min"), left.ToString(new BingoMissionsTimeFormatter(new() { Minute = " min" }).Format(left)));
    }
}
