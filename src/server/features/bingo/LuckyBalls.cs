namespace Orb.Server;

/// <summary>What players like to count: balls of one kind that came right after one another.</summary>
static class LuckyBalls
{
    const int Few = 5, Many = 10, Column = 15;

    /// <summary>By column.</summary>
    static readonly int[] colours =
    [
        Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_BLUE, Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_PURPLE,
        Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_GREEN, Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_RED,
        Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_YELLOW,
    ];

    /// <summary>How often they came in a round, by statistic. Only the first two ask for the player's own numbers.</summary>
    public static Dictionary<int, int> Count(ReadOnlySpan<int> balls, IReadOnlyCollection<BingoCard> cards)
    {
        var counts = new Dictionary<int, int>();
        foreach (var card in cards)
        {
            Add(Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW, Runs(balls, b => card.Find(b) >= 0, Few));
            Add(Protocol.STAT_BINGO_TEN_BALLS_IN_A_ROW, Runs(balls, b => card.Find(b) >= 0, Many));
        }
        Add(Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_ODD, Runs(balls, b => b % 2 == 1, Few));
        Add(Protocol.STAT_BINGO_FIVE_BALLS_IN_A_ROW_EVEN, Runs(balls, b => b % 2 == 0, Few));
        // With ninety balls all have one colour.
        if (cards.All(c => !c.NinetyBall))
            for (int i = 0; i < colours.Length; i++)
                Add(colours[i], Runs(balls, b => (b - 1) / Column == i, Few));
        return counts;

        void Add(int statistic, int count)
        {
            if (count > 0) counts[statistic] = counts.GetValueOrDefault(statistic) + count;
        }
    }

    static int Runs(ReadOnlySpan<int> balls, Func<int, bool> fits, int length)
    {
        int runs = 0, run = 0;
        foreach (int ball in balls)
        {
            run = fits(ball) ? run + 1 : 0;
            if (run == length) runs++;
        }
        return runs;
    }
}
