using Orb.Bingo.Ignore;
using Orb.Common.Chat.History;
using ICurrentUserManager = Orb.Bingo.CurrentUser.ICurrentUserManager;
using SLoadedSync = Orb.Common.Core.SLoadedSync;

namespace Orb.Common.Chat.Ignore;

/// <summary>Whose lines the player doesn't see, and what he is told about it.</summary>
public interface IChatIgnoreManager : IDisposable
{
    /// <param name="userId">0 when only the name is known.</param>
    bool IsIgnoredForChannel(ChatType type, int userId, string userName);
    void ShowIgnoredList();
}

public sealed class ChatIgnoreManager : IChatIgnoreManager
{
    readonly IIgnoreManager _ignoreManager;
    readonly IHistoryManager _historyManager;
    readonly ICurrentUserManager _currentUserManager;
    readonly IChatManager _chatManager;
    readonly IMessageSubscriber _messageSubscriber;

    public ChatIgnoreManager(IIgnoreManager ignoreManager, IHistoryManager historyManager, ICurrentUserManager currentUserManager,
        IChatManager chatManager, IMessageSubscriber messageSubscriber)
    {
        _ignoreManager = ignoreManager;
        _historyManager = historyManager;
        _currentUserManager = currentUserManager;
        _chatManager = chatManager;
        _messageSubscriber = messageSubscriber;
        _ignoreManager.StartIgnore += OnStart;
        _ignoreManager.StopIgnore += OnStop;
        _ignoreManager.StopIgnoreAll += OnStopAll;
        _ignoreManager.DenyIgnore += OnDenied;
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public void Dispose()
    {
        _ignoreManager.StartIgnore -= OnStart;
        _ignoreManager.StopIgnore -= OnStop;
        _ignoreManager.StopIgnoreAll -= OnStopAll;
        _ignoreManager.DenyIgnore -= OnDenied;
        _messageSubscriber.UnsubscribeAll(this);
    }

    public bool IsIgnoredForChannel(ChatType type, int userId, string userName) => _ignoreManager.IsIgnored(userId, userName,
        type.type switch
        {
            ChatType.Types.LOBBY => IgnoreType.LobbyChat,
            ChatType.Types.GAME => IgnoreType.GameChat,
            ChatType.Types.PRIVAT => IgnoreType.PrivateChat,
            _ => IgnoreType.All,
        });

    void Tell(string key, params KeyValuePair[] values)
    {
        if (Text(key, values) is { Length: > 0 } text) _historyManager.AddInfoMessage(text);
    }
    static KeyValuePair Value(string name, object value) => new(name, value.ToString() ?? "");

    public void ShowIgnoredList()
    {
        Tell("LB_IGNORELIST_HEAD");
        foreach (var player in _ignoreManager.IgnoreList) _historyManager.AddInfoMessage(player.Name);
        Tell("LB_IGNORELIST_TAIL");
    }

    void OnStart(IgnoredPlayer player, IgnoreType change)
    {
        if (change is IgnoreType.PrivateChat or IgnoreType.All) _chatManager.ClosePrivateChannel(player.Name);
        Tell("LB_IGNORING", player, change);
        if (player.Name != "") _chatManager.RemoveAllParagraphsFrom(player.Name);
    }

    void OnStop(IgnoredPlayer player, IgnoreType change) => Tell("LB_UNIGNORING", player, change);

    void Tell(string key, IgnoredPlayer player, IgnoreType change)
    {
        var reason = change switch
        {
            IgnoreType.FriendRequest => "LB_IGNORE_FRIENDS_REQUEST",
            IgnoreType.PrivateChat => "LB_IGNORE_PRIVATE_CHAT",
            IgnoreType.GameChat => "LB_IGNORE_GAME_CHAT",
            IgnoreType.LobbyChat => "LB_IGNORE_LOBBY_CHAT",
            IgnoreType.All => "LB_IGNORE_ALL_PLAYER_ACTIONS",
            _ => null,
        };
        Tell(key + (player.Name == "" ? "_NAMELESS" : ""),
            Value("name", player.Name), Value("current", _ignoreManager.IgnoredCount),
            Value("max", _ignoreManager.MaxIgnoreCount), Value("reason", reason == null ? "" : $"({Text(reason)})"));
    }

    void OnStopAll(int limit) => Tell("LB_UNIGNORING_ALL", Value("max", limit));

    void OnDenied(int userId, IgnoreDenyReason reason)
    {
        switch (reason)
        {
            case IgnoreDenyReason.Admin: Tell("LB_CANT_IGNORE_ADMIN"); break;
            case IgnoreDenyReason.Yourself: Tell("LB_IGNORE_YOURSELF_CHAT_MSG"); break;
            case IgnoreDenyReason.MaxReached: Tell("LB_REACHED_MAX_IGNORE_LIST"); break;
            default: OrbLog.LogError(LogType.Chat, "Received wrong Deny reason: {0} | userId = {1}", reason, userId); break;
        }
    }

    void OnLoaded(SLoadedSync message)
    {
        if (_ignoreManager.IgnoredCount > 0)
            Tell("LB_CHAT_IGNORED_PLAYERS", Value("name", _currentUserManager.Name ?? ""), Value("count", _ignoreManager.IgnoredCount));
    }
}

public class ChatIgnoreInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ChatIgnoreManager>().Lazy();
        Container.Bind<ChatCommandIgnoreList>().Lazy();
        Container.Bind<ChatCommandIgnore>().Lazy();
        Container.Bind<ChatCommandUnignore>().Lazy();
    }
}
