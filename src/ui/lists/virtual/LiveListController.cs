using Orb.Framework.Core.Pool;

namespace Orb.Framework.UI.VirtualList;

/// <summary>A list whose rows in sight are shown again whenever it is filled. A row that stays keeps its view, and a press on it goes on.</summary>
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
        var seen = BelowTop();
        Fill(models, update: true);
        // A row may have got another place by itself; most tell how far the others have moved.
        float[] moves =
            [.. seen.Where(s => models.Contains(s.Row)).Select(s => s.Place - GetItemPosition(models.IndexOf(s.Row)).Y).Order()];
        if (moves.Length > 0) ScrollRect.Carry(1, moves[moves.Length / 2]);
        foreach (var view in shown) Show(view);
    }

    /// <summary>The rows in sight with their places; none at the top of the list.</summary>
    List<(TModel Row, float Place)> BelowTop()
    {
        var window = GetContentVisibleBounds();
        List<(TModel, float)> seen = [];
        for (var i = 0; i < Data.Count && window.Top < -1; i++)
            if (GetItemPosition(i).Y is var place && window.Top > place && place > window.Bottom)
                seen.Add((Data[i], place));
        return seen;
    }

    protected abstract void Show(TView row);

    protected override void OnItemBecomeVisible(TView row)
    {
        shown.Add(row);
        Show(row);
    }

    protected override void OnItemBecomeInvisible(TView row) => shown.Remove(row);
}
