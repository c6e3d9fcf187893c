namespace Orb.Common.Client.content.dialogs.energy.inventory.data;

/// <summary>The items that there are, and those that the player has.</summary>
public class GameCollections
{
    public virtual void Clear() { }
    public virtual void CheckActiveItems() { }

    /// <summary>0 for an unknown item.</summary>
    public virtual int GetItemType(int itemId) => 0;
    public virtual void addCollectableComponent(Msg m) { }
    public virtual void addCollection(int id) { }
    public virtual void buyGameItemUpgrade(Msg m) { }
    public virtual void updateGameItem(Msg m) { }
}
