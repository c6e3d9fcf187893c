using System.Collections;
using com.orbalt.nio.single;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Client;
using Orb.Common.Util;
using Orb.Common.Util.support;
using Orb.Framework.Core.Timers;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;

namespace Orb.Common.Chat;

/// <summary>
/// Speaks to the chat server: signs in, joins channels, sends lines, and tells its owner what arrives. A lost connection comes back
/// by itself, with all channels, until somebody disconnects.
/// </summary>
public sealed class IRCClient
{
    /// <summary>Opens and closes the number of a line that wants to be confirmed.</summary>
    public const char MUID_MARKER = '\u0002';
    const int FramedHead = 33, FirstPause = 2;

    readonly IRCChat output;
    readonly ChatConfig config;
    readonly ICurrentUserManager _currentUserManager;
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly ITimer disconnectChecker;
    readonly HashSet<string> historyCommands = ["gesture"];
    readonly Dictionary<string, string> channelLastMuid = [];

    Connector? connector;
    IRCConnection? connection;
    Routine? messagesChecker;
    string nick;
    string currentServer = "";
    bool connected, logined, fallback, vhostFlag, proxy, proxySuccess, disableProxy, joinsLater;
    int greeted;
    int pause = FirstPause;
    double openedAt;

    public IRCClient(IRCChat output, ChatConfig config, ICurrentUserManager currentUserManager,
        ICurrentUserMembershipManager membershipManager, TimerPool timerPool)
    {
        this.output = output;
        this.config = config;
        _currentUserManager = currentUserManager;
        _membershipManager = membershipManager;
        nick = EncodeNick(currentUserManager.Name ?? "");
        messagesChecker = Routines.Run(CheckMessages());
        disconnectChecker = timerPool.Get();
        CheckIn(CheckDelay);
    }

    static int CheckDelay => Math.Max(1, Env.GetInt("CHAT_CHECK_DELAY", 32));

    /// <summary>Nobody wants a connection now.</summary>
    public bool Stop { get; private set; }

    /// <summary>Signed in, while the game itself has loaded.</summary>
    public bool IsConnected => connected && logined && Env.GetClient()?.StateId != Protocol.STATE_LOADING;

    public string Nick => nick;
    public string StatusMsg => IsConnected ? currentServer : "disconnected";

    // ---- the connection

    public void Connect()
    {
        Stop = false;
        if (connected || connector is { IsConnecting: true })
        {
            OrbLog.LogWarning(LogType.Chat, "[IRClient] Can't be Connecting - already connected: {0}", connected);
            // The key may have got lost between two rooms.
            if (connected && !logined) output.ReqChatKey();
            return;
        }
        connection?.Close();
        (logined, vhostFlag, proxySuccess) = (false, false, false);
        var target = Target();
        currentServer = $"{target.Address}:{target.Port}";
        OrbLog.Log(LogType.Chat, LogLevel.Info, "Connecting to IRC: {0}", currentServer);
        proxy = (target.EnableSSL ? target.ProxyAddress : target.ProxyAddressNoSSL) != null;
        connector?.Stop();
        connector = new Connector(target, OnConnected, () => !connected);
        connector.Start(1, () => CheckIn(pause));
    }

    ConnectionConfig Target()
    {
        var plain = Env.GetString("CHAT_SERVER_NONSSL", null);
        string? Proxy(string key) => disableProxy ? null : Env.GetString(key, null);
        return new()
        {
            Address = plain ?? config.WebSocketChatServerAddress,
            Port = plain != null ? Env.GetInt("CHAT_IRC_PORT_NONSSL", 0) : config.WebSocketChatIrcPort,
            EnableSSL = Env.GetBoolean(Env.Exists("CHAT_ENABLE_SSL") ? "CHAT_ENABLE_SSL" : "ENABLE_SSL"),
            ProxyAddress = Proxy("PROXY_ADDRESS"), ProxyPort = Env.GetInt("PROXY_PORT", 0),
            ProxyAddressNoSSL = Proxy("PROXY_ADDRESS_NONSSL"), ProxyPortNoSSL = Env.GetInt("PROXY_PORT_NONSSL", 0),
            SocketConnectionTimeoutMs = Env.GetInt("SOCKET_CONNECTION_TIMEOUT_MS", 5000),
        };
    }

    void OnConnected(Stream stream)
    {
        connection = new IRCConnection(stream, this);
        (connected, openedAt) = (true, Clock.RealNow);
        OrbLog.Log(LogType.Chat, LogLevel.Info, "Connected to IRC: {0}", currentServer);
        Login();
    }

