using Orb.Bingo.Login;
using Orb.Common.Client;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Network;

public class WindowNetworkProblemParameters : IWindowParameters
{
    /// <summary>What is done about a failure. It gets the window that tells of it.</summary>
    public required Action<IWindowNetworkProblemBase> LostFailedButtonAction { get; init; }
    public NetworkProblemsState State { get; init; }
}

public class WindowNetworkProblemModel : ParameterizedWindowModel<WindowNetworkProblemParameters>;

/// <summary>
/// Follows the states of a reconnection. When it takes too long the failure stays in sight, with a way to try again, while the next server
/// is tried.
/// </summary>
public abstract class WindowNetworkProblemBaseController<TView> : WindowController<TView, WindowNetworkProblemModel>,
    IWindowNetworkProblemBase where TView : WindowNetworkProblemBaseView
{
    Delay? _patience;

    public bool IsClosed { get; private set; }

    protected override void OnApplyView(TView view)
    {
        GiveTime();
        view.SetState(Model.Parameters.State);
    }

    public void Connecting() => View?.SetState(NetworkProblemsState.Connecting);

    public void Reconnected()
    {
        _patience?.Cancel();
        View?.SetState(NetworkProblemsState.Reconnected);
    }

    public virtual void Failed()
    {
        GiveTime();
        LostFailed();
        View?.SetState(NetworkProblemsState.Failed);
    }

    public void ForceReconnect()
    {
        GiveTime();
        View?.SetState(NetworkProblemsState.ProblemDetected);
    }

    protected void LostFailed() => Model.Parameters.LostFailedButtonAction(this);

    protected override void OnDispose()
    {
        IsClosed = true;
        _patience?.Cancel();
        Close();
    }

    /// <summary>Not by the game's clock: the server sets that at each sign-in.</summary>
    void GiveTime()
    {
        _patience?.Cancel();
        if (!IsClosed) _patience = Delay.Call(Math.Max(0, Env.GetInt("CONNECTION_PROBLEM_LEVEL_ZERO_SEC", 60)), Failed);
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

    public override void Failed()
    {
        var dialog = WindowManager.ForceOpen<WindowNetworkProblemController>(new WindowNetworkProblemParameters
        {
            LostFailedButtonAction = Model.Parameters.LostFailedButtonAction,
            State = NetworkProblemsState.Failed,
        })!;
        Dispose();
        OnNetworkProblemWindowOpen?.Invoke(dialog);
        dialog.Failed();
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
