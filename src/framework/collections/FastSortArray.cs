namespace Orb.Common.Util;

/// <summary>A list that stays in the order of its comparator; a new item goes behind its equals.</summary>
public class FastSortArray<E>
{
    Comparison<E>? comparator;
    E[] elements;
    int _size;

    public FastSortArray(int initialCapacity, Type? elementType = null)
    {
        if (elementType != null && !typeof(E).IsAssignableFrom(elementType)) throw new ArgumentException("Invalid Type");
        elements = (E[])Array.CreateInstance(elementType ?? typeof(E), initialCapacity);
    }

    public void setComparator(Comparison<E> comparison)
    {
        comparator = comparison;
        resortAll();
    }

    public Comparison<E>? getComparator() => comparator;
    public void resortAll()
    {
        if (comparator != null) Array.Sort(elements, 0, _size, Comparer<E>.Create(comparator));
    }
    public E get(int index) => elements[index];
    public int size() => _size;
    public int indexOf(E item) => Array.IndexOf(elements, item, 0, _size);
    public void clear() => _size = 0;

    public int add(E item) => add(item, insert(item, 0, _size));

    /// <summary>Puts an item at an index whatever the order; outside the list it goes to the end.</summary>
    public int add(E item, int index)
    {
        if (_size + 1 >= elements.Length)
        {
            var larger = (E[])Array.CreateInstance(elements.GetType().GetElementType()!, Math.Max(2, elements.Length * 2));
            Array.Copy(elements, larger, _size);
            elements = larger;
        }
        if (index < 0 || index > _size) index = _size;
        Array.Copy(elements, index, elements, index + 1, _size - index);
        elements[index] = item;
        _size++;
        return index;
    }

    /// <summary>Where an item belongs between two indexes.</summary>
    public int insert(E item, int low, int high)
    {
        while (low < high)
        {
            var mid = (low + high) >>> 1;
            if (comparator!(item, elements[mid]) >= 0) low = mid + 1;
            else high = mid;
        }
        return low;
    }

    public void remove(E item) => remove(indexOf(item));

    public void remove(int index)
    {
        if (index < 0 || index >= _size) return;
        Array.Copy(elements, index + 1, elements, index, --_size - index);
        elements[_size] = default!;
    }

    /// <summary>Moves an item to its place after its sort key has changed, and tells the place; -1 when it isn't there.</summary>
    public int update(E item) => update(item, indexOf(item));

    public int update(E item, int index)
    {
        if (index < 0 || index >= _size) return -1;
        if (index > 0 && comparator!(elements[index - 1], item) > 0) return update(item, 0, index - 1, index);
        if (index < _size - 1 && comparator!(item, elements[index + 1]) > 0) return update(item, index + 1, _size - 1, index);
        return index;
    }

    public int update(E item, int low, int high, int index)
    {
        while (low != high)
        {
            var mid = (low + high) >>> 1;
            if (comparator!(item, elements[mid]) < 0) high = Math.Max(low, mid - 1);
            else low = Math.Min(mid + 1, high);
        }
        var front = low < index;
        var place = comparator!(elements[low], item) < 0 ? front ? low + 1 : low : front ? low : low - 1;
        if (place <= index) Array.Copy(elements, place, elements, place + 1, index - place);
        else Array.Copy(elements, index + 1, elements, index, place - index);
        elements[place] = item;
        return place;
    }
}
