namespace com.orbalt.common.nio.cmd.data;

public class WOFSector : IRecord
{
    public int id, gameId;
    public string? wheelType, subtype;
    public sbyte sortId;
    public WOFSectorType type;
    public long value;
    public short size, weight;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref gameId); c.Ascii(ref wheelType); c.F(ref sortId); c.Enum(ref type); c.F(ref value); c.F(ref subtype);
        c.F(ref size); c.F(ref weight);
        // by hand: `bonusType` : int32
    }
}

public class WOFWheel : IRecord
{
    public long id, type;
    public int gameId, sortId;
    public string? assetName;
    public Dictionary<long, WOFSector>? sectors;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref gameId); c.F(ref type); c.F(ref sortId); c.F(ref assetName);
        c.Map(ref sectors, Item.Int64, Item.Record<WOFSector>());
        // by hand: `respins` : int8
        // by hand: `doubleOrNothingWheelId` : int64
    }
}

public enum WOFSectorType { unknown = 0, gameShopProduct = 1, upgrade = 2, credits = 3, vip = 4, svip = 5, voucher = 6, doubleReward = 7, even = 8, nothing = 9 }

public enum WOFType { unknown = 0, classic = 2, grand = 3, royal = 4, normal = 6, wooden = 8, silver = 9, golden = 10, diamond = 11 }
