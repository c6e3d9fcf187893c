using Orb.Framework.Core.Signals;
using Orb.Framework.Core.StateMachines;
using Orb.Framework.Login2.Events;
using Orb.Framework.SharedModels.Login;
using Stateless;

namespace Orb.Framework.Login.Login2;

public enum LoginTrigger
{
    Initialize = 0, QueryPlatformConfig = 1, ConnectToGameServer = 2, ConnectToGameServerFailed = 3, QueryParams = 4, TryRestoreSignIn = 5,
    WaitForLoginCredentials = 6, SignIn = 7, SaveLoginCredentials = 8, SignedInGameServer = 9, SignOutGameServer = 10, Reconnect = 12,
    QuerySuggestedRoom = 13, LoginWeb = 14, GetRoomData = 15, FetchRemoteConfig = 17, ConnectToWebFailed = 18, StartFastReconnect = 19,
    FastReconnect = 20, Disconnect = 21
}

public class LoginStateMachine : StateMachine<LoginState, LoginTrigger>
{
    public LoginStateMachine(LoginState initial) : base(initial) { }
    public LoginStateMachine(LoginState initial, FiringMode mode) : base(initial, mode) { }
    public LoginStateMachine(Func<LoginState> read, Action<LoginState> write) : base(read, write) { }
    public LoginStateMachine(Func<LoginState> read, Action<LoginState> write, FiringMode mode) : base(read, write, mode) { }

    /// <summary>Refuses at once what the current state doesn't permit: a refusal in the queue would hold up what comes after it.</summary>
    public new void Fire(LoginTrigger trigger)
    {
        if (!CanFire(trigger)) throw new InvalidOperationException($"{State} doesn't permit {trigger}.");
        base.Fire(trigger);
    }
}

public interface ILoginStateBehavior : IStateBehavior<LoginState, LoginTrigger>;

/// <summary>What the sign-in does while it is in one of its states.</summary>
public abstract class ConnectionStateBehavior : StateBehavior<LoginState, LoginTrigger>, ILoginStateBehavior
{
    [Inject] protected readonly LoginModel LoginModel = null!;
    [Inject] protected readonly ISignalSender SignalSender = null!;
    protected readonly Framework.Login2.Timer Timer = new();

    protected new void Fire(LoginTrigger trigger) => ((LoginStateMachine)StateMachine).Fire(trigger);
    protected void SwitchServer(int port, string? address) => LoginModel.SwitchServer(port, address);

    protected void TellStep<T>(bool success, string? error = null, float? duration = null) where T : LoginStepSignal, new()
    {
        var signal = SignalSender.GetSignal<T>();
        (signal.Success, signal.Duration, signal.Error) = (success, duration ?? Timer.ElapsedTime, error);
        SignalSender.Send(signal);
    }
}

public class LoginStateBehaviorFactory : StateBehaviorFactory<LoginState, LoginTrigger>;
