namespace Orb.Bingo.Collections;

public enum CollectionsIconSize { SmallIcon = 0, BigIcon = 1 }

/// <summary>Things to find, and a reward for having all of them.</summary>
public class BingoCollection
{
    public int Id { get; init; }
    public bool Completed { get; set; }
}

public interface ICollectionsManager
{
    event Action? OnUpdateCollections;
    event Action? OnUpdateCollectionItems;
    event Action? CollectionItemCollected;

    /// <summary>The server recommends a collection that the player hasn't opened yet.</summary>
    bool HasHighLightedCollections { get; }

    /// <summary>The player has found items and not yet looked at them.</summary>
    bool AnyUnclaimedItems { get; }

    /// <summary>The collection that rewards an item of the game, or null.</summary>
    BingoCollection? GetCollectionByRewardItemId(int itemId);

    /// <summary>Puts the picture of a collection or of one of its items into an image, when it is loaded.</summary>
    void ApplyCollectionImage(Picture image, int collectionId, CollectionsIconSize size);
    void ApplyItemImage(Picture image, int itemId, CollectionsIconSize size);

    /// <summary>Congratulates on each item found since the last time.</summary>
    void TryToShowCollectionDialogShare();
    void HideDialogShare();

    /// <summary>Opens the player's collections; -1 for no certain one. False when it can't.</summary>
    bool ShowCollectionInventory(int collectionId, string? filter, int itemId);
}
