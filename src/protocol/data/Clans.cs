namespace com.orbalt.common.nio.cmd.data;

public class Clansman : IRecord
{
    public long id;
    public int userId;
    public string? name;

    /// <summary>0 leads the clan, 8 is an ordinary member, 9 waits for approval.</summary>
    public sbyte rank;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref userId); c.F(ref name); c.F(ref rank);
    }
}

public class Clan : IRecord
{
    public long id;
    public int gameId, locationId;
    public string? name, description;
    public sbyte avatarId;
    public Type? type;
    public Clansman[]? clansmen;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref gameId); c.F(ref name); c.F(ref description); c.F(ref avatarId); c.F(ref locationId);
        c.Opt(ref type, strict: true); c.List(ref clansmen, true);
    }

    public enum Type { open = 0, inviteOnly = 1, closed = 2 }
}
