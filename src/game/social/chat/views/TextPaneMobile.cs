using Orb.Common.Chat.Parser;
using Orb.Common.Util.support;

namespace Orb.Common.Chat
{
    /// <summary>The chat beside the live show, on light ground.</summary>
    public class TextPaneLiveBingoMobile(Mobile.ChatManagerMobile chatManager, IChatParserManager parser, IChatColorManager colors, int size) : Mobile.TextPaneMobile(chatManager, parser, colors, size)
    {
        protected override Color MySentenceColor => ChatColorManager.ChatSentenceLiveForeground;
        protected override Color SentenceColor => ChatColorManager.ChatSentenceLiveForeground;
        protected override Color AdminSayColor => ChatColorManager.ChatAdminSayLiveColor;
        protected override Color InfoColor { get; } = new(0x808080);

        public override void Append(bool fromMe, string playerName, Color nameColor, bool boldName, bool useBackground, string message, bool boldMessage, string? iconName) =>
            base.Append(fromMe, playerName, ChatColorManager.NameForeground, boldName, useBackground, message, boldMessage, iconName);

        public override void AppendAdminMessage(bool fromMe, string playerName, Color nameColor, bool boldName, bool useBackground, string message, bool boldMessage, int adminGroupNum, string? iconName) =>
            base.AppendAdminMessage(fromMe, playerName, ChatColorManager.NameForeground, boldName, useBackground, message, boldMessage, adminGroupNum, iconName);
    }
}

namespace Orb.Common.Chat.Mobile
{
    public class TextPaneMobile(ChatManagerMobile _chatManagerMobile, IChatParserManager parser, IChatColorManager colors, int size) : TextPane(parser, colors, size)
    {
        public override void ShowPlayerNamePopup(string playerName, Node target) => _chatManagerMobile.ShowPlayerPopup(playerName, target);
    }
}
