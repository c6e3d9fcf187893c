using System.Text;

namespace com.orbalt.nio;

/// <summary>Members of an enumeration by their exact names; digits, lists or blanks find nothing.</summary>
static class EnumNames<T> where T : struct, Enum
{
    static readonly T[] values = Enum.GetValues<T>();
    static readonly string[] names = [.. values.Select(v => v.ToString())];
    static readonly byte[][] bytes = [.. names.Select(Encoding.ASCII.GetBytes)];

    public static bool Find(ReadOnlySpan<byte> name, out T value)
    {
        for (int i = 0; i < bytes.Length; i++)
        {
            if (!name.SequenceEqual(bytes[i])) continue;
            value = values[i];
            return true;
        }
        value = default;
        return false;
    }

    public static string Name(T value)
    {
        int i = Array.IndexOf(values, value);
        return i < 0 ? value.ToString() : names[i];
    }
}
