using Orb.Bingo.Logger.Network;
using Orb.Bingo.PlayerList;

namespace Orb.Bingo.Friends.Clan;

/// <summary>All empty for somebody unknown.</summary>
public readonly record struct FriendsClan(long ClanId, string? ClanName, sbyte ClanAvatarId);

public interface IFriendsClanManager
{
    event Action<int, FriendsClan>? FriendClanChanged;
    FriendsClan GetFriendClan(int userId);
}

public class FriendsClanManager(IMessageSubscriber messageSubscriber)
    : PlayerAttribute<UpdateFriendClanSync, FriendsClan>(messageSubscriber), IFriendsClanManager
{
    public event Action<int, FriendsClan>? FriendClanChanged;
    public FriendsClan GetFriendClan(int userId) => Of(userId);

    protected override void OnMessage(UpdateFriendClanSync m)
    {
        var (id, clan) = (m.UserId, new FriendsClan(m.ClanId, m.ClanName, m.ClanAvatarId));
        if (Changed(id, clan)) FriendClanChanged?.Invoke(id, clan);
    }
}

public class UpdateFriendClanSync : Message, IBuddyNewsSync, ITraceLogSignal
{
    public int UserId;
    public long ClanId;
    public string? ClanName;
    public sbyte ClanAvatarId;

    public void Take(SUpdateBuddy u)
    {
        UserId = u.buddyId;
        ClanId = u.clanId;
        ClanName = u.clanName;
        ClanAvatarId = u.clanAvatarId;
    }
}

public class SBuddyListHandler : BuddyListHandler<UpdateFriendClanSync>;

public class SUpdateBuddyHandler : UpdateBuddyHandler<UpdateFriendClanSync>;

public class FriendsClanInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FriendsClanManager>();
}
