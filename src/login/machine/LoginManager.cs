using Orb.Framework.Core.Network;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.StateMachines;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.Login2.Providers;
using Orb.Framework.Login.Login2.Signals;
using Orb.Framework.Login.Rest.Domain;
using Orb.Framework.Login.Rest.Requests;
using Orb.Framework.Login2.Events;
using Orb.Framework.PlatformNetClient;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.SharedSignals.LoginSignals;
using R3;

namespace Orb.Framework.Login.Login2;

public class LoginManager : ILoginManager, IInitializable, IDisposable
{
    [Inject] readonly LoginStateBehaviorFactory _behaviorFactory = null!;
    [Inject] readonly LoginModel _loginModel = null!;
    [Inject] readonly GuestLoginProvider _guestLoginProvider = null!;
    [Inject] readonly OrbLoginProvider _orbLoginProvider = null!;
    [Inject] readonly FbLoginProvider _fbLoginProvider = null!;
    [Inject] readonly AppleLoginProvider _appleLoginProvider = null!;
    [Inject] readonly ISignInDataProvider _signInDataProvider = null!;
    [Inject] readonly StoredGuest _storedGuest = null!;
    [Inject] readonly IPersistenceDataService _persistenceDataService = null!;
    [Inject] readonly WebAuthInfo _webAuthInfo = null!;
    [Inject] readonly IPlatformNetClient _platformNetClient = null!;
    [Inject] readonly ISharedLoginModel _sharedLoginModel = null!;
    [Inject] readonly ISignalSender _signalSender = null!;
    LoginStateMachine _stateMachine = null!;

    /// <summary>A player who is in ties his account to the one at Facebook.</summary>
    bool fbConnect;

    public event Action<string>? ErrorOccurredEvent;
    public event RegisterGuestResultHandler? RegisterGuestResultEvent;

    public ReactiveProperty<bool?> IsGuest { get; } = new();
    public bool IsCached { get; set; }
    public string Username => _loginModel.WebInfo?.Username ?? "";

    LoginProvider[] Providers => [_guestLoginProvider, _orbLoginProvider, _fbLoginProvider, _appleLoginProvider];

    // ---- the machine

    public void Initialize()
    {
        Configure();
        _stateMachine.OnTransitioned(t => _sharedLoginModel.State.Value = t.Destination);
        foreach (var provider in Providers) provider.LogInResult += OnLogInResult;
        _orbLoginProvider.RegisterGuestResult += OnGuestRegistered;
        IsCached = _signInDataProvider.TryLoad(out var stored) && !string.IsNullOrEmpty(stored.Username)
            && !string.IsNullOrEmpty(stored.Password);
    }

    void Configure()
    {
        _stateMachine = new LoginStateMachine(LoginState.Entry);
        _behaviorFactory.Initialize(_stateMachine);
        _stateMachine.OnTransitioned(t => OrbLog.Log(LoginLogType.StateTransition, "OnTransitioned: {0} -> {1} via {2}({3})", t.Source,
            t.Destination, t.Trigger, string.Join(", ", t.Parameters)));
        foreach (var row in Transitions.All)
        {
            var state = _stateMachine.Configure(row.State);
            if (row.Inside is { } inside) state.SubstateOf(inside);
            if (row.Behavior?.Invoke(_behaviorFactory) is { } behavior) state.AssignBehavior(behavior);
            foreach (var (trigger, to) in row.Ways) state.Permit(trigger, to);
        }
        _stateMachine.Configure(LoginState.SaveLoginCredentials)
            .PermitIf(LoginTrigger.GetRoomData, LoginState.GetRoomData, () => !fbConnect)
            .PermitIf(LoginTrigger.GetRoomData, LoginState.FacebookConnectedIdle, () => fbConnect);
        _stateMachine.Configure(LoginState.WebLogin).OnEntry(() =>
        {
            if (!fbConnect) _stateMachine.Fire(LoginTrigger.TryRestoreSignIn);
        });
        _stateMachine.Configure(LoginState.GetRoomData).OnEntry(() => _stateMachine.Fire(LoginTrigger.QueryPlatformConfig));
    }

    public void Dispose()
    {
        _loginModel.StaysOut = true;
        foreach (var provider in Providers) provider.LogInResult -= OnLogInResult;
        _orbLoginProvider.RegisterGuestResult -= OnGuestRegistered;
    }

    public void Connect()
    {
        if (_stateMachine.State is LoginState.ConnectToGameServerFailed or LoginState.FacebookConnectedIdle) Reconnect();
        else if (_stateMachine.CanFire(LoginTrigger.Initialize)) _stateMachine.Fire(LoginTrigger.Initialize);
    }

