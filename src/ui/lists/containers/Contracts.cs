namespace Orb.Framework.UI.ItemListContainer;

public interface IItemModel
{
    string GetId();
}

public interface IItemView<TItemModel>
{
    void Init(TItemModel model);
}

public interface IItemTitle
{
    void SetTitleText(string newTitle);
}

public interface IItemListContainerModel<TItemModel>
{
    ObservableItems<TItemModel> ItemList { get; set; }
    void Clear();
    void AddToList(string itemId, TItemModel item);
    void UpdateListElement(string itemId, TItemModel item);
    void RemoveFromList(string itemId);
    void SortItems(Comparison<TItemModel> comparison);
}

public interface IItemListContainerView<TItemModel, TItemView>
{
    void Init(IItemListContainerModel<TItemModel> model);
    void FilterItems(string filter);
    void ClearFilter();
    void SortItem(Comparison<TItemModel> comparison);
}

public abstract class ItemTitle : Component, IItemTitle
{
    public abstract void SetTitleText(string newTitle);
}

public abstract class ItemView<TItemModel> : Component, IItemView<TItemModel>
{
    public abstract void Init(TItemModel model);
}
