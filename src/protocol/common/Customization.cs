namespace com.orbalt.common.nio.cmd;

public class SCustomizationCfg() : Msg(Protocol.S_CUSTOMIZATION_CFG, 1)
{
    public Dictionary<long, CustomizationGroup>? customizationConfigs;

    public override void Fields(Codec c)
    {
        c.Map(ref customizationConfigs, Item.Int64, Item.Record<CustomizationGroup>());
        if (!c.Since(1)) return;
        c.Supplement(ref customizationConfigs, Item.Int64, 1);
    }
}

public class SCustomizationPlayerData() : Msg(Protocol.S_CUSTOMIZATION_PLAYER_DATA, 1)
{
    public Dictionary<long, CustomizationGroupPlayerData?>? data;

    public override void Fields(Codec c)
    {
        c.Map(ref data, Item.Int64, Item.Opt<CustomizationGroupPlayerData>());
        if (!c.Since(1)) return;
        c.Supplement(ref data, Item.Int64, 1, flags: true, map: true);
    }
}

public class SCustomizationAddNewPlayerDataGroupResponse() : ResultMsg(Protocol.S_CUSTOMIZATION_ADD_NEW_PLAYER_DATA_GROUP_RESPONSE, 1)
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

public class SCustomizationSetGameItemResponse() : ResultMsg(Protocol.S_CUSTOMIZATION_SET_GAME_ITEM_RESPONSE)
{
    public long groupId, slotId, gameItemInstanceId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId); c.F(ref slotId); c.F(ref gameItemInstanceId);
    }
}

public class SCustomizationRemoveGameItemResponse() : ResultMsg(Protocol.S_CUSTOMIZATION_REMOVE_GAME_ITEM_RESPONSE)
{
    public long groupId, slotId, gameItemInstanceId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId); c.F(ref slotId); c.F(ref gameItemInstanceId);
    }
}

public class SCustomizationRemovePlayerDataResponse() : ResultMsg(Protocol.S_CUSTOMIZATION_REMOVE_PLAYER_DATA_RESPONSE)
{
    public long groupId;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId);
    }
}

public class SCustomizationSetGroupParamResponse() : ResultMsg(Protocol.S_CUSTOMIZATION_SET_GROUP_PARAM_RESPONSE)
{
    public long groupId;
    public int paramId;
    public string? paramValue;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId); c.F(ref paramId); c.F(ref paramValue);
    }
}

public class SCustomizationSetSlotParamResponse() : ResultMsg(Protocol.S_CUSTOMIZATION_SET_SLOT_PARAM_RESPONSE)
{
    public long groupId, slotId;
    public int paramId;
    public string? paramValue;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref groupId); c.F(ref slotId); c.F(ref paramId); c.F(ref paramValue);
    }
}

public class CCustomizationSetGameItem() : Msg(Protocol.C_CUSTOMIZATION_SET_GAME_ITEM)
{
    public long groupId, slotId, gameItemInstanceId;

    public override void Fields(Codec c)
    {
        c.F(ref groupId); c.F(ref slotId); c.F(ref gameItemInstanceId);
    }
}

public class CCustomizationRemoveGameItem() : Msg(Protocol.C_CUSTOMIZATION_REMOVE_GAME_ITEM)
{
    public long groupId, slotId;

    public override void Fields(Codec c)
    {
        c.F(ref groupId); c.F(ref slotId);
    }
}

public class CCustomizationSetGroupParam() : Msg(Protocol.C_CUSTOMIZATION_SET_GROUP_PARAM)
{
    public long groupId;
    public int paramId;
    public string? paramValue;

    public override void Fields(Codec c)
    {
        c.F(ref groupId); c.F(ref paramId); c.F(ref paramValue);
    }
}

public class CCustomizationSetSlotParam() : Msg(Protocol.C_CUSTOMIZATION_SET_SLOT_PARAM)
{
    public long groupId, slotId;
    public int paramId;
    public string? paramValue;

    public override void Fields(Codec c)
    {
        c.F(ref groupId); c.F(ref slotId); c.F(ref paramId); c.F(ref paramValue);
    }
}

public class CLootBoxReqInfo() : Msg(Protocol.C_LOOT_BOX_REQ_INFO)
{
    public long gameItemId;

    public override void Fields(Codec c) => c.F(ref gameItemId);
}

public class SLootBoxReqInfo() : ResultMsg(Protocol.S_LOOT_BOX_REQ_INFO)
{
    public long gameItemId;
    public List<LootTable>? lootTables;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref gameItemId); c.List(ref lootTables);
    }
}

public class CLootBoxOpen() : Msg(Protocol.C_LOOT_BOX_OPEN)
{
    public long gameItemInstanceId;

    public override void Fields(Codec c) => c.F(ref gameItemInstanceId);
}

public class SLootBoxOpen() : ResultMsg(Protocol.S_LOOT_BOX_OPEN)
{
    public long gameItemInstanceId;
    public List<Drop>? drops;

    public override void Fields(Codec c)
    {
        base.Fields(c); c.F(ref gameItemInstanceId); c.List(ref drops, true);
    }
}