    public void Reconnect()
    {
        fbConnect = false;
        _stateMachine.Fire(LoginTrigger.Reconnect);
    }

    public void Disconnect()
    {
        _loginModel.StaysOut = true;
        _platformNetClient.Disconnect(DisconnectReason.Regular);
    }

    public void SignOut() => _stateMachine.Fire(LoginTrigger.SignOutGameServer);

    // ---- what the windows ask for

    void TellBegin(LoginMethod method)
    {
        var signal = _signalSender.GetSignal<LoginBeginEventSignal>();
        signal.LoginMethod = method;
        _signalSender.Send(signal);
    }

    public void CreateGuestUser(string name)
    {
        TellBegin(LoginMethod.Guest);
        _guestLoginProvider.SignUp(new(name));
    }

    public void RegisterOrbaltUser(string userName, string email, string password, bool subscribedForNewsletter)
    {
        TellBegin(LoginMethod.Orbalt);
        _orbLoginProvider.SignUp(new(userName, email, password, subscribedForNewsletter));
    }

    public void RegisterGuest(string email, string password, bool subscribedForNewsletter)
    {
        TellBegin(LoginMethod.Guest);
        _orbLoginProvider.RegisterGuest(email, password, subscribedForNewsletter);
    }

    public void LoginOrbUser(string email, string password)
    {
        TellBegin(LoginMethod.Orbalt);
        _orbLoginProvider.SignIn(new(email, password));
    }

    public void FbLogin()
    {
        if (_stateMachine.State == LoginState.SignedInGameServerIdle) fbConnect = true;
        if (fbConnect) TellBegin(LoginMethod.Facebook);
        _fbLoginProvider.SignIn(new());
    }

    public void AppleLogin()
    {
        TellBegin(LoginMethod.Apple);
        _appleLoginProvider.SignIn(new());
    }

    public void ResetPassword(string userName)
    {
        var request = _signalSender.GetSignal<PasswordResetRequest>();
        request.Username = userName;
        _signalSender.Send(request);
    }

    public void RecoverUsername(string email)
    {
        var request = _signalSender.GetSignal<UsernameRecoveryRequest>();
        request.Email = email;
        _signalSender.Send(request);
    }

    public void ShowError(string text) => ErrorOccurredEvent?.Invoke(text);

    // ---- what the providers answer

    void OnLogInResult(LogInResult result)
    {
        // Whatever comes next starts over.
        if (!result.Success) fbConnect = false;
        if (result.Cancelled) return;
        if (!result.Success)
        {
            OrbLog.LogError(LoginLogType.General, result.ErrorMessage);
            ShowError(result.ErrorMessage);
            return;
        }
        var data = result.LoginData!;
        IsGuest.Value = result.LoginMethod == LoginMethod.Guest;
        if (result.LoginMethod != LoginMethod.Guest) _storedGuest.Forget(data.UserId);
        _webAuthInfo.SetAuthData(data.UserId, data.EncryptedPassword, data.AccessToken);
        if (result.NewAccount)
        {
            var signal = _signalSender.GetSignal<AccountCreatedSignal>();
            (signal.RegistrationMethod, signal.UserId, signal.Username) = (result.LoginMethod, data.UserId, data.UserName);
            _signalSender.Send(signal);
        }
        SignIn(data);
    }

    public void SignIn(LoginOrbData data)
    {
        _signalSender.SendEmpty<SignedInWebEventSignal>();
        _loginModel.WebInfo = new WebInfo(data.UserId, data.UserName, data.EncryptedPassword, data.AccessToken);
        _webAuthInfo.SetAuthData(data.UserId, data.EncryptedPassword, data.AccessToken);
        _signalSender.TellIdentified(data.UserId, data.UserName);
        _stateMachine.Fire(LoginTrigger.SaveLoginCredentials);
    }

    void OnGuestRegistered(bool success, string? encryptedPassword, IErrorInfo? error)
    {
        if (success)
        {
            _storedGuest.Delete();
            _webAuthInfo.Password = encryptedPassword;
            var info = _loginModel.WebInfo ??= new();
            (info.UserId, info.Password, info.AccessToken) = (_webAuthInfo.UserId, _webAuthInfo.Password, _webAuthInfo.AccessToken);
            _persistenceDataService.Save(info);
            IsGuest.Value = false;
        }
        RegisterGuestResultEvent?.Invoke(success, error);
    }
}

static class IdentifiedExtension
{
    public static void TellIdentified(this ISignalSender sender, long userId, string? username)
    {
        var signal = sender.GetSignal<UserIdentifiedSignal>();
        (signal.UserId, signal.Username) = (userId, username ?? "");
        sender.Send(signal);
    }
}
