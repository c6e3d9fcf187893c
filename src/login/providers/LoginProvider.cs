using System.Diagnostics.CodeAnalysis;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.Rest.Domain;
using Orb.Framework.Login.Rest.Response;

namespace Orb.Framework.Login.Login2.Providers;

public enum LoginMethod { Undefined = 0, Guest = 1, Orbalt = 2, Facebook = 3, Apple = 4 }

/// <summary>How one attempt to sign in over the web ended.</summary>
public class LogInResult
{
    /// <summary>The player thought better of it.</summary>
    public LogInResult(LoginMethod method) => (LoginMethod, Cancelled) = (method, true);

    public LogInResult(LoginMethod method, string? error) => (LoginMethod, ErrorMessage) = (method, error ?? "");

    public LogInResult(LoginMethod method, LoginOrbData? data, bool newAccount) =>
        (LoginMethod, LoginData, NewAccount, Success, ErrorMessage) =
        (method, data, newAccount, data?.Result == true, data?.ErrorMsg ?? "not specified");

    public bool Success { get; }
    public bool Cancelled { get; }
    public string ErrorMessage { get; } = "";
    public LoginOrbData? LoginData { get; }
    public LoginMethod LoginMethod { get; }
    public bool NewAccount { get; }
}

public record GuestRegInfo(string Name);

public record OrbRegInfo(string Username, string Email, string Password, bool SubscribedForNewsletter);

public record OrbLoginCredentials(string Login, string Password);

public record FbLoginCredentials;

public record AppleLoginCredentials;

public interface ILoginProvider
{
    event Action<LogInResult>? LogInResult;

    /// <summary>Whether it hears the web's answers.</summary>
    void SetActivate(bool active);
}

public interface ISignInProvider<in TCredentials>
{
    void SignIn(TCredentials credentials);
}

public interface ISignUpProvider<in TInfo>
{
    void SignUp(TInfo info);
}

/// <summary>The web's answers don't say whose they are: the next one belongs to whoever asked last.</summary>
public class LoginProxyAccessManager
{
    public object? AccessToken { get; private set; }

    public object GetAccess() => AccessToken = new();
}

/// <summary>Signs players in over the web in one of the ways, and reports how each attempt ended.</summary>
public abstract class LoginProvider(LoginMethod method) : ILoginProvider, IInitializable, IDisposable
{
    [Inject] readonly LoginProxyAccessManager _accessManager = null!;
    [Inject] protected readonly ISignalSubscriber SignalSubscriber = null!;
    [Inject] protected readonly ISignalSender SignalSender = null!;
    [Inject] protected readonly IConnectionConfig ConnectionConfig = null!;
    object? ticket;
    bool active, asked;

    public event Action<LogInResult>? LogInResult;

    /// <summary>An attempt in which the answer itself tells whether the account is new.</summary>
    protected virtual bool MakesAccounts => false;

    protected bool IsMine => ticket != null && ticket == _accessManager.AccessToken;

    public void Initialize() => OnInitialize();

    public void Dispose()
    {
        (active, asked) = (false, false);
        Listen();
        OnDispose();
    }

    protected virtual void OnInitialize() { }
    protected virtual void OnDispose() { }

    public void SetActivate(bool active)
    {
        this.active = active;
        Listen();
    }

    void Listen()
    {
        SignalSubscriber.Unsubscribe<LoginResponse>(LoginResponseHandler);
        if (active || asked) SignalSubscriber.Subscribe<LoginResponse>(LoginResponseHandler);
    }

    /// <summary>A new attempt. It hears its answer also when nobody waits for a sign-in, as with a player who is in already.</summary>
    protected void Begin(bool listens = false)
    {
        ticket = _accessManager.GetAccess();
        asked = listens;
        Listen();
    }

    void LoginResponseHandler(LoginResponse response)
    {
        if (!IsMine) return;
        var data = response.LoginOrbData;
        Report(new(method, data, MakesAccounts && data.IsRegisteredOnRuntime));
    }

    protected void Report(LogInResult result)
    {
        asked = false;
        Listen();
        LogInResult?.Invoke(result);
    }

    protected void Fail(string? error) => Report(new(method, error));
    protected void Cancel() => Report(new(method));
}

public interface ISignInDataProvider
{
    bool TryLoad([MaybeNullWhen(false)] out WebInfo info);
    void ClearData();
}

/// <summary>Who signs in by himself at the next start.</summary>
public class SignInDataProvider(IPersistenceDataService _persistenceDataService) : ISignInDataProvider
{
    public bool TryLoad([MaybeNullWhen(false)] out WebInfo info) => _persistenceDataService.TryLoad(out info);
    public void ClearData() => _persistenceDataService.Clear<WebInfo>();
}
