namespace Orb.Bingo.Game.Card;

/// <summary>Shows itself in several views at once, one of each type.</summary>
public abstract class MultiViewPresenter<TView> where TView : class
{
    protected readonly Dictionary<ViewType, TView> views = [];

    public IReadOnlyDictionary<ViewType, TView> Views => views;

    public abstract void CreateView(Node parent, ViewType viewType);
    public abstract void DestroyView(ViewType viewId);

    public void DestroyAllViews()
    {
        foreach (var type in views.Keys.ToArray()) DestroyView(type);
    }
}
