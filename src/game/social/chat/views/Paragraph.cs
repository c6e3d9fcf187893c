using Orb.Common.Chat.Parser;
using Orb.Common.Smiles;
using Orb.Common.Util;
using Orb.Common.Util.support;

namespace Orb.Common.Chat;

/// <summary>One line of the chat, in parts, with the view that shows it.</summary>
public abstract class Paragraph : Presenter<ParagraphView>
{
    public static readonly Color LinkColor = new(0xB9E8EC);

    protected Paragraph(TextPane textPane) => TextPane = textPane;

    public TextPane TextPane { get; }
    public List<Segment> Segments { get; } = [];

    /// <summary>Who says it. Lines without a name in sight know it, too.</summary>
    public string? PlayerName { get; set; }
    public bool IsMine { get; set; }

    /// <summary>Its place in the pane's history.</summary>
    public int MessageIndex { get; set; }
    public float Height => View?.Height ?? 0;

    public void Add(Segment segment) => Segments.Add(segment);

    public void AddText(string text, Color color, bool bold)
    {
        if (text != "") Add(new TextSegment(text, color, bold));
    }
    public void AddLink(string text, Color color, bool bold)
    {
        if (text != "") Add(new HyperlinkSegment(text, color, bold));
    }
    public void AddEMail(string text, Color color, bool bold)
    {
        if (text != "") Add(new EmailSegment(text, color, bold));
    }
    public void AddSmile(SmileData smile) => Add(new IconSegment(smile.Id.ToString(), smile));
    public void AddIcon(string iconId)
    {
        if (ChatPictures.Name(iconId) != null) Add(new IconSegment(iconId));
    }
    public void AddItemLink(string type, string id, string icon) => Add(new ItemLinkSegment(type, id, icon));

    public void AddPlayer(string playerName, Color color, bool bold, string? iconName)
    {
        const string staff = "_adminIconSegment";
        if (!string.IsNullOrEmpty(iconName))
            AddIcon(iconName.IndexOf(staff, StringComparison.Ordinal) is > 0 and var end ? iconName[..end] : iconName);
        Add(new PlayerSegment(TextPane, playerName, color, bold));
    }

    /// <summary>Puts what a parser has found into the line.</summary>
    public void AddTexts(ReadOnlySpan<ParsedText> parts, Color color, bool bold, Color linkColor)
    {
        foreach (var part in parts)
            switch (part)
            {
                case ParsedSmile smile: AddSmile(smile.AnimatedSmile); break;
                case ParsedIcon { Type: TextType.ItemLink } item: AddItemLink(item.IconType, item.Id, item.Icon); break;
                case ParsedIcon icon: AddIcon(icon.Icon); break;
                case { Type: TextType.HttpLink }: AddLink(part.RawText, linkColor, bold); break;
                case { Type: TextType.Email }: AddEMail(part.RawText, color, bold); break;
                default: AddText(part.RawText, color, bold); break;
            }
    }

    /// <summary>Lays the line out.</summary>
    public virtual void Init(float width)
    {
        if (width > 0) View!.Init(this, width);
        else OrbLog.LogError(LogType.Chat, "Can't initiate paragraph with negative width: {0}", width);
    }

    public void Delete() => View?.Node.Destroy();

    public override string ToString() => string.Concat(Segments);
}

public class ParagraphMobile : Paragraph
{
    public ParagraphMobile(TextPane textPane) : base(textPane)
        => view = Templates.Build(ParagraphMobileView.Template)!.Get<ParagraphView>();
}

/// <summary>A boxed line: news, greetings, notices.</summary>
public class AnnouncementParagraphMobile : Paragraph
{
    public AnnouncementParagraphMobile(TextPane textPane, ChatAnnouncementType announcementType) : base(textPane) =>
        (AnnouncementType, view) = (announcementType, Templates.Build(AnnouncementParagraphMobileView.Template)!.Get<ParagraphView>());

    public ChatAnnouncementType AnnouncementType { get; }
}
