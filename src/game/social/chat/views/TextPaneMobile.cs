using Orb.Common.Chat.Parser;

namespace Orb.Common.Chat.Mobile;

public class TextPaneMobile(ChatManagerMobile _chatManagerMobile, IChatParserManager parser, IChatColorManager colors, int size)
    : TextPane(parser, colors, size)
{
    protected override Paragraph CreateParagraph() => new ParagraphMobile(this);
    protected override Paragraph CreateAnnouncement(ChatAnnouncementType type) => new AnnouncementParagraphMobile(this, type);
    public override void ShowPlayerNamePopup(string playerName, Node target) => _chatManagerMobile.ShowPlayerPopup(playerName, target);
}
