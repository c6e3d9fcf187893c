using System.Buffers.Binary;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Orb.ProtocolTests;

/// <summary>Frames put together byte by byte, as a peer would send them.</summary>
static class Wire
{
    public static byte[] Frame(short id, sbyte version, params object[] fields)
    {
        byte[] body = Bytes(fields);
        return Bytes(id, body.Length + 1, version, body);
    }

    public static byte[] Ascii(string s) => Bytes(s.Length, s.Select(c => (byte)c).ToArray());

    public static byte[] Bytes(params object[] fields) => [.. fields.SelectMany(One)];

    /// <summary>
    /// The same, written out: i5, l5, s5 and b5 are integers of four, eight, two and one bytes, d1.5 and f1.5 floating-point
    /// numbers, "text" and 'text' strings of two and one bytes for each character; null is the count of an absent value.
    /// </summary>
    public static byte[] Parse(string fields) =>
    [
        .. Regex.Matches(fields, """ "[^"]*" | '[^']*' | \S+ """, RegexOptions.IgnorePatternWhitespace).SelectMany(m => Word(m.Value))
    ];

    static byte[] Word(string word)
    {
        string rest = word[1..];
        var numbers = CultureInfo.InvariantCulture;
        return word[0] switch
        {
            '"' => Bytes(rest[..^1]),
            '\'' => Ascii(rest[..^1]),
            'b' => Bytes(sbyte.Parse(rest, numbers)),
            's' => Bytes(short.Parse(rest, numbers)),
            'i' => Bytes(int.Parse(rest, numbers)),
            'l' => Bytes(long.Parse(rest, numbers)),
            'f' => Bytes(BitConverter.SingleToInt32Bits(float.Parse(rest, numbers))),
            'd' => Bytes(BitConverter.DoubleToInt64Bits(double.Parse(rest, numbers))),
            _ when word == "null" => Bytes(-1),
            _ => throw new ArgumentException(word),
        };
    }

    static byte[] One(object field)
    {
        byte[] b = new byte[8];
        switch (field)
        {
            case byte[] bytes: return bytes;
            case byte v: return [v];
            case sbyte v: return [(byte)v];
            case short v:
                BinaryPrimitives.WriteInt16BigEndian(b, v);
                return b[..2];
            case int v:
                BinaryPrimitives.WriteInt32BigEndian(b, v);
                return b[..4];
            case long v:
                BinaryPrimitives.WriteInt64BigEndian(b, v);
                return b;
            case string s: return Bytes([s.Length, .. s.Select(c => (object)(short)c)]);
            default: throw new ArgumentException(field.GetType().Name);
        }
    }
}
