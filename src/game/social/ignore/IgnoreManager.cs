using Orb.Bingo.CurrentUser;
using Orb.Game.Kit;

namespace Orb.Bingo.Ignore;

public class IgnoreManager : IIgnoreManager
{
    readonly List<IgnoredPlayer> _ignoreList = [];
    readonly IMessageSubscriber _messageSubscriber;
    readonly IMessageNotifySender _messageNotifySender;
    readonly ICurrentUserManager _currentUserManager;

    public IgnoreManager(IMessageSubscriber messageSubscriber, IMessageNotifySender messageNotifySender,
        ICurrentUserManager currentUserManager)
    {
        (_messageSubscriber, _messageNotifySender, _currentUserManager) = (messageSubscriber, messageNotifySender, currentUserManager);
        _messageSubscriber.Subscribe<SIgnoreSync>(OnIgnore);
        _messageSubscriber.Subscribe<SStopIgnoreAllSync>(OnStopIgnoreAll);
        _messageSubscriber.Subscribe<SDeniedIgnoreSync>(OnDenied);
    }

    public event Action<IgnoredPlayer, IgnoreType>? StartIgnore, StopIgnore;
    public event Action<int>? StopIgnoreAll;
    public event Action<int, IgnoreDenyReason>? DenyIgnore;

    public int IgnoredCount => _ignoreList.Count;
    public int MaxIgnoreCount { get; private set; }
    public IReadOnlyList<IgnoredPlayer> IgnoreList => _ignoreList;

    /// <summary>What a button for the player shows: what it would do.</summary>
    public static Sprite? Icon(bool ignored) => Pictures.Get(ignored ? "icons/eye" : "icons/ignore");

    public void Clear() => _ignoreList.Clear();

    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    // ---- questions

    IgnoredPlayer? Find(int userId, string? userName) =>
        _ignoreList.Find(p => userId < 1 ? p.Name.Equals(userName, StringComparison.OrdinalIgnoreCase) : p.UserId == userId);

    IgnoreType KindsOf(int userId, string userName = "") => Find(userId, userName)?.Attributes ?? IgnoreType.Nothing;

    public bool IsIgnored(int userId, string userName, IgnoreType type) => (KindsOf(userId, userName) & type) != 0;
    public bool IsTotallyIgnoring(int userId) => KindsOf(userId) == IgnoreType.All;
    public bool IsIgnoringPrivateChat(int userId) => IsIgnored(userId, "", IgnoreType.PrivateChat);
    public bool IsIgnoringGameChat(int userId) => IsIgnored(userId, "", IgnoreType.GameChat);
    public bool IsIgnoringLobbyChat(int userId) => IsIgnored(userId, "", IgnoreType.LobbyChat);
    public bool IsIgnoringFriendRequest(int userId) => IsIgnored(userId, "", IgnoreType.FriendRequest);

    // ---- wishes

    public void StartIgnoring(int userId, string userName, IgnoreType type)
    {
        if (_currentUserManager.IsCurrentPlayer(userId) || _currentUserManager.IsCurrentPlayer(userName))
        {
            DenyIgnore?.Invoke(_currentUserManager.Id, IgnoreDenyReason.Yourself);
            return;
        }
        var known = Find(userId, userName);
        if ((type & ~(known?.Attributes ?? 0)) != 0) Ask(known?.UserId ?? userId, known?.Name ?? userName, (int)type);
    }

    public void StopIgnoring(int userId, string userName, IgnoreType type)
    {
        if (Find(userId, userName) is { } known) Ask(known.UserId, known.Name, -(int)(type == IgnoreType.All ? known.Attributes : type));
    }

    public void StopIgnoringAll() => _messageNotifySender.Send(_messageNotifySender.GetMessage<CStopIgnoreAllNotify>());

    void Ask(int userId, string name, int attributes)
    {
        var wish = _messageNotifySender.GetMessage<CIgnoreNotify>();
        (wish.UserId, wish.Name, wish.Attributes) = (userId, name, attributes);
        _messageNotifySender.Send(wish);
    }

    // ---- what the server says

    void OnIgnore(SIgnoreSync m)
    {
        var (player, changes, tell) = (new IgnoredPlayer(m.UserId, m.Name ?? "", (IgnoreType)m.Attributes), m.Changes, m.ShowUpdate);
        if (m.Max > 0) MaxIgnoreCount = m.Max;
        if (Find(player.UserId, player.Name) is { } known) _ignoreList.Remove(known);
        if (player.Attributes != IgnoreType.Nothing) _ignoreList.Add(player);
        if (tell && changes != 0) (changes > 0 ? StartIgnore : StopIgnore)?.Invoke(player, (IgnoreType)Math.Abs(changes));
    }

    void OnStopIgnoreAll(SStopIgnoreAllSync m)
    {
        _ignoreList.Clear();
        StopIgnoreAll?.Invoke(m.Limit);
    }

    void OnDenied(SDeniedIgnoreSync m) => DenyIgnore?.Invoke(-1, m.Admin ? IgnoreDenyReason.Admin : IgnoreDenyReason.MaxReached);
}

public class IgnoreInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<IgnoreManager>();
}
