using com.orbalt.common.nio.cmd.data;
using Orb.Bingo.Game;
using Orb.Bingo.Missions.Teams;
using Orb.Bingo.ResultScreen;
using Orb.Common.Client;
using Orb.Common.GlobalEvent;
using Orb.Common.Missions;
using Orb.Game.Tests.Client;
using MissionData = com.orbalt.common.nio.cmd.SMissions.MissionData;

namespace Orb.Game.Tests.Progression;

/// <summary>The event's road on its way from the server to the player, and his claims on their way back.</summary>
public sealed class EventTests : IDisposable
{
    const int Main = 6000, Islands = 24, Reached = 3, Over = 5;
    const long Log = 1_000_000_000;

    readonly ClientStage stage = new(Protocol.STATE_GAME_YOU_MOVE);
    readonly List<string> told = [];

    /// <summary>What waits for the end of a round, if one is played.</summary>
    List<Action>? postponed;

    public EventTests()
    {
        var c = stage.Server.Container;
        c.BindInert<ITeamsManager>();
        c.BindInstance(Fake.Of<IQuietMoments>(("Run", a =>
        {
            if (postponed == null) ((Action)a[0]!)();
            else postponed.Add((Action)a[0]!);
            return null;
        }
        )));
        c.BindInstance(Fake.Of<IInvitations>(("Add", a =>
        {
            if (postponed == null) ((Func<bool>)a[1]!)();
            else postponed.Add(() => ((Func<bool>)a[1]!)());
            return null;
        }
        )));
        c.BindInstance(new GlobalEventConfig { EnableGlobalEvent = true, EnableWelcomeDialog = true });
        c.Bind<MissionsManager>();
        c.Bind<EvolvingRoadManager>();
        c.Bind<GlobalEventAssetBundle>();
        c.Bind<GlobalEventResourceManager>();
        c.Bind<GlobalEventManager>();
        c.Bind<EventScreen>();
        Event.OnGlobalEventPointReceived += points => told.Add($"{points} points");
        Event.OnGlobalEventRewardReceived += (count, _) => told.Add($"{count} islands");
    }

    public void Dispose() => stage.Dispose();

    GlobalEventManager Event => stage.Service<GlobalEventManager>();
    /// <summary>Since the last question.</summary>
    int Claims => stage.Told.Count(id => id == Protocol.C_MISSION_CLAIM_REWARD);
    List<string> Opened => stage.Windows.Opened;

    void Say<T>(Action<T> fill) where T : IMessageSync
    {
        var messages = stage.Service<IMessageSyncSender>();
        var message = messages.GetMessage<T>();
        fill(message);
        messages.Send(message);
    }

    /// <param name="waiting">Reached islands whose rewards haven't been taken.</param>
    void SayRoad(int reached, int points, long log = Log, params int[] waiting) => Say<SMissionsSync>(m =>
    {
        m.Groups = [new() { id = 6, type = (int)MissionGroup.Type.evolvingRoad }];
        m.Rewards =
        [
            new MissionReward { id = 100, type = MissionReward.Type.coins },
            new MissionReward { id = 101, type = MissionReward.Type.stamps }
        ];
        m.Missions =
        [
            new()
            {
                id = Main, groupId = 6, submissions = [.. Enumerable.Range(1, Islands).Select(i => Main + (long)i)]
            },
            .. Enumerable.Range(1, Islands).Select(i => new Mission
            {
                id = Main + i, parentMissionId = Main, targetValue = 100, sortWeight = -i, rewardId = 100,
                rewardValue = 7,
                rewardInitialStockAmount = i == 2 ? 50 : 0, fallbackRewardId = 101, fallbackRewardValue = 1
            })
        ];
        m.MissionData =
        [
            new() { missionId = Main, mainMissionLogId = log, status = 1, remainingTime = 500 },
            .. Enumerable.Range(1, Islands).Select(i => new MissionData
            {
                missionId = Main + i, mainMissionLogId = log, status = (sbyte)(i <= reached ? Reached : 1),
                value = i <= reached ? 100 : i == reached + 1 ? points : 0
            })
        ];
        m.RewardData = [.. waiting.Select(i => Waiting(i, log))];
    });

    static MissionRewardData Waiting(int island, long log = Log) => new()
    { id = log + island, missionId = Main + island, mainMissionLogId = log, rewardId = 100, rewardValue = 7 };

