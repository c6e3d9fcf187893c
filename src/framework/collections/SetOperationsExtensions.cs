using System.Collections;

namespace Orb.Framework.Core.Extensions;

/// <summary>Set operations that match equal items one to one, so that repeated items count.</summary>
public static class SetOperationsExtensions
{
    /// <summary>The first sequence without one item for each equal item of the second.</summary>
    public static IEnumerable<T> ExceptAll<T>(this IEnumerable<T> first, IEnumerable<T> second, IEqualityComparer<T>? comparer = null)
        => Walk(first, second, comparer, matched: false);

    public static IEnumerable<T> IntersectAll<T>(this IEnumerable<T> first, IEnumerable<T> second, IEqualityComparer<T>? comparer = null)
        => Walk(first, second, comparer, matched: true);

    /// <summary>The first sequence, then what the second has beyond it.</summary>
    public static IEnumerable<T> UnionAll<T>(this IEnumerable<T> first, IEnumerable<T> second, IEqualityComparer<T>? comparer = null)
    {
        ArgumentNullException.ThrowIfNull(first);
        ArgumentNullException.ThrowIfNull(second);
        var list = first.ToList();
        return list.Concat(second.ExceptAll(list, comparer));
    }

    static IEnumerable<T> Walk<T>(IEnumerable<T> first, IEnumerable<T> second, IEqualityComparer<T>? comparer, bool matched)
    {
        ArgumentNullException.ThrowIfNull(first);
        ArgumentNullException.ThrowIfNull(second);
        return Items();

        IEnumerable<T> Items()
        {
            var counter = new ValueCounter<T>(second, comparer);
            foreach (var item in first)
                if (counter.Remove(item) == matched)
                    yield return item;
        }
    }
}

/// <summary>Counts equal values.</summary>
public class ValueCounter<T> : IEnumerable<KeyValuePair<T, int>>
{
    // Null can't be a key, and T may be nullable.
    readonly Dictionary<ValueTuple<T>, int> _valueCounter;
    int _nullCount;

    public ValueCounter(IEnumerable<T>? values = null, IEqualityComparer<T>? comparer = null)
    {
        _valueCounter = new(new Wrapped(comparer ?? EqualityComparer<T>.Default));
        foreach (var value in values ?? []) Add(value);
    }

    public ValueCounter(IEqualityComparer<T> comparer) : this(null, comparer) { }

    public void Add(T value)
    {
        if (value == null) _nullCount++;
        else _valueCounter[new(value)] = GetCount(value) + 1;
    }

    /// <summary>Takes one away, if there is one.</summary>
    public bool Remove(T value)
    {
        if (GetCount(value) == 0) return false;
        if (value == null) _nullCount--;
        else _valueCounter[new(value)]--;
        return true;
    }

    public int GetCount(T value) => value == null ? _nullCount : _valueCounter.GetValueOrDefault(new(value));

    public IEnumerator<KeyValuePair<T, int>> GetEnumerator()
    {
        foreach (var (key, count) in _valueCounter) yield return new(key.Item1, count);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    sealed class Wrapped(IEqualityComparer<T> comparer) : IEqualityComparer<ValueTuple<T>>
    {
        public bool Equals(ValueTuple<T> a, ValueTuple<T> b) => comparer.Equals(a.Item1, b.Item1);
        public int GetHashCode(ValueTuple<T> value) => comparer.GetHashCode(value.Item1!);
    }
}
