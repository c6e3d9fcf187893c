using System.Collections;
using Orb.Bingo.Casino;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Experience;
using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.RoomList;
using Orb.Common.Client.content;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;
using Orb.Framework.Core.Signals;
using Orb.Game.Tests.Client;
using Orb.Game.Tests.Net;
using Orb.Game.Tests.Ui;

namespace Orb.Game.Tests.Account;

/// <summary>A player on a table of levels, and the windows that follow a new one.</summary>
public sealed class LevelUpTests : IDisposable
{
    const sbyte Table = 1;
    const long Coin = 10_000;

    sealed class Pane : ContentPane
    {
        public bool Lobby;
        protected override ContentPaneView CreateView(params object?[] parameters) => null!;
        public override bool IsLandingScreenVisible => Lobby;
    }

    sealed class Game : ScreenGameBase
    {
        public bool Result, Counts;
        public override bool IsResultScreenVisible => Result;
        public override bool IsCountingWinnings => Counts;
        protected override GamePanelBaseView CreateView() => throw new NotSupportedException();
    }

    readonly Pane pane = new();
    readonly Game game = new();
    readonly FakeServer server = new();
    readonly ExperienceUserConfig seen = new();
    readonly WindowStage stage;
    int level = 1, claimed = 1, unlocked, joined;
    sbyte segment = Table;
    bool playing, aside;
    Flags membership;
    Action<int>? levelUp;

    public LevelUpTests()
    {
        stage = new(c =>
        {
            c.BindInstance<Orb.Framework.Network.INetClient>(server);
            c.Bind<Orb.Framework.Network.Messages.LogFormatter.LogFormatterResolver>();
            c.Bind<SignalManager>();
            c.Bind<MessageManager>();
            c.Bind<ClaimLevelUpGiftHandler>();
            c.Bind<SLevelUpGiftClaimedMsgHandler>();
            c.BindInstance(new CoinsConfig());
            c.BindInstance(new ExperienceConfig { EnableLevelUpIncreaseValue = true });
            c.BindInstance(seen);
            c.BindInstance<ContentPane>(pane);
            c.BindInstance<ScreenGameBase>(game);
            c.BindInstance(Fake.Of<ICurrentUserExperienceManager>(("GetSegment", _ => segment), ("GetLastClaimedLevel", _ => claimed),
                ("GetLevelExperienceData", _ => new LevelExperienceData(level, 0, 0)),
                ("add_LevelUp", args => levelUp += (Action<int>)args[0]!)));
            c.BindInstance(Fake.Of<ICurrentUserStatisticsManager>(("SetStatistic", args => claimed = int.Parse((string)args[1]!))));
            c.BindInstance(Fake.Of<ICurrentUserMembershipManager>(("CurrentUserMembership", _ => membership)));
            c.BindInstance(Fake.Of<ICasinoManager>(("GameStarted", _ => playing), ("IsPutAside", _ => aside)));
            c.BindInstance(Fake.Of<IBingoRoomManager>(("GetCardPrice", args => ((IBingoRoom)args[0]!).JoinPrice)));
            c.BindInstance(Fake.Of<IRoomsGroupManager>(("GetRoomGroups", _ => new[] { 100, 300, 500, 100, 300 }.Select(Group).ToList())));
            c.BindInstance(Fake.Of<IRoomListManager>(("LatestUnlockedLevels", _ => new List<int>())));
            c.BindInstance(Fake.Of<IBingoRoomsFilterManager>(("GetRecommendedRoom", _ => Group(100).Rooms[0]), ("JoinRoom", a =>
            {
                joined = ((IBingoRoom)a[0]!).JoinPrice;
                return true;
            }
            )));
            c.BindInstance(Fake.Of<IBingoUnlockRoomsManager>());
            c.Install<ExperienceInstaller>();
            c.Install<CurrentUserExperienceLevelUpInstaller>();
            c.Bind<CurrentUserExperienceRoomManager>();
        });
        stage.Container.Resolve<ISignalSubscriber>().Subscribe<ShowUnlockDialogSignal>(_ => unlocked = claimed);
        Level Level(int number, long maxPrice, long gift, long hourly) => new()
        {
            num = (short)number, exp = number,
            settings =
            [
                new()
                {
                    currency = 2, maxStake = maxPrice * Coin, levelUpGift = gift * Coin, levelUpGiftVIP = gift * 2 * Coin,
                    levelUpGiftSVIP = gift * 3 * Coin
                }
            ],
            hourlyGifts = [[new() { amount = hourly * Coin }], [new() { amount = hourly * 2 * Coin }]],
        };
        stage.Container.Resolve<IExperienceCalculator>().LpsDataUpdate(new()
        {
            Segments = new() { [Table] = new() { levels = [Level(1, 100, 0, 10), Level(2, 100, 200, 10), Level(3, 500, 300_000, 30)] } }
        });
    }

    static RoomsGroup Group(int price)
    {
        var (group, room) = (new RoomsGroup(), Fake.Of<IBingoRoom>());
        room.JoinPrice = price * (int)Coin;
        group.Rooms.Add(room);
        return group;
    }

    public void Dispose()
    {
        stage.Dispose();
        server.Dispose();
    }

    ICurrentUserExperienceWindowManager Windows => stage.Container.Resolve<ICurrentUserExperienceWindowManager>();
    WindowLevelUpView? Shown => stage.World.Root.All<WindowLevelUpView>().SingleOrDefault();
    int Claims => server.Told.Count(m => m.MessageId == Protocol.C_CLAIM_LEVEL_UP_GIFT);

