using System.Collections;
using Orb.Bingo.Campaigns;
using Orb.Common.Announcement;
using Orb.Common.Client;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Pause;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Core.Timers;
using SLoadedSync = Orb.Common.Core.SLoadedSync;

namespace Orb.Bingo.LiveBingo;

public enum LogType { LiveBingo = 0 }

public class LiveBingoConfig : Config
{
    [Config(Name = "ENABLE_LIVEBINGO")] public bool EnableLiveBingo { get; set; }

    /// <summary>The operator's web service tells of the games; otherwise campaigns do.</summary>
    [Config(Name = "ENABLE_API_LIVEBINGO")] public bool EnableAPILiveBingo { get; set; }
    [Config(Name = "ENABLE_LIVEBINGO_SMILES")] public bool EnableLiveBingoSmiles { get; set; }
    [Config(Name = "LIVE_BINGO_PULL_TIME_SEC")] public int PullTimeSec { get; set; } = 10;

    /// <summary>A stream that has stood still for longer, all in all, jumps to what happens now.</summary>
    [Config(Name = "MAX_STREAM_DELAY_IN_MS")] public float MaxStreamDelayInMs { get; set; } = 5000;
}

public class LiveBingoSoundUpdateSignal : Signal
{
    public bool Muted { get; set; }
}

public class LiveBingoManager : ILiveBingoManager, IClearable
{
    public enum State { Idle = -1, CMControlled = 0, APIControlled = 1 }

    readonly LiveBingoProxy _proxy;
    readonly LiveBingoConfig _config;
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    readonly IMessageSubscriber _messageSubscriber;
    readonly TimerPool _timerPool;
    readonly ICampaignsManager _campaignsManager;
    LiveBingoFeature? _liveBingoFeature;
    State _state = State.Idle;
    ITimer? _timer;
    Routine? _polling;
    bool _asking, _refreshing;
    long _start;

    public LiveBingoManager(LiveBingoProxy proxy, LiveBingoConfig config, ISignalSender signalSender, ISignalSubscriber signalSubscriber,
        IMessageSubscriber messageSubscriber, TimerPool timerPool,
        ICampaignsManager campaignsManager)
    {
        _campaignsManager = campaignsManager;
        _proxy = proxy;
        _config = config;
        _signalSender = signalSender;
        _signalSubscriber = signalSubscriber;
        _messageSubscriber = messageSubscriber;
        _timerPool = timerPool;
        _proxy.OnGetLiveBingoSucceed += LiveBingoAPIProcess;
        _proxy.OnGetClaimCardSucceed += ClaimCardAPIProcess;
        _proxy.OnGetClaimCardFailed += ClaimCardFailed;
        _campaignsManager.FeaturesUpdated += UpdateFeature;
        PauseManager.OnApplicationFocusChange += FocusSwitched;
        _signalSubscriber.Subscribe<LiveBingoSoundUpdateSignal>(UpdateMuted);
        _messageSubscriber.Subscribe<SAnnouncementSync>(ProcessAnnouncement);
        _messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
    }

    public void Dispose()
    {
        StopPolling();
        _proxy.OnGetLiveBingoSucceed -= LiveBingoAPIProcess;
        _proxy.OnGetClaimCardSucceed -= ClaimCardAPIProcess;
        _proxy.OnGetClaimCardFailed -= ClaimCardFailed;
        _campaignsManager.FeaturesUpdated -= UpdateFeature;
        PauseManager.OnApplicationFocusChange -= FocusSwitched;
        _signalSubscriber.UnsubscribeAll(this);
        _messageSubscriber.UnsubscribeAll(this);
    }

    public event Action<LiveBingoResponse>? OnAPIUpdated;
    public event Action<LiveBingoFeature>? OnCMUpdated;
    public event Action<string>? OnStatusChanged, OnWinConditionPersonal;
    public event Action<string[][]>? OnCardClaimed;
    public event Action<string[]>? OnBallDropped, OnNotificationUpdated, OnWinConditionGlobal;
    public event Action<int>? OnTimerUpdated;
    public event Action<bool>? OnMutedUpdated;
    public event Action? OnTimerFinished, OnLeave, OnStreamReload, OnClaimFailed;

