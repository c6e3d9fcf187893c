using System.Text.Json.Serialization;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Login;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.Rest;
using Orb.Framework.SharedSignals.UserSignals;
using Orb.Framework.Users.Rest.DataTransferObject;
using Orb.Framework.Users.Rest.Requests;
using Orb.Framework.Users.Rest.Response;
using static Orb.Framework.Users.UsersProxy;
using Map = System.Collections.Generic.Dictionary<string, string?>;

// The player's account after he has signed in: what an application asks, and what it hears.
namespace Orb.Framework.Users.Rest.Requests
{
    public class UserInfoRequest : HttpRequestSignal;

    /// <summary>What is empty stays as it is.</summary>
    public class UserInfoModifyRequest : HttpRequestSignal
    {
        public string Email { get; set; } = "";
        public string Password { get; set; } = "";
        public override void Clear() => (Email, Password) = ("", "");
    }

    /// <summary>By which other companies' accounts can he sign in?</summary>
    public class SsoConnectionsRequest : HttpRequestSignal;

    /// <summary>How often may he change his name?</summary>
    public class UserRenameInfoRequest : HttpRequestSignal;

    public class UserRenameRequestSignal : HttpRequestSignal
    {
        public string Username { get; set; } = "";
        public override void Clear() => Username = "";
    }

    /// <summary>A way in of his own, before he gives up the one by another company.</summary>
    public class UserRemoveSsoInfoChangeRequest : HttpRequestSignal
    {
        public string Email { get; set; } = "";
        public string Password { get; set; } = "";
        public override void Clear() => (Email, Password) = ("", "");
    }

    public class UserRemoveSsoRequest : HttpRequestSignal;
}

namespace Orb.Framework.Users.Rest.Response
{
    public class UserInfoResponse : HttpResponseSignal
    {
        public UserInfo? UserInfo { get; set; }

        public override void Clear()
        {
            base.Clear();
            UserInfo = null;
        }
    }

    public class UserInfoModifyResponse : HttpResponseSignal
    {
        public long Code { get; set; }

        /// <summary>By field; what concerns none has an empty name.</summary>
        public IReadOnlyDictionary<string, string>? Errors { get; set; }

        public override void Clear()
        {
            base.Clear();
            (Code, Errors) = (0, null);
        }
    }

    public class SsoConnectionsResponse : HttpResponseSignal
    {
        /// <summary>By names that begin with that of the company.</summary>
        public IReadOnlyDictionary<string, bool>? ConnectionsStatuses { get; set; }

        public override void Clear()
        {
            base.Clear();
            ConnectionsStatuses = null;
        }
    }

    public class UserRenameInfoResponse : HttpResponseSignal
    {
        public UserRenameInfoDto.RenameErrorData? ErrorData { get; set; }
        public UserRenameInfoDto.RenameInfo? RenameInfo { get; set; }

        public override void Clear()
        {
            base.Clear();
            (ErrorData, RenameInfo) = (null, null);
        }
    }

    public class UserRenameResponseSignal : HttpResponseSignal
    {
        public string NewUserName { get; set; } = "";
        public long UserId { get; set; }

        public override void Clear()
        {
            base.Clear();
            (NewUserName, UserId) = ("", 0);
        }
    }

    public class UserRemoveSsoInfoChangeResponse : HttpResponseSignal;

    public class UserRemoveSsoResponse : HttpResponseSignal;
}

namespace Orb.Framework.Users.Rest.DataTransferObject
{
    [JsonConverter(typeof(JsonStringEnumConverter<ProfileState>))]
    public enum ProfileState { eligible = 0, force = 1, completed = 2 }

    public class CompleteProfileInfo
    {
        [JsonPropertyName("state")] public ProfileState State { get; set; }

        /// <summary>What he still has to tell.</summary>
        [JsonPropertyName("mandatoryFields")] public string[]? MandatoryFields { get; set; }
    }

    public class EmailVerificationInfo
    {
        [JsonPropertyName("state")] public ProfileState State { get; set; }
    }

    public class UserInfo
    {
        [JsonPropertyName("userID")] public long UserId { get; set; }
        [JsonPropertyName("name")] public string? Name { get; set; }
        [JsonPropertyName("birthDate")] public string? BirthDate { get; set; }
        [JsonPropertyName("gender")] public string? Gender { get; set; }
        [JsonPropertyName("email")] public string? Email { get; set; }
        [JsonPropertyName("firstName")] public string? FirstName { get; set; }
        [JsonPropertyName("lastName")] public string? LastName { get; set; }
        [JsonPropertyName("phoneNumber")] public string? PhoneNumber { get; set; }
        [JsonPropertyName("country")] public string? Country { get; set; }
        [JsonPropertyName("countryCode")] public string? CountryCode { get; set; }
        [JsonPropertyName("geoCountryCode")] public string? GeoCountryCode { get; set; }
        [JsonPropertyName("avatar")] public Map? Avatar { get; set; }
        [JsonPropertyName("ircLanguage")] public string? IrcLanguage { get; set; }
        [JsonPropertyName("subscribedForNewsletter")] public bool SubscribedForNewsletter { get; set; }
        [JsonPropertyName("completeProfile")] public CompleteProfileInfo? CompleteProfileInfo { get; set; }
        [JsonPropertyName("emailVerification")] public EmailVerificationInfo? EmailVerificationInfo { get; set; }
    }

    public class UserInfoResponseDto
    {
        [JsonPropertyName("result")] public bool Result { get; set; } = true;
        [JsonPropertyName("error")] public string? Error { get; set; }
        [JsonPropertyName("users")] public UserInfo[]? Users { get; set; }
    }

