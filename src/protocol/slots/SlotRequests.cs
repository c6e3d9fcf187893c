namespace com.orbalt.common.nio.cmd;

public class CSlotsMoveMini(short id) : Msg(id)
{
    public long bet;
    public sbyte lines;

    public CSlotsMoveMini() : this(508) { }
    public CSlotsMoveMini(long bet, sbyte lines) : this() => (this.bet, this.lines) = (bet, lines);

    public override void Fields(Codec c)
    {
        c.F(ref bet); c.F(ref lines);
    }
}

public class CSlotsMove09() : Msg(CasinoProtocol.C_SLOTS_MOVE_09)
{
    public long bet;
    public sbyte[]? locks;

    public override void Fields(Codec c)
    {
        c.F(ref bet); c.F(ref locks);
    }
}

public class CSlotsSetStops() : Msg(CasinoProtocol.C_SLOTS_SET_STOPS)
{
    public int[]? stops;

    public CSlotsSetStops(int[]? stops) : this() => this.stops = stops;

    public override void Fields(Codec c) => c.F(ref stops, true);
}
