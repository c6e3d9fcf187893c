using System.Numerics;

namespace Orb.Framework.UI.VirtualList;

public interface IListController<TItemModel, TItemView>
{
    List<TItemModel> Data { get; }
    void Init(IDynamicStorage<TItemView, TItemModel> dynamicStorage);
    void Fill(List<TItemModel> data, bool update = false);
    void AddItem(TItemModel item);
    void InsertItem(int index, TItemModel item);
    void RemoveItem(TItemModel item);
    void RemoveAt(int index);
    void RemoveAll(Predicate<TItemModel> match);
    void Clear();
    void NotifyUpdate(TItemModel item);
    void NotifyUpdate(int index);
}

public interface IListItemView<TItemModel, TDerived>
{
    TItemModel Model { get; }
    Node RectTransform { get; }
    void Init(TItemModel model);
    event Action<TDerived, Vector2>? DimensionsChanged;
    event Action<TDerived>? Clicked;
}

/// <summary>Lends the views of rows.</summary>
public interface IDynamicStorage<TView, TModel>
{
    TView Get(TModel model);
    void Put(TView item);

    /// <summary>A view of each kind of row, by the class of its model, from which the list reads how large such rows are.</summary>
    Dictionary<Type, Node> GetItemsTransforms();
    void PutItemsTransforms(Dictionary<Type, Node> transforms);
}
