using Orb.Bingo.CurrentUser;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Login;
using Orb.Framework.Core.Signals;

namespace Orb.Game.Tests.Account;

public class CurrentUserTests
{
    const int Me = UserStage.Me, Other = UserStage.Other;

    [Fact]
    public void The_player_has_id_and_name_until_he_signs_out()
    {
        using var stage = new UserStage(_ => { });
        var user = stage.Get<ICurrentUserManager>();
        Assert.True(user.IsCurrentPlayer(Me) && user.IsCurrentPlayer("Anna") && !user.IsCurrentPlayer("anna"));
        user.Clear();
        Assert.Equal((0, null), (user.Id, user.Name));
    }

    [Fact]
    public void Coins_follow_what_the_server_says_of_the_player_alone()
    {
        using var stage = new UserStage(c => c.Bind<CurrentUserCoinsManager>(), typeof(CurrentUserCoinsManager).Namespace!);
        var coins = stage.Get<ICurrentUserCoinsManager>();
        var heard = new List<long>();
        coins.CoinsAmountChanged += heard.Add;
        Assert.Equal(-1, coins.GetCoins());

        stage.Server.Say(new SPlayerList
        {
            players = [new() { uid = Other, balance = 1 }, new() { uid = Me, balance = 5_000_000_000 }, new() { uid = 9, balance = 2 }]
        });
        stage.Server.Say(new SUpdatePlayerRating { uid = Me, balance = 5_000_000_000 });
        stage.Server.Say(new SUpdatePlayerRating { uid = Other, balance = 3 });
        stage.Server.Say(new SAddPlayer { info = new() { uid = Me, balance = 4 } });
        Assert.Equal([5_000_000_000, 4], heard);

        coins.Clear();
        Assert.Equal(-1, coins.GetCoins());
        stage.Server.Say(new SUpdatePlayerRating { uid = Me });
        Assert.Equal([5_000_000_000, 4, 0], heard);
    }

    [Theory]
    [InlineData("0", "0:00:00", 1, true)]
    [InlineData("0", "0:00:00", 2, false)]
    [InlineData("3", "0:00:00", 1, false)]
    [InlineData("0", "30:05:00", 1, false)]
    [InlineData("", "12:30", 1, true)]
    public void The_first_start_of_a_player_is_announced(string rounds, string time, int launches, bool first)
    {
        using var stage = StatisticsStage();
        stage.Get<LoginUserConfig>().AppLaunchCount.Value = launches;
        var heard = new List<bool>();
        stage.Get<ISignalSubscriber>().Subscribe<CurrentUserStatisticsUpdatedSignal>(s => heard.Add(s.FirstTime));
        stage.Server.Say(new SStatistics
        { uid = Me, newVersion = true, stats = new() { [Protocol.STAT_PLAYED_ROUNDS] = rounds, [Protocol.STAT_PLAYED_TIME] = time } });
        Assert.Equal([first], heard);
    }

    [Fact]
    public void Statistics_are_asked_for_until_they_are_known()
    {
        using var stage = StatisticsStage();
        var statistics = stage.Get<ICurrentUserStatisticsManager>();
        int Requests()
        {
            var n = stage.Server.Told.Count(m => m is Msg.Int { MessageId: Protocol.C_STATISTICS, Value: Me });
            stage.Server.Told.Clear();
            return n;
        }

        stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, true));
        Assert.Equal(0, Requests());
        stage.Server.Say(new Msg.Bool(Protocol.S_LOADED, false));
        stage.Server.Say(new SUpdatePlayerRating { uid = Me, balance = 5 });
        stage.Server.Say(new SUpdatePlayerRating { uid = Other, balance = 5 });
        statistics.SetStatistic(Protocol.STAT_RATING, "5");
        Assert.Equal(3, Requests());
        Assert.Empty(statistics.StatisticsDictionary);

        stage.Server.Say(new SStatistics { uid = Me, newVersion = false, stats = new() { [1] = "old" } });
        stage.Server.Say(new SStatistics { uid = Me, newVersion = true, stats = new() { [0] = "1", [103] = "4" } });
        stage.Server.Say(new SUpdatePlayerRating { uid = Me, rating = 2, balance = 6, experience = 12345678901 });
        statistics.SetStatistic(Protocol.STAT_RATING, "3");
        Assert.Equal("0=3 1=12345678901 15=6 103=4",
            string.Join(' ', statistics.StatisticsDictionary.OrderBy(s => s.Key).Select(s => $"{s.Key}={s.Value}")));
        Assert.Equal(0, Requests());
    }

    static UserStage StatisticsStage() => new(c =>
    {
        c.BindInstance(new LoginUserConfig());
        c.Bind<CurrentUserStatisticsManager>();
    }, typeof(CurrentUserStatisticsManager).Namespace!);
}
