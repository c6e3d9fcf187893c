using Orb.Bingo.CurrentUser;
using Orb.Bingo.Logger.Network;

namespace Orb.Bingo.PlayerList.Clan;

/// <summary>All empty for a player without a clan.</summary>
public readonly record struct PlayerListClan(long ClanId, string? ClanName, sbyte ClanAvatarId);

public interface IPlayerListClanManager
{
    event Action<int, PlayerListClan>? PlayerClanChanged;
    PlayerListClan GetPlayerClan(int userId);
}

public class PlayerListClanManager(IMessageSubscriber messageSubscriber)
    : PlayerAttribute<UpdateUserClanSync, PlayerListClan>(messageSubscriber), IPlayerListClanManager
{
    public event Action<int, PlayerListClan>? PlayerClanChanged;
    public PlayerListClan GetPlayerClan(int userId) => Of(userId);

    protected override void OnMessage(UpdateUserClanSync m)
    {
        var (id, clan) = (m.UserId, new PlayerListClan(m.ClanId, m.ClanName, m.ClanAvatarId));
        if (Changed(id, clan)) PlayerClanChanged?.Invoke(id, clan);
    }
}

public class UpdateUserClanSync : Message, IPlayerValueSync, ITraceLogSignal
{
    public int UserId;
    public long ClanId;
    public string? ClanName;
    public sbyte ClanAvatarId;

    public void Take(SPlayerList.Entry player)
    {
        UserId = player.uid;
        ClanId = player.clanId;
        ClanName = player.clanName;
        ClanAvatarId = player.clanAvatarId;
    }
}

public class SAddPlayerHandler : AddPlayerHandler<UpdateUserClanSync>;

public class SPlayerListHandler : PlayerListHandler<UpdateUserClanSync>;

public class SUpdatePlayerClanHandler() : PlatformSyncHandler<UpdateUserClanSync, SUpdatePlayerClan>(Protocol.S_UPDATE_PLAYER_CLAN)
{
    protected override void Fill(UpdateUserClanSync to, SUpdatePlayerClan from)
    {
        to.UserId = from.uid;
        to.ClanId = from.clanId;
        to.ClanName = from.clanName;
        to.ClanAvatarId = from.clanAvatarId;
    }
}

public class PlayerListClanInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListClanManager>();
}
