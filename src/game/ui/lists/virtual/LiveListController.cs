using Orb.Framework.Core.Pool;

namespace Orb.Framework.UI.VirtualList;

/// <summary>A list whose rows in sight are shown anew whenever it is filled. A row that stays keeps its view, and a press on it goes on.</summary>
public abstract class LiveListController<TModel, TView> : ListController<TModel, TView>
    where TModel : class where TView : Component, IListItemView<TModel, TView>
{
    readonly HashSet<TView> shown = [];

    /// <summary>Once, before the first rows, which are all built from one template.</summary>
    protected void Init(string template)
        => Init(new PoolWrapper<TView, TModel>(new ComponentExpandablePool<TView>(() => Templates.Build(template)!.Get<TView>()!)));

    /// <summary>
    /// What the player looks at stays where it is, whoever comes and goes above it. Only at the top he sees at once who is new.
    /// </summary>
    public void Refill(List<TModel> models)
    {
        var (row, place) = Held(models);
        Fill(models, update: true);
        if (row != null) ScrollRect.Carry(1, place - GetItemPosition(models.IndexOf(row)).Y);
        foreach (var view in shown) Show(view);
    }

    /// <summary>The uppermost row in sight that will still be there.</summary>
    (TModel? Row, float Place) Held(List<TModel> models)
    {
        var window = GetContentVisibleBounds();
        if (window.Top > -1) return default;
        for (var i = 0; i < Data.Count; i++)
        {
            var place = GetItemPosition(i).Y;
            if (place < window.Bottom) break;
            if (place < window.Top && models.Contains(Data[i])) return (Data[i], place);
        }
        return default;
    }

    protected abstract void Show(TView row);

    protected override void OnItemBecomeVisible(TView row)
    {
        shown.Add(row);
        Show(row);
    }

    protected override void OnItemBecomeInvisible(TView row) => shown.Remove(row);
}