    void Login()
    {
        // Perhaps somebody else plays now than at the start.
        if (!string.IsNullOrEmpty(_currentUserManager.Name)) nick = EncodeNick(_currentUserManager.Name);
        SendMessage(new IRCMessage("PASS", config.ChatIrcPassword));
        SendMessage(new IRCMessage("NICK", nick));
        SendMessage(new IRCMessage("USER", nick, "0", "0", nick));
    }

    IEnumerator CheckMessages()
    {
        while (true)
        {
            yield return null;
            if (connection is not { } open) continue;
            if (joinsLater && IsConnected)
            {
                joinsLater = false;
                Rejoin("");
            }
            try
            {
                if (open.IsConnected)
                {
                    var alive = open.ProcessIncomingMessages();
                    // A handler may have left the connection, or taken another one.
                    if (open != connection) continue;
                    open.SendOutgoingMessages();
                    if (alive) continue;
                }
                OnLost();
            }
            catch (Exception e) { OrbLog.LogException(e); }
        }
    }

    void OnLost()
    {
        connection?.Close();
        connection = null;
        (connected, logined) = (false, false);
        var refused = proxy && !proxySuccess;
        disableProxy |= refused;
        if (Stop) return;
        CheckIn(pause);
        // The proxy doesn't lead there, and the direct way needs no patience.
        if (refused) Connect();
    }

    void CheckIn(int seconds) => disconnectChecker.StartTimer(Epoch.Current + seconds, CheckConnection);

    /// <summary>Mends what is lost: the whole connection, or single channels.</summary>
    void CheckConnection()
    {
        // The server has taken the connection and then forgotten it.
        if (connected && !logined && Clock.RealNow - openedAt > CheckDelay) OnLost();
        if (connected)
        {
            CheckIn(CheckDelay);
            if (logined && Env.GetBoolean("CHAT_CHECK_IS_ENABLED")) SendMessage(new IRCMessage("whois " + nick));
            return;
        }
        pause = Math.Min(pause * 2, CheckDelay);
        CheckIn(pause);
        if (Stop || connector is { IsConnecting: true } || string.IsNullOrEmpty(_currentUserManager.Name)) return;
        OrbLog.Log(LogType.Chat, LogLevel.Info, "reconnect to IRC");
        Connect();
    }

    public void Disconnect(bool stopListener, bool reconnect)
    {
        connector?.Stop();
        if (Stop) return;
        Stop = !reconnect;
        if (!connected) return;
        OrbLog.Log(LogType.Chat, LogLevel.Info, "disconnected from irc, reconnect:{0}", reconnect);
        OnLost();
    }

    public void OnDestroy()
    {
        Disconnect(true, false);
        messagesChecker?.Stop();
        messagesChecker = null;
        disconnectChecker.Reset();
    }

    // ---- channels

    public static bool IsChannel(string s) => s is ['#' or '$' or '&', ..];

    public void DoJoin(string channel)
    {
        if (string.IsNullOrEmpty(channel)) return;
        if (!IsConnected)
        {
            joinsLater = true;
            return;
        }
        if (!IsChannel(channel)) channel = "#" + channel;
        if (channel != output.Chat.AdminChannel)
        {
            SendMessage(new IRCMessage("join", channel));
            return;
        }
        var password = Env.GetString("ADMIN_CHAT_PASSWORD", "");
        SendMessage(new IRCMessage($"join {channel} {(fallback ? Env.GetString("ADMIN_CHAT_PASSWORD_FALLBACK", "") : password)}"));
        SendMessage(new IRCMessage($"mode {channel} +k {password}"));
        fallback = !fallback;
    }

    public void DoPart(string channel)
    {
        OrbLog.Log(LogType.Chat, "part: {0}", channel);
        SendMessage(new IRCMessage("part", channel));
    }

    /// <summary>Joins every channel in which the player should be, but for those that the server has just named.</summary>
    public void Rejoin(string channels)
    {
        if (!connected || !logined) return;
        if (!vhostFlag)
        {
            vhostFlag = true;
            output.Vhost();
        }
        var present = channels.Split(' ', '@', '+');
        foreach (var channel in output.Chat.ChannelList)
        {
            if (present.Contains(channel)) continue;
            DoJoin(channel);
            OrbLog.Log(LogType.Chat, "joined channel: {0}", channel);
        }
    }

    // ---- sending

    /// <param name="send">False shows the line to the player himself and to nobody else.</param>
    public void DoMsg(string channel, string text, bool send)
    {
        OrbLog.Log(LogType.Chat, LogLevel.Info, "[IRCClient] doMsg. channel - {0}, send - {1}", channel, send);
        if (text == text.ToUpperInvariant()) text = text.ToLowerInvariant();
        Say(channel, text, send);
    }

    public void DoPrivMsg(string user, string text, bool send) => Say(EncodeNick(user), text, send);