    [Fact]
    public void Only_what_is_new_is_told()
    {
        SayRoad(1, 20);
        Assert.Empty(told);
        Assert.Equal(["WindowGlobalEventWelcomeParameters"], Opened);
        SayRoad(1, 50);
        SayRoad(3, 10);
        Say<SMissionUpdateSync>(m => m.Updates = [new() { missionId = 1, mainMissionLogId = 99 }]);
        Assert.Equal(["30 points", "3 islands"], told);
        Assert.Equal((310, 24, 300),
            (Event.AllProgressValue, Event.MissionsCount,
                Event.GetTotalMissionTargetValue(Event.CurrentMission!.GetSubmissions()[2])));

        // The next player starts over.
        Event.Clear();
        Assert.False(Event.Enabled);
        SayRoad(0, 10, Log + 100);
        Assert.Equal(2, told.Count);
        Assert.Equal(2, Opened.Count);
    }

    [Fact]
    public void Nobody_is_invited_to_where_he_is()
    {
        postponed = [];
        SayRoad(0, 10);
        ShowScreen();
        postponed.Single()();
        Assert.Empty(Opened);
    }

    EventScreenBaseView ShowScreen()
    {
        var view = Templates.Build("globalEvent/eventScreen")!;
        stage.Server.Container.InjectTree(view);
        view.SetParent(stage.World.Root);
        stage.Service<EventScreen>().Take(view.Get<EventScreenBaseView>()!);
        return stage.Service<EventScreen>().View!;
    }

    [Theory]
    [InlineData(-1, 101)] // nobody has said how many there are
    [InlineData(0, 101)]
    [InlineData(3, 100)]
    public void A_reward_gained_in_a_round_is_shown_after_it(int stock, int reward)
    {
        SayRoad(1, 0);
        Opened.Clear();
        if (stock >= 0) Say<SMissionStockInfoSync>(m => (m.Missions, m.AmountInStock) = ([Main + 2], [stock]));
        Say<SMissionRewardGainedSync>(m => m.Reward = Waiting(2));
        Say<SMissionRewardGainedSync>(m => m.Reward = Waiting(2, 77));
        Assert.Empty(Opened);
        Assert.False(Event.ShowsReward(1));
        Say<SRoundResultSync>(_ => { });
        Say<SRoundResultSync>(_ => { });
        Assert.Equal((true, false), (Event.ShowsReward(1), Event.ShowsReward(2)));
        Say<SMissionRewardGainedSync>(m => m.Reward = Waiting(3));
        Event.CurrentMission!.GetSubmissions()[2].DeleteRewardData();
        Say<SRoundResultSync>(_ => { });
        Assert.Equal(["WindowRewardGainedParameters"], Opened);
        Assert.Equal(reward, ((WindowRewardGainedParameters)stage.Windows.Parameters!).Reward!.id);
    }

    [Theory]
    [InlineData("1", "rewards in stock: 40")]
    [InlineData("0", "rewards in stock: -1")]
    [InlineData("-1", "Unknown milestone")]
    [InlineData("99", "Unknown milestone")]
    [InlineData("x", "Could not parse milestoneIndex as int. Usages: /sgersi {milestoneIndex}")]
    public void The_crew_can_ask_how_many_rewards_are_left(string island, string answer)
    {
        var command = new ChatCommandShowGlobalEventRewardStockInfo(stage.Service<IMissionsManager>());
        command.Action([island]);
        Assert.Equal(island == "x" ? answer : "No active mission", Assert.Single(command.Messages));
        SayRoad(0, 10);
        Say<SMissionStockInfoSync>(m => (m.Missions, m.AmountInStock) = ([Main + 2], [40]));
        command.Action([island]);
        Assert.Equal(answer, Assert.Single(command.Messages));
    }

    [Theory]
    [InlineData("refused")]
    [InlineData("lost")]
    [InlineData("forgotten")]
    public void An_island_can_be_tapped_again_when_its_claim_has_failed(string claim)
    {
        SayRoad(2, 0, waiting: [1, 2]);
        var items = ShowScreen().Items;

        void Tap(int island)
        {
            if (items[island].Enabled) items[island].OnPointerClick(new PointerEvent());
            stage.Client.Run();
        }

        Tap(0);
        Tap(0);
        Tap(1);
        Assert.Equal(1, Claims);
        if (claim == "refused") Say<SMissionClaimRewardSync>(m => (m.StatusCode, m.RewardData) = (4, null));
        else if (claim == "lost")
            foreach (var state in (int[])[Protocol.STATE_RELOADING, Protocol.STATE_FREE])
                stage.Client.SetState(state);
        else
            for (var i = 0; i < 110; i++)
                stage.World.Step(.1);
        Tap(0);
        Assert.Equal(1, Claims);

        // The reward comes, and the next island has its turn.
        Say<SMissionClaimRewardSync>(m => (m.StatusCode, m.RewardData) = (0, Waiting(1)));
        Assert.Equal("WindowRewardClaimedParameters", Opened[^1]);
        Tap(0);
        Tap(1);
        Assert.Equal(1, Claims);
    }
}
