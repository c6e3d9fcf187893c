// What the server says of the friendships.

namespace Orb.Bingo.Friends;

/// <summary>Somebody's friendship has begun or changed; the protocol's BUDDY_ constants say how it stands.</summary>
public class SAddBuddySync : Message, IMessageSync
{
    public int UserId, Attributes;
    public string? Name;

    public override void Clear() => (UserId, Attributes, Name) = (0, 0, null);
}

public class SAddBuddySyncHandler() : PlatformSyncHandler<SAddBuddySync, SAddBuddy>(Protocol.S_ADD_BUDDY)
{
    protected override void Fill(SAddBuddySync to, SAddBuddy from)
        => (to.UserId, to.Name, to.Attributes) = (from.uid, from.name, from.attributes);
}

/// <summary>What is new about a friend.</summary>
public class SUpdateBuddySync : Message, IBuddyNewsSync
{
    public int BuddyId, AvatarVersion;
    public string? Name, Room, SpecIcon, Showcase;
    public long Rating, Experience;
    public bool Vip, Employee, Admin;
    public long[]? ActiveGameItems;

    public void Take(SUpdateBuddy u)
    {
        BuddyId = u.buddyId;
        Name = u.name;
        Room = u.room;
        AvatarVersion = u.avatarVersion;
        ActiveGameItems = u.activeGameItems;
        Vip = u.vip;
        SpecIcon = u.specIcon;
        Employee = u.employee;
        Admin = u.admin;
        (Rating, Experience, Showcase) = (u.rating, u.experience, u.showcase);
    }

    public override void Clear()
    {
        BuddyId = 0;
        AvatarVersion = 0;
        Rating = 0;
        Experience = 0;
        Name = null;
        Room = null;
        SpecIcon = null;
        Showcase = null;
        ActiveGameItems = null;
        Vip = Employee = Admin = false;
    }
}

public class SUpdateBuddyHandler : UpdateBuddyHandler<SUpdateBuddySync>;

/// <summary>Everybody who is in the list after a sign-in: whoever isn't has left it meanwhile.</summary>
public class SBuddyIdsSync : Message, IMessageSync
{
    public IReadOnlySet<int> UserIds = new HashSet<int>();
}

/// <summary>The others ask at once who is a friend.</summary>
[HandlesFirst]
public class SBuddyListHandler() : PlatformMultipleSyncHandler<SBuddyList>(Protocol.S_BUDDY_LIST)
{
    public override void Handle(SBuddyList msg)
    {
        var all = GetMessage<SBuddyIdsSync>();
        all.UserIds = (msg.addList ?? []).Select(f => f.uid).ToHashSet();
        Send(all);
        foreach (var friend in msg.addList ?? [])
        {
            var added = GetMessage<SAddBuddySync>();
            (added.UserId, added.Name, added.Attributes) = (friend.uid, friend.name, friend.attributes);
            Send(added);
        }
        foreach (var friend in msg.updateList ?? [])
        {
            var news = GetMessage<SUpdateBuddySync>();
            news.Take(friend.ToNews());
            Send(news);
        }
    }
}

/// <summary>No friend any more, or the request has come to nothing.</summary>
public class SRemoveBuddySync : Message, IMessageSync
{
    public int Id;
}

public class SRemoveBuddyHandler() : PlatformSyncHandler<SRemoveBuddySync, Msg.Int>(Protocol.S_REMOVE_BUDDY)
{
    protected override void Fill(SRemoveBuddySync to, Msg.Int from) => to.Id = from.Value;
}

public class SNoSuchPlayerSync : Message, IMessageSync
{
    public int PlayerId;
}

public class SNoSuchPlayerHandler() : PlatformSyncHandler<SNoSuchPlayerSync, Msg.Int>(Protocol.S_NO_SUCH_PLAYER)
{
    protected override void Fill(SNoSuchPlayerSync to, Msg.Int from) => to.PlayerId = from.Value;
}

/// <summary>Whoever was asked doesn't exist, or is the player himself.</summary>
public class SAddBuddyFailedSync : Message, IMessageSync
{
    public string? UserName;
    public int UserId;

    public override void Clear() => (UserName, UserId) = (null, 0);
}

public class SAddBuddyFailedHandler() : PlatformSyncHandler<SAddBuddyFailedSync, SAddBuddyFailed>(Protocol.S_ADD_BUDDY_FAILED)
{
    protected override void Fill(SAddBuddyFailedSync to, SAddBuddyFailed from)
        => (to.UserName, to.UserId) = (from.buddyName, from.buddyUserId);
}

/// <summary>The player has as many friends as he may.</summary>
public class SDeniedAddingBuddySync : Message, IMessageSync
{
    public int CurrentFriendsCount, MaxFriendsCount;

    /// <summary>What he is, in his language.</summary>
    public string? UserType;

    public override void Clear() => (CurrentFriendsCount, MaxFriendsCount, UserType) = (0, 0, null);
}

public class SDeniedAddingBuddyHandler()
    : PlatformSyncHandler<SDeniedAddingBuddySync, SDeniedAddingBuddy>(Protocol.S_DENIED_ADDING_BUDDY)
{
    protected override void Fill(SDeniedAddingBuddySync to, SDeniedAddingBuddy from)
        => (to.CurrentFriendsCount, to.MaxFriendsCount, to.UserType) = (from.numOfBuddies, from.max, from.userType);
}
