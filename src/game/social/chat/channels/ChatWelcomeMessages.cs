using Orb.Common.Client;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat.WelcomeMessage;

public interface IChatWelcomeMessagesManager
{
    /// <summary>Greets whoever looks into a channel first.</summary>
    void AddWelcomeMessage(Channel channel);
}

public class ChatWelcomeMessagesManager : IChatWelcomeMessagesManager
{
    public void AddWelcomeMessage(Channel channel)
    {
        var text = TextFor(channel);
        if (string.IsNullOrEmpty(text)) return;
        if (channel is ChannelPrivate talk) text = text.Replace("<name>", talk.Name);
        var room = channel is ChannelRoom followed ? followed.Title : Rooms.GetCurrentRoom()?.Name;
        text = text.Replace("<room>", string.IsNullOrEmpty(room) ? Text("LB_CURRENT_ROOM_NAME") : room)
            .Replace("<game>", Text("LB_GAME_NAME"));
        Chats.SendAnnouncement(channel, ChatAnnouncementType.WELCOME, text);
    }

    static string? TextFor(Channel channel) => channel.Type.type switch
    {
        ChatType.Types.LOBBY or ChatType.Types.TUTORIAL => Text("LB_CHAT_WELCOME_ROOM") is { Length: > 0 } text
            ? text
            : Channel.WelcomeMessage,
        ChatType.Types.GAME => Set(channel is ChannelGame { IsPlayer: false } ? "LB_CHAT_WELCOME_SNOOP" : "LB_CHAT_WELCOME_GAME"),
        ChatType.Types.LANG or ChatType.Types.ADMIN => Channel.GetWelcomeLangMessage(channel.Language, "LB_CHAT_WELCOME_LANG_",
            "LB_CHAT_WELCOME_LANG"),
        ChatType.Types.VIP => Channel.GetWelcomeLangMessage(channel.Language, "LB_CHAT_WELCOME_VIP_", "LB_CHAT_WELCOME_VIP"),
        ChatType.Types.LOBBY_EXT => Channel.GetWelcomeLangMessage(channel.Language, "LB_CHAT_WELCOME_LANG_", "LB_CHAT_WELCOME_ROOM"),
        ChatType.Types.PRIVAT => Text("LB_CHAT_WELCOME_PRIVATE"),
        _ => null,
    };

    static string Set(string key) => Env.Exists(key) ? Env.GetString(key) : Channel.WelcomeMessage;
}

public class ChatWelcomeMessageInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ChatWelcomeMessagesManager>();
}
