namespace com.orbalt.common.nio.cmd;

public abstract class ResultMsg(short id, sbyte version = 0) : Msg(id, version)
{
    public sbyte statusCode;

    public override void Fields(Codec c) => c.F(ref statusCode);
}

public class SBatchMsg() : Msg(287)
{
    public override void Fields(Codec c)
    {
        // by hand: count of `msgs` : int16
        // by hand: `msgs` : n inner frames
        // by hand: count of `parameters` : int16
        // by hand: `parameters` : m pairs of (string, string)
    }
}

public class SCompressedMsg() : Msg(184)
{
    public int msgId, pos, totalLength, totalUncompressedLength;
    public byte[]? data;

    public override void Fields(Codec c)
    {
        c.F(ref msgId); c.F(ref data); c.F(ref pos); c.F(ref totalLength); c.F(ref totalUncompressedLength);
    }
}

public class CCompressedMsg() : Msg(728)
{
    public int msgId, pos, totalLength, totalUncompressedLength;
    public byte[]? data;

    public override void Fields(Codec c)
    {
        c.F(ref msgId); c.F(ref data); c.F(ref pos); c.F(ref totalLength); c.F(ref totalUncompressedLength);
    }
}
