using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Status;
using Orb.Bingo.Friends;
using Orb.Bingo.Login;
using Orb.Common.Chat.History;
using Orb.Common.Chat.MyHistory;
using Orb.Common.Chat.Parser;
using Orb.Common.Chat.WelcomeMessage;
using Orb.Common.Clan;
using Orb.Common.Client;
using Orb.Common.Client.content;
using Orb.Common.Room;
using Orb.Common.Smiles;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using SLoadedSync = Orb.Common.Core.SLoadedSync;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>
/// The chat as a whole. This part holds its life, the rooms' channels and which of them is chosen; the others hold what the player
/// writes (Sending), what he reads (Incoming), the table of channels, private talks, and silences.
/// </summary>
public abstract partial class ChatManagerBase : IChatManager
{
    public const int GAME_TAB_INDEX = 0, LOBBY_TAB_INDEX = 1, VIP_TAB_INDEX = 2, LANG_TAB_INDEX = 3, CLAN_TAB_INDEX = 4, MAX_TAB_INDEX = 5;

    // The features around need the chat themselves.
    [Inject] protected readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly Orb.Common.CurrentUser.ICurrentUserManager _commonUserManager = null!;
    [Inject] readonly ICurrentUserStatusManager _currentUserStatusManager = null!;
    [Inject] readonly ICurrentUserMembershipManager _membershipManager = null!;
    [Inject] protected readonly IFriendsManager _friendsManager = null!;
    [Inject] protected readonly IClansManager _clansManager = null!;
    [Inject] protected readonly ISmilesManagerBase _smilesManager = null!;
    [Inject] protected readonly IChatParserManager _chatParserManager = null!;
    [Inject] protected readonly IChatColorManager _chatColorManager = null!;
    [Inject] readonly IChatWelcomeMessagesManager _chatWelcomeMessagesManager = null!;
    [Inject] readonly IMyHistoryManager _myHistoryManager = null!;
    [Inject] readonly ChatMessageValidationManager _chatMessageValidationManager = null!;
    [Inject] readonly IRCProxy _ircProxy = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;
    [Inject] readonly TimerPool _timerPool = null!;
    [Inject] protected readonly ChatConfig _chatConfig = null!;
    [Inject] readonly ChatUserConfig _chatUserConfig = null!;

    bool postReloadingActionsEnabled = true, sessionLoaded;

    public event Action<int>? OnPrivateMessage;
    public event Action? OnActiveChannelMessageReceived;

    /// <summary>The one whose channel was chosen last, or in which the player has written since.</summary>
    public static ChatManagerBase? ActiveChatManager { get; private set; }

    public virtual IRCChat? Irc { get; private set; }
    public IChatPresenter? ChatPresenter { get; private set; }
    protected IHistoryManager HistoryManager { get; private set; } = null!;
    protected ContentPane? ContentPane { get; private set; }

    /// <summary>How wide lines are, in units.</summary>
    protected int TextWidth { get; set; }

    /// <summary>While a private talk is open, the player is there.</summary>
    public virtual Channel? ActiveChannel
    {
        get => PrivateMsgPanel?.Active ?? field;
        set
        {
            if (IsPrivateMsgPanelVisible) PrivateMsgPanel!.Hide();
            ChatPresenter?.CheckLockContainer();
            field = value;
            ActiveChatManager = this;
        }
    }
    public ChatType? ActiveChannelType => ActiveChannel?.Type;
    public ChannelLobby? LobbyChannel { get; private set; }
    public ChannelLang? LangChannel { get; private set; }
    public ChannelGame? GameChannel { get; private set; }
    public ChannelVIP? VipChannel { get; private set; }
    public ChannelClan? ClanChannel { get; private set; }
    public bool ShouldPrecedeUnreadMessagesByTimestamp => _chatUserConfig.CanDisplayChatPreviousLinks;

    public abstract TextPane CreateTextArea(int offset);
    protected abstract TextPane CreateFixedWidthTextArea(int width);
    protected abstract IChatPresenter CreateChatPresenter();
    protected abstract void UpdateClanTab(Clan.Clan clan);

    // ---- life

