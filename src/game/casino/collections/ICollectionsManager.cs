namespace Orb.Bingo.Collections;

public enum CollectionsIconSize { SmallIcon = 0, BigIcon = 1 }

public interface ICollectionsManager
{
    event Action? OnUpdateCollections;
    event Action? OnUpdateCollectionItems;
    event Action? CollectionItemCollected;

    /// <summary>The server recommends a collection that the player hasn't opened yet.</summary>
    bool HasHighLightedCollections { get; }

    /// <summary>The player has found items and not yet looked at them.</summary>
    bool AnyUnclaimedItems { get; }

    /// <summary>Puts the picture of a collection or of one of its items into an image, when it is loaded.</summary>
    void ApplyCollectionImage(Picture image, int collectionId, CollectionsIconSize size);
    void ApplyItemImage(Picture image, int itemId, CollectionsIconSize size);

    /// <summary>Congratulates on each item found since the last time.</summary>
    void TryToShowCollectionDialogShare();
    void HideDialogShare();

    /// <summary>Opens the player's collections; -1 for no certain one. False when it can't.</summary>
    bool ShowCollectionInventory(int collectionId, string? filter, int itemId);
}
