using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.CurrentUser.Status;
using Orb.Common.Chat.History;
using Orb.Common.Client;
using Orb.Common.Util.support;
using Orb.Framework.Core.Timers;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

/// <summary>Between the chat and its connection: gives typed lines the form that they need, and makes records of what arrives.</summary>
public class IRCChat
{
    /// <summary>The player is called so while his name is still held elsewhere.</summary>
    public const string TEMP_NICK_PREFIX = "tmp_nick_";

    readonly ICurrentUserManager _currentUserManager;
    readonly ICurrentUserMembershipManager _currentUserMembershipManager;
    readonly IChatColorManager _chatColorManager;
    readonly IChatManager _chatManager;
    readonly IRCClient _irc;

    public IRCChat(ICurrentUserManager currentUserManager, ICurrentUserMembershipManager membershipManager,
        IChatColorManager chatColorManager, IChatManager chatManager,
        IHistoryManager historyManager, ChatConfig chatConfig, TimerPool timerPool)
    {
        _currentUserManager = currentUserManager;
        _currentUserMembershipManager = membershipManager;
        _chatColorManager = chatColorManager;
        _chatManager = chatManager;
        Chat = new ChatProxy(historyManager, chatConfig);
        _irc = new IRCClient(this, chatConfig, currentUserManager, membershipManager, timerPool);
    }

    public ChatProxy Chat { get; }

    /// <summary>Who last wrote to the player in private.</summary>
    public static string LastReceivedUserName { get; set; } = "";

    public virtual bool IsConnected => _irc.IsConnected;
    public string StatusMsg => _irc.StatusMsg;
    public bool IsTempNick => IRCClient.DecodeNick(_irc.Nick).StartsWith(TEMP_NICK_PREFIX, StringComparison.Ordinal);

    public void Connect() => _irc.Connect();
    public void Disconnect(bool stopListener) => _irc.Disconnect(false, false);
    public virtual void JoinChannel(string channel) => _irc.DoJoin(channel);
    public virtual void PartChannel(string channel) => _irc.DoPart(channel);
    public virtual void Rejoin(string channels) => _irc.Rejoin(channels);
    public virtual void ChangeNick(string newNick) => _irc.ChangeNick(newNick);

    public virtual void OnDestroy() => _irc.OnDestroy();

    // ---- sending

    /// <summary>A line that the player has typed. Others see from its form what kind of player he is.</summary>
    /// <returns>False when there is nobody to take it.</returns>
    public virtual bool ProcessUserInput(string channel, string message, string? chatLang, int recipient)
    {
        if (IsTempNick || !IsConnected || message.StartsWith('/')) return false;
        _irc.DoMsg(channel, Framed(message), !_chatManager.IsSilenced(chatLang));
        return true;
    }

    /// <summary>The same text from staff, members and others.</summary>
    public string Framed(string message)
    {
        var membership = _currentUserMembershipManager.CurrentUserMembership;
        return (membership & (Flags.Admin | Flags.Employee)) != 0 ? ChatQuery.AdminMsg.Of(message)
            : (membership & (Flags.Vip | Flags.SVip)) != 0 ? ChatQuery.VipMsg.Of(message)
            : ChatQueries.Clean(message);
    }

    bool MaySpeak => !_chatManager.IsSilenced(_chatManager.ActiveChannel?.Language);

    public void DoMsg(string channel, string message) => _irc.DoMsg(channel, message, MaySpeak);
    public void DoPrivateMsg(string user, string message) => _irc.DoPrivMsg(user, message, MaySpeak);

    public virtual void DeclineMsg(string name) => _irc.DoPrivMsg(name, ChatQuery.DeclineMsg.Of(), true);
    public virtual void SendAFKMsg(string name) => _irc.DoPrivMsg(name, ChatQuery.Afk.Of(Service<IAfkStatusManager>().AfkMessage), true);
    public virtual void SendChatKey(string key) => _irc.SendMessage(new IRCMessage("HASHAUTH " + key, " "));

    public virtual void Vhost()
    {
        if (Env.Exists("VHOST_LOGIN") && Env.Exists("VHOST_PASS"))
            _irc.SendMessage(new IRCMessage($"VHOST {Env.GetString("VHOST_LOGIN")} {Env.GetString("VHOST_PASS")}", " "));
    }

    /// <summary>The game server has the key with which the player proves who he is.</summary>
    public void ReqChatKey() => Env.GetClient().AddMsg(new Msg.Bool(Protocol.C_REQ_CHAT_KEY, IsTempNick));

    // ---- what arrives

    public void OnJoin(string channel) => OrbLog.Log(LogType.Chat, "joined {0}", channel);
    public void OnMsg(string channel, string nick, string msg, bool isAdmin, bool isHistory)
        => Chat.AddChatMessage0(channel, nick, msg, isAdmin, isHistory);
    public void OnNotice(string nick, string notice) => Chat.AddChatNotice(nick, notice);
    public void OnKick(string channel, string nick, string reason) => Chat.AddKickInfoMessage(channel, nick, reason);

    public void OnAction(string channel, string nick, string action)
    {
        if (IRCClient.IsChannel(channel))
            Chat.AddChatMessage1(channel, "*", nick, action, GetNameColor(nick), _chatColorManager.ChatActionColor);
        else OnPrivMsg(nick, IRCClient.DecodeNick(channel), "/me " + action, false, false);
    }

    public virtual void AdminSay(string channel, string nick, string action)
        => Chat.AddAdminMessage(channel, nick, action, _chatColorManager.ChatAdminSayColor);
    public virtual void AdminAnnounce(string channel, string nick, string action)
        => Chat.AddAdminAnnounce(channel, nick, action, _chatColorManager.ChatAdminSayColor);

    public void OnPrivMsg(string nickFrom, string nickTo, string msg, bool isAdmin, bool isSystem)
    {
        var system = Env.GetString("OMNIPRESENT");
        if (nickTo.Equals(system, StringComparison.OrdinalIgnoreCase)) return;
        if (nickFrom.Equals(system, StringComparison.OrdinalIgnoreCase))
        {
            if (msg.StartsWith("700", StringComparison.Ordinal)) ReqChatKey();
            return;
        }
        if (nickFrom != _currentUserManager.Name) LastReceivedUserName = nickFrom;
        var own = nickFrom.Equals(_currentUserManager.Name, StringComparison.OrdinalIgnoreCase);
        if (own) Env.GetClient().AddMsg(new Msg.Str(Protocol.C_IS_PLAYER_ONLINE, nickTo));
        Chat.AddPrivateChatMessage(Text(own ? "LB_CHAT_PREFIX_TO" : "LB_CHAT_PREFIX_FROM"), own ? nickTo : nickFrom, msg, isAdmin,
            isSystem);
    }

    public void OnError(string chatCommand, string error, bool addChatMessage)
    {
        OrbLog.LogError(LogType.Chat, "[IRCChat] OnError - {0}: {1}", chatCommand, error);
        if (addChatMessage) Chat.AddInfoMessage(_chatManager.LobbyChannel, "Error occured: " + error, _chatColorManager.ChatInfoColor);
    }

    /// <summary>Perhaps the player's own lost connection holds the name.</summary>
    public void OnNameInUse()
    {
        ChangeNick(TEMP_NICK_PREFIX + _currentUserManager.Id);
        _chatManager.ApiIRC("kill");
    }

    public Color GetNameColor(string name) => Env.IsWebOrWindows ? _chatColorManager.NameForeground : _chatColorManager.GetColorFor(name);
}
