namespace Orb.Bingo.Collections;

public interface ICollectionsManager
{
    /// <summary>The last thing of a collection was found.</summary>
    event Action<BingoCollection>? CollectionCompleted;
    event Action<BingoCollectionItem>? CollectionItemCollected;

    /// <summary>Rewards were claimed.</summary>
    event Action? OnUpdateCollections;

    /// <summary>Things were found, or looked at.</summary>
    event Action? OnUpdateCollectionItems;

    /// <summary>The server recommends it, and the player hasn't opened it yet.</summary>
    bool IsCollectionHighlighted(int collectionId);
    bool HasHighLightedCollections { get; }

    /// <summary>The player has found things and not yet looked at them.</summary>
    bool AnyUnclaimedItems { get; }
    bool HasCollectionUnclaimedItems(BingoCollection collection);

    /// <summary>Marks something found as new, or as seen.</summary>
    void SetItemClaimedState(int itemId, bool add);

    IReadOnlyDictionary<int, BingoCollectionItem> GetItems();
    BingoCollectionItem? GetCollectionItem(int itemId);

    /// <summary>In the server's order.</summary>
    IReadOnlyDictionary<int, BingoCollection> GetCollections();
    BingoCollection? GetCollection(int collectionId);

    /// <summary>What the inventory opens with; -1 when there is nothing.</summary>
    /// <param name="stake">"event", "destination", "globalMission" or a card price.</param>
    int GetFirstCollectionToShow(int collectionId, string? stake);
    IEnumerable<BingoCollection> GetVisibleCollections();
    bool IsCollectionVisible(int collectionId);

    /// <summary>The collection that rewards an item of the game, or null.</summary>
    BingoCollection? GetCollectionByRewardItemId(int itemId);
    CollectionRewardType ParseCollectionRewardType(string rewardType);

    void SetData(SBingoCollectionsInfoSync info);
    void UpdateData(BingoCollectionsSync progress);

    /// <summary>Congratulates on each thing found since the last time.</summary>
    void TryToShowCollectionDialogShare();
    void HideDialogShare();

    /// <summary>Opens the player's collections; -1 for no particular one. False when it can't.</summary>
    /// <param name="itemId">An item of the game: shows the collection that rewards it.</param>
    bool ShowCollectionInventory(int collectionId, string? filter, int itemId);
    void HideCollectionInventory();

    /// <summary>Lets the player choose where to look for what he lacks.</summary>
    void ShowFindRoom(BingoCollection collection);

    /// <summary>Puts the picture of a collection or of one of its things into an image, when it is loaded.</summary>
    void ApplyCollectionImage(Picture image, int collectionId, CollectionsIconSize size);
    void ApplyItemImage(Picture image, int itemId, CollectionsIconSize size);

    /// <summary>Null when it can't be loaded.</summary>
    Task<Sprite?> GetCollectionIcon(int collectionId, CollectionsIconSize size);
    Task<Sprite?> GetCollectionItemIcon(int itemId, CollectionsIconSize size);
}
