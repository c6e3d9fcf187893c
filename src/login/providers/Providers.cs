using System.Text.Json.Serialization;
using Orb.Framework.Facebook;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.Rest;
using Orb.Framework.Login.Rest.Domain;
using Orb.Framework.Login.Rest.Requests;
using Orb.Framework.Login.Rest.Response;
using Orb.Framework.PlatformNetClient.Signals;
using Orb.Framework.Rest.Response;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.SharedSignals.UserSignals;
using Orb.Framework.SignInApple;
using Orb.Framework.SignInApple.Domain;
using Orb.Framework.Users.SigningUpWithEmail;

namespace Orb.Framework.Login.Login2.Providers;

/// <summary>Makes a guest account, or finds the one that this device has already.</summary>
public class GuestLoginProvider() : LoginProvider(LoginMethod.Guest), ISignUpProvider<GuestRegInfo>
{
    [Inject] readonly StoredGuest _storedGuest = null!;

    protected override void OnInitialize()
    {
        SignalSubscriber.Subscribe<CreateGuestUserResponse>(OnCreated);
        SignalSubscriber.Subscribe<UserRenamedSignal>(OnRenamed);
        SignalSubscriber.Subscribe<EncryptedPasswordUpdatedSignal>(OnPasswordUpdated);
    }

    protected override void OnDispose()
    {
        SignalSubscriber.Unsubscribe<CreateGuestUserResponse>(OnCreated);
        SignalSubscriber.Unsubscribe<UserRenamedSignal>(OnRenamed);
        SignalSubscriber.Unsubscribe<EncryptedPasswordUpdatedSignal>(OnPasswordUpdated);
    }

    public void SignUp(GuestRegInfo info)
    {
        Begin();
        OrbLog.Log(LoginLogType.LoginGuest, "Has player prefs cached guest credentials " + _storedGuest.Exists);
        try
        {
            if (_storedGuest.Exists && SignInStored(_storedGuest.Load())) return;
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            Fail(e.Message);
            return;
        }
        var request = SignalSender.GetSignal<CreateGuestRequest>();
        request.Name = info.Name;
        SignalSender.Send(request);
    }

    bool SignInStored(WebInfo? guest)
    {
        if (guest is not { UserId: >= 1 } || new[] { guest.Username, guest.AccessToken, guest.Password }.Any(string.IsNullOrWhiteSpace))
        {
            OrbLog.LogError(LoginLogType.LoginGuest, "Error using player pref guest credentials, webInfo: {0} {1}",
                guest?.UserId.ToString() ?? "null", guest?.Username ?? "null");
            return false;
        }
        OrbLog.Log(LoginLogType.LoginGuest, "Player prefs guest credentials found for user: " + guest.Username);
        var request = SignalSender.GetSignal<LoginOrbUserRequest>();
        (request.Login, request.Password, request.GameId) = (guest.Username, guest.Password, ConnectionConfig.GameId);
        SignalSender.Send(request);
        return true;
    }

    void OnCreated(CreateGuestUserResponse response)
    {
        if (!IsMine) return;
        if (response.Success)
        {
            OrbLog.Log(LoginLogType.LoginGuest, "SignIn Done");
            _storedGuest.Save(new(response.UserId, response.UserName, response.EncryptedPassword, response.AccessToken));
        }
        else OrbLog.LogError(LoginLogType.LoginGuest, "SignIn Error: {0}", response.ErrorInfo);
        // The signal is used again as soon as this call ends.
        var unreachable = !response.Success && response.ErrorInfo?.Type is ErrorType.Unknown or ErrorType.Network or ErrorType.Http;
        Report(new(LoginMethod.Guest, new LoginOrbData
        {
            UserName = response.UserName, UserId = response.UserId, AccessToken = response.AccessToken,
            EncryptedPassword = response.EncryptedPassword, Result = response.Success, ErrorMsg = response.ErrorInfo.GetMessageWithCode(),
        }, newAccount: true));
        if (unreachable) SignalSender.SendEmpty<ConnectionFailedSignal>();
    }

    void OnRenamed(UserRenamedSignal signal) => _storedGuest.Rename(signal.UserId, signal.NewUserName);
    void OnPasswordUpdated(EncryptedPasswordUpdatedSignal signal) => _storedGuest.Forget(signal.UserId);
}

public delegate void GuestRegisteredHandler(bool success, string? encryptedPassword, IErrorInfo? error);

/// <summary>Accounts with a password.</summary>
public class OrbLoginProvider() : LoginProvider(LoginMethod.Orbalt), ISignUpProvider<OrbRegInfo>, ISignInProvider<OrbLoginCredentials>
{
    public class UserIdResponseDto
    {
        [JsonPropertyName("users")] public UserIdInfo[]? Users { get; set; }
    }

    public class UserIdInfo
    {
        [JsonPropertyName("id")] public long UserId { get; set; }
        [JsonPropertyName("name")] public string? Username { get; set; }
    }

    [Inject] readonly IHttpClient _httpClient = null!;
    [Inject] readonly IRestConfig _restConfig = null!;
    [Inject] readonly ISerializer _serializer = null!;
    string? registeredName;

    public event GuestRegisteredHandler? RegisterGuestResult;

    protected override void OnInitialize()
    {
        SignalSubscriber.Subscribe<CreateOrbUserResponse>(OnCreated);
        SignalSubscriber.Subscribe<RegisterGuestUserResponse>(OnGuestRegistered);
    }

    protected override void OnDispose()
    {
        SignalSubscriber.Unsubscribe<CreateOrbUserResponse>(OnCreated);
        SignalSubscriber.Unsubscribe<RegisterGuestUserResponse>(OnGuestRegistered);
    }

