using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Core.Timers;
using Orb.Framework.HttpClient.Rest.Data;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Framework.HttpClient.Rest.Data
{
    /// <summary>The token as it is kept between runs. It counts for one player alone, on one server.</summary>
    public class AccessTokenData
    {
        public string AccessToken { get; set; } = "";

        /// <summary>In Unix milliseconds.</summary>
        public long ExpirationDate { get; set; }
        public long UserId { get; set; }

        /// <summary>Null for the program's own.</summary>
        public string? Server { get; set; }

        public void Clear() => (AccessToken, ExpirationDate, UserId, Server) = ("", 0, 0, null);

        public bool IsOf(long userId) => (UserId, Server) == (userId, Common.Client.Client.Away);
    }
}

namespace Orb.Framework.HttpClient.Signals
{
    public class AccessTokenRequestSignal : HttpRequestSignal;

    public class AccessTokenResponseSignal : HttpResponseSignal;

    public class AccessTokenUpdatedSignal : Signal
    {
        public string AccessToken { get; set; } = "";

        /// <summary>In seconds.</summary>
        public long ExpireIn { get; set; }

        public override void Clear()
        {
            (AccessToken, ExpireIn) = ("", 0);
            base.Clear();
        }
    }
}

namespace Orb.Framework.HttpClient.Rest.Services
{
    public interface IAccessTokenService
    {
        void SaveAccessToken(string token, long expirationDate);

        /// <summary>Whether there is a token of the current player that still holds. It is then in use.</summary>
        bool TryLoadAccessToken();

        /// <summary>Makes sure that there is a token, or, forced, a new one. All who ask meanwhile wait for the same answer.</summary>
        Task<bool> RequestAccessToken(bool force);
    }

    /// <summary>Keeps the player's access token and has it renewed.</summary>
    public class AccessTokenService : IAccessTokenService, IInitializable, IDisposable
    {
        [Inject] readonly ISignalSubscriber _signalSubscriber = null!;
        [Inject] readonly ISignalSender _signalSender = null!;
        [Inject] readonly IPersistenceDataService _persistenceDataService = null!;
        [Inject] readonly WebAuthInfo _webAuthInfo = null!;

        AccessTokenData _accessTokenData = new();
        TaskCompletionSource<bool>? _waitingAccessToken;

        public void Initialize()
        {
            // Whose it is shows only when somebody signs in.
            if (_persistenceDataService.TryLoad<AccessTokenData>(out var stored)) _accessTokenData = stored;
            _signalSubscriber.Subscribe<UserDataUpdatedSignal>(OnUserDataUpdated);
            _signalSubscriber.Subscribe<AccessTokenResponseSignal>(OnResponse);
        }

        public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

        public bool TryLoadAccessToken()
        {
            var stored = _accessTokenData;
            if (!stored.IsOf(_webAuthInfo.UserId) || string.IsNullOrEmpty(stored.AccessToken)
                || stored.ExpirationDate < Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds()) return false;
            _webAuthInfo.AccessToken = stored.AccessToken;
            return true;
        }

        public Task<bool> RequestAccessToken(bool force)
        {
            if (_waitingAccessToken is { } waiting) return waiting.Task;
            if (!force && TryLoadAccessToken()) return Task.FromResult(true);
            var started = _waitingAccessToken = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
            _signalSender.SendEmpty<AccessTokenRequestSignal>();
            return started.Task;
        }

        void OnResponse(AccessTokenResponseSignal signal)
        {
            if (signal.ErrorInfo != null) OrbLog.Log(LogType.RestRequests, "Error while get access token: {0}", signal.ErrorInfo);
            var waiting = _waitingAccessToken;
            _waitingAccessToken = null;
            waiting?.SetResult(signal.Success);
        }

        public void SaveAccessToken(string token, long expirationDate)
        {
            (_accessTokenData.AccessToken, _accessTokenData.ExpirationDate, _accessTokenData.UserId, _accessTokenData.Server) =
                (token, expirationDate, _webAuthInfo.UserId, Common.Client.Client.Away);
            _persistenceDataService.Save(_accessTokenData);
            _webAuthInfo.AccessToken = token;
        }

        /// <summary>Another player gets nothing of the one before.</summary>
        void OnUserDataUpdated(UserDataUpdatedSignal signal)
        {
            if (_accessTokenData.IsOf(signal.UserId)) return;
            _accessTokenData.Clear();
            _persistenceDataService.Save(_accessTokenData);
            (_accessTokenData.UserId, _accessTokenData.Server) = (signal.UserId, Common.Client.Client.Away);
            _webAuthInfo.AccessToken = "";
        }
    }
}
