namespace com.orbalt.common.nio.cmd;

/// <summary>Several messages and some parameters in one.</summary>
public class SBatchMsg() : Msg(Protocol.S_BATCH_MSG)
{
    static volatile IMsgFactory factory = new BasicPlayerMsgFactory();

    public List<Msg> msgs = [];
    public Dictionary<string, string?> parameters = [];

    /// <summary>Sets what every batch makes its messages with.</summary>
    public static void SetMsgFactory(IMsgFactory value) => factory = value;

    public override void Fields(Codec c)
    {
        short count = checked((short)msgs.Count);
        c.F(ref count);
        if (c is NetBinaryReader reader)
        {
            msgs = [];
            for (int i = 0; i < count; i++)
                if (reader.Slice(factory) is { } msg) msgs.Add(msg);
        }
        else if (c is NetBinaryWriter writer)
        {
            foreach (var msg in msgs) msg.write(writer);
        }
        Dictionary<string, string?>? pairs = parameters;
        c.Map(ref pairs, Item.StringKey, Item.String, int16: true);
        parameters = pairs ?? [];
    }

    protected override void Log(LogWriter log) => log.Raw($",msgs{msgs.Count},params{parameters.Count}");
}

/// <summary>A piece of a message that is too large for one frame; see <see cref="CompressedTransfer"/>.</summary>
public class SCompressedMsg() : CompressedChunk(Protocol.S_COMPRESSED_MSG);

public class CCompressedMsg() : CompressedChunk(Protocol.C_COMPRESSED_MSG);

public abstract class CompressedChunk(short id) : Msg(id)
{
    public int msgId, pos, totalLength, totalUncompressedLength;
    public byte[]? data;

    public override void Fields(Codec c)
    {
        c.F(ref msgId); c.F(ref data); c.F(ref pos); c.F(ref totalLength); c.F(ref totalUncompressedLength);
    }
}
