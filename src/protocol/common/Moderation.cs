namespace com.orbalt.common.nio.cmd;

public class CReqBan() : Msg(Protocol.C_REQ_BAN, 2)
{
    public bool ban, ip, pc, games, stealthMode;
    public string? playerName, reason;
    public int viral, duration;
    public List<int>? ids;
    public long lang;

    protected internal override string LogOrder => "ban playerName viral duration ip pc reason stealthMode";

    public override void Fields(Codec c)
    {
        c.F(ref ban); c.F(ref playerName); c.F(ref viral); c.F(ref duration); c.F(ref ip); c.F(ref pc); c.F(ref reason);
        c.F(ref games); c.List(ref ids, Item.Int32);
        if (!c.Since(1)) return;
        c.F(ref stealthMode);
        if (!c.Since(2)) return;
        c.F(ref lang);
    }
}

public class AckBan() : Msg(Protocol.S_ACK_BAN)
{
    public int adminId, userId;
    public string? userName;
    public bool alreadyBanned;

    public override void Fields(Codec c)
    {
        c.F(ref adminId); c.F(ref userId); c.F(ref userName); c.F(ref alreadyBanned);
    }
}

public class SPlayerBanned() : Msg(Protocol.S_PLAYER_BANNED)
{
    public bool ban;
    public string? playerName, reason;
    public int duration;

    public override void Fields(Codec c)
    {
        c.F(ref ban); c.F(ref playerName); c.F(ref duration); c.F(ref reason);
    }
}

public class SSilenced2() : Msg(Protocol.S_SILENCED_2)
{
    public long timeRemaining, timeLimit, lang;
    public string? reason;
    public bool stealthMode, stillSilenced;
    public int banId;

    public override void Fields(Codec c)
    {
        c.F(ref timeRemaining); c.F(ref timeLimit); c.F(ref reason); c.F(ref stealthMode); c.F(ref banId); c.F(ref stillSilenced);
        c.F(ref lang);
    }
}

public class SPunish() : Msg(Protocol.S_PUNISH)
{
    public string? name, unfinished;

    public override void Fields(Codec c)
    {
        c.F(ref name); c.F(ref unfinished);
    }
}

public class CPunish() : Msg(Protocol.C_PUNISH)
{
    public string? name;
    public bool punish;

    public override void Fields(Codec c)
    {
        c.F(ref name); c.F(ref punish);
    }
}

public class SKickVote() : Msg(Protocol.S_KICK_VOTE)
{
    public sbyte pos, votes;

    public override void Fields(Codec c)
    {
        c.F(ref pos); c.F(ref votes);
    }
}

public class CStickyChatAnnouncement() : Msg(Protocol.C_STICKY_CHAT_ANNOUNCEMENT)
{
    public short duration;
    public string? message;

    public override void Fields(Codec c)
    {
        c.F(ref duration); c.F(ref message);
    }
}

public class SAnnouncement() : Msg(Protocol.S_ANNOUNCEMENT)
{
    public string? announcementJson;

    public override void Fields(Codec c) => c.F(ref announcementJson);
}
