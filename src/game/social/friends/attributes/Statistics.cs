using Orb.Bingo.CurrentUser.Statistics;
using Orb.Bingo.PlayerList;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.Friends.Statistics;

/// <summary>What friends have done, by the numbers of the protocol. The server tells only when asked.</summary>
public interface IFriendsStatisticsManager
{
    event Action<int, IReadOnlyDictionary<int, string?>>? FriendStatisticsChanged;

    /// <summary>Null while the server is being asked.</summary>
    IReadOnlyDictionary<int, string?>? GetFriendStatistics(int userId);
    void RequestUserStatistics(int userId);

    /// <summary>Says that it is being read while the server is asked.</summary>
    string? GetFriendStatisticValue(int userId, int statisticId);
}

public class FriendsStatisticsManager : PlayerAttribute<SStatisticsSync, IReadOnlyDictionary<int, string?>>, IFriendsStatisticsManager
{
    readonly IFriendsManager _friendsManager;
    readonly IMessageNotifySender _messageNotifySender;
    readonly ILocalizationManager _localizationManager;

    public FriendsStatisticsManager(IMessageSubscriber messageSubscriber, IFriendsManager friendsManager,
        IMessageNotifySender messageNotifySender, ILocalizationManager localizationManager) : base(messageSubscriber)
    {
        (_friendsManager, _messageNotifySender, _localizationManager) = (friendsManager, messageNotifySender, localizationManager);
        _friendsManager.FriendRemoved += OnFriendRemoved;
    }

    public event Action<int, IReadOnlyDictionary<int, string?>>? FriendStatisticsChanged;

    public override void Dispose()
    {
        base.Dispose();
        Clear();
        _friendsManager.FriendRemoved -= OnFriendRemoved;
    }

    public IReadOnlyDictionary<int, string?>? GetFriendStatistics(int userId)
    {
        if (Knows(userId, out var statistics)) return statistics;
        RequestUserStatistics(userId);
        return null;
    }

    public void RequestUserStatistics(int userId)
    {
        var request = _messageNotifySender.GetMessage<CBuddyStatisticsNotify>();
        request.UserId = userId;
        _messageNotifySender.Send(request);
    }

    public string? GetFriendStatisticValue(int userId, int statisticId)
    {
        if (Knows(userId, out var statistics) && statistics.TryGetValue(statisticId, out var value)) return value;
        RequestUserStatistics(userId);
        return _localizationManager.GetTextValue("LB_READING");
    }

    protected override void OnMessage(SStatisticsSync m)
    {
        if (!m.NewVersion || !_friendsManager.IsFriend(m.UserId)) return;
        var (id, statistics) = (m.UserId, new Dictionary<int, string?>(m.Stats ?? []));
        Store(id, statistics);
        FriendStatisticsChanged?.Invoke(id, statistics);
    }

    void OnFriendRemoved(int id) => Forget(id);
}

public class CBuddyStatisticsNotify : Message, IMessageNotify
{
    public int UserId;
}

public class CBuddyStatisticsNotifyHandler() : PlatformNotifyHandler<CBuddyStatisticsNotify, Msg.Int>(Protocol.C_BUDDY_STATISTICS)
{
    protected override void Fill(Msg.Int to, CBuddyStatisticsNotify from) => to.Value = from.UserId;
}

public class FriendsStatisticsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<FriendsStatisticsManager>();
}
