using Orb.Bingo.CurrentUser.Statistics;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.PlayerList.Statistics;

/// <summary>What players have done, by the numbers of the protocol. The server tells only when asked.</summary>
public interface IPlayerListStatisticsManager
{
    event Action<int, IReadOnlyDictionary<int, string?>>? PlayerStatisticsChanged;

    /// <summary>Null while the server is being asked.</summary>
    IReadOnlyDictionary<int, string?>? GetUserStatistics(int userId);
    void RequestUserStatistics(int userId);

    /// <summary>Says that it is being read while the server is asked.</summary>
    string? GetStatisticValue(int userId, int statistic);
}

public class PlayerListStatisticsManager : PlayerAttribute<SStatisticsSync, IReadOnlyDictionary<int, string?>>, IPlayerListStatisticsManager
{
    readonly IMessageNotifySender _messageNotifySender;
    readonly IPlayerListManager _playerListManager;
    readonly ILocalizationManager _localizationManager;

    public PlayerListStatisticsManager(IMessageSubscriber messageSubscriber, IMessageNotifySender messageNotifySender,
        IPlayerListManager playerListManager, ILocalizationManager localizationManager)
        : base(messageSubscriber)
    {
        (_messageNotifySender, _playerListManager, _localizationManager) = (messageNotifySender, playerListManager, localizationManager);
        MessageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        _playerListManager.PlayerRemoved += OnPlayerRemoved;
    }

    public event Action<int, IReadOnlyDictionary<int, string?>>? PlayerStatisticsChanged;

    public override void Dispose()
    {
        base.Dispose();
        _playerListManager.PlayerRemoved -= OnPlayerRemoved;
    }

    public IReadOnlyDictionary<int, string?>? GetUserStatistics(int userId)
    {
        if (Knows(userId, out var statistics)) return statistics;
        RequestUserStatistics(userId);
        return null;
    }

    public void RequestUserStatistics(int userId)
    {
        var request = _messageNotifySender.GetMessage<CPlayerStatisticsNotify>();
        request.UserId = userId;
        _messageNotifySender.Send(request);
    }

    public string? GetStatisticValue(int userId, int statistic)
    {
        if (Knows(userId, out var statistics) && statistics.TryGetValue(statistic, out var value)) return value;
        RequestUserStatistics(userId);
        return _localizationManager.GetTextValue("LB_READING");
    }

    protected override void OnMessage(SStatisticsSync m)
    {
        if (!m.NewVersion) return;
        var (id, statistics) = (m.UserId, new Dictionary<int, string?>(m.Stats ?? []));
        Store(id, statistics);
        PlayerStatisticsChanged?.Invoke(id, statistics);
    }

    void OnLoaded(SLoadedSync m) => Clear();
    void OnPlayerRemoved(long id) => Forget((int)id);
}

public class PlayerListStatisticsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<PlayerListStatisticsManager>();
}
