namespace com.orbalt.nio;

/// <summary>
/// Whole messages as bytes. A frame is an int16 type id, the int32 number of bytes that follow,
/// an int8 version and the fields.
/// </summary>
public static class Frames
{
    public static byte[] Write(Msg msg)
    {
        var writer = new NetBinaryWriter();
        msg.write(writer);
        return writer.ToArray();
    }

    /// <summary>Reads one whole frame; see <see cref="NetBinaryReader.IsBadData"/> for what it may throw.</summary>
    public static Msg Read(byte[] frame, IMsgFactory factory)
    {
        Msg? msg = null;
        new NetBinaryReader(frame).Frame(ref msg, factory, "");
        return msg!;
    }
}
