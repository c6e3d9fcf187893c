using Orb.Bingo.PlayerList;

namespace Orb.Bingo.Friends.Membership;

public interface IFriendsMembershipManager
{
    event Action<int, Flags>? FriendMembershipChanged;

    /// <summary>None for somebody unknown.</summary>
    Flags GetFriendMembership(int userId);
}

public class FriendsMembershipManager(IMessageSubscriber messageSubscriber)
    : PlayerAttribute<SUpdateFriendMembershipSync, Flags>(messageSubscriber), IFriendsMembershipManager
{
    public event Action<int, Flags>? FriendMembershipChanged;
    public Flags GetFriendMembership(int userId) => Of(userId);

    protected override void OnMessage(SUpdateFriendMembershipSync m)
    {
        var (id, membership) = (m.UserId, m.Membership);
        if (Changed(id, membership)) FriendMembershipChanged?.Invoke(id, membership);
    }
}

public class SUpdateFriendMembershipSync : Message, IBuddyNewsSync
{
    public int UserId;
    public Flags Membership;

    public void Take(SUpdateBuddy u) => (UserId, Membership) = (u.buddyId, u.MembershipFlags());
}

public class SBuddyListHandler : BuddyListHandler<SUpdateFriendMembershipSync>;

public class SUpdateBuddyHandler : UpdateBuddyHandler<SUpdateFriendMembershipSync>;

public class FriendsMembershipInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FriendsMembershipManager>();
}
