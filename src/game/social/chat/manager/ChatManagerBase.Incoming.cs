using Orb.Common.Chat.History;
using Orb.Common.Client;
using Orb.Common.SoundEngine;
using Orb.Common.Util.support;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

// What the player reads: which stored lines are shown, and how.
public abstract partial class ChatManagerBase
{
    const int Friend = 1;

    [Inject] readonly Ignore.IChatIgnoreManager _chatIgnoreManager = null!;

    readonly List<KickedMsg> kickedMessages = [];
    string[]? ircBots;
    string noticePrefix = "";

    /// <summary>The history has lines for the channels in sight.</summary>
    public virtual void Update()
    {
        foreach (var (name, lines) in HistoryManager.MessagesToDisplay)
        {
            if (lines.Count == 0) continue;
            var channel = GetChannel(name)
                ?? GetPrivateChannel(name, create: !name.StartsWith("#orb.", StringComparison.Ordinal), isAdmin: false);
            if (channel != null)
                foreach (var line in lines)
                    line.SendMessage(channel, this);
        }
    }

    void Shown(Channel? highlighted = null)
    {
        OnActiveChannelMessageReceived?.Invoke();
        if (highlighted != null) HighlightChannel(highlighted);
    }

    bool IsMe(string name) => name.Equals(_currentUserManager.Name, StringComparison.OrdinalIgnoreCase);

    // ---- public lines

    public void AddChatMessage(Channel? channel, IChatMessage message)
    {
        if (channel == null || !MayShow(channel, "", message.SenderName, message.IsAdmin)) return;
        var (name, text) = Bold(message.SenderName);
        channel.AddMsg(IsMe(message.SenderName), message.SenderName, _chatColorManager.GetColorFor(message.SenderName), name,
            message.Message, text, null);
        Shown();
    }

    public void AddActionChatMessage(Channel? channel, IActionChatMessage message)
    {
        if (channel == null || !MayShow(channel, message.AppendToName, message.SenderName, message.IsAdmin)) return;
        var (name, text) = Bold(message.SenderName);
        channel.AddActionMsg(IsMe(message.SenderName), message.SenderName, _chatColorManager.GetColorFor(message.SenderName), name,
            message.Message, text, null);
        Shown();
    }

    (bool Name, bool Text) Bold(string name)
    {
        var text = _chatConfig.EnableOwnNameAndTextInBold && IsMe(name);
        return (text || _chatConfig.EnableBoldChatNames, text);
    }

    /// <summary>Nobody hears whom he ignores, nor, in a room, whoever isn't there.</summary>
    bool MayShow(Channel channel, string toName, string name, bool isAdmin)
    {
        if (_chatIgnoreManager.IsIgnoredForChannel(channel.Type, 0, name)
            || !CheckStatus(name, toName, isAdmin, isPrivate: false)) return false;
        if (!isAdmin && Players.GetByName(name) == null && !IsMe(name) && !_membershipManager.CurrentUserMembership.HasFlag(Flags.Admin)
            && channel.Type.type is not (ChatType.Types.VIP or ChatType.Types.LANG or ChatType.Types.ADMIN or ChatType.Types.TUTORIAL
                or ChatType.Types.CLAN or ChatType.Types.LIVEBINGO or ChatType.Types.LOBBY_EXT)) return false;
        TellTime(channel);
        return true;
    }

    void TellTime(Channel channel)
    {
        if (!ShouldPrecedeUnreadMessagesByTimestamp
            || (channel == ActiveChannel ? channel.ShowsTimeStamp : HistoryManager.HasUnreadMessage(channel, onlyChat: true))) return;
        if (channel == ActiveChannel) channel.ShowsTimeStamp = true;
        HistoryManager.AddInfoMessage(channel, Text("LB_CHAT_TIMESTAMP_LINE").Replace("<time>", TimeStamp(DateTime.Now)));
    }

    static string TimeStamp(DateTime time)
    {
        try { return time.ToString(Env.GetString("CHAT_TIMESTAMP_PATTERN", "HH:mm")); }
        catch (FormatException) { return time.ToString("HH:mm"); }
    }

    // ---- who may write to the player

