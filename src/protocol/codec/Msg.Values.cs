namespace com.orbalt.nio;

// Messages that carry one value under the id of the message they stand for.
public partial class Msg
{
    public const short MID_BYTE = 1, MID_SHORT = 2, MID_INTERER = 3, MID_LONG = 4, MID_FLOAT = 5, MID_DOUBLE = 6, MID_STRING = 7, MID_BOOLEAN = 8;
    public const short MID_OLD_MESSAGE = 9;

    /// <summary>Notices that the client makes for itself.</summary>
    public const short MID_DISCONNECTED = 100, MID_CONNECTED = 101, MID_PING = 102, MID_PONG = 103;

    public static readonly Msg PING = new(MID_PING), PONG = new(MID_PONG);

    public abstract class Wrapper(short typeId) : Msg(typeId)
    {
        readonly short kind = typeId;

        public sealed override short TypeId => kind;

        public sealed override void Fields(Codec c)
        {
            if (!c.Logging) c.F(ref MessageId);
            Content(c);
        }

        protected abstract void Content(Codec c);
    }

    public sealed class ByteM() : Wrapper(MID_BYTE)
    {
        public sbyte Value;
        public ByteM(short id, sbyte value) : this() => (MessageId, Value) = (id, value);
        protected override void Content(Codec c) => c.F(ref Value, "value");
    }

    public sealed class ShortM() : Wrapper(MID_SHORT)
    {
        public short Value;
        public ShortM(short id, short value) : this() => (MessageId, Value) = (id, value);
        protected override void Content(Codec c) => c.F(ref Value, "value");
    }

    public sealed class Int() : Wrapper(MID_INTERER)
    {
        public int Value;
        public Int(short id, int value) : this() => (MessageId, Value) = (id, value);
        protected override void Content(Codec c) => c.F(ref Value, "value");
    }

    public sealed class LongM() : Wrapper(MID_LONG)
    {
        public long Value;
        public LongM(short id, long value) : this() => (MessageId, Value) = (id, value);
        protected override void Content(Codec c) => c.F(ref Value, "value");
    }

    public sealed class FloatM() : Wrapper(MID_FLOAT)
    {
        public float Value;
        public FloatM(short id, float value) : this() => (MessageId, Value) = (id, value);
        protected override void Content(Codec c) => c.F(ref Value, "value");
    }

    public sealed class DoubleM() : Wrapper(MID_DOUBLE)
    {
        public double Value;
        public DoubleM(short id, double value) : this() => (MessageId, Value) = (id, value);
        protected override void Content(Codec c) => c.F(ref Value, "value");
    }

    public sealed class Str() : Wrapper(MID_STRING)
    {
        /// <summary>The chat key and the sign-in token travel as plain strings.</summary>
        const short ChatKey = 147, AuthToken = 257;

        public string? Value;
        public Str(short id, string? value) : this() => (MessageId, Value) = (id, value);

        protected override void Content(Codec c)
        {
            if (MessageId is ChatKey or AuthToken) c.Secret(ref Value, name: "value");
            else c.F(ref Value, "value");
        }
    }

    public sealed class Bool() : Wrapper(MID_BOOLEAN)
    {
        public bool Value;
        public Bool(short id, bool value) : this() => (MessageId, Value) = (id, value);

        // Unlike a bool field, every byte but 0 is true here.
        protected override void Content(Codec c)
        {
            if (c.Logging) c.F(ref Value, "value");
            else Value = c.Present(Value, "value");
        }
    }
}
