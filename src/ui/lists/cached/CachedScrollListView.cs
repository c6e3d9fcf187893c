using System.Numerics;
using Orb.Common.Client.gui.ugui;
using Orb.Common.Util;
using orbalt.client.list.view;

namespace Orb.Common.Client.list.view;

/// <summary>The window of a cached list: lends each row near it a view of the row's template.</summary>
public abstract class CachedScrollListView : RectTransformPanel
{
    /// <summary>Rows this far outside the window have a view, too.</summary>
    const int VISIBLE_CONTENT_OFFSET = 200;
    const int DEFAULT_ITEM_LENGTH = 70;

    // ---- set by the template

    public ScrollView scroll = null!;
    public int rowGap;

    /// <summary>Off: the list goes sideways.</summary>
    public bool verticalAxis = true;

    /// <summary>Makes the parent of the scroll view smaller when the rows don't fill it.</summary>
    public bool fitByContentSize;

    /// <summary>Shown only while the rows don't fit.</summary>
    public Node? scrollBarObject;

    Dictionary<object, CachedScrollItemView> visibleViews = [], visibleViewsNew = [];
    readonly Dictionary<string, CachedScrollItemView> prefabModels = [];
    float scrollOriginalHeight, oldSize;

    public CachedScrollListDataProcessor Processor { get; private set; } = null!;
    public CachedScrollList Presenter { get; private set; } = null!;
    public IReadOnlyDictionary<object, CachedScrollItemView> VisibleViews => visibleViews;
    Node Content => scroll.Content!;

    public T GetProcessor<T>() where T : CachedScrollListDataProcessor => (T)Processor;
    public T GetPresenter<T>() where T : class => (T)(object)Presenter;
    public Node GetViewportRect() => scroll.Viewport;
    public Node GetContentRect() => Content;

    /// <summary>The template of an item's row.</summary>
    public abstract string GetItemPrefabPath(object item);

    public virtual void Init(CachedScrollListDataProcessor processor, CachedScrollList presenter)
    {
        (Processor, Presenter) = (processor, presenter);
        if (verticalAxis && fitByContentSize) scrollOriginalHeight = scroll.Node.Parent?.Height ?? 0;
        scroll.Changed += _ =>
        {
            FitScrollParentSize();
            UpdateVisible();
        };
    }

    // ---- rows

    CachedScrollItemView Template(object item)
    {
        var path = GetItemPrefabPath(item);
        if (prefabModels.TryGetValue(path, out var known)) return known;
        var template = Templates.Build(path)?.Get<CachedScrollItemView>()
            ?? throw new InvalidOperationException($"{this}: there is no row \"{path}\".");
        template.CreatePool(0);
        return prefabModels[path] = template;
    }

    /// <summary>What the row's template says is its least height, or width.</summary>
    public float GetItemLength(object item) => Length(Template(item));

    float Length(CachedScrollItemView row)
        => row.Get<LayoutItem>() is { } wish && (verticalAxis ? wish.MinHeight : wish.MinWidth) is >= 0 and var length
            ? length
            : DEFAULT_ITEM_LENGTH;

    /// <summary>The row has changed its layout item.</summary>
    public void UpdateItemPrototype(object item, CachedScrollItemView rowView) => Processor.UpdateItemPrototype(item, Length(rowView));

    public void UpdateItemInfo(object item)
    {
        if (visibleViews.TryGetValue(item, out var row)) row.UpdateInfo(item);
    }
    public void UpdateItems()
    {
        foreach (var (item, row) in visibleViews) row.UpdateInfo(item);
    }

    // ---- what is in sight

    float Offset => verticalAxis ? Content.AnchoredPosition.Y : -Content.AnchoredPosition.X;
    float Window => verticalAxis ? scroll.Viewport.Height : scroll.Viewport.Width;

