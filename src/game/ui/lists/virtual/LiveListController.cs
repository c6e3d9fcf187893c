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

    public void Refill(List<TModel> models)
    {
        Fill(models, update: true);
        foreach (var view in shown) Show(view);
    }

    protected abstract void Show(TView row);

    protected override void OnItemBecomeVisible(TView row)
    {
        shown.Add(row);
        Show(row);
    }

    protected override void OnItemBecomeInvisible(TView row) => shown.Remove(row);
}
