using Orb.Bingo.CurrentUser;

namespace Orb.Bingo.PlayerList.Membership;

/// <summary>What kinds of members the players are.</summary>
public interface IPlayerListMembershipManager
{
    event Action<int, Flags>? UserMembershipChanged;
    Flags GetUserMembership(int userId);
}

public class PlayerListMembershipManager(IMessageSubscriber messageSubscriber)
    : PlayerAttribute<SUpdatePlayerMembershipSync, Flags>(messageSubscriber), IPlayerListMembershipManager
{
    public event Action<int, Flags>? UserMembershipChanged;
    public Flags GetUserMembership(int userId) => Of(userId);

    /// <summary>As with the current player, a membership that ends is kept until something is won.</summary>
    protected override void OnMessage(SUpdatePlayerMembershipSync m)
    {
        var (id, known) = (m.UserId, Of(m.UserId));
        var membership = m.Membership | known & m.Untold;
        if (membership.HasFlag(Flags.Guest)) membership &= ~Flags.Normal;
        if (Knows(id, out _) && (membership & ~known) == 0) return;
        Store(id, membership);
        UserMembershipChanged?.Invoke(id, membership);
    }
}

public class SUpdatePlayerMembershipSync : Message, IPlayerValueSync
{
    public int UserId;
    public Flags Membership;

    /// <summary>What the server has said nothing of: it stays as it was.</summary>
    public Flags Untold;

    public override void Clear() => Untold = Flags.None;

    public void Take(SPlayerList.Entry player) => (UserId, Membership) = (player.uid, (player.guest ? Flags.Guest : Flags.Normal)
        | (player.vip ? Flags.Vip : 0) | (player.svip ? Flags.SVip : 0) | (player.admin ? Flags.Admin : 0)
        | (player.employee ? Flags.Employee : 0));
}

public class SAddPlayerHandler : AddPlayerHandler<SUpdatePlayerMembershipSync>;

public class SPlayerListHandler : PlayerListHandler<SUpdatePlayerMembershipSync>;

public class SUpdatePlayerMembershipHandler()
    : PlatformSyncHandler<SUpdatePlayerMembershipSync, SUpdatePlayerVIPStatus>(Protocol.S_UPDATE_PLAYER_VIP_STATUS)
{
    protected override void Fill(SUpdatePlayerMembershipSync to, SUpdatePlayerVIPStatus from) =>
        (to.UserId, to.Membership, to.Untold) = (from.uid, Flags.Normal | (from.vip ? Flags.Vip : 0) | (from.svip ? Flags.SVip : 0),
            Flags.Guest | Flags.Admin | Flags.Employee);
}

public class PlayerListMembershipInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListMembershipManager>();
}
