using Orb.Bingo.Friends;
using Orb.Bingo.PlayerList;

namespace Orb.Common.Clan.Membership;

public interface IClanMemberMembershipManager
{
    event Action<int, Flags>? UserMembershipChanged;

    /// <summary>None for somebody unknown.</summary>
    Flags GetUserMembership(int userId);
}

public class ClanMemberMembershipManager(IMessageSubscriber messageSubscriber, IClansManager _clansManager)
    : PlayerAttribute<SUpdateClanMemberMembershipSync, Flags>(messageSubscriber), IClanMemberMembershipManager
{
    public event Action<int, Flags>? UserMembershipChanged;
    public Flags GetUserMembership(int userId) => Of(userId);

    /// <summary>Only what is gained is news.</summary>
    protected override void OnMessage(SUpdateClanMemberMembershipSync m)
    {
        var (id, membership) = (m.UserId, m.Membership);
        if (Knows(id, out var known) ? (membership & ~known) == 0 : _clansManager.GetClanByUser(id) != _clansManager.MyClan) return;
        Store(id, membership);
        UserMembershipChanged?.Invoke(id, membership);
    }
}

public class SUpdateClanMemberMembershipSync : Message, IBuddyNewsSync
{
    public int UserId;
    public Flags Membership;

    public void Take(SUpdateBuddy u) => (UserId, Membership) = (u.buddyId, u.MembershipFlags());
}

public class SUpdateClanMemberListMembershipHandler : BuddyListHandler<SUpdateClanMemberMembershipSync>;

public class SUpdateClanMemberMembershipHandler : UpdateBuddyHandler<SUpdateClanMemberMembershipSync>;

public class ClanMembershipInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ClanMemberMembershipManager>();
}
