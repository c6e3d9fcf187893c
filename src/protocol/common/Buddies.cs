namespace com.orbalt.common.nio.cmd;

public class SBuddyList() : Msg(Protocol.S_BUDDY_LIST, 5)
{
    public List<Add>? addList;
    public List<Update>? updateList;
    public List<Ignore>? ignoreList;

    public override void Fields(Codec c)
    {
        c.List(ref addList); c.List(ref updateList); c.List(ref ignoreList);
        if (!c.Since(2)) return;
        c.Supplement(ref updateList, 2, all: true);
        if (!c.Since(3)) return;
        c.Supplement(ref updateList, 3, all: true);
        if (!c.Since(4)) return;
        c.Supplement(ref updateList, 4, all: true);
        if (!c.Since(5)) return;
        c.Supplement(ref updateList, 5, all: true);
    }

    public class Add : IRecord
    {
        public int uid, attributes;
        public string? name;

        public void Fields(Codec c)
        {
            c.F(ref uid); c.F(ref name); c.F(ref attributes);
        }
    }

    public class Update : IRecord
    {
        public string? name, altName, specIcon, room, statusMsg, showcase, inetAddress, clanName, country;
        public int buddyId, serverID, port, status, avatarVersion, avatarFrame;
        public bool online, vip, employee, admin;
        public long onlineSince, rating, experience, clanId, offlineSince;
        public sbyte clanAvatarId, clanGameId;
        public long[]? activeGameItems;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref name); c.F(ref altName); c.F(ref buddyId); c.F(ref online); c.F(ref vip); c.F(ref employee); c.F(ref specIcon);
                c.F(ref serverID); c.F(ref port); c.F(ref room); c.F(ref admin); c.F(ref status); c.F(ref statusMsg); c.F(ref showcase);
                c.F(ref inetAddress); c.F(ref onlineSince); c.F(ref rating); c.F(ref experience);
            }
            if (c.In(2))
            {
                c.F(ref avatarVersion); c.F(ref avatarFrame);
            }
            if (c.In(3))
            {
                c.F(ref clanId); c.F(ref clanName); c.F(ref clanAvatarId);
            }
            if (c.In(4))
            {
                c.F(ref offlineSince); c.Ascii(ref country); c.F(ref clanGameId);
            }
            if (c.In(5)) c.F(ref activeGameItems);
        }
    }

    public class Ignore : IRecord
    {
        public int uid, attributes;
        public string? name;

        public void Fields(Codec c)
        {
            c.F(ref uid); c.F(ref name); c.F(ref attributes);
        }
    }
}

public class SUpdateBuddy() : Msg(Protocol.S_UPDATE_BUDDY, 12)
{
    public int buddyId, status, serverID, port, avatarVersion, avatarFrame;
    public string? name, room, specIcon, inetAddress, altName, statusMsg, showcase, clanName, country;
    public bool online, vip, employee, admin;
    public long onlineSince, rating, experience, clanId, offlineSince;
    public sbyte clanAvatarId, clanGameId;
    public long[]? activeGameItems;

    protected internal override string LogOrder =>
        "buddyId name online vip status serverID room specIcon inetAddress onlineSince offlineSince country "
        + "rating experience altName port statusMsg showcase employee admin avatarVersion avatarFrame activeGameItems";

    public override void Fields(Codec c)
    {
        c.F(ref buddyId); c.F(ref name); c.F(ref online); c.F(ref vip); c.F(ref status); c.F(ref serverID); c.F(ref room);
        c.F(ref specIcon); c.F(ref inetAddress); c.F(ref onlineSince); c.F(ref rating); c.F(ref experience); c.F(ref altName);
        c.F(ref port); c.F(ref statusMsg); c.F(ref showcase); c.F(ref employee); c.F(ref admin); c.F(ref avatarVersion);
        if (!c.Since(9)) return;
        c.F(ref avatarFrame);
        if (!c.Since(10)) return;
        c.F(ref clanId); c.F(ref clanName); c.F(ref clanAvatarId);
        if (!c.Since(11)) return;
        c.F(ref offlineSince); c.Ascii(ref country); c.F(ref clanGameId);
        if (!c.Since(12)) return;
        c.F(ref activeGameItems);
    }
}

public class SAddBuddy() : Msg(Protocol.S_ADD_BUDDY)
{
    public int uid, attributes;
    public string? name;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref name); c.F(ref attributes);
    }
}

public class SAddBuddyFailed() : Msg(Protocol.S_ADD_BUDDY_FAILED)
{
    public int buddyUserId;
    public string? buddyName;

    public override void Fields(Codec c)
    {
        c.F(ref buddyUserId); c.F(ref buddyName);
    }
}

public class SDeniedAddingBuddy() : Msg(Protocol.S_DENIED_ADDING_BUDDY)
{
    public int max, numOfBuddies;
    public string? userType;

    public override void Fields(Codec c)
    {
        c.F(ref max); c.F(ref numOfBuddies); c.F(ref userType);
    }
}

public class SIgnore() : Msg(Protocol.S_IGNORE)
{
    public int uid, attributes, changes;
    public string? name;
    public short total, max;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref name); c.F(ref attributes); c.F(ref total); c.F(ref max); c.F(ref changes);
    }
}

public class CAddBuddy() : Msg(Protocol.C_ADD_BUDDY)
{
    public int buddyUserId;
    public string? buddyName;

    public override void Fields(Codec c)
    {
        c.F(ref buddyUserId); c.F(ref buddyName);
    }
}

public class CAckAddBuddy() : Msg(Protocol.C_ACK_ADD_BUDDY)
{
    public int uid, bid;
    public bool accept;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref bid); c.F(ref accept);
    }
}

public class CIgnore() : Msg(Protocol.C_IGNORE)
{
    public int uid, attributes;
    public string? name;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref name); c.F(ref attributes);
    }
}

public class CGameInvitationReq() : Msg(Protocol.C_GAME_INVITATION_REQ)
{
    public long[]? invitees;

    public override void Fields(Codec c) => c.F(ref invitees);
}

public class CGameInvitationResponse() : Msg(Protocol.C_GAME_INVITATION_RESPONSE)
{
    public long invitationId;
    public sbyte response;

    public override void Fields(Codec c)
    {
        c.F(ref invitationId); c.F(ref response);
    }
}

public class SGameInvitation() : Msg(Protocol.S_GAME_INVITATION)
{
    public long invitationId, stake;
    public string? inviterName, language;
    public int mode, players;

    public override void Fields(Codec c)
    {
        c.F(ref invitationId); c.F(ref inviterName); c.F(ref mode); c.F(ref stake); c.F(ref players); c.Ascii(ref language);
    }
}

public class SGameInvitationCanceled() : Msg(Protocol.S_GAME_INVITATION_CANCELED)
{
    public long invitationId;

    public override void Fields(Codec c) => c.F(ref invitationId);
}

public class SGameInvitationResponse() : Msg(Protocol.S_GAME_INVITATION_RESPONSE)
{
    public long inviteeUid;
    public sbyte response;

    public override void Fields(Codec c)
    {
        c.F(ref inviteeUid); c.F(ref response);
    }
}
