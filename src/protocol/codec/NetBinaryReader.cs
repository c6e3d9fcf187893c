using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Orb.Framework.Core.Logger;
using Orb.Framework.PlatformNetClient;

namespace com.orbalt.nio;

/// <summary>Reads big-endian fields out of a buffer, never beyond its end.</summary>
public sealed class NetBinaryReader() : Codec(true, false)
{
    /// <summary>Messages may stand inside messages, but not without end.</summary>
    const int MaxDepth = 16;

    byte[] data = [];
    int position, end, depth;

    public NetBinaryReader(byte[] data) : this() => Reset(data, 0, data.Length);

    public void Reset(byte[] buffer, int start, int length)
    {
        data = buffer;
        position = start;
        end = start + length;
        depth = 0;
    }

    public int Remaining => end - position;

    ReadOnlySpan<byte> Take(int count)
    {
        int from = position;
        if (count > end - from) throw new EndOfStreamException();
        position = from + count;
        return data.AsSpan(from, count);
    }

    public sbyte ReadSByte() => (sbyte)Take(1)[0];
    public short ReadInt16() => BinaryPrimitives.ReadInt16BigEndian(Take(2));
    public int ReadInt32() => BinaryPrimitives.ReadInt32BigEndian(Take(4));

    public override void F(ref sbyte v, string name) => v = ReadSByte();
    public override void F(ref short v, string name) => v = ReadInt16();
    public override void F(ref int v, string name) => v = ReadInt32();
    public override void F(ref long v, string name) => v = BinaryPrimitives.ReadInt64BigEndian(Take(8));
    public override void F(ref float v, string name) => v = BinaryPrimitives.ReadSingleBigEndian(Take(4));
    public override void F(ref double v, string name) => v = BinaryPrimitives.ReadDoubleBigEndian(Take(8));
    public override void F(ref bool v, string name) => v = Take(1)[0] == 1;

    public override void F(ref string? v, string name)
    {
        int count = Count(2);
        v = count < 0 ? null : string.Create(count, Take(2 * count), static (chars, bytes) =>
        {
            var units = MemoryMarshal.Cast<char, ushort>(chars);
            bytes.CopyTo(MemoryMarshal.AsBytes(units));
            if (BitConverter.IsLittleEndian) BinaryPrimitives.ReverseEndianness(units, units);
        });
    }

    public override void Ascii(ref string? v, string name)
    {
        int count = Count(1);
        // Bytes above 127 widen with their sign, as every peer does it.
        v = count < 0 ? null : string.Create(count, Take(count), static (chars, bytes) =>
        {
            for (int i = 0; i < chars.Length; i++) chars[i] = (char)(sbyte)bytes[i];
        });
    }

    public override void Secret(ref string? v, bool showNull, string name) => F(ref v, name);

    public override void Enum<T>(ref T v, bool strict, string name)
    {
        int count = Count(1);
        var text = count < 0 ? default : Take(count);
        if (!EnumNames<T>.Find(text, out v) && strict)
            throw new InvalidDataException($"{typeof(T).Name} has no member of the name sent");
    }

    public override bool Present(bool present, string name) => Take(1)[0] != 0;

    protected override void Bytes(Span<byte> bytes) => Take(bytes.Length).CopyTo(bytes);

    int Count(int itemSize)
    {
        int count = ReadInt32();
        if (count < 0) return -1;
        if ((long)count * itemSize > Remaining) throw new EndOfStreamException();
        return count;
    }

    protected override int Open(string name, int current, int itemSize, bool limited, bool int16, bool full)
    {
        int count = int16 ? ReadInt16() : ReadInt32();
        if (count < 0) return -1;
        if (limited && count > MaxCollectionSize) throw new IllegalCollectionSizeException("Size: " + count);
        if ((long)count * itemSize > Remaining) throw new EndOfStreamException();
        return count;
    }

    public override void Frame(ref Msg? v, IMsgFactory factory, string name)
    {
        v = factory.create(ReadInt16());
        ReadInt32();
        v.read(this);
    }

    /// <summary>A frame read from its own bytes alone: whatever fails in it costs only this message, which is null then.</summary>
    public Msg? Slice(IMsgFactory factory)
    {
        short id = ReadInt16();
        int length = ReadInt32();
        if (length < 0 || length > Remaining) throw new EndOfStreamException();
        var (outer, next) = (end, position + length);
        end = next;
        depth++;
        try
        {
            if (depth > MaxDepth) return null;
            var msg = factory.create(id);
            msg.read(this);
            return msg;
        }
        catch (Exception e)
        {
            OrbLog.LogWarning(LogType.Connection, "Message {0} of a batch can't be read: {1}", id, e.Message);
            return null;
        }
        finally
        {
            depth--;
            (end, position) = (outer, next);
        }
    }
}
