using Orb.Framework.Core.Signals;
using Orb.Framework.Facebook;
using Orb.Framework.HttpClient;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.FSM;
using Orb.Framework.Login.Manager.Commands;
using Orb.Framework.Login.Rest.Domain;
using Orb.Framework.Login.Rest.Requests;
using Orb.Framework.Login.Rest.Response;
using Orb.Framework.SignInApple;
using Orb.Framework.SignInApple.Domain;

// What the older manager can be doing. It reads the output when a state has ended.
namespace Orb.Framework.Login.Manager.States;

public class LoginModel
{
    public WebInfo? WebInfo;
    public LoginResult? LoginResult;
}

public class LoginResult
{
    public LoginResult(string? error) => Error = error;
    public LoginResult(string username, long userId, bool isGuest) => (Username, UserId, IsGuest) = (username, userId, isGuest);

    public string? Error { get; }
    public string Username { get; } = "";
    public long UserId { get; }
    public bool IsGuest { get; }
}

public class LoginStateInput
{
    public float Timeout;
    public string MessageClientVersion = "", MessageInGamePublishInfo = "";
    public int GameId;
}

public class LoginStateOutput
{
    public string? Username, EncryptedPassword, AccessToken, Error;
    public long UserId;
    public bool IsGuest;
}

// ---- the start, and rest

public record InitializeInput(string ServerUrl, int Port);

public class InitializeOutput
{
    public string? Error;
    public bool Connected;
    public LoginModel? Model;
}

/// <summary>Connects, and reads who was here last.</summary>
public class InitializeState : StateCommandWithInput<InitializeInput>
{
    const float ConnectTimeout = 10;

    public InitializeOutput Output { get; } = new();

    protected override void OnStart(InitializeInput input)
    {
        Execute<ConnectToGameServerCommand>(new ConnectToGameServerInput(input.ServerUrl, input.Port, ConnectTimeout), _ =>
        {
            Output.Connected = true;
            if (Output.Model != null) FinishCommand(true);
        }, command =>
        {
            Output.Error = command.Error;
            FinishCommand(false);
        });
        Execute<RestoreFromPersistenceDataCommand>(null, OnRestored, OnRestored);
    }

    void OnRestored(RestoreFromPersistenceDataCommand command)
    {
        Output.Model = new() { WebInfo = command.Result };
        if (Output.Connected) FinishCommand(true);
    }
}

public class IdleState : StateCommand;

// ---- the ways in

/// <summary>What the web has let in goes on to the game server.</summary>
public abstract class LoginState<TInput, TOutput> : StateCommandWithInput<TInput>
    where TInput : LoginStateInput where TOutput : LoginStateOutput, new()
{
    [Inject] protected readonly ISignalSubscriber SignalSubscriber = null!;
    [Inject] protected readonly ISignalSender SignalSender = null!;

    public TOutput Output { get; private set; } = new();

    protected override void OnStart(TInput input) => SignalSubscriber.Subscribe<LoginResponse>(OnLoginResponse);
    protected override void OnReleaseResources() => SignalSubscriber.Unsubscribe<LoginResponse>(OnLoginResponse);

    void OnLoginResponse(LoginResponse response) => LoginToGameServer(response.LoginOrbData);

    protected void Fail(string? error)
    {
        Output = new TOutput { Error = error };
        FinishCommand(false);
    }

    protected void LoginToGameServer(LoginOrbData data)
    {
        Output = new TOutput();
        if (!string.IsNullOrEmpty(data.ErrorMsg))
        {
            OrbLog.LogError(LoginLogType.LoginGuest, "SignIn Error: {0}", data.ErrorMsg);
            Fail(data.ErrorMsg);
            return;
        }
        Execute<LoginToOrbServerCommand>(new LoginToOrbServerInput
        {
            Timeout = Input.Timeout, GameId = Input.GameId, MessageClientVersion = Input.MessageClientVersion,
            MessageInGamePublishInfo = Input.MessageInGamePublishInfo, UserName = data.UserName, EncryptedPassword = data.EncryptedPassword,
        }, command =>
        {
            var result = command.Output!;
            (Output.Username, Output.UserId, Output.IsGuest) = (result.UserName, result.UserId, result.IsGuest);
            (Output.EncryptedPassword, Output.AccessToken) = (data.EncryptedPassword, data.AccessToken);
            OnLoginToOrbServerResult(command);
            FinishCommand(true);
        }, command =>
        {
            OnLoginToOrbServerFault(command);
            FinishCommand(false);
        });
    }

    protected virtual void OnLoginToOrbServerResult(LoginToOrbServerCommand command) { }
    protected virtual void OnLoginToOrbServerFault(LoginToOrbServerCommand command) { }
}

public class LoginOrbUserInput : LoginStateInput
{
    public string? UserName, Password;
    public bool LoggedIn;
}

public class LoginOrbUserOutput : LoginStateOutput;

/// <summary>With what is stored: the web needn't be asked.</summary>
public class RestoreLoginState : LoginState<LoginOrbUserInput, LoginStateOutput>
{
    protected override void OnStart(LoginOrbUserInput input)
    {
        base.OnStart(input);
        LoginToGameServer(new() { UserName = input.UserName, EncryptedPassword = input.Password });
    }
}

public class CreateGuestUserState : LoginState<LoginOrbUserInput, LoginStateOutput>
{
    protected override void OnStart(LoginOrbUserInput input)
    {
        base.OnStart(input);
        Execute<CreateGuestUserWebCommand>(input.UserName, command => LoginToGameServer(new()
        {
            UserName = command.Output.UserName, EncryptedPassword = command.Output.EncryptedPassword, AccessToken = command.Output.AccessToken,
        }), command => Fail(command.Output.Error));
    }
}

