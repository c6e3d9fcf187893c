using Orb.Common.Chat.History;
using Orb.Common.Client.content;
using Orb.Common.Smiles;
using Orb.Framework.Clearable;

namespace Orb.Common.Chat;

/// <summary>The chat as a whole: where the player talks, what he says, and what he sees of others.</summary>
public interface IChatManager : IObserver, IClearable, IDisposable
{
    /// <summary>The number of private lines that the player hasn't seen.</summary>
    event Action<int>? OnPrivateMessage;
    event Action? OnActiveChannelMessageReceived;

    // ---- channels

    ChatType? ActiveChannelType { get; }
    Channel? ActiveChannel { get; }
    ChannelLobby? LobbyChannel { get; }
    ChannelLang? LangChannel { get; }
    ChannelGame? GameChannel { get; }
    ChannelVIP? VipChannel { get; }
    ChannelClan? ClanChannel { get; }
    string GetGameChannel();
    LinkedList<string> GetChannelList();
    bool IsChannelActiveAndVisible(string ircChannel);
    void SetSelectedTab(int index, bool userAction);

    /// <summary>Opens what the player's clan says, wherever the chat is on the screen.</summary>
    void ShowClanChannel();
    void SetLangChannelLang(string language);
    void JoinVipChat();
    void LeaveVipChat();
    void ShowGameRoom(bool isPlayer);
    void SendAnnouncement(Channel? channel, ChatAnnouncementType type, string text);

    // ---- the live show's own channel

    void SetLiveBingoChatView(IChatLiveBingoView view, string ircChannel);
    void ShowLiveChannel();
    void LeaveLiveBingo();

    // ---- life

    IRCChat? Irc { get; }
    IChatPresenter? ChatPresenter { get; }

    /// <summary>The screens are being made.</summary>
    void Init(ContentPane contentPane);
    void OnDestroy();
    void OnShow();
    void UpdateLayout();
    void Connect();
    void Disconnect(bool stopListener);
    void Rejoin();
    void SetPostReloadingActionsEnabled(bool enabled);

    /// <summary>Asks the game server for the key to the chat.</summary>
    void ReqChatKey();
    void SendChatKey(string? key);
    void ApiIRC(string action);

    // ---- what the player writes

    /// <summary>Sends a typed line. Null when there was nothing to send.</summary>
    string? SendText(string text);
    string ReplaceSmileysAndEmojis(string text);

    /// <summary>What becomes of a text while it is typed.</summary>
    string ParseValue(string text, InputField input);

    /// <summary>Lets the moving smiles of a text stand where their characters are.</summary>
    string CheckSmileys(string text, InputField input);
    char OnValidateInput(char c);
    void OnSmileyClick(SmileData smile);
    void ToggleSmilesPopup();
    void ClearInputField();
    string PlaceHolderText { get; }

    /// <summary>New players may have to reach a level first.</summary>
    bool Locked { get; }
    string LockedText { get; }
    void ShowLockedFeatureDialog();

    // ---- what he sees; the history calls these for each stored line

    bool AddInfoMessage(IChatInfoMessage message);
    void AddChatMessage(Channel? channel, IChatMessage message);
    void AddActionChatMessage(Channel? channel, IActionChatMessage message);
    void AddPrivateChatMessage(IPrivateChatMessage message);
    void ShowNotifyPrivateChatMessage(IPrivateChatMessage message);
    void AddChatNotice(IChatNoticeMessage message);
    void AddKickInfoMessage(Channel? channel, IKickInfoChatMessage message);
    void AddAdminMessage(Channel? channel, IAdminChatMessage message);
    void AddAnnouncement(Channel? channel, IAnnouncementChatMessage message);

    /// <summary>The game server has told whether somebody exists who was sent away.</summary>
    void AddKickInfoMessage(string nick, bool exist);
    void RemoveAllParagraphsFrom(string userName);
    void ClearCurrentTab();
    void Clear(ChatType type);
    bool ShouldPrecedeUnreadMessagesByTimestamp { get; }

    // ---- private talks

    bool IsPrivateMsgPanelVisible { get; }
    void AddPrivateChatChannel(string toName, string name, bool isAdmin);
    void OpenPrivateChannel(string player);
    void ClosePrivateChannel(string player);
    void ClosePrivateChat();
    void RemovePrivateChannels();
    void SavePrivateChannels();
    void CorrectPrivateChatName(string player);
    void AddUnreadMessage(ChannelPrivate channel);
    void UpdateUnreadMsg();

    // ---- silences

    bool IsSilenced(string? language);

    /// <summary>The player isn't to know of it.</summary>
    bool IsSilenceStealth(string? language);

    /// <summary>One bit for each language; 0 means none.</summary>
    long GetLangID(string? language);

    /// <summary>Opens the window for a ban.</summary>
    void CommandBan(string? nick);

    /// <summary>A pane for the lines of another conversation.</summary>
    TextPane CreateTextArea(int offset);
}
