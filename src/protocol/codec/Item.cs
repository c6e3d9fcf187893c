namespace com.orbalt.nio;

/// <summary>How the items of lists, maps and arrays travel.</summary>
public static class Item
{
    public static readonly Item<sbyte> Int8 = (c, ref v) => c.F(ref v);
    public static readonly Item<short> Int16 = (c, ref v) => c.F(ref v);
    public static readonly Item<int> Int32 = (c, ref v) => c.F(ref v);
    public static readonly Item<long> Int64 = (c, ref v) => c.F(ref v);
    public static readonly Item<double> Double = (c, ref v) => c.F(ref v);
    public static readonly Item<bool> Bool = (c, ref v) => c.F(ref v);
    public static readonly Item<string?> String = (c, ref v) => c.F(ref v);
    public static readonly Item<string?> Ascii = (c, ref v) => c.Ascii(ref v);

    /// <summary>Keys of maps: a key can't be absent.</summary>
    public static readonly Item<string> StringKey = (c, ref v) => { string? s = v; c.F(ref s); v = s ?? throw new InvalidDataException("Absent key"); };
    public static readonly Item<string> AsciiKey = (c, ref v) => { string? s = v; c.Ascii(ref s); v = s ?? throw new InvalidDataException("Absent key"); };

    public static readonly Item<sbyte[]?> Int8s = (c, ref v) => c.F(ref v, true);
    public static readonly Item<int[]?> Int32s = (c, ref v) => c.F(ref v, true);
    public static readonly Item<long[]?> Int64s = (c, ref v) => c.F(ref v, true);
    public static readonly Item<double[]?> Doubles = (c, ref v) => c.F(ref v, true);
    public static readonly Item<bool[]?> Bools = (c, ref v) => c.F(ref v, true);

    public static Item<T> Record<T>() where T : class, IRecord, new() => (c, ref v) => c.Record(ref v!);
    public static Item<T?> Opt<T>() where T : class, IRecord, new() => (c, ref v) => c.Opt(ref v);
    public static Item<T> Enum<T>() where T : struct, Enum => (c, ref v) => c.Enum(ref v);
    public static Item<T[]?> Array<T>(Item<T> item) => (c, ref v) => c.List(ref v, item);
    public static Item<List<T>?> List<T>(Item<T> item, bool full = false) => (c, ref v) => c.List(ref v, item, full);
}