    public LiveBingoResponse? LiveBingoResponse { get; private set; }
    public bool Muted { get; private set; }

    bool EnableAPI => _config is { EnableLiveBingo: true, EnableAPILiveBingo: true };
    bool EnableCampaign => _config is { EnableLiveBingo: true, EnableAPILiveBingo: false };

    // ---- news of games

    public void StartAPIUpdate() => StartPolling(atOnce: true);

    void StartPolling(bool atOnce)
    {
        if (_state != State.Idle || !EnableAPI || _asking) return;
        _asking = true;
        _polling = Env.StartCoroutine(Poll(atOnce));
    }

    IEnumerator Poll(bool atOnce)
    {
        if (!atOnce) yield return Wait.RealSeconds(_config.PullTimeSec);
        while (_asking)
        {
            _signalSender.Send(_signalSender.GetSignal<GetLiveBingoRequest>());
            yield return Wait.RealSeconds(Math.Max(1, _config.PullTimeSec));
        }
    }

    /// <summary>What was announced while there was no connection is made up for.</summary>
    void OnLoaded(SLoadedSync m)
    {
        if (_state != State.APIControlled) return;
        _refreshing = true;
        _signalSender.Send(_signalSender.GetSignal<GetLiveBingoRequest>());
    }

    void StopPolling()
    {
        _asking = false;
        _polling?.Stop();
    }

    void LiveBingoAPIProcess(LiveBingoResponse? response)
    {
        // An answer may come when its player has gone.
        if (!_asking && !_refreshing) return;
        _refreshing = false;
        if (Fault(response) is { } fault)
        {
            OrbLog.LogError(LogType.LiveBingo, fault);
            return;
        }
        StopPolling();
        (_state, LiveBingoResponse) = (State.APIControlled, response);
        Replay(response!);
        if (_state == State.APIControlled) StartTimer(response!.settings!.secondsToStart);
    }

    static string? Fault(LiveBingoResponse? response) => response switch
    {
        null => "Response is void",
        { settings: null } => "Settings field is void",
        {
            settings:
            {
                cardPattern: not null, chatIRCChannel: not null, prizeData: not null, streamPreviewImageURL: not null, streamURL: not null
            }
        } => null,
        _ => "Settings fields are broken",
    };

    void Replay(LiveBingoResponse response)
    {
        OnAPIUpdated?.Invoke(response);
        if (response.settings?.status is { } status) OnStatusChanged?.Invoke(status);
        if (response.settings?.status == "inactive")
        {
            Forget(asksAtOnce: false);
            return;
        }
        if (response.userData?.card is { } card) OnCardClaimed?.Invoke(card);
        if (response.liveEventData?.balls is { } balls) OnBallDropped?.Invoke(balls);
        if (response.liveEventData?.notifications is { } notifications) OnNotificationUpdated?.Invoke(notifications);
        if (response.liveEventData?.winConditionsMet is { } won) OnWinConditionGlobal?.Invoke(won);
    }

    public void ForceUpdate()
    {
        if (_state == State.APIControlled) Replay(LiveBingoResponse!);
        else if (_state == State.CMControlled) OnCMUpdated?.Invoke(_liveBingoFeature!);
    }

    /// <summary>Campaigns may announce a game. Each one tells of its own.</summary>
    void UpdateFeature(IReadOnlyList<Campaign> campaigns, IReadOnlyList<Feature> features)
    {
        if (!EnableCampaign || features.OfType<LiveBingoFeature>().FirstOrDefault() is not { } feature
            || feature.CampaignId == _liveBingoFeature?.CampaignId) return;
        (_state, _liveBingoFeature) = (State.CMControlled, feature);
        OnCMUpdated?.Invoke(feature);
        StartTimer((int)(feature.StartingTime - Epoch.Device.GetLocalNow().DateTime).TotalSeconds);
    }

