namespace Orb.Common.Client.data.list;

/// <summary>Base of the records: several changes between lock and unlock are told as one.</summary>
public abstract class ChangingItem : Item
{
    readonly Lock mutex = new();
    bool locked, changed;
    ItemListener? listener;

    public abstract long getId();

    public void addListener(ItemListener? listener)
    {
        if (listener != null && !ItemEventMulticaster.contains(this.listener, listener))
            this.listener = ItemEventMulticaster.add(this.listener, listener);
    }

    public void removeListener(ItemListener? listener) => this.listener = ItemEventMulticaster.remove(this.listener, listener);

    public void LockUpdates()
    {
        lock (mutex) (locked, changed) = (true, false);
    }

    public void UnlockUpdates()
    {
        lock (mutex)
        {
            locked = false;
            if (!changed) return;
            changed = false;
            FireOnChange();
        }
    }

    public void FireOnChange()
    {
        lock (mutex)
        {
            if (locked) changed = true;
            else listener?.itemChanged(this);
        }
    }

    /// <summary>Stores a value; tells of it only when it is another one.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        FireOnChange();
    }
}
