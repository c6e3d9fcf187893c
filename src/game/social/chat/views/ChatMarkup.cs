using System.Text.RegularExpressions;
using Orb.Game.Kit;

namespace Orb.Common.Chat;

/// <summary>Players' words between the tags of the game.</summary>
public static partial class ChatMarkup
{
    /// <summary>Takes no room, and no tag has it in its name.</summary>
    const char Joiner = '\u2060';

    /// <summary>Emoji that travel as sprites are named by the numbers of their characters.</summary>
    [GeneratedRegex("""<(?!sprite name="[0-9a-f]+(-[0-9a-f]+)*">)""")]
    private static partial Regex TagStart();

    /// <summary>Makes a text show exactly its own characters; only emoji keep their tags.</summary>
    public static string Escape(string text) => text.Contains('<') ? TagStart().Replace(text, "<" + Joiner) : text;
}

/// <summary>The pictures that servers and texts of the chat know by names of their own.</summary>
public static class ChatPictures
{
    static readonly Dictionary<string, string> icons = new(StringComparer.OrdinalIgnoreCase)
    {
        ["icon_admin_small"] = "info", ["icon_admin_medium"] = "helm", ["icon_medewerker_medium"] = "helm", ["admin"] = "helm",
        ["medewerker"] = "helm",
        ["vip"] = "vip", ["svip"] = "crown", ["welcome"] = "smile", ["bingo"] = "ball", ["clan"] = "clan", ["coin"] = "coin",
        ["gift"] = "gift",
    };

    static readonly TextSprites sprites = new();

    /// <summary>The picture of a name, with or without its folder.</summary>
    public static string? Name(string icon)
    {
        icon = icon[(icon.LastIndexOf('/') + 1)..];
        return icons.GetValueOrDefault(icon) ?? (Pictures.Get("icons/" + icon) != null ? icon : null);
    }

    public static Sprite? Icon(string icon) => Name(icon) is { } name ? Pictures.Get("icons/" + name) : null;

    /// <summary>The tag that shows it in a line of text; empty when there is no such picture.</summary>
    public static string Markup(string icon)
    {
        if (Name(icon) is not { } name || Pictures.Get("icons/" + name) is not { } picture) return "";
        var tag = "chat/" + name;
        if (sprites.Find(tag) == null)
        {
            sprites.Add(new TextSprite(tag, () => picture));
            TextSprites.Default.FallBackOn(sprites);
        }
        return $"<sprite name=\"{tag}\">";
    }
}
