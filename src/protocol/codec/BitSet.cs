using System.Collections;

namespace com.orbalt.util.support;

/// <summary>Flags that travel as the bits of one int64.</summary>
public sealed class BitSet(int size)
{
    readonly BitArray bitArray = new(size);

    public BitSet() : this(64) { }

    public static BitSet Of(params ReadOnlySpan<int> flags)
    {
        var set = new BitSet();
        foreach (int flag in flags) set.Set(flag);
        return set;
    }

    public bool Get(int i) => bitArray[i];
    public void Set(int i, bool value = true) => bitArray[i] = value;

    /// <summary>Flags beyond 63 don't fit and are left out.</summary>
    public long pack()
    {
        long v = 0;
        for (int i = Math.Min(bitArray.Length, 64) - 1; i >= 0; i--) v = v << 1 | (bitArray[i] ? 1L : 0);
        return v;
    }

    /// <summary>Sets the flags whose bits are set and clears none.</summary>
    public void unpack(long v)
    {
        for (int i = 0; v != 0; i++, v = URShift(v, 1))
            if ((v & 1) != 0) bitArray[i] = true;
    }

    public static long URShift(long v, int bits) => v >>> bits;
}
