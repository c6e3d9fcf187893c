namespace com.orbalt.common.nio.cmd;

public class SRoundResult() : Msg(Protocol.S_ROUND_RESULT, 7)
{
    public long roundId, pot;
    public int gsid, roundTime;
    public bool money, bankDisconnected, competitionMode, rule80;
    public List<Entry>? players;

    public override void Fields(Codec c)
    {
        c.F(ref roundId); c.F(ref gsid); c.F(ref pot); c.F(ref money); c.F(ref bankDisconnected); c.F(ref competitionMode);
        c.F(ref rule80); c.List(ref players, full: true); c.F(ref roundTime);
        if (!c.Since(4)) return;
        c.Supplement(ref players, 4);
        if (!c.Since(5)) return;
        c.Supplement(ref players, 5);
        if (!c.Since(7)) return;
        c.Supplement(ref players, 7);
    }

    public class Entry : IRecord
    {
        public short place, gainExp;
        public string? name, clanName, icon, statusMsg;
        public long exp, gainMoney, clanId;
        public int bonuses;
        public bool left, vip, svip, admin;
        public sbyte levelProgressionSegment, clanAvatarId;
        public long[]? activeGameItems;

        string? IRecord.LogOrder => "place name exp levelProgressionSegment";

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref place); c.F(ref name); c.F(ref exp); c.F(ref gainExp); c.F(ref bonuses); c.F(ref gainMoney); c.F(ref left);
            }
            if (c.In(4)) c.F(ref levelProgressionSegment);
            if (c.In(5))
            {
                c.F(ref clanId); c.F(ref clanName); c.F(ref clanAvatarId);
            }
            if (c.In(7))
            {
                c.F(ref vip); c.F(ref svip); c.F(ref admin); c.F(ref icon); c.F(ref statusMsg); c.F(ref activeGameItems);
            }
        }
    }
}

public class SPersonalRoundResultMsg() : Msg(Protocol.S_PERSONAL_ROUND_RESULT, 2)
{
    public int gainExp, bonuses, place;
    public Dictionary<int, int>? statChanges;
    public int[]? drop;
    public bool voucherEarned;
    public long voucherValue;

    public override void Fields(Codec c)
    {
        c.F(ref gainExp); c.F(ref bonuses); c.F(ref place); c.Map(ref statChanges, Item.Int32, Item.Int32); c.F(ref drop);
        if (!c.Since(1)) return;
        c.F(ref voucherEarned);
        if (!c.Since(2)) return;
        c.F(ref voucherValue);
    }
}

public class SWinnings() : Msg(Protocol.S_WINNINGS)
{
    public long[]? winnings;

    public override void Fields(Codec c) => c.F(ref winnings);
}

public class CPayTransaction() : Msg(Protocol.C_PAY_TRANSACTION)
{
    public int gameId, perkMask;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref perkMask);
    }
}

public class SPayTransaction() : Msg(Protocol.S_PAY_TRANSACTION)
{
    public int reason;
    public long balance;
    public string? technicalMsg;

    public override void Fields(Codec c)
    {
        c.F(ref reason); c.F(ref balance); c.F(ref technicalMsg);
    }
}

public class SRepayTransaction() : Msg(Protocol.S_REPAY_TRANSACTION)
{
    public bool timeout;
    public string? creatorName;

    public override void Fields(Codec c)
    {
        c.F(ref timeout); c.F(ref creatorName);
    }
}

public class SShareThatIWon() : Msg(Protocol.S_SHARE_THAT_I_WON, 1)
{
    public int uid, type;
    public long itemId;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref type);
        if (!c.Since(1)) return;
        c.F(ref itemId);
    }
}

public class SSharePurchase() : Msg(Protocol.S_SHARE_PURCHASE)
{
    public int uid, aid;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref aid);
    }
}

public class CFBShare() : Msg(Protocol.C_FB_SHARE, 2)
{
    public int type;
    public long value;
    public string? publishInfo, message;
    public List<string?>? opponents;

    public override void Fields(Codec c)
    {
        c.F(ref type); c.F(ref value); c.F(ref publishInfo);
        if (!c.Since(1)) return;
        c.List(ref opponents, Item.String);
        if (!c.Since(2)) return;
        c.F(ref message);
    }
}