    public virtual void UpdateVisible()
    {
        var (first, last) = Processor.GetVisibleItems(Offset - VISIBLE_CONTENT_OFFSET, Offset + Window + VISIBLE_CONTENT_OFFSET);
        for (var i = first; i <= last; i++)
        {
            var item = Processor.GetItem(i)!;
            if (visibleViews.TryGetValue(item, out var row) && row.PrefabPath == GetItemPrefabPath(item)) visibleViews.Remove(item);
            else row = null;
            visibleViewsNew[item] = row!;
        }
        // Those that are left over serve the new ones.
        foreach (var (item, row) in visibleViews)
        {
            Release(row);
            row.ItemCached(item);
        }
        visibleViews.Clear();
        (visibleViews, visibleViewsNew) = (visibleViewsNew, visibleViews);
        UpdateContentHeight();
        for (var i = first; i <= last; i++)
        {
            var item = Processor.GetItem(i)!;
            Place((visibleViews[item] ??= Create(item)).Node, i);
        }
        FitScrollParentSize();
    }

    CachedScrollItemView Create(object item)
    {
        var row = Template(item).Spawn(Vector2.Zero, Content);
        row.Init(item, this);
        row.UpdateInfo(item);
        return row;
    }

    void Release(CachedScrollItemView row)
    {
        if (!row.Exists()) return;
        if (!row.isCacheable)
        {
            row.Node.Destroy();
            return;
        }
        row.Recycle(changeParent: false);
        row.Reset();
    }

    /// <summary>Across the list it fills the content.</summary>
    void Place(Node row, int index)
    {
        var (start, length) = Processor.Span(index);
        if (verticalAxis)
        {
            (row.AnchorMin, row.AnchorMax) = (new(0, 1), new(1, 1));
            (row.SizeDelta, row.AnchoredPosition) = (new(0, length), new(0, -start - length * (1 - row.Pivot.Y)));
        }
        else
        {
            (row.AnchorMin, row.AnchorMax) = (new(0, 0), new(0, 1));
            (row.SizeDelta, row.AnchoredPosition) = (new(length, 0), new(start + length * row.Pivot.X, 0));
        }
    }

    public void Repaint() => UpdateVisible();

    /// <summary>After a change of a row; nothing is to be done for one below the window.</summary>
    public virtual void Repaint(int index)
    {
        if (Processor.GetVisibleItems(0, Offset + Window + VISIBLE_CONTENT_OFFSET).Last + 1 >= index) UpdateVisible();
        else UpdateContentHeight();
    }

    public void Clear()
    {
        foreach (var row in visibleViews.Values) Release(row);
        visibleViews.Clear();
    }

    public void UpdateContentHeight()
    {
        if (verticalAxis) Content.Height = Processor.GetContentSize();
        else Content.Width = Processor.GetContentSize();
    }

    void FitScrollParentSize()
    {
        if (scrollOriginalHeight == 0) return;
        var need = Processor.GetContentSize() + scroll.Node.OffsetMin.Y - scroll.Node.OffsetMax.Y;
        if (need == oldSize) return;
        oldSize = need;
        var full = need > scrollOriginalHeight;
        scroll.Node.Parent!.Height = MathF.Min(need, scrollOriginalHeight);
        if (scrollBarObject.Exists()) scrollBarObject.Active = full;
        scroll.Vertical = full;
        if (!full) scroll.VerticalPosition = 1;
    }

    // ---- scrolling

    public void SetScrollPosition(float pos, bool vertical = true)
    {
        if (vertical) scroll.VerticalPosition = pos;
        else scroll.HorizontalPosition = pos;
        scroll.Changed?.Invoke(scroll.Position);
    }

    /// <summary>A share of the way, as <see cref="ScrollView.Position"/>.</summary>
    public void SetScrollPosition(Vector2 pos)
    {
        scroll.Position = pos;
        scroll.Changed?.Invoke(pos);
    }

    /// <summary>Units from the beginning.</summary>
    public int GetScrollPosition() => (int)Offset;
}