    /// <summary>The services say "success" or "result".</summary>
    public class UserChangeResponseDto
    {
        [JsonPropertyName("success")] public bool Success { get; set; }
        [JsonPropertyName("result")] public bool Result { get; set; }
        [JsonPropertyName("error")] public string? Error { get; set; }
    }
}

namespace Orb.Framework.Users.Rest
{
    /// <summary>Makes a call of each request about the signed-in player's account, and answers it with one signal.</summary>
    public class UsersProxy : AnsweringProxy
    {
        [Inject] readonly IPersistenceDataService _persistenceDataService = null!;

        string Me => $"users/{WebAuthInfo.UserId}";

        protected override void OnInitialize()
        {
            base.OnInitialize();
            SignalSubscriber.Subscribe<UserRenameInfoRequest>(GetRenameInfo);
            SignalSubscriber.Subscribe<UserRenameRequestSignal>(Rename);
            SignalSubscriber.Subscribe<UserInfoRequest>(GetInfo);
            SignalSubscriber.Subscribe<UserRemoveSsoInfoChangeRequest>(ChangeInfo);
            SignalSubscriber.Subscribe<UserRemoveSsoRequest>(RemoveSso);
            SignalSubscriber.Subscribe<UserInfoModifyRequest>(Modify);
            SignalSubscriber.Subscribe<SsoConnectionsRequest>(GetSsoConnections);
        }

        void GetInfo(UserInfoRequest request) => GetRequestWithToken<UserInfoResponseDto>(Me, new Map { ["apiVersion"] = "2" }, null, dto =>
        {
            var count = dto.Users?.Length ?? 0;
            if (!dto.Result)
                Answer<UserInfoResponse>(false, Refusal(false, dto.Error),
                    signal => signal.UserInfo = new() { UserId = WebAuthInfo.UserId });
            else if (count == 1) Answer<UserInfoResponse>(true, null, signal => signal.UserInfo = dto.Users![0]);
            else
            {
                var problem = $"user count = {count}, 1 is expected";
                OrbLog.LogError(LoginLogType.Proxy, "{0}: {1}", Me, problem);
                Answer<UserInfoResponse>(false, new ErrorInfo(ErrorType.Data, problem));
            }
        }, Failed<UserInfoResponse>());

        void Modify(UserInfoModifyRequest request)
        {
            var changes = new Map { ["userId"] = $"{WebAuthInfo.UserId}" };
            if (!string.IsNullOrWhiteSpace(request.Email)) changes["email"] = request.Email;
            if (!string.IsNullOrWhiteSpace(request.Password))
                (changes["password"], changes["oldPassword"]) = (request.Password, WebAuthInfo.Password);
            PutRequestWithToken<UserInfoModifyResponseDto>("users", changes, null, dto => Answer<UserInfoModifyResponse>(dto.Success, null,
                signal => (signal.Code, signal.Errors) = (dto.Code, dto.Error?.UserInputErrorMessages
                    ?? (dto.Error?.ApiErrorMessage is { } problem ? new Dictionary<string, string> { [""] = problem } : null))),
                Failed<UserInfoModifyResponse>());
        }

        void GetSsoConnections(SsoConnectionsRequest request) => GetRequestWithToken<SsoConnectionsResponseDto>(Me + "/sso", null, null,
            dto => Answer<SsoConnectionsResponse>(true, null, signal => signal.ConnectionsStatuses = dto.SsoConnections),
            Failed<SsoConnectionsResponse>());

        void GetRenameInfo(UserRenameInfoRequest request) => GetRequestWithToken<UserRenameInfoDto>(Me + "/rename", null, null,
            dto => Answer<UserRenameInfoResponse>(dto.Result, Refusal(dto.Result, dto.ErrorData?.Message),
                signal => (signal.RenameInfo, signal.ErrorData) = (dto.Data, dto.ErrorData)),
            Failed<UserRenameInfoResponse>());

        void Rename(UserRenameRequestSignal request)
        {
            // The request is used again as soon as this call ends, and somebody else may sign in.
            var (id, name) = (WebAuthInfo.UserId, request.Username);
            PutRequestWithToken<UserChangeResponseDto>(Me + "/rename", new Map { ["username"] = name }, null, dto =>
            {
                if (dto.Success) Remember(id, name);
                Answer<UserRenameResponseSignal>(dto.Success, Told(dto.Error),
                    signal => (signal.UserId, signal.NewUserName) = (id, dto.Success ? name : ""));
                if (!dto.Success) return;
                var news = SignalSender.GetSignal<UserRenamedSignal>();
                (news.UserId, news.NewUserName) = (id, name);
                SignalSender.Send(news);
            }, Failed<UserRenameResponseSignal>());
        }

        /// <summary>He comes back by his new name.</summary>
        void Remember(long id, string name)
        {
            if (!_persistenceDataService.TryLoad<WebInfo>(out var stored) || stored.UserId != id) return;
            stored.Username = name;
            _persistenceDataService.Save(stored);
        }

        void ChangeInfo(UserRemoveSsoInfoChangeRequest request) => PutRequestWithToken<UserChangeResponseDto>("users",
            new Map { ["email"] = request.Email, ["password"] = request.Password }, null,
            dto => Answer<UserRemoveSsoInfoChangeResponse>(dto.Result, Told(dto.Error)),
            Failed<UserRemoveSsoInfoChangeResponse>());

        void RemoveSso(UserRemoveSsoRequest request) => PostRequestWithToken<UserChangeResponseDto>(Me + "/sso/disconnect", null, null,
            dto => Answer<UserRemoveSsoResponse>(dto.Success, Told(dto.Error)), Failed<UserRemoveSsoResponse>());
    }
}
