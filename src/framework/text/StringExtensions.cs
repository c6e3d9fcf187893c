namespace Orb.Common.Util.support;

public static class StringExtensions
{
    public static string ReplaceFirst(this string text, string oldString, string newString)
    {
        var at = text.IndexOf(oldString, StringComparison.Ordinal);
        return at < 0 ? text : text[..at] + newString + text[(at + oldString.Length)..];
    }

    /// <summary>The first run of digits; 0 when there is none or it is too long.</summary>
    public static int ExtractNumber(this string text)
    {
        var begin = text.AsSpan().IndexOfAnyInRange('0', '9');
        if (begin < 0) return 0;
        var rest = text.AsSpan(begin);
        var end = rest.IndexOfAnyExceptInRange('0', '9');
        return int.TryParse(end < 0 ? rest : rest[..end], out var number) ? number : 0;
    }
}
