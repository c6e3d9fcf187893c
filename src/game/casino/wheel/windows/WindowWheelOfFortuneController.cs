using System.Collections;
using Orb.Bingo.Window.Confirmation;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Common.WheelOfFortune;

/// <summary>One wheel: from the press of its button to whatever its sector brings, and on to the next spin or the shop.</summary>
[WindowLayer(WindowLayer.Dialog)]
public class WindowWheelOfFortuneController : WindowController<WindowWheelOfFortuneView, WindowWheelOfFortuneModel>
{
    /// <summary>Seconds in which a spin must be answered.</summary>
    const double Patience = 10;
    const int Refused = -1;

    [Inject] readonly IWheelOfFortuneManager _manager = null!;
    [Inject] readonly WheelOfFortuneConfig _config = null!;
    [Inject] readonly WindowWOFMapper _mapper = null!;

    List<WOFSector> _sectors = [];
    WOFSector? _winningSegment;
    Delay? autoStartTween, autoStopTween;
    Routine? waiting;
    WindowDoubleOrNothingController? _doubleOrNothingDialog;
    bool _isDonActive, answered, failed;

    WOFWheel Wheel => Model.Parameters.Wheel;
    public long WheelId => Wheel.id;
    string Name => Wheel.assetName ?? "";

    /// <summary>A wheel that was paid for stays open until it has been spun, unless it can't be.</summary>
    bool IsCloseButtonEnabled() => failed || _manager.IsFreeWheel(WheelId);
    bool MayLeave => IsCloseButtonEnabled() && (_config.EnableCloseButtonForFreeWheel || failed);
    void UnLock() => View?.UnLock(IsCloseButtonEnabled(), MayLeave);

    protected override void OnApplyView(WindowWheelOfFortuneView view)
    {
        base.OnApplyView(view);
        view.OnShowingBegin += OnShowBegin;
        view.OnShowingEnd += OnShowEnd;
        view.OnHidingBegin += OnHideBegin;
        view.OnSpinFinishedEvent += SpinFinished;
        view.OnSpinClicked += OnSpinButtonClick;
        view.OnHideResults += HideResults;
        view.OnCloseClicked += CloseClicked;
        _manager.SpinReceived += Spin;
        UpdateSettings();
        view.CheckSpinInventory(SpinsToShow);
    }

    protected override void OnCloseView(WindowWheelOfFortuneView view)
    {
        view.OnShowingBegin -= OnShowBegin;
        view.OnShowingEnd -= OnShowEnd;
        view.OnHidingBegin -= OnHideBegin;
        view.OnSpinFinishedEvent -= SpinFinished;
        view.OnHideResults -= HideResults;
        _manager.SpinReceived -= Spin;
        CancelDelays();
        waiting?.Stop();
        if (_isDonActive) EndDoubleOrNothing().Close();
        base.OnCloseView(view);
    }

    int SpinsToShow => _config.EnableSpinInventory ? _manager.GetNumberOfSpin(WheelId) : 0;

    public void UpdateSettings()
    {
        _sectors = [.. (Wheel.sectors?.Values ?? Enumerable.Empty<WOFSector>()).OrderBy(s => s.sortId)];
        View?.InitSegments(_sectors);
    }

    public void OnShowBegin() => TryAutoStartDelayedCall();

    public void OnShowEnd()
    {
        // Behind another window it has come to its end.
        if (!_isDonActive) UnLock();
    }

    public void OnHideBegin() => CancelDelays();

    void CancelDelays()
    {
        autoStartTween?.Cancel();
        autoStopTween?.Cancel();
    }

    // ---- spinning

    public void OnSpinButtonClick()
    {
        if (View is not { } view) return;
        autoStartTween?.Cancel();
        view.Lock();
        if (_config.EnableClickToStop && view.IsSpinning)
        {
            autoStopTween?.Cancel();
            view.OnStopHandler();
            return;
        }
        answered = false;
        view.StartSpinning();
        waiting?.Stop();
        waiting = Routines.Run(WaitForAnswer());
        _manager.SpinWheel(WheelId, false);
        if (_config.EnableClickToStop) TryAutoStopDelayedCall();
    }

    IEnumerator WaitForAnswer()
    {
        for (var end = Clock.RealNow + Patience; !answered && Clock.RealNow < end && !Env.IsReconnecting();) yield return null;
        if (!answered) GiveUp();
    }

    /// <summary>The wheel runs out, and the player may leave. What the server has drawn all the same is paid later.</summary>
    void GiveUp()
    {
        waiting?.Stop();
        (answered, failed) = (true, true);
        autoStopTween?.Cancel();
        // Whoever wanted to spin once more keeps what he had.
        if (_manager.RespinLeft > 0) _manager.SpinFinished(Name);
        View?.GiveUp();
        waiting = Routines.Run(UnlockAtRest());
    }

    IEnumerator UnlockAtRest()
    {
        while (View?.IsSpinning == true) yield return null;
        UnLock();
    }

    public void Spin(long wheelId, long spinId, int sectorId)
    {
        if (_isDonActive || wheelId != WheelId || View is not { } view) return;
        if (spinId == Refused)
        {
            GiveUp();
            return;
        }
        if (answered)
        {
            // Too late to be shown.
            _manager.SpinFinished(Name);
            return;
        }
        if (_sectors.FindIndex(s => s.id == sectorId) is var index && index < 0)
        {
            _manager.SpinFinished(Name);
            GiveUp();
            return;
        }
        (answered, failed, _winningSegment) = (true, false, _sectors[index]);
        view.InitSpinData(index, SpinsToShow);
        OrbLog.Log(LogType.WheelOfFortune, "Spin with winning sector value - {0}, index - {1}", _winningSegment.value, index);
    }

