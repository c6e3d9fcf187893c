using System.Collections;
using Orb.Bingo.AutoOpen;
using Orb.Bingo.Game;
using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.RetentionCalendar;

/// <summary>
/// Shows the calendar when there is something new in it, claims its gifts, and asks for the next one when its time has
/// come.
/// </summary>
public class RetentionCalendarManager : IRetentionCalendarManager, IInitializable, IDisposable
{
    [Inject] readonly IWindowManager _windowManager = null!;
    [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    [Inject] readonly IMessageSyncSender _messageSender = null!;
    [Inject] readonly IQuietMoments _quietMoments = null!;
    [Inject] readonly RetentionCalendarProxy _proxy = null!;
    [Inject] readonly RetentionCalendarConfig _config = null!;
    [Inject] readonly RetentionCalendarUserConfig _userConfig = null!;

    RetentionCalendar? _data;
    RetentionCalendarWindowController? _retentionCalendarController;
    Routine? _ticking;

    /// <summary>When the next gift is due, and when the one after the gift that waits.</summary>
    long _currentCooldownDate, _nextCooldownDate;
    bool _timerStoppedDueToWelcomeWindow;
    bool _isSendClaimRewardSignal, _isClaimedAwardContainSpins, _canShowCalendar;

    public event Action<long>? NextRewardAvailableIn;
    public event Action<string, string, string>? NextRewardAvailableInText;

    /// <summary>The calendar on the screen, or on its way there.</summary>
    RetentionCalendarWindowController? Window
        => _retentionCalendarController is { State: not (WindowState.Close or WindowState.SilentClose) } there
            ? there
            : null;

    public bool IsShown => Window != null;

    public void Initialize()
    {
        _signalSubscriber.Subscribe<AllowToShowRetentionCalendarSignal>(AllowToShow);
        _proxy.OnGetRetentionCalendarSuccess += OnGetRetentionDataSuccess;
        _proxy.OnGetClaimRewardSuccess += OnGetRetentionRewardSuccess;
        _proxy.OnGetClaimRewardFailed += OnGetClaimRewardFailed;
    }

    public void Dispose()
    {
        _signalSubscriber.UnsubscribeAll(this);
        _ticking?.Stop();
    }

    public void Clear()
    {
        _ticking?.Stop();
        _retentionCalendarController?.Forget();
        _data = null;
        _retentionCalendarController = null;
        _ticking = null;
        _nextCooldownDate = 0;
        _timerStoppedDueToWelcomeWindow =
            _isSendClaimRewardSignal = _isClaimedAwardContainSpins = _canShowCalendar = false;
    }

    void AllowToShow(AllowToShowRetentionCalendarSignal signal) => _canShowCalendar = true;

    // ---- the calendar

    public void SendRequest() => _proxy.GetCalendarData();

    void OnGetRetentionDataSuccess(RetentionCalendarResponse? response)
    {
        if (response?.ClaimCalendar is { } calendar)
        {
            if (calendar.StreakReset != null) calendar.CurrentStreak = 0;
            if (!calendar.IsComplete)
            {
                OrbLog.LogError(LogType.RetentionCalendar, "The calendar lacks days.");
                return;
            }
            _data = calendar;
            _nextCooldownDate = Epoch.Current + calendar.CooldownSec;
            SetCooldown(calendar.CurrentCooldownSec);
        }
        if (_data != null && _canShowCalendar) _quietMoments.Run(() => TryToShowCalendar());
    }

    public bool TryToShowCalendar()
    {
        if (_data == null || !_canShowCalendar) return false;
        var isFirstTime = _config.EnableRetentionCalendarHelp && !_userConfig.RetentionCalendarWelcomeWasShown.Value;
        OpenRetentionCalendar(_data, isFirstTime);
        if (isFirstTime) _userConfig.RetentionCalendarWelcomeWasShown.Value = true;
        return true;
    }

    public void ShowCalendarInDebugMode(int streak, long cooldown)
    {
        if (_data == null)
            OrbLog.LogWarning(LogType.RetentionCalendar, "Showing retention Calendar: no data. Faking data.");
        var data = _data ?? SampleCalendar.Create();
        (data.CurrentStreak, data.CurrentCooldownSec) = (Math.Max(0, streak), Math.Max(0, cooldown));
        if (!data.IsComplete) return;
        _data = data;
        SetCooldown(data.CurrentCooldownSec);
        OpenRetentionCalendar(data, isFirstTime: false);
    }

    void OpenRetentionCalendar(RetentionCalendar data, bool isFirstTime)
    {
        if (Window != null) return;
        var parameters = RetentionCalendarWindowParameters.Of(data, isFirstTime);
        var controller = _windowManager.Open<RetentionCalendarWindowController>(parameters);
        _retentionCalendarController = controller;
        if (controller == null) return;
        controller.OnCloseEvent += OnCalendarClosed;
        controller.SpinAwardReady += ShowWheel;
        controller.WelcomeWindowStatusChanged += OnWelcomeWindowStatusChanged;
    }

    void OnCalendarClosed(IWindowController controller)
    {
        _data = null;
        _timerStoppedDueToWelcomeWindow = false;
        _signalSender.SendEmpty<RetentionCalendarStepPassedSignal>();
        // The spins may have been won without a look at them.
        ShowWheel();
    }

    // ---- gifts

    public bool AllowToShowWheelOfFortune() => !_isSendClaimRewardSignal && !_isClaimedAwardContainSpins;

    public void ClaimReward(int streakNumber)
    {
        if (_isSendClaimRewardSignal) return;
        _isSendClaimRewardSignal = true;
        _proxy.ClaimCalendarReward(streakNumber);
    }

    void OnGetRetentionRewardSuccess(RetentionCalendarReward? response)
    {
        _isSendClaimRewardSignal = false;
        var window = Window;
        if (response is not { Success: true })
        {
            OrbLog.Log(LogType.RetentionCalendar, "OnGetRetentionRewardSuccess came with error. {0}",
                response == null ? "Response is null" : "Response.Success is false");
            window?.Close();
            return;
        }
        SetCooldown(Math.Max(1, _nextCooldownDate - Epoch.Current));
        _isClaimedAwardContainSpins = response.Award?.Type == (byte)RetentionCalendarAwardType.Spin;
        if (window != null) window.HandleClaimSuccess(response.Award);
        else ShowWheel();
    }

    void OnGetClaimRewardFailed()
    {
        _isSendClaimRewardSignal = false;
        _retentionCalendarController?.HandleClaimFailure();
    }

    void ShowWheel()
    {
        if (!_isClaimedAwardContainSpins) return;
        _isClaimedAwardContainSpins = false;
        _signalSender.SendEmpty<RetentionCalendarShowWoFSignal>();
    }

    // ---- the time until the next one

    void SetCooldown(long seconds)
    {
        _ticking?.Stop();
        if (seconds <= 0) return;
        _currentCooldownDate = Epoch.Current + seconds;
        _ticking = Routines.Run(PeriodicTimer());
    }

    IEnumerator PeriodicTimer()
    {
        // Counted from the date: the device may have slept.
        for (long left = 1; left > 0;)
        {
            if (!_timerStoppedDueToWelcomeWindow)
            {
                left = Math.Max(0, _currentCooldownDate - Epoch.Current);
                TellTime(left);
            }
            yield return Wait.RealSeconds(1);
        }
        MakeIngamecomRequest();
    }

    void TellTime(long seconds)
    {
        NextRewardAvailableIn?.Invoke(seconds);
        NextRewardAvailableInText?.Invoke($"{seconds / 3600:00}", $"{seconds / 60 % 60:00}", $"{seconds % 60:00}");
    }

    void OnWelcomeWindowStatusChanged(bool isOpen) => _timerStoppedDueToWelcomeWindow = isOpen;

    /// <summary>Whatever the gateway answers comes the usual way.</summary>
    void MakeIngamecomRequest()
    {
        var message = _messageSender.GetMessage<SIngameComCallSync>();
        (message.Url, message.Encrypted, message.ParentMsgId) = (null, false, 0);
        _messageSender.Send(message);
    }
}
