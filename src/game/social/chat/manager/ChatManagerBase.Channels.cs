using Orb.Common.Chat.History;
using Orb.Common.Client;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

// The channels in which the player is, and those that come and go with his language, membership and clan.
public abstract partial class ChatManagerBase
{
    /// <summary>Each by its name on the chat server, and the newest of each kind by its kind.</summary>
    protected Dictionary<string, Channel> Channels { get; } = [];

    ChannelLive? channelLive;
    Channel? previousChannel;

    ChatLiveBingo? LiveUserInput { get; set; }

    public virtual Channel? GetChannel(string name)
        => Channels.GetValueOrDefault(name) ?? GetPrivateChannel(name, create: false, isAdmin: false);
    protected Channel? GetChannelByType(ChatType type) => Channels.GetValueOrDefault(type.Type);
    protected ChannelPrivate? GetPrivateChannel(string name, bool create, bool isAdmin)
        => ChatPresenter?.PrivateMsgPanel?.GetChannel(name, create, select: false, isAdmin);

    protected virtual void AddChannel(Channel channel, bool addTab)
    {
        if (channel is not ChannelTutorial) Irc?.JoinChannel(channel.IrcChannel);
        Channels[channel.IrcChannel] = Channels[channel.Type.Type] = channel;
        HistoryManager.AddChannel(channel);
        if (addTab) ChatPresenter?.AddTab(channel);
        HighlightChannel(LobbyChannel);
    }

    protected void RemoveChannel(Channel? channel, bool removeTab)
    {
        if (channel == null) return;
        Channels.Remove(channel.IrcChannel);
        Channels.Remove(channel.Type.Type);
        // Somebody of the staff may follow it in his other chat as well.
        if (!HistoryManager.ChannelList.Contains(channel.IrcChannel)) Irc?.PartChannel(channel.IrcChannel);
        HistoryManager.RemoveChannel(channel);
        if (removeTab) ChatPresenter?.RemoveTab(channel);
    }

    public virtual LinkedList<string> GetChannelList()
    {
        var names = Channels.Values.Where(c => c.Type.isIRCChannel && c is not ChannelTutorial && c.IrcChannel != "")
            .Select(c => c.IrcChannel).Distinct();
        if (Env.GetString("CHAT_IRC_BROADCAST_CHANNEL_PREFIX", null) is not { } prefix) return new(names);
        var (game, language) = ($"{prefix}.{Protocol.GAME_ID_BINGO}", Language);
        return new(names.Append($"{game}.{language}").Append($"{game}.{Env.GetString("REGION", "unknown")}.{language}"));
    }

    // ---- by language and membership

    /// <summary>The session has loaded, and the tabs are there.</summary>
    protected void OnConnectionHandler()
    {
        sessionLoaded = true;
        CreateLanguageLobbyChat();
        JoinVipChatAsMember();
        ChatPresenter?.CheckLockContainer();
    }

    /// <summary>Also in the middle of a session: who has just paid for it looks for it.</summary>
    void JoinVipChatAsMember()
    {
        if (sessionLoaded && (_membershipManager.CurrentUserMembership & (Flags.Vip | Flags.Admin)) != 0) JoinVipChat();
    }

    void CreateLanguageLobbyChat()
    {
        if (!_chatConfig.EnableLanguageLobby || LangChannel != null) return;
        LangChannel = new(CreateTextArea(0), Language);
        Open(LangChannel);
    }

    protected void Open(Channel channel)
    {
        // Who is in it with his other chat has been greeted.
        var known = HistoryManager.ChannelList.Contains(channel.IrcChannel);
        channel.MessageReceived += ShowChatMessage;
        AddChannel(channel, true);
        if (!known) _chatWelcomeMessagesManager.AddWelcomeMessage(channel);
    }

    public void SetLangChannelLang(string language)
    {
        Rename(LangChannel, () => LangChannel!.SetLang(Language), addTab: true);
        Rename(VipChannel, () => VipChannel!.SetLang(Language), addTab: false);
        CheckWarnings(langOnly: false);
    }

    void Rename(Channel? channel, Action rename, bool addTab)
    {
        if (channel == null) return;
        RemoveChannel(channel, removeTab: false);
        rename();
        channel.NeedToShowLangWarning = true;
        AddChannel(channel, addTab);
    }

    public void JoinVipChat()
    {
        if (VipChannel != null) return;
        VipChannel = new(Language, _chatConfig.ChatIrcVipChannel, CreateTextArea(0));
        Open(VipChannel);
    }

    public void LeaveVipChat()
    {
        if (VipChannel is not { } vip) return;
        if (ActiveChannel == vip) SetActive(LobbyChannel);
        Close(vip);
        VipChannel = null;
    }

    protected void Close(Channel channel)
    {
        channel.MessageReceived -= ShowChatMessage;
        RemoveChannel(channel, removeTab: true);
        channel.TextPane.Destroy();
    }

    // ---- the clan

    void JoinClanChat(Clan.Clan clan, Clan.WindowClansController.States state)
    {
        if (clan.Id < 1 || ClanChannel != null || !clan.HasUser(_currentUserManager.Id) || clan.IsApplicant(_currentUserManager.Id)) return;
        ClanChannel = new(CreateTextArea(0), CheckChannelName($"{_chatConfig.ChatIrcClanChannel}.{clan.Id}")!, clan.AvatarImage,
            _clansManager, this);
        Open(ClanChannel);
        UpdateClanTab(clan);
        ClanChannel.Subscribe();
    }

    protected void LeaveClanChat()
    {
        if (ClanChannel is not { } clan) return;
        if (ActiveChannel == clan) SetActive(LobbyChannel);
        clan.UnSubscribe();
        Close(clan);
        ClanChannel = null;
    }

    // ---- the live show

    public void SetLiveBingoChatView(IChatLiveBingoView view, string ircChannel)
    {
        LiveUserInput = new ChatLiveBingo(view, this, _smilesManager);
        var (wide, narrow) = (CreateTextArea(0), CreateFixedWidthTextArea(340));
        view.SetTextPanes(wide, narrow);
        channelLive = new ChannelLive(wide, narrow, ircChannel);
        AddChannel(channelLive, false);
    }

    public void ShowLiveChannel()
    {
        // A private talk lies over the room's lines; the way back leads to these.
        previousChannel = ActiveChannel is ChannelPrivate ? LobbyChannel : ActiveChannel;
        SetActive(channelLive);
    }

    public void LeaveLiveBingo() => SetActive(previousChannel);

    // ---- news

    public void SendAnnouncement(Channel? channel, ChatAnnouncementType type, string text)
    {
        if (channel == null) return;
        var message = new AnnouncementChatMessage(type, text);
        if (channel is ChannelPrivate talk) HistoryManager.AddAnnouncementPrivateMessage(channel.IrcChannel, message, talk.IsAdmin);
        else HistoryManager.AddAnnouncementMessage(channel.IrcChannel, message);
    }

    void OnLastBallHandler(Bingo.Game.SLastBallSync message) => SendAnnouncement(LobbyChannel, ChatAnnouncementType.GAME_EVENT,
        Text("LB_LAST_BALL_ARRIVED", new KeyValuePair("sec", message.Seconds.ToString())));
}
