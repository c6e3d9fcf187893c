namespace com.orbalt.common.nio.cmd;

/// <summary>An answer of the server that begins with the outcome of the request.</summary>
public abstract class ResultMsg(short id, sbyte version = 0) : Msg(id, version)
{
    public sbyte statusCode;

    public override void Fields(Codec c) => c.F(ref statusCode);
}
