using Orb.Bingo.Resource;
using Orb.Framework.Core.Factories;
using Orb.Framework.Core.Pool;

namespace Orb.Bingo.GameItemsShop;

public interface IItemViewFactory<TView> where TView : ItemView
{
    TView CreateItemView(Node parent);
    void RecycleItemView(TView view);
    void ClearPool();
    ItemViewHolder CreateItemViewHolder(Node parent);
}

/// <summary>Destroys what waits in it when it is cleared.</summary>
public class MonoExpandablePool<T>(Func<T> creator) : ComponentExpandablePool<T>(creator) where T : Component
{
    public override void Clear()
    {
        foreach (var item in Container)
            if (item.Exists())
                item.Node.Destroy();
        base.Clear();
    }
}

/// <summary>Cards for the items in sight. Those that leave the screen show the next ones.</summary>
public abstract class ItemViewFactory<TView> : Factory, IItemViewFactory<TView> where TView : ItemView
{
    readonly MonoExpandablePool<TView> pool;

    protected ItemViewFactory(Container container, IBingoResourceManager resources) : base(container)
    {
        var path = resources.GetPrefabPath(ItemPrefabPath)!;
        pool = new(() => CreateObject<TView>(path));
    }

    protected abstract string ItemPrefabPath { get; }

    public TView CreateItemView(Node parent)
    {
        TView view;
        // A closed window has taken its cards along.
        do view = pool.Get()!;
        while (!view.Exists());
        view.Node.SetParent(parent);
        (view.Node.Scale, view.Node.AnchoredPosition) = (new(1), default);
        return view;
    }

    public void RecycleItemView(TView view)
    {
        if (view.Exists()) pool.Put(view);
    }
    public void ClearPool() => pool.Clear();
    public ItemViewHolder CreateItemViewHolder(Node parent) => new Node("Holder", parent).Add<ItemViewHolder>();
}

public class DauberItemViewFactory(Container container, IBingoResourceManager resources)
    : ItemViewFactory<DauberItemView>(container, resources)
{
    protected override string ItemPrefabPath => "Daubers/DauberItem";
}

public class CardSkinItemViewFactory(Container container, IBingoResourceManager resources)
    : ItemViewFactory<CardSkinItemView>(container, resources)
{
    protected override string ItemPrefabPath => "CardSkins/CardSkinItem";
}

public class AvatarFrameItemViewFactory(Container container, IBingoResourceManager resources)
    : ItemViewFactory<AvatarFrameItemView>(container, resources)
{
    protected override string ItemPrefabPath => "AvatarFrames/AvatarFrameItem";
}