    // ---- landed

    public void SpinFinished(bool forceShowResults)
    {
        if (View is not { } view) return;
        view.Lock();
        view.SetEndSpinTrigger();
        if (!forceShowResults && _manager.RespinLeft >= 1) view.ShowRespin(_winningSegment?.value ?? 0);
        else if (!forceShowResults && WonSpins is var (wheel, amount)) view.ShowSpinwin(_manager.GetWheelById(wheel)?.assetName, amount);
        else if (_winningSegment is { bonusType: SectorBonus.DoubleOrNothing } && Wheel.doubleOrNothingWheelId != 0
            && _manager.GetWheelById(Wheel.doubleOrNothingWheelId) is { } other) OpenDoubleOrNothing(other);
        else ShowResult(forceShowResults);
    }

    /// <summary>Of which wheel, and how many: "2:1".</summary>
    (long Wheel, int Amount)? WonSpins
    {
        get
        {
            if (_winningSegment is not { bonusType: SectorBonus.Spins, subtype: { } text }
                || text.Split(':') is not [var first, var second])
                return null;
            return (long.TryParse(first, out var wheel) ? wheel : 0, int.TryParse(second, out var amount) ? amount : 0);
        }
    }

    public void ShowResult(bool forceShowResults)
    {
        _manager.SpinFinished(Name);
        var value = _winningSegment?.value ?? 0;
        View?.ShowResults(value, forceShowResults);
        OrbLog.Log(LogType.WheelOfFortune, "ShowResult of winning sector value - {0}", value);
    }

    public void HideResults()
    {
        if (View is not { } view) return;
        view.HideResults();
        if (_manager.IsSpinAvailable(WheelId))
        {
            view.ShowPombyIdle();
            UnLock();
            TryAutoStartDelayedCall();
        }
        else
        {
            view.ShowPombyExit();
            _manager.ShowWheelDialog(WheelId, false);
        }
    }

    // ---- double or nothing

    void OpenDoubleOrNothing(WOFWheel wheel)
    {
        _mapper.RegisterDoubleOrNothing(wheel.assetName ?? "");
        _doubleOrNothingDialog = WindowManager.Open<WindowDoubleOrNothingController>(new WindowDoubleOrNothingParameters
        {
            Wheel = wheel, TriggeredByWheelId = WheelId, TriggeredByWinningValue = _winningSegment!.value,
        }, enableBlocker: false);
        if (_doubleOrNothingDialog == null) return;
        _isDonActive = true;
        _doubleOrNothingDialog.ClosingEndEvent += OnDoubleOrNothingHidden;
        _doubleOrNothingDialog.OnShowResults += OnDoubleOrNothingShowResults;
    }

    public void OnDoubleOrNothingShowResults(bool won)
    {
        if (won) View?.ShowPombyWin();
        else View?.ShowPombyLoose();
    }

    public void OnDoubleOrNothingHidden(IWindowController window, WindowState state)
    {
        if (state == WindowState.Minimize) return;
        EndDoubleOrNothing();
        HideResults();
    }

    WindowDoubleOrNothingController EndDoubleOrNothing()
    {
        _isDonActive = false;
        _doubleOrNothingDialog!.ClosingEndEvent -= OnDoubleOrNothingHidden;
        _doubleOrNothingDialog.OnShowResults -= OnDoubleOrNothingShowResults;
        return _doubleOrNothingDialog;
    }

    // ---- by itself

    public void TryAutoStartDelayedCall() => Arm(ref autoStartTween, _config.AutoStartDelay);
    public void TryAutoStopDelayedCall() => Arm(ref autoStopTween, _config.AutoStopDelay);

    void Arm(ref Delay? delay, int milliseconds)
    {
        if (milliseconds < 1) return;
        delay?.Cancel();
        delay = Delay.Call(milliseconds / 1000.0, AutoSpin);
    }

    public void AutoSpin()
    {
        OnSpinButtonClick();
        View?.AutoPressSpin();
    }

    // ---- leaving

    public void CloseClicked()
    {
        autoStartTween?.Cancel();
        var free = MayLeave;
        WindowManager.Open<WindowConfirmationController>(new WindowConfirmationParameters
        {
            Title = "", Content = Text(free ? "LB_WOF_CLOSE_WARNING_ENABLED_DESC" : "LB_WOF_CLOSE_WARNING_DISABLED_DESC"),
            Buttons = free
                ?
                [
                    Choice("LB_WOF_CLOSE_WARNING_ENABLED_BTN_LEAVE", ConfirmationButtonColor.Red, CloseWithDelay),
                    Choice("LB_WOF_CLOSE_WARNING_ENABLED_BTN_SPIN", ConfirmationButtonColor.Green, OnSpinButtonClick),
                ]
                : [Choice("LB_WOF_CLOSE_WARNING_ENABLED_BTN_CLOSE", ConfirmationButtonColor.Green, TryAutoStartDelayedCall)],
        });

        static ConfirmationButtonModel Choice(string key, ConfirmationButtonColor color, Action action)
            => new() { Label = Text(key), Color = color, Action = action };
    }

    public void CloseWithDelay() => Delay.Call(.1, Close);
}
