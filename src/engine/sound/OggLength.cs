using System.Buffers.Binary;

namespace Orb.Engine;

/// <summary>Channels, rate and length of an Ogg Vorbis file from its first and last page: quick enough for the main thread.</summary>
readonly record struct OggLength(int Channels, int Rate, double Seconds)
{
    const int LastPage = 65307;

    public static OggLength Read(Stream stream)
    {
        Span<byte> head = stackalloc byte[58];
        if (stream.ReadAtLeast(head, head.Length, false) < head.Length || !head.StartsWith("OggS"u8)
            || !head[28..].StartsWith("\u0001vorbis"u8))
            throw new InvalidDataException("Not an Ogg Vorbis file.");
        int channels = head[39], rate = BinaryPrimitives.ReadInt32LittleEndian(head[40..]);
        stream.Position = Math.Max(0, stream.Length - LastPage);
        var tail = new byte[stream.Length - stream.Position];
        stream.ReadExactly(tail);
        var page = tail.AsSpan().LastIndexOf("OggS"u8);
        if (channels == 0 || rate <= 0 || page < 0 || page + 14 > tail.Length) throw new InvalidDataException("A damaged Ogg Vorbis file.");
        var last = BinaryPrimitives.ReadInt64LittleEndian(tail.AsSpan(page + 6));
        return new(channels, rate, Math.Max(0, last) / (double)rate);
    }
}
