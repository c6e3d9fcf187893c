namespace com.orbalt.bingo.nio.cmd.data;

public class BingoBetConfig : IRecord
{
    public List<BetTypeConfig?>? bets;

    public void Fields(Codec c) => c.List(ref bets, Item.Opt<BetTypeConfig>());
}

public class BetTypeConfig : IRecord
{
    public sbyte type;
    public long[]? bets, winnings;

    public void Fields(Codec c)
    {
        c.F(ref type); c.F(ref bets); c.F(ref winnings);
    }
}
