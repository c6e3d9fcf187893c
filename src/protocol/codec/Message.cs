using System.Globalization;

namespace com.orbalt.client.nio;

/// <summary>A list of values that name their own types, for messages without a class.</summary>
public sealed class Message() : Msg(MID_OLD_MESSAGE)
{
    public List<object?> data = [];

    public Message(short id, params object?[] items) : this()
    {
        MessageId = id;
        data.AddRange(items);
    }

    public override short TypeId => MID_OLD_MESSAGE;
    public int length => data.Count;

    public void addData(object? item) => data.Add(item);
    public object? getDataAt(int i) => data[i];
    public string? getStringAt(int i) => data[i] is { } item ? Convert.ToString(item, CultureInfo.InvariantCulture) : null;
    public bool getBooleanAt(int i) => data[i] is bool b ? b : bool.Parse(getStringAt(i)!);
    public int getIntAt(int i) => int.Parse(getStringAt(i)!, CultureInfo.InvariantCulture);
    public Message _clone() => new() { MessageId = MessageId, Version = Version, data = data };

    public override void Fields(Codec c)
    {
        short count = (short)data.Count;
        c.F(ref MessageId);
        c.F(ref count);
        if (c.Reading) data = [];
        for (int i = 0; i < count; i++)
        {
            object? item = c.Reading ? null : data[i];
            sbyte tag = Tag(item);
            c.F(ref tag);
            bool known = Value(c, tag, ref item);
            if (c.Reading && known) data.Add(item);
        }
    }

    static sbyte Tag(object? item) => item switch
    {
        sbyte => 1,
        short => 2,
        int => 3,
        long => 4,
        float => 5,
        double => 6,
        bool => 8,
        _ => 7,
    };

    static bool Value(Codec c, int tag, ref object? item)
    {
        switch (tag)
        {
            case 1: sbyte i8 = item as sbyte? ?? 0; c.F(ref i8); item = i8; return true;
            case 2: short i16 = item as short? ?? 0; c.F(ref i16); item = i16; return true;
            case 3: int i32 = item as int? ?? 0; c.F(ref i32); item = i32; return true;
            case 4: long i64 = item as long? ?? 0; c.F(ref i64); item = i64; return true;
            case 5: float f32 = item as float? ?? 0; c.F(ref f32); item = f32; return true;
            case 6: double f64 = item as double? ?? 0; c.F(ref f64); item = f64; return true;
            case 7: string? s = item is string or System.Text.StringBuilder ? item.ToString() : null; c.F(ref s); item = s; return true;
            case 8: bool b = item as bool? ?? false; c.F(ref b); item = b; return true;
            default: return false;
        }
    }

    public override string ToLogText() => ToString();

    protected override void Log(LogWriter log)
    {
        log.Raw(MessageId.ToString(CultureInfo.InvariantCulture));
        foreach (object? item in data)
        {
            char kind = item switch
            {
                null or string or System.Text.StringBuilder => 's',
                int or short or sbyte => 'i',
                long => 'l',
                bool => 'b',
                double or float => 'd',
                _ => 'u',
            };
            log.Raw($" {kind}{Convert.ToString(item, CultureInfo.InvariantCulture)}");
        }
    }
}
