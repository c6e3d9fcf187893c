using Orb.Framework.HttpClient.Signals;
using System.Globalization;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Login.Rest.Requests;
using Orb.Framework.Login.Rest.Response;
using Orb.Framework.Rest.Response;
using Map = System.Collections.Generic.Dictionary<string, string?>;

namespace Orb.Framework.Login.Rest;

/// <summary>Answers requests with signals.</summary>
public abstract class AnsweringProxy : AccessTokenProxy
{
    protected override string RootRoute => "";

    protected void Answer<T>(bool success, IErrorInfo? error, Action<T>? fill = null) where T : HttpResponseSignal, new()
    {
        var signal = SignalSender.GetSignal<T>();
        (signal.Success, signal.ErrorInfo) = (success, error);
        fill?.Invoke(signal);
        SignalSender.Send(signal);
    }

    protected static ErrorInfo? Refusal(bool result, string? error) => result ? null : new(ErrorType.Api, error);
    protected static ErrorInfo? Told(string? error) => string.IsNullOrWhiteSpace(error) ? null : new(ErrorType.Api, error);
    protected Action<IErrorInfo> Failed<T>() where T : HttpResponseSignal, new() => error => Answer<T>(false, error);
}

/// <summary>Makes a call of each request of the sign-in, and answers it with one signal.</summary>
public class LoginProxy : AnsweringProxy
{
    protected override void OnInitialize()
    {
        base.OnInitialize();
        SignalSubscriber.Subscribe<CreateGuestRequest>(CreateGuest);
        SignalSubscriber.Subscribe<RegisterGuestUserRequest>(RegisterGuest);
        SignalSubscriber.Subscribe<CreateOrbUserRequest>(CreateUser);
        SignalSubscriber.Subscribe<LoginOrbUserRequest>(Login);
        SignalSubscriber.Subscribe<LoginFBUserRequest>(Login);
        SignalSubscriber.Subscribe<LoginAppleRequest>(Login);
        SignalSubscriber.Subscribe<PasswordResetRequest>(ResetPassword);
        SignalSubscriber.Subscribe<UsernameRecoveryRequest>(RecoverUsername);
        SignalSubscriber.Subscribe<SuggestedRoomRequestSignal>(SuggestRoom);
    }

    // ---- accounts

    void CreateGuest(CreateGuestRequest request)
    {
        var fields = new Map();
        if (!string.IsNullOrWhiteSpace(request.Name)) fields["username"] = request.Name;
        PostRequest<CreateGuestResponseDto>("guest", fields, null,
            dto => Answer<CreateGuestUserResponse>(dto.Result, Refusal(dto.Result, dto.Error), signal =>
                (signal.UserName, signal.UserId, signal.EncryptedPassword, signal.AccessToken) =
                (dto.Name, dto.UserId, dto.EncryptedPassword, dto.AccessToken)),
            Failed<CreateGuestUserResponse>());
    }

    void RegisterGuest(RegisterGuestUserRequest request) => PostRequestWithToken<RegisterGuestUserDto>(
        $"guest/{WebAuthInfo.UserId.ToString(CultureInfo.InvariantCulture)}/register",
        new Map
        {
            ["email"] = request.Email, ["password"] = request.Password,
            ["subscribedForNewsletter"] = request.SubscribedForNewsletter.ToString()
        }, null,
        dto => Answer<RegisterGuestUserResponse>(dto.Result, Refusal(dto.Result, dto.Error),
            signal => signal.EncryptedPassword = dto.EncryptedPassword),
        Failed<RegisterGuestUserResponse>());

    void CreateUser(CreateOrbUserRequest request) => PostRequest<CreateOrbUserResponseDto>("users",
        new Map
        {
            ["username"] = request.Username, ["email"] = request.Email, ["password"] = request.Password,
            ["subscribedForNewsletter"] = request.SubscribedForNewsletter.ToString()
        }, null,
        dto => Answer<CreateOrbUserResponse>(dto.Result, Refusal(dto.Result, dto.Error),
            signal => (signal.AccessToken, signal.EncryptedPassword) = (dto.AccessToken, dto.EncryptedPassword)),
        Failed<CreateOrbUserResponse>());

    // ---- signing in

    void Login(LoginOrbUserRequest request) => Login(new Map { ["login"] = request.Login, ["password"] = request.Password });

    void Login(LoginFBUserRequest request)
    {
        var fields = new Map
        {
            ["ssoProvider"] = request.SsoProvider, ["fbAccessToken"] = request.ProviderAccessToken, ["appId"] = request.FacebookAppId
        };
        if (!string.IsNullOrWhiteSpace(request.UserId)) fields["userId"] = request.UserId;
        Login(fields);
    }

    void Login(LoginAppleRequest request)
        => Login(new Map { ["ssoProvider"] = request.SsoProvider, ["identityToken"] = request.AuthorizationCode });

    void Login(Map fields) => PostRequest<LoginResponseDto>("login", fields, null, OnLoginSucceed, OnLoginFailed);

    void OnLoginSucceed(LoginResponseDto dto)
    {
        OrbLog.Log(LoginLogType.Proxy, "Web login: result {0}, user {1} ({2}), new {3}, error {4}", dto.Result, dto.UserName, dto.UserId,
            dto.IsRegisteredOnRuntime, dto.Error);
        Answer<LoginResponse>(dto.Result, null, signal => signal.LoginOrbData = new()
        {
            Result = dto.Result, AccessToken = dto.AccessToken, EncryptedPassword = dto.EncryptedPassword, UserName = dto.UserName,
            UserId = dto.UserId, IsRegisteredOnRuntime = dto.IsRegisteredOnRuntime, ErrorMsg = dto.Error,
        });
    }

    void OnLoginFailed(IErrorInfo error)
        => Answer<LoginResponse>(false, error, signal => signal.LoginOrbData = new() { ErrorMsg = error.GetMessageWithCode() });

    // ---- what was forgotten, and the first room

    void ResetPassword(PasswordResetRequest request) => PostRequest<PasswordResetResponseDto>("userdetails/forgotpassword",
        new Map { ["username"] = request.Username }, null,
        dto => Answer<PasswordResetResponse>(dto.Result, Told(dto.ErrorMessage)),
        Failed<PasswordResetResponse>());

    void RecoverUsername(UsernameRecoveryRequest request) => PostRequest<UsernameRecoveryResponseDto>("userdetails/forgotusername",
        new Map { ["email"] = request.Email }, null,
        dto => Answer<UsernameRecoveryResponse>(dto.Result, null, signal => signal.ErrorMessage = dto.Error),
        error => Answer<UsernameRecoveryResponse>(false, error, signal => signal.ErrorMessage = null));

    void SuggestRoom(SuggestedRoomRequestSignal request) => GetRequestWithToken<SuggestedRoomResponseDto>(
        $"users/{WebAuthInfo.UserId.ToString(CultureInfo.InvariantCulture)}/suggestedroom",
        new Map
        {
            ["gameID"] = WebAuthInfo.GameId.ToString(CultureInfo.InvariantCulture), ["lang"] = "en", ["build"] = Device.Current.Version
        }, null,
        dto => Answer<SuggestedRoomResponseSignal>(dto.Success, null, signal => signal.Port = dto.Port),
        Failed<SuggestedRoomResponseSignal>());
}

public static class ErrorInfoFormatExtension
{
    /// <summary>For the player: the service's number comes first, if there is one.</summary>
    public static string GetMessageWithCode(this IErrorInfo? error)
        => error == null ? "" : error.Code >= 1 ? $"{error.Code}: {error.Message}" : error.Message ?? "";
}
