namespace Orb.Bingo.CurrentUser.Membership;

/// <summary>What kind of member the current player is now.</summary>
public class UpdateMembershipStatusSync : Message, IMessageSync
{
    public int UserId;
    public Flags Membership;

    /// <summary>What the server has said nothing of: it stays as it was.</summary>
    public Flags Untold;

    public override void Clear() => (UserId, Membership, Untold) = (0, Flags.None, Flags.None);
}

public class UpdateMembershipStatusHandler() : PlatformSyncHandler<UpdateMembershipStatusSync, SLoginOK>(Protocol.S_LOGIN_OK)
{
    protected override void Fill(UpdateMembershipStatusSync to, SLoginOK from) => (to.UserId, to.Membership) = (from.uid,
        (from.guest ? Flags.Guest : Flags.Normal) | (from.vip ? Flags.Vip : 0) | (from.svip ? Flags.SVip : 0)
        | (from.admin ? Flags.Admin : 0) | (from.employee ? Flags.Employee : 0));
}

/// <summary>The server tells it of everybody in the room.</summary>
public class UpdateVipStatusHandler(ICurrentUserManager _currentUserManager)
    : PlatformSyncHandler<UpdateMembershipStatusSync, SUpdatePlayerVIPStatus>(Protocol.S_UPDATE_PLAYER_VIP_STATUS)
{
    public override void Handle(SUpdatePlayerVIPStatus msg)
    {
        if (_currentUserManager.IsCurrentPlayer(msg.uid)) base.Handle(msg);
    }

    protected override void Fill(UpdateMembershipStatusSync to, SUpdatePlayerVIPStatus from) =>
        (to.UserId, to.Membership, to.Untold) = (from.uid, Flags.Normal | (from.vip ? Flags.Vip : 0) | (from.svip ? Flags.SVip : 0),
            Flags.Guest | Flags.Admin | Flags.Employee);
}
