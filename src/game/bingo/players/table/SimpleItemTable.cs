using Orb.Common.Client.data.list;
using Item = Orb.Common.Client.data.list.Item;

namespace Orb.Common.Client.list;

/// <summary>
/// A cached list that follows an <see cref="ItemsList{I}"/>: shows those of its items that the table accepts and that match what the player
/// searches for.
/// </summary>
public abstract class SimpleItemTable<T>(params object?[] parameters) : CachedScrollList(parameters), ItemListener where T : class, Item
{
    string filterMask = "";
    Func<T, string>? filterPredicate;

    protected ItemsList<T>? dataSource { get; private set; }
    protected bool separatorsVisible { get; private set; } = true;

    public event Action<T>? ItemAddedEvent, ItemRemovedEvent, ItemUpdatedEvent;

    protected void fireItemAddedEvent(T item) => ItemAddedEvent?.Invoke(item);
    protected void fireItemRemovedEvent(T item) => ItemRemovedEvent?.Invoke(item);
    protected void fireItemUpdatedEvent(T item) => ItemUpdatedEvent?.Invoke(item);

    // ---- for the concrete tables

    /// <summary>Whether an item belongs to the table at all.</summary>
    protected virtual bool Accept(T item) => true;
    protected virtual bool IsItemVisible(T item) => true;

    /// <summary>Adds or removes rows that part the others; see <see cref="SetSeparator"/>.</summary>
    protected virtual void UpdateSeparators(bool fromRepaint) { }

    // ---- the list behind it

    public virtual void Synch(ItemsList<T> items)
    {
        dataSource?.removeListener(this);
        dataSource = items;
        items.addListener(this);
        T[] shown = [.. items.getItems().Where(i => Accept(i) && IsItemVisible(i))];
        SetItems(shown);
        foreach (var item in shown) fireItemAddedEvent(item);
        Repaint();
    }

    /// <summary>Empties the table and lets it rest.</summary>
    public virtual void Desynch()
    {
        if (dataSource == null) return;
        dataSource.removeListener(this);
        Clear();
    }

    /// <summary>Looks at all items again.</summary>
    public void UpdateData()
    {
        if (dataSource == null) return;
        foreach (var item in dataSource.getItems()) itemChanged(item, false);
        Repaint();
    }

    /// <summary>Shows only items whose text begins so.</summary>
    public void UpdateData(string filterMask, Func<T, string>? filterPredicate)
    {
        (this.filterMask, this.filterPredicate) = (filterMask, filterPredicate);
        UpdateData();
    }

    bool Matches(T item) => filterMask == ""
        || filterPredicate?.Invoke(item).StartsWith(filterMask, StringComparison.CurrentCultureIgnoreCase) == true;

    public virtual void itemChanged(Item? item) => itemChanged(item as T, true);

    public virtual void itemChanged(T? item, bool repaint)
    {
        if (item == null) return;
        var (shown, accepted) = (IsItemExist(item), Accept(item));
        var wanted = accepted && IsItemVisible(item);
        if (wanted && Matches(item) && dataSource?.get(item.getId()) != null)
        {
            if (shown) Refresh(item);
            else AddItem(item, repaint);
        }
        else if (shown) RemoveItem(item, repaint);
        else if (accepted && !wanted && repaint) UpdateSeparators(false);
    }

    void Refresh(T item)
    {
        var row = IndexOf(item);
        Update(item, row);
        UpdateItem(item);
        if (IndexOf(item) != row) Repaint();
    }

    // ---- rows

    public new T? GetItem(int row) => base.GetItem(row) as T;
    public bool IsItemExist(T item) => Processor.IsKnownPrototype(item);

    public override void AddItem(object item, bool repaint = false)
    {
        if (Processor.IsKnownPrototype(item)) return;
        base.AddItem(item);
        if (repaint) Repaint();
        fireItemAddedEvent((T)item);
    }

    public override void RemoveItem(object item, bool repaint = false)
    {
        if (!Processor.IsKnownPrototype(item)) return;
        base.RemoveItem(item);
        if (repaint) Repaint();
        fireItemRemovedEvent((T)item);
    }

    public override void UpdateItem(object item)
    {
        if (!Processor.IsKnownPrototype(item)) return;
        base.UpdateItem(item);
        fireItemUpdatedEvent((T)item);
    }

    public override void Repaint()
    {
        UpdateSeparators(true);
        base.Repaint();
    }

    /// <summary>Shows or hides a row that is no item; nobody is told.</summary>
    protected void SetSeparator(T item, bool visible, bool updatable)
    {
        var shown = Processor.IsKnownPrototype(item);
        if (visible && !shown) base.AddItem(item);
        else if (!visible && shown) base.RemoveItem(item);
        else if (shown && updatable) base.UpdateItem(item);
    }

    public virtual void hideSeparators() => ShowSeparators(false);
    public virtual void showSeparators() => ShowSeparators(true);

    void ShowSeparators(bool on)
    {
        separatorsVisible = on;
        Repaint();
    }
}