    /// <param name="toName">For private lines: whether they go to somebody or come from him.</param>
    bool CheckStatus(string name, string toName, bool isAdmin, bool isPrivate)
    {
        if (isAdmin || IsMe(name) || IsOwn(toName)) return true;
        if (_chatConfig.EnablePrivacyChatSettings && _chatUserConfig.MessagesStatus.Value == Protocol.CHAT_STATUS_NOBODY)
        {
            DeclineMsg(name);
            return false;
        }
        if (!isPrivate || _chatUserConfig.PrivateMessagesSettings != Protocol.CHAT_STATUS_ONLY_BUDDYLIST) return true;
        if (_currentUserStatusManager.GetCurrentUserPersonalStatus() == Protocol.STATUS_INVISIBLE
            || (_friendsManager.GetFriend(name)?.BuddyAttributes & 0xFFFF) == Friend) return true;
        DeclineMsg(name);
        return false;
    }

    void DeclineMsg(string name) => Irc?.DeclineMsg(name);

    /// <summary>The line goes to the other one of the talk.</summary>
    static bool IsOwn(string toName) => toName.Equals(Text("LB_CHAT_PREFIX_TO"), StringComparison.OrdinalIgnoreCase);

    // ---- private lines

    public void AddPrivateChatMessage(IPrivateChatMessage message)
    {
        if (_chatIgnoreManager.IsIgnoredForChannel(ChatType.PRIVAT, 0, message.SenderName)) return;
        var own = IsOwn(message.ToName);
        var name = own ? _currentUserManager.Name ?? "" : message.SenderName;
        var bold = own && _chatConfig.EnableOwnNameAndTextInBold;
        var channel = GetPrivateChannel(message.SenderName, create: true, isAdmin: false);
        if (message.Message.StartsWith("/me ", StringComparison.Ordinal))
            channel?.AddActionMsg(own, name, _chatColorManager.GetColorFor(name), bold, message.Message[4..], bold, null);
        else
            AddMessage(channel, own, name, _chatColorManager.GetColorFor(name), bold || _chatConfig.EnableChatBoldNames, message.Message,
                bold);
        Shown();
        UpdateUnreadMsg();
        HighlightChannel(channel);
    }

    /// <summary>Draws a private line.</summary>
    protected abstract void AddMessage(Channel? channel, bool fromMe, string playerName, Color color, bool boldName, string message,
        bool boldMessage);

    /// <summary>A private line has come that isn't in sight.</summary>
    public void ShowNotifyPrivateChatMessage(IPrivateChatMessage message)
    {
        var own = IsOwn(message.ToName);
        if (!own && !message.IsSystem && _currentUserStatusManager.GetCurrentUserPersonalStatus() == Protocol.STATUS_AWAY)
            Irc?.SendAFKMsg(message.SenderName);
        if (GetPrivateChannel(message.SenderName, create: true, isAdmin: false) is not { } channel) return;
        if (!own && channel.IsVirgin) Play("newplayermsg");
        else if (!own && HistoryManager.HasUnreadMessage(channel, onlyChat: true)) Play("existingplayermsg");
        ChatPresenter?.PrivateMsgPanel?.NewMessage(channel, own ? _currentUserManager.Name ?? "" : message.SenderName, message.Message);
        UpdateUnreadMsg();

        static void Play(string sound) => Sounds.PlayGroupSound(AudioGroup.SfxMain, sound);
    }

    public void AddPrivateChatChannel(string toName, string name, bool isAdmin)
    {
        if (!CheckStatus(name, toName, isAdmin, isPrivate: true)
            || _chatIgnoreManager.IsIgnoredForChannel(ChatType.PRIVAT, 0, name)) return;
        if ((Players.GetByName(name) ?? _friendsManager.GetFriend(name)) is { } known) name = known.Name;
        else Env.GetClient().AddMsg(new Msg.Str(Protocol.C_CHECK_NAME, name));
        if (GetPrivateChannel(name, create: true, isAdmin) is { } channel) HistoryManager.AddChannel(channel);
    }

    // ---- the game's own lines

