using Orb.Bingo.Backgrounds;
using Orb.Bingo.RetentionCalendar;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client;
using Orb.Common.Gift.Hourly;
using Orb.Framework.WindowSystem;

namespace Orb.Common.WheelOfFortune;

// Which window opens, and when.
public partial class WheelOfFortuneManager
{
    readonly IWindowManager _windowManager;
    readonly WheelOfFortuneViewConfig _viewConfig;
    readonly WindowWOFMapper _windowMapper;
    readonly WheelOfFortuneBundlesLoader _bundlesLoader;
    readonly AssetBundleBackgrounds _backgrounds;

    WindowWheelOfFortuneController? _wheelOfFortuneWindow;
    WindowSpinShopController? _spinShopWindow;

    /// <summary>The wheel whose window is being prepared.</summary>
    long _preparing = None;

    /// <summary>Some ways in which windows end raise no event.</summary>
    static T? Held<T>(T? window) where T : class, IWindowController
        => window is { State: not (WindowState.Close or WindowState.SilentClose) } ? window : null;

    WindowWheelOfFortuneController? Wheel => Held(_wheelOfFortuneWindow);
    WindowSpinShopController? SpinShop => Held(_spinShopWindow);

    public bool IsSpinShopComing => SpinShop is { State: WindowState.None };
    public bool IsWheelWindowDeferredOpened => _preparing != None || Wheel is { State: WindowState.None };

    // ---- by itself

    public bool TryToShowWheelDialog()
    {
        if (_adapter.IsBuyingWheel) return false;
        if (TakeBoughtWheel() is { } paid)
        {
            ShowWheelDialog(paid, false);
            return true;
        }
        if (!IsNeedToAutoShow()) return false;
        ShowWheelDialog(GetFirstAvailableWheelIdByPriority(), false);
        return true;
    }

    /// <summary>The wheel of which a spin was bought, once that spin is there.</summary>
    long? TakeBoughtWheel()
    {
        if (_bought is not var (name, before)) return null;
        var wheel = GetWheelIdByWheelAssetName(name);
        if (GetNumberOfSpin(wheel) <= before) return null;
        _bought = null;
        return wheel;
    }

    bool IsNeedToAutoShow()
    {
        if (_membershipManager.CurrentUserMembership.HasFlag(Flags.Employee) && !_config.AutoOpeningForEmployees)
        {
            OrbLog.Log(LogType.WheelOfFortune, LogLevel.Debug,
                "AutoShow skipped because of user is employee and ENABLE_WHEEL_OF_FORTUNE_AUTO_OPENING_FOR_EMPLOYEES is false");
            return false;
        }
        var (classic, gift, unlocked) = (IsSpinAvailable(ClassicWheel), IsGiftSpinAvailable, Level >= _config.AutoOpeningUnlockLevel);
        if ((classic || gift) && unlocked && _enabledAutoOpening && !IsLockedByLevel && !IsPaidSpinAvailable) return true;
        OrbLog.Log(LogType.WheelOfFortune, LogLevel.Debug, "AutoShow skipped: isPaidSpinAvailable {0}, _enabledAutoOpening {1}, "
            + "isClassicSpinAvailable {2}, isGiftSpinAvailable {3}, unlockedByAutoOpeningLevel {4}, IsLockedByLevel {5}",
            IsPaidSpinAvailable, _enabledAutoOpening, classic, gift, unlocked, IsLockedByLevel);
        return false;
    }

    bool IsPaidSpinAvailable
        => new[] { WOFType.silver, WOFType.golden, WOFType.diamond }.Any(type => IsSpinAvailable(GetWheelIdByTypeId((long)type)));

    long GetFirstAvailableWheelIdByPriority()
        => Wheels.OrderByDescending(w => w.sortId).FirstOrDefault(w => IsSpinAvailable(w.id))?.id ?? None;

    void OnCalendarShown(RetentionCalendarShowWoFSignal signal) => ShowWheelDialog(false);

    void OnPageEvent(string name, IReadOnlyDictionary<string, object?> data)
    {
        if (name == "openWOF") ShowWheelDialog(false);
    }

    // ---- on request

    public void ShowWheelByExternalAction(string wheelName) => ShowWheelDialog(false);
    public void ShowWheelDialog(bool tryToClaim) => ShowWheelDialog(GetFirstAvailableWheelIdByPriority(), tryToClaim);

    public void ShowWheelDialog(long wheelId, bool tryToClaim)
    {
        if (!TryToOpen(wheelId, tryToClaim)) WindowIsReady?.Invoke();
    }

