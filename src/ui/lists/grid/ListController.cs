using System.Numerics;

namespace Orb.Common.Client.list.list;

/// <summary>
/// A grid of equal cells in a scroll view, on the same node, that goes down or sideways. It has a screenful of views and moves
/// each to the cell that comes into sight. One item can be selected.
/// </summary>
public abstract class ListController<TView, TModel> : Component, IPointerClick, IDragBegin where TView : ListItem<TModel>
{
    readonly List<TView> _items = [];
    Vector2 _size;
    int _selectedIndex = -1;
    ScrollView? _scrollRect;

    /// <summary>Cells side by side in a list that goes down, one below the other in one that goes sideways.</summary>
    int _across = 1;

    // ---- set by the template

    /// <summary>Seconds in which <see cref="AutoScrollOn"/> scrolls.</summary>
    public float AutoScrollTime { get; set; } = .1f;

    /// <summary>Its size says how many cells fit; the scroll view's window, unless it is set.</summary>
    public Node? VisibleArea { get; set; }
    public bool IsHorizontal { get; set; }
    public Padding Padding { get; set; }
    public Vector2 CellSize { get; set; } = new(100);
    public Vector2 Spacing { get; set; }

    /// <summary>Where the cells stand across the list when they don't fill it.</summary>
    public Alignment ChildAlignment { get; set; }

    /// <summary>Views beyond those that are needed to fill the window.</summary>
    public int AdditionalCount { get; set; }

    // ---- what it shows

    public ScrollView ScrollRect
        => _scrollRect ??= Get<ScrollView>() ?? throw new InvalidOperationException($"{this} needs a scroll view beside it.");
    public ListContent? ListContent { get; private set; }
    public IReadOnlyList<TView> Items => _items;
    public IReadOnlyList<TModel> ItemsData { get; private set; } = [];

    /// <summary>Shown in place of all items.</summary>
    public IReadOnlyList<TModel>? ItemsFilteredData { get; set; }
    public IReadOnlyList<TModel> CurrentItemsData => ItemsFilteredData ?? ItemsData;

    public event Action? OnListClick, OnBeginDragAction;
    public event Action<int, TModel>? OnItemClick;

    Axis Main => IsHorizontal ? Axis.Horizontal : Axis.Vertical;
    Vector2 Pitch => CellSize + Spacing;

