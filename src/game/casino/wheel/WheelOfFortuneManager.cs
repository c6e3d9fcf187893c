using Orb.Bingo.Backgrounds;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.IAP;
using Orb.Bingo.Javascript.Response;
using Orb.Bingo.RetentionCalendar;
using Orb.Common.Core;
using Orb.Common.Gift.Hourly;
using Orb.Common.Room;
using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.SharedSignals.AnalyticsSignals;
using Orb.Framework.WindowSystem;

namespace Orb.Common.WheelOfFortune;

/// <summary>Keeps the wheels and the player's spins. The other half opens the windows.</summary>
public partial class WheelOfFortuneManager : IWheelOfFortuneManager, IClearable, IDisposable
{
    const int None = -1;

    readonly IWheelOfFortuneAdapter _adapter;
    readonly ICurrentUserExperienceManager _experienceManager;
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly WheelOfFortuneConfig _config;
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    readonly IMessageSubscriber _messageSubscriber;
    readonly IJavascriptResponseManager _javascriptResponseManager;
    readonly IHourlyGiftManager _hourlyGiftManager;
    readonly TimerPool _timerPool;

    long _lastReceivedSpinId;
    SWheelOfFortuneSettingsSync? _settings;
    SWheelOfFortuneSpinsSync? _spins;
    ITimer? _timer;

    /// <summary>A free wheel may open by itself with the next report.</summary>
    bool _enabledAutoOpening;
    bool _isGiftReadyToClaim;

    /// <summary>The wheel whose spin the player buys, and how many he had before.</summary>
    (string Name, int Spins)? _bought;

    public WheelOfFortuneManager(IWheelOfFortuneAdapter adapter, ICurrentUserExperienceManager experienceManager,
        ICurrentUserMembershipManager membershipManager, WheelOfFortuneConfig config, WheelOfFortuneViewConfig viewConfig,
        ISignalSender signalSender, ISignalSubscriber signalSubscriber, IWindowManager windowManager,
        IMessageSubscriber messageSubscriber, IJavascriptResponseManager javascriptResponseManager, IHourlyGiftManager hourlyGiftManager,
        WindowWOFMapper windowMapper, WheelOfFortuneBundlesLoader bundlesLoader, AssetBundleBackgrounds backgrounds, TimerPool timerPool)
    {
        (_adapter, _experienceManager, _membershipManager) = (adapter, experienceManager, membershipManager);
        _config = config;
        _viewConfig = viewConfig;
        _signalSender = signalSender;
        _signalSubscriber = signalSubscriber;
        (_windowManager, _messageSubscriber, _javascriptResponseManager) = (windowManager, messageSubscriber, javascriptResponseManager);
        (_hourlyGiftManager, _windowMapper, _bundlesLoader) = (hourlyGiftManager, windowMapper, bundlesLoader);
        (_backgrounds, _timerPool) = (backgrounds, timerPool);

        signalSubscriber.Subscribe<ShowUnlockDialogSignal>(ShowUnlockDialog);
        signalSubscriber.Subscribe<RetentionCalendarShowWoFSignal>(OnCalendarShown);
        messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        messageSubscriber.Subscribe<SWheelOfFortuneSpinSync>(OnSpin);
        messageSubscriber.Subscribe<SWheelOfFortuneSpinsSync>(OnUpdateSpins);
        messageSubscriber.Subscribe<SWheelOfFortuneSettingsSync>(OnUpdateSettings);
        messageSubscriber.Subscribe<SWheelOfFortuneUpdateSync>(OnWheelUpdate);
        hourlyGiftManager.TimedGiftIsReadyToClaim += GiftIsReadyToClaim;
        javascriptResponseManager.EventDispatched += OnPageEvent;
        adapter.PurchaseCompleted += OnPurchaseCompleted;
    }

    public void Dispose()
    {
        _signalSubscriber.UnsubscribeAll(this);
        _messageSubscriber.UnsubscribeAll(this);
        _hourlyGiftManager.TimedGiftIsReadyToClaim -= GiftIsReadyToClaim;
        _javascriptResponseManager.EventDispatched -= OnPageEvent;
        _adapter.PurchaseCompleted -= OnPurchaseCompleted;
        _experienceManager.LevelUp -= OnLevelUp;
        StopTimer();
    }

    /// <summary>The wheels stay; the spins belong to the player who signs out.</summary>
    public void Clear()
    {
        StopTimer();
        CloseCurrentWheel();
        _spins = null;
        _lastReceivedSpinId = 0;
        RespinLeft = 0;
        _bought = null;
        _isGiftReadyToClaim = false;
    }

    public event Action? SettingsUpdated, SpinsUpdated, ClaimHourlySpinGift, WindowIsReady;
    public event Action<long, long, int>? SpinReceived;
    public event Action<long>? TimerUpdated;
    public event Action<bool>? OnUnlockEvent;

    public int RespinLeft { get; set; }

