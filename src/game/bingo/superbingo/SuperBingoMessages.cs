using Orb.Bingo.Game;
using Orb.Common.Client;

namespace Orb.Bingo.SuperBingo;

public class SSuperBingoBalanceSync : Message, IMessageSync { public long Balance; }

/// <summary>The room plays no round until other rooms are ready as well.</summary>
public class SWaitingForSuperBingoRoundSync : EmptyMessageSync;

/// <summary>The rooms for which the present one waits, and itself.</summary>
public class SWaitForRoomsSync : Message, IMessageSync
{
    /// <summary>In Unix seconds; see <see cref="Waiting"/>.</summary>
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

public class SWaitForSuperBingoMsgHandler() : EmptySyncHandler<SWaitingForSuperBingoRoundSync>(BingoProtocol.S_WAIT_FOR_SUPERBINGO_ROUND)
{
    [Inject] readonly Lazy<ScreenGameBase> _screenGame = null!;

    public override void Handle(Msg msg)
    {
        base.Handle(msg);
        if (Env.GetClient().StateId == Protocol.STATE_GAME_ROUND_END) Env.GetClient().SetState(Protocol.STATE_GAME_ENTRANCE);
        _screenGame.Value.HideFinalScreen(resetCards: false);
        _screenGame.Value.ShowWaitingForSuperBingoPanel();
    }
}

public class SWaitingForRoomMsgHandler() : PlatformSyncHandler<SWaitForRoomsSync, SWaitingForRooms>(BingoProtocol.S_WAITING_FOR_ROOMS)
{
    protected override void Fill(SWaitForRoomsSync to, SWaitingForRooms from) => (to.TimeToWait, to.Rooms, to.Status) = (from.time, from.rooms ?? [], from.status ?? []);
}
