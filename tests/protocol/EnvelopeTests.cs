namespace Orb.ProtocolTests;

public class EnvelopeTests
{
    static readonly MsgFactory factory = new BasicPlayerMsgFactory();

    [Fact]
    public void A_batch_loses_only_the_message_that_cannot_be_read()
    {
        byte[] unknown = Wire.Frame(4444, 0, 1L, (byte)2), bad = Wire.Frame(182, 0, 65537), good = Wire.Frame(106, 0, "a", "b");
        var batch = (SBatchMsg)Frames.Read(Wire.Frame(287, 0, (short)4, good, unknown, bad, good, (short)2, "k", "1", "k", "2"), factory);

        Assert.Equal(["[id=106.0,key=a,value=b]", "[id=4444.0]", "[id=106.0,key=a,value=b]"], batch.msgs.Select(m => m.ToLogText()));
        Assert.Equal("2", Assert.Single(batch.parameters).Value);
        Assert.Equal("[id=287.0,msgs3,params1]", batch.ToLogText());
    }

    [Theory]
    [InlineData(-8)]
    [InlineData(1000)]
    public void A_batch_with_an_impossible_length_inside_fails(int length) =>
        Assert.Throws<EndOfStreamException>(()
            => Frames.Read(Wire.Frame(287, 0, (short)2, (short)106, length, (byte)0, 0, 0, (short)0), factory));

    [Fact]
    public void Batches_within_batches_end_somewhere()
    {
        byte[] frame = Wire.Frame(106, 0, "a", "b");
        for (int i = 0; i < 2000; i++) frame = Wire.Frame(287, 0, (short)1, frame, (short)0);
        var msg = Frames.Read(frame, factory);
        int depth = 0;
        for (; msg is SBatchMsg batch; depth++) msg = batch.msgs.FirstOrDefault();
        Assert.InRange(depth, 5, 50);
    }

    [Fact]
    public void A_large_message_comes_in_compressed_pieces()
    {
        var text = string.Concat(Enumerable.Range(0, 5000));
        var pieces = CompressedTransfer.Split(new SParam { key = "k", value = text }, 1, 1000).ToList();
        var transfer = new CompressedTransfer(factory);
        Assert.Null(transfer.Add(pieces[0])); // begins again with the next first piece
        Assert.All(pieces.SkipLast(1), p => Assert.Null(transfer.Add(p)));
        Assert.Equal(text, Assert.IsType<SParam>(transfer.Add(pieces[^1])).value);
    }

    [Theory]
    [InlineData(0, -1, 100)]
    [InlineData(0, int.MaxValue, 100)]
    [InlineData(0, 5, 100)]
    [InlineData(7, 100, 100)]
    [InlineData(0, 10, int.MaxValue)]
    [InlineData(0, 10, 100)]
    public void A_transfer_of_nonsense_is_dropped(int pos, int total, int uncompressed)
    {
        var transfer = new CompressedTransfer(factory);
        Assert.Null(transfer.Add(new SCompressedMsg
        { data = new byte[10], pos = pos, totalLength = total, totalUncompressedLength = uncompressed }));

        var next = Assert.Single(CompressedTransfer.Split(new SParam { key = "k" }, 2));
        Assert.IsType<SParam>(transfer.Add(next));
    }
}
