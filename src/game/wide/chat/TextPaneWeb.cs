using Orb.Common.Chat.Parser;
using Orb.Common.Util.support;

namespace Orb.Common.Chat.Web;

/// <summary>Each line begins with the name of whoever says it.</summary>
public class TextPaneWeb(ChatManagerWeb _chatManager, IChatParserManager parser, IChatColorManager colors, int size)
    : TextPane(parser, colors, size)
{
    int laidOut = _chatManager.Layout;

    protected override bool NamesEveryLine => true;
    protected override string ActionMark => "* ";
    protected override Color MyNameColor => ChatColorManager.ChatMyNameForeground;
    protected override Color LinkColor { get; } = new(0x0A5FA8);

    protected override Paragraph CreateParagraph() => new ParagraphWeb(this);
    protected override Paragraph CreateAnnouncement(ChatAnnouncementType type)
        => new AnnouncementParagraphMobile(this, type);

    /// <summary>Each group of the staff has its own ink.</summary>
    Color GetColor(int adminGroup) => adminGroup switch
    {
        1 => new(0x0000FF),
        2 => new(0x6600CC),
        9 => new(0x0B610B),
        12 => new(0x900090),
        _ => ChatColorManager.ChatAdminSayColor,
    };

    public override void AppendAdminMessage(bool fromMe, string playerName, Color nameColor, bool boldName, string message,
        bool boldMessage, int adminGroupNum, string? iconName) =>
        AppendPrivateMessage(fromMe, playerName, nameColor, boldName, message, boldMessage, GetColor(adminGroupNum), iconName);

    /// <summary>The letters may have another size, too.</summary>
    public override void Refresh()
    {
        if (laidOut == _chatManager.Layout)
        {
            base.Refresh();
            return;
        }
        laidOut = _chatManager.Layout;
        foreach (var line in Paragraphs) line.Init(Width);
    }

    public override void ShowPlayerNamePopup(string playerName, Node target)
        => _chatManager.ShowPlayerPopup(playerName, target);
}
