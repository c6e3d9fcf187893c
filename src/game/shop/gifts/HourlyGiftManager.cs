using System.Collections;
using Orb.Bingo.AutoOpen;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Common.Client.nio.ingamecom;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.SharedSignals.AnalyticsSignals;
using Orb.Framework.WindowSystem;
using IngameAction = Orb.Common.Client.nio.ingamecom.Action;

namespace Orb.Common.Gift.Hourly;

public class HourlyGiftConfig : Config
{
    const int LowestLevel = 0, HighestLevel = 50;

    [Config(Name = "ENABLE_CLAIM_GIFT")] public bool EnableClaimGift { get; set; }
    [Config(Name = "ENABLE_CLAIM_GIFT_VIP")] public bool EnableClaimGiftVip { get; set; }
    [Config(Name = "ENABLE_CLAIM_GIFT_SVIP")] public bool EnableClaimGiftSVip { get; set; }
    [Config(Name = "ENABLE_CLAIM_GIFT_NORMAL")] public bool EnableClaimGiftNormal { get; set; }

    /// <summary>"0-50" means the levels from 1 to 49.</summary>
    [Config(Name = "ENABLE_CLAIM_GIFT_LEVEL")] public string EnableClaimGiftLevel { get; set; } = $"{LowestLevel}-{HighestLevel}";

    // Servers have always written these names so.
    [Config(Name = "HOULRY_GIFT_VIP_BONUS")] public int HourlyGiftVipBonuse { get; set; } = 50;
    [Config(Name = "HOULRY_GIFT_SUPERVIP_BONUS")] public int HourlyGiftSVipBonuse { get; set; } = 100;

    public bool ClaimsAtLevel(int level)
    {
        var bounds = EnableClaimGiftLevel.Split('-');
        if (bounds.Length != 2 || !int.TryParse(bounds[0], out var min) || !int.TryParse(bounds[1], out var max))
            (min, max) = (LowestLevel, HighestLevel);
        return min < level && level < max;
    }
}

/// <summary>The count-down to the next gift, its collection, and what comes of it.</summary>
public class HourlyGiftManager : IHourlyGiftManager, IClearable
{
    const string Unknown = "--";

    /// <summary>Seconds after which an unanswered claim may be made again.</summary>
    const double Patience = 10;

    readonly IWindowManager _windowManager;
    readonly ISignalSender _signalSender;
    readonly IMessageNotifySender _notifySender;
    readonly ICurrentUserMembershipManager _membershipManager;
    readonly ICurrentUserExperienceManager _experienceManager;
    readonly HourlyGiftConfig _config;

    /// <summary>When the next gift is due; none for guests, and before the server has said so.</summary>
    DateTimeOffset? _timedGiftDate;
    DateTimeOffset? _claimed;

    /// <summary>When the player took the gift whose window hasn't come yet.</summary>
    DateTimeOffset? _taken;
    bool _timerRunning, _loaded;
    Routine? _timer;

    public HourlyGiftManager(IGiftManager giftManager, IWindowManager windowManager, ISignalSender signalSender,
        IMessageNotifySender notifySender, IMessageSubscriber messageSubscriber,
        ICurrentUserMembershipManager membershipManager, ICurrentUserExperienceManager experienceManager, HourlyGiftConfig config)
    {
        _windowManager = windowManager;
        _signalSender = signalSender;
        _notifySender = notifySender;
        (_membershipManager, _experienceManager, _config) = (membershipManager, experienceManager, config);
        messageSubscriber.Subscribe<SLoadedSync>(OnLoaded);
        giftManager.TriggerGift += ShowGifts;
        giftManager.IngameComInfoReceived += Take;
        giftManager.GiftResponseReceived += response =>
        {
            if (response.gifts?.Find(g => HourlyGift.TypeOf(g.giftType) != HourlyGiftType.None) is { } gift) Take(gift.ToAction());
        };
    }

    public event Action<int>? GiftAvailableIn;
    public event Action<string, string, string>? GiftTimeLeft;
    public event System.Action? TimedGiftIsReadyToClaim, TimedGiftUpdated;
    public event Action<HourlyGift>? TimedGiftTriggered;

    public HourlyGift? HourlyGift { get; set; }
    public HourlyGiftType TimerGiftType { get; private set; }

    /// <summary>Not yet shown, the oldest first.</summary>
    public List<HourlyGiftError> TimedGiftErrors { get; } = [];

    static DateTimeOffset Now => Epoch.Device.GetUtcNow();

    /// <summary>A second that has begun counts as a whole one: the server gives nothing before its time.</summary>
    int SecondsLeft => _loaded && _timedGiftDate is { } date ? Math.Max(0, (int)Math.Ceiling((date - Now).TotalSeconds)) : -1;

    // ---- the count-down

    public void SetGiftTimer(int seconds, HourlyGiftType giftType)
    {
        (TimerGiftType, _claimed) = (giftType, null);
        _timedGiftDate = seconds < 0 ? null : Now.AddSeconds(seconds);
        // While the game loads, the player's level isn't known, and notices would be lost.
        if (_loaded) Start();
    }

    void Start()
    {
        if (_timedGiftDate == null) return;
        TimedGiftUpdated?.Invoke();
        _timer?.Stop();
        _timer = Routines.Run(Run());
    }

