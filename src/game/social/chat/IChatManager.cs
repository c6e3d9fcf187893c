namespace Orb.Common.Chat;

public class ChatType
{
    public static readonly ChatType LOBBY = new();
}

public class ChatAnnouncementType
{
    public static readonly ChatAnnouncementType GAME_EVENT = new(), NOTICE = new();
}

/// <summary>One place to talk.</summary>
public interface IChatChannel;

/// <summary>The chat, over its own connection.</summary>
public interface IChatManager
{
    IChatChannel? LobbyChannel { get; }
    IChatChannel? GameChannel { get; }
    string? GetGameChannel();

    /// <summary>The screens are being made.</summary>
    void Init(Client.content.ContentPane contentPane);
    void OnDestroy();
    void ShowGameRoom(bool isPlayer);

    /// <summary>Opens the private talk with a player.</summary>
    void OpenPrivateChannel(string player);

    void Connect();
    void Disconnect(bool stopListener);
    void Rejoin();

    /// <summary>Asks the game server for the key to the chat.</summary>
    void ReqChatKey();
    void SendChatKey(string? key);
    void SetPostReloadingActionsEnabled(bool enabled);

    void Clear(ChatType type);
    void SavePrivateChannels();

    /// <summary>One bit for each language; 0 is none.</summary>
    long GetLangID(string? language);

    void SendAnnouncement(IChatChannel? channel, ChatAnnouncementType type, string text);
    void AddKickInfoMessage(string? nick, bool exist);
}
