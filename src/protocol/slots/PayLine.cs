using Orb.Framework.Core.Logger;

namespace Orb.Bingo.Casino.Slots;

/// <summary>The shapes of the pay lines. Both sides know them; a message names a line only by its number.</summary>
public static class PayLine
{
    enum LogType { Slots = 0 }

    static readonly Dictionary<string, int[]> patterns = new(
    [
        .. Lines("line53", """
            11111 00000 22222 01210 21012 10001 12221 00122 22100 10101 12121 01112 21110 11012 11210 01010 21212 00200 22022 10201 12021 02020 20202 02220 20002
            02120 20102 11211 11011 02011 20211 00012 22210 01222 21000 10012 12210 00100 22122 10121 12101 01110 21112 01012 21210 00210 22012 10210 12012 02210
            """),
        .. Lines("line33", "111 000 222 210 012 220 002 001 221 011 211 110 112 100 122 200 022 021 102 120 201 121 101 202 020 212 010"),
        .. Lines("line43", "1111 0000 2222 0121 2101 1000 1222 0012 2210 1210 1012 0111 2111 0101 2121 1101 1121 0020 2202 0222 2000 1202 1020 0202 2020"),
        .. Lines("line54", """
            11111 22222 00000 33333 12321 21023 00123 33210 10001 23332 01233 32100 10121 23213 01012 32323 12101 21232 01110 32223 11233 22100 11011 22322 12223
            21110 00100 33233 01223 32110 00012 33321 10012 23321 01123 32210 10123 23210 01232 32101 01210 32123 21112 12221 32112 01221 02332 21001 21123 12210
            """),
    ]);

    static IEnumerable<KeyValuePair<string, int[]>> Lines(string layout, string rows) =>
        rows.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select((line, i) => KeyValuePair.Create($"{layout}{i + 1:00}", line.Select(c => c - '0').ToArray()));

    public static string Key(int reels, int rows, int line) => $"line{reels}{rows}{line:00}";

    /// <summary>For each reel the row that the line passes, 0 being the top one.</summary>
    public static int[]? GetPatternForLine(string key)
    {
        if (patterns.TryGetValue(key, out var pattern)) return pattern;
        OrbLog.LogError(LogType.Slots, "Cant find line pattern for line name " + key);
        return null;
    }
}
