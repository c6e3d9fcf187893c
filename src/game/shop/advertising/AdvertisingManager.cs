using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers.IntervalTimer;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Framework.Advertising;

public enum LogType { Advertising = 0 }

/// <summary>Decides whether an advert comes at a moment, and which.</summary>
public interface IRestrictionHandler
{
    /// <summary>Empty for none.</summary>
    /// <param name="affectStepCounter">The moment counts; otherwise it is only a question.</param>
    string GetInterstitialPlacementId(IReadOnlyDictionary<string, string> parameters, bool affectStepCounter);
    bool IsAdsShownNextTime(long stake, string eventType);
}

public interface IAdvertisingManager
{
    /// <summary>What is known of each place for videos.</summary>
    IReadOnlyDictionary<string, PlacementData> Rewards { get; }

    /// <summary>A player has signed in.</summary>
    /// <param name="userId">As the network is to know him.</param>
    void Init(string userId);

    /// <summary>Where videos are offered.</summary>
    void RegisterPlacementIdList(string[] placementList);
    bool IsAdAvailable(AdvertisingType type, string placementName);
    void ShowAd(AdvertisingType type, string placementName, Action<AdvertisingResult>? callback = null);

    /// <summary>Asks a handler without counting the moment.</summary>
    bool IsInterstitialRestricted(string restrictionHandlerName, IReadOnlyDictionary<string, string> parameters);
}

/// <summary>
/// The game's one way to adverts: knows what videos pay and when the next one comes, and lets nobody show what isn't there.
/// </summary>
public class AdvertisingManager : IAdvertisingManager, Orb.Framework.Clearable.IClearable, IDisposable
{
    const int TimerInterval = 1;

    /// <summary>Seconds until it is asked again what no answer came to.</summary>
    const double Retry = 20;

    readonly ISignalSender _sender;
    readonly ISignalSubscriber _subscriber;
    readonly IntervalTimerPool<string> TimerPool;
    readonly IAdNetwork _network;
    readonly Dictionary<string, PlacementData> rewards = [];
    readonly Dictionary<string, IRestrictionHandler> restrictionHandlers = [];
    AdvertisingAdapter? adapter;
    Delay? retry;
    string[]? _placementList;
    long _userId;
    bool asked, closed, available;

    public AdvertisingManager(ISignalSender sender, ISignalSubscriber subscriber, IntervalTimerPool<string> timerPool, IAdNetwork network)
    {
        _sender = sender;
        _subscriber = subscriber;
        TimerPool = timerPool;
        _network = network;
        _subscriber.Subscribe<RegisterRestrictedAdsHandlerSignal>(OnHandler);
        _subscriber.Subscribe<RewardedVideoAdRewardedInternalSignal>(OnRewarded);
        _subscriber.Subscribe<GetRewardInfoResponse>(OnRewardInfo);
        _subscriber.Subscribe<VideoAvailabilityChangedSignal>(OnAvailabilityChanged);
        _subscriber.Subscribe<UserDataUpdatedSignal>(OnUserDataUpdated);
        _subscriber.Subscribe<RewardedVideoAdClosedSignal>(OnVideoClosed);
        _subscriber.Subscribe<ShowRestrictedInterstitialSignal>(OnRestrictedInterstitial);
    }

    public void Dispose()
    {
        adapter?.Dispose();
        _subscriber.UnsubscribeAll(this);
    }

    public IReadOnlyDictionary<string, PlacementData> Rewards => rewards;

    public void Init(string userId)
    {
        adapter?.Dispose();
        adapter = new(_network, _sender);
        adapter.Init(userId);
    }

    /// <summary>The next player has videos of his own to wait for.</summary>
    public void Clear()
    {
        foreach (var data in rewards.Values) StopTimer(data);
        rewards.Clear();
        retry?.Cancel();
        _userId = 0;
    }

    // ---- what videos pay

    public void RegisterPlacementIdList(string[] placementList)
    {
        _placementList = placementList;
        if (_userId != 0) RequestRewards(afterWatching: false, _placementList);
    }

    void OnUserDataUpdated(UserDataUpdatedSignal signal)
    {
        if (signal.UserId == _userId) return;
        _userId = signal.UserId;
        if (_userId != 0) RequestRewards(afterWatching: false, _placementList);
    }

    void RequestRewards(bool afterWatching, string[]? placements)
    {
        if (!FeaturesConfig.RewardedVideoEnabled) return;
        foreach (var placement in placements ?? [])
        {
            var request = _sender.GetSignal<GetRewardInfoRequest>();
            (request.RewardedVideoPlacementName, request.AfterWatchingVideo) = (placement, afterWatching);
            _sender.Send(request);
        }
    }

