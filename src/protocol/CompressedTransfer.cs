using System.IO.Compression;
using Orb.Framework.Core.Logger;
using Orb.Framework.PlatformNetClient;

namespace com.orbalt.common.nio;

/// <summary>Puts a message together again that came as a gzip stream in pieces.</summary>
public sealed class CompressedTransfer(IMsgFactory factory)
{
    const int MaxLength = Frames.MaxLength, MaxUncompressedLength = 4 * Frames.MaxLength;

    /// <summary>No deflate stream unpacks to more than this times its size.</summary>
    const int MaxRatio = 1032;

    MemoryStream? pieces;

    /// <summary>Takes the next piece and gives the message once it is whole. A transfer that can't be read is dropped with a warning.</summary>
    public Msg? Add(CompressedChunk chunk)
    {
        try
        {
            if (chunk.pos == 0 || pieces == null) pieces = new MemoryStream();
            byte[] data = chunk.data ?? [];
            if (chunk.totalLength is < 0 or > MaxLength || chunk.pos != pieces.Length || data.Length > chunk.totalLength - chunk.pos)
                throw new InvalidDataException($"Piece of {data.Length} bytes at {chunk.pos} of {chunk.totalLength} doesn't fit");
            pieces.Write(data);
            if (pieces.Length < chunk.totalLength) return null;

            var whole = Inflate(pieces, chunk.totalUncompressedLength);
            pieces = null;
            return Frames.Read(whole, factory);
        }
        catch (Exception e)
        {
            pieces = null;
            OrbLog.LogWarning(LogType.Connection, e.Message);
            return null;
        }
    }

    static byte[] Inflate(MemoryStream packed, int length)
    {
        if (length is < 0 or > MaxUncompressedLength || length > MaxRatio * packed.Length)
            throw new InvalidDataException($"{packed.Length} bytes don't unpack to {length}");
        packed.Position = 0;
        byte[] whole = new byte[length];
        using var gzip = new GZipStream(packed, CompressionMode.Decompress);
        gzip.ReadExactly(whole);
        return whole;
    }

    /// <summary>The pieces in which a message travels.</summary>
    public static IEnumerable<SCompressedMsg> Split(Msg msg, int transferId, int pieceLength = 32 * 1024)
    {
        byte[] frame = Frames.Write(msg);
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal, true)) gzip.Write(frame);
        int pos = 0;
        foreach (byte[] data in packed.ToArray().Chunk(pieceLength))
        {
            yield return new SCompressedMsg { msgId = transferId, data = data, pos = pos, totalLength = (int)packed.Length, totalUncompressedLength = frame.Length };
            pos += data.Length;
        }
    }
}
