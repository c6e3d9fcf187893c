namespace com.orbalt.nio;

/// <summary>
/// Whole messages as bytes. A frame is an int16 type id, the int32 number of bytes that follow,
/// an int8 version and the fields.
/// </summary>
public static class Frames
{
    /// <summary>The id and the length.</summary>
    public const int HeaderLength = 6;

    /// <summary>More than any message needs. What is larger comes in pieces.</summary>
    public const int MaxLength = 16 * 1024 * 1024;

    public static byte[] Write(Msg msg)
    {
        var writer = new NetBinaryWriter();
        msg.write(writer);
        return writer.ToArray();
    }

    /// <summary>Reads one whole frame; fails with some exception if it can't be read.</summary>
    public static Msg Read(byte[] frame, IMsgFactory factory)
    {
        Msg? msg = null;
        new NetBinaryReader(frame).Frame(ref msg, factory, "");
        return msg!;
    }
}
