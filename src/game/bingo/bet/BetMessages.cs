using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.Bet;

/// <summary>The winners of the bet have been shown.</summary>
public class BetWinAnimationFinishedSignal : Signal;

public class CBingoBetMakeBetNotify : Message, IMessageNotify
{
    public sbyte Type, Value;
    public long Stake;

    public override void Clear() => (Type, Value, Stake) = (0, 0, 0);
}

public class CBingoBetMakeBetNotifyHandler()
    : PlatformNotifyHandler<CBingoBetMakeBetNotify, CBingoBetMakeBet>(BingoProtocol.C_BINGO_BET_MAKE_BET)
{
    protected override void Fill(CBingoBetMakeBet to, CBingoBetMakeBetNotify from)
        => (to.type, to.stake, to.value) = (from.Type, from.Stake, from.Value);
}

public class SBingoBetBetAcceptedSync : Message, IMessageSync
{
    public sbyte Type, Value;
    public long Stake;
}

public class SBingoBetBetAcceptedHandler()
    : PlatformSyncHandler<SBingoBetBetAcceptedSync, SBingoBetBetAccepted>(BingoProtocol.S_BINGO_BET_BET_ACCEPTED)
{
    protected override void Fill(SBingoBetBetAcceptedSync to, SBingoBetBetAccepted from)
        => (to.Type, to.Stake, to.Value) = (from.type, from.stake, from.value);
}

public class SBingoBetWinnersSync : Message, IMessageSync
{
    public sbyte Type, CardSet, Ball;
    public List<SBingoBetWinners.Winner> Winners = [];

    public override void Clear() => Winners = [];
}

public class SBingoBetWinnersHandler() : PlatformSyncHandler<SBingoBetWinnersSync, SBingoBetWinners>(BingoProtocol.S_BINGO_BET_WINNERS)
{
    protected override void Fill(SBingoBetWinnersSync to, SBingoBetWinners from)
    {
        to.Type = from.type;
        to.CardSet = from.cardSet;
        to.Ball = from.ball;
        to.Winners = from.winners ?? [];
    }
}

/// <summary>The server doesn't take the bet.</summary>
public class SBingoBetRefusedSync : Message, IMessageSync
{
    public short Reason;
}

public abstract class BetRefusedHandler(short id) : PlatformSyncHandler<SBingoBetRefusedSync, Msg>(id)
{
    protected override void Fill(SBingoBetRefusedSync to, Msg from) => to.Reason = from.MessageId;
}

public class BettingDisabledHandler() : BetRefusedHandler(BingoProtocol.S_BINGO_BET_BETTING_DISABLED);

public class NeedToBuyCardHandler() : BetRefusedHandler(BingoProtocol.S_BINGO_BET_NEED_TO_BUY_CARD);

public class UnknownBetTypeHandler() : BetRefusedHandler(BingoProtocol.S_BINGO_BET_UNKNOWN_BET_TYPE);

public class AlreadyBettedHandler() : BetRefusedHandler(BingoProtocol.S_BINGO_BET_ALREADY_BETTED);

public class WrongBetHandler() : BetRefusedHandler(BingoProtocol.S_BINGO_BET_WRONG_BET);

public class NotEnoughMoneyHandler() : BetRefusedHandler(BingoProtocol.S_BINGO_BET_NOT_ENOUGH_MONEY);

public class BettingClosedHandler() : BetRefusedHandler(BingoProtocol.S_BINGO_BET_BETTING_CLOSED);
