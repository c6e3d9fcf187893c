using Orb.Bingo.Friends;

namespace Orb.Common.Clan;

/// <summary>To which clan somebody belongs whom the player knows.</summary>
public class SUpdateClanMemberSync : Message, IBuddyNewsSync
{
    public int UserId;
    public string Name = "";

    /// <summary>The game where he is; -1 while he is away.</summary>
    public int ServerId;

    /// <summary>-1 for none.</summary>
    public long ClanId;
    public string? ClanName;
    public sbyte ClanAvatarId, ClanGameId;

    public void Take(SUpdateBuddy u)
    {
        (UserId, Name, ServerId) = (u.buddyId, u.name ?? "", u.serverID);
        ClanId = u.clanId;
        ClanName = u.clanName;
        ClanAvatarId = u.clanAvatarId;
        ClanGameId = u.clanGameId;
    }
}

// Before those who keep something of the clan's members: they ask who is one.
[HandlesFirst]
public class SClanMemberListHandler : BuddyListHandler<SUpdateClanMemberSync>;

[HandlesFirst]
public class SUpdateClanMemberHandler : UpdateBuddyHandler<SUpdateClanMemberSync>;