    // ---- from which level on

    int Level => _experienceManager.GetLevelExperienceData().Level;
    public bool IsLockedByLevel => _config.UnlockLevel >= 2 && Level < _config.UnlockLevel;

    void OnLoaded(SLoadedSync message)
    {
        _enabledAutoOpening = _config.AutoOpening;
        _experienceManager.LevelUp -= OnLevelUp;
        if (IsLockedByLevel) _experienceManager.LevelUp += OnLevelUp;
        Update(false);
        OnUnlockEvent?.Invoke(IsLockedByLevel);
    }

    void OnLevelUp(int level)
    {
        if (IsLockedByLevel) return;
        _experienceManager.LevelUp -= OnLevelUp;
        OnUnlockEvent?.Invoke(IsLockedByLevel);
    }

    void ShowUnlockDialog(ShowUnlockDialogSignal signal)
    {
        if (_config.UnlockLevel < 2 || _experienceManager.GetLastClaimedLevel() != _config.UnlockLevel) return;
        _windowManager.DeferredOpen<WindowFeatureUnlockPopupController>(parameters: new WindowFeatureUnlockParameters
        {
            Info = Text("LB_WHEEL_OF_FORTUNE_UNLOCKED_INFO"), Title = Text("LB_FEATURE_UNLOCKED"),
            ButtonConfirmText = Text("LB_FEATURE_SHOW"), OnConfirm = () => ShowWheelDialog(false),
        });
    }

    // ---- wheels

    public void Update(bool isReconnecting)
    {
        if (!_config.Enabled) return;
        if (isReconnecting && !Client.Env.IsWeb) CloseCurrentWheel();
        _adapter.Update(isReconnecting);
    }

    public void OnUpdateSettings(SWheelOfFortuneSettingsSync settings)
    {
        if (settings.Wheels == null)
        {
            OrbLog.Log(LogType.WheelOfFortune, "Null wheels in SWOFSettings message");
            return;
        }
        _settings = settings.Clone();
        foreach (var wheel in Wheels)
        {
            OrbLog.Log(LogType.WheelOfFortune, "Wheel ID: {0}", wheel.id);
            LogSectors(wheel);
        }
        SettingsUpdated?.Invoke();
    }

    static void LogSectors(WOFWheel wheel)
    {
        foreach (var sector in (wheel.sectors ?? []).Values)
            OrbLog.Log(LogType.WheelOfFortune,
                "Sector ID - {0},  wheelType - {1}, sortId - {2}, type - {3}, value - {4}, subtype - {5}, bonusType - {6}", sector.id,
                sector.wheelType, sector.sortId, sector.type, sector.value, sector.subtype, sector.bonusType);
    }

    IEnumerable<WOFWheel> Wheels => _settings?.Wheels?.OfType<WOFWheel>() ?? [];

    public WOFWheel? GetWheelById(long wheelId)
    {
        if (_settings == null) OrbLog.Log(LogType.WheelOfFortune, LogLevel.Debug, "We have no WoF settings. Error");
        return Wheels.FirstOrDefault(w => w.id == wheelId);
    }

    public Dictionary<long, WOFSector> GetSectorsByWheelId(long wheelId) => GetWheelById(wheelId)?.sectors ?? [];
    public string GetWheelAssetNameById(long wheelId) => GetWheelById(wheelId)?.assetName ?? nameof(WoFType.classic);
    public bool IsBonusSpin(long wheelId) => GetWheelById(wheelId)?.assetName == nameof(WoFType.bonus);

    public long GetWheelIdByWheelAssetName(string wheelName)
    {
        if (Wheels.FirstOrDefault(w => w.assetName == wheelName) is { } wheel) return wheel.id;
        OrbLog.Log(LogType.WheelOfFortune, "Wheel with name {0} wasn't found", wheelName);
        return None;
    }

    public long GetWheelIdByTypeId(long typeId)
    {
        if (Wheels.FirstOrDefault(w => w.type == typeId) is { } wheel) return wheel.id;
        OrbLog.Log(LogType.WheelOfFortune, "Wheel with type {0} wasn't found", typeId);
        return None;
    }

    long ClassicWheel => GetWheelIdByTypeId((long)WOFType.classic);

    /// <summary>Gifts have types that no other wheel has.</summary>
    bool IsGiftWheel(long wheelId) => GetWheelById(wheelId) is { } wheel && !Enum.IsDefined((WOFType)(int)wheel.type);
    public bool IsFreeWheel(long wheelId) => IsGiftWheel(wheelId) || wheelId == ClassicWheel;
    public bool IsStatusBannerEnabled(long wheelId) => _config.EnableGiftMembershipBanner && IsGiftWheel(wheelId);

    // ---- spins

    long Spins(long wheelId) => _spins?.Spins?.GetValueOrDefault(wheelId) ?? 0;
    public int GetNumberOfSpin(long wheelId) => (int)Spins(wheelId);
    public int GetTotalNumberOfSpins() => _spins?.Spins?.Values.Sum(n => (int)n) ?? 0;
    public bool IsSpinAvailable(long wheelId) => wheelId >= 0 && Spins(wheelId) > 0;

