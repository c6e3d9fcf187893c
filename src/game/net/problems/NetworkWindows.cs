using Orb.Common.Client;
using Orb.Framework.Core.Timers;
using Orb.Game;
using Orb.Game.Kit;

namespace Orb.Bingo.Network;

/// <summary>Opens the notices about the connection. They lie above every window and wait for none.</summary>
public class NetworkWindows(GameApp _app, Container _container, TimerPool _timerPool, NetworkConfig _networkConfig) : INetworkProblemWindows
{
    public IWindowNetworkProblemBase Open(Action<IWindowNetworkProblemBase> lostFailedButtonAction, Action<IWindowNetworkProblemBase> replaced)
    {
        if (!_networkConfig.EnableInlineReconnect) return OpenDialog(NetworkProblemsState.ProblemDetected, lostFailedButtonAction);
        return new NetworkProblemWindow(Show<InlineNetworkProblemView>("PopUpConnection", dim: false), _timerPool, NetworkProblemsState.ProblemDetected, strip =>
        {
            // The dialog takes the strip's place and keeps the failure in sight while the next server is tried.
            strip.Dispose();
            replaced(OpenDialog(NetworkProblemsState.Failed, lostFailedButtonAction));
            lostFailedButtonAction(strip);
        });
    }

    NetworkProblemWindow OpenDialog(NetworkProblemsState state, Action<IWindowNetworkProblemBase> lostFailedButtonAction)
    {
        var view = Show<WindowNetworkProblemView>("Network/NetworkProblemsDialog", dim: true);
        var dialog = new NetworkProblemWindow(view, _timerPool, state, lostFailedButtonAction);
        view.LostFailedButtonAction += () => lostFailedButtonAction(dialog);
        return dialog;
    }

    internal TView Show<TView>(string template, bool dim) where TView : Component
    {
        var root = Templates.Build(template)!;
        if (dim) Kit.Dim(root).Node.Index = 0;
        _container.InjectTree(root);
        root.Add<Canvas>().Sort("System", 1000);
        root.SetParent(_app.Windows);
        return root.Get<TView>()!;
    }
}

/// <summary>Follows the states of a reconnection, and gives up by itself when it takes too long.</summary>
sealed class NetworkProblemWindow : IWindowNetworkProblemBase
{
    readonly WindowNetworkProblemBaseView view;
    readonly TimerPool _timerPool;
    readonly Action<IWindowNetworkProblemBase> lostFailed;
    ITimer? _timer;

    public NetworkProblemWindow(WindowNetworkProblemBaseView view, TimerPool timerPool, NetworkProblemsState state, Action<IWindowNetworkProblemBase> lostFailed)
    {
        (this.view, _timerPool, this.lostFailed) = (view, timerPool, lostFailed);
        SetState(state);
    }

    public void Connecting() => SetState(NetworkProblemsState.Connecting);
    public void Reconnected() => SetState(NetworkProblemsState.Reconnected);

    public void Failed()
    {
        SetState(NetworkProblemsState.Failed);
        lostFailed(this);
    }

    public void ForceReconnect()
    {
        SetState(NetworkProblemsState.ProblemDetected);
        Connecting();
    }

    public void Dispose()
    {
        StopTimer();
        if (view.Exists()) view.Node.Destroy();
    }

    void SetState(NetworkProblemsState state)
    {
        if (!view.Exists()) return;
        if (state == NetworkProblemsState.ProblemDetected) StartTimer();
        else if (state != NetworkProblemsState.Connecting) StopTimer();
        view.SetState(state);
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
