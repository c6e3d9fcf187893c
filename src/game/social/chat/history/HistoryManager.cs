using Orb.Common.Util.support;

namespace Orb.Common.Chat.History;

public interface IObserver
{
    /// <summary>Lines wait to be shown.</summary>
    void Update();
}

public interface ISubject<in T>
{
    void Subscribe(T observer);
    void Unsubscribe(T observer);
    void NotifyAll();
}

/// <summary>Everything that was said in each channel, and what of it the player hasn't seen.</summary>
public interface IHistoryManager : ISubject<IChatManager>
{
    /// <summary>Lines that are due now, by the names of their channels.</summary>
    IReadOnlyDictionary<string, List<IChatMessage>> MessagesToDisplay { get; }
    void AddChannel(Channel channel);
    void RemoveChannel(Channel channel);

    /// <summary>The player sees the channel now, and with it what waited there.</summary>
    void AddUnreadMessages(Channel? channel);
    bool HasUnreadMessage(Channel channel, bool onlyChat);
    int UnreadMessage(Channel channel, bool onlyChat);
    List<IChatMessage> MessagesFor(string ircChannel);
    List<IChatMessage> UnreadMessagesFor(string ircChannel);

    /// <summary>Where the player should be on the chat server.</summary>
    LinkedList<string> ChannelList { get; }
    void AddMessage(string ircChannel, IChatMessage message);
    void AddPrivateMessage(string ircChannel, IPrivateChatMessage message);

    /// <summary>A line of the game itself, in the current channel.</summary>
    void AddInfoMessage(string message, Color? color = null, string? playerName = null);
    void AddInfoMessage(Channel? channel, string message, Color? color = null, string? playerName = null);
    void AddAnnouncementMessage(string ircChannel, IAnnouncementChatMessage message);
    void AddAnnouncementPrivateMessage(string ircChannel, IAnnouncementChatMessage message, bool isAdmin);
    void OnConnect();
}

public class HistoryManager(IChatManager _chatManager) : IHistoryManager
{
    /// <summary>Nobody scrolls back further, and a long evening has many lines.</summary>
    const int MostKept = 500;

    /// <summary>The lines of one channel.</summary>
    sealed class Lines
    {
        public readonly List<IChatMessage> All = [], Unseen = [];

        public void Store(IChatMessage message) => Add(All, message);
        public void Hold(IChatMessage message) => Add(Unseen, message);

        static void Add(List<IChatMessage> list, IChatMessage message)
        {
            if (list.Count >= 2 * MostKept) list.RemoveRange(0, list.Count - MostKept);
            list.Add(message);
        }
    }

    readonly List<IChatManager> _observers = [];
    readonly Dictionary<string, Lines> _history = [];
    readonly List<Channel> _channels = [];

    public IReadOnlyDictionary<string, List<IChatMessage>> MessagesToDisplay { get; private set; }
        = new Dictionary<string, List<IChatMessage>>();

    // ---- who shows the lines

    public void Subscribe(IChatManager observer)
    {
        if (_observers.Contains(observer))
            OrbLog.LogError(LogType.Chat, "Can't subscribe {0} to History Manager, already observing", observer.GetType().Name);
        else _observers.Add(observer);
    }

    public void Unsubscribe(IChatManager observer)
    {
        if (!_observers.Remove(observer))
            OrbLog.LogError(LogType.Chat, "Can't Unsubscribe {0} to History Manager, its not observing", observer.GetType().Name);
    }

    public void NotifyAll()
    {
        foreach (var observer in _observers.ToArray()) observer.Update();
    }

    void SendMessages(string ircChannel, params IEnumerable<IChatMessage> messages)
    {
        // Whoever shows a line may put another one before it.
        var outer = MessagesToDisplay;
        MessagesToDisplay = new Dictionary<string, List<IChatMessage>> { [ircChannel] = [.. messages] };
        try { NotifyAll(); }
        finally { MessagesToDisplay = outer; }
    }

    // ---- channels

    Lines Open(string ircChannel) => _history.TryGetValue(ircChannel, out var lines) ? lines : _history[ircChannel] = new Lines();

    public void AddChannel(Channel channel)
    {
        if (_channels.Contains(channel))
        {
            OrbLog.LogWarning(LogType.Chat, "Channel {0} ({1}) was already added in HistoryManager", channel.Type, channel.IrcChannel);
            return;
        }
        Open(channel.IrcChannel);
        _channels.Add(channel);
    }

    public void RemoveChannel(Channel channel)
    {
        if (!_channels.Remove(channel))
        {
            OrbLog.LogWarning(LogType.Chat, "Channel {0} ({1}) is not in HistoryManager", channel.Type, channel.IrcChannel);
            return;
        }
        if (!_channels.Exists(c => c.IrcChannel == channel.IrcChannel)) _history.Remove(channel.IrcChannel);
    }

    public LinkedList<string> ChannelList => new(_observers.SelectMany(o => o.GetChannelList()).Distinct());

    // ---- unseen lines

