using Orb.Bingo.CurrentUser;
using Orb.Bingo.Logger.Network;

namespace Orb.Bingo.PlayerList.Status;

public interface IPlayerListStatusManager
{
    /// <summary>Player and status.</summary>
    event Action<int, int>? UserStatusChanged;

    /// <summary>What the server last said of a player in the room; 0 when it said nothing.</summary>
    int GetUserStatus(int userId);

    /// <summary>Whether the status is the dauber that the player holds.</summary>
    bool IsStatusDauber(int status);
}

public class PlayerListStatusManager(IMessageSubscriber messageSubscriber)
    : PlayerAttribute<SUpdatePlayerStatusSync, int>(messageSubscriber), IPlayerListStatusManager
{
    public event Action<int, int>? UserStatusChanged;
    public int GetUserStatus(int userId) => Of(userId);
    public bool IsStatusDauber(int status) => status > Protocol.STATUS_INVISIBLE;

    protected override void OnMessage(SUpdatePlayerStatusSync m)
    {
        var (id, status) = (m.UserId, m.Status);
        if (Changed(id, status)) UserStatusChanged?.Invoke(id, status);
    }
}

public class SUpdatePlayerStatusSync : Message, IPlayerNewsSync, ITraceLogSignal
{
    public int UserId, Status;

    /// <summary>What the player has chosen to be; -1 when the server didn't say.</summary>
    public int PersonalStatus = -1;

    public override void Clear() => PersonalStatus = -1;

    public void Take(SPlayerList.Entry player) => (UserId, Status) = (player.uid, player.status);
    public void Take(SUpdatePlayers.User player) => (UserId, Status) = (player.uid, player.status);
}

public class SAddPlayerHandler : AddPlayerHandler<SUpdatePlayerStatusSync>;

public class SPlayerListHandler : PlayerListHandler<SUpdatePlayerStatusSync>;

public class SUpdatePlayersHandler : PlayerNewsHandler<SUpdatePlayerStatusSync>;

public class SUpdatePlayerStatusHandler()
    : PlatformSyncHandler<SUpdatePlayerStatusSync, SUpdatePlayerStatus>(Protocol.S_UPDATE_PLAYER_STATUS)
{
    protected override void Fill(SUpdatePlayerStatusSync to, SUpdatePlayerStatus from)
        => (to.UserId, to.Status, to.PersonalStatus) = (from.uid, from.status, from.personalStatus);
}

public class PlayerListStatusInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListStatusManager>();
}