public class RegisterGuestUserInput : LoginStateInput
{
    public LoginResult? LoginResult;
    public string Email = "", Password = "";
    public bool SubscribedForNewsletter, IsLoggedIn;
    public string? AccessToken;
}

/// <summary>The current guest, or a new one, gets an account of his own.</summary>
public class RegisterGuestUserState : LoginState<RegisterGuestUserInput, LoginStateOutput>
{
    [Inject] readonly WebAuthInfo _webAuthInfo = null!;

    protected override void OnStart(RegisterGuestUserInput input)
    {
        base.OnStart(input);
        if (input.LoginResult is { } guest && string.IsNullOrEmpty(guest.Error))
        {
            Register(guest.UserId, guest.Username, input.AccessToken);
            return;
        }
        Execute<CreateGuestUserWebCommand>(null, command =>
        {
            var made = command.Output;
            // From here on the web calls speak for him, and not for whoever signed in before.
            _webAuthInfo.SetAuthData(made.UserId, made.EncryptedPassword, made.AccessToken);
            Register(made.UserId, made.UserName, made.AccessToken);
        }, command => Fail(command.Output.Error));
    }

    void Register(long userId, string? userName, string? accessToken) => Execute<RegisterGuestUserWebCommand>(
        new RegisterGuestUserWebInput(userId, userName, Input.Email, Input.Password, Input.SubscribedForNewsletter, accessToken),
        command => LoginToGameServer(new()
        {
            UserName = command.Output.UserName, EncryptedPassword = command.Output.EncryptedPassword, AccessToken = command.Output.AccessToken,
        }), command => Fail(command.Output.Error));
}

public class LoginOrbUserState : LoginState<LoginOrbUserInput, LoginOrbUserOutput>
{
    protected override void OnStart(LoginOrbUserInput input)
    {
        base.OnStart(input);
        var request = SignalSender.GetSignal<LoginOrbUserRequest>();
        (request.Login, request.Password) = (input.UserName, input.Password);
        SignalSender.Send(request);
    }
}

public class LoginFacebookInput : LoginStateInput;

public class LoginFacebookOutput : LoginStateOutput
{
    public bool Canceled;
    public string? FBAccessToken;
}

public class LoginFacebookState : LoginState<LoginFacebookInput, LoginFacebookOutput>
{
    [Inject] readonly IFacebookProxy _facebookProxy = null!;
    string? token;

    protected override async void OnStart(LoginFacebookInput input)
    {
        base.OnStart(input);
        var result = await _facebookProxy.Authorize(debug: false);
        if (IsFinishing) return;
        if (!result.Success)
        {
            OrbLog.LogError(LoginLogType.LoginFB, result.Cancelled ? "Login canceled" : "Error: " + result.Error);
            Fail(result.Error);
            Output.Canceled = result.Cancelled;
            return;
        }
        token = result.AccessToken!.TokenString;
        var request = SignalSender.GetSignal<LoginFBUserRequest>();
        // Without a player's number: it would tie the account to whoever has it.
        request.GameId = input.GameId;
        request.ProviderAccessToken = token;
        request.FacebookAppId = result.AccessToken.AppId;
        request.UserId = null;
        SignalSender.Send(request);
    }

    protected override void OnLoginToOrbServerResult(LoginToOrbServerCommand command) => Output.FBAccessToken = token;
    protected override void OnLoginToOrbServerFault(LoginToOrbServerCommand command) => Output.Error = command.Output?.Error;
}

public class LoginAppleState : LoginState<LoginStateInput, LoginStateOutput>
{
    [Inject] readonly ISignInAppleProxy _signInAppleProxy = null!;

    protected override async void OnStart(LoginStateInput input)
    {
        base.OnStart(input);
        var result = await _signInAppleProxy.Authorize();
        if (IsFinishing) return;
        if (result is SuccessSignInAppleResult success)
        {
            var request = SignalSender.GetSignal<LoginAppleRequest>();
            (request.GameId, request.AuthorizationCode) = (input.GameId, success.IdAccessToken);
            SignalSender.Send(request);
            return;
        }
        var error = (result as FailedSignInAppleResult)?.Error;
        OrbLog.LogError(LoginLogType.LoginApple, "Error: {0}", error);
        Fail(error);
    }
}

// ---- the rest

public record RequestPasswordInput(string Credentials);

public class RequestPasswordState : StateCommandWithInput<RequestPasswordInput>
{
    public string Output => "Not implemented yet";

    protected override void OnStart(RequestPasswordInput input) => FinishCommand(false);
}

public record LogoutInput(bool IsLoggedIn, string MessageClientVersion);

public class LogoutState : StateCommandWithInput<LogoutInput>
{
    [Inject] readonly IFacebookProxy _facebookProxy = null!;

    public string? Error { get; private set; }

    protected override void OnStart(LogoutInput input)
    {
        if (!input.IsLoggedIn)
        {
            Error = "User isn't logged in";
            FinishCommand(true);
            return;
        }
        if (_facebookProxy.Authorized) StateMachine.Execute<FBLogoutCommand>();
        Execute<LogoutFromOrbServerCommand>(new LogoutFromOrbServerInput(input.MessageClientVersion), _ => FinishCommand(true), command =>
        {
            Error = command.Error;
            FinishCommand(false);
        });
    }
}
