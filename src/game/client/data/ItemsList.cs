using Orb.Common.CurrentUser;

namespace Orb.Common.Client.data.list;

/// <summary>A list that tells of its changes, and of those inside its items.</summary>
public interface ItemsList
{
    void addListener(ListListener? listener);
    void removeListener(ListListener? listener);
    void addListener(ItemListener? listener);
    void removeListener(ItemListener? listener);
}

/// <summary>Records by id. Items may come and go on any thread; listeners are called outside the lock.</summary>
public class ItemsList<I> : ItemsList where I : class, Item
{
    protected readonly Lock mutex = new();
    protected readonly Dictionary<long, I> itemsById = new(10);
    ItemListener? listener;
    ListListener? listListener;

    public virtual void addListener(ListListener? listener)
    {
        if (listener != null && !ListEventMulticaster.contains(listListener, listener))
            listListener = ListEventMulticaster.add(listListener, listener);
    }

    public virtual void removeListener(ListListener? listener) => listListener = ListEventMulticaster.remove(listListener, listener);

    public virtual void addListener(ItemListener? listener)
    {
        if (listener != null && !ItemEventMulticaster.contains(this.listener, listener))
            this.listener = ItemEventMulticaster.add(this.listener, listener);
        foreach (var item in getItems()) item.addListener(listener);
    }

    public virtual void removeListener(ItemListener? listener)
    {
        this.listener = ItemEventMulticaster.remove(this.listener, listener);
        foreach (var item in getItems()) item.removeListener(listener);
    }

    public virtual void listChanged() => listListener?.listChanged(this);

    public int size()
    {
        lock (mutex) return itemsById.Count;
    }
    public I? get(long id)
    {
        lock (mutex) return itemsById.GetValueOrDefault(id);
    }
    public virtual bool Contains(I item)
    {
        lock (mutex) return itemsById.ContainsValue(item);
    }

    /// <summary>The items of this moment, in a list of their own.</summary>
    public List<I> getItems()
    {
        lock (mutex) return [.. itemsById.Values];
    }

    public virtual void add(I item)
    {
        lock (mutex) itemsById[item.getId()] = item;
        item.addListener(listener);
        Tell(item);
    }

    /// <summary>An unknown id is an error.</summary>
    public virtual I? remove(long id)
    {
        I? item;
        lock (mutex)
            if (!itemsById.Remove(id, out item))
                throw new KeyNotFoundException($"There is no item {id}.");
        Tell(item);
        return item;
    }

    /// <summary>Tells of each item that goes; on request the listeners of items are then forgotten.</summary>
    public virtual void clear(bool removeListener)
    {
        List<I> gone;
        lock (mutex)
        {
            gone = [.. itemsById.Values];
            itemsById.Clear();
        }
        if (listener is { } told)
            foreach (var item in gone)
                told.itemChanged(item);
        listChanged();
        if (removeListener) listener = null;
    }

    /// <summary>Tells only of the list.</summary>
    public virtual void Clear()
    {
        lock (mutex) itemsById.Clear();
        listChanged();
    }

    protected void Tell(I? item)
    {
        listener?.itemChanged(item);
        listChanged();
    }
}

/// <summary>Players by id and by name, whose case doesn't matter. Names change: they are looked up as they are now.</summary>
public class PlayerList<TPlayer> : ItemsList<TPlayer> where TPlayer : BasicPlayer
{
    public int Count => itemsById.Count;
    public IReadOnlyCollection<TPlayer> GetPlayers() => itemsById.Values;

    public virtual TPlayer? get(string? name)
    {
        lock (mutex) return itemsById.Values.FirstOrDefault(p => p.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Null when there was no such player.</summary>
    public override TPlayer? remove(long id)
    {
        TPlayer? player;
        lock (mutex) itemsById.Remove(id, out player);
        Tell(player);
        return player;
    }

    /// <summary>Those who ask for friendship.</summary>
    public virtual List<TPlayer> getReceivedRequests()
    {
        lock (mutex)
            return
            [
                .. itemsById.Values.Where(p
                    => p.BuddyAttributes is Protocol.BUDDY_AUTHORIZATION_REQUIRED or Protocol.BUDDY_AUTHORIZATION_REQUIRED_2)
            ];
    }
}
