namespace Orb.Framework.UI.ItemListContainer;

/// <summary>Items by their ids, in the order in which they were added. Tells of every change.</summary>
public sealed class ObservableItems<T>
{
    readonly OrderedDictionary<string, T> items = [];

    public event Action<string, T>? Added, Removed, Replaced;
    public event Action? Reset;

    public int Count => items.Count;
    public IReadOnlyList<string> Ids => items.Keys;
    public IReadOnlyList<T> Values => items.Values;
    public bool TryGet(string id, out T item) => items.TryGetValue(id, out item!);

    public T this[string id]
    {
        get => items[id];
        set
        {
            var known = items.ContainsKey(id);
            items[id] = value;
            (known ? Replaced : Added)?.Invoke(id, value);
        }
    }

    public void Remove(string id)
    {
        if (items.Remove(id, out var item)) Removed?.Invoke(id, item);
    }

    public void Clear()
    {
        items.Clear();
        Reset?.Invoke();
    }
}

public abstract class ItemListContainerModel<TItemModel> : IItemListContainerModel<TItemModel> where TItemModel : IItemModel
{
    public virtual ObservableItems<TItemModel> ItemList { get; set; } = new();

    public virtual void AddToList(string itemId, TItemModel item) => ItemList[itemId] = item;
    public virtual void UpdateListElement(string itemId, TItemModel item) => ItemList[itemId] = item;
    public virtual void RemoveFromList(string itemId) => ItemList.Remove(itemId);

    /// <summary>The last one goes first.</summary>
    public virtual void Clear()
    {
        foreach (var id in ItemList.Ids.Reverse().ToArray()) ItemList.Remove(id);
        ItemList.Clear();
    }

    /// <summary>Adds all items again, under their own ids.</summary>
    public virtual void SortItems(Comparison<TItemModel> comparison)
    {
        var sorted = ItemList.Values.Order(Comparer<TItemModel>.Create(comparison)).ToArray();
        Clear();
        foreach (var item in sorted) AddToList(item.GetId(), item);
    }
}
