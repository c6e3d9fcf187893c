namespace Orb.Bingo.Collections;

public interface ICollectionsManager
{
    event Action? OnUpdateCollections;
    event Action? OnUpdateCollectionItems;
    event Action? CollectionItemCollected;

    /// <summary>The server recommends a collection that the player hasn't opened yet.</summary>
    bool HasHighLightedCollections { get; }

    /// <summary>The player has found items and not yet looked at them.</summary>
    bool AnyUnclaimedItems { get; }

    /// <summary>Opens the player's collections; -1 for no certain one. False when it can't.</summary>
    bool ShowCollectionInventory(int collectionId, string? filter, int itemId);
}