    // ---- the countdown

    void StartTimer(int seconds)
    {
        StopTimer();
        if (seconds < 1) return;
        _start = Epoch.Current + seconds - 1;
        UpdateTimer();
    }

    void UpdateTimer()
    {
        var left = (int)(_start - Epoch.Current);
        if (left > 0) (_timer ??= _timerPool.Get()).StartTimer(Epoch.Current + 1, UpdateTimer);
        else
        {
            StopTimer();
            OnTimerFinished?.Invoke();
        }
        OnTimerUpdated?.Invoke(left);
    }

    /// <summary>It has begun earlier than planned.</summary>
    void FinishTimer()
    {
        if (_timer == null) return;
        StopTimer();
        OnTimerFinished?.Invoke();
    }

    void StopTimer()
    {
        if (_timer != null) _timerPool.Put(_timer);
        _timer = null;
    }

    // ---- the card

    public void ClaimCard()
    {
        if (_state == State.APIControlled) _signalSender.Send(_signalSender.GetSignal<GetClaimCardRequest>());
    }

    void ClaimCardAPIProcess(ClaimCardResponse? response)
    {
        if (LiveBingoResponse == null) return;
        if (response == null) OrbLog.LogWarning(LogType.LiveBingo, "Can't load or there is no available data");
        else if (response.result != null) OrbLog.LogWarning(LogType.LiveBingo, "Result: {0}", response.result);
        if (response?.card is not { } card)
        {
            ClaimCardFailed();
            return;
        }
        LiveBingoResponse.userData = new() { card = card };
        OnCardClaimed?.Invoke(card);
    }

    void ClaimCardFailed() => OnClaimFailed?.Invoke();

    // ---- what happens in the game

    void ProcessAnnouncement(SAnnouncementSync m)
    {
        if (m.Announcement is not { type: "lbstatus", subtype: not null } news || _state != State.APIControlled) return;
        var (settings, events) = (LiveBingoResponse!.settings ??= new(), LiveBingoResponse.liveEventData ??= new());
        switch (news.subtype)
        {
            case "status" when news.status != null:
                settings.status = news.status;
                OnStatusChanged?.Invoke(news.status);
                if (news.status is "live" or "started") FinishTimer();
                if (news.status == "inactive") Forget(asksAtOnce: true);
                break;
            case "ballDrop" when news.balls != null:
                events.balls = news.balls;
                OnBallDropped?.Invoke(news.balls);
                break;
            case "notification" when news.notification != null:
                events.notifications = [.. events.notifications ?? [], news.notification];
                OnNotificationUpdated?.Invoke(events.notifications);
                break;
            case "winConditionTriggered" when news.winCondition != null:
                events.winConditionsMet = [.. events.winConditionsMet ?? [], news.winCondition];
                OnWinConditionGlobal?.Invoke(events.winConditionsMet);
                break;
            case "winner" when news.winCondition != null: OnWinConditionPersonal?.Invoke(news.winCondition); break;
        }
    }

    /// <summary>The game is over, and the next one has other prizes and cards.</summary>
    void Forget(bool asksAtOnce)
    {
        Clear();
        StartPolling(asksAtOnce);
    }

    public void Clear()
    {
        StopPolling();
        StopTimer();
        _state = State.Idle;
        LiveBingoResponse = null;
        _liveBingoFeature = null;
        _refreshing = false;
    }

    void UpdateMuted(LiveBingoSoundUpdateSignal signal)
    {
        if (signal.Muted == Muted) return;
        Muted = signal.Muted;
        OnMutedUpdated?.Invoke(Muted);
    }

    void FocusSwitched(FocusStatus status)
    {
        if (status == FocusStatus.HasFocus) OnStreamReload?.Invoke();
    }

    public void Leave() => OnLeave?.Invoke();
}
