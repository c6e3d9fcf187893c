using System.Text.Json.Serialization;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Localization.Core;
using Map = System.Collections.Generic.Dictionary<string, string?>;

namespace Orb.Framework.Users;

public enum SsoProvider { Undefined = 0, Facebook = 1, Apple = 2 }

/// <summary>By which other companies' accounts the player can sign in.</summary>
public interface ISsoConnectionInfo
{
    bool AnySsoConnected { get; }
    bool FacebookConnected { get; }
    bool AppleConnected { get; }
}

/// <param name="connections">By names that begin with that of the company.</param>
public sealed class SsoConnectionInfo(IReadOnlyDictionary<string, bool>? connections) : ISsoConnectionInfo
{
    public bool AnySsoConnected => connections?.Values.Any(on => on) == true;
    public bool FacebookConnected => Connected("facebook");
    public bool AppleConnected => Connected("apple");

    bool Connected(string company)
        => connections?.Any(c => c.Value && c.Key.StartsWith(company, StringComparison.OrdinalIgnoreCase)) == true;
}

/// <summary>How a call ended.</summary>
/// <param name="Problem">Why it failed, in words for the player; empty when all went well.</param>
public readonly record struct Outcome(string Problem = "")
{
    public bool Success => Problem == "";
}

/// <summary>The player's account at the operator: how he signs in, and its end.</summary>
public class UsersProxy : AccessTokenProxy
{
    public class SsoConnectionsResponseDto
    {
        [JsonPropertyName("sso")] public Dictionary<string, bool>? SsoConnections { get; set; }
    }

    public class AccountCancellationResponseDto
    {
        [JsonPropertyName("accountMarkedForCancel")] public bool? MarkedForCancel { get; set; }
        [JsonPropertyName("result")] public bool? Result { get; set; }
        [JsonPropertyName("error")] public ErrorMessage? Error { get; set; }

        /// <summary>Some services say no more than that all went well.</summary>
        public bool Accepted => MarkedForCancel ?? Result ?? Error == null;
    }

    public class SsoUnlinkResponseDto
    {
        [JsonPropertyName("result")] public bool Result { get; set; }
    }

    public class UserInfoModifyResponseDto
    {
        [JsonPropertyName("result")] public bool Success { get; set; }
        [JsonPropertyName("code")] public long Code { get; set; }
        [JsonPropertyName("error")] public ErrorMessage? Error { get; set; }
    }

    public class EncryptedPasswordResponseDto
    {
        [JsonPropertyName("result")] public bool Result { get; set; }
        [JsonPropertyName("encryptedPassword")] public string? EncryptedPassword { get; set; }
    }

    [Inject] readonly ILocalizationManager _localizationManager = null!;

    string Me => $"users/{WebAuthInfo.UserId}";

    /// <summary>Null when nobody knows.</summary>
    public Task<ISsoConnectionInfo?> GetSsoConnectionInfo()
    {
        var done = new TaskCompletionSource<ISsoConnectionInfo?>();
        GetRequestWithToken<SsoConnectionsResponseDto>($"{Me}/sso", null, null,
            answer => done.SetResult(new SsoConnectionInfo(answer.SsoConnections)), _ => done.SetResult(null));
        return done.Task;
    }

    public Task<Outcome> Unlink(SsoProvider provider) => Call<SsoUnlinkResponseDto>(
        (success, failure) => PostRequestWithToken($"{Me}/sso/disconnect",
            new Map { ["ssoProvider"] = provider.ToString().ToLowerInvariant() }, null, success, failure),
        answer => answer.Result ? null : "");

    public Task<Outcome> CancelAccount() => Call<AccountCancellationResponseDto>(
        (success, failure) => PostRequestWithToken($"{Me}/account/cancel", new Map(), null, success, failure),
        answer => answer.Accepted ? null : "");

    /// <summary>Gives the account another password, and an address if there is one.</summary>
    public Task<Outcome> ModifyUser(string? email, string password)
    {
        var parameters = new Map
        { ["userId"] = WebAuthInfo.UserId.ToString(), ["password"] = password, ["oldPassword"] = WebAuthInfo.Password };
        if (!string.IsNullOrWhiteSpace(email)) parameters["email"] = email;
        return Call<UserInfoModifyResponseDto>((success, failure) => PutRequestWithToken("users", parameters, null, success, failure),
            answer => answer.Success
                ? null
                : answer.Error?.UserInputErrorMessages?.Values.FirstOrDefault() ?? answer.Error?.ApiErrorMessage ?? "");
    }

    /// <summary>The credential with which the client signs in from now on; null when the password is wrong.</summary>
    public Task<string?> GetCredential(string login, string password)
    {
        var done = new TaskCompletionSource<string?>();
        PostRequest<EncryptedPasswordResponseDto>("login", new Map { ["login"] = login, ["password"] = password }, null,
            answer => done.SetResult(answer.Result ? answer.EncryptedPassword : null), _ => done.SetResult(null));
        return done.Task;
    }

    /// <param name="problem">Null when the answer is a good one; what is wrong, or empty when the server didn't say.</param>
    Task<Outcome> Call<T>(Action<Action<T>, Action<IErrorInfo>> start, Func<T, string?> problem)
    {
        var done = new TaskCompletionSource<Outcome>();
        start(answer => done.SetResult(new(Words(problem(answer)))),
            error => done.SetResult(new(Words(error.Type == ErrorType.Api ? error.Message ?? "" : ""))));
        return done.Task;
    }

    string Words(string? problem) => problem == "" ? _localizationManager.GetTextValue("LB_ERROR_DEFAULT_TRY_AGAIN_LATER") : problem ?? "";
}
