using Orb.Bingo.PlayerList;
using Orb.Framework.Clearable;

namespace Orb.Bingo.Friends.Online;

/// <summary>Where a friend plays, and since when. Nobody knows of a player who is no friend.</summary>
public readonly record struct OnlineInformation(int GameId, int Port, long OnlineSince, long OfflineSince)
{
    public bool Online => OnlineSince >= 0;
}

/// <summary>Which friends are playing now.</summary>
public interface IFriendsOnlineManager : IDisposable, IClearable
{
    int FriendsOnlineCount { get; }

    /// <summary>Heard with each news of a friend, whether the number is another one or not.</summary>
    event Action<int>? FriendsOnlineCountChanged;

    /// <summary>He has come or gone. After a sign-in it is silent: nobody has just come.</summary>
    event Action<int, OnlineInformation>? FriendOnlineStatusChanged;
    bool IsOnline(int userId);

    /// <summary>All 0 for somebody unknown: ask <see cref="IsOnline"/> first.</summary>
    OnlineInformation OnlineInformation(int userId);

    /// <summary>Ids of the friends in a room, as a new list.</summary>
    List<int> GetFriendsInRoom(int port);
}

public class FriendsOnlineManager : PlayerAttribute<FriendOnlineSync, OnlineInformation>, IFriendsOnlineManager
{
    readonly IFriendsManager _friendsManager;

    public FriendsOnlineManager(IFriendsManager friendsManager, IMessageSubscriber messageSubscriber) : base(messageSubscriber)
    {
        _friendsManager = friendsManager;
        _friendsManager.FriendRemoved += OnFriendRemoved;
        MessageSubscriber.Subscribe<SBuddyIdsSync>(OnList);
    }

    public event Action<int>? FriendsOnlineCountChanged;
    public event Action<int, OnlineInformation>? FriendOnlineStatusChanged;

    public int FriendsOnlineCount
    {
        get
        {
            var count = 0;
            foreach (var friend in All.Values)
                if (friend.Online)
                    count++;
            return count;
        }
    }

    public bool IsOnline(int userId) => Knows(userId, out var friend) && friend.Online;
    public OnlineInformation OnlineInformation(int userId) => Of(userId);
    public List<int> GetFriendsInRoom(int port) => [.. All.Where(f => f.Value.Online && f.Value.Port == port).Select(f => f.Key)];

    public override void Dispose()
    {
        base.Dispose();
        _friendsManager.FriendRemoved -= OnFriendRemoved;
    }

    public override void Clear()
    {
        base.Clear();
        FriendsOnlineCountChanged?.Invoke(0);
    }

    protected override void OnMessage(FriendOnlineSync m)
    {
        var (id, isNews, now) = (m.UserId, m.TriggerEvent, new OnlineInformation(m.GameId, m.Port, m.OnlineSince, m.OfflineSince));
        if (!_friendsManager.IsFriend(id)) return;
        var changed = !Knows(id, out var before) || before.Online != now.Online;
        Store(id, now);
        FriendsOnlineCountChanged?.Invoke(FriendsOnlineCount);
        if (isNews && changed) FriendOnlineStatusChanged?.Invoke(id, now);
    }

    void OnFriendRemoved(int id)
    {
        if (Forget(id)) FriendsOnlineCountChanged?.Invoke(FriendsOnlineCount);
    }

    /// <summary>The list of friends may have been emptied before, and tells nothing of those who left it since.</summary>
    void OnList(SBuddyIdsSync m)
    {
        foreach (var id in All.Keys.Where(id => !m.UserIds.Contains(id)).ToList()) OnFriendRemoved(id);
    }
}

public class FriendOnlineSync : Message, IBuddyNewsSync
{
    /// <summary>It happens now, and isn't what was so before the sign-in.</summary>
    public bool TriggerEvent;
    public int UserId, GameId, Port;
    public bool Online;

    /// <summary>Below 0 for somebody who isn't there.</summary>
    public long OnlineSince;
    public long OfflineSince;

    public void Take(SUpdateBuddy u)
    {
        (TriggerEvent, UserId, Online) = (false, u.buddyId, u.online);
        GameId = u.serverID;
        Port = u.port;
        OnlineSince = u.onlineSince;
        OfflineSince = u.offlineSince;
    }
}

public class SFriendListHandler : BuddyListHandler<FriendOnlineSync>;

public class SUpdateFriendHandler : UpdateBuddyHandler<FriendOnlineSync>
{
    protected override void Fill(FriendOnlineSync to, SUpdateBuddy from)
    {
        base.Fill(to, from);
        to.TriggerEvent = true;
    }
}

public class FriendsOnlineInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FriendsOnlineManager>();
}
