namespace com.orbalt.common.nio.cmd;

/// <summary>The envelope of the casino games, in which ids have meanings of their own.</summary>
public abstract class CasinoGameMsg(short id) : Msg(id)
{
    public Msg? msg;

    public override void Fields(Codec c) => c.Frame(ref msg, CasinoMsgFactory.INSTANCE);
}

public class SCasinoGameMsg() : CasinoGameMsg(Protocol.S_CASINO_GAME_MSG);

public class CCasinoGameMsg() : CasinoGameMsg(Protocol.C_CASINO_GAME_MSG);

public class CCasinoStartGame() : Msg(Protocol.C_CASINO_START_GAME)
{
    public int gameId, subGameId;

    public CCasinoStartGame(int gameId, int subGameId) : this() => (this.gameId, this.subGameId) = (gameId, subGameId);

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref subGameId);
    }
}

public class SBlackjackMiniConfig() : Msg(CasinoProtocol.S_BLACKJACK_CONFIG)
{
    public long[]? bets;

    public override void Fields(Codec c) => c.F(ref bets);
}

public class SBlackjackMiniDeal() : Msg(CasinoProtocol.S_BLACKJACK_DEAL, 2)
{
    public List<Card?>? hand;
    public sbyte handValue;
    public Card? dealer;
    public bool insurance, splitting, doublingDown;
    public int exp, droppedComponents;

    public override void Fields(Codec c)
    {
        c.List(ref hand, CardSerializator.Item); c.F(ref handValue); c.PlayingCard(ref dealer); c.F(ref insurance);
        c.F(ref splitting); c.F(ref doublingDown);
        if (!c.Since(1)) return;
        c.F(ref exp);
        if (!c.Since(2)) return;
        c.F(ref droppedComponents);
    }
}

public class SBlackjackMiniSplit() : Msg(CasinoProtocol.S_BLACKJACK_SPLIT, 1)
{
    public List<Card?>? leftHand, rightHand;
    public sbyte leftHandValue, rightHandValue;
    public bool canDraw;
    public int exp;

    public override void Fields(Codec c)
    {
        c.List(ref leftHand, CardSerializator.Item); c.F(ref leftHandValue); c.List(ref rightHand, CardSerializator.Item);
        c.F(ref rightHandValue); c.F(ref canDraw);
        if (!c.Since(1)) return;
        c.F(ref exp);
    }
}

public class SBlackjackMiniHit() : Msg(CasinoProtocol.S_BLACKJACK_HIT, 1)
{
    public Card? card;
    public sbyte handValue;
    public bool nextHand;
    public int exp;

    public override void Fields(Codec c)
    {
        c.PlayingCard(ref card); c.F(ref handValue); c.F(ref nextHand);
        if (!c.Since(1)) return;
        c.F(ref exp);
    }
}

public class SBlackjackMiniResult() : Msg(CasinoProtocol.S_BLACKJACK_RESULT)
{
    public List<Card?>? dealer;
    public Result? leftHand, rightHand;

    public override void Fields(Codec c)
    {
        c.List(ref dealer, CardSerializator.Item); c.Record(ref leftHand); c.Record(ref rightHand);
    }

    public class Result : IRecord
    {
        public long winnings;
        public short winType;
        public bool dealerWon;

        public void Fields(Codec c)
        {
            c.F(ref winnings); c.F(ref winType); c.F(ref dealerWon);
        }
    }
}

public class SBlackjackMiniRestore() : Msg(CasinoProtocol.S_BLACKJACK_RESTORE)
{
    public List<Card?>? leftHand, rightHand;
    public sbyte leftHandValue, rightHandValue;
    public Card? dealer;
    public bool insurance, splitting, doublingDown, isLeftHandActive;

    public override void Fields(Codec c)
    {
        c.List(ref leftHand, CardSerializator.Item); c.F(ref leftHandValue); c.List(ref rightHand, CardSerializator.Item);
        c.F(ref rightHandValue); c.PlayingCard(ref dealer); c.F(ref insurance); c.F(ref splitting);
        c.F(ref doublingDown); c.F(ref isLeftHandActive);
    }
}

public class SVideoPokerMiniConfig() : Msg(CasinoProtocol.S_VIDEO_POKER_CONFIG)
{
    public long[]? bets;
    public short[]? payoutTable;

    public override void Fields(Codec c)
    {
        c.F(ref bets); c.F(ref payoutTable);
    }
}

public class SVideoPokerMiniDeal() : Msg(CasinoProtocol.S_VIDEO_POKER_DEAL, 2)
{
    public long bet;
    public List<Card?>? hand;
    public int exp, droppedComponents;

    public override void Fields(Codec c)
    {
        c.F(ref bet); c.List(ref hand, CardSerializator.Item);
        if (!c.Since(1)) return;
        c.F(ref exp);
        if (!c.Since(2)) return;
        c.F(ref droppedComponents);
    }
}

