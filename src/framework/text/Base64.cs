namespace Orb.Common.Util;

/// <summary>
/// Bytes as symbols and back, with the standard alphabet, one for addresses, and one whose symbols are all allowed in a chat name.
/// Only the length of a text is checked.
/// </summary>
public static class Base64
{
    const string Common = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    const byte filler = (byte)'=', ircFiller = (byte)'_';
    static readonly string intToBase64 = Common + "+/", intToAltBase64 = Common + "-_", intToIrcBase64 = Common + "[]";
    static readonly byte[] base64ToInt = Reverse(intToBase64), altBase64ToInt = Reverse(intToAltBase64),
        ircBase64ToInt = Reverse(intToIrcBase64);

    public static byte[] byteArrayToBase64(byte[] a) => Encode(a, intToBase64, filler);
    public static byte[] byteArrayToAltBase64(byte[] a) => Encode(a, intToAltBase64, filler);
    public static byte[] byteArrayToBase64(byte[] a, bool alternate) => alternate ? byteArrayToAltBase64(a) : byteArrayToBase64(a);
    public static byte[] byteArrayToIrcBase64(byte[] a) => Encode(a, intToIrcBase64, ircFiller);

    public static byte[] base64ToByteArray(string s) => Decode(s, base64ToInt, filler);
    public static byte[] altBase64ToByteArray(string s) => Decode(s, altBase64ToInt, filler);
    public static byte[] base64ToByteArray(string s, bool alternate) => alternate ? altBase64ToByteArray(s) : base64ToByteArray(s);
    public static byte[] ircBase64ToByteArray(string s) => Decode(s, ircBase64ToInt, ircFiller);

    /// <summary>255 for a character that is no symbol; fails for one beyond the table.</summary>
    public static int base64toInt(char c, byte[] alphaToInt) => alphaToInt[c];

    static byte[] Encode(byte[] a, string symbols, byte fill)
    {
        var result = new byte[(a.Length + 2) / 3 * 4];
        for (int from = 0, to = 0; from < a.Length; from += 3, to += 4)
        {
            var left = a.Length - from;
            int b0 = a[from], b1 = left > 1 ? a[from + 1] : 0, b2 = left > 2 ? a[from + 2] : 0;
            result[to] = (byte)symbols[b0 >> 2];
            result[to + 1] = (byte)symbols[(b0 & 3) << 4 | b1 >> 4];
            result[to + 2] = left > 1 ? (byte)symbols[(b1 & 15) << 2 | b2 >> 6] : fill;
            result[to + 3] = left > 2 ? (byte)symbols[b2 & 63] : fill;
        }
        return result;
    }

    static byte[] Decode(string s, byte[] values, byte fill)
    {
        if (s.Length % 4 != 0) throw new ArgumentException("String length must be a multiple of four. " + s);
        var missing = s.Length == 0 ? 0 : (s[^1] == fill ? 1 : 0) + (s[^2] == fill ? 1 : 0);
        var result = new byte[s.Length / 4 * 3 - missing];
        for (int from = 0, to = 0; from < s.Length; from += 4)
        {
            // Only a group that ends with the filler is a short one.
            var bytes = from + 4 == s.Length && s[^1] == fill ? 3 - missing : 3;
            int c0 = base64toInt(s[from], values), c1 = base64toInt(s[from + 1], values);
            result[to++] = (byte)(c0 << 2 | c1 >> 4);
            if (bytes == 1) break;
            var c2 = base64toInt(s[from + 2], values);
            result[to++] = (byte)(c1 << 4 | c2 >> 2);
            if (bytes == 2) break;
            result[to++] = (byte)(c2 << 6 | base64toInt(s[from + 3], values));
        }
        return result;
    }

    static byte[] Reverse(string symbols)
    {
        var values = new byte[symbols.Max() + 1];
        Array.Fill(values, (byte)255);
        for (var i = 0; i < symbols.Length; i++) values[symbols[i]] = (byte)i;
        return values;
    }
}
