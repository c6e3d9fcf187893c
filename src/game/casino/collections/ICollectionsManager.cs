namespace Orb.Bingo.Collections;

public interface ICollectionsManager
{
    /// <summary>Opens the player's collections; -1 for no certain one. False when it can't.</summary>
    bool ShowCollectionInventory(int collectionId, string? filter, int itemId);
}