    /// <summary>True when a window has been asked for, which tells by itself that it is ready.</summary>
    bool TryToOpen(long wheelId, bool tryToClaim)
    {
        var available = IsSpinAvailable(wheelId);
        if (IsHeldBack)
        {
            // Nothing follows a wheel that has been spun to its end.
            if (!available && Wheel?.WheelId == wheelId) CloseWheel();
            return false;
        }
        if (tryToClaim && _isGiftReadyToClaim && _hourlyGiftManager.TimerGiftType == HourlyGiftType.WofTimed)
        {
            ClaimHourlySpinGift?.Invoke();
            _hourlyGiftManager.CollectTimedGift();
            _isGiftReadyToClaim = false;
            return false;
        }
        OrbLog.LogWarning(LogType.WheelOfFortune, "ShowWheelDialog {0}: IsSpinAvailable => {1}", wheelId, available);
        if (!available) return TryToOpenSpinShop();
        if (_preparing != None || Wheel != null) return false;
        OrbLog.Log(LogType.WheelOfFortune, "Wheel {0} opened", wheelId);
        ShowWheel(wheelId);
        return true;
    }

    static bool IsHeldBack => Features.Service<ITutorialManager>().CurrentTutorial != null
        || !Features.Service<IRetentionCalendarManager>().AllowToShowWheelOfFortune();

    bool TryToOpenSpinShop()
    {
        var afterWheel = Wheel is { IsOpen: true };
        CloseWheel();
        if (SpinShop != null || !IsAnyProductAvailableForBuying()) return false;
        OrbLog.Log(LogType.WheelOfFortune, "Spin shop opened");
        var parameters = new WindowSpinShopParameters { FullCurtainsAnimation = !afterWheel };
        _spinShopWindow = afterWheel
            ? _windowManager.Open<WindowSpinShopController>(parameters, enableBlocker: false)
            : _windowManager.DeferredOpen<WindowSpinShopController>(_ => WindowIsReady?.Invoke(), enableBlocker: false, parameters);
        return !afterWheel && _spinShopWindow != null;
    }

    async void ShowWheel(long wheelId)
    {
        _preparing = wheelId;
        try
        {
            var parameters = await Prepare(wheelId);
            // Closed before it was there.
            if (_preparing != wheelId) return;
            var shopWasOpen = SpinShop != null;
            SpinShop?.CloseBeforeWheel();
            _spinShopWindow = null;
            (parameters.ShowCurtains, parameters.FullCurtainsAnimation) = (parameters.ShowCurtains || shopWasOpen, !shopWasOpen);
            _windowMapper.RegisterWheelOfFortune(parameters.Wheel.assetName ?? "");
            _wheelOfFortuneWindow =
                _windowManager.DeferredOpen<WindowWheelOfFortuneController>(_ => WindowIsReady?.Invoke(), enableBlocker: true, parameters);
            _preparing = None;
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            _preparing = None;
            WindowIsReady?.Invoke();
        }
    }

    async Task<WindowWheelOfFortuneParameters> Prepare(long wheelId)
    {
        var wheel = GetWheelById(wheelId) ?? throw new InvalidOperationException($"There is no wheel {wheelId}.");
        var background = _viewConfig.GetBackgroundData(wheelId, wheel.assetName);
        var (title, description) = (TextOf("LB_WOF_VIEW_TITLE_" + wheelId), TextOf("LB_WOF_VIEW_DESCRIPTION_" + wheelId));
        var view = await _bundlesLoader.GetTitle(title, description);
        var pomby = await _bundlesLoader.GetPomby(_viewConfig.GetPombyId(wheelId));
        background.Background = await _backgrounds.GetBackgroundAsync(background.Id);
        return new()
        {
            Wheel = wheel, ShowGiftLabel = _config.EnableGiftLabel && IsGiftWheel(wheelId),
            ShowCurtains = _viewConfig.IsShowingCurtains(wheelId), Background = background, Pomby = pomby,
            Text = new()
            {
                Title = view, IsDefaultTitleType = view is WheelOfFortuneDefaultTitle, TitleTextParam = title,
                DescriptionTextParam = description,
            },
        };
    }

    /// <summary>Empty when the operator has no text of this name.</summary>
    static string? TextOf(string key) => Text(key) is var text && text == key ? "" : string.IsNullOrWhiteSpace(text) ? null : text;

    public void CloseCurrentWheel()
    {
        CloseWheel();
        SpinShop?.Close();
        _spinShopWindow = null;
    }

    void CloseWheel()
    {
        _preparing = None;
        Wheel?.Close();
        _wheelOfFortuneWindow = null;
    }
}
