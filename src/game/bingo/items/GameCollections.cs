using Orb.Bingo.AvatarFrame;
using Orb.Bingo.CardSkin;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Daubers;
using Orb.Bingo.GameItemsShop;
using Orb.Common.Gacha;
using static Orb.Common.Client.Features;

namespace Orb.Common.Client.content.dialogs.energy.inventory.data;

/// <summary>The items that there are, those that the player has, and the one of each kind that is in use.</summary>
public class GameCollections
{
    const int Announced = 64, Succeeded = 0;

    readonly Dictionary<int, GameItemExt> gameItemsAll = [];
    readonly Dictionary<int, ComponentCollection> collectionsAll = [];

    /// <summary>Items with the collections that they reward.</summary>
    readonly Dictionary<int, int> itemsInCollections = [];

    readonly Dictionary<int, GameItemUserData> gameItems = [];
    readonly Dictionary<int, int> collectableComponents = [];
    readonly HashSet<int> collections = [];
    readonly Dictionary<GameItemType, int> activeItems = [];
    readonly List<GameItem> itemsReadyToUpgradeNotify = [], itemsReadyToClaimNotify = [];

    readonly ICurrentUserMembershipManager _currentUserMembershipManager;
    readonly ICurrentUserExperienceManager _currentUserExperienceManager;
    readonly GachaConfig _gachaConfig;

    public GameCollections(ICurrentUserMembershipManager membershipManager, ICurrentUserExperienceManager experienceManager,
        IMessageSubscriber messageSubscriber, GachaConfig gachaConfig)
    {
        (_currentUserMembershipManager, _currentUserExperienceManager, _gachaConfig) = (membershipManager, experienceManager, gachaConfig);
        messageSubscriber.Subscribe<CollectionInfoPackSync>(SetData);
        messageSubscriber.Subscribe<SAddGameItemSync>(AddGameItem);
        messageSubscriber.Subscribe<SInventorySync>(SetInventory);
    }

    /// <summary>What could be fetched or improved now.</summary>
    public IReadOnlyList<GameItem> ItemsReadyToClaim => itemsReadyToClaimNotify;
    public IReadOnlyList<GameItem> ItemsReadyToUpgrade => itemsReadyToUpgradeNotify;

    // ---- questions

    public IGameItemExt? GetItem(int itemId) => gameItemsAll.GetValueOrDefault(itemId);

    /// <summary>The server's number of the type; 0 for an unknown item.</summary>
    public int GetItemType(int itemId) => gameItemsAll.GetValueOrDefault(itemId)?.Data.typeId ?? 0;
    public bool IsItemActive(int itemId)
        => gameItemsAll.TryGetValue(itemId, out var item) && activeItems.GetValueOrDefault(item.Type) == itemId;

    /// <summary>-1 when the player hasn't got it.</summary>
    public int getItemUnlockTime(int itemId) => gameItems.GetValueOrDefault(itemId)?.unlockTime ?? -1;
    public int getItemCollectionId(int itemId) => itemsInCollections.GetValueOrDefault(itemId, -1);

    /// <summary>100 when all parts are there, else 0.</summary>
    public int getCollectionProgress(int collectionId)
    {
        if (collectionsAll.GetValueOrDefault(collectionId)?.components?.Values is not { } parts) return 0;
        return parts.Sum(p => p.count) > 0 && parts.All(p => collectableComponents.GetValueOrDefault(p.componentId) >= p.count) ? 100 : 0;
    }

    /// <summary>What everybody may use; -1 while nobody knows.</summary>
    public int GetDefaultActiveItem(GameItemType type) => type switch
    {
        GameItemType.Dauber => Service<IDaubersManager>().DefaultActiveDauber?.Id,
        GameItemType.CardSkin => Service<ICardSkinsManager>().DefaultActiveCardSkin?.Id,
        GameItemType.AvatarFrame => Service<IAvatarFrameManager>().DefaultActiveFrame?.Id,
        _ => null,
    } ?? -1;

    // ---- the item in use

    /// <summary>Uses an item from now on; the server is told.</summary>
    public void activateItem(int itemId)
    {
        Env.GetClient().AddMsg(new CActivateGameItem { gameItemId = itemId });
        if (gameItemsAll.TryGetValue(itemId, out var item)) activeItems[item.Type] = itemId;
    }

