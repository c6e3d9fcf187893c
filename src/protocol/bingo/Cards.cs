namespace com.orbalt.bingo.nio.cmd;

/// <summary>A card of 5 rows and columns; a number of 0 is an empty cell.</summary>
public class SSetCard() : Msg(BingoProtocol.S_SET_CARD, 2)
{
    public int id, rest, item, exp;
    public List<int[]?>? data;
    public List<bool[]?>? pattern;

    /// <summary>The cells that carry the item: bit 5 × row + column.</summary>
    public long itemPattern;

    public override void Fields(Codec c)
    {
        c.F(ref id); c.F(ref rest); c.List(ref data, Item.Int32s, full: true); c.List(ref pattern, Item.Bools, full: true); c.F(ref item);
        c.F(ref itemPattern);
        if (!c.Since(2)) return;
        c.F(ref exp);
    }
}

/// <summary>A card of 3 rows and 9 columns. Cells are numbered row by row, in the bit sets too.</summary>
public class SNinetyBallSetCard() : Msg(BingoProtocol.S_NINETY_BALL_SET_CARD)
{
    public int cardId, rest, scratched, item, exp;
    public sbyte[]? data;
    public long itemPattern;

    public override void Fields(Codec c)
    {
        c.F(ref cardId); c.F(ref rest); c.F(ref data, full: true); c.F(ref scratched); c.F(ref item); c.F(ref itemPattern); c.F(ref exp);
    }
}

/// <summary>A cell was daubed, at row x and column y, or none (-1): then only the balls to go have changed.</summary>
public class SUpdateCard() : Msg(BingoProtocol.S_UPDATE_CARD, 1)
{
    public int id, x, y, rest, piecesCollected;
    public bool pieceCollected;

    public override void Fields(Codec c)
    {
        c.F(ref id); c.F(ref x); c.F(ref y); c.F(ref rest); c.F(ref pieceCollected); c.F(ref piecesCollected);
    }
}

public class CScratch() : Msg(BingoProtocol.C_SCRATCH)
{
    public int cardId, x, y;

    public override void Fields(Codec c)
    {
        c.F(ref cardId); c.F(ref x); c.F(ref y);
    }
}

public class SLotteryCard() : Msg(BingoProtocol.S_LOTTERY_CARD)
{
    public sbyte id;
    public int type;

    public override void Fields(Codec c)
    {
        c.F(ref id); c.F(ref type);
    }
}

public class SBall() : Msg(BingoProtocol.S_BALL)
{
    public sbyte ball, total, cardSet;

    public override void Fields(Codec c)
    {
        c.F(ref ball); c.F(ref total); c.F(ref cardSet);
    }
}

public class SBalls() : Msg(BingoProtocol.S_BALLS, 1)
{
    public List<sbyte[]?>? balls;

    public override void Fields(Codec c) => c.List(ref balls, Item.Int8s);
}

public class SWinners() : Msg(BingoProtocol.S_WINNERS, 1)
{
    public short type;
    public sbyte ball, cardSet;
    public List<Winner>? winners;

    public override void Fields(Codec c)
    {
        c.F(ref type); c.F(ref ball); c.List(ref winners, full: true); c.F(ref cardSet);
        if (!c.Since(1)) return;
        c.Supplement(ref winners, 1, all: true);
    }

    public class Winner : IRecord
    {
        public string? name, clanName;
        public long winst, clanId;
        public sbyte numOfCards, clanAvatarId;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref name); c.F(ref winst); c.F(ref numOfCards);
            }
            if (c.In(1))
            {
                c.F(ref clanId); c.F(ref clanName); c.F(ref clanAvatarId);
            }
        }
    }
}

public class SBingoRoundResult : SRoundResult
{
    public int nextRoundDelay, scratched;
    public sbyte balls;
    public short totalPlayers, cards;
    public bool isCardRecordingEnabled;
    public List<EntryExtras>? playerExtras;

    public override void Fields(Codec c)
    {
        base.Fields(c);
        c.F(ref nextRoundDelay);
        if (!c.Since(1)) return;
        c.F(ref balls); c.F(ref totalPlayers); c.F(ref cards); c.F(ref scratched);
        if (!c.Since(3)) return;
        c.F(ref isCardRecordingEnabled);
        if (!c.Since(6)) return;
        c.List(ref playerExtras);
    }

    public class EntryExtras : IRecord
    {
        public string? name, statusMsg;
        public long activeDauberId;

        public void Fields(Codec c)
        {
            c.F(ref name); c.F(ref statusMsg); c.F(ref activeDauberId);
        }
    }
}
