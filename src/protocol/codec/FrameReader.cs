using Orb.Framework.Core.Logger;
using Orb.Framework.PlatformNetClient;

namespace com.orbalt.nio;

/// <summary>
/// Turns the bytes of one connection, in whatever pieces they arrive, into messages. A message that can't be read
/// is dropped with a warning; only an impossible length ends the connection.
/// </summary>
public sealed class FrameReader(IMsgFactory factory, int maxLength = Frames.MaxLength)
{
    /// <summary>A peer may begin with a socket policy document of this length, which starts with "&lt;?".</summary>
    const int PolicyLength = 256, PolicyStart = 0x3C3F;

    readonly NetBinaryReader reader = new();
    byte[] buffer = new byte[66560];
    int start, end, skip;
    bool initialized;

    /// <summary>How many messages of this connection couldn't be read.</summary>
    public int Damaged { get; private set; }

    /// <summary>Hears the number of each of them.</summary>
    public Action<short>? Lost { get; init; }

    /// <summary>Room for the next bytes; say with <see cref="Received"/> how many came.</summary>
    public Memory<byte> Free
    {
        get
        {
            if (start > 0)
            {
                buffer.AsSpan(start, end - start).CopyTo(buffer);
                (start, end) = (0, end - start);
            }
            // The announced length counts for nothing here: the buffer grows only with what really arrives.
            if (end == buffer.Length) Array.Resize(ref buffer, 2 * buffer.Length);
            return buffer.AsMemory(end);
        }
    }

    public void Received(int count) => end += count;

    /// <summary>The next message, or none until more bytes have come.</summary>
    public Msg? Read()
    {
        while (true)
        {
            if (skip > 0)
            {
                int skipped = Math.Min(skip, end - start);
                start += skipped;
                skip -= skipped;
            }
            int available = end - start;
            if (available < 2) return null;
            reader.Reset(buffer, start, available);
            short id = reader.ReadInt16();
            if (!initialized)
            {
                initialized = true;
                if (id == PolicyStart)
                {
                    skip = PolicyLength;
                    continue;
                }
            }
            if (available < Frames.HeaderLength) return null;
            int length = reader.ReadInt32();
            if (length < 0 || length > maxLength) throw new IOException("Impossible frame length: " + length);
            if (available - Frames.HeaderLength < length) return null;
            int body = start + Frames.HeaderLength;
            start = body + length;
            if (Decode(id, body, length) is { } msg) return msg;
        }
    }

    Msg? Decode(short id, int body, int length)
    {
        Msg? msg = null;
        try
        {
            msg = factory.create(id);
            reader.Reset(buffer, body, length);
            msg.read(reader);
            return msg;
        }
        catch (Exception e)
        {
            Damaged++;
            OrbLog.LogWarning(LogType.Connection, $"Failed to read msg_id = {id} {msg?.GetType().Name ?? "null"}");
            OrbLog.Log(LogType.Connection, "Msg exception = " + e);
            Lost?.Invoke(id);
            return null;
        }
    }

    /// <summary>The next message of a stream, or none at its end.</summary>
    public async ValueTask<Msg?> ReadAsync(Stream stream, CancellationToken cancel = default)
    {
        while (true)
        {
            if (Read() is { } msg) return msg;
            int count = await stream.ReadAsync(Free, cancel);
            if (count == 0) return null;
            Received(count);
        }
    }
}
