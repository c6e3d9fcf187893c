using System.Text.Json;
using System.Text.Json.Serialization;
using Orb.Common.Build;
using Orb.Framework.Clearable;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.Json.Converters;
using Orb.Framework.Localization.Core;
using Map = System.Collections.Generic.Dictionary<string, string?>;

namespace Orb.Bingo.CurrentUser;

public enum LogType { CurrentUser = 0 }

/// <summary>The current player's own pages of the operator's web service.</summary>
public class CurrentUserProxy : AccessTokenProxy, IClearable
{
    const string NameRefused = "Guest user change name Error!";

    /// <summary>Some of their names differ in capitals alone.</summary>
    static readonly JsonSerializerOptions json = new()
    {
        IncludeFields = true, NumberHandling = JsonNumberHandling.AllowReadingFromString, AllowTrailingCommas = true,
        Converters = { new TextOrNumber(), new TruthOrNumber() },
    };

    [Inject] readonly ICurrentUserManager _currentUserManager = null!;
    [Inject] readonly ILocalizationManager _localizationManager = null!;
    string _newUserName = "";
    Action? renameCallback;

    public event Action<UsersResponse.UserInfo>? UserInfoRequestSuccess;
    public event Action<UserCommonResponse>? CompleteProfileRequestSuccess, EmailVerificationSuccess;
    public event Action<HistoryResponse>? PlayedGameHistorySuccess;
    public event Action<IErrorInfo>? UserInfoRequestFail, CompleteProfileRequestFail, EmailVerificationFail, PlayedGameHistoryFail;

    /// <summary>As it was last told.</summary>
    public UsersResponse.UserInfo? CurrentUserInfo { get; private set; }

    /// <summary>The next player sees nothing of this one's address.</summary>
    public void Clear() => CurrentUserInfo = null;

    string Me => $"users/{_currentUserManager.Id}";

    protected override TResponse GetResponse<TResponse>(string? text) => JsonSerializer.Deserialize<TResponse>(text!, json)!;

    /// <summary>Profile, membership and boosters. Nothing happens before anybody has signed in.</summary>
    public void UsersRequest()
    {
        if (_currentUserManager.Id < 1) return;
        var parameters = new Map
        {
            ["lang"] = _localizationManager.CurrentCulture?.TwoLetterISOLanguageName, ["clientVersion"] = BuildConfig.ReleaseInfo,
            ["gameID"] = Protocol.GAME_ID_BINGO.ToString(),
        };
        GetRequestWithToken<UsersResponse>(Me, parameters, null, TakeUserInfo, Failure(error => UserInfoRequestFail?.Invoke(error)));
    }

    void TakeUserInfo(UsersResponse response)
    {
        CurrentUserInfo = response.users?.FirstOrDefault(u => _currentUserManager.IsCurrentPlayer(u.userID));
        if (CurrentUserInfo != null) UserInfoRequestSuccess?.Invoke(CurrentUserInfo);
        else Failure(error => UserInfoRequestFail?.Invoke(error))(new ErrorInfo(ErrorType.Api, "CurrentUser not found in the list"));
    }

    public void CompleteProfile(IDictionary<string, string?>? fields)
    {
        var parameters = fields == null ? null : new Map(fields) { ["userId"] = _currentUserManager.Id.ToString() };
        PutRequestWithToken<UserCommonResponse>(Me, parameters, null, response => CompleteProfileRequestSuccess?.Invoke(response),
            Failure(error => CompleteProfileRequestFail?.Invoke(error)));
    }

    /// <summary>Has a letter sent to an address, so that the player can confirm it.</summary>
    /// <param name="prizeId">What the player gets for it; below 0 nothing.</param>
    public void EmailVerification(string email, string? template, long prizeId)
    {
        var parameters = new Map { ["email"] = email };
        if (prizeId >= 0) parameters["extraThemeSetting"] = prizeId.ToString();
        PostRequestWithToken($"{Me}/emailtemplate/{Uri.EscapeDataString(string.IsNullOrEmpty(template) ? "default" : template)}",
            parameters, null, EmailVerificationSuccess, EmailVerificationFail);
    }

    public void GetHistory(int currencyID, int currencyTypeID, int limit, int maxDays)
    {
        var parameters = new Map
        {
            ["currencyID"] = currencyID.ToString(), ["currencyTypeID"] = currencyTypeID.ToString(), ["limit"] = limit.ToString(),
            ["maxDays"] = maxDays.ToString()
        };
        GetRequestWithToken<HistoryResponse>(Me + "/games", parameters, null, response => PlayedGameHistorySuccess?.Invoke(response),
            Failure(error => PlayedGameHistoryFail?.Invoke(error)));
    }

    /// <param name="callback">After the service's answer, whatever it is.</param>
    public void ChangeName(string userName, Action? callback)
    {
        (_newUserName, renameCallback) = (userName, callback);
        PutRequestWithToken<CurrentUserChangeNameResponse>(Me + "/rename", new Map { ["username"] = userName }, null, OnNameChanged,
            Failure());
    }

    void OnNameChanged(CurrentUserChangeNameResponse response)
    {
        LogRename(response.success);
        if (response.success) _currentUserManager.Name = _newUserName;
        renameCallback?.Invoke();
    }

    /// <summary>Only asks whether the name could be had.</summary>
    public void TryToChangeName(string userName)
    {
        _newUserName = userName;
        GetRequestWithToken<CurrentUserChangeNameResponse>(Me + "/rename", new Map { ["username"] = userName }, null,
            response => LogRename(response.result), Failure());
    }

    void LogRename(bool success)
    {
        OrbLog.Log(LogType.CurrentUser, "Rename name change result: {0}, for new: {1}", success, _newUserName);
        if (!success) LogError(new ErrorInfo(ErrorType.Unknown, NameRefused));
    }

    static Action<IErrorInfo> Failure(Action<IErrorInfo>? tell = null) => error =>
    {
        tell?.Invoke(error);
        LogError(error);
    };

    static void LogError(IErrorInfo error) => OrbLog.LogError(LogType.CurrentUser, "{0}", error);
}
