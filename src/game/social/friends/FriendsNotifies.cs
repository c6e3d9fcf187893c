// What the player wants of his friends.

namespace Orb.Bingo.Friends;

public class CAckAddBuddyNotify : Message, IMessageNotify
{
    public int UserId, FriendId;
    public bool Accept;

    public override void Clear() => (UserId, FriendId, Accept) = (0, 0, false);
}

public class CAckAddBuddyNotifyHandler() : PlatformNotifyHandler<CAckAddBuddyNotify, CAckAddBuddy>(Protocol.C_ACK_ADD_BUDDY)
{
    protected override void Fill(CAckAddBuddy to, CAckAddBuddyNotify from)
        => (to.uid, to.bid, to.accept) = (from.UserId, from.FriendId, from.Accept);
}

/// <summary>By id or by name.</summary>
public class CAddBuddyNotify : Message, IMessageNotify
{
    public string? UserName;
    public int UserId;

    public override void Clear() => (UserName, UserId) = (null, 0);
}

public class CAddBuddyHandler() : PlatformNotifyHandler<CAddBuddyNotify, CAddBuddy>(Protocol.C_ADD_BUDDY)
{
    protected override void Fill(CAddBuddy to, CAddBuddyNotify from) => (to.buddyName, to.buddyUserId) = (from.UserName, from.UserId);
}

public class CCancelRequestNotify : Message, IMessageNotify
{
    public int UserId;

    public override void Clear() => UserId = 0;
}

public class CCancelRequestHandler() : PlatformNotifyHandler<CCancelRequestNotify, Msg.Int>(Protocol.C_CANCEL_AUTHORIZATION_REQUEST)
{
    protected override void Fill(Msg.Int to, CCancelRequestNotify from) => to.Value = from.UserId;
}

public class CRemoveBuddyNotify : Message, IMessageNotify
{
    public int UserId;

    public override void Clear() => UserId = 0;
}

public class CRemoveBuddyHandler() : PlatformNotifyHandler<CRemoveBuddyNotify, Msg.Int>(Protocol.C_REMOVE_BUDDY)
{
    protected override void Fill(Msg.Int to, CRemoveBuddyNotify from) => to.Value = from.UserId;
}
