using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using com.orbalt.util.support;

namespace com.orbalt.nio;

/// <summary>A part of a message that travels inline, without an id of its own.</summary>
public interface IRecord
{
    void Fields(Codec c);

    /// <summary>Names of the fields that the log text shows first, parted by blanks, where its order isn't the wire's.</summary>
    string? LogOrder => null;
}

/// <summary>Visits one value of a list, a map or an array.</summary>
public delegate void Item<T>(Codec c, ref T value);

/// <summary>
/// One visit of a message's fields in wire order: reading, writing or logging them.
/// A class lists its fields once, in <c>Fields</c>, and all three run that list.
/// </summary>
public abstract class Codec(bool reading, bool logging)
{
    public const int MaxCollectionSize = 65536;

    /// <summary>Whether values flow into the fields. Needed only by messages that don't fit the ordinary forms.</summary>
    public readonly bool Reading = reading;
    public readonly bool Logging = logging;

    /// <summary>The version of the message being visited.</summary>
    public int Version { get; private set; } = sbyte.MaxValue;

    /// <summary>The version that introduced the fields being visited.</summary>
    protected int Group;

    /// <summary>Which version's fields of a record are being visited.</summary>
    int block;

    /// <summary>Whether the message goes on to the fields added with this version.</summary>
    public bool Since(int added)
    {
        Group = added;
        return Version >= added;
    }

    /// <summary>
    /// Whether this visit covers the record's fields of one version. A record travels with its fields of version 0;
    /// those added later follow the whole list, see <see cref="Supplement{T}(ref List{T}?, int, bool, bool, bool, bool)"/>.
    /// </summary>
    public bool In(int added)
    {
        if (!Logging) return block == added;
        Group = added;
        return true;
    }

    public abstract void F(ref sbyte v, [CallerArgumentExpression(nameof(v))] string name = "");
    public abstract void F(ref short v, [CallerArgumentExpression(nameof(v))] string name = "");
    public abstract void F(ref int v, [CallerArgumentExpression(nameof(v))] string name = "");
    public abstract void F(ref long v, [CallerArgumentExpression(nameof(v))] string name = "");
    public abstract void F(ref float v, [CallerArgumentExpression(nameof(v))] string name = "");
    public abstract void F(ref double v, [CallerArgumentExpression(nameof(v))] string name = "");
    public abstract void F(ref bool v, [CallerArgumentExpression(nameof(v))] string name = "");
    public abstract void F(ref string? v, [CallerArgumentExpression(nameof(v))] string name = "");

    /// <summary>A string that travels with one byte for each character.</summary>
    public abstract void Ascii(ref string? v, [CallerArgumentExpression(nameof(v))] string name = "");

    /// <summary>A string that no log may show. With showNull the log tells at least whether there is one.</summary>
    public abstract void Secret(ref string? v, bool showNull = false, [CallerArgumentExpression(nameof(v))] string name = "");

    /// <summary>An enumeration value, which travels as its name. An unknown name reads as 0, or fails if strict.</summary>
    public abstract void Enum<T>(ref T v, bool strict = false, [CallerArgumentExpression(nameof(v))] string name = "") where T : struct, Enum;

    public void F(ref BitSet? v, [CallerArgumentExpression(nameof(v))] string name = "")
    {
        long bits = v?.pack() ?? 0;
        F(ref bits, name);
        if (Reading) (v = new BitSet()).unpack(bits);
    }

    // Arrays, lists and maps show their count in the log; with full set, their items.

