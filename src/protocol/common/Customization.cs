namespace com.orbalt.common.nio.cmd;

public class SCustomizationCfg() : Msg(823, 1)
{
    public Dictionary<long, CustomizationGroup>? customizationConfigs;

    public override void Fields(Codec c)
    {
        c.Map(ref customizationConfigs, Item.Int64, Item.Record<CustomizationGroup>());
        if (!c.Since(1)) return;
        c.Supplement(ref customizationConfigs, Item.Int64, 1);
    }
}

public class SCustomizationPlayerData() : Msg(824, 1)
{
    public Dictionary<long, CustomizationGroupPlayerData?>? data;

    public override void Fields(Codec c)
    {
        c.Map(ref data, Item.Int64, Item.Opt<CustomizationGroupPlayerData>());
        if (!c.Since(1)) return;
        c.Supplement(ref data, Item.Int64, 1, flags: true, map: true);
    }
}

public class SCustomizationAddNewPlayerDataGroupResponse() : ResultMsg(828, 1)
{
    public CustomizationGroupPlayerData? playerData;
    public long groupId;
    public int gameShopStatus;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.Opt(ref playerData); c.F(ref groupId); c.F(ref gameShopStatus);
        if (!c.Since(1)) return;
        c.Supplement(playerData, 1, flag: true, map: true);
    }
}

public class SCustomizationSetGameItemResponse() : ResultMsg(825)
{
    public long groupId, slotId, gameItemInstanceId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId); c.F(ref slotId); c.F(ref gameItemInstanceId);
    }
}

public class SCustomizationRemoveGameItemResponse() : ResultMsg(827)
{
    public long groupId, slotId, gameItemInstanceId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId); c.F(ref slotId); c.F(ref gameItemInstanceId);
    }
}

public class SCustomizationRemovePlayerDataResponse() : ResultMsg(829)
{
    public long groupId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId);
    }
}

public class SCustomizationSetGroupParamResponse() : ResultMsg(826)
{
    public long groupId;
    public int paramId;
    public string? paramValue;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId); c.F(ref paramId); c.F(ref paramValue);
    }
}

public class SCustomizationSetSlotParamResponse() : ResultMsg(830)
{
    public long groupId, slotId;
    public int paramId;
    public string? paramValue;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId); c.F(ref slotId); c.F(ref paramId); c.F(ref paramValue);
    }
}

public class CCustomizationSetGameItem() : Msg(756)
{
    public long groupId, slotId, gameItemInstanceId;

    public override void Fields(Codec c)
    {
        c.F(ref groupId); c.F(ref slotId); c.F(ref gameItemInstanceId);
    }
}

public class CCustomizationRemoveGameItem() : Msg(757)
{
    public long groupId, slotId;

    public override void Fields(Codec c)
    {
        c.F(ref groupId); c.F(ref slotId);
    }
}

public class CCustomizationSetGroupParam() : Msg(759)
{
    public long groupId;
    public int paramId;
    public string? paramValue;

    public override void Fields(Codec c)
    {
        c.F(ref groupId); c.F(ref paramId); c.F(ref paramValue);
    }
}

public class CCustomizationSetSlotParam() : Msg(761)
{
    public long groupId, slotId;
    public int paramId;
    public string? paramValue;

    public override void Fields(Codec c)
    {
        c.F(ref groupId); c.F(ref slotId); c.F(ref paramId); c.F(ref paramValue);
    }
}

public class CLootBoxReqInfo() : Msg(771)
{
    public long gameItemId;

    public override void Fields(Codec c) => c.F(ref gameItemId);
}

public class SLootBoxReqInfo() : ResultMsg(849)
{
    public long gameItemId;
    public List<LootTable>? lootTables;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref gameItemId); c.List(ref lootTables);
    }
}

public class CLootBoxOpen() : Msg(770)
{
    public long gameItemInstanceId;

    public override void Fields(Codec c) => c.F(ref gameItemInstanceId);
}

public class SLootBoxOpen() : ResultMsg(848)
{
    public long gameItemInstanceId;
    public List<Drop>? drops;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref gameItemInstanceId); c.List(ref drops, true);
    }
}
