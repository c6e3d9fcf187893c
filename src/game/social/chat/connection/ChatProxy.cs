using Orb.Bingo.CallAdmin;
using Orb.Common.Chat.History;
using Orb.Common.Client;
using Orb.Common.Util.support;

namespace Orb.Common.Chat;

/// <summary>Makes a record of everything that arrives and hands it to the history, from where it is shown.</summary>
public sealed class ChatProxy(IHistoryManager _historyManager, ChatConfig _chatConfig)
{
    public string AdminChannel => ChatManagerBase.CheckChannelName(_chatConfig.ChatIrcAdminChannel)!;
    public IEnumerable<string> ChannelList => _historyManager.ChannelList;

    public void AddChatMessage0(string ircChannel, string name, string message, bool isAdmin, bool isHistory)
        => _historyManager.AddMessage(ircChannel, new ChatMessage(name, message, isAdmin, isHistory));

    public void AddChatMessage1(string ircChannel, string appendToName, string name, string message, Color nameColor, Color messageColor) =>
        _historyManager.AddMessage(ircChannel, new ActionChatMessage(name, message, appendToName, nameColor, messageColor));

    public void AddPrivateChatMessage(string toName, string name, string message, bool isAdmin, bool isSystem) =>
        _historyManager.AddPrivateMessage(name, new PrivateChatMessage(name, toName, message, isAdmin, isSystem));

    public void AddChatNotice(string name, string message) => _historyManager.AddMessage("", new ChatNoticeMessage(name, message));
    public void AddKickInfoMessage(string ircChannel, string name, string reason)
        => _historyManager.AddMessage(ircChannel, new KickInfoChatMessage(name, reason));
    public void AddInfoMessage(string message, Color? color) => _historyManager.AddMessage("", new ChatInfoMessage(message, color, null));
    public void AddInfoMessage(string playerName, string message, Color? color)
        => _historyManager.AddMessage("", new ChatInfoMessage(message, color, playerName));
    public void AddInfoMessage(Channel? channel, string message, Color? color)
        => _historyManager.AddMessage(channel?.IrcChannel ?? "", new ChatInfoMessage(message, color, null));
    public void AddAdminMessage(string ircChannel, string nick, string action, Color color)
        => _historyManager.AddMessage(ircChannel, new AdminChatMessage(nick, action, color, false));

    /// <summary>Calls have channels of their own, and are read where the staff talks in that language.</summary>
    public void AddAdminWanted(string ircChannel, string message, Color color)
    {
        var requests = Features.Service<CallAdminConfig>().AdminRequestsChannelName;
        var language = ircChannel.StartsWith(requests, StringComparison.Ordinal) ? ircChannel[requests.Length..] : "";
        _historyManager.AddMessage(AdminChannel + language, new AdminWantedMessage(message, color));
    }

    public void AddAdminAnnounce(string ircChannel, string nick, string action, Color color)
        => _historyManager.AddMessage(ircChannel, new AdminChatMessage(nick, action, color, true));
    public void OnConnect() => _historyManager.OnConnect();
}
