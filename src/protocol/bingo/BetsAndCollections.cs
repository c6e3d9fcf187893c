namespace com.orbalt.bingo.nio.cmd;

public class CBingoBetMakeBet() : Msg(BingoProtocol.C_BINGO_BET_MAKE_BET)
{
    public sbyte type, value;
    public long stake;

    public override void Fields(Codec c)
    {
        c.F(ref type); c.F(ref stake); c.F(ref value);
    }
}

public class SBingoBetBetAccepted() : Msg(BingoProtocol.S_BINGO_BET_BET_ACCEPTED)
{
    public sbyte type, value;
    public long stake;

    public override void Fields(Codec c)
    {
        c.F(ref type); c.F(ref stake); c.F(ref value);
    }
}

public class SBingoBetWinners() : Msg(BingoProtocol.S_BINGO_BET_WINNERS, 1)
{
    public sbyte type, cardSet, ball;
    public List<Winner>? winners;

    public override void Fields(Codec c)
    {
        c.F(ref type); c.F(ref cardSet); c.F(ref ball); c.List(ref winners);
        if (!c.Since(1)) return;
        c.Supplement(ref winners, 1);
    }

    public class Winner : IRecord
    {
        public string? name, clanName;
        public long winnings, clanId;
        public sbyte clanAvatarId;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref name); c.F(ref winnings);
            }
            if (c.In(1))
            {
                c.F(ref clanId); c.F(ref clanName); c.F(ref clanAvatarId);
            }
        }
    }
}

public class SBingoSlotsSettings() : Msg(BingoProtocol.S_SLOTS_SETTINGS)
{
    public long[]? bets;
    public sbyte linesMin, linesMax;

    public override void Fields(Codec c)
    {
        c.F(ref bets); c.F(ref linesMin); c.F(ref linesMax);
    }
}

public class CBingoSlotsMove() : CSlotsMoveMini(BingoProtocol.C_SLOTS_MOVE);

public class SBingoCollections() : Msg(BingoProtocol.S_BINGO_COLLECTIONS)
{
    public int[]? collections, items;

    public override void Fields(Codec c)
    {
        c.F(ref collections); c.F(ref items);
    }
}

public class SBingoCollectionsInfo() : Msg(BingoProtocol.S_BINGO_COLLECTIONS_INFO, 1)
{
    public List<Collection>? collections;
    public List<Item>? items;

    public override void Fields(Codec c)
    {
        c.List(ref collections); c.List(ref items);
        if (!c.Since(1)) return;
        c.Supplement(ref collections, 1);
    }

    public class Collection : IRecord
    {
        public int id, name, expirationDate;
        public string? rarity, rewardType, reward;
        public long[]? stakes;
        public int[]? items;
        public bool readOnly;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref id); c.F(ref name); c.F(ref rarity); c.F(ref rewardType); c.F(ref reward); c.F(ref stakes); c.F(ref items);
                c.F(ref readOnly);
            }
            if (c.In(1)) c.F(ref expirationDate);
        }
    }

    public class Item : IRecord
    {
        public int id, name, collectionId;

        public void Fields(Codec c)
        {
            c.F(ref id); c.F(ref name); c.F(ref collectionId);
        }
    }
}

public class CCollectTutorialReward() : Msg(BingoProtocol.C_COLLECT_TUTORIAL_REWARD)
{
    public bool auto;
    public long rewardType;

    public override void Fields(Codec c)
    {
        c.F(ref auto); c.F(ref rewardType);
    }
}