    public void F(ref sbyte[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "")
    {
        if (Logging)
        {
            Array(ref v, Item.Int8, 1, full, name);
            return;
        }
        int count = Open(name, v?.Length ?? -1, 1, false, false, full);
        if (Reading) v = count < 0 ? null : new sbyte[count];
        if (count > 0) Bytes(MemoryMarshal.AsBytes(v.AsSpan()));
    }

    public void F(ref short[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "") => Array(ref v, Item.Int16, 2, full, name);
    public void F(ref int[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "") => Array(ref v, Item.Int32, 4, full, name);
    public void F(ref long[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "") => Array(ref v, Item.Int64, 8, full, name);
    public void F(ref double[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "") => Array(ref v, Item.Double, 8, full, name);
    public void F(ref bool[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "") => Array(ref v, Item.Bool, 1, full, name);
    public void F(ref string?[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "") => Array(ref v, Item.String, 4, full, name);
    public void Ascii(ref string?[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "") => Array(ref v, Item.Ascii, 4, full, name);

    public void F(ref byte[]? v, [CallerArgumentExpression(nameof(v))] string name = "")
    {
        int count = Open(name, v?.Length ?? -1, 1, false, false, false);
        if (Reading) v = count < 0 ? null : new byte[count];
        if (count > 0) Bytes(v);
    }

    void Array<T>(ref T[]? v, Item<T> item, int itemSize, bool full, string name, bool limited = false)
    {
        int count = Open(name, v?.Length ?? -1, itemSize, limited, false, full);
        if (Reading) v = count < 0 ? null : new T[count];
        for (int i = 0; i < count; i++)
        {
            item(this, ref v![i]);
            if (Logging) Mark(',');
        }
        if (Logging && count >= 0) Mark('}');
    }

    public void List<T>(ref List<T>? v, bool full = false, bool int16 = false, [CallerArgumentExpression(nameof(v))] string name = "")
        where T : class, IRecord, new() => List(ref v, Item.Record<T>(), full, int16, name);

    /// <summary>A list that is held as an array.</summary>
    public void List<T>(ref T[]? v, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "")
        where T : class, IRecord, new() => List(ref v, Item.Record<T>(), full, name);

    public void List<T>(ref T[]? v, Item<T> item, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "") =>
        Array(ref v, item, 1, full, name, true);

    public void List<T>(ref List<T>? v, Item<T> item, bool full = false, bool int16 = false, [CallerArgumentExpression(nameof(v))] string name = "")
    {
        int count = Open(name, v?.Count ?? -1, 1, true, int16, full);
        if (Reading)
        {
            v = count < 0 ? null : new List<T>(count);
            for (int i = 0; i < count; i++)
            {
                T value = default!;
                item(this, ref value);
                v!.Add(value);
            }
            return;
        }
        for (int i = 0; i < count; i++)
        {
            T value = v![i];
            item(this, ref value);
            if (Logging) Mark(',');
        }
        if (Logging && count >= 0) Mark('}');
    }

    /// <summary>Travels as a list; a value that comes twice counts once.</summary>
    public void Set<T>(ref HashSet<T>? v, Item<T> item, bool full = false, [CallerArgumentExpression(nameof(v))] string name = "")
    {
        List<T>? list = v == null ? null : [.. v];
        List(ref list, item, full, false, name);
        if (Reading) v = list == null ? null : [.. list];
    }

    /// <summary>A key that comes twice keeps the later value.</summary>
    public void Map<K, V>(ref Dictionary<K, V>? v, Item<K> key, Item<V> item, bool full = false, bool int16 = false, [CallerArgumentExpression(nameof(v))] string name = "") where K : notnull
    {
        int count = Open(name, v?.Count ?? -1, 2, true, int16, full);
        if (Reading)
        {
            v = count < 0 ? null : new Dictionary<K, V>(count);
            for (int i = 0; i < count; i++)
            {
                K k = default!;
                V value = default!;
                key(this, ref k);
                item(this, ref value);
                v![k] = value;
            }
            return;
        }
        if (count < 0) return;
        if (count > 0)
        {
            foreach (var (k, value) in v!)
            {
                var (a, b) = (k, value);
                key(this, ref a);
                if (Logging) Mark(':');
                item(this, ref b);
                if (Logging) Mark(',');
            }
        }
        if (Logging) Mark('}');
    }

    /// <summary>A map that is held in the order of its keys.</summary>
    public void Map<K, V>(ref SortedDictionary<K, V>? v, Item<K> key, Item<V> item, [CallerArgumentExpression(nameof(v))] string name = "") where K : notnull
    {
        Dictionary<K, V>? map = v == null ? null : new(v);
        Map(ref map, key, item, name: name);
        if (Reading) v = map == null ? null : new(map);
    }

    /// <summary>A record that is always there.</summary>
    public void Record<T>(ref T? v, [CallerArgumentExpression(nameof(v))] string name = "") where T : class, IRecord, new()
    {
        if (Reading) v = new T();
        if (Logging && !Present(v != null, name)) return;
        Visit(v ??= new T(), 0);
    }

    /// <summary>A record that may be absent.</summary>
    public void Opt<T>(ref T? v, [CallerArgumentExpression(nameof(v))] string name = "") where T : class, IRecord, new()
    {
        bool present = Present(v != null, name);
        if (Reading) v = present ? new T() : null;
        if (present) Visit(v!, 0);
    }

    public void Opt<T>(ref T? v, bool strict = false, [CallerArgumentExpression(nameof(v))] string name = "") where T : struct, Enum
    {
        T value = v.GetValueOrDefault();
        if (Logging && v != null)
        {
            Enum(ref value, strict, name);
            return;
        }
        bool present = Present(v != null, name);
        if (present) Enum(ref value, strict, name);
        if (Reading) v = present ? value : null;
    }

    /// <summary>
    /// The fields that a later version added to the records of a list: the count again, then those fields of the first
    /// records. With flags, each record says first whether they follow; with all set, every record has them whatever
    /// the count says. If the additions are a map, an empty one may come for an absent record too.
    /// </summary>
    public void Supplement<T>(ref List<T>? v, int added, bool flags = false, bool all = false, bool int16 = false, bool map = false) where T : class?, IRecord?
    {
        if (!Supplement(v, added, flags, all, int16, map)) v = null;
    }

    public void Supplement<T>(ref T[]? v, int added) where T : class?, IRecord?
    {
        if (!Supplement(v, added, false, false, false, false)) v = null;
    }

    bool Supplement(IReadOnlyList<IRecord?>? v, int added, bool flags, bool all, bool int16, bool map)
    {
        if (Logging) return true;
        int count = Open("", v?.Count ?? -1, 0, true, int16, false);
        if (count < 0) return false;
        if (v == null) return count == 0 && !all ? false : throw new InvalidDataException("Additions to an absent list");
        if (all) count = v.Count;
        if (count > v.Count) throw new InvalidDataException("More additions than records: " + count);
        for (int i = 0; i < count; i++) Supplement(v[i], added, flags, map);
        return true;
    }

    /// <summary>The same for the records of a map, each after its key.</summary>
    public void Supplement<K, V>(ref Dictionary<K, V>? v, Item<K> key, int added, bool flags = false, bool map = false) where K : notnull where V : IRecord?
    {
        if (Logging) return;
        int count = Open("", v?.Count ?? -1, 1, true, false, false);
        if (count < 0) v = null;
        if (!Reading && v != null)
        {
            foreach (var (k, record) in v)
            {
                K copy = k;
                key(this, ref copy);
                Supplement(record, added, flags, map);
            }
            return;
        }
        for (int i = 0; i < count; i++)
        {
            K k = default!;
            key(this, ref k);
            if (v == null || !v.TryGetValue(k, out var record)) throw new InvalidDataException("Additions to an unknown key: " + k);
            Supplement(record, added, flags, map);
        }
    }

    /// <summary>The fields that a later version added to one record.</summary>
    public void Supplement(IRecord? record, int added, bool flag = false, bool map = false)
    {
        if (Logging || flag && !Present(record != null, "")) return;
        if (record != null) Visit(record, added);
        else if (!map || Open("", 0, 0, true, false, false) != 0) throw new InvalidDataException("Additions to an absent record");
    }

    void Visit(IRecord record, int added)
    {
        var outer = (block, Group);
        block = added;
        if (Logging) OpenRecord(record.LogOrder);
        record.Fields(this);
        if (Logging) Mark(']');
        (block, Group) = outer;
    }

    /// <summary>Visits the fields of a message, which may stand inside another one.</summary>
    internal void Visit(Msg msg)
    {
        var outer = (Version, block, Group);
        (Version, block, Group) = (Logging ? sbyte.MaxValue : msg.Version, 0, 0);
        msg.Fields(this);
        (Version, block, Group) = outer;
    }

    /// <summary>A whole message in its frame, inside another message.</summary>
    public abstract void Frame(ref Msg? v, IMsgFactory factory, [CallerArgumentExpression(nameof(v))] string name = "");

    /// <summary>Whether a value is there: one byte on the wire, of which 0 alone means no.</summary>
    public abstract bool Present(bool present, string name);

    /// <summary>Begins a collection and gives the number of items to visit; -1 for none.</summary>
    protected abstract int Open(string name, int count, int itemSize, bool limited, bool int16, bool full);

    protected abstract void Bytes(Span<byte> bytes);

    /// <summary>Begins a record in the log.</summary>
    protected virtual void OpenRecord(string? logOrder) { }

    /// <summary>Punctuation of the log.</summary>
    protected virtual void Mark(char mark) { }
}
