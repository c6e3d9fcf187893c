using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Framework.Core.Timers;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Network;

public class WindowNetworkProblemParameters : IWindowParameters
{
    /// <summary>What is done about a failure. It gets the window that tells of it.</summary>
    public required Action<IWindowNetworkProblemBase> LostFailedButtonAction { get; init; }
    public NetworkProblemsState State { get; init; }
}

public class WindowNetworkProblemModel : ParameterizedWindowModel<WindowNetworkProblemParameters>;

/// <summary>Follows the states of a reconnection, and gives up by itself when it takes too long.</summary>
public abstract class WindowNetworkProblemBaseController<TView> : WindowController<TView, WindowNetworkProblemModel>,
    IWindowNetworkProblemBase where TView : WindowNetworkProblemBaseView
{
    [Inject] readonly TimerPool _timerPool = null!;
    ITimer? _timer;
    bool _over;

    protected override void OnApplyView(TView view) => SetState(Model.Parameters.State);

    public void Connecting() => SetState(NetworkProblemsState.Connecting);
    public void Reconnected() => SetState(NetworkProblemsState.Reconnected);

    public virtual void Failed()
    {
        SetState(NetworkProblemsState.Failed);
        LostFailed();
    }

    public void ForceReconnect()
    {
        SetState(NetworkProblemsState.ProblemDetected);
        Connecting();
    }

    protected void LostFailed() => Model.Parameters.LostFailedButtonAction(this);

    protected override void OnDispose()
    {
        _over = true;
        StopTimer();
        Close();
    }

    void SetState(NetworkProblemsState state)
    {
        if (_over) return;
        if (state == NetworkProblemsState.ProblemDetected) StartTimer();
        else if (state != NetworkProblemsState.Connecting) StopTimer();
        View?.SetState(state);
    }

    void StartTimer()
    {
        _timer ??= _timerPool.Get();
        _timer.StartTimer(Epoch.Current + Math.Max(0, Env.GetInt("CONNECTION_PROBLEM_LEVEL_ZERO_SEC", 60)), Failed);
    }

    void StopTimer()
    {
        if (_timer is not { } timer) return;
        _timer = null;
        _timerPool.Put(timer);
    }
}

[WindowLayer(WindowLayer.System)]
public class WindowNetworkProblemController : WindowNetworkProblemBaseController<WindowNetworkProblemView>
{
    protected override void OnApplyView(WindowNetworkProblemView view)
    {
        base.OnApplyView(view);
        view.LostFailedButtonAction += LostFailed;
    }
}

[WindowLayer(WindowLayer.System)]
public class InlineNetworkProblemController : WindowNetworkProblemBaseController<InlineNetworkProblemView>
{
    /// <summary>The dialog has taken the strip's place.</summary>
    public event Action<IWindowNetworkProblemBase>? OnNetworkProblemWindowOpen;

    /// <summary>The dialog keeps the failure in sight while the next server is tried.</summary>
    public override void Failed()
    {
        var dialog = WindowManager.ForceOpen<WindowNetworkProblemController>(new WindowNetworkProblemParameters
        {
            LostFailedButtonAction = Model.Parameters.LostFailedButtonAction,
            State = NetworkProblemsState.Failed,
        })!;
        Dispose();
        OnNetworkProblemWindowOpen?.Invoke(dialog);
        LostFailed();
    }
}

public class NetworkProblemWindows(IWindowManager _windowManager, LoginConfig _loginConfig) : INetworkProblemWindows
{
    public IWindowNetworkProblemBase Open(Action<IWindowNetworkProblemBase> lostFailedButtonAction,
        Action<IWindowNetworkProblemBase> replaced)
    {
        var parameters = new WindowNetworkProblemParameters { LostFailedButtonAction = lostFailedButtonAction };
        if (!_loginConfig.EnableInlineReconnect) return _windowManager.ForceOpen<WindowNetworkProblemController>(parameters)!;
        var strip = _windowManager.ForceOpen<InlineNetworkProblemController>(parameters)!;
        strip.OnNetworkProblemWindowOpen += replaced;
        return strip;
    }
}
