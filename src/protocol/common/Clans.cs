namespace com.orbalt.common.nio.cmd;

public abstract class CClanMsg(short id, sbyte version = 0) : Msg(id, version)
{
    public int uid;
    public long clanId, clansmanId;

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref clanId); c.F(ref clansmanId);
    }
}

public abstract class SClanMsg(short id, sbyte version = 0) : Msg(id, version)
{
    public sbyte statusCode;
    public int uid;
    public long clanId;

    public override void Fields(Codec c)
    {
        c.F(ref statusCode); c.F(ref uid); c.F(ref clanId);
    }
}

public class CClanCreate() : Msg(Protocol.C_CLAN_CREATE, 1)
{
    public string? name, nameHash, description, descriptionHash;
    public int nameTimestamp, locationId, descriptionTimestamp;
    public sbyte avatarId;
    public Clan.Type? type;

    public CClanCreate(string? name, string? nameHash, int nameTimestamp, string? description, string? descriptionHash,
        int descriptionTimestamp, sbyte avatarId, int locationId, Clan.Type type) : this()
    {
        (this.name, this.nameHash, this.nameTimestamp) = (name, nameHash, nameTimestamp);
        (this.description, this.descriptionHash, this.descriptionTimestamp) = (description, descriptionHash, descriptionTimestamp);
        (this.avatarId, this.locationId, this.type) = (avatarId, locationId, type);
    }

    protected internal override string LogOrder => "name nameHash nameTimestamp description descriptionHash descriptionTimestamp";

    public override void Fields(Codec c)
    {
        c.F(ref name); c.F(ref nameHash); c.F(ref nameTimestamp); c.F(ref description); c.F(ref avatarId); c.F(ref locationId);
        c.Opt(ref type, strict: true);
        if (!c.Since(1)) return;
        c.F(ref descriptionHash); c.F(ref descriptionTimestamp);
    }
}

public class CClanJoinApproval() : CClanMsg(Protocol.C_CLAN_JOIN_APPROVAL)
{
    public long targetId;
    public bool approved;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref targetId); c.F(ref approved);
    }
}

public class CClanKick() : CClanMsg(Protocol.C_CLAN_KICK)
{
    public long targetId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref targetId);
    }
}

public class CClanLeave() : CClanMsg(Protocol.C_CLAN_LEAVE, 1)
{
    public long successorId;
    public bool applicantOnly;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref successorId);
        if (!c.Since(1)) return;
        c.F(ref applicantOnly);
    }
}

public class CClanRename() : CClanMsg(Protocol.C_CLAN_RENAME)
{
    public string? name, nameHash;
    public int nameTimestamp;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref name); c.F(ref nameHash); c.F(ref nameTimestamp);
    }
}

public class CClanSetRank() : CClanMsg(Protocol.C_CLAN_SET_RANK)
{
    public long targetId;
    public sbyte rank;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref targetId); c.F(ref rank);
    }
}

public class CClanSetSettings() : CClanMsg(Protocol.C_CLAN_SET_SETTINGS, 1)
{
    public string? description, descriptionHash;
    public sbyte avatarId;
    public int locationId, descriptionTimestamp;
    public Clan.Type? type;

    protected internal override string LogOrder => "uid clanId clansmanId description descriptionHash descriptionTimestamp";

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref description); c.F(ref avatarId); c.F(ref locationId); c.Opt(ref type, strict: true);
        if (!c.Since(1)) return;
        c.F(ref descriptionHash); c.F(ref descriptionTimestamp);
    }
}

public class SClanCreate() : Msg(Protocol.S_CLAN_CREATE)
{
    public sbyte statusCode;
    public Clan? clan;

    public override void Fields(Codec c)
    {
        c.F(ref statusCode); c.Opt(ref clan);
    }
}

public class SClanInfo() : Msg(Protocol.S_CLAN_INFO)
{
    public Clan? clan;

    public override void Fields(Codec c) => c.Opt(ref clan);
}

public class SClanJoin() : SClanMsg(Protocol.S_CLAN_JOIN)
{
    public long clansmanId;
    public int clansmanUserId;
    public string? name;
    public sbyte rank;
    public Clan? clan;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref clansmanId); c.F(ref clansmanUserId); c.F(ref name); c.F(ref rank); c.Opt(ref clan);
    }
}

public class SClanJoinApproval() : SClanMsg(Protocol.S_CLAN_JOIN_APPROVAL)
{
    public long clansmanId;
    public bool approved;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref clansmanId); c.F(ref approved);
    }
}

public class SClanKick() : SClanMsg(Protocol.S_CLAN_KICK)
{
    public int clansmanUserId;
    public long clansmanId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref clansmanUserId); c.F(ref clansmanId);
    }
}

public class SClanLeave() : Msg(Protocol.S_CLAN_LEAVE, 1)
{
    public int uid;
    public long clanId, clansmanId;
    public sbyte statusCode;

    protected internal override string LogOrder => "statusCode";

    public override void Fields(Codec c)
    {
        c.F(ref uid); c.F(ref clanId); c.F(ref clansmanId);
        if (!c.Since(1)) return;
        c.F(ref statusCode);
    }
}

public class SClanRename() : SClanMsg(Protocol.S_CLAN_RENAME)
{
    public string? name;
    public long gsid, transactionId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref name); c.F(ref gsid); c.F(ref transactionId);
    }
}

public class SClanSetRank() : SClanMsg(Protocol.S_CLAN_SET_RANK)
{
    public long clansmanId;
    public sbyte rank;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref clansmanId); c.F(ref rank);
    }
}

public class SClanSetSettings() : SClanMsg(Protocol.S_CLAN_SET_SETTINGS)
{
    public string? description;
    public sbyte avatarId;
    public int locationId;
    public Clan.Type? type;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref description); c.F(ref avatarId); c.F(ref locationId); c.Opt(ref type, strict: true);
    }
}

public class CClanJoin() : CClanMsg(Protocol.C_CLAN_JOIN);

public class CClanDisband() : CClanMsg(Protocol.C_CLAN_DISBAND);

public class CClanReqInfo() : CClanMsg(Protocol.C_CLAN_REQ_INFO);

public class SClanDisband() : SClanMsg(Protocol.S_CLAN_DISBAND);
