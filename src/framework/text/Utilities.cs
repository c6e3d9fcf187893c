using System.Collections;
using System.Text;
using Orb.Common.Util.support;

namespace Orb;

public static class Utilities
{
    public static void addLeadingZeros(StringBuilder buff, int num, int length) =>
        buff.Append('0', Math.Max(0, length - numberOfDigits(num))).Append(num);

    /// <summary>A negative number counts as one digit.</summary>
    public static int numberOfDigits(int number)
    {
        var digits = 1;
        for (; number >= 10; number /= 10) digits++;
        return digits;
    }

    /// <summary>Fills a text on the left up to a length.</summary>
    public static string append(string str, int length, char filler) => str.PadLeft(length, filler);
    public static string append(object o, int length, char filler) => append(o.ToString() ?? "", length, filler);

    /// <summary>The sign is dropped.</summary>
    public static string append(long num, int length, char filler) => append(num.ToString().TrimStart('-'), length, filler);

    /// <summary>Sets the flags whose bit is 1 and leaves the others alone.</summary>
    public static void unpack(BitArray set, long value)
    {
        for (var i = 0; value != 0; i++, value >>>= 1)
            if ((value & 1) != 0)
                set[i] = true;
    }

    public static void shuffle<T>(IList<T> list)
    {
        for (var n = list.Count; n > 1; n--) swap(list, n - 1, (int)(JavaHelper.random() * n));
    }

    public static void swap<T>(IList<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);
}
