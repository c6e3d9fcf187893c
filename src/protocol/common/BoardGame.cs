namespace com.orbalt.common.nio.cmd;

public class SBoardGame() : Msg(Protocol.S_BOARDGAME)
{
    public long eventId, eventEndDate, pathId, dicePowerBalance;
    public BoardGameMap? map;
    public short mapPosition;

    public override void Fields(Codec c)
    {
        c.F(ref eventId); c.F(ref eventEndDate); c.F(ref pathId); c.F(ref dicePowerBalance); c.Opt(ref map); c.F(ref mapPosition);
    }
}

public class SBoardGameMove() : ResultMsg(Protocol.S_BOARDGAME_MOVE)
{
    public long dicePowerBalance;
    public short fromMapPosition;
    public List<Move>? moves;
    public BoardGameMap? nextMap;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref dicePowerBalance); c.F(ref fromMapPosition); c.List(ref moves); c.Opt(ref nextMap);
    }

    public class Move : IRecord
    {
        public short to;
        public long value;
        public sbyte die1, die2;

        public void Fields(Codec c)
        {
            c.F(ref to); c.F(ref value); c.F(ref die1); c.F(ref die2);
        }
    }
}

public class SBoardGameDicePowerReceived() : Msg(Protocol.S_BOARDGAME_DICE_POWER_RECEIVED)
{
    public long balance, received;

    public override void Fields(Codec c)
    {
        c.F(ref balance); c.F(ref received);
    }
}

public class SBoardGameEventFinished() : Msg(Protocol.S_BOARDGAME_EVENT_FINISHED)
{
    public long eventId;

    public override void Fields(Codec c) => c.F(ref eventId);
}

public class CBoardGameMove() : Msg(Protocol.C_BOARDGAME_MOVE);
