namespace Orb.Common.Client.data.list;

/// <summary>A record with an id that tells its listeners of each change.</summary>
public interface Item
{
    long getId();
    void addListener(ItemListener? listener);
    void removeListener(ItemListener? listener);
}

public interface ItemListener
{
    void itemChanged(Item? item);
}

public interface ListListener
{
    void listChanged(ItemsList list);
}

/// <summary>Calls a function with each item that changed.</summary>
public class CustomListener<T>(Action<T>? callback) : ItemListener
{
    public void itemChanged(Item? item) => callback?.Invoke((T)item!);
}

/// <summary>
/// Several listeners as one, called in the order in which they came. It never changes: adding and removing make a new one.
/// </summary>
public abstract class Multicaster<L>(L a, L b) where L : class
{
    protected readonly L a = a, b = b;

    protected abstract L Join(L? a, L? b);

    protected static L? remove(L? l, L? oldl) => l == null || l == oldl ? null : l is Multicaster<L> many ? many.Without(oldl) : l;

    L? Without(L? oldl)
    {
        var (left, right) = (remove(a, oldl), remove(b, oldl));
        if (left == a && right == b) return this as L;
        if (left == null) return right;
        return right == null ? left : Join(left, right);
    }

    public static bool contains(L? a, L? b) => a == b || a is Multicaster<L> many && (contains(many.a, b) || contains(many.b, b));
}

public sealed class ItemEventMulticaster(ItemListener a, ItemListener b) : Multicaster<ItemListener>(a, b), ItemListener
{
    public static ItemListener? add(ItemListener? a, ItemListener? b) => a == null ? b : b == null ? a : new ItemEventMulticaster(a, b);
    public new static ItemListener? remove(ItemListener? l, ItemListener? oldl) => Multicaster<ItemListener>.remove(l, oldl);
    protected override ItemListener Join(ItemListener? a, ItemListener? b) => add(a, b)!;

    public void itemChanged(Item? item)
    {
        a.itemChanged(item);
        b.itemChanged(item);
    }
}

public sealed class ListEventMulticaster(ListListener a, ListListener b) : Multicaster<ListListener>(a, b), ListListener
{
    public static ListListener? add(ListListener? a, ListListener? b) => a == null ? b : b == null ? a : new ListEventMulticaster(a, b);
    public new static ListListener? remove(ListListener? l, ListListener? oldl) => Multicaster<ListListener>.remove(l, oldl);
    protected override ListListener Join(ListListener? a, ListListener? b) => add(a, b)!;

    public void listChanged(ItemsList list)
    {
        a.listChanged(list);
        b.listChanged(list);
    }
}
