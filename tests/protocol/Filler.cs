/*
 * Builds sample messages by reflection for the tests that write and read them. Message creates the
 * object and hands it to a new Filler; Fill walks its public fields and asks Value for each, and
 * Value calls Fill again for a nested object. The counter is shared along that path, so numbers
 * run on through nested objects and start afresh with the next message.
 */
using System.Collections;
using System.Reflection;

namespace Orb.ProtocolTests;

/// <summary>Makes messages whose every field holds a value of its own.</summary>
sealed class Filler
{
    /// <summary>
    /// A public constructor without arguments is required because Message creates the object from
    /// its type alone.
    /// </summary>
    public static readonly Type[] Classes =
    [
        .. typeof(Msg).Assembly.GetTypes()
            .Where(t => t.IsAssignableTo(typeof(Msg)) && !t.IsAbstract && t != typeof(Msg) && t.GetConstructor([]) != null)
    ];

    int count;

    public static Msg Message(Type type)
    {
        var msg = (Msg)Activator.CreateInstance(type)!;
        new Filler().Fill(msg);
        // A report is written from pos onwards, so a filled-in number would start it past its
        // beginning.
        if (msg is CBugReport report) report.pos = 0;
        return msg;
    }

    void Fill(object target)
    {
        foreach (var field in target.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (field.DeclaringType != typeof(Msg) && !field.IsInitOnly)
                field.SetValue(target, Value(field.FieldType));
    }

    object Value(Type type)
    {
        // Stays within 1 to 100, which fits an sbyte and is never zero: count 1 gives 2, 99 gives
        // 100, 100 gives 1.
        int n = ++count % 100 + 1;
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(bool)) return true;
        if (type == typeof(string)) return "s" + n;
        if (type == typeof(object)) return n;
        // Takes the second member, so an enum needs at least two.
        if (type.IsEnum) return Enum.GetValues(type).GetValue(1)!;
        if (type.IsPrimitive) return Convert.ChangeType(n, type);
        if (type == typeof(Card)) return new Card((Card.Suit)(n % 4), n % 13 + 2, n, n);
        if (type == typeof(Msg)) return new SKenoClubMiniMove { winnings = n, balls = [1] };
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 2);
            for (int i = 0; i < 2; i++) array.SetValue(Value(type.GetElementType()!), i);
            return array;
        }
        object value = Activator.CreateInstance(type)!;
        if (!type.IsGenericType)
        {
            Fill(value);
            return value;
        }
        var types = type.GetGenericArguments();
        var add = type.GetMethod("Add", types)!;
        for (int i = 0; i < 2 && (value is not IDictionary map || map.Count < 2); i++)
        {
            object[] items = [.. types.Select(Value)];
            // Value returns the same member each time, and a dictionary refuses a repeated key; i
            // + 1 picks the second member, then the third.
            if (types[0].IsEnum) items[0] = Enum.GetValues(types[0]).GetValue(i + 1)!;
            add.Invoke(value, items);
        }
        return value;
    }
}