    void OnRewardInfo(GetRewardInfoResponse response)
    {
        if (!response.Success)
        {
            // The answer for somebody who has signed out meanwhile.
            if (_userId == 0) return;
            // Nobody would ask any more, and no video be offered until the next sign-in.
            retry?.Cancel();
            retry = Delay.Call(Retry, () => RequestRewards(afterWatching: false, _placementList));
            return;
        }
        var placement = response.PlacementName;
        if (rewards.TryGetValue(placement, out var former)) StopTimer(former);
        var data = rewards[placement] = new()
        { Rewards = [.. response.Rewards!.Select(r => new RewardData(r.rewardType ?? "", r.rewardValue))] };
        if (response.Cooldown > 0)
        {
            data.Timer = TimerPool.Get();
            data.Timer.StartTimer(response.Cooldown, placement, TimerInterval, () => OnTimeOver(placement, data));
            data.Timer.Subscribe(Tick);
        }
        TellAvailability(placement);
    }

    void OnTimeOver(string placement, PlacementData data)
    {
        StopTimer(data);
        RequestRewards(afterWatching: false, [placement]);
    }

    void StopTimer(PlacementData data)
    {
        if (data.Timer != null) TimerPool.Put(data.Timer);
        data.Timer = null;
    }

    void Tick(string placement, long left)
    {
        var signal = _sender.GetSignal<AdTimerTickSignal>();
        (signal.PlacementName, signal.TimeLeft) = (placement, left);
        _sender.Send(signal);
    }

    void TellAvailability(string placement)
    {
        var signal = _sender.GetSignal<RewardedVideoAdAvailableSignal>();
        (signal.PlacementName, signal.IsAvailable, signal.Rewards) = (placement, IsAdAvailable(AdvertisingType.RewardedVideo, placement),
            rewards[placement].Rewards);
        _sender.Send(signal);
    }

    void OnVideoClosed(RewardedVideoAdClosedSignal signal)
    {
        closed = true;
        CheckStatus();
    }

    void OnAvailabilityChanged(VideoAvailabilityChangedSignal signal)
    {
        available = signal.IsAvailable;
        if (available) CheckStatus();
    }

    /// <summary>Asks once there are videos, and again after each that was watched.</summary>
    void CheckStatus()
    {
        if (!FeaturesConfig.RewardedVideoEnabled) return;
        if (!asked) RequestRewards(afterWatching: false, _placementList);
        else if (closed && available)
        {
            closed = false;
            RequestRewards(afterWatching: true, _placementList);
        }
        asked = true;
    }

    void OnRewarded(RewardedVideoAdRewardedInternalSignal signal)
    {
        if (!rewards.TryGetValue(signal.PlacementName, out var data)) return;
        var rewarded = _sender.GetSignal<RewardedVideoAdRewardedSignal>();
        (rewarded.PlacementName, rewarded.Rewards) = (signal.PlacementName, data.Rewards);
        _sender.Send(rewarded);
    }

    // ---- showing

    public bool IsAdAvailable(AdvertisingType type, string placementName) => adapter?.IsAvailable(type, placementName) == true
        && (type == AdvertisingType.Interstitial
            || rewards.TryGetValue(placementName, out var data) && data.Timer is not { TimeLeft: > 0 });

    public void ShowAd(AdvertisingType type, string placementName, Action<AdvertisingResult>? callback = null)
    {
        if (IsAdAvailable(type, placementName))
        {
            OrbLog.Log(LogType.Advertising, "Showing {0} {1}", type, placementName);
            adapter!.Show(type, placementName, callback);
            return;
        }
        callback?.Invoke(new(type, false, "Ad is not available or adapter is null"));
        OrbLog.LogWarning(LogType.Advertising, "{0} {1} is not loaded!", type, placementName);
    }

    // ---- adverts between two moments of play

    void OnHandler(RegisterRestrictedAdsHandlerSignal signal)
    {
        if (signal.Handler is { } handler) restrictionHandlers.TryAdd(handler.GetType().FullName!, handler);
    }

    void OnRestrictedInterstitial(ShowRestrictedInterstitialSignal signal)
    {
        if (Ask(signal.RestrictionHandlerName, signal.Parameters, counts: true) is { Length: > 0 } placement)
            ShowAd(AdvertisingType.Interstitial, placement);
    }

    public bool IsInterstitialRestricted(string restrictionHandlerName, IReadOnlyDictionary<string, string> parameters)
        => Ask(restrictionHandlerName, parameters, counts: false) == "";

    string Ask(string name, IReadOnlyDictionary<string, string> parameters, bool counts)
    {
        if (!restrictionHandlers.TryGetValue(name, out var handler))
        {
            OrbLog.LogError(LogType.Advertising, "Cant find handler with name {0}", name);
            return "";
        }
        var placement = handler.GetInterstitialPlacementId(parameters, counts);
        if (placement == "") OrbLog.Log(LogType.Advertising, "Interstitial Ads restricted by handler {0}", name);
        return placement;
    }
}