    public virtual void Init(ContentPane contentPane)
    {
        _currentUserStatusManager.CurrentUserPersonalStatusChanged += OnCurrentUserPersonalStatusChanged;
        _signalSubscriber.Subscribe<LogoutSignal>(Logout);
        _signalSubscriber.Subscribe<ShowUnlockDialogSignal>(ShowUnlockFeatureDialog);
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoadedHandler);
        _membershipManager.CurrentUserMembershipChanged += _ => JoinVipChatAsMember();
        _messageSubscriber.Subscribe<Bingo.Game.SLastBallSync>(OnLastBallHandler);
        Attach(contentPane);
        _chatColorManager.Init(_currentUserManager.Name ?? "");
        Irc = new IRCChat(_currentUserManager, _membershipManager, _chatColorManager, this, HistoryManager, _chatConfig, _timerPool);
        if (_currentUserManager.Id >= 1) Connect();
        _ircProxy.OnGetIRCChatSucceed += ApiIRCCallback;
    }

    /// <summary>There is a view, and the history tells of new lines.</summary>
    protected void Attach(ContentPane contentPane)
    {
        ContentPane = contentPane;
        ChatPresenter = CreateChatPresenter();
        HistoryManager = ChatHistory;
        HistoryManager.Subscribe(this);
    }

    public virtual void Connect()
    {
        OrbLog.LogWarning(LogType.Chat, "ChatManagerBase.Connect()");
        releases = 0;
        Irc?.Connect();
    }

    public void Rejoin() => Irc?.Rejoin("");

    public void Disconnect(bool stopListener)
    {
        Irc?.Disconnect(stopListener);
        if (ClanChannel != null) LeaveClanChat();
    }

    public void SetPostReloadingActionsEnabled(bool enabled) => postReloadingActionsEnabled = enabled;
    public void ReqChatKey() => Irc?.ReqChatKey();
    public void SendChatKey(string? key)
    {
        if (!string.IsNullOrEmpty(key)) Irc?.SendChatKey(key);
    }

    void Logout(LogoutSignal signal) => Clear();

    public virtual void Clear()
    {
        sessionLoaded = false;
        LeaveVipChat();
        RemovePrivateChannels();
        // What was said to one player isn't for the next.
        IRCChat.LastReceivedUserName = "";
        foreach (var channel in Channels.Values.Distinct()) channel.Clear();
        Disconnect(true);
    }

    public void OnDestroy()
    {
        SavePrivateChannels();
        Irc?.OnDestroy();
    }

    public void Dispose()
    {
        if (ContentPane != null) _currentUserStatusManager.CurrentUserPersonalStatusChanged -= OnCurrentUserPersonalStatusChanged;
        GC.SuppressFinalize(this);
    }

    /// <summary>There is a place for the channels, and for the talks that were open when the player left.</summary>
    protected void OpenChannels()
    {
        CreateLobbyChat();
        SetActive(LobbyChannel);
        _clansManager.OnMyClanUpdated += JoinClanChat;
        _clansManager.OnClanIngameReset += LeaveClanChat;
        _clansManager.ClanUpdated += UpdateClanTab;
        if (_clansManager.MyClan is { } clan) JoinClanChat(clan, Clan.WindowClansController.States.Members);
        LoadPrivateChannels();
    }

    // ---- the room's channels

    /// <summary>Lower case, with a sign that makes it a channel.</summary>
    public static string? CheckChannelName(string? name) => name?.ToLowerInvariant() switch
    {
        null => null,
        ['#' or '$' or '&' or '@', ..] channel => channel,
        var plain => "#" + plain,
    };

    public string GetLobbyChannel()
    {
        var name = $"{CheckChannelName(_chatConfig.ChatIrcChannel)}.{Rooms.CurrentPort}";
        if (Rooms.GetCurrentRoom() is not { IsPartyBingo: true } and not { IsBingoMillionaire: true }
            && !Env.GetBoolean("ENABLE_MULTI_LANGUAGE_LOBBY", true)) return name;
        var language = Language;
        for (var i = 0; i <= 9; i++)
            if (Env.GetString("LANGUAGELOBBY_MERGE_LANGS_" + i, null)?.ToLowerInvariant()
                .Split((char[])[',', ' '], StringSplitOptions.RemoveEmptyEntries).Contains(language) == true)
                return $"{name}.lobby_{i}";
        return $"{name}.{language}";
    }

    void CreateLobbyChat()
    {
        LobbyChannel = new(CreateTextArea(0), GetLobbyChannel());
        LobbyChannel.MessageReceived += ShowChatMessage;
        AddChannel(LobbyChannel, true);
        _chatWelcomeMessagesManager.AddWelcomeMessage(LobbyChannel);
    }

    public void ShowGameRoom(bool isPlayer)
    {
        GameChannel = new(CreateTextArea(0), $"{GetLobbyChannel()}.game{_commonUserManager.GameId}{(isPlayer ? "" : ".snoop")}", isPlayer);
        AddChannel(GameChannel, true);
        SetActive(GameChannel);
        _chatWelcomeMessagesManager.AddWelcomeMessage(GameChannel);
    }

    public string GetGameChannel() => GameChannel?.IrcChannel ?? "";

    /// <summary>The player has come to another room, or back to this one.</summary>
    protected virtual void OnLoadedHandler(SLoadedSync message)
    {
        if (!message.IsReloading || !postReloadingActionsEnabled) return;
        Irc?.ChangeNick(_currentUserManager.Name ?? "");
        if (LobbyChannel is { } lobby)
        {
            // Left under its old name, then it is the new room's. After a lost connection it is still the same.
            var former = lobby.IrcChannel;
            RemoveChannel(lobby, removeTab: false);
            lobby.IrcChannel = GetLobbyChannel();
            var elsewhere = lobby.IrcChannel != former;
            if (elsewhere) lobby.TextPane.Clear();
            AddChannel(lobby, false);
            // The next player is greeted where the one before was, too.
            if (lobby.TextPane.Paragraphs.Count == 0) _chatWelcomeMessagesManager.AddWelcomeMessage(lobby);
        }
        CheckWarnings(langOnly: true);
        _smilesManager.HideSmilesDisplay();
    }

    // ---- which channel is chosen

    public virtual void SetActive(Channel? channel)
    {
        if (channel == null) return;
        var news = channel != ActiveChannel;
        if (news)
        {
            ActiveChannel?.SetActive(false);
            ActiveChannel = channel;
            if (channel == channelLive) channel.TextPane.SetCanvasGroupAlpha(1);
            else ChatPresenter?.SetTextPane(channel);
        }
        ActiveChatManager = this;
        if (IsChannelActiveAndVisible(channel.IrcChannel)) HistoryManager.AddUnreadMessages(channel);
        if (!news) return;
        channel.SetActive(true);
        HighlightChannel(channel);
        CheckWarnings(langOnly: false);
    }

    public void SetSelectedTab(int index, bool userAction) => SetActive(index switch
    {
        GAME_TAB_INDEX => GameChannel,
        LOBBY_TAB_INDEX => LobbyChannel,
        VIP_TAB_INDEX => VipChannel,
        LANG_TAB_INDEX => LangChannel,
        CLAN_TAB_INDEX => ClanChannel,
        _ => null,
    });

    public virtual void ShowClanChannel() => SetSelectedTab(CLAN_TAB_INDEX, true);

    /// <summary>There is news in a channel.</summary>
    protected virtual void HighlightChannel(Channel? channel) { }

    void ShowChatMessage(Channel channel)
    {
        if (GetChannel(CheckChannelName(channel.IrcChannel) ?? "") is { } known) HighlightChannel(known);
    }

    public virtual bool IsChannelActiveAndVisible(string ircChannel)
    {
        if (ActiveChannel is not { } active) return false;
        if (active is not ChannelLive || LiveUserInput is not { Visible: true })
            if (ContentPane?.IsScreenGameVisible != true || ChatPresenter is not { Visible: true })
                return false;
        return active.IrcChannel == ircChannel && active.Visible;
    }

    void ShowUnread()
    {
        if (ActiveChannel is not { } active || !IsChannelActiveAndVisible(active.IrcChannel)) return;
        HistoryManager.AddUnreadMessages(active);
        HighlightChannel(active);
    }

    public void OnShow()
    {
        UpdateUnreadMsg();
        ShowUnread();
    }

    public void UpdateLayout()
    {
        ChatPresenter?.UpdateLayout();
        ShowUnread();
    }

    // ---- panes and input

    public void ClearCurrentTab()
    {
        ActiveChannel?.Clear();
        ChatPresenter?.SetText("");
    }

    public void ClearInputField()
    {
        ChatPresenter?.SetText("");
        LiveUserInput?.SetText("");
    }

    public void Clear(ChatType type) => GetChannelByType(type)?.Clear();

    public void RemoveAllParagraphsFrom(string userName)
    {
        foreach (var channel in new Channel?[] { LobbyChannel, LangChannel, VipChannel, ClanChannel })
            channel?.TextPane.RemoveAllParagraphFrom(userName);
    }

    public virtual void ToggleSmilesPopup() => _smilesManager.ToggleSmilesDisplay();
    public void OnSmileyClick(SmileData smile) => ChatPresenter?.AddText(smile.ChatTag, moveCaret: true);

    protected void AddSmile(SmileData smile)
    {
        if (ActiveChannel is not { } channel) return;
        if (channel.Type == ChatType.LIVEBINGO) LiveUserInput?.InsertIcon(smile);
        else ChatPresenter?.InsertIcon(smile, channel);
    }
}