    IEnumerator Run()
    {
        _timerRunning = true;
        while (_timerRunning)
        {
            UpdateTimer();
            yield return Wait.RealSeconds(1);
        }
    }

    public void UpdateTimer()
    {
        var left = SecondsLeft;
        GiftAvailableIn?.Invoke(left);
        if (left < 0) GiftTimeLeft?.Invoke(Unknown, Unknown, Unknown);
        else GiftTimeLeft?.Invoke($"{left / 3600:00}", $"{left / 60 % 60:00}", $"{left % 60:00}");
        if (left > 0 || !_timerRunning) return;
        _timerRunning = false;
        if (left == 0 && GiftNeedsToBeClaimed) TimedGiftIsReadyToClaim?.Invoke();
    }

    void OnLoaded(SLoadedSync message)
    {
        if (_membershipManager.CurrentUserMembership.HasFlag(Flags.Guest)) SetGiftTimer(-1, HourlyGiftType.Timed);
        if (_loaded) return;
        _loaded = true;
        // Others who hear of it prepare for what comes now.
        Delay.Call(0, () =>
        {
            if (_timer == null) Start();
        });
    }

    public bool GiftNeedsToBeClaimed
    {
        get
        {
            if (!_config.EnableClaimGift || !_config.ClaimsAtLevel(_experienceManager.GetLevelExperienceData().Level)) return false;
            var member = _membershipManager.CurrentUserMembership;
            return _config.EnableClaimGiftVip && member.HasFlag(Flags.Vip) || _config.EnableClaimGiftSVip && member.HasFlag(Flags.SVip)
                || _config.EnableClaimGiftNormal && (member & (Flags.Vip | Flags.SVip | Flags.Admin)) == 0;
        }
    }

    public void CollectTimedGift()
    {
        // Several views ask for it at the same moment.
        if (SecondsLeft != 0 || _claimed is { } before && (Now - before).TotalSeconds < Patience) return;
        _claimed = _taken = Now;
        var signal = _signalSender.GetSignal<BonusClaimedSignal>();
        signal.GiftType = "hourlygift";
        _signalSender.Send(signal);
        _notifySender.Send(_notifySender.GetMessage<ClaimGiftNotify>());
    }

    // ---- what the server gives

    void Take(IngameAction action)
    {
        var type = HourlyGift.TypeOf(action.giftType);
        if (type == HourlyGiftType.None) return;
        switch (action.giftResult)
        {
            case ActionGiftResult.notgiven:
                if (type != HourlyGiftType.WofTimed) return;
                var none = new HourlyGiftError();
                none.AddErrorVar("woftimed", action.bodyText ?? "", false);
                TimedGiftErrors.Add(none);
                break;
            case ActionGiftResult.given:
                HourlyGift = type == HourlyGiftType.WofTimed
                    ? new() { WheelId = action.wheelId, Quantity = action.quantity }
                    : new(action.playerBalance, action.credits, type, HourlyGift.SGiftBonusReason.none);
                HourlyGift.DialogVersion = action.dialogVersion;
                break;
            case var _ when action.showErrorMessage == 1:
                var refusal = new HourlyGiftError(action.errorTextId);
                foreach (var value in action.errorVars ?? [])
                    refusal.AddErrorVar(value.key ?? "", value.value ?? "", value.type == ErrorVarType.lang);
                TimedGiftErrors.Add(refusal);
                break;
        }
    }

    void ShowGifts()
    {
        ShowTimedGift();
        ShowDailyGiftError();
    }

    void ShowTimedGift()
    {
        if (HourlyGift is not { } gift) return;
        // Taken during a round: the coins have been there for long, and a window would only be in the way.
        var late = _taken is { } before && (Now - before).TotalSeconds > Patience;
        (HourlyGift, _taken) = (null, null);
        TimedGiftTriggered?.Invoke(gift);
        if (gift.Type == HourlyGiftType.WofTimed || late) return;
        if (gift.DialogVersion == HourlyGift.NEW_DIALOG_VERSION)
            _windowManager.DeferredOpen<WindowHourlyGiftController>(parameters: new WindowTimedGiftParameters { Gift = gift });
        else OrbLog.LogError(LogType.Gift, "Can't open Dialog for TimedGift, wrong dialog version was received: {0}", gift.DialogVersion);
    }

    void ShowDailyGiftError()
    {
        if (TimedGiftErrors.Count == 0) return;
        var error = TimedGiftErrors[0];
        TimedGiftErrors.RemoveAt(0);
        _windowManager.DeferredOpen<WindowHourlyGiftErrorController>(parameters: new WindowHourlyGiftErrorParameters { Gift = error });
    }

    public void Clear()
    {
        _timer?.Stop();
        HourlyGift = null;
        _timedGiftDate = null;
        _loaded = false;
        _timer = null;
        _timerRunning = false;
        TimedGiftErrors.Clear();
        UpdateTimer();
    }
}

public class HourlyGiftInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<HourlyGiftManager>();
        Container.BindWindow<WindowHourlyGiftController>("HourlyGiftView");
        Container.BindWindow<WindowHourlyGiftErrorController>("HourlyGiftErrorWindow");
    }
}
