namespace com.orbalt.common.nio.cmd.data;

public class CustomizationGroup : IRecord
{
    public long id, parentId, priceProductId;
    public bool lockObjects;
    public int type;
    public Dictionary<long, CustomizationSlot>? customizationSlots;
    public List<long>? children;
    public Dictionary<int, string?>? attributes;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref parentId); c.F(ref lockObjects); c.F(ref type); c.F(ref priceProductId);
            c.Map(ref customizationSlots, Item.Int64, Item.Record<CustomizationSlot>()); c.List(ref children, Item.Int64);
        }
        if (c.In(1)) c.Map(ref attributes, Item.Int32, Item.String);
    }
}

public class CustomizationSlot : IRecord
{
    public long id, groupId;
    public int type;
    public Dictionary<int, string?>? attributes;
    public List<long>? availableGameItemTypes, availableGameItems;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref groupId); c.F(ref type); c.Map(ref attributes, Item.Int32, Item.String);
        c.List(ref availableGameItemTypes, Item.Int64); c.List(ref availableGameItems, Item.Int64);
    }
}

public class CustomizationGroupPlayerData : IRecord
{
    public long id, groupId;
    public Dictionary<int, string?>? @params;
    public Dictionary<long, CustomizationSlotPlayerData>? customizationSlots;

    public void Fields(Codec c)
    {
        if (c.In(0))
        {
            c.F(ref id); c.F(ref groupId); c.Map(ref @params, Item.Int32, Item.String);
            c.Map(ref customizationSlots, Item.Int64, Item.Record<CustomizationSlotPlayerData>());
        }
        if (c.In(1)) c.Supplement(ref customizationSlots, Item.Int64, 1);
    }

    public class CustomizationSlotPlayerData : IRecord
    {
        public long id, slotId, gameItemInstanceId, gameItemId;
        public Dictionary<int, string?>? @params;

        public void Fields(Codec c)
        {
            if (c.In(0))
            {
                c.F(ref id); c.F(ref slotId); c.F(ref gameItemInstanceId); c.Map(ref @params, Item.Int32, Item.String);
            }
            if (c.In(1)) c.F(ref gameItemId);
        }
    }
}

public class LootTable : IRecord
{
    public long id, rarityModifier;
    public int pulls, luckyPulls, bonusPulls, maxActiveEntries;
    public bool randomizeActiveEntries;
    public LootTableEntry[]? entries;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref pulls); c.F(ref luckyPulls); c.F(ref bonusPulls); c.F(ref maxActiveEntries);
        c.F(ref randomizeActiveEntries); c.F(ref rarityModifier); c.List(ref entries);
    }
}

public class LootTableEntry : IRecord
{
    public long id, mustOwnGameItemId, mustNotOwnGameItemId, itemId, itemValueMin, itemValueMax, itemInventoryLimit, itemStackSize;
    public bool guaranteed;
    public int weight, pullLimit, minLevel, maxLevel, rarity;
    public LootTableEntryItemType itemType;

    public void Fields(Codec c)
    {
        c.F(ref id); c.F(ref guaranteed); c.F(ref weight); c.F(ref pullLimit); c.F(ref minLevel); c.F(ref maxLevel);
        c.F(ref mustOwnGameItemId); c.F(ref mustNotOwnGameItemId); c.F(ref rarity); c.F(ref itemId); c.Enum(ref itemType);
        c.F(ref itemValueMin); c.F(ref itemValueMax); c.F(ref itemInventoryLimit); c.F(ref itemStackSize);
    }
}

public class Drop : IRecord
{
    public long itemId, valueTotal, valueBonus, valueLucky, stackSize;
    public LootTableEntryItemType itemType;
    public int rarity, pullsTotal, pullsBonus, pullsLucky;

    public void Fields(Codec c)
    {
        c.F(ref itemId); c.Enum(ref itemType); c.F(ref valueTotal); c.F(ref valueBonus); c.F(ref valueLucky); c.F(ref rarity);
        c.F(ref stackSize); c.F(ref pullsTotal); c.F(ref pullsBonus); c.F(ref pullsLucky);
    }
}

public enum LootTableEntryItemType
{
    unknown = 0, empty = 1, lootTable = 2, playmoney = 3, gameItem = 4, collectableComponent = 5, voucher = 6, mission = 7,
    experience = 8, missionPoints = 9, npcFriendshipExp = 10, wheelOfFortuneSpin = 11, customizationGroup = 12, achievement = 13,
    statistic = 14, gameShopProduct = 15,
}