public class CVideoPokerMiniMove() : Msg(CasinoProtocol.C_VIDEO_POKER_DRAW)
{
    public List<Card?>? pick;

    public override void Fields(Codec c) => c.List(ref pick, CardSerializator.Item);
}

public class SVideoPokerMiniResult() : Msg(CasinoProtocol.S_VIDEO_POKER_RESULT)
{
    public sbyte winType;
    public long winnings;
    public List<Card?>? hand;

    public override void Fields(Codec c)
    {
        c.F(ref winType); c.F(ref winnings); c.List(ref hand, CardSerializator.Item);
    }
}

public class SHiLoMiniConfig() : Msg(CasinoProtocol.S_HI_LO_CONFIG)
{
    public long[]? bets;

    public override void Fields(Codec c) => c.F(ref bets);
}

public class SHiLoMiniMove() : Msg(CasinoProtocol.S_HI_LO_MOVE, 2)
{
    public Card? card;
    public double[]? payouts;
    public long winnings, luckyCoin;
    public bool gameOver;
    public int exp, droppedComponents;

    public override void Fields(Codec c)
    {
        c.PlayingCard(ref card); c.F(ref payouts); c.F(ref winnings); c.F(ref gameOver); c.F(ref luckyCoin);
        if (!c.Since(1)) return;
        c.F(ref exp);
        if (!c.Since(2)) return;
        c.F(ref droppedComponents);
    }
}

public class SKenoClubMiniConfig() : Msg(CasinoProtocol.S_KENO_CONFIG)
{
    public long[]? bets;
    public List<double[]?>? payoutTable;

    public override void Fields(Codec c)
    {
        c.F(ref bets); c.List(ref payoutTable, Item.Doubles);
    }
}

public class CKenoClubMiniMove() : Msg(CasinoProtocol.C_KENO_MOVE)
{
    public long bet;
    public sbyte[]? pick;

    public override void Fields(Codec c)
    {
        c.F(ref bet); c.F(ref pick);
    }
}

public class SKenoClubMiniMove() : Msg(CasinoProtocol.S_KENO_MOVE, 2)
{
    public long winnings;
    public sbyte[]? balls;
    public bool extraBalls;
    public int exp, droppedComponents;

    public override void Fields(Codec c)
    {
        c.F(ref winnings); c.F(ref balls); c.F(ref extraBalls);
        if (!c.Since(1)) return;
        c.F(ref exp);
        if (!c.Since(2)) return;
        c.F(ref droppedComponents);
    }
}

public class SPyramidKenoMiniConfig() : Msg(CasinoProtocol.S_PYRAMID_KENO_CONFIG)
{
    public long[]? bets;
    public List<double[]?>? payoutTable;

    public override void Fields(Codec c)
    {
        c.F(ref bets); c.List(ref payoutTable, Item.Doubles);
    }
}

public class CPyramidKenoMiniMove() : Msg(CasinoProtocol.C_PYRAMID_KENO_MOVE)
{
    public long bet;
    public sbyte[]? pick;

    public override void Fields(Codec c)
    {
        c.F(ref bet); c.F(ref pick);
    }
}

public class SPyramidKenoMiniMove() : Msg(CasinoProtocol.S_PYRAMID_KENO_MOVE, 1)
{
    public long winnings;
    public sbyte[]? balls;
    public int exp, droppedComponents;
    public bool lastBallHit;

    public override void Fields(Codec c)
    {
        c.F(ref winnings); c.F(ref balls); c.F(ref exp); c.F(ref lastBallHit);
        if (!c.Since(1)) return;
        c.F(ref droppedComponents);
    }
}

public class SMoneyWheelMiniConfig() : Msg(CasinoProtocol.S_MONEY_WHEEL_CONFIG)
{
    public long[]? bets;
    public sbyte maxPick;
    public short[]? payoutTable;
    public sbyte[]? wheel;

    public override void Fields(Codec c)
    {
        c.F(ref bets); c.F(ref maxPick); c.F(ref payoutTable); c.F(ref wheel);
    }
}

public class CMoneyWheelMiniMove() : Msg(CasinoProtocol.C_MONEY_WHEEL_MOVE)
{
    public long bet;
    public sbyte[]? pick;

    public override void Fields(Codec c)
    {
        c.F(ref bet); c.F(ref pick);
    }
}

public class SMoneyWheelMiniMove() : Msg(CasinoProtocol.S_MONEY_WHEEL_MOVE, 2)
{
    public sbyte sector;
    public long winnings;
    public int exp, droppedComponents;

    public override void Fields(Codec c)
    {
        c.F(ref sector); c.F(ref winnings);
        if (!c.Since(1)) return;
        c.F(ref exp);
        if (!c.Since(2)) return;
        c.F(ref droppedComponents);
    }
}
