using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace com.orbalt.nio;

/// <summary>Writes big-endian fields into a buffer that grows as needed and can be used again.</summary>
public sealed class NetBinaryWriter(int capacity = 256) : Codec(false, false)
{
    byte[] data = new byte[capacity];

    /// <summary>The number of bytes written. Setting it back takes back what came after.</summary>
    public int Length { get; set; }

    public ReadOnlyMemory<byte> Written => data.AsMemory(0, Length);
    public byte[] ToArray() => Written.ToArray();

    Span<byte> Add(int count)
    {
        int from = Length;
        if (count > data.Length - from) Array.Resize(ref data, Math.Max(2 * data.Length, checked(from + count)));
        Length = from + count;
        return data.AsSpan(from, count);
    }

    public void Write(sbyte v) => Add(1)[0] = (byte)v;
    public void Write(short v) => BinaryPrimitives.WriteInt16BigEndian(Add(2), v);
    public void Write(int v) => BinaryPrimitives.WriteInt32BigEndian(Add(4), v);

    /// <summary>Puts a number in a place that was kept free for it.</summary>
    public void Patch(int position, int v) => BinaryPrimitives.WriteInt32BigEndian(data.AsSpan(position, 4), v);

    public override void F(ref sbyte v, string name) => Write(v);
    public override void F(ref short v, string name) => Write(v);
    public override void F(ref int v, string name) => Write(v);
    public override void F(ref long v, string name) => BinaryPrimitives.WriteInt64BigEndian(Add(8), v);
    public override void F(ref float v, string name) => BinaryPrimitives.WriteSingleBigEndian(Add(4), v);
    public override void F(ref double v, string name) => BinaryPrimitives.WriteDoubleBigEndian(Add(8), v);
    public override void F(ref bool v, string name) => Write(v ? (sbyte)1 : (sbyte)0);

    public override void F(ref string? v, string name)
    {
        Write(v?.Length ?? -1);
        if (v == null) return;
        var units = MemoryMarshal.Cast<byte, ushort>(Add(2 * v.Length));
        MemoryMarshal.Cast<char, ushort>(v.AsSpan()).CopyTo(units);
        if (BitConverter.IsLittleEndian) BinaryPrimitives.ReverseEndianness(units, units);
    }

    public override void Ascii(ref string? v, string name)
    {
        Write(v?.Length ?? -1);
        if (v == null) return;
        var bytes = Add(v.Length);
        for (int i = 0; i < v.Length; i++) bytes[i] = (byte)v[i];
    }

    public override void Secret(ref string? v, bool showNull, string name) => F(ref v, name);

    public override void Enum<T>(ref T v, bool strict, string name)
    {
        string? text = EnumNames<T>.Name(v);
        Ascii(ref text, name);
    }

    public override bool Present(bool present, string name)
    {
        F(ref present, name);
        return present;
    }

    protected override void Bytes(Span<byte> bytes) => bytes.CopyTo(Add(bytes.Length));

    protected override int Open(string name, int count, int itemSize, bool limited, bool int16, bool full)
    {
        if (int16) Write(checked((short)count)); else Write(count);
        return count;
    }

    public override void Frame(ref Msg? v, IMsgFactory factory, string name) => v!.write(this);
}
