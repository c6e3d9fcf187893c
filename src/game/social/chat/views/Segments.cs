using System.Text.RegularExpressions;
using Orb.Bingo.Http;
using Orb.Common.Client;
using Orb.Common.Smiles;
using Orb.Common.Url;
using Orb.Common.Util.support;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>One part of a line: some words, a name, a link, a picture.</summary>
public abstract class Segment
{
    /// <summary>As it is copied and told.</summary>
    public abstract override string ToString();

    /// <summary>As a text with tags.</summary>
    public abstract string Markup { get; }

    /// <summary>What a press does; false when it means nothing here.</summary>
    public virtual bool OnClick() => false;
}

public class TextSegment(string text, Color color, bool bold) : Segment
{
    public string Text => text;
    public Color Color => color;
    public bool Bold => bold;

    public override string ToString() => text;
    public override string Markup => Dressed(ChatMarkup.Escape(text));

    protected string Dressed(string markup)
    {
        if (bold) markup = $"<b>{markup}</b>";
        // White is the ordinary ink of the place.
        return ReferenceEquals(color, Color.white) || color.getRGB() == -1 ? markup : $"<color=#{color}>{markup}</color>";
    }
}

/// <summary>Words of the game that have tags of their own.</summary>
public partial class MarkupSegment(string markup) : Segment
{
    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    public override string ToString() => Tag().Replace(markup, "");
    public override string Markup => markup;
}

/// <summary>Who speaks.</summary>
public class PlayerSegment(TextPane textPane, string text, Color color, bool bold) : TextSegment(text, color, bold)
{
    /// <param name="target">What was pressed.</param>
    public void OnPlayerNameClick(Node target)
    {
        var name = Text.Split(':')[0];
        Env.Put("SESSION_USER_POPUP_TARGET", name);
        textPane.ShowPlayerNamePopup(name, target);
    }
}

public class HyperlinkSegment(string text, Color color, bool bold) : TextSegment(text, color, bold)
{
    static ChatUserConfig Config => Service<ChatUserConfig>();

    public override string Markup => Config.CanDisplayChatLinks ? $"<u>{base.Markup}</u>" : base.Markup;
    protected virtual string Address => Text.AddHttps();

    public override bool OnClick()
    {
        if (!Config.CanDisplayChatLinks) return false;
        OrbLog.Log(LogType.Chat, LogLevel.Debug, "open link: {0}", Text);
        Service<IUrlManager>().OpenURL(Address);
        return true;
    }
}

public class EmailSegment(string text, Color color, bool bold) : HyperlinkSegment(text, color, bold)
{
    protected override string Address => Text.StartsWith("mailto:", StringComparison.OrdinalIgnoreCase) ? Text : "mailto:" + Text;
}

/// <summary>A little picture in the line. Smiles can be chosen again with a press.</summary>
public class IconSegment(string iconId, SmileData? data = null) : Segment
{
    public SmileData? Data => data;

    public override string ToString() => data?.ChatTag ?? iconId;
    public override string Markup => data != null ? SmilesTextMeshProUtility.IconIdToChar(data.Id).ToString() : ChatPictures.Markup(iconId);

    public override bool OnClick()
    {
        if (data == null) return false;
        Chats.OnSmileyClick(data);
        return true;
    }
}

public class ItemLinkSegment(string type, string id, string icon) : Segment
{
    public override string ToString() => $"[LINK={type}:{id}]";
    public override string Markup => ChatPictures.Markup(icon);
}
