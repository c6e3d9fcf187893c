namespace Orb.Bingo.BoardGame;

// ---- from the server

/// <summary>Where the player stands in the event. Without a board there is none for him.</summary>
public class SBoardGameSync : Message, IMessageSync
{
    public long EventId, EventEndDate, PathId, DicePowerBalance;
    public BoardGameMap? Map;
    public short MapPosition;
}

public class SBoardGameDicePowerReceivedSync : Message, IMessageSync
{
    public long Balance, Received;
}

public class SBoardGameMoveSync : Message, IMessageSync
{
    public sbyte StatusCode;
    public long DicePowerBalance;
    public short FromMapPosition;
    public List<SBoardGameMove.Move>? Moves;
    public BoardGameMap? NextMap;
}

public class SBoardGameEventFinishedSync : Message, IMessageSync
{
    public long EventId;
}

public class SBoardGameHandler() : PlatformSyncHandler<SBoardGameSync, SBoardGame>(Protocol.S_BOARDGAME)
{
    protected override void Fill(SBoardGameSync to, SBoardGame from)
    {
        (to.EventId, to.EventEndDate, to.PathId) = (from.eventId, from.eventEndDate, from.pathId);
        (to.DicePowerBalance, to.Map, to.MapPosition) = (from.dicePowerBalance, from.map, from.mapPosition);
    }
}

public class SBoardGameDicePowerReceivedHandler()
    : PlatformSyncHandler<SBoardGameDicePowerReceivedSync, SBoardGameDicePowerReceived>(Protocol
        .S_BOARDGAME_DICE_POWER_RECEIVED)
{
    protected override void Fill(SBoardGameDicePowerReceivedSync to, SBoardGameDicePowerReceived from)
        => (to.Balance, to.Received) = (from.balance, from.received);
}

public class SBoardGameMoveHandler()
    : PlatformSyncHandler<SBoardGameMoveSync, SBoardGameMove>(Protocol.S_BOARDGAME_MOVE)
{
    protected override void Fill(SBoardGameMoveSync to, SBoardGameMove from)
    {
        (to.StatusCode, to.DicePowerBalance, to.FromMapPosition) =
            (from.statusCode, from.dicePowerBalance, from.fromMapPosition);
        (to.Moves, to.NextMap) = (from.moves, from.nextMap);
    }
}

public class SBoardGameEventFinishedHandler()
    : PlatformSyncHandler<SBoardGameEventFinishedSync, SBoardGameEventFinished>(Protocol.S_BOARDGAME_EVENT_FINISHED)
{
    protected override void Fill(SBoardGameEventFinishedSync to, SBoardGameEventFinished from)
        => to.EventId = from.eventId;
}

// ---- to the server

public class CBoardGameMoveNotify : EmptyMessageNotify;

/// <summary>Staff only.</summary>
public class CAddDicePowerNotify : Message, IMessageNotify
{
    public string UserName = "";
    public int Amount;
}

/// <summary>Staff only.</summary>
public class CSetBoardGameDiceNotify : Message, IMessageNotify
{
    public int DiceValue1, DiceValue2;
}

public class CBoardGameMoveHandler()
    : PlatformNotifyHandler<CBoardGameMoveNotify, CBoardGameMove>(Protocol.C_BOARDGAME_MOVE)
{
    protected override void Fill(CBoardGameMove to, CBoardGameMoveNotify from) { }
}

public class CAddDicePowerHandler()
    : PlatformNotifyHandler<CAddDicePowerNotify, CReqCheatCommand>(Protocol.C_REQ_CHEAT_COMMAND)
{
    protected override void Fill(CReqCheatCommand to, CAddDicePowerNotify from)
        => to.command = $"/addDicePower {from.UserName} {from.Amount}";
}

public class CSetBoardGameDiceHandler()
    : PlatformNotifyHandler<CSetBoardGameDiceNotify, CReqCheatCommand>(Protocol.C_REQ_CHEAT_COMMAND)
{
    protected override void Fill(CReqCheatCommand to, CSetBoardGameDiceNotify from)
        => to.command = $"/boardGameSetDice {from.DiceValue1} {from.DiceValue2}";
}