    [Theory]
    [InlineData(1, 3, "lobby", true)]
    [InlineData(1, 3, "result", true)]
    [InlineData(1, 3, "", false)]
    [InlineData(1, 3, "lobby casino", false)]
    [InlineData(1, 3, "result casino aside", true)]
    [InlineData(3, 3, "lobby", false)]
    public void A_new_level_waits_for_a_screen_where_it_may_come_up(int claimedLevel, int newLevel, string screen, bool shown)
    {
        (claimed, level, pane.Lobby, game.Result, playing, aside) = (claimedLevel, newLevel, screen.Contains("lobby"),
            screen.Contains("result"), screen.Contains("casino"), screen.Contains("aside"));
        levelUp!(newLevel);
        stage.Run();
        Assert.Equal(shown, Shown != null);
    }

    [Fact]
    public void A_new_level_waits_for_the_winnings_and_comes_also_when_the_player_has_left_them()
    {
        (level, game.Result, game.Counts) = (2, true, true);
        levelUp!(2);
        stage.Run(1);
        Assert.Null(Shown);
        (game.Result, game.Counts, pane.Lobby) = (false, false, true);
        stage.Run(1);
        Assert.NotNull(Shown);
    }

    [Fact]
    public void Each_level_is_celebrated_once_and_claimed_when_its_window_has_gone()
    {
        // As long as the statistics are missing, every level counts as celebrated.
        (level, claimed, pane.Lobby) = (3, 3, true);
        levelUp!(3);
        stage.Run(1);
        Assert.Null(Shown);
        TellStatistics(1);
        Windows.TryShowLpsLevelUpDialog();
        stage.Run(1);
        Windows.TryShowLpsLevelUpDialog();
        stage.Run(1);
        Assert.Equal((0, 0), (Claims, unlocked));
        Routines.Run(TellOldOnes());
        stage.Click(Shown!.Node.FindDeep("Continue")!);
        Assert.Equal((null, 1, 2, 2), (Shown, Claims, unlocked, claimed));

        // These left the server before it paid.
        TellStatistics(1);
        stage.Run(1);
        Assert.Null(Shown);
        Pay(2);
        stage.Click(Shown!.Node.FindDeep("Continue")!);
        Pay(3);
        Assert.Equal((null, 2, 3), (Shown, Claims, claimed));
        Assert.Empty(stage.Failures);

        // They come while the window closes.
        IEnumerator TellOldOnes()
        {
            while (claimed == 1) yield return null;
            TellStatistics(1);
        }

        void Pay(int paid)
        {
            TellStatistics(paid);
            server.Say(new Msg.Int(Protocol.S_LEVEL_UP_GIFT_CLAIMED, paid));
            stage.Run(1);
        }
    }

    void TellStatistics(int lastClaimed)
    {
        claimed = lastClaimed;
        stage.Container.Resolve<ISignalSender>().SendEmpty<CurrentUserStatisticsUpdatedSignal>();
    }

    [Theory]
    [InlineData(2, Flags.Normal, "200")]
    [InlineData(3, Flags.Normal, "300,000; 500; 30 +20")]
    [InlineData(3, Flags.Vip | Flags.SVip, "600,000; 500; 60 +40")]
    [InlineData(3, Flags.SVip, "900,000; 500")]
    public void Rewards_count_up(int newLevel, Flags member, string rewards)
    {
        (claimed, level, membership, pane.Lobby) = (newLevel - 1, newLevel, member, true);
        levelUp!(newLevel);
        for (var i = 0; i < 120; i++) stage.World.Step(.05);
        Assert.Equal(rewards,
            string.Join("; ",
                Shown!.RewardCardsContainer.Children.Select(c
                    => string.Join(' ', c.All<Label>().Where(l => l.Node.Name != "Title").Select(l => l.Text)).Trim())));
        Assert.Equal(newLevel.ToString(), Shown.Node.FindDeep("Level")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Without_a_table_the_first_unseen_level_is_shown_without_rewards()
    {
        (segment, level, claimed) = (0, 12, 12);
        Windows.TryShowNonLpsLevelUpDialog();
        stage.Run();
        Assert.Equal((null, 12), (Shown, seen.LastClaimedLevel.Value));
        seen.LastClaimedLevel.Value = 9;
        Windows.TryShowNonLpsLevelUpDialog();
        stage.Run(3);
        Assert.Equal("10", Shown!.Node.FindDeep("Level")!.Get<Label>()!.Text);
        Assert.False(Shown.RewardCardsContainer.Active);
        stage.Click(Shown.Node.FindDeep("Continue")!);
        Assert.Equal((null, 12), (Shown, seen.LastClaimedLevel.Value));
    }

    [Fact]
    public void Whoever_does_not_fit_the_room_is_invited_to_another()
    {
        bool Invites(int price)
        {
            Windows.TryShowHigherRoomDialog(price * (int)Coin, 0, 0);
            stage.Run();
            return stage.World.Root.All<WindowHigherRoomView>().Any();
        }
        Assert.False(Invites(100));
        game.Result = true;
        Assert.False(Invites(300));
        game.Result = false;
        Assert.True(Invites(300));
        // What waits behind it was meant for the old room.
        stage.Windows.DeferredOpen<WindowFeatureUnlockPopupController>(parameters: new WindowFeatureUnlockParameters());
        stage.Click(stage.World.Root.FindDeep("Play")!);
        stage.Run(1);
        Assert.Equal((100 * (int)Coin, null), (joined, stage.Windows.GetActiveWindow()));
        Assert.Empty(stage.Failures);
    }
}
