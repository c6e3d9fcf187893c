namespace com.orbalt.nio;

/// <summary>
/// A message of the game server. A class of its own lists the fields in <see cref="Fields"/>;
/// a plain <c>Msg</c> is nothing but its id.
/// </summary>
public partial class Msg(short id, sbyte version = 0)
{
    /// <summary>Messages above this id exist only inside others and have no frame.</summary>
    const short LastFramedId = 9999;

    public short MessageId = id;

    /// <summary>The newest version whose fields are sent, or the one that arrived.</summary>
    public sbyte Version = version;

    /// <summary>The id in the frame.</summary>
    public virtual short TypeId => MessageId;

    /// <summary>Names of the fields that the log text shows first, parted by blanks, where its order isn't the wire's.</summary>
    protected internal virtual string? LogOrder => null;

    /// <summary>Visits the fields in wire order, each version's after those of the versions before.</summary>
    public virtual void Fields(Codec c) { }

    /// <summary>Reads the version and the fields; the frame's id and length are already read.</summary>
    public void read(NetBinaryReader reader)
    {
        Version = reader.ReadSByte();
        reader.Visit(this);
    }

    /// <summary>Writes the whole frame.</summary>
    public void write(NetBinaryWriter writer)
    {
        if (MessageId > LastFramedId)
        {
            writer.Visit(this);
            return;
        }
        writer.Write(TypeId);
        int length = writer.Length;
        writer.Write(0);
        writer.Write(Version);
        writer.Visit(this);
        writer.Patch(length, writer.Length - length - 4);
    }

    /// <summary>The fields alone.</summary>
    public override string ToString()
    {
        var log = new LogWriter();
        Log(log);
        return log.ToString();
    }

    public virtual string ToLogText() => $"[id={MessageId}.{Version}{this}]";

    protected virtual void Log(LogWriter log) => log.Fields(this);
}
