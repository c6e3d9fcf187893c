using Orb.Common.Client.gui.ugui;
using Orb.Common.Client.list.view;

namespace orbalt.client.list.view;

/// <summary>Base of the rows of a cached list. They go from item to item.</summary>
public class CachedScrollItemView : RectTransformPanel
{
    /// <summary>Off: the view is given up when its item leaves the window.</summary>
    public bool isCacheable = true;

    /// <summary>The template it was made from.</summary>
    public string PrefabPath { get; private set; } = "";

    public virtual void Init(object item, CachedScrollListView parent) => PrefabPath = parent.GetItemPrefabPath(item);

    /// <summary>Shows the item.</summary>
    public virtual void UpdateInfo(object item) { }

    /// <summary>The item has left the window.</summary>
    public virtual void ItemCached(object item) { }

    /// <summary>The view waits for another item.</summary>
    public virtual void Reset() { }
}
