namespace Orb.Bingo.SuperBingo;

public class SSuperBingoBalanceSync : Message, IMessageSync
{
    public long Balance;
}

/// <summary>The room plays no round until other rooms are ready as well.</summary>
public class SWaitingForSuperBingoRoundSync : EmptyMessageSync;

/// <summary>The rooms for which the current one waits, and itself.</summary>
public class SWaitForRoomsSync : Message, IMessageSync
{
    /// <summary>In Unix seconds, later than the start of the round; the waiting panel knows by how much.</summary>
    public int TimeToWait;

    /// <summary>Ports.</summary>
    public int[] Rooms = [];

    /// <summary>Which of them are ready.</summary>
    public bool[] Status = [];
}

public class SSuperBingoBalanceHandler() : PlatformSyncHandler<SSuperBingoBalanceSync, Msg.LongM>(BingoProtocol.S_SB_BALANCE)
{
    protected override void Fill(SSuperBingoBalanceSync to, Msg.LongM from) => to.Balance = from.Value;
}

public class SWaitForSuperBingoMsgHandler() : EmptySyncHandler<SWaitingForSuperBingoRoundSync>(BingoProtocol.S_WAIT_FOR_SUPERBINGO_ROUND);

public class SWaitingForRoomMsgHandler() : PlatformSyncHandler<SWaitForRoomsSync, SWaitingForRooms>(BingoProtocol.S_WAITING_FOR_ROOMS)
{
    protected override void Fill(SWaitForRoomsSync to, SWaitingForRooms from)
        => (to.TimeToWait, to.Rooms, to.Status) = (from.time, from.rooms ?? [], from.status ?? []);
}
