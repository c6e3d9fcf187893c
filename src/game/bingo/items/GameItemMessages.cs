namespace Orb.Bingo.GameItemsShop;

public enum GameItemType { None = 0, Dauber = 1, Collection = 2, CardSkin = 3, AvatarFrame = 4 }

/// <summary>The catalogue of items and of the collections that some of them reward.</summary>
public class CollectionInfoPackSync : Message, IMessageSync
{
    public List<CollectableComponent> ComponentsAll = [];
    public List<GameItem> GameItemsAll = [];
    public List<ComponentCollection> CollectionsAll = [];
    public List<ThemeBundle> CollectionBundlesAll = [];
}

public class CollectionInfoPackHandler() : PlatformSyncHandler<CollectionInfoPackSync, SCollectionInfoPack>(Protocol.S_COLLECTION_INFO_PACK)
{
    protected override void Fill(CollectionInfoPackSync to, SCollectionInfoPack from)
    {
        to.ComponentsAll = from.componentsAll ?? [];
        to.GameItemsAll = from.gameItemsAll ?? [];
        to.CollectionsAll = from.collectionsAll ?? [];
        to.CollectionBundlesAll = from.collectionBundlesAll ?? [];
    }
}

/// <summary>What the player owns and uses.</summary>
public class SInventorySync : Message, IMessageSync
{
    public List<GameItemUserData> Items = [];
    public List<int> Collections = [];
    public Dictionary<int, int> Components = [];
    public Dictionary<GameItemType, int> ActiveItemsByType = [];
}

public class InventoryHandler() : PlatformSyncHandler<SInventorySync, SInventory>(Protocol.S_INVENTORY)
{
    protected override void Fill(SInventorySync to, SInventory from)
    {
        to.Items = from.items ?? [];
        to.Collections = from.collections ?? [];
        to.Components = from.components ?? [];
        to.ActiveItemsByType = [];
        foreach (var (type, item) in from.activeItemsByType ?? [])
            if (GameItemTypes.Of(type) is not GameItemType.None and var kind)
                to.ActiveItemsByType.TryAdd(kind, item);
    }
}

/// <summary>The player has got an item.</summary>
public class SAddGameItemSync : Message, IMessageSync
{
    public int ItemId, UnlockTime, Level;
    public long Xp;
}

public class AddGameItemHandler() : PlatformSyncHandler<SAddGameItemSync, SAddGameItem>(Protocol.S_ADD_GAME_ITEM)
{
    protected override void Fill(SAddGameItemSync to, SAddGameItem from)
    {
        to.ItemId = from.itemId;
        to.UnlockTime = from.unlockTime;
        to.Level = from.level;
        to.Xp = from.xp;
    }
}

/// <summary>The servers number the types of items for all their games.</summary>
static class GameItemTypes
{
    const int BINGO_DAUBER_TYPE_ID = 2, COMMON_AVATAR_FRAMES_TYPE_ID = 5, BINGO_CARD_SKIN_TYPE_ID = 8;

    public static GameItemType Of(int typeId) => typeId switch
    {
        BINGO_DAUBER_TYPE_ID => GameItemType.Dauber,
        COMMON_AVATAR_FRAMES_TYPE_ID => GameItemType.AvatarFrame,
        BINGO_CARD_SKIN_TYPE_ID => GameItemType.CardSkin,
        _ => GameItemType.None,
    };
}
