using System.Diagnostics;
using Orb.Framework.Core.Network;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.Facebook;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.FSM;
using Orb.Framework.Login.Manager.States;
using Orb.Framework.Login.PlatformClient.Messages.Notify;
using Orb.Framework.Login.PlatformClient.Messages.Sync;
using Orb.Framework.Login.Rest.Requests;
using Orb.Framework.Login.Rest.Response;
using Orb.Framework.PlatformNetClient;

// The steps of a sign-in, each of which does one thing and tells how it ended.
namespace Orb.Framework.Login.Manager.Commands;

/// <summary>Asks something, and waits off the main thread until the answer is there or its time is over.</summary>
public abstract class WaitingCommand<TInput> : StateCommandWithInput<TInput>
{
    const int Pause = 25;
    volatile bool answered;

    [Inject] protected readonly IMessageSubscriber MessageSubscriber = null!;
    [Inject] protected readonly IMessageNotifySender MessageNotifySender = null!;

    /// <summary>In seconds.</summary>
    protected abstract float Patience { get; }

    protected void Answer(bool success)
    {
        answered = true;
        FinishCommand(success);
    }

    protected abstract void OnTimeout();

    protected override void OnRun()
    {
        for (var watch = Stopwatch.StartNew(); !answered && !IsFinishing; Thread.Sleep(Pause))
            if (watch.Elapsed.TotalSeconds >= Patience)
            {
                Dispatcher.Add(() =>
                {
                    if (answered || IsFinishing) return;
                    OnTimeout();
                    FinishCommand(false);
                });
                return;
            }
    }

    protected void Tell<T>(Action<T>? fill = null) where T : IMessageNotify
    {
        var message = MessageNotifySender.GetMessage<T>();
        fill?.Invoke(message);
        MessageNotifySender.Send(message);
    }
}

public record ConnectToGameServerInput(string ServerUrl, int Port, float Timeout);

public class ConnectToGameServerCommand : WaitingCommand<ConnectToGameServerInput>
{
    [Inject] readonly IPlatformNetClient _netClient = null!;

    public string? Error { get; private set; }
    protected override float Patience => Input.Timeout;
    protected override void OnTimeout() => Error = "Connection Timeout";

    protected override void OnStart(ConnectToGameServerInput input)
    {
        MessageSubscriber.Subscribe<QueryLoginSync>(OnQueryLogin);
        _netClient.Connect(input.ServerUrl, input.Port);
    }

    protected override void OnReleaseResources() => MessageSubscriber.Unsubscribe<QueryLoginSync>(OnQueryLogin);

    void OnQueryLogin(QueryLoginSync message)
    {
        Tell<QueryParamsNotify>(m => (m.Language, m.Platform) = ("en", "mobile"));
        Answer(true);
    }
}

public record LogoutFromOrbServerInput(string MessageClientVersion);

/// <summary>Signs out, and connects again for the next player.</summary>
public class LogoutFromOrbServerCommand : WaitingCommand<LogoutFromOrbServerInput>
{
    const int Timeout = 5, ConnectTimeout = 10, GameId = 20;

    [Inject] readonly IPlatformNetClient _netClient = null!;
    bool loggedOut;

    public string? Error { get; private set; }

    /// <summary>The way back has a deadline of its own.</summary>
    protected override float Patience => Timeout + ConnectTimeout + 1;
    protected override void OnTimeout() => Error = "LogoutFailed";

    protected override void OnStart(LogoutFromOrbServerInput input)
    {
        MessageSubscriber.Subscribe<LogoutSync>(OnLogout);
        Tell<LogoutNotify>(m => (m.GameId, m.ClientVersion) = (GameId, input.MessageClientVersion));
        Delay.Call(Timeout, () =>
        {
            if (loggedOut || IsFinishing) return;
            OnTimeout();
            Answer(false);
        });
    }

    protected override void OnReleaseResources() => MessageSubscriber.Unsubscribe<LogoutSync>(OnLogout);

    void OnLogout(LogoutSync message)
    {
        loggedOut = true;
        var (server, port) = (_netClient.ServerUrl ?? "", _netClient.Port);
        if (_netClient.IsConnected) _netClient.Disconnect(DisconnectReason.Regular);
        Execute<ConnectToGameServerCommand>(new ConnectToGameServerInput(server, port, ConnectTimeout), _ => Answer(true), command =>
        {
            Error = command.Error;
            Answer(false);
        });
    }
}

public class LoginToOrbServerInput : LoginStateInput
{
    public bool LoggedIn;
    public string? UserName, EncryptedPassword;
}

public class LoginToOrbServerOutput
{
    public LoginToOrbServerOutput(string error) => (Error, UserName, UserId) = (error, "", -1);
    public LoginToOrbServerOutput(string userName, long userId, bool isGuest) => (UserName, UserId, IsGuest) = (userName, userId, isGuest);

    public string Error { get; } = "";
    public string UserName { get; }
    public long UserId { get; }
    public bool IsGuest { get; }
}

public class LoginToOrbServerCommand : WaitingCommand<LoginToOrbServerInput>
{
    public LoginToOrbServerOutput? Output { get; private set; }
    protected override float Patience => Input.Timeout;
    protected override void OnTimeout() => Output = new("Can not connect");

