namespace Orb.Framework.Core.Pool;

public interface IPool<T>
{
    /// <summary>How many items wait.</summary>
    int Size { get; }
    T? Get();
    void Put(T item);
    void Clear();
}

/// <summary>Keeps items for later use; the one that waited longest is handed out first.</summary>
public abstract class Pool<T> : IPool<T> where T : class
{
    protected readonly Queue<T> Container = new();

    public virtual int Size => Container.Count;
    public abstract T? Get();

    public virtual void Put(T item)
    {
        if (Container.Contains(item)) return;
        Container.Enqueue(item);
        OnPut(item);
    }

    /// <summary>Items that were handed out stay untouched.</summary>
    public virtual void Clear()
    {
        OnClear();
        Container.Clear();
    }

    protected abstract T CreateItem();
    protected virtual void OnPut(T item) { }
    protected virtual void OnGet(T item) { }
    protected virtual void OnCreated(T item) { }
    protected virtual void OnClear() { }

    protected void AddNewItems(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var item = CreateItem();
            Put(item);
            OnCreated(item);
        }
    }

    protected T? GetOrCreate()
    {
        if (Container.Count == 0) AddNewItems(1);
        return Waiting();
    }

    protected T? Waiting()
    {
        if (!Container.TryDequeue(out var item)) return null;
        OnGet(item);
        return item;
    }
}

public class ExpandablePool<T> : Pool<T> where T : class
{
    readonly Func<T>? _itemCreator;

    protected ExpandablePool() { }

    public ExpandablePool(Func<T> creator, int preCreation = 0)
    {
        _itemCreator = creator;
        AddNewItems(preCreation);
    }

    public override T? Get() => GetOrCreate();
    protected override T CreateItem() => _itemCreator!();
}

/// <summary>Makes at most a given number of items and then has none to give.</summary>
public class NonExpandablePool<T> : ExpandablePool<T> where T : class
{
    readonly int _maxItem;
    int _createdCount;

    public NonExpandablePool(Func<T> creator, int maxItem, int preCreation = 0) : base(creator, preCreation)
    {
        if (maxItem < preCreation) throw new ArgumentException("Max items less then preCreation items.");
        _maxItem = maxItem;
    }

    public override T? Get() => Container.Count > 0 || _createdCount < _maxItem ? GetOrCreate() : null;
    protected override void OnCreated(T item) => _createdCount++;
    protected override void OnClear() => _createdCount = 0;
}

/// <summary>Components with their nodes; they wait inactive.</summary>
public class ComponentExpandablePool<T> : ExpandablePool<T> where T : Component
{
    readonly Func<T>? _create;
    readonly Func<Node, T>? _itemCreator;
    Node? _itemParent;

    public ComponentExpandablePool(Func<T> creator, int preCreation = 0)
    {
        _create = creator;
        AddNewItems(preCreation);
    }

    public ComponentExpandablePool(Func<Node, T> creator, Node parent, int preCreation = 0)
    {
        (_itemCreator, _itemParent) = (creator, parent);
        AddNewItems(preCreation);
    }

    /// <summary>New items are made under this node.</summary>
    public void SetParent(Node parent) => _itemParent = parent;

    /// <summary>Hands an item out under a node; it stays where it is on the screen.</summary>
    public T? Get(Node parent)
    {
        var item = GetOrCreate();
        item?.Node.SetParent(parent, keepWorld: true);
        return item;
    }

    protected override T CreateItem() => _itemParent == null ? _create!() : _itemCreator!(_itemParent);
    protected override void OnPut(T item) => item.Node.Active = false;
    protected override void OnGet(T item) => item.Node.Active = true;

    protected override void OnClear()
    {
        foreach (var item in Container)
            if (item.Exists())
                item.Node.Destroy();
    }
}
