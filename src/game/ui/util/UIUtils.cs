using System.Text.RegularExpressions;

namespace Orb.Common.Client.gui;

/// <summary>Small helpers for what the interface shows.</summary>
public static partial class UIUtils
{
    /// <summary>Fills the template's first "%" with the first snippet, the next with the second. A snippet without a place goes to the end.</summary>
    public static string insert(string template, params ReadOnlySpan<string?> snippets)
    {
        var from = 0;
        foreach (var snippet in snippets)
        {
            var place = template.IndexOf('%', from);
            template = place < 0 ? $"{template} {snippet}" : $"{template.AsSpan(0, place)}{snippet}{template.AsSpan(place + 1)}";
            from = place < 0 ? template.Length : place + (snippet?.Length ?? 0);
        }
        return template;
    }

    /// <summary>Replaces each key by the value that follows it.</summary>
    public static string format(string template, params ReadOnlySpan<string> keyValue)
    {
        for (var i = 0; i + 1 < keyValue.Length; i += 2) template = template.Replace(keyValue[i], keyValue[i + 1], StringComparison.Ordinal);
        return template;
    }

    /// <summary>Turns the markup of server texts into that of labels.</summary>
    public static string StripOrReplaceSomeTags(string source)
    {
        var text = source.Replace("<br>", "\n").Replace("<br/>", "\n").Replace("<br />", "\n");
        if (!source.StartsWith("<html>", StringComparison.Ordinal)) return text;
        text = text.Replace("<font color", "<color").Replace("</font>", "</color>");
        foreach (var tag in new[] { "<html>", "</html>", "<p>", "<p align=center>", "</p>", "<center>", "</center>", "<u>", "</u>" }) text = text.Replace(tag, "");
        return text;
    }

    /// <summary>Closing tags, and those for fonts, paragraphs and pages.</summary>
    [GeneratedRegex(@"<(?=\s*(font|p\s|/|(html|center|p)\s*>))[^<>]*>", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Unwanted();

    /// <summary>Drops the tags that labels don't know; other opening tags stay.</summary>
    public static string StripTagsFromBlackList(string source) => Unwanted().Replace(source, "").Replace("<br>", "\n").Replace("<br/>", "\n");
}
