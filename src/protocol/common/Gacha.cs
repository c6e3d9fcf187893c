namespace com.orbalt.common.nio.cmd;

public class SCollectionInfoPack() : Msg(264, 12)
{
    public List<CollectableComponent>? componentsAll;
    public List<GameItem>? gameItemsAll;
    public List<ComponentCollection>? collectionsAll;
    public List<ThemeBundle>? collectionBundlesAll;
    public List<GameItemTheme>? gameItemThemesAll;
    public List<GameItemBundle>? gameItemBundlesAll;
    public Dictionary<int, int>? collectionsAllCount;
    public List<GameItemCategory>? gameItemCategories;

    public override void Fields(Codec c)
    {
        c.List(ref componentsAll); c.List(ref gameItemsAll); c.List(ref collectionsAll); c.List(ref collectionBundlesAll);
        if (!c.Since(1)) return;
        // by hand: `gameItemsAll` : supplement: `accountRequirement`
        if (!c.Since(2)) return;
        // by hand: `gameItemsAll` : supplement: `priority`
        if (!c.Since(3)) return;
        // by hand: `gameItemsAll` : supplement: `status`
        if (!c.Since(4)) return;
        // by hand: `gameItemsAll` : supplement: `maxLevel`, `xpCoeff`, `rarity`
        if (!c.Since(5)) return;
        // by hand: `gameItemsAll` : supplement: `description`
        if (!c.Since(6)) return;
        // by hand: `gameItemsAll` : supplement: `bundleId`
        if (!c.Since(7)) return;
        c.List(ref gameItemThemesAll); c.List(ref gameItemBundlesAll);
        if (!c.Since(8)) return;
        // by hand: `componentsAll` : supplement: `productId`
        // by hand: `gameItemsAll` : supplement: `typeId_DontUse`, `gameId`, `productId`
        c.Map(ref collectionsAllCount, Item.Int32, Item.Int32);
        if (!c.Since(9)) return;
        // by hand: `componentsAll` : supplement: `assetName`, `bundleId`
        // by hand: `gameItemsAll` : supplement: `typeId`, `assetName`, `initialLevel`, `lpsId`
        if (!c.Since(10)) return;
        // by hand: `gameItemsAll` : supplement: `unique`
        if (!c.Since(11)) return;
        // by hand: `gameItemsAll` : supplement: `price`
        if (!c.Since(12)) return;
        c.List(ref gameItemCategories);
    }
}

public class SAddCollectableComponent() : Msg(266)
{
    public int componentId, count;

    public override void Fields(Codec c)
    {
        c.F(ref componentId); c.F(ref count);
    }
}

public class CBuyCollectableComponent() : Msg(714)
{
    public int componentId, count;

    public override void Fields(Codec c)
    {
        c.F(ref componentId); c.F(ref count);
    }
}

public class CClaimCollection() : Msg(716)
{
    public int collectionId;

    public override void Fields(Codec c) => c.F(ref collectionId);
}

public class CGiveAwayCollectableComponent() : Msg(765)
{
    public long gameItemId;
    public int componentId, amount;

    public override void Fields(Codec c)
    {
        c.F(ref gameItemId); c.F(ref componentId); c.F(ref amount);
    }
}

public class SGiveAwayCollectableComponent() : ResultMsg(831)
{
    public long gameItemId;
    public int componentId, amount;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref gameItemId); c.F(ref componentId); c.F(ref amount);
    }
}

public class SGachaChests() : Msg(291, 1)
{
    public List<Chest>? chests;

    public override void Fields(Codec c)
    {
        c.List(ref chests);
        if (!c.Since(1)) return;
        // by hand: `chests` : supplement: `timeLeft`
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

public class SGachaNewChest() : Msg(290, 1)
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

public class SGachaUnlockChest() : Msg(292, 1)
{
    public sbyte slotId, response;

    public override void Fields(Codec c)
    {
        c.F(ref slotId); c.F(ref response);
        // by hand: `chest` : Record SGachaChests.Chest, fields 1 to 5
        if (!c.Since(1)) return;
        // by hand: `chest.timeLeft` : int64
    }
}

public class SGachaOpenChest() : Msg(293, 1)
{
    public sbyte errorCode, slotId;
    public long money, gems, experience, initialMoney, initialGems, initialXp;
    public List<Reward>? rewards;

    public override void Fields(Codec c)
    {
        c.F(ref errorCode); c.F(ref slotId); c.F(ref money); c.F(ref gems); c.F(ref experience); c.List(ref rewards);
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

public class SGachaBuyTimeBooster() : Msg(294)
{
    public sbyte slotId, response;
    public double booster;

    public override void Fields(Codec c)
    {
        c.F(ref slotId); c.F(ref response); c.F(ref booster);
    }
}

public class SGachaBuyComponent() : Msg(295)
{
    public int collectionId, componentId, amount;
    public sbyte response;

    public override void Fields(Codec c)
    {
        c.F(ref collectionId); c.F(ref componentId); c.F(ref response); c.F(ref amount);
    }
}

public class SGachaBuyUpgrade() : Msg(296)
{
    public int gameItemId, level;
    public sbyte response;
    public long exp;

    public override void Fields(Codec c)
    {
        c.F(ref gameItemId); c.F(ref response); c.F(ref level); c.F(ref exp);
    }
}

public class CGachaBuyComponent() : Msg(744)
{
    public int collectionId, componentId;

    public override void Fields(Codec c)
    {
        c.F(ref collectionId); c.F(ref componentId);
    }
}

public class CGachaForceUnlockChest() : Msg(741)
{
    public sbyte slotId, currencyId;

    public override void Fields(Codec c)
    {
        c.F(ref slotId); c.F(ref currencyId);
    }
}
