using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.Experience;
using Orb.Bingo.Experience.LPS;
using Orb.Bingo.Login;
using Orb.Framework.Core.Signals;

namespace Orb.Game.Tests.Account;

public class LevelTests
{
    const sbyte Curve = 0, Table = 1;
    const int Me = UserStage.Me, Other = UserStage.Other;

    /// <summary>Levels that begin at 0, 10, 20… hundred points and allow cards from a lowest to a highest price.</summary>
    static SLpsData Levels(params (long From, long To)[] prices) => new()
    {
        segments = new()
        {
            [Table] = new()
            {
                id = Table, settings = [],
                levels =
                [
                    .. prices.Select((p, i) => new Level
                    {
                        num = (short)(i + 1), exp = i * 10, hourlyGifts = [],
                        settings = [new() { currency = 2, minStake = p.From, maxStake = p.To }]
                    })
                ],
            },
        },
    };

    static readonly SLpsData three = Levels((1, 100), (1, 500), (100, 1000));

    static UserStage Stage(SLpsData? levels = null)
    {
        var stage = new UserStage(c =>
        {
            c.BindInstance(new LoginUserConfig());
            c.BindInstance(new CoinsConfig());
            c.BindInstance(new ExperienceUserConfig());
            c.Bind<CurrentUserStatisticsManager>();
            c.Install<ExperienceInstaller>();
            c.Bind<CurrentUserExperienceManager>();
        }, "Orb.Bingo.Experience", "Orb.Bingo.CurrentUser.Experience", "Orb.Bingo.CurrentUser.Statistics");
        stage.Server.Say(levels ?? three);
        return stage;
    }

    [Theory]
    // Without a table: 0, 12, 42… points.
    [InlineData(Curve, 0, 1, 0, 12)]
    [InlineData(Curve, 6, 1, 50, 6)]
    [InlineData(Curve, 11, 1, 91, 1)]
    [InlineData(Curve, 12, 2, 0, 30)]
    [InlineData(Curve, 42, 3, 0, 54)]
    [InlineData(Curve, 1260, 10, 0, 386)]
    // With one, in hundreds of points.
    [InlineData(Table, -1, 1, 0, 10)]
    [InlineData(Table, 999, 1, 99, 1)]
    [InlineData(Table, 1500, 2, 50, 5)]
    [InlineData(Table, 2000, 3, 0, 0)]
    [InlineData(Table, 9999, 3, 0, 0)]
    public void Experience_makes_levels(sbyte segment, long experience, int level, int percent, long toNext)
    {
        using var stage = Stage();
        var levels = stage.Get<IExperienceCalculator>();
        Assert.Equal((level, percent, toNext),
            (levels.CalculateLevel(segment, experience), levels.GetPercentToNextLevel(segment, experience),
                levels.GetExpToNextLevel(segment, experience)));
    }

    [Fact]
    public void The_last_threshold_gives_the_last_level_whatever_its_number()
    {
        Assert.Equal(7,
            LpsManager.GetLevel(new Segment { levels = [new() { num = 5 }, new() { num = 6, exp = 10 }, new() { num = 7, exp = 20 }] },
                2000));
    }

    [Theory]
    [InlineData(50, 1, 0, 1, 2, 1)] // open from the start, closed at the top
    [InlineData(300, 1, 2, 2, 3, 2)] // opens next
    [InlineData(300, 3, 2, 2, 3, 2)] // has been open since
    [InlineData(1000, 1, 3, 3, 3, 3)]
    [InlineData(5000, 2, 99, int.MinValue, int.MaxValue, int.MaxValue)] // never: the room's own level counts
    public void Levels_open_rooms(int price, int userLevel, int unlock, int min, int max, int first)
    {
        using var stage = Stage();
        var levels = stage.Get<IExperienceCalculator>();
        // One price after the other: no answer may stick.
        levels.GetFirstUnlockRoomLevel(100, Table);
        Assert.Equal((unlock, min, max, first),
            (levels.GetRoomUnlockLevel(price, 99, userLevel, Table), levels.GetRoomMinLevel(price, 3, Table),
                levels.GetRoomMaxLevel(price, 9, Table), levels.GetFirstUnlockRoomLevel(price, Table)));
        Assert.Equal((0, 3, 9, 0),
            (levels.GetRoomUnlockLevel(price, 99, userLevel, Curve), levels.GetRoomMinLevel(price, 3, Curve),
                levels.GetRoomMaxLevel(price, 9, Curve), levels.GetFirstUnlockRoomLevel(price, Curve)));
    }

    [Fact]
    public void Levels_are_announced_once()
    {
        using var stage = Stage();
        var experience = stage.Get<ICurrentUserExperienceManager>();
        var heard = new List<string>();
        experience.ExperienceChanged += d => heard.Add($"{d.Level}: {d.ExperienceLevelCurrent}/{d.ExperienceLevelEnd}");
        experience.LevelUp += l => heard.Add("level " + l);
        stage.Get<ISignalSubscriber>().Subscribe<LevelUpSignal>(s => heard.Add("signal " + s.Level));
        List<string> Heard(params Msg[] messages)
        {
            heard.Clear();
            foreach (var m in messages) stage.Server.Say(m);
            return [.. heard];
        }

        // The first total of a player is no gain, even of a new one.
        var me = new SAddPlayer { info = new() { uid = Me, exp = 0, levelProgressionSegment = Table } };
        Assert.Equal(["1: 0/10"], Heard(me, new SUpdatePlayerRating { uid = Other, experience = 9999 }));
        Assert.Equal(["1: 5/10"],
            Heard(new SUpdatePlayerRating { uid = Me, experience = 500 }, new SUpdatePlayerRating { uid = Me, experience = 500 }));
        Assert.Equal(["3: 0/0", "signal 3", "level 3"],
            Heard(new SUpdatePlayers { users = [new() { uid = Other }, new() { uid = Me, experience = 2000 }] }));
        Assert.Equal(["level 2"], Heard(new Msg.Int(Protocol.S_LEVEL_UP_GIFT_CLAIMED, 2)));

        experience.Clear();
        me.info!.exp = 1500;
        Assert.Equal(["2: 5/10"], Heard(me));
    }

    [Fact]
    public void The_last_gift_taken_is_a_statistic()
    {
        using var stage = Stage();
        stage.Server.Say(new SAddPlayer { info = new() { uid = Me, exp = 2000, levelProgressionSegment = Table } });
        var experience = stage.Get<ICurrentUserExperienceManager>();
        Assert.Equal(3, experience.GetLastClaimedLevel());
        stage.Server.Say(new SStatistics { uid = Me, newVersion = true, stats = new() { [Protocol.STAT_LAST_CLAIMED_LEVEL] = "1" } });
        Assert.Equal(1, experience.GetLastClaimedLevel());
    }
}
