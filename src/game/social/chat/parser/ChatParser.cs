using System.Text.RegularExpressions;
using Orb.Common.Client;
using Orb.Common.Smiles;

namespace Orb.Common.Chat.Parser;

public enum TextType { Text = 0, HttpLink = 1, Email = 2, Smile = 3, ItemLink = 4, Icon = 5 }

/// <summary>A part of a line, with what it is.</summary>
public class ParsedText(TextType type, string rawText)
{
    public string RawText => rawText;
    public TextType Type => type;
}

/// <param name="index">Where it is in the text.</param>
public class ParsedSmile(AnimatedSmile animatedSmile, int index) : ParsedText(TextType.Smile, animatedSmile.Id.ToString())
{
    public AnimatedSmile AnimatedSmile => animatedSmile;
    public int Index => index;
}

/// <param name="icon">The name of its picture.</param>
public class ParsedIcon(TextType type, string iconType, string id, string icon) : ParsedText(type, id)
{
    public string IconType => iconType;
    public string Icon => icon;
    public string Id => RawText;
}

/// <summary>Cuts one kind of thing out of a text.</summary>
public interface IChatFilter
{
    List<ParsedText> Parse(string text);
}

public abstract class ChatFilterBase : IChatFilter
{
    public abstract Regex Regex { get; }
    public abstract List<ParsedText> Parse(string text);

    protected static void Add(List<ParsedText> parts, string text)
    {
        if (text != "") parts.Add(new(TextType.Text, text));
    }

    /// <summary>Texts before a match count even when they are empty.</summary>
    protected static List<ParsedText> Cut(string text, Regex pattern, TextType type)
    {
        var (parts, at) = (new List<ParsedText>(), 0);
        foreach (var match in pattern.EnumerateMatches(text))
        {
            parts.Add(new(TextType.Text, text[at..match.Index]));
            parts.Add(new(type, text.Substring(match.Index, match.Length)));
            at = match.Index + match.Length;
        }
        Add(parts, text[at..]);
        return parts;
    }
}

public partial class ChatFilterEmail : ChatFilterBase
{
    [GeneratedRegex(@"([a-zA-Z0-9_\.\-])+\@(([a-zA-Z0-9\-])+\.)+([a-zA-Z0-9]{2,4})")]
    private static partial Regex Address();

    public override Regex Regex => Address();
    public override List<ParsedText> Parse(string text)
        => text.Contains('@') ? Cut(text, Regex, TextType.Email) : Cut(text, Never(), TextType.Email);

    [GeneratedRegex("(?!)")]
    private static partial Regex Never();
}

public partial class ChatFilterHttpLink : ChatFilterBase
{
    [GeneratedRegex(@"(https?:\/\/|www\.)[\S]+")]
    private static partial Regex Link();

    [GeneratedRegex(@"www\\.[^\s]*")]
    private static partial Regex OtherLink();

    public override Regex Regex => Link();
    public static Regex Regex2 => OtherLink();

    public override List<ParsedText> Parse(string text)
    {
        var parts = new List<ParsedText>();
        foreach (var part in Cut(text, Regex, TextType.HttpLink))
            if (part.Type == TextType.Text) parts.AddRange(Cut(part.RawText, Regex2, TextType.HttpLink));
            else parts.Add(part);
        return parts;
    }
}

/// <summary>Still smiles become characters of the text; those that move become parts of their own.</summary>
public partial class ChatFilterSmile(ISmilesManagerBase _smilesManager) : ChatFilterBase
{
    [GeneratedRegex(@"<\d*>")]
    private static partial Regex Tag();

    public override Regex Regex => Tag();

    public override List<ParsedText> Parse(string text)
    {
        var parts = new List<ParsedText>();
        if (!text.Contains('<') || !_smilesManager.CanDisplaySmiles)
        {
            Add(parts, text);
            return parts;
        }
        var (working, at) = (text, 0);
        foreach (Match match in Regex.Matches(text))
        {
            if (!int.TryParse(match.ValueSpan[1..^1], out var id) || _smilesManager.GetSmile(match.Value) is not { } smile) continue;
            if (smile is not AnimatedSmile animated)
            {
                // What is done already has no tags left, and keeps its length.
                working = working[..at] + working[at..].Replace(match.Value, SmilesTextMeshProUtility.IconIdToChar(id).ToString());
                continue;
            }
            var next = working.IndexOf(match.Value, at, StringComparison.Ordinal);
            Add(parts, working[at..next]);
            parts.Add(new ParsedSmile(animated, next));
            at = next + match.Length;
        }
        Add(parts, working[at..]);
        return parts;
    }
}

/// <summary>Names of pictures after a number sign, and links to game items. For texts of the game alone.</summary>
public partial class ChatFilterIcon : ChatFilterBase
{
    [GeneratedRegex(@"#(?<icon>\w+)|(?i)\[link=(?<type>.+?):(?<id>.+?)\]")]
    private static partial Regex Mark();

    public override Regex Regex => Mark();

    public override List<ParsedText> Parse(string text)
    {
        var (parts, at) = (new List<ParsedText>(), 0);
        foreach (Match match in Regex.Matches(text))
        {
            // What names no picture is part of the text.
            var (icon, type, id) = (match.Groups["icon"].Value, match.Groups["type"].Value, match.Groups["id"].Value);
            var picture = icon != "" ? icon : Env.GetString(type.ToUpperInvariant(), null);
            if (picture == null || ChatPictures.Name(picture) == null) continue;
            Add(parts, text[at..match.Index]);
            parts.Add(icon != "" ? new ParsedIcon(TextType.Icon, "", icon, picture) : new ParsedIcon(TextType.ItemLink, type, id, picture));
            at = match.Index + match.Length;
        }
        Add(parts, text[at..]);
        return parts;
    }
}

public interface IChatParserManager
{
    T GetFilter<T>() where T : IChatFilter;

    /// <summary>Cuts a text into its parts. Each filter sees what those before it have left as text.</summary>
    ParsedText[] Parse(string text, params ReadOnlySpan<IChatFilter> filters);
}

public class ChatParserManager(ISmilesManagerBase smilesManager) : IChatParserManager
{
    readonly Dictionary<Type, IChatFilter> Filters = new()
    {
        [typeof(ChatFilterSmile)] = new ChatFilterSmile(smilesManager), [typeof(ChatFilterHttpLink)] = new ChatFilterHttpLink(),
        [typeof(ChatFilterEmail)] = new ChatFilterEmail(), [typeof(ChatFilterIcon)] = new ChatFilterIcon(),
    };

    public T GetFilter<T>() where T : IChatFilter => (T)Filters[typeof(T)];

    public ParsedText[] Parse(string text, params ReadOnlySpan<IChatFilter> filters)
    {
        List<ParsedText> parts = [new(TextType.Text, text)];
        foreach (var filter in filters)
        {
            var next = new List<ParsedText>(parts.Count);
            foreach (var part in parts)
                if (part.Type == TextType.Text) next.AddRange(filter.Parse(part.RawText));
                else next.Add(part);
            parts = next;
        }
        return [.. parts];
    }
}
