namespace com.orbalt.common.nio.cmd.data;

public class ProductInfo : IRecord
{
    public long name, description, icon, background, externalProductId, value, originalValue;
    public int assetBundleId, viewType, type, subtype, priceSelectionType, sortWeight;
    public Tag[]? tags;

    public void Fields(Codec c)
    {
        c.F(ref name); c.F(ref description); c.F(ref icon); c.F(ref background); c.F(ref assetBundleId); c.F(ref viewType);
        c.F(ref type); c.F(ref subtype); c.F(ref externalProductId); c.F(ref value); c.F(ref originalValue);
        c.F(ref priceSelectionType); c.F(ref sortWeight); c.List(ref tags);
    }
}

public class Tag : IRecord
{
    public int type, sortWeight;
    public string? value;

    public void Fields(Codec c)
    {
        c.F(ref type); c.F(ref value); c.F(ref sortWeight);
    }
}

public class GameShopPriceTier : IRecord
{
    public long id;
    public short store;
    public string? externalProduct;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref store); c.F(ref externalProduct);
    }
}

public class GameItemUserData : IRecord
{
    public long gameItemInstanceId, gameItemId, exp;
    public int unlockTime, level;

    public void Fields(Codec c)
    {
        // The older list of items sends these values group by group.
        bool all = c.In(0);
        if (all || c.In(6))
        {
            c.F(ref gameItemInstanceId); c.F(ref gameItemId);
        }
        if (all) c.F(ref unlockTime);
        if (all || c.In(4))
        {
            c.F(ref level); c.F(ref exp);
        }
    }
}

public enum PurchaseLimitType { unknown = 0, stock = 1, personal = 2 }

public enum ConstraintType { unknown = 0, level = 1, membership = 2 }

public enum DeliveryType { unknown = 0, regular = 1, direct = 2, mail = 3 }

public enum VoucherType { stake_all = 0, stake_auto = 1, stake_manual = 2 }
