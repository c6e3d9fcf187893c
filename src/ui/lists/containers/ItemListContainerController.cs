using Orb.Bingo.Client.Logger;
using Orb.Framework.Core.Factories;

namespace Orb.Framework.UI.ItemListContainer;

public abstract class ItemListContainerController<TModel, TView, TItemModel, TItemView> : IDisposable
    where TModel : class, IItemListContainerModel<TItemModel> where TView : Component, IItemListContainerView<TItemModel, TItemView>
{
    protected TModel _model = null!;
    protected TView _view = null!;

    public void Init(TModel model, TView view) => (_model, _view) = (model, view);
    public abstract void Dispose();

    public void SetActive(bool on)
    {
        if (_view.Exists()) _view.Node.Active = on;
    }
    public int GetItemsCount() => _model.ItemList.Count;
    public void Clear() => _model.Clear();
    public void AddToList(string itemId, TItemModel item) => _model.AddToList(itemId, item);
    public void UpdateListElement(string itemId, TItemModel item) => _model.UpdateListElement(itemId, item);
    public void RemoveFromList(string itemId) => _model.RemoveFromList(itemId);
    public void SortItems(Comparison<TItemModel> comparison) => _model.SortItems(comparison);
    public void FilterItems(string filter) => _view.FilterItems(filter);
    public void ClearFilter() => _view.ClearFilter();
}

/// <summary>Brings a view to life that stands in the scene. What it has made ends with it.</summary>
public abstract class ItemListContainerFactory<TController, TModel, TView, TItemModel, TItemView>(Container diContainer)
    : Factory(diContainer), IDisposable
    where TController : ItemListContainerController<TModel, TView, TItemModel, TItemView>, new()
    where TModel : class, IItemListContainerModel<TItemModel>, new()
    where TView : Component, IItemListContainerView<TItemModel, TItemView>
{
    readonly List<TController> made = [];

    public TController Create(TView view)
    {
        if (!view.Exists())
        {
            OrbLog.LogError(OrbLogType.Ui, "ItemListContainerFactory: Unable to create container, view is null!");
            throw new ArgumentNullException(nameof(view));
        }
        var (model, controller) = (new TModel(), new TController());
        DiContainer.Inject(view);
        DiContainer.Inject(model);
        controller.Init(model, view);
        made.Add(controller);
        DiContainer.Inject(controller);
        view.Init(model);
        return controller;
    }

    public void Dispose()
    {
        foreach (var controller in made) controller.Dispose();
        made.Clear();
        GC.SuppressFinalize(this);
    }
}
