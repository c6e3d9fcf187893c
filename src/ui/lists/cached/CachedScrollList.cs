using System.Collections;
using Orb.Common.Client.list.view;
using Orb.Common.Util;

namespace Orb.Common.Client.list;

/// <summary>
/// A list of any length, whose rows have views only near the window. The derived class makes the list's view; that one
/// says which template a row needs.
/// </summary>
public abstract class CachedScrollList : SimplePresenter<CachedScrollListView>
{
    protected CachedScrollList(params object?[] parameters) : base(parameters)
    {
        Processor = new(view!);
        Processor.SetComparator(CreateComparator(parameters));
        view!.Init(Processor, this);
    }

    public CachedScrollListDataProcessor Processor { get; }

    /// <summary>None: the items stay as they were added.</summary>
    protected virtual IComparer? CreateComparator(params object?[] parameters) => null;

    public void SetItems(IEnumerable list) => Processor.Init(list);
    public void UpdateItems(IEnumerable list) => Processor.UpdateItems(list);
    public virtual void AddItem(object item, bool repaint = false) => Processor.AddItem(item, repaint);
    public virtual void RemoveItem(object item, bool repaint = false) => Processor.RemoveItem(item, repaint);
    public virtual void UpdateItem(object item) => Processor.UpdateItem(item);

    /// <summary>Shows all items again.</summary>
    public virtual void UpdateItems() => view!.UpdateItems();
    public void Update(object item, int row) => Processor.Update(item, row);
    public virtual void Repaint() => view!.UpdateVisible();

    public void Clear()
    {
        Processor.Clear(true);
        view!.UpdateContentHeight();
    }

    public int GetItemsCount() => Processor.GetItemsCount();
    public int IndexOf(object item) => Processor.IndexOf(item);
    public object? GetItem(int row) => Processor.GetItem(row);
}
