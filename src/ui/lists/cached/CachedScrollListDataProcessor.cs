using System.Collections;
using System.Numerics;
using Orb.Common.Client.list.view;
using Orb.Framework.UI;

namespace Orb.Common.Client.list;

/// <summary>
/// The items of a cached list, in the order of a comparator or as they were added, with the length of each one's row: its
/// height, or its width in a list that goes sideways. A row without any length takes no gap either.
/// </summary>
public class CachedScrollListDataProcessor(CachedScrollListView view)
{
    readonly List<object> items = [];

    /// <summary>With the templates that their rows had when they were added.</summary>
    readonly Dictionary<object, string> known = [];
    readonly RowRuler ruler = new();
    IComparer? comparator;

    /// <summary>Sorts at once; without one the current order stays.</summary>
    public void SetComparator(IComparer? comparator)
    {
        this.comparator = comparator;
        ResortItems(false);
    }

    public IComparer? getComparator() => comparator;

    // ---- items

    public int GetItemsCount() => items.Count;
    public object? GetItem(int index) => index >= 0 && index < items.Count ? items[index] : null;

    /// <summary>Whether the item is in the list.</summary>
    public bool IsKnownPrototype(object item) => known.ContainsKey(item);
    public int IndexOf(object item) => known.ContainsKey(item) ? items.IndexOf(item) : -1;

    /// <summary>Shows a list from the start.</summary>
    public void Init(IEnumerable list)
    {
        Clear(true);
        SetItems(list);
    }

    /// <summary>Shows a list; rows that are on the screen and belong to it stay.</summary>
    public void UpdateItems(IEnumerable list)
    {
        Clear(false);
        SetItems(list);
    }

    void SetItems(IEnumerable list)
    {
        foreach (var item in list) Add(item);
        view.UpdateVisible();
    }

    void Add(object item)
    {
        if (!known.TryAdd(item, view.GetItemPrefabPath(item))) throw new ArgumentException($"{item} is in the list already.");
        Insert(PlaceOf(item), item);
    }

    void Insert(int index, object item)
    {
        items.Insert(index, item);
        ruler.Insert(index, Step(view.GetItemLength(item)));
    }

    float Step(float length) => length >= 1 ? length + view.rowGap : 0;

    /// <summary>Behind its equals.</summary>
    int PlaceOf(object item)
    {
        var (from, to) = (comparator == null ? items.Count : 0, items.Count);
        while (from < to)
        {
            var middle = (from + to) / 2;
            if (comparator!.Compare(item, items[middle]) >= 0) from = middle + 1;
            else to = middle;
        }
        return from;
    }

    void RemoveAt(int index)
    {
        items.RemoveAt(index);
        ruler.RemoveAt(index);
    }

    public void AddItem(object item, bool repaint)
    {
        Add(item);
        if (repaint) view.Repaint(IndexOf(item));
    }

    public void RemoveItem(object item, bool repaint)
    {
        var index = IndexOf(item);
        if (index < 0) return;
        known.Remove(item);
        RemoveAt(index);
        if (repaint) view.Repaint(index);
    }

    /// <summary>Shows a changed item again, on another kind of row if it needs one.</summary>
    public void UpdateItem(object item)
    {
        if (!known.TryGetValue(item, out var path) || path == view.GetItemPrefabPath(item))
        {
            view.UpdateItemInfo(item);
            return;
        }
        RemoveItem(item, false);
        AddItem(item, true);
    }

    /// <summary>Moves an item to its place after its sort key has changed. Among its equals it stays where it is.</summary>
    public void Update(object item, int row)
    {
        if (comparator == null || row < 0 || row >= items.Count) return;
        if ((row == 0 || comparator.Compare(items[row - 1], item) <= 0)
            && (row == items.Count - 1 || comparator.Compare(item, items[row + 1]) <= 0)) return;
        RemoveAt(row);
        Insert(PlaceOf(item), item);
    }

    public void ResortItems(bool repaint)
    {
        if (comparator == null) return;
        object[] sorted = [.. items.Order(Comparer<object>.Create(comparator.Compare))];
        items.Clear();
        ruler.Clear();
        foreach (var item in sorted) Insert(items.Count, item);
        if (repaint) view.UpdateVisible();
    }

    /// <summary>A row has another length now.</summary>
    public void UpdateItemPrototype(object item, float length)
    {
        if (IndexOf(item) is not (>= 0 and var index)) return;
        ruler[index] = Step(length);
        view.UpdateContentHeight();
    }

    public void Clear(bool clearView)
    {
        items.Clear();
        known.Clear();
        ruler.Clear();
        if (clearView) view.Clear();
    }

    // ---- places, in units from the beginning of the content

    public float GetContentSize() => (float)ruler.Start(items.Count);

    /// <summary>Where a row begins and how long it is.</summary>
    internal (float Start, float Length) Span(int index)
        => ((float)ruler.Start(index) + view.rowGap, MathF.Max(0, ruler[index] - view.rowGap));

    /// <summary>The upper left corner of an item's row, from that of the content.</summary>
    public Vector2 CalcLocation(object item) => IndexOf(item) is not (>= 0 and var index) ? default :
        view.verticalAxis ? new(0, -Span(index).Start) : new(Span(index).Start, 0);

    /// <summary>
    /// The length of an item's row; across the list it is 0, since rows fill the content. Nothing for an item that isn't in the list.
    /// </summary>
    public Vector2 GetItemSize(object item) => IndexOf(item) is not (>= 0 and var index) ? default :
        view.verticalAxis ? new(0, Span(index).Length) : new(Span(index).Length, 0);

    /// <summary>The rows that reach into a part of the content, and the next one; last below first when there are none.</summary>
    public (int First, int Last) GetVisibleItems(float from, float to)
        => (Math.Max(0, ruler.At(from)), Math.Min(items.Count - 1, ruler.At(to)));
}
