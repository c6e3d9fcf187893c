namespace Orb.Common.Util;

public static class CollectionsExtension
{
    /// <summary>
    /// The value, or its default when the key is absent. Written as a call: the support library has the same as an extension.
    /// </summary>
    public static TValue? Get<TKey, TValue>(IDictionary<TKey, TValue> dictionary, TKey? key)
        => support.CollectionsExtensions.Get(dictionary, key);
}

/// <summary>Whole numbers as stored text.</summary>
public static class ListUtils
{
    /// <summary>Pieces that are no numbers are left out.</summary>
    public static List<int> GetListFromString(string? text)
    {
        var list = new List<int>();
        foreach (var piece in (text ?? "").Split(','))
            if (int.TryParse(piece, out var number))
                list.Add(number);
        return list;
    }

    public static string GetStringFromList(IEnumerable<int> values) => string.Join(',', values);
}

public static class ValueUtils
{
    /// <summary>A ratio that is 0 when there is nothing to divide by.</summary>
    public static float EnsureNotNaN(float divider, float denominator) => denominator == 0 ? 0 : divider / denominator;

    public static IEnumerable<string> SplitIntoChunks(string text, int chunkSize)
    {
        for (var i = 0; i < text.Length; i += chunkSize) yield return text.Substring(i, Math.Min(chunkSize, text.Length - i));
    }
}

public static class DateUtils
{
    /// <summary>Seconds since 1970, with the clock reading as it stands.</summary>
    public static long TotalSeconds(DateTime date) => Framework.Core.Timers.Epoch.ConvertToTimestamp(date);
}

/// <summary>One line of the server's parameter list.</summary>
public class Param(string platform, string language, int gameId, int port, string key, string value)
{
    public string platform = platform, language = language;
    public int gameId = gameId, port = port;
    public string key = key, value = value;

    public Param() : this("", "", 0, 0, "", "") { }
}
