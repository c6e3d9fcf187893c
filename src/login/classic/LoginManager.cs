using Orb.Framework.HttpClient;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.FSM;
using Orb.Framework.Login.Manager.Commands;
using Orb.Framework.Login.Manager.States;

namespace Orb.Framework.Login.Manager;

/// <summary>Where the older manager connects to, and as what.</summary>
public class LoginConfig
{
    public string Server { get; set; } = "";
    public int Port { get; set; }

    /// <summary>Seconds for a sign-in on the game server.</summary>
    public float Timeout { get; set; }
    public string MessageClientVersion { get; set; } = "";
    public int GameId { get; set; }
    public string MessageInGamePublishInfo { get; set; } = "";
}

public interface ILoginManager
{
    bool IsLoggedIn { get; }
    LoginResult? LoginResult { get; }
    bool Initialized { get; }
    bool IsCached { get; }

    /// <summary>True: it has nothing to do.</summary>
    event Action<bool>? StateChangedEvent;
    event Action<string?>? ErrorOccurredEvent;

    /// <summary>Signs in whoever is stored.</summary>
    void Restore();
    void CreateGuestUser(string userName);
    void RegisterOrbaltUser(string email, string password, bool subscribedForNewsletter);
    void LoginOrbUser(string email, string password);
    void RequestPassword(string credentials);
    void FBLogin();
    void AppleLogin();
    void LogOut();
}

/// <summary>The older sign-in: each wish is a state, which ends with success or not. It connects as soon as it is there.</summary>
public class LoginManager : ILoginManager, IInitializable, IStateMachineContainer
{
    [Inject] readonly WebAuthInfo _webAuthInfo = null!;
    readonly LoginConfig _config;
    readonly StateMachine _stateMachine;
    readonly Dictionary<Type, StateTransition> _transitions;
    LoginModel? _model;

    public LoginManager(Container container, LoginConfig config)
    {
        _config = config;
        _stateMachine = new StateMachine(this, container);
        _stateMachine.Changed += machine => StateChangedEvent?.Invoke(machine.State is IdleState);
        _transitions = new()
        {
            [typeof(InitializeState)] = new StateTransition<InitializeState>(OnInitialized, s => ErrorOccurredEvent?.Invoke(s.Output.Error)),
            [typeof(RestoreLoginState)] = new StateTransition<RestoreLoginState>(
                s => Succeed(s.Output, _model!.WebInfo!.Password, _model.WebInfo.AccessToken), s => Fail(s.Output.Error)),
            [typeof(CreateGuestUserState)] = Login<CreateGuestUserState, LoginOrbUserInput, LoginStateOutput>(),
            [typeof(RegisterGuestUserState)] = Login<RegisterGuestUserState, RegisterGuestUserInput, LoginStateOutput>(),
            [typeof(LoginOrbUserState)] = Login<LoginOrbUserState, LoginOrbUserInput, LoginOrbUserOutput>(),
            [typeof(LoginFacebookState)] = Login<LoginFacebookState, LoginFacebookInput, LoginFacebookOutput>(),
            [typeof(LoginAppleState)] = Login<LoginAppleState, LoginStateInput, LoginStateOutput>(),
            [typeof(RequestPasswordState)] = new StateTransition<RequestPasswordState>(_ => Rest(), s => Fail(s.Output)),
            [typeof(LogoutState)] = new StateTransition<LogoutState>(_ => Forget(), s => Fail(s.Error)),
        };
    }

    public event Action<bool>? StateChangedEvent;
    public event Action<string?>? ErrorOccurredEvent;

    public bool Initialized { get; private set; }
    public LoginResult? LoginResult => _model?.LoginResult;
    public bool IsLoggedIn => LoginResult is { Username: not "" } result && string.IsNullOrWhiteSpace(result.Error);
    public bool IsCached => _model?.WebInfo is { } stored && !string.IsNullOrEmpty(stored.Username) && !string.IsNullOrEmpty(stored.Password);

    public void Initialize() => _stateMachine.ApplyState<InitializeState>(new InitializeInput(_config.Server, _config.Port));

    public void Next(StateCommand previous) => _transitions.GetValueOrDefault(previous.GetType())?.Transition(previous);

    // ---- wishes

