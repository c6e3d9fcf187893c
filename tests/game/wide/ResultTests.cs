using Orb.Bingo.Achievements;
using Orb.Bingo.ResultScreen.Web;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Framework.Localization.Core;
using Orb.Game.Kit;
using Orb.Tests.Kits;

namespace Orb.Game.Tests.Wide;

public class ResultTests
{
    [Fact]
    public void The_greatest_prizes_come_first_and_colours_before_them()
    {
        (short Place, string Name)[] winners = [(1, "anna"), (256, "Tom"), (2, "Eva"), (1, "Bob")];
        var entries = winners.Select(w => new SRoundResult.Entry { place = w.Place, name = w.Name }).ToList();
        entries.Sort(ResultScreenWeb.Compare);
        Assert.Equal(["Tom", "Bob", "anna", "Eva"], entries.Select(e => e.name));
    }

    [Fact]
    public void Details_tell_what_has_changed_in_the_order_of_the_statistics()
    {
        var details = new RoundDetails(Inert.Of<IBingoRoomManager>(), new LocalizationManager());
        var lines = details.GetGameSpecificInfo(new Dictionary<int, int> { [20504] = 1, [9] = 0, [3] = 95, [11] = -2 });
        Assert.Equal([("LB_STAT_PLAYED_TIME", "+00:01:35"), ("9", "0"), ("LB_STAT_STREAKS", "-2"), ("LB_STAT_BINGO_NUMBER_OF_BINGO", "+1")],
            lines);
        Assert.Equal(("01:02:05", "1,000:00:00"), (RoundDetails.FormatTime(3725), RoundDetails.FormatTime(3_600_000)));
    }

    [Theory]
    [InlineData(true, 50_000, "5", "12 LB_XP"), InlineData(true, 0, "12 LB_XP"), InlineData(false, 50_000, "12 LB_XP")]
    public void Without_a_table_of_levels_winners_see_their_experience_beside_their_coins(bool money, long coins, params string[] gains)
    {
        using var stage = new Stage();
        var screen = Templates.Build("resultscreen/ResultScreen_windows", stage.World.Root)!.Get<ResultScreenWebView>()!;
        var winner = new SRoundResult.Entry { name = "Tom", gainMoney = coins, gainExp = 12 };
        screen.Results.Init([new("Bingo", "", [winner])], null, new() { Money = money });
        Assert.Equal(gains, screen.Node.FindDeep("Winnings")!.All<Caption>().Where(c => c.Node.ActiveInTree).Select(c => c.Text));
    }

    [Theory]
    [InlineData(Protocol.STAT_PLAYED_TIME, 5400, 7200, "1.5/2"), InlineData(Protocol.STAT_PLAYED_TIME, 1800, 3600, "30/60")]
    [InlineData(Protocol.STAT_PLAYED_TIME, 20, 60, "20/60"), InlineData(2, 9412, 10000, "9,412/10,000")]
    public void Progress_is_told_in_units_that_can_be_read(int statistic, int value, int goal, string text)
        => Assert.Equal(text, AccomplishmentsPanel.Tell(new(1, StatId: statistic, Value: value, EndValue: goal)));
}
