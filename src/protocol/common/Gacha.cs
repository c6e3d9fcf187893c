namespace com.orbalt.common.nio.cmd;

public class SCollectionInfoPack() : Msg(Protocol.S_COLLECTION_INFO_PACK, 12)
{
    public List<CollectableComponent>? componentsAll;
    public List<GameItem>? gameItemsAll;
    public List<ComponentCollection>? collectionsAll;
    public List<ThemeBundle>? collectionBundlesAll;
    public List<GameItemTheme>? gameItemThemesAll;
    public List<GameItemBundle>? gameItemBundlesAll;
    public Dictionary<int, int>? collectionsAllCount;
    public GameItemCategory[]? gameItemCategories;

    public override void Fields(Codec c)
    {
        c.List(ref componentsAll); c.List(ref gameItemsAll); c.List(ref collectionsAll); c.List(ref collectionBundlesAll);
        if (!c.Since(1)) return;
        c.Supplement(ref gameItemsAll, 1);
        if (!c.Since(2)) return;
        c.Supplement(ref gameItemsAll, 2);
        if (!c.Since(3)) return;
        c.Supplement(ref gameItemsAll, 3);
        if (!c.Since(4)) return;
        c.Supplement(ref gameItemsAll, 4);
        if (!c.Since(5)) return;
        c.Supplement(ref gameItemsAll, 5);
        if (!c.Since(6)) return;
        c.Supplement(ref gameItemsAll, 6);
        if (!c.Since(7)) return;
        c.List(ref gameItemThemesAll); c.List(ref gameItemBundlesAll);
        if (!c.Since(8)) return;
        c.Supplement(ref componentsAll, 8);
        c.Supplement(ref gameItemsAll, 8);
        c.Map(ref collectionsAllCount, Item.Int32, Item.Int32);
        if (!c.Since(9)) return;
        c.Supplement(ref componentsAll, 9);
        c.Supplement(ref gameItemsAll, 9);
        if (!c.Since(10)) return;
        c.Supplement(ref gameItemsAll, 10);
        if (!c.Since(11)) return;
        c.Supplement(ref gameItemsAll, 11);
        if (!c.Since(12)) return;
        c.List(ref gameItemCategories);
    }
}

public class SAddCollectableComponent() : Msg(Protocol.S_ADD_COLLECTABLE_COMPONENT)
{
    public int componentId, count;

    public override void Fields(Codec c)
    {
        c.F(ref componentId); c.F(ref count);
    }
}

public class CBuyCollectableComponent() : Msg(Protocol.C_BUY_COLLECTABLE_COMPONENT)
{
    public int componentId, count;

    public override void Fields(Codec c)
    {
        c.F(ref componentId); c.F(ref count);
    }
}

public class CClaimCollection() : Msg(Protocol.C_CLAIM_COLLECTION)
{
    public int collectionId;

    public override void Fields(Codec c) => c.F(ref collectionId);
}

public class CGiveAwayCollectableComponent() : Msg(Protocol.C_GIVE_AWAY_COLLECTABLE_COMPONENT)
{
    public long gameItemId;
    public int componentId, amount;

    public override void Fields(Codec c)
    {
        c.F(ref gameItemId); c.F(ref componentId); c.F(ref amount);
    }
}

public class SGiveAwayCollectableComponent() : ResultMsg(Protocol.S_GIVE_AWAY_COLLECTABLE_COMPONENT)
{
    public long gameItemId;
    public int componentId, amount;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref gameItemId); c.F(ref componentId); c.F(ref amount);
    }
}

public class SGachaChests() : Msg(Protocol.S_GACHA_CHESTS, 1)
{
    public Chest[]? chests;

    public override void Fields(Codec c)
    {
        c.List(ref chests, true);
        if (!c.Since(1)) return;
        c.Supplement(ref chests, 1);
    }

    public class Chest : IRecord
    {
        public ChestType type;
        public long unlockStartTime, timeAdjustment, queuedAt, timeLeft;
        public double booster;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.Enum(ref type); c.F(ref unlockStartTime); c.F(ref booster); c.F(ref timeAdjustment); c.F(ref queuedAt);
            }
            if (c.In(1)) c.F(ref timeLeft);
        }
    }
}

public class SGachaNewChest() : Msg(Protocol.S_GACHA_NEW_CHEST, 1)
{
    public sbyte slotId;
    public ChestType type;
    public bool fromBonusSlot;
    public long timeLeft;

    public override void Fields(Codec c)
    {
        c.F(ref slotId); c.Enum(ref type); c.F(ref fromBonusSlot);
        if (!c.Since(1)) return;
        c.F(ref timeLeft);
    }
}

public class SGachaUnlockChest() : Msg(Protocol.S_GACHA_UNLOCK_CHEST, 1)
{
    public sbyte slotId, response;
    public SGachaChests.Chest? chest;

    public override void Fields(Codec c)
    {
        c.F(ref slotId); c.F(ref response); c.Record(ref chest);
        if (!c.Since(1)) return;
        c.Supplement(chest, 1);
    }
}

public class SGachaOpenChest() : Msg(Protocol.S_GACHA_OPEN_CHEST, 1)
{
    public sbyte errorCode, slotId;
    public long money, gems, experience, initialMoney, initialGems, initialXp;
    public List<Reward>? rewards;

    public override void Fields(Codec c)
    {
        c.F(ref errorCode); c.F(ref slotId); c.F(ref money); c.F(ref gems); c.F(ref experience); c.List(ref rewards, true);
        if (!c.Since(1)) return;
        c.F(ref initialMoney); c.F(ref initialGems); c.F(ref initialXp);
    }

    public class Reward : IRecord
    {
        public int componentId;
        public long amount;

        public void Fields(Codec c)
        {
            c.F(ref componentId); c.F(ref amount);
        }
    }
}

public class SGachaBuyTimeBooster() : Msg(Protocol.S_GACHA_BUY_TIME_BOOSTER)
{
    public sbyte slotId, response;
    public double booster;

    public override void Fields(Codec c)
    {
        c.F(ref slotId); c.F(ref response); c.F(ref booster);
    }
}

public class SGachaBuyComponent() : Msg(Protocol.S_GACHA_BUY_COMPONENT)
{
    public int collectionId, componentId, amount;
    public sbyte response;

    public override void Fields(Codec c)
    {
        c.F(ref collectionId); c.F(ref componentId); c.F(ref response); c.F(ref amount);
    }
}

public class SGachaBuyUpgrade() : Msg(Protocol.S_GACHA_BUY_UPGRADE)
{
    public int gameItemId, level;
    public sbyte response;
    public long exp;

    public override void Fields(Codec c)
    {
        c.F(ref gameItemId); c.F(ref response); c.F(ref level); c.F(ref exp);
    }
}

public class CGachaBuyComponent() : Msg(Protocol.C_GACHA_BUY_COMPONENT)
{
    public int collectionId, componentId;

    public override void Fields(Codec c)
    {
        c.F(ref collectionId); c.F(ref componentId);
    }
}

public class CGachaForceUnlockChest() : Msg(Protocol.C_GACHA_FORCE_UNLOCK_CHEST)
{
    public sbyte slotId, currencyId;

    public override void Fields(Codec c)
    {
        c.F(ref slotId); c.F(ref currencyId);
    }
}