    public void SignIn(OrbLoginCredentials credentials)
    {
        Begin();
        var request = SignalSender.GetSignal<LoginOrbUserRequest>();
        (request.Login, request.Password, request.GameId) = (credentials.Login, credentials.Password, ConnectionConfig.GameId);
        SignalSender.Send(request);
    }

    public void SignUp(OrbRegInfo info)
    {
        Begin();
        registeredName = info.Username;
        var request = SignalSender.GetSignal<CreateOrbUserRequest>();
        request.Username = info.Username;
        request.Email = info.Email;
        request.Password = info.Password;
        request.SubscribedForNewsletter = info.SubscribedForNewsletter;
        SignalSender.Send(request);
    }

    public void RegisterGuest(string email, string password, bool subscribedForNewsletter)
    {
        var request = SignalSender.GetSignal<RegisterGuestUserRequest>();
        (request.Email, request.Password, request.SubscribedForNewsletter) = (email, password, subscribedForNewsletter);
        SignalSender.Send(request);
    }

    public void RequestPassword(string email) { }

    void OnGuestRegistered(RegisterGuestUserResponse response)
        => RegisterGuestResult?.Invoke(response.Success, response.EncryptedPassword, response.ErrorInfo);

    void OnCreated(CreateOrbUserResponse response)
    {
        if (!IsMine) return;
        var data = new LoginOrbData
        {
            Result = response.Success, UserName = registeredName, EncryptedPassword = response.EncryptedPassword,
            AccessToken = response.AccessToken, ErrorMsg = response.ErrorInfo.GetMessageWithCode(),
        };
        if (data.Result) FindId(data);
        else Report(new(LoginMethod.Orbalt, data, newAccount: true));
    }

    /// <summary>The answer to a new account leaves its number out.</summary>
    void FindId(LoginOrbData data)
    {
        _httpClient.Get(Helpers.Combine(_restConfig.Host, "users"),
            new Dictionary<string, string?> { ["name"] = data.UserName, ["accessToken"] = data.AccessToken }, null,
            response => Finish(response.GetText()), response =>
            {
                OrbLog.LogError(LoginLogType.LoginOrb, "The new account can't be looked up: {0}", response);
                Finish(null);
            });

        void Finish(string? text)
        {
            if (!IsMine) return;
            try
            {
                var users = text == null ? null : _serializer.Deserialize<UserIdResponseDto>(text)?.Users;
                if (users is [var user, ..]) data.UserId = user.UserId;
                else (data.Result, data.ErrorMsg) = (false, "Unable to resolve User ID");
            }
            catch (Exception e) { (data.Result, data.ErrorMsg) = (false, e.ToString()); }
            Report(new(LoginMethod.Orbalt, data, newAccount: true));
        }
    }
}

public class FbLoginProvider() : LoginProvider(LoginMethod.Facebook), ISignInProvider<FbLoginCredentials>
{
    [Inject] readonly IFacebookProxy _facebookProxy = null!;
    [Inject] readonly ISharedLoginModel _sharedLoginModel = null!;
    [Inject] readonly WebAuthInfo _webAuthInfo = null!;

    protected override bool MakesAccounts => true;

    public async void SignIn(FbLoginCredentials credentials)
    {
        Begin(listens: true);
        var result = await _facebookProxy.Authorize(debug: false);
        if (!IsMine) return;
        if (result.Cancelled)
        {
            OrbLog.Log(LoginLogType.LoginFB, "Login canceled");
            Cancel();
        }
        else if (result.Success)
        {
            var request = SignalSender.GetSignal<LoginFBUserRequest>();
            (request.GameId, request.ProviderAccessToken, request.FacebookAppId) =
                (ConnectionConfig.GameId, result.AccessToken!.TokenString, result.AccessToken.AppId);
            var plays = _sharedLoginModel.State.Value == LoginState.SignedInGameServerIdle && _webAuthInfo.UserId != 0;
            request.UserId = plays ? _webAuthInfo.UserId.ToString() : null;
            SignalSender.Send(request);
        }
        else
        {
            OrbLog.LogError(LoginLogType.LoginFB, "Error: " + result.Error);
            Fail(result.Error);
        }
    }
}

public class AppleLoginProvider() : LoginProvider(LoginMethod.Apple), ISignInProvider<AppleLoginCredentials>
{
    [Inject] readonly ISignInAppleProxy _signInAppleProxy = null!;

    protected override bool MakesAccounts => true;

    public async void SignIn(AppleLoginCredentials credentials)
    {
        OrbLog.Log(LoginLogType.LoginApple, "Start login");
        Begin();
        var result = await _signInAppleProxy.Authorize();
        if (!IsMine) return;
        switch (result)
        {
            case SuccessSignInAppleResult success:
                OrbLog.Log(LoginLogType.LoginApple, "Login successful. UserId: {0}", success.AppleUserId);
                var request = SignalSender.GetSignal<LoginAppleRequest>();
                (request.GameId, request.AuthorizationCode) = (ConnectionConfig.GameId, success.IdAccessToken);
                SignalSender.Send(request);
                break;
            case FailedSignInAppleResult { IsCancellation: true }:
                OrbLog.Log(LoginLogType.LoginApple, "Login cancelled");
                Cancel();
                break;
            default:
                var error = (result as FailedSignInAppleResult)?.Error;
                OrbLog.LogError(LoginLogType.LoginApple, "Error: {0}", error);
                Fail(error);
                break;
        }
    }
}
