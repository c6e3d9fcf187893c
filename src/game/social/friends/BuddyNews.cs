namespace Orb.Bingo.Friends;

/// <summary>What a feature keeps of a friend's or clan member's news. The server tells of them in two messages with equal fields.</summary>
public interface IBuddyNewsSync : IMessageSync
{
    void Take(SUpdateBuddy player);
}

/// <summary>All of them, after the sign-in: a message for each.</summary>
public abstract class BuddyListHandler<T>() : PlatformSyncHandler<T, SBuddyList>(Protocol.S_BUDDY_LIST) where T : IBuddyNewsSync
{
    public override void Handle(SBuddyList msg)
    {
        foreach (var player in msg.updateList ?? [])
        {
            var message = GetMessage();
            message.Take(player.ToNews());
            Send(message);
        }
    }
}

public abstract class UpdateBuddyHandler<T>() : PlatformSyncHandler<T, SUpdateBuddy>(Protocol.S_UPDATE_BUDDY) where T : IBuddyNewsSync
{
    protected override void Fill(T to, SUpdateBuddy from) => to.Take(from);
}

public static class BuddyNews
{
    public static Flags MembershipFlags(this SUpdateBuddy u) => Flags.Normal | (u.vip ? Flags.Vip : 0)
        | (u.specIcon is "supervip" or "svip" ? Flags.SVip : 0) | (u.admin ? Flags.Admin : 0) | (u.employee ? Flags.Employee : 0);

    public static SUpdateBuddy ToNews(this SBuddyList.Update u) => new()
    {
        buddyId = u.buddyId, name = u.name, online = u.online, onlineSince = u.onlineSince, offlineSince = u.offlineSince,
        serverID = u.serverID, port = u.port, room = u.room, vip = u.vip, specIcon = u.specIcon, admin = u.admin, employee = u.employee,
        rating = u.rating, experience = u.experience, showcase = u.showcase, statusMsg = u.statusMsg, avatarVersion = u.avatarVersion,
        activeGameItems = u.activeGameItems, clanId = u.clanId, clanName = u.clanName, clanAvatarId = u.clanAvatarId,
        clanGameId = u.clanGameId,
    };
}
