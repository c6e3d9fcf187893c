namespace com.orbalt.common.nio.cmd.data;

public class CollectableComponent : IRecord
{
    public int id, name, price;
    public bool askFriends;
    public string? fbObjectId, assetName;
    public long productId;
    public short bundleId;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref name); c.F(ref price); c.F(ref askFriends); c.F(ref fbObjectId);
        }
        if (c.In(8)) c.F(ref productId);
        if (c.In(9))
        {
            c.F(ref assetName); c.F(ref bundleId);
        }
    }
}

public class GameItem : IRecord
{
    public int id, name, priceInt, reqLvl, accountRequirement, priority, maxLevel, description, typeId, initialLevel, lpsId;
    public string? typeString, assetName;
    public Status status;
    public double xpCoeff;
    public sbyte rarity;
    public short bundleId, typeId_DontUse, gameId;
    public long productId, price;
    public bool unique;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.Ascii(ref typeString); c.F(ref name); c.F(ref priceInt); c.F(ref reqLvl);
        }
        if (c.In(1)) c.F(ref accountRequirement);
        if (c.In(2)) c.F(ref priority);
        if (c.In(3)) c.Enum(ref status, strict: true);
        if (c.In(4))
        {
            c.F(ref maxLevel); c.F(ref xpCoeff); c.F(ref rarity);
        }
        if (c.In(5)) c.F(ref description);
        if (c.In(6)) c.F(ref bundleId);
        if (c.In(8))
        {
            c.F(ref typeId_DontUse); c.F(ref gameId); c.F(ref productId);
        }
        if (c.In(9))
        {
            c.F(ref typeId); c.F(ref assetName); c.F(ref initialLevel); c.F(ref lpsId);
        }
        if (c.In(10)) c.F(ref unique);
        if (c.In(11)) c.F(ref price);
    }

    public enum Status { active = 0, hidden = 1, testMode = 2, secret = 3, @event = 4 }
}

public class ComponentCollection : IRecord
{
    public int id, value;
    public Type type;
    public SortedDictionary<int, Condition>? components;

    public void Fields(Codec c)
    {
        c.F(ref id); c.Enum(ref type); c.Map(ref components, Item.Int32, Item.Record<Condition>());
        c.F(ref value);
    }

    public class Condition : IRecord
    {
        public int componentId, count;

        public void Fields(Codec c)
        {
            c.F(ref componentId); c.F(ref count);
        }
    }

    public enum Type { unknown = 0, item = 1, energy = 2, gem = 3, token = 4, randomItem = 5, product = 6 }
}

public class ThemeBundle : IRecord
{
    public int themeId;
    public SortedDictionary<int, int>? collections;

    public void Fields(Codec c)
    {
        c.F(ref themeId); c.Map(ref collections, Item.Int32, Item.Int32);
    }
}

public class GameItemTheme : IRecord
{
    public int id, name, description;
    public sbyte sortId;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref name); c.F(ref description); c.F(ref sortId);
    }
}

public class GameItemBundle : IRecord
{
    public int id;
    public Dictionary<int, sbyte>? gameItems;

    public void Fields(Codec c)
    {
        c.F(ref id); c.Map(ref gameItems, Item.Int32, Item.Int8);
    }
}

public class GameItemCategory : IRecord
{
    public long id, name, type;
    public string? assetName;
    public Status status;
    public long[]? gameItems;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref name); c.F(ref type); c.F(ref assetName); c.Enum(ref status); c.F(ref gameItems);
    }

    public enum Status { unknown = 0, active = 1, hidden = 2, testing = 3 }
}

public enum ChestType { empty = 0, free = 1, wood = 2, silver = 3, gold = 4, royal = 5, customOne = 6, customTwo = 7 }
