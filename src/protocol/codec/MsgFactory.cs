namespace com.orbalt.nio;

/// <summary>Makes the empty message for an id, which then reads itself.</summary>
public interface IMsgFactory
{
    Msg create(short id);
}

/// <summary>What every game knows: the single values, and a plain message for any other id.</summary>
public abstract class MsgFactory : IMsgFactory
{
    public virtual Msg create(short id) => id switch
    {
        Msg.MID_BYTE => new Msg.ByteM(),
        Msg.MID_SHORT => new Msg.ShortM(),
        Msg.MID_INTERER => new Msg.Int(),
        Msg.MID_LONG => new Msg.LongM(),
        Msg.MID_FLOAT => new Msg.FloatM(),
        Msg.MID_DOUBLE => new Msg.DoubleM(),
        Msg.MID_STRING => new Msg.Str(),
        Msg.MID_BOOLEAN => new Msg.Bool(),
        Msg.MID_PING => Msg.PING,
        Msg.MID_PONG => Msg.PONG,
        _ => new Msg(id),
    };
}