    public virtual void Init(IReadOnlyList<TModel> dataList)
    {
        ItemsData = dataList;
        if (ListContent == null)
        {
            (ScrollRect.Horizontal, ScrollRect.Vertical) = (IsHorizontal, !IsHorizontal);
            var content = ScrollRect.Content!;
            (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
            ListContent = content.GetOrAdd<ListContent>();
            ListContent.UpdateEvent += PlaceItems;
        }
        ArrangeItems();
    }

    /// <summary>Takes other data without showing them yet.</summary>
    public void UpdateItemsData(IReadOnlyList<TModel> dataList) => ItemsData = dataList;

    /// <summary>A new view. The list owns it.</summary>
    protected abstract TView CreateItem();

    protected virtual void ArrangeItems()
    {
        Layout.Settle();
        _size = (VisibleArea ?? ScrollRect.Viewport).Size;
        var (along, n) = ((int)Main, CurrentItemsData.Count);
        _across = Fitting(1 - along);
        // A short list that goes sideways fills the width first.
        if (IsHorizontal) _across = Math.Clamp(Lines(n, Fitting(0)), 1, _across);
        var content = ScrollRect.Content!;
        var size = _size;
        size[along] = Lines(n, _across) * Pitch[along] + Padding.Before(Main);
        (content.SizeDelta, content.AnchoredPosition) = (size, default);
        ScrollRect.Stop();
        ScrollRect.Enabled = size[along] > _size[along];
        ListContent!.Initialize(Pitch / 10);
        CreateItems();
        Fill();
        DeselectAnother(-1);
        PlaceItems();
    }

    int Fitting(int axis) => Math.Max(1, (int)((_size[axis] + Spacing[axis]) / Pitch[axis]));
    static int Lines(int items, int each) => (items + each - 1) / each;

    void CreateItems()
    {
        var window = (int)MathF.Ceiling(_size[(int)Main] / Pitch[(int)Main] + 1) * _across + AdditionalCount;
        for (var i = _items.Count; i < Math.Min(window, CurrentItemsData.Count); i++)
        {
            var item = CreateItem();
            item.Node.SetParent(ScrollRect.Content);
            item.Name = $"item_{i}";
            item.OnClickEvent += OnItemClickListener;
            _items.Add(item);
        }
    }

    /// <summary>Shows the first items on all views.</summary>
    protected virtual void Fill()
    {
        for (var i = 0; i < _items.Count; i++)
        {
            var used = i < CurrentItemsData.Count;
            _items[i].Node.Active = used;
            _items[i].CurrentIndex = i;
            if (used) _items[i].InitData(CurrentItemsData[i], false);
        }
    }

    /// <summary>Gives the cells in sight to the views that have left it.</summary>
    protected void PlaceItems()
    {
        var (along, data) = ((int)Main, CurrentItemsData);
        var hidden = MathF.Abs(ListContent!.ScrollOffset[along]) - Padding.Before(Main);
        var first = Math.Max(0, (int)(hidden / Pitch[along])) * _across;
        first = Math.Max(0, Math.Min(first, data.Count - _items.Count));
        for (var index = first; index < first + _items.Count; index++)
        {
            // Each view serves every so-manieth item, so that the others stay as they are.
            var item = _items[index % _items.Count];
            item.Node.Active = index < data.Count;
            if (index >= data.Count) continue;
            Place(item.Node, index);
            if (item.CurrentIndex == index) continue;
            item.CurrentIndex = index;
            item.InitData(data[index], index == _selectedIndex);
        }
    }

    void Place(Node node, int index)
    {
        var (along, other) = (Main, IsHorizontal ? Axis.Vertical : Axis.Horizontal);
        var place = new Vector2();
        place[(int)along] = Padding.Before(along) + (index / _across + .5f) * Pitch[(int)along];
        var free = _size[(int)other] - Padding.Along(other) - (_across * Pitch[(int)other] - Spacing[(int)other]);
        place[(int)other] = Padding.Before(other) + free * ChildAlignment.Along(other) + index % _across * Pitch[(int)other]
            + CellSize[(int)other] / 2;
        (node.AnchorMin, node.AnchorMax, node.Pivot, node.SizeDelta) = (new(0, 1), new(0, 1), new(.5f), CellSize);
        node.AnchoredPosition = place * new Vector2(1, -1);
    }

    public void Clear()
    {
        foreach (var item in _items) item.Node.Active = false;
    }

    // ---- choosing

    public void SelectItem(int index)
    {
        if (index < 0 || index >= ItemsData.Count) return;
        DeselectAnother(index);
        OnItemClick?.Invoke(index, ItemsData[index]);
    }

    void DeselectAnother(int selected)
    {
        _selectedIndex = selected;
        foreach (var item in _items) item.SetSelected(item.CurrentIndex == selected);
    }

    void OnItemClickListener(int itemIndex)
    {
        DeselectAnother(itemIndex);
        OnListClick?.Invoke();
        OnItemClick?.Invoke(itemIndex, CurrentItemsData[itemIndex]);
    }

    /// <summary>Beside all items.</summary>
    public virtual void OnPointerClick(PointerEvent e) => OnListClick?.Invoke();
    public virtual void OnDragBegin(PointerEvent e) => OnBeginDragAction?.Invoke();

    /// <summary>Brings the row of an item into sight; a list that goes sideways stays where it is.</summary>
    public void AutoScrollOn(int index, Action? onCompleteScroll = null)
    {
        var (row, content) = (index / _across, ScrollRect.Content!);
        var (upper, lower) = (row * Pitch.Y, Padding.Top + (row + 1) * Pitch.Y - _size.Y);
        var y = content.AnchoredPosition.Y;
        if (IsHorizontal || y >= lower && y <= upper + Padding.Top)
        {
            onCompleteScroll?.Invoke();
            return;
        }
        ScrollRect.Stop();
        content.MoveTo(new(0, y < lower ? lower : upper), AutoScrollTime).OnComplete(onCompleteScroll);
    }

    protected override void OnDestroy()
    {
        foreach (var item in _items) item.OnClickEvent -= OnItemClickListener;
        if (ListContent.Exists()) ListContent.UpdateEvent -= PlaceItems;
    }
}
