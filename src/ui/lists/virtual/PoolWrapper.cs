using Orb.Framework.Core.Pool;

namespace Orb.Framework.UI.VirtualList;

/// <summary>For lists whose rows are all of one kind.</summary>
public class PoolWrapper<TView, TModel>(IPool<TView> pool) : IDynamicStorage<TView, TModel> where TView : Component
{
    public TView Get(TModel model) => pool.Get() ?? throw new InvalidOperationException($"The pool has no {typeof(TView).Name} left.");
    public void Put(TView item) => pool.Put(item);

    public Dictionary<Type, Node> GetItemsTransforms()
    {
        var view = Get(default!);
        Put(view);
        return new() { [typeof(TModel)] = view.Node };
    }

    public void PutItemsTransforms(Dictionary<Type, Node> transforms)
    {
        foreach (var node in transforms.Values)
            if (node.Get<TView>() is { } view)
                Put(view);
    }
}
