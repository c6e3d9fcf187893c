using System.Numerics;
using Orb.UI.Utils;

namespace Orb.Framework.UI.VirtualList;

public enum Edge { Left, Right, Top, Bottom }

/// <summary>
/// A long list, in which only the rows in sight and a few around them have a view. Rows may be of several kinds and change
/// their height at any time. One can be sticky: it stops at the edge of the window while the others scroll on.
/// </summary>
public abstract class ListController<TItemModel, TItemView> : Component, IListController<TItemModel, TItemView>
    where TItemModel : class where TItemView : Component, IListItemView<TItemModel, TItemView>
{
    /// <summary>Rows with a view above and below those in sight.</summary>
    const int Spare = 5;
    static readonly Vector2 upperMiddle = new(.5f, 1);

    readonly Dictionary<Type, Vector2> _defaultItemSizes = [];
    readonly Dictionary<int, TItemView> _visibleItems = [];

    /// <summary>Views whose rows may only get another place: a press on them goes on.</summary>
    readonly Dictionary<TItemModel, TItemView> _movingItems = new(ReferenceEqualityComparer.Instance);
    readonly List<Vector2> _itemDimensions = [];
    readonly RowRuler _ruler = new();
    ScrollView? _scrollRect;
    IDynamicStorage<TItemView, TItemModel>? _itemDynamicStorage;
    float _spacing;
    int _stickyItemIndex = -1;
    bool _contentSizeChanged;
    [NotCopied] IDisposable? _running;

    public List<TItemModel> Data { get; private set; } = [];

    // ---- set by the template

    /// <summary>Its content must hang from the top of its window.</summary>
    public ScrollView ScrollRect
    {
        get => _scrollRect ?? throw new InvalidOperationException($"{this} has no scroll view.");
        set
        {
            if (_scrollRect != null) _scrollRect.Changed -= OnScrollPositionChanged;
            _scrollRect = value;
            value.Changed += OnScrollPositionChanged;
        }
    }

    public Node? ContentMaskRect { get; set; }
    public Padding Padding { get; set; }

    public float Spacing
    {
        get => _spacing;
        set
        {
            for (var i = 0; i < _ruler.Count; i++)
                if (EndsRow(i))
                    _ruler[i] += value - _spacing;
            _spacing = value;
        }
    }

    /// <summary>Rows of several equal items; such a list is only filled as a whole.</summary>
    public int Columns { get; set; } = 1;

    Node Content => ScrollRect.Content!;
    Node Viewport => ScrollRect.Viewport;

    // ---- rows

    public void Init(IDynamicStorage<TItemView, TItemModel> dynamicStorage)
    {
        _itemDynamicStorage = dynamicStorage;
        var samples = dynamicStorage.GetItemsTransforms();
        foreach (var (type, node) in samples) _defaultItemSizes[type] = node.Size;
        dynamicStorage.PutItemsTransforms(samples);
        OnInit();
    }

    /// <summary>Shows a list, and changes it from now on. An update keeps the measured heights and the sticky row.</summary>
    public void Fill(List<TItemModel> data, bool update = false)
    {
        ResetState();
        if (!update) _stickyItemIndex = -1;
        Data = data;
        for (var i = _itemDimensions.Count - 1; i >= (update ? data.Count : 0); i--) Forget(i);
        for (var i = _itemDimensions.Count; i < data.Count; i++) Measure(i, DefaultSize(data[i]));
        CalculateContentSize();
    }

    public void AddItem(TItemModel item) => InsertItem(Data.Count, item);

    public void InsertItem(int index, TItemModel item)
    {
        var size = DefaultSize(item);
        Data.Insert(index, item);
        Measure(index, size);
        if (_stickyItemIndex >= index) _stickyItemIndex++;
        Renew();
    }

    public void RemoveItem(TItemModel item) => RemoveAt(IndexOf(item));

    public void RemoveAt(int index)
    {
        Drop(index);
        Renew();
    }

    public void RemoveAll(Predicate<TItemModel> match)
    {
        for (var i = Data.Count - 1; i >= 0; i--)
            if (match(Data[i]))
                Drop(i);
        Renew();
    }

    public void Clear()
    {
        Data.Clear();
        _itemDimensions.Clear();
        _ruler.Clear();
        Renew();
    }

    void Drop(int index)
    {
        Data.RemoveAt(index);
        Forget(index);
        if (_stickyItemIndex == index) _stickyItemIndex = -1;
        else if (_stickyItemIndex > index) _stickyItemIndex--;
    }

    void Measure(int index, Vector2 size)
    {
        _itemDimensions.Insert(index, size);
        _ruler.Insert(index, Step(index, size));
    }

    bool EndsRow(int index) => (index + 1) % Columns == 0;
    float Step(int index, Vector2 size) => EndsRow(index) ? size.Y + Spacing : 0;

    void Forget(int index)
    {
        _itemDimensions.RemoveAt(index);
        _ruler.RemoveAt(index);
    }

    void Renew()
    {
        ResetState();
        CalculateContentSize();
        UpdateVisibleItems();
    }

    void ResetState()
    {
        foreach (var view in _visibleItems.Values)
            if (!_movingItems.TryAdd(view.Model, view))
                GiveBack(view);
        _visibleItems.Clear();
    }

    /// <summary>The very same object, whatever it is equal to.</summary>
    int IndexOf(TItemModel item) => Data.FindIndex(i => ReferenceEquals(i, item));

    Vector2 DefaultSize(TItemModel item) => _defaultItemSizes.TryGetValue(item.GetType(), out var size)
        ? size
        : throw new KeyNotFoundException($"{this} has no view for a {item.GetType().Name}.");

    /// <summary>Shows a row again whose model has changed.</summary>
    public void NotifyUpdate(TItemModel item)
    {
        foreach (var (index, view) in _visibleItems)
            if (ReferenceEquals(Data[index], item))
                view.Init(item);
    }

    public void NotifyUpdate(int index)
    {
        if (_visibleItems.TryGetValue(index, out var view)) view.Init(Data[index]);
    }

    public void SetStickyItem(TItemModel itemModel)
    {
        if (Data.IndexOf(itemModel) is >= 0 and var index) SetStickyItem(index);
    }

    public void SetStickyItem(int stickyItemIndex)
    {
        var former = _stickyItemIndex;
        _stickyItemIndex = stickyItemIndex;
        if (_visibleItems.TryGetValue(former, out var released)) Move(former, released);
        if (_visibleItems.TryGetValue(stickyItemIndex, out var held)) Move(stickyItemIndex, held);
    }

    // ---- for the concrete lists

    protected virtual void OnInit() { }
    protected virtual void OnScrollPositionChanged(Vector2 scrollPosition) { }

    /// <summary>A view shows another row: the place to listen to it, and to stop listening.</summary>
    protected virtual void OnItemBecomeVisible(TItemView itemView) { }
    protected virtual void OnItemBecomeInvisible(TItemView itemView) { }

    // ---- places: x is the middle, y counts down from the content's upper edge as negative numbers

    /// <summary>Units from the content's top to the upper and lower edge of a row.</summary>
    double Upper(int index) => Padding.Top + _ruler.Start(index);
    double Lower(int index) => Upper(index) + _itemDimensions[index].Y;

    public Vector2 GetItemDimensions(int itemIndex) => _itemDimensions[itemIndex];
    public float GetItemsHeight(int startItemIndex, int endItemIndex) => endItemIndex < startItemIndex
        ? 0
        : (float)(_ruler.Start(endItemIndex + 1) - _ruler.Start(startItemIndex)) - (endItemIndex - startItemIndex + 1) * Spacing;
    public Vector2 GetItemPosition(int index) => new((index % Columns - (Columns - 1) / 2f) * (_itemDimensions[index].X + Spacing),
        (float)-(Upper(index) + _itemDimensions[index].Y / 2));
    public float GetContentSize(int itemCount) => itemCount % Columns == 0
        ? (float)(_ruler.Start(itemCount) - Spacing + Padding.Top + Padding.Bottom)
        : (float)Lower(itemCount - 1) + Padding.Bottom;

    void CalculateContentSize() => Content.Height = MathF.Max(0, GetContentSize(Data.Count));

    /// <summary>The window in the content's own coordinates.</summary>
    public Box GetContentVisibleBounds()
    {
        var (content, view, scale) = (Content.GetWorldRect(), Viewport.GetWorldRect(), Content.WorldScale);
        var size = view.Size / scale;
        return new(-size.X / 2, (view.Bottom - content.Top) / scale.Y, size.X, size.Y);
    }

    /// <summary>The first and last row in sight, the sticky one aside; the first row of all when there are none.</summary>
    (int First, int Last) InSight()
    {
        var window = GetContentVisibleBounds();
        var (last, first) = (_ruler.At(-window.Bottom - Padding.Top), Math.Max(0, _ruler.At(-window.Top - Padding.Top)));
        while (first > 0 && Lower(first - 1) >= -window.Top) first--;
        while (first <= last && (first == _stickyItemIndex || Lower(first) < -window.Top)) first++;
        if (last == _stickyItemIndex) last--;
        return first <= last ? (first, last) : (0, 0);
    }

    // ---- scrolling

    /// <summary>From 0 at the end to 1 at the top.</summary>
    public Vector2 ScrollPosition { get => ScrollRect.Position; set => ScrollRect.Position = value; }

    /// <summary>Scrolls until a row stands at the top (0), at the bottom (1) or in between.</summary>
    public void ScrollToItem(int itemIndex, Vector2 position, Padding? padding = null)
    {
        if (Data.Count == 0) return;
        ScrollPosition = ScrollPosition with { Y = GetItemNormalizedPosition(Math.Clamp(itemIndex, 0, Data.Count - 1), position, padding) };
    }

    public void ScrollToItem(TItemModel item, Vector2 position, Padding? padding = null)
    {
        if (IndexOf(item) is >= 0 and var index) ScrollToItem(index, position, padding);
    }

    public float GetItemNormalizedPosition(int itemIndex, Vector2 position, Padding? padding = null)
    {
        var (margin, height, window) = (padding ?? default, _itemDimensions[itemIndex].Y, Viewport.Height);
        var hidden = Content.Height - window;
        if (hidden <= 0) return 1;
        var free = window - margin.Top - margin.Bottom - height;
        return (float)Math.Clamp(1 + (margin.Top + Math.Clamp(position.Y, 0, 1) * free - Upper(itemIndex)) / hidden, 0, 1);
    }

    /// <summary>Leaves room above or below the list. What hangs on the mask stays where it is.</summary>
    public void SetContentMaskMargin(Edge edge, float margin)
    {
        if (!ContentMaskRect.Exists()) return;
        var places = ContentMaskRect.Children.Select(c => (Child: c, c.WorldPosition)).ToArray();
        foreach (var (child, _) in places)
            (child.AnchorMin, child.AnchorMax) = (child.AnchorMin with { Y = 1 }, child.AnchorMax with { Y = 1 });
        ContentMaskRect.OffsetMax = ContentMaskRect.OffsetMax with { Y = edge == Edge.Top ? -margin : 0 };
        ContentMaskRect.OffsetMin = ContentMaskRect.OffsetMin with { Y = edge == Edge.Bottom ? margin : 0 };
        foreach (var (child, place) in places) child.WorldPosition = place;
    }

    // ---- views

    /// <summary>After the scroll view has moved, so that rows and window agree.</summary>
    protected override void OnEnable() => _running = Node.World!.On(Phase.Layout, UpdateVisibleItems);
    protected override void OnDisable() => _running?.Dispose();

    void UpdateVisibleItems()
    {
        if (_itemDynamicStorage == null) return;
        var (first, last) = InSight();
        var (start, end) = (Math.Max(first - Spare, 0), Math.Min(last + Spare, Data.Count - 1));
        foreach (var (index, view) in _visibleItems)
        {
            if (index >= start && index <= end || index == _stickyItemIndex) continue;
            GiveBack(view);
            _visibleItems.Remove(index);
        }
        if (_movingItems.Count > 0)
        {
            for (var i = start; i <= end; i++) Keep(i);
            if (_stickyItemIndex >= 0 && _stickyItemIndex < Data.Count) Keep(_stickyItemIndex);
            foreach (var view in _movingItems.Values) GiveBack(view);
            _movingItems.Clear();
        }
        var before = _visibleItems.Count;
        for (var i = start; i <= end; i++) Take(i);
        if (_stickyItemIndex >= 0 && _stickyItemIndex < Data.Count) Take(_stickyItemIndex);
        // Rows that fit their texts know their height only now.
        if (_visibleItems.Count > before) Layout.Settle();
        if (_contentSizeChanged) Rearrange();
        HoldSticky();
    }

    void Keep(int index)
    {
        if (_visibleItems.ContainsKey(index) || !_movingItems.Remove(Data[index], out var view)) return;
        _visibleItems[index] = view;
        Move(index, view);
        OnItemDimensionsChanged(view, view.RectTransform.Size);
    }

    void Take(int index)
    {
        if (_visibleItems.ContainsKey(index)) return;
        var (model, view) = (Data[index], _itemDynamicStorage!.Get(Data[index]));
        _visibleItems[index] = view;
        Hang(index, view);
        // The view may have been larger or smaller for the row before.
        view.RectTransform.Size = _itemDimensions[index];
        view.Init(model);
        view.DimensionsChanged += OnItemDimensionsChanged;
        OnItemBecomeVisible(view);
        OnItemDimensionsChanged(view, view.RectTransform.Size);
    }

    void GiveBack(TItemView view)
    {
        OnItemBecomeInvisible(view);
        view.DimensionsChanged -= OnItemDimensionsChanged;
        // Soon it shows another row, which nobody has pressed.
        World.Current.Input.Forget(view.RectTransform);
        _itemDynamicStorage!.Put(view);
    }

    void Hang(int index, TItemView view)
    {
        view.RectTransform.AnchorMin = view.RectTransform.AnchorMax = upperMiddle;
        Move(index, view);
    }

    /// <summary>Rows may have chosen their own anchors.</summary>
    void Move(int index, TItemView view)
    {
        view.RectTransform.SetParent(index == _stickyItemIndex ? Viewport : Content);
        view.RectTransform.AnchoredPosition = GetItemPosition(index);
    }

    void OnItemDimensionsChanged(TItemView itemView, Vector2 dimensions)
    {
        foreach (var (index, view) in _visibleItems)
        {
            if (view != itemView) continue;
            if (Vector2.DistanceSquared(_itemDimensions[index], dimensions) < 1e-10f) return;
            _itemDimensions[index] = dimensions;
            _ruler[index] = Step(index, dimensions);
            _contentSizeChanged = true;
            return;
        }
    }

    void Rearrange()
    {
        _contentSizeChanged = false;
        CalculateContentSize();
        foreach (var (index, view) in _visibleItems) view.RectTransform.AnchoredPosition = GetItemPosition(index);
    }

    void HoldSticky()
    {
        if (!_visibleItems.TryGetValue(_stickyItemIndex, out var view)) return;
        var (half, place) = (_itemDimensions[_stickyItemIndex].Y / 2, GetItemPosition(_stickyItemIndex).Y + Content.AnchoredPosition.Y);
        view.RectTransform.AnchoredPosition = new(0, MathF.Min(-half, MathF.Max(half - Viewport.Height, place)));
    }
}
