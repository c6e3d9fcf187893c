using System.Buffers.Binary;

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

    static byte[] One(object field)
    {
        byte[] b = new byte[8];
        switch (field)
        {
            case byte[] bytes: return bytes;
            case byte v: return [v];
            case sbyte v: return [(byte)v];
            case short v: BinaryPrimitives.WriteInt16BigEndian(b, v); return b[..2];
            case int v: BinaryPrimitives.WriteInt32BigEndian(b, v); return b[..4];
            case long v: BinaryPrimitives.WriteInt64BigEndian(b, v); return b;
            case string s: return Bytes([s.Length, .. s.Select(c => (object)(short)c)]);
            default: throw new ArgumentException(field.GetType().Name);
        }
    }
}