    protected override void OnStart(LoginToOrbServerInput input)
    {
        MessageSubscriber.Subscribe<LoginOkSync>(OnLoginOk);
        MessageSubscriber.Subscribe<LoginFailedSync>(OnLoginFailed);
        if (!input.LoggedIn) Login();
        else
            Execute<LogoutFromOrbServerCommand>(new LogoutFromOrbServerInput(input.MessageClientVersion), _ => Login(), command =>
            {
                Output = new(command.Error ?? "");
                Answer(false);
            });
    }

    protected override void OnReleaseResources()
    {
        MessageSubscriber.Unsubscribe<LoginOkSync>(OnLoginOk);
        MessageSubscriber.Unsubscribe<LoginFailedSync>(OnLoginFailed);
    }

    void Login() => Tell<LoginNotify>(m =>
    {
        (m.User, m.Password, m.GameId) = (Input.UserName ?? "", Input.EncryptedPassword ?? "", Input.GameId);
        (m.ClientVersion, m.InGameComPublishInfo) = (Input.MessageClientVersion, Input.MessageInGamePublishInfo);
    });

    void OnLoginOk(LoginOkSync message)
    {
        Output = new(message.Name ?? "", message.UserId, message.Guest);
        Tell<LoadedNotify>();
        Answer(true);
    }

    void OnLoginFailed(LoginFailedSync message)
    {
        Output = new("Login failed");
        Answer(false);
    }
}

public record CreateGuestUserWebOutput(string? Error, string? UserName = null, long UserId = 0, string? EncryptedPassword = null,
    string? AccessToken = null);

/// <summary>Makes a guest account over the web.</summary>
public class CreateGuestUserWebCommand : StateCommandWithInput<string>
{
    [Inject] protected readonly ISignalSubscriber SignalSubscriber = null!;
    [Inject] protected readonly ISignalSender SignalSender = null!;

    public CreateGuestUserWebOutput Output { get; private set; } = new("");

    protected override void OnStart(string? name)
    {
        SignalSubscriber.Subscribe<CreateGuestUserResponse>(OnCreated);
        var request = SignalSender.GetSignal<CreateGuestRequest>();
        request.Name = name;
        SignalSender.Send(request);
    }

    protected override void OnReleaseResources() => SignalSubscriber.Unsubscribe<CreateGuestUserResponse>(OnCreated);

    void OnCreated(CreateGuestUserResponse response)
    {
        var success = response.Success && string.IsNullOrEmpty(response.ErrorInfo?.Message);
        if (success) OrbLog.Log(LoginLogType.LoginGuest, "SignIn Done");
        else OrbLog.LogError(LoginLogType.LoginGuest, "SignIn Error: {0}", response.ErrorInfo?.Message);
        Output = success
            ? new("", response.UserName, response.UserId, response.EncryptedPassword, response.AccessToken)
            : new(response.ErrorInfo?.Message);
        FinishCommand(success);
    }
}

public record RegisterGuestUserWebInput(long UserId, string? UserName, string Email, string Password, bool SubscribedForNewsletter,
    string? AccessToken);

public record RegisterGuestUserWebOutput(string? Error, string? AccessToken = "", string? EncryptedPassword = "", string? UserName = "");

/// <summary>Gives the guest for whom the web calls speak an account of his own.</summary>
public class RegisterGuestUserWebCommand : StateCommandWithInput<RegisterGuestUserWebInput>
{
    [Inject] protected readonly ISignalSubscriber SignalSubscriber = null!;
    [Inject] protected readonly ISignalSender SignalSender = null!;

    public RegisterGuestUserWebOutput Output { get; private set; } = new("");

    protected override void OnStart(RegisterGuestUserWebInput input)
    {
        SignalSubscriber.Subscribe<RegisterGuestUserResponse>(OnRegistered);
        var request = SignalSender.GetSignal<RegisterGuestUserRequest>();
        (request.Email, request.Password, request.SubscribedForNewsletter) = (input.Email, input.Password, input.SubscribedForNewsletter);
        SignalSender.Send(request);
    }

    protected override void OnReleaseResources() => SignalSubscriber.Unsubscribe<RegisterGuestUserResponse>(OnRegistered);

    void OnRegistered(RegisterGuestUserResponse response)
    {
        if (response.Success) OrbLog.Log(LoginLogType.LoginOrb, "WEB Register done");
        else OrbLog.LogError(LoginLogType.LoginOrb, "Register guest Error: {0}", response.ErrorInfo);
        Output = response.Success
            ? new("", Input.AccessToken, response.EncryptedPassword, Input.UserName)
            : new(response.ErrorInfo?.Message);
        FinishCommand(response.Success);
    }
}

/// <summary>Without a record it forgets the stored one.</summary>
public class SaveToPersistenceDataCommand : StateCommandWithInput<WebInfo?>
{
    [Inject] readonly IPersistenceDataService _dataService = null!;

    protected override void OnStart(WebInfo? info)
    {
        if (info != null) _dataService.Save(info);
        else _dataService.Clear<WebInfo>();
        FinishCommand(true);
    }
}

public class RestoreFromPersistenceDataCommand : StateCommand
{
    [Inject] readonly IPersistenceDataService _dataService = null!;

    public WebInfo? Result { get; private set; }

    protected override void OnStart()
    {
        Result = _dataService.TryLoad<WebInfo>(out var stored) ? stored : null;
        FinishCommand(true);
    }
}

public class FBLogoutCommand : StateCommand
{
    [Inject] readonly IFacebookProxy _facebookProxy = null!;

    protected override void OnStart()
    {
        if (_facebookProxy.Authorized) _facebookProxy.Logout();
        FinishCommand(true);
    }
}