    public void AddUnreadMessages(Channel? channel)
    {
        if (channel == null)
        {
            OrbLog.LogError(LogType.Chat, "Can't add unread message to null channel!");
            return;
        }
        if (!_history.TryGetValue(channel.IrcChannel, out var lines) || lines.Unseen.Count == 0) return;
        // A pane has no room for more.
        var unseen = lines.Unseen.TakeLast(TextPane.MAX_PARAGRAPHS_COUNT).ToArray();
        lines.Unseen.Clear();
        SendMessages(channel.IrcChannel, unseen);
    }

    public bool HasUnreadMessage(Channel channel, bool onlyChat) => UnreadMessage(channel, onlyChat) > 0;

    public int UnreadMessage(Channel channel, bool onlyChat) =>
        _history.TryGetValue(channel.IrcChannel, out var lines)
            ? onlyChat ? lines.Unseen.Count(m => m is ChatMessage or IPrivateChatMessage or AdminWantedMessage) : lines.Unseen.Count
            : 0;

    public List<IChatMessage> MessagesFor(string ircChannel) => _history.TryGetValue(ircChannel, out var lines) ? lines.All : [];
    public List<IChatMessage> UnreadMessagesFor(string ircChannel)
        => _history.TryGetValue(ircChannel, out var lines) ? [.. lines.Unseen] : [];

    // ---- new lines

    bool IsShown(string ircChannel) => _observers.Exists(o => o.IsChannelActiveAndVisible(ircChannel));

    public void AddMessage(string ircChannel, IChatMessage message)
    {
        if (ircChannel == "") ircChannel = _chatManager.ActiveChannel?.IrcChannel ?? "";
        if (ircChannel == "")
        {
            // Nobody is anywhere yet: whoever opens a channel first finds it there.
            foreach (var each in _history.Values)
            {
                each.Store(message);
                each.Hold(message);
            }
            return;
        }
        if (!_history.ContainsKey(ircChannel))
        {
            if (message is IPrivateChatMessage talk) _chatManager.AddPrivateChatChannel(talk.ToName, talk.SenderName, talk.IsAdmin);
            else Open(ircChannel);
        }
        if (!_history.TryGetValue(ircChannel, out var lines)) return;
        lines.Store(message);
        if (IsShown(ircChannel))
        {
            SendMessages(ircChannel, message);
            return;
        }
        lines.Hold(message);
        foreach (var channel in _channels.Where(c => c.IrcChannel == ircChannel).ToArray()) channel.ReceivedMessage(message);
    }

    public void AddPrivateMessage(string ircChannel, IPrivateChatMessage message)
    {
        if (!_history.ContainsKey(ircChannel)) _chatManager.AddPrivateChatChannel(message.ToName, message.SenderName, message.IsAdmin);
        // Whoever writes a name as he likes means the same talk.
        ircChannel = NameOf(ircChannel);
        if (!_history.TryGetValue(ircChannel, out var lines)) return;
        lines.Store(message);
        if (_chatManager.IsChannelActiveAndVisible(ircChannel))
        {
            SendMessages(ircChannel, message);
            return;
        }
        lines.Hold(message);
        _channels.Find(c => c.IrcChannel == ircChannel)?.ReceivedMessage(message);
    }

    string NameOf(string ircChannel) => _history.ContainsKey(ircChannel)
        ? ircChannel
        : _channels.Find(c => c is ChannelPrivate && c.IrcChannel.Equals(ircChannel, StringComparison.OrdinalIgnoreCase))?.IrcChannel
        ?? ircChannel;

    public void AddInfoMessage(string message, Color? color = null, string? playerName = null)
    {
        var active = _chatManager.ActiveChannel;
        AddInfoMessage(active == null || active.Type == ChatType.PRIVAT ? _chatManager.LobbyChannel : active, message, color, playerName);
    }

    public void AddInfoMessage(Channel? channel, string message, Color? color = null, string? playerName = null) =>
        AddMessage(channel?.IrcChannel ?? "", new ChatInfoMessage(message, color, playerName));

    public void AddAnnouncementMessage(string ircChannel, IAnnouncementChatMessage message)
    {
        var lines = Open(ircChannel);
        lines.Store(message);
        if (IsShown(ircChannel)) SendMessages(ircChannel, message);
        else lines.Hold(message);
        foreach (var channel in _channels.Where(c => c.IrcChannel == ircChannel).ToArray()) channel.ReceivedMessage(message);
    }

    public void AddAnnouncementPrivateMessage(string ircChannel, IAnnouncementChatMessage message, bool isAdmin)
    {
        if (!_history.ContainsKey(ircChannel)) _chatManager.AddPrivateChatChannel("from", ircChannel, isAdmin);
        if (!_history.TryGetValue(ircChannel, out var lines)) return;
        lines.Store(message);
        if (_chatManager.IsChannelActiveAndVisible(ircChannel)) SendMessages(ircChannel, message);
        else lines.Hold(message);
    }

    public void OnConnect()
    {
        foreach (var observer in _observers.ToArray())
            if (observer.Irc != null)
                observer.Connect();
    }
}