    /// <summary>Takes away what the player may no longer use.</summary>
    public void CheckActiveItems()
    {
        foreach (var (type, id) in activeItems.ToArray())
        {
            if (!gameItemsAll.TryGetValue(id, out var item) || !(item.NeedToBuy || item.NeedVipOrSVip || item.LockedByLevel)
                || GetDefaultActiveItem(type) is not (> 0 and var usual)) continue;
            activeItems.Remove(type);
            activateItem(usual);
        }
    }

    // ---- what the server tells

    void SetData(CollectionInfoPackSync m)
    {
        foreach (var item in m.GameItemsAll)
            gameItemsAll[item.id] = new(item, _currentUserMembershipManager, _currentUserExperienceManager);
        foreach (var collection in m.CollectionsAll)
        {
            collectionsAll[collection.id] = collection;
            if (collection.type == ComponentCollection.Type.item) itemsInCollections[collection.value] = collection.id;
        }
    }

    void SetInventory(SInventorySync m)
    {
        foreach (var item in m.Items) gameItems[(int)item.gameItemId] = item;
        collections.UnionWith(m.Collections);
        foreach (var (component, count) in m.Components) collectableComponents[component] = count;
        foreach (var (type, item) in m.ActiveItemsByType)
            activeItems[type] = gameItemsAll.ContainsKey(item) ? item : GetDefaultActiveItem(type);
        checkItemsForNotify();
    }

    void AddGameItem(SAddGameItemSync m)
    {
        var wasLocked = gameItemsAll.TryGetValue(m.ItemId, out var item)
            && (item.NeedToClaim || item.NeedToBuy || item.NeedVipOrSVip || item.LockedByCollection);
        gameItems[m.ItemId] = new() { gameItemId = m.ItemId, unlockTime = m.UnlockTime, level = m.Level, exp = m.Xp };
        if (wasLocked) Forget(itemsReadyToClaimNotify, m.ItemId);
    }

    public void addCollectableComponent(Msg m)
    {
        var added = (SAddCollectableComponent)m;
        collectableComponents[added.componentId] = added.count;
        checkItemsForNotify();
    }

    public void addCollection(int id) => collections.Add(id);

    public void buyGameItemUpgrade(Msg m)
    {
        var bought = (SGachaBuyUpgrade)m;
        if (bought.response != Succeeded) return;
        if (gameItems.TryGetValue(bought.gameItemId, out var item)) (item.level, item.exp) = (bought.level, bought.exp);
        Forget(itemsReadyToUpgradeNotify, bought.gameItemId);
    }

    public void updateGameItem(Msg m)
    {
        var update = (SUpdateGameItem)m;
        if (gameItems.TryGetValue(update.gameItemId, out var item)) item.exp = update.exp;
    }

    static void Forget(List<GameItem> items, int id)
    {
        if (items.FindIndex(i => i.id == id) is >= 0 and var index) items.RemoveAt(index);
    }

    void checkItemsForNotify()
    {
        if (!_gachaConfig.EnableGacha) return;
        itemsReadyToClaimNotify.Clear();
        itemsReadyToUpgradeNotify.Clear();
        foreach (var item in gameItemsAll.Values.Select(i => i.Data)
            .Where(i => i.status == GameItem.Status.active && (i.accountRequirement & Announced) != 0))
        {
            var collection = getItemCollectionId(item.id);
            if (collection != -1 && getItemUnlockTime(item.id) <= 0 && !collections.Contains(collection))
            {
                if (getCollectionProgress(collection) == 100) itemsReadyToClaimNotify.Add(item);
            }
            else if (gameItems.TryGetValue(item.id, out var own) && own.level < item.maxLevel
                && own.exp >= ExperienceOf(own.level + 1, item.xpCoeff)) itemsReadyToUpgradeNotify.Add(item);
        }
    }

    static long ExperienceOf(int level, double factor) => (long)Math.Round(level * (level - 1) * 50 * factor);

    /// <summary>Forgets the player; the catalogue stays.</summary>
    public void Clear()
    {
        gameItems.Clear();
        collections.Clear();
        collectableComponents.Clear();
        activeItems.Clear();
        itemsReadyToClaimNotify.Clear();
        itemsReadyToUpgradeNotify.Clear();
    }
}
