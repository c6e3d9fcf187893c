using Orb.Framework.Core.Pool;
using Orb.Framework.UI.VirtualList;

namespace Orb.Bingo.Friends;

/// <summary>Rows of players. What is new of those in sight, they show at once.</summary>
public abstract class PlayersListController<TModel, TView> : ListController<TModel, TView>
    where TModel : class where TView : Component, IListItemView<TModel, TView>
{
    readonly HashSet<TView> shown = [];

    protected FriendsInformation Information { get; private set; } = null!;

    /// <summary>Once, before the first rows.</summary>
    public void SetManagers(FriendsInformation information, string template)
    {
        Information = information;
        Init(new PoolWrapper<TView, TModel>(new ComponentExpandablePool<TView>(() => Templates.Build(template)!.Get<TView>()!)));
    }

    /// <summary>Shows these, and anew those that stay.</summary>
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