    bool IsReady()
    {
        if (!Initialized) OrbLog.LogError(LoginLogType.Manager, "Manager not initialized");
        return Initialized;
    }

    void Enter<TState, TInput>(TInput input) where TState : StateCommand, new() where TInput : LoginStateInput
    {
        (input.Timeout, input.GameId) = (_config.Timeout, _config.GameId);
        (input.MessageClientVersion, input.MessageInGamePublishInfo) = (_config.MessageClientVersion, _config.MessageInGamePublishInfo);
        _stateMachine.ApplyState<TState>(input);
    }

    public void Restore()
    {
        if (!IsReady()) return;
        if (!IsCached) OrbLog.LogError(LoginLogType.Manager, "No web info to restore");
        else Enter<RestoreLoginState, LoginOrbUserInput>(new() { UserName = _model!.WebInfo!.Username, Password = _model.WebInfo.Password });
    }

    public void CreateGuestUser(string userName)
    {
        if (IsReady())
            Enter<CreateGuestUserState, LoginOrbUserInput>(new() { UserName = userName, Password = "", LoggedIn = IsLoggedIn });
    }

    public void RegisterOrbaltUser(string email, string password, bool subscribedForNewsletter)
    {
        if (!IsReady()) return;
        if (LoginResult is { IsGuest: false, Error: null or "" })
        {
            ErrorOccurredEvent?.Invoke("Logged in as not guest");
            return;
        }
        Enter<RegisterGuestUserState, RegisterGuestUserInput>(new()
        {
            LoginResult = LoginResult, Email = email, Password = password, SubscribedForNewsletter = subscribedForNewsletter,
            AccessToken = _model?.WebInfo?.AccessToken, IsLoggedIn = IsLoggedIn,
        });
    }

    public void LoginOrbUser(string email, string password)
    {
        if (IsReady()) Enter<LoginOrbUserState, LoginOrbUserInput>(new() { UserName = email, Password = password, LoggedIn = IsLoggedIn });
    }

    public void RequestPassword(string credentials)
    {
        if (IsReady()) _stateMachine.ApplyState<RequestPasswordState>(new RequestPasswordInput(credentials));
    }

    public void FBLogin()
    {
        if (IsReady()) Enter<LoginFacebookState, LoginFacebookInput>(new());
    }

    public void AppleLogin()
    {
        if (IsReady()) Enter<LoginAppleState, LoginStateInput>(new());
    }

    public void LogOut()
    {
        if (IsReady()) _stateMachine.ApplyState<LogoutState>(new LogoutInput(IsLoggedIn, _config.MessageClientVersion));
    }

    // ---- how they end

    StateTransition<TState> Login<TState, TInput, TOutput>() where TState : LoginState<TInput, TOutput> where TInput : LoginStateInput
        where TOutput : LoginStateOutput, new()
        => new(s => Succeed(s.Output, s.Output.EncryptedPassword, s.Output.AccessToken), s => Fail(s.Output.Error));

    void OnInitialized(InitializeState state)
    {
        Initialized = true;
        _model = state.Output.Model;
        Rest();
    }

    void Succeed(LoginStateOutput output, string? encryptedPassword, string? accessToken)
    {
        _model!.WebInfo = new WebInfo(output.UserId, output.Username, encryptedPassword, accessToken);
        _webAuthInfo.SetAuthData(output.UserId, encryptedPassword, accessToken);
        _model.LoginResult = new LoginResult(output.Username ?? "", output.UserId, output.IsGuest);
        Rest();
        _stateMachine.Execute<SaveToPersistenceDataCommand>(_model.WebInfo);
    }

    void Fail(string? error)
    {
        _model!.LoginResult = new LoginResult(error);
        Rest();
        ErrorOccurredEvent?.Invoke(error);
    }

    void Forget()
    {
        (_model!.WebInfo, _model.LoginResult) = (null, null);
        Rest();
        _stateMachine.Execute<SaveToPersistenceDataCommand>();
    }

    void Rest() => _stateMachine.ApplyState<IdleState>();
}

/// <summary>For a host that wants the older manager. It needs the calls and the messages of the machine, too.</summary>
public class LoginInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<Dispatcher>();
        Container.Bind<LoginManager>();
        Container.Bind<ServerTimeSynchronizer>();
    }
}
