using System.Text.RegularExpressions;

namespace Orb.Common.News;

public interface INewsHtmlParser
{
    /// <summary>Rewrites the little HTML of the articles as the tags that our texts know.</summary>
    string ParseHTMLToRichText(string html);

    /// <summary>Cuts a text at its first picture: "front", "fulltag" and "back".</summary>
    Regex ImageRegex { get; }

    /// <summary>What a picture's tag says, by the names of its attributes; null when it names no picture.</summary>
    IReadOnlyDictionary<string, string>? GetImageProperties(string tag);
}

public partial class NewsHtmlParser : INewsHtmlParser
{
    /// <summary>Milliseconds. Some patterns could look back and forth forever in a text that is made for it.</summary>
    const int Patience = 250;

    static readonly (string Name, string Replacement)[] simpleTagsToReplace =
        [("strong", "b"), ("h1", "size=150%"), ("center", "align=\"center")];
    static readonly string[] whitelistedTags = ["b", "color", "link", "size", "align", "u", "indent", "line-height"];
    static readonly string[] imageAttributes = ["src", "width", "height", "align", "hspace", "vspace"];

    [GeneratedRegex(@"(\n?(<br>)?\s*(?<content>(?<!</li>[\s\n]*(<br>)*)<li>.+?))", RegexOptions.Singleline, Patience)]
    private static partial Regex ListGroup();
    [GeneratedRegex(@"(<li>(?<content>.+?)</li>\s*\n?(<br>)?)", RegexOptions.Singleline, Patience)] private static partial Regex ListItem();
    [GeneratedRegex("""<a[^>]+href\s*=\s*["|'](?<url>[^"']+)["|'][^>]*?>(?<content>.+?)</a>""", RegexOptions.Singleline, Patience)]
    private static partial Regex Link();
    [GeneratedRegex("""(?<front>\</?font[^\>]+)color\s*=\s*"(?<hex>\#[\d\w]{6})"(?<back>\>)(?<content>.+?\</font>)""", RegexOptions.None,
        Patience)]
    private static partial Regex Font();
    [GeneratedRegex("""^(?<front>.*?)?(?<fulltag><img[^>]+(src=["|']([^"]+)["|'])[^>]*>)(?<back>.*$)?""", RegexOptions.Singleline,
        Patience)]
    private static partial Regex Image();
    [GeneratedRegex("<[^<>]*>", RegexOptions.NonBacktracking)] private static partial Regex AnyTag();

    static readonly Regex otherTags = new($"""\</?\s*(?!{string.Join('|', whitelistedTags)})[\s\w\="\d]*\>""", RegexOptions.None,
        TimeSpan.FromMilliseconds(Patience));

    public Regex ImageRegex => Image();

    public string ParseHTMLToRichText(string html)
    {
        var text = html.Replace("\\n", "\n");
        try
        {
            text = ListGroup().Replace(text, "<line-height=140%><br></line-height>${content}");
            text = ListItem().Replace(text, " • <indent=1em>${content}</indent><line-height=140%><br></line-height>");
            text = Link().Replace(text, "<link=\"${url}\">${content}</link>");
            foreach (var (name, replacement) in simpleTagsToReplace)
                text = text.Replace($"<{name}>", $"<{replacement}>").Replace($"</{name}>", $"</{replacement}>");
            text = Font().Replace(text, "${front}${back}<color=${hex}>${content}</color>");
            return otherTags.Replace(text, "");
        }
        catch (RegexMatchTimeoutException e)
        {
            OrbLog.LogWarning(LogType.News, "An article can't be read: {0}", e.Message);
            return AnyTag().Replace(text, "");
        }
    }

    public IReadOnlyDictionary<string, string>? GetImageProperties(string tag)
    {
        var found = new Dictionary<string, string>();
        foreach (var name in imageAttributes)
            if (Regex.Match(tag, name + "\\s*=\\s*\"(?<content>[^\"]+)\"", RegexOptions.None, TimeSpan.FromMilliseconds(Patience)) is
                { Success: true } match)
                found[name] = match.Groups["content"].Value;
        return found.ContainsKey("src") ? found : null;
    }
}
