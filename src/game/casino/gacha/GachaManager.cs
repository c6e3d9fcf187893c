namespace Orb.Common.Gacha;

/// <summary>Chests that open after a time.</summary>
public class GachaManager
{
    public virtual void UpdateChestSlot(Msg m) { }
    public virtual void UpdateChestSlots(Msg m) { }
    public virtual void UnlockChest(Msg m) { }
    public virtual void OpenChest(Msg m) { }
    public virtual void BoughtTimeBooster(Msg m) { }
    public virtual void UpdateConsolationChestCounter(int count) { }
}
