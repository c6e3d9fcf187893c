using Orb.Bingo.Casino.Slots;

namespace Orb.Game.Tests.Casino;

public class SlotsTests
{
    /// <summary>Letters are symbols of the way, digits the places that were picked.</summary>
    [Theory]
    [InlineData("AABAC", "014", "024")] // no room towards the beginning
    [InlineData("ABCAA", "034", "024")]
    [InlineData("AAAA", "023", "023")] // nothing else to be had
    public void Neighbours_on_the_way_differ_if_they_can(string way, string picked, string expected)
    {
        List<int> picks = [.. picked.Select(c => c - '0')];
        Reel.Separate(picks, i => way[i]);
        Assert.Equal(expected, string.Concat(picks));
    }

    [Fact]
    public void A_way_never_repeats_what_is_seen_at_its_ends()
    {
        int[] source = [.. Enumerable.Range(0, 12)];
        for (var i = 0; i < 200; i++)
        {
            var picks = Reel.Pick(source, 5, above: 0, below: 11, symbol: i => i);
            Assert.Equal(5, picks.Count);
            Assert.Equal(picks.OrderDescending(), picks);
            Assert.DoesNotContain(0, picks);
            Assert.DoesNotContain(11, picks);
        }
    }

    [Theory, InlineData(499, -1), InlineData(500, 0), InlineData(1000, 1), InlineData(2000, 2)]
    public void Large_wins_are_counted_in_highest_bets(long won, int type)
        => Assert.Equal(type, new SlotsConfig().GetSpecialWinType(13, won, 100));

    [Theory, InlineData(3, 10, .2), InlineData(13, 2.15, 1), InlineData(14, 1, 1)]
    public void Machines_without_a_row_take_the_first_one(int slot, double enter, double exit) =>
        Assert.Equal((enter, exit), CommonSettings.Of(CommonSettings.freeSpinsDelay, slot) is var row ? (row.enter, row.exit) : default);

    [Theory, InlineData(2), InlineData(3), InlineData(7), InlineData(11)]
    public void Two_dice_make_up_the_free_spins(int count)
    {
        for (var chance = 0.0; chance < 1; chance += .09)
        {
            var (a, b) = DuziViZovuverFreeSpinView.Split(count, chance);
            Assert.InRange(a, 1, 6);
            Assert.InRange(b, 1, 6);
            Assert.Equal(count, a + b);
        }
    }
}
