using System.Globalization;
using System.Text;

namespace com.orbalt.nio;

/// <summary>Turns the fields of a message into its log text, all versions' fields included.</summary>
public sealed class LogWriter() : Codec(false, true)
{
    enum Place { Field, FirstField, Item }

    /// <summary>A message or record whose fields the log shows in another order than the wire.</summary>
    sealed record Scope(Place Outer, string? Order, List<(string Name, int Start)> Fields);

    readonly StringBuilder text = new();
    readonly Stack<Scope> scopes = new();
    Place place = Place.Field;

    public override string ToString() => text.ToString();

    /// <summary>Text that stands outside the ordinary form.</summary>
    public LogWriter Raw(string s)
    {
        text.Append(s);
        return this;
    }

    void Name(string name)
    {
        if (place == Place.Item) return;
        if (scopes.TryPeek(out var scope) && scope.Order != null) scope.Fields.Add((name, text.Length));
        if (place == Place.Field) text.Append(',');
        text.Append(name.AsSpan().TrimStart('@')).Append('=');
        place = Place.Field;
    }

    void Value(string name, string value)
    {
        Name(name);
        text.Append(value);
    }

    public override void F(ref sbyte v, string name) => Value(name, v.ToString(CultureInfo.InvariantCulture));
    public override void F(ref short v, string name) => Value(name, v.ToString(CultureInfo.InvariantCulture));
    public override void F(ref int v, string name) => Value(name, v.ToString(CultureInfo.InvariantCulture));
    public override void F(ref long v, string name) => Value(name, v.ToString(CultureInfo.InvariantCulture));
    public override void F(ref float v, string name) => Value(name, v.ToString(CultureInfo.InvariantCulture));
    public override void F(ref double v, string name) => Value(name, v.ToString(CultureInfo.InvariantCulture));
    public override void F(ref bool v, string name) => Value(name, v ? "True" : "False");
    public override void F(ref string? v, string name) => Value(name, v ?? (Group > 0 ? "null" : ""));
    public override void Ascii(ref string? v, string name) => F(ref v, name);
    public override void Secret(ref string? v, bool showNull, string name) => Value(name, showNull && v == null ? "null" : "***");
    public override void Enum<T>(ref T v, bool strict, string name) => Value(name, EnumNames<T>.Name(v));

    public override bool Present(bool present, string name)
    {
        if (!present) Value(name, "null");
        else Name(name);
        return present;
    }

    protected override int Open(string name, int count, int itemSize, bool limited, bool int16, bool full)
    {
        if (count < 0 || !full)
        {
            Value(name, count < 0 ? "null" : count.ToString(CultureInfo.InvariantCulture));
            return -1;
        }
        Value(name, "{");
        Enter(Place.Item, null);
        return count;
    }

    protected override void OpenRecord(string? logOrder)
    {
        text.Append('[');
        Enter(Place.FirstField, logOrder);
    }

    void Enter(Place inner, string? order)
    {
        scopes.Push(new Scope(place, order, []));
        place = inner;
    }

    protected override void Mark(char mark)
    {
        if (mark is '}' or ']') Leave();
        text.Append(mark);
    }

    void Leave()
    {
        var scope = scopes.Pop();
        place = scope.Outer;
        if (scope.Order != null) Sort(scope.Order.Split(' '), scope.Fields);
    }

    void Sort(string[] order, List<(string Name, int Start)> fields)
    {
        if (fields.Count == 0) return;
        int start = fields[0].Start;
        bool comma = text[start] == ',';
        var parts = fields.Select((f, i) => (f.Name, Text: text.ToString(f.Start, (i + 1 < fields.Count ? fields[i + 1].Start : text.Length) - f.Start).TrimStart(',')));
        string sorted = string.Join(',', parts.OrderBy(p => (uint)Array.IndexOf(order, p.Name)).Select(p => p.Text));
        text.Length = start;
        text.Append(comma ? "," : "").Append(sorted);
    }

    protected override void Bytes(Span<byte> bytes) { }

    public override void Frame(ref Msg? v, IMsgFactory factory, string name) => Value(name, v?.ToLogText() ?? "null");

    /// <summary>The fields of a whole message, in its log order.</summary>
    internal LogWriter Fields(Msg msg)
    {
        Enter(Place.Field, msg.LogOrder);
        Visit(msg);
        Leave();
        return this;
    }
}
