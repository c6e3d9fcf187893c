using System.Numerics;
using System.Text;

namespace Orb.Common.Util.support;

/// <summary>Small operations that older code was written with.</summary>
public static class JavaHelper
{
    static readonly UTF8Encoding utf8Enc = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: false);
    static readonly Random randomNumberGenerator = new();

    /// <summary>From 0 up to, not including, 1.</summary>
    public static double random() => randomNumberGenerator.NextDouble();
    public static int nextInt(int num) => randomNumberGenerator.Next(num);

    /// <summary>From a begin index up to, not including, an end index.</summary>
    public static string substring(string text, int num, int num2)
    {
        if (num < 0 || num2 > text.Length) throw new IndexOutOfRangeException(num.ToString());
        if (num2 < num) throw new IndexOutOfRangeException((num2 - num).ToString());
        return text[num..num2];
    }

    public static string getUTF8String(byte[] array, int index, int length) => utf8Enc.GetString(array, index, length);
    public static byte[] getUTF8Bytes(string text) => utf8Enc.GetBytes(text);

    public static int URShift(int number, int bits) => number >>> bits;
    public static long URShift(long number, int bits) => number >>> bits;
    public static int bitCount(int i) => BitOperations.PopCount((uint)i);
}
