namespace com.orbalt.common.nio.cmd;

public class SGameShopProducts() : Msg(Protocol.S_GAME_SHOP_PRODUCTS, 1)
{
    public Product[]? rootCategories, products;
    public List<GameShopPriceTier>? realmoneyPrices;

    public override void Fields(Codec c)
    {
        c.List(ref rootCategories); c.List(ref products);
        if (!c.Since(1)) return;
        c.List(ref realmoneyPrices);
    }

    public class Product : IRecord
    {
        public long id;
        public ProductInfo? info;
        public long[]? children;
        public PurchaseLimit? purchaseLimit;
        public Lifetime? lifetime;
        public Constraint?[]? constraint;

        public void Fields(Codec c)
        {
            c.F(ref id); c.Record(ref info); c.F(ref children); c.Opt(ref purchaseLimit); c.Opt(ref lifetime);
            c.List(ref constraint, Item.Opt<Constraint>());
        }
    }

    public class PurchaseLimit : IRecord
    {
        public PurchaseLimitType type;
        public int period, value, maxValue, resetDate;

        public void Fields(Codec c)
        {
            c.Enum(ref type); c.F(ref period); c.F(ref value); c.F(ref maxValue); c.F(ref resetDate);
        }
    }

    public class Lifetime : IRecord
    {
        public int startDate, endDate;

        public void Fields(Codec c)
        {
            c.F(ref startDate); c.F(ref endDate);
        }
    }

    public class Constraint : IRecord
    {
        public ConstraintType type;
        public long min, max;

        public void Fields(Codec c)
        {
            c.Enum(ref type); c.F(ref min); c.F(ref max);
        }
    }
}

public class SGameShopUpdate() : Msg(Protocol.S_GAME_SHOP_UPDATE)
{
    public List<SGameShopProducts.Product>? added, updated;
    public long[]? removed;

    public override void Fields(Codec c)
    {
        c.List(ref added); c.List(ref updated); c.F(ref removed);
    }
}

public class SGameShopBuy() : Msg(Protocol.S_GAME_SHOP_BUY, 3)
{
    public int reason;
    public long productId, priceId, source;
    public SGameShopProducts.Product[]? products;
    public string? purchaseUUID, paymentToken;
    public List<Drop>? lootBoxDrops;

    protected internal override string LogOrder => "reason productId priceId source purchaseUUID paymentToken";

    public override void Fields(Codec c)
    {
        c.F(ref reason); c.F(ref productId); c.F(ref priceId); c.F(ref source); c.List(ref products);
        if (!c.Since(1)) return;
        c.F(ref purchaseUUID);
        if (!c.Since(2)) return;
        c.Secret(ref paymentToken, showNull: true);
        if (!c.Since(3)) return;
        c.List(ref lootBoxDrops);
    }
}

public class CGameShopBuy() : Msg(Protocol.C_GAME_SHOP_BUY, 4)
{
    public long productId, priceId, source;
    public DeliveryType deliveryType;
    public string? paymentToken, location;
    public int categoryTypeId;

    protected internal override string LogOrder => "categoryTypeId";

    public override void Fields(Codec c)
    {
        c.F(ref productId); c.F(ref priceId); c.F(ref source);
        if (!c.Since(1)) return;
        c.Enum(ref deliveryType);
        if (!c.Since(2)) return;
        c.Secret(ref paymentToken, showNull: true);
        if (!c.Since(3)) return;
        c.F(ref location);
        if (!c.Since(4)) return;
        c.F(ref categoryTypeId);
    }
}

public class SInventory() : Msg(Protocol.S_INVENTORY, 6)
{
    public Dictionary<int, GameItemUserData>? itemsDeprecated;
    public List<int>? collections;
    public Dictionary<int, int>? components, activeItemsByType, collectionsCount;
    public Dictionary<string, int>? activeItems;
    public List<GameItemUserData>? items;

    protected internal override string LogOrder => "itemsDeprecated items";

    public override void Fields(Codec c)
    {
        c.Map(ref itemsDeprecated, Item.Int32, (Codec c, ref GameItemUserData item) => c.F(ref (item ??= new()).unlockTime));
        c.List(ref collections, Item.Int32);
        c.Map(ref components, Item.Int32, Item.Int32); c.Map(ref activeItems, Item.AsciiKey, Item.Int32);
        if (!c.Since(4)) return;
        c.Supplement(ref itemsDeprecated, Item.Int32, 4);
        if (!c.Since(5)) return;
        c.Map(ref activeItemsByType, Item.Int32, Item.Int32); c.Map(ref collectionsCount, Item.Int32, Item.Int32);
        if (!c.Since(6)) return;
        c.Supplement(ref itemsDeprecated, Item.Int32, 6);
        c.List(ref items);
    }
}

public class SAddGameItem() : Msg(Protocol.S_ADD_GAME_ITEM, 2)
{
    public int itemId, unlockTime, level;
    public long xp, itemInstanceId;

    protected internal override string LogOrder => "itemInstanceId";

    public override void Fields(Codec c)
    {
        c.F(ref itemId); c.F(ref unlockTime); c.F(ref level); c.F(ref xp);
        if (!c.Since(2)) return;
        c.F(ref itemInstanceId);
    }
}

public class SUpdateGameItem() : Msg(Protocol.S_UPDATE_GAME_ITEM)
{
    public int gameItemId;
    public long exp;

    public override void Fields(Codec c)
    {
        c.F(ref gameItemId); c.F(ref exp);
    }
}

public class SGameItemClaimLevelUpGift() : ResultMsg(Protocol.S_GAME_ITEM_CLAIM_LEVEL_UP_GIFT)
{
    public long gameItemInstanceId;
    public int level;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref gameItemInstanceId); c.F(ref level);
    }
}

public class CActivateGameItem() : Msg(Protocol.C_ACTIVATE_GAME_ITEM)
{
    public long gameItemId;

    public override void Fields(Codec c) => c.F(ref gameItemId);
}

public class CBuyPerks() : Msg(Protocol.C_BUY_PERKS)
{
    public int gameId, perkMask;

    public override void Fields(Codec c)
    {
        c.F(ref gameId); c.F(ref perkMask);
    }
}

public class SVouchers() : Msg(Protocol.S_VOUCHERS)
{
    public Dictionary<long, int>? all, auto, manual;

    public override void Fields(Codec c)
    {
        c.Map(ref all, Item.Int64, Item.Int32); c.Map(ref auto, Item.Int64, Item.Int32); c.Map(ref manual, Item.Int64, Item.Int32);
    }
}

public class SUpdateVouchers() : Msg(Protocol.S_UPDATE_VOUCHERS)
{
    public VoucherType type;
    public long value;
    public int amount;

    public override void Fields(Codec c)
    {
        c.Enum(ref type, strict: true); c.F(ref value); c.F(ref amount);
    }
}
