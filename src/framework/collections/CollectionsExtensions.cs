using System.Collections;

namespace Orb.Common.Util.support;

/// <summary>Look-ups that give a default in place of failing.</summary>
public static class CollectionsExtensions
{
    public static TValue? Get<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey? key) =>
        key != null && dict.TryGetValue(key, out var value) ? value : default;

    /// <summary>The item at an index, or the default outside the list.</summary>
    public static T? Get<T>(this IList<T> list, int index) => index >= 0 && index < list.Count ? list[index] : default;

    public static T Get<T>(this LinkedList<T> list, int index)
    {
        if (index < 0 || index >= list.Count) throw new IndexOutOfRangeException($"Index: {index}, Size: {list.Count}");
        return list.ElementAt(index);
    }

    /// <summary>Stores a value and returns the one that it replaces.</summary>
    public static TValue? Put<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue value)
    {
        dict.TryGetValue(key, out var before);
        dict[key] = value;
        return before;
    }

    public static bool RemoveSafe<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey? key) => key != null && dict.Remove(key);
    public static bool IsEmpty<T>(this ICollection<T> collection) => collection.Count == 0;
    public static T GetLast<T>(this IList<T> list) => list[list.Count - 1];

    public static int IndexOf<T>(this LinkedList<T> list, T? o)
    {
        var index = 0;
        foreach (var item in list)
        {
            if (o == null ? item == null : o.Equals(item)) return index;
            index++;
        }
        return -1;
    }

    /// <summary>How many flags are set.</summary>
    public static int Cardinality(this BitArray bitArray)
    {
        var count = 0;
        foreach (bool flag in bitArray)
            if (flag)
                count++;
        return count;
    }
}

/// <summary>A fixed number of flags that packs into a 64-bit value.</summary>
public class BitSet(int size)
{
    readonly BitArray bitArray = new(size);

    public void set(int i, bool value = true) => bitArray[i] = value;
    public bool Get(int i) => bitArray[i];

    /// <summary>Flag 0 is the lowest bit; there is no room for flags from 64 on.</summary>
    public long pack()
    {
        var packed = 0L;
        for (var i = bitArray.Length - 1; i >= 0; i--) packed = packed << 1 | (bitArray[i] ? 1L : 0);
        return packed;
    }

    public void unpack(long v) => Utilities.unpack(bitArray, v);
    public static long URShift(long number, int bits) => JavaHelper.URShift(number, bits);
}
