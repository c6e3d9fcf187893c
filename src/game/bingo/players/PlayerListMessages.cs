using Orb.Bingo.Logger.Network;

namespace Orb.Bingo.PlayerList;

/// <summary>A player is in the room: he has come, or we have.</summary>
public class SAddPlayerSync : Message, IMessageSync, ITraceLogSignal
{
    public SPlayerList.Entry? Player;
}

// These two come after the handlers of single values: whoever hears of a new player can ask for his coins at once.

public class SAddPlayerHandler() : PlatformSyncHandler<SAddPlayerSync, SAddPlayer>(Protocol.S_ADD_PLAYER)
{
    protected override void Fill(SAddPlayerSync to, SAddPlayer from) => to.Player = from.info;
}

public class SPlayerListHandler() : PlatformSyncHandler<SAddPlayerSync, SPlayerList>(Protocol.S_PLAYER_LIST)
{
    public override void Handle(SPlayerList msg)
    {
        foreach (var player in msg.players ?? [])
        {
            var message = GetMessage();
            message.Player = player;
            Send(message);
        }
    }
}

/// <summary>A player has left the room.</summary>
public class SRemovePlayerSync : Message, IMessageSync
{
    public int UserId;
}

public class SRemovePlayerHandler() : PlatformSyncHandler<SRemovePlayerSync, Msg.Int>(Protocol.S_REMOVE_PLAYER)
{
    protected override void Fill(SRemovePlayerSync to, Msg.Int from) => to.UserId = from.Value;
}