    public virtual bool AddInfoMessage(IChatInfoMessage message) =>
        AddInfoMessageImpl(string.IsNullOrEmpty(message.PlayerName) ? ActiveChannel : GetChannel(message.PlayerName), message.Message,
            message.Color ?? _chatColorManager.ChatInfoColor);

    protected bool AddInfoMessageImpl(Channel? channel, string text, Color color)
    {
        if (channel == null) return false;
        channel.AddInfoMsg(text, color);
        Shown();
        return true;
    }

    public void AddAnnouncement(Channel? channel, IAnnouncementChatMessage message)
    {
        if (channel == null) return;
        channel.AddAnnouncement(message.Type, message.Message, false);
        Shown(channel);
    }

    // ---- the staff

    public void AddAdminMessage(Channel? channel, IAdminChatMessage message)
    {
        if (channel == null) return;
        var (head, text) = message.Message.Trim().Split(' ', 2) is [var first, var rest]
            ? (first, rest.Trim())
            : ("", message.Message.Trim());
        var group = head.IndexOf('#') is > 0 and var at ? head[..at] : null;
        if (message.IsAnnounce)
        {
            if (group != null && !int.TryParse(group, out _)) return;
            channel.AddAnnouncement(ChatAnnouncementType.NOTICE, text, false);
        }
        else
        {
            var (number, icon) = group == null ? (-1, head) : Staff(group);
            channel.AddAdminMsg(IsMe(message.SenderName), message.SenderName, _chatColorManager.GetColorFor(message.SenderName), false,
                text, false, number, icon);
        }
        Shown(channel);
    }

    /// <summary>The number of a group of the staff and its icon, from either of the two forms in which they come.</summary>
    static (int Group, string Icon) Staff(string block)
    {
        const string segment = "_adminIconSegment";
        var group = int.TryParse(block.EndsWith(segment, StringComparison.Ordinal) ? block[..^segment.Length] : block, out var number)
            ? number
            : 1;
        if (group is 1 or 2) return (group, group == 2 ? "icon_admin_medium" : "icon_medewerker_medium");
        OrbLog.LogError(LogType.Chat, "Wrong Admin Group number: {0}", group);
        return (group, "");
    }

    /// <summary>Some services tell news to all channels.</summary>
    public void AddChatNotice(IChatNoticeMessage message)
    {
        if (Env.GetString("IRC_BOTS", null) is not { } bots) return;
        if (ircBots == null)
        {
            ircBots = bots.Split(',', StringSplitOptions.RemoveEmptyEntries);
            var prefix = Text("LB_NOTICE_PREFIX");
            noticePrefix = !string.IsNullOrEmpty(Env.GetString(prefix, null)) ? prefix + " " : "";
        }
        if (!ircBots.Contains(message.SenderName)) return;
        // Each is in the table under two names.
        foreach (var channel in Channels.Values.Distinct().ToArray())
            channel.TextPane.AddAnnouncement(ChatAnnouncementType.NOTICE, noticePrefix + message.Message.Trim(), false);
    }

    // ---- players who were sent away

    void TellKick(Channel channel, string nick, string reason)
    {
        HistoryManager.AddInfoMessage(channel, nick + " was kicked from the channel");
        HistoryManager.AddInfoMessage(channel, "reason: " + reason);
    }

    public void AddKickInfoMessage(Channel? channel, IKickInfoChatMessage message)
    {
        if (channel != null && Players.GetByName(message.SenderName) != null)
        {
            TellKick(channel, message.SenderName, message.Message);
            return;
        }
        kickedMessages.Add(new(channel?.IrcChannel ?? "", message.SenderName, message.Message));
        Env.GetClient().AddMsg(new Msg.Str(Protocol.C_IS_PLAYER_ONLINE, message.SenderName));
    }

    public void AddKickInfoMessage(string nick, bool exist)
    {
        foreach (var kick in kickedMessages.Where(k => k.Nick.Equals(nick, StringComparison.OrdinalIgnoreCase)).ToArray())
        {
            kickedMessages.Remove(kick);
            if (exist && Channels.TryGetValue(kick.Channel, out var channel)) TellKick(channel, kick.Nick, kick.Reason);
        }
    }
}
