namespace Orb.Common.Client.content.dialogs.energy.inventory.data;

/// <summary>The items that there are, and those that the player has.</summary>
public class GameCollections
{
    public virtual void Clear() { }
    public virtual void CheckActiveItems() { }
    public virtual void addCollectableComponent(Msg m) { }
    public virtual void addCollection(int id) { }
    public virtual void buyGameItemUpgrade(Msg m) { }
    public virtual void updateGameItem(Msg m) { }
}