    void Say(string target, string text, bool send)
    {
        IRCMessage line;
        try { line = new IRCMessage("privmsg", target, text); }
        catch (ArgumentException e)
        {
            OrbLog.LogWarning(LogType.Chat, "Nobody can be reached like this: {0}", e.Message);
            return;
        }
        if (send) SendMessage(line);
        // The server sends a line only to the others.
        AddMessage(line);
    }

    public void SendMessage(IRCMessage line)
    {
        OrbLog.Log(LogType.Chat, LogLevel.Info, "[IRCClient] Sending Message - {0}, connection is null? => {1}", Shown(line),
            connection == null);
        connection?.Send(line);
    }

    /// <summary>Without passwords, keys, and what players say.</summary>
    static string Shown(IRCMessage line)
    {
        var words = line.getCommand().Split(' ');
        var secret = words[0] is "PASS" or "HASHAUTH" or "VHOST" or "privmsg" || words is ["join" or "mode", _, _, ..];
        return secret ? words[0] : line.ToString().TrimEnd();
    }

    /// <summary>Handles a line as if the server had sent it.</summary>
    public void AddMessage(IRCMessage line) => connection?.Add(line);

    public void ChangeNick(string newNick)
    {
        nick = EncodeNick(newNick);
        SendMessage(new IRCMessage("NICK", nick));
    }

    // ---- names

    /// <summary>Where players may use any letters, their names travel in a form that the chat server takes.</summary>
    public static string EncodeNick(string nick) =>
        Env.GetBoolean("ENABLE_IRC_MULTILANGUAGE_NAMES_SUPPORT")
            ? "]" + Base64.byteArrayToIrcBase64(System.Text.Encoding.UTF8.GetBytes(nick))
            : nick;

    public static string DecodeNick(string nick)
    {
        if (nick is not [']', ..]) return nick;
        try { return new System.Text.UTF8Encoding(false, true).GetString(Base64.ircBase64ToByteArray(nick[1..])); }
        catch (Exception e) when (e is ArgumentException or IndexOutOfRangeException) { return nick; }
    }

    // ---- what arrives

    public void ProcessMessage(IRCMessage line)
    {
        if (proxy) proxySuccess = true;
        var p = line.getParameters();
        var chat = output.Chat;
        switch (line.getCommand().ToLowerInvariant())
        {
            case "onjoin": FetchHistory(p); break;
            case "history": Say(p[3].Length > 0 ? p[3][0] : ' ', p[1], p[3], DecodeNick(p[0]), isChannel: true, isHistory: true); break;
            case "ping": SendMessage(new IRCMessage("pong", p[0])); break;
            case "nick":
                if (Sender(line) == nick) nick = p[0];
                break;
            case "join":
                if (line.getPrefix().StartsWith(nick, StringComparison.Ordinal)) output.OnJoin(p[0]);
                break;
            case "kick": chat.AddKickInfoMessage(p[0], DecodeNick(p[1]), ChatQueries.Clean(p[2])); break;
            case "privmsg": OnPrivMsg(line, p[0], p[1]); break;
            case "notice":
                if (IsChannel(p[0]) || p[0] == nick) chat.AddChatNotice(Sender(line), ChatQueries.Clean(p[1]));
                break;
            case "error": output.OnError(line.getCommand(), ChatQueries.Clean(p[0]), true); break;
            case "319": Rejoin(p[2]); break;
            case "376" or "422":
                logined = true;
                pause = FirstPause;
                chat.OnConnect();
                Rejoin("");
                break;
            case "432" or "438": output.OnError(line.getCommand(), p[2], true); break;
            case "433":
                output.OnError(line.getCommand(), p[2], false);
                output.OnNameInUse();
                break;
            // The server has started over, and tells its new password soon: that the chat is back is all that players need to know.
            case "464": output.OnError(line.getCommand(), p[1], false); break;
            case "475":
                if (p[1] == chat.AdminChannel && p[0] == nick) DoJoin(p[1]);
                break;
            case "700": output.ReqChatKey(); break;
            case "001":
                // It's back only for the player who had it before.
                if (greeted == _currentUserManager.Id) chat.AddInfoMessage(Text("LB_CHAT_RECONNECT_MESSAGE"), null);
                greeted = _currentUserManager.Id;
                break;
        }
    }

    static string Sender(IRCMessage line) => line.getPrefix().Split('!')[0];

    void FetchHistory(string[] p)
    {
        if (!config.EnableGameChatHistory || !p[0].EndsWith(".history", StringComparison.Ordinal)
            || p[0].Contains(".snoop", StringComparison.Ordinal)) return;
        channelLastMuid[p[0]] = p[2];
        SendMessage(new IRCMessage("historyget", p[0], p[2], "0", "0", " "));
    }