    public void OnUpdateSpins(SWheelOfFortuneSpinsSync spins)
    {
        if (spins.Spins == null)
        {
            OrbLog.Log(LogType.WheelOfFortune, "Null spins in SWOFSpins message");
            return;
        }
        _spins = spins.Clone();
        StartTimer(spins.NextFreeSpinCountdownSec);
        foreach (var (wheel, number) in spins.Spins) OrbLog.Log(LogType.WheelOfFortune, "WOF Spin - {0}", (wheel, number));
        if (spins.LastSpinSectorId != None)
        {
            // What is still shown of that spin is over.
            CloseWheel();
            SpinFinished("");
        }
        TryToShowWheelDialog();
        _enabledAutoOpening = false;
        SpinsUpdated?.Invoke();
    }

    void OnWheelUpdate(SWheelOfFortuneUpdateSync update)
    {
        _settings ??= new() { Wheels = [] };
        if (update.Wheel is { } wheel)
        {
            _settings.Wheels!.Add(wheel);
            LogSectors(wheel);
        }
        var known = _spins != null;
        _spins ??= new() { Spins = [] };
        _spins.Spins![update.WheelId] = update.Spins;
        if (known && IsGiftSpinAvailable && !Client.Features.Pane.IsScreenGameVisible) ShowWheelDialog(false);
        _isGiftReadyToClaim = false;
        SpinsUpdated?.Invoke();
    }

    public void SpinWheel(long wheelId, bool doubleOrNothing)
    {
        if (doubleOrNothing || IsSpinAvailable(wheelId) || RespinLeft > 0)
        {
            _adapter.SpinWheel(wheelId, doubleOrNothing);
            return;
        }
        OrbLog.Log(LogType.WheelOfFortune, LogLevel.Debug, "{0} wheel cannot be spined because of 0 spins or Spins=null", wheelId);
        SpinReceived?.Invoke(wheelId, None, None);
    }

    void OnSpin(SWheelOfFortuneSpinSync spin)
    {
        // A refusal leaves open what was won before.
        if (spin.SpinId != None) (_lastReceivedSpinId, RespinLeft) = (spin.SpinId, spin.ReSpinsLeft);
        _spins ??= new() { Spins = [] };
        _spins.Spins![spin.WheelId] = spin.SpinsLeft;
        SpinReceived?.Invoke(spin.WheelId, spin.SpinId, spin.SectorId);
    }

    public void SpinFinished(string wheelName)
    {
        RespinLeft = 0;
        _adapter.SpinFinished(wheelName, _lastReceivedSpinId);
        var signal = _signalSender.GetSignal<WheelOfFortuneSpinSignal>();
        signal.WheelName = wheelName;
        _signalSender.Send(signal);
    }

    // ---- the next free spin

    void StartTimer(int seconds)
    {
        StopTimer();
        if (seconds > 0)
        {
            _timer = _timerPool.Get();
            _timer.TimeLeftUpdatedEvent += OnTimeLeft;
            _timer.StartTimer(Epoch.Current + seconds, OnTimeIsUp);
        }
        TimerUpdated?.Invoke(seconds);
    }

    void OnTimeLeft(long seconds) => TimerUpdated?.Invoke(seconds);

    void OnTimeIsUp()
    {
        StopTimer();
        Update(false);
    }

    void StopTimer()
    {
        if (_timer == null) return;
        _timer.TimeLeftUpdatedEvent -= OnTimeLeft;
        _timerPool.Put(_timer);
        _timer = null;
    }

    // ---- spins for money

    public OrbaltProduct? GetProductByWheelType(string wheelName) => _adapter.GetProductByWheelName(wheelName);
    public bool IsProductAvailableForBuying(string wheelName) => GetProductByWheelType(wheelName) != null;
    public bool IsAnyProductAvailableForBuying() => IsProductAvailableForBuying(nameof(WOFType.silver))
        || IsProductAvailableForBuying(nameof(WOFType.golden)) || IsProductAvailableForBuying(nameof(WOFType.diamond));

    public void BuySpin(string wheelName)
    {
        _bought = (wheelName, GetNumberOfSpin(GetWheelIdByWheelAssetName(wheelName)));
        _adapter.BuySpin(wheelName);
    }

    /// <summary>On a slow line the spin is there before the purchase has ended.</summary>
    void OnPurchaseCompleted()
    {
        if (TryToShowWheelDialog()) SpinsUpdated?.Invoke();
    }

    // ---- gifts

    public void GiftReceived(int quantity) { }
    public void GiftIsReadyToClaim() => _isGiftReadyToClaim = true;
    bool IsGiftSpinAvailable => _spins?.Spins?.Keys.Any(IsGiftWheel) == true;
}
