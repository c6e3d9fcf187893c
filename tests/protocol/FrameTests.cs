/*
 * Checks how frames are laid out, cut out of a byte stream and refused. Pieces of a stream are
 * copied into FrameReader.Free, announced with Received and drained with Read until it returns
 * null. The last test goes around FrameReader and gives damaged frames straight to the message
 * classes, watching exceptions and memory.
 */
namespace Orb.ProtocolTests;

public class FrameTests
{
    static readonly MsgFactory factory = new BingoPlayerMsgFactory();

    /// <summary>
    /// 0196 is id 406, 00000004 the length, which counts the version byte and three fields, 00 the
    /// version, then 75, 12 and 1 as 4B, 0C and 01.
    /// </summary>
    [Fact]
    public void A_message_travels_as_id_length_version_and_fields() =>
        Assert.Equal("019600000004004B0C01", Convert.ToHexString(Frames.Write(new SBall { ball = 75, total = 12, cardSet = 1 })));

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(100000)]
    public void Frames_are_found_however_the_bytes_arrive(int pieceLength)
    {
        // The 256 bytes that open the stream begin with 3C 3F, as does the later frame with id
        // 0x3C3F, which must still arrive as a message.
        byte[] policy = [0x3C, 0x3F, .. new byte[254]], ball = Wire.Frame(406, 0, (byte)1, (byte)2, (byte)3);
        byte[] sent =
        [
            .. policy, .. ball, .. Wire.Frame(182, 0, 70000), .. Wire.Frame(0x3C3F, 0, new byte[300]), .. Wire.Bytes((short)406, 0), .. ball
        ];
        var reader = new FrameReader(factory);
        var received = new List<int>();
        // The stream has 600 bytes, so a piece length of 100000 delivers it whole and one piece
        // completes several frames. The frame with the refused count 70000 and the one of length 0
        // yield no message, yet the frames behind them are found.
        foreach (byte[] piece in sent.Chunk(pieceLength))
        {
            piece.CopyTo(reader.Free);
            reader.Received(piece.Length);
            while (reader.Read() is { } msg) received.Add(msg.MessageId);
        }
        Assert.Equal([406, 0x3C3F, 406], received);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void An_impossible_length_ends_the_connection(int length)
    {
        var reader = new FrameReader(factory);
        byte[] header = Wire.Bytes((short)406, length);
        header.CopyTo(reader.Free);
        reader.Received(header.Length);
        // Just the six header bytes have come, so the length must be judged before any body
        // arrives.
        Assert.Throws<IOException>(() => reader.Read());
    }

    /// <summary>Whatever a peer sends, reading it fails in an ordinary way and takes memory in proportion to its size.</summary>
    [Fact]
    public void Damaged_frames_do_no_harm()
    {
        // The fixed seed makes a failure repeatable.
        var random = new Random(1);
        byte[][] frames = [.. Filler.Classes.Select(t => Frames.Write(Filler.Message(t)))];
        var reader = new NetBinaryReader();
        for (int i = 0; i < 200_000; i++)
        {
            // Works on a copy, or damage would pile up from round to round.
            byte[] frame = [.. frames[i % frames.Length]];
            // Overwrites one to three bytes behind the header; id and length stay intact, but the
            // version may be hit.
            for (int n = random.Next(1, 4); n > 0; n--) frame[random.Next(Frames.HeaderLength, frame.Length)] = (byte)random.Next(256);
            if (i % 5 == 0) random.NextBytes(frame.AsSpan(Frames.HeaderLength));

            short id = (short)(frame[0] << 8 | frame[1]);
            long before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                reader.Reset(frame, Frames.HeaderLength, frame.Length - Frames.HeaderLength);
                factory.create(id).read(reader);
            }
            catch (Exception e) when (e is IOException or InvalidDataException or IllegalCollectionSizeException) { }
            long used = GC.GetAllocatedBytesForCurrentThread() - before;
            // The fixed part leaves room for the exception itself; a frame of 50 bytes may use
            // less than 25,000.
            Assert.True(used < 20_000 + 100 * frame.Length, $"{used} bytes for {frame.Length} bytes of {id}");
        }
    }
}
