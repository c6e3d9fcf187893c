namespace com.orbalt.common.nio.cmd.data;

public class WOFSector : IRecord
{
    public int id, gameId, bonusType;
    public string? wheelType, subtype;
    public sbyte sortId;
    public WOFSectorType type;
    public long value;
    public short size, weight;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref gameId); c.Ascii(ref wheelType); c.F(ref sortId); c.Enum(ref type); c.F(ref value);
            c.F(ref subtype); c.F(ref size); c.F(ref weight);
        }
        if (c.In(2)) c.F(ref bonusType);
    }
}

public class WOFWheel : IRecord
{
    public long id, type, doubleOrNothingWheelId;
    public int gameId, sortId;
    public sbyte respins;
    public string? assetName;
    public Dictionary<long, WOFSector>? sectors;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref gameId); c.F(ref type); c.F(ref sortId); c.F(ref assetName);
            c.Map(ref sectors, Item.Int64, Item.Record<WOFSector>());
        }
        if (c.In(2)) c.Supplement(ref sectors, Item.Int64, 2);
        if (c.In(3))
        {
            c.F(ref respins); c.F(ref doubleOrNothingWheelId);
        }
    }
}

public enum WOFSectorType
{
    unknown = 0, gameShopProduct = 1, upgrade = 2, credits = 3, vip = 4, svip = 5, voucher = 6, doubleReward = 7, even = 8, nothing = 9,
}

public enum WOFType { unknown = 0, classic = 2, grand = 3, royal = 4, normal = 6, wooden = 8, silver = 9, golden = 10, diamond = 11 }
