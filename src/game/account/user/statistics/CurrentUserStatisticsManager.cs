using System.Globalization;
using Orb.Bingo.Login;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;

namespace Orb.Bingo.CurrentUser.Statistics;

/// <summary>The current player's statistics, as texts by the protocol's STAT_ numbers.</summary>
public interface ICurrentUserStatisticsManager : IDisposable, IClearable
{
    event Action? CurrentUserStatisticsChanged;
    IReadOnlyDictionary<int, string> StatisticsDictionary { get; }
    void RequestUserStatistics();

    /// <summary>One that the server hasn't told yet is asked for instead.</summary>
    void SetStatistic(int id, string value);
}

public class CurrentUserStatisticsManager : ICurrentUserStatisticsManager
{
    readonly IMessageSubscriber _messageSubscriber;
    readonly IMessageNotifySender _messageNotifySender;
    readonly ISignalSender _signalSender;
    readonly ICurrentUserManager _currentUserManager;
    readonly LoginUserConfig _loginUserConfig;
    readonly Dictionary<int, string> _statistics = [];

    public CurrentUserStatisticsManager(IMessageSubscriber messageSubscriber, ISignalSender signalSender,
        ICurrentUserManager currentUserManager,
        IMessageNotifySender messageNotifySender, LoginUserConfig loginUserConfig)
    {
        _messageSubscriber = messageSubscriber;
        _signalSender = signalSender;
        _currentUserManager = currentUserManager;
        _messageNotifySender = messageNotifySender;
        _loginUserConfig = loginUserConfig;
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        _messageSubscriber.Subscribe<SStatisticsSync>(OnStatistics);
        _messageSubscriber.Subscribe<SUpdatePlayerRatingSync>(OnRating);
    }

    public event Action? CurrentUserStatisticsChanged;
    public IReadOnlyDictionary<int, string> StatisticsDictionary => _statistics;

    public void RequestUserStatistics()
    {
        var request = _messageNotifySender.GetMessage<CPlayerStatisticsNotify>();
        request.UserId = _currentUserManager.Id;
        _messageNotifySender.Send(request);
    }

    public void SetStatistic(int id, string value)
    {
        if (!_statistics.ContainsKey(id))
        {
            RequestUserStatistics();
            return;
        }
        _statistics[id] = value;
        CurrentUserStatisticsChanged?.Invoke();
    }

    public void Clear() => _statistics.Clear();

    public void Dispose()
    {
        _messageSubscriber.UnsubscribeAll(this);
        _statistics.Clear();
    }

    void OnLoaded(SLoadedSync m)
    {
        if (!m.Reconnection) RequestUserStatistics();
    }

    void OnRating(SUpdatePlayerRatingSync m)
    {
        if (m.UserId != _currentUserManager.Id) return;
        if (_statistics.Count == 0)
        {
            RequestUserStatistics();
            return;
        }
        _statistics[Protocol.STAT_RATING] = m.Rating.ToString(CultureInfo.InvariantCulture);
        _statistics[Protocol.STAT_BALANCE] = m.Balance.ToString(CultureInfo.InvariantCulture);
        _statistics[Protocol.STAT_EXPERIENCE] = m.Experience.ToString(CultureInfo.InvariantCulture);
        CurrentUserStatisticsChanged?.Invoke();
    }

    void OnStatistics(SStatisticsSync m)
    {
        if (m.UserId != _currentUserManager.Id || !m.NewVersion) return;
        foreach (var (id, value) in m.Stats ?? []) _statistics[id] = value ?? "";
        CurrentUserStatisticsChanged?.Invoke();

        var signal = _signalSender.GetSignal<CurrentUserStatisticsUpdatedSignal>();
        signal.FirstTime = PlayedRounds == 0 && PlayedTime.TotalMinutes == 0 && _loginUserConfig.AppLaunchCount.Value == 1;
        _signalSender.Send(signal);
    }

    int PlayedRounds
        => int.TryParse(_statistics.GetValueOrDefault(Protocol.STAT_PLAYED_ROUNDS), CultureInfo.InvariantCulture, out var rounds)
            ? rounds
            : 0;

    /// <summary>"Hours:minutes:seconds"; the hours go beyond a day.</summary>
    TimeSpan PlayedTime
    {
        get
        {
            int[] parts =
            [
                .. (_statistics.GetValueOrDefault(Protocol.STAT_PLAYED_TIME) ?? "").Split(':').Select(p
                    => int.TryParse(p, CultureInfo.InvariantCulture, out var number) ? number : 0)
            ];
            return parts is [var hours, var minutes, var seconds] ? new(hours, minutes, seconds) : default;
        }
    }
}

/// <summary>All statistics of the current player have arrived.</summary>
public class CurrentUserStatisticsUpdatedSignal : Signal
{
    /// <summary>The player has never played before.</summary>
    public bool FirstTime { get; set; }

    public override void Clear() => FirstTime = false;
}

public class CurrentUserStatisticsInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<CurrentUserStatisticsManager>();
}