    void OnPrivMsg(IRCMessage line, string target, string text)
    {
        // The player's own lines come from nowhere.
        var sender = line.getPrefix().Contains('!') ? ChatQueries.Clean(DecodeNick(Sender(line))) : _currentUserManager.Name ?? "";
        var marker = text.Length > 0 ? text[0] : ' ';
        if (marker == MUID_MARKER && text.IndexOf(MUID_MARKER, 1) is > 0 and var end)
        {
            SendMessage(new IRCMessage("muidconfirm", text[1..end]));
            text = text[(end + 1)..];
        }
        Say(marker, target, text, sender, IsChannel(target), isHistory: false);
    }

    void Say(char marker, string target, string text, string sender, bool isChannel, bool isHistory)
    {
        if (marker == ChatQueries.Frame) OnQuery(text, target, sender, isChannel, isHistory);
        else if (text.Length > FramedHead && text[FramedHead] == ChatQueries.Frame) OnHeadedQuery(text, target, sender);
        else if (isChannel) output.Chat.AddChatMessage0(target, sender, ChatQueries.Clean(text), false, isHistory);
        else output.OnPrivMsg(sender, DecodeNick(target), ChatQueries.Clean(text), false, false);
    }

    static (string Word, string Message) Split(string framed)
    {
        var blank = framed.IndexOf(' ');
        var end = Math.Max(1, framed.Length - 1);
        return blank < 0 ? (framed[1..end], "") : (framed[1..blank], ChatQueries.Clean(framed[(blank + 1)..Math.Max(blank + 1, end)]));
    }

    static ChatQuery? QueryOf(string word)
        => Enum.TryParse<ChatQuery>(word, ignoreCase: true, out var query) && !char.IsAsciiDigit(word[0]) && word[0] != '-' ? query : null;

    void OnQuery(string text, string target, string sender, bool isChannel, bool isHistory)
    {
        var (word, message) = Split(text);
        if (isHistory && !historyCommands.Contains(word.ToLowerInvariant()) || word == "") return;
        var (chat, receiver) = (output.Chat, DecodeNick(target));
        switch (QueryOf(word))
        {
            case ChatQuery.Action: output.OnAction(target, sender, message); break;
            case ChatQuery.AdminMsg when isChannel: chat.AddChatMessage0(target, sender, message, true, false); break;
            case ChatQuery.AdminMsg: output.OnPrivMsg(sender, receiver, message, true, false); break;
            case ChatQuery.AdminSay: output.AdminSay(target, sender, message); break;
            case ChatQuery.AdminSayAnno: output.AdminAnnounce(target, sender, message); break;
            case ChatQuery.AdminWanted:
                if (_membershipManager.CurrentUserMembership.HasFlag(Flags.Admin) && Env.GetBoolean("GRANT_PERMISSION_ADMINCHAT"))
                    chat.AddAdminWanted(target, message, Color.darkGreen);
                break;
            case ChatQuery.Afk: output.OnPrivMsg(sender, receiver, message, false, true); break;
            case ChatQuery.DeclineMsg:
                if (!isChannel && !sender.Equals(_currentUserManager.Name, StringComparison.OrdinalIgnoreCase))
                    chat.AddInfoMessage(sender, Text("LB_CHAT_SORRY_YOUR_MESSAG_DID_NOT_ARRIVE"), null);
                break;
            case ChatQuery.Ping: AnswerPing(sender, message); break;
            case ChatQuery.VipMsg when isChannel: chat.AddChatMessage0(target, sender, message, false, false); break;
            case ChatQuery.VipMsg: output.OnPrivMsg(sender, receiver, message, false, false); break;
        }
    }

    /// <summary>Some servers put a head of fixed length before the frame; it stays before the text.</summary>
    void OnHeadedQuery(string text, string target, string sender)
    {
        var (word, message) = Split(text[FramedHead..]);
        var head = ChatQueries.Clean(text[..FramedHead]);
        switch (word == "" ? null : QueryOf(word))
        {
            case ChatQuery.Action: output.OnAction(target, sender, head + message); break;
            case ChatQuery.AdminSay:
                output.AdminSay(target, sender, head + message);
                OrbLog.Log(LogType.Chat, "ADMINSAY :{0} {1} {2}", target, sender, message);
                break;
            case ChatQuery.AdminSayAnno:
                output.AdminAnnounce(target, sender, head + message);
                OrbLog.Log(LogType.Chat, "ADMINSAYANNO :{0} {1} {2}", target, sender, message);
                break;
            case ChatQuery.Ping: AnswerPing(sender, message); break;
        }
    }

    void AnswerPing(string sender, string message)
        => SendMessage(new IRCMessage("notice", sender, $"{ChatQueries.Frame}PING {message}{ChatQueries.Frame}"));
}
