using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Facebook.Domain;
using Orb.Framework.Facebook.Signals;

namespace Orb.Framework.Facebook.Signals
{
    public class FbInitializedSignal : Signal;
}

namespace Orb.Framework.Facebook.Domain
{
    /// <summary>A copy of the player's token that nobody changes.</summary>
    public class FacebookAccessToken(FacebookSession? from, string appId)
    {
        public string? TokenString { get; } = from?.Token;
        public DateTime ExpirationTime { get; } = from?.Expires ?? default;
        public IEnumerable<string>? Permissions { get; } = from?.Permissions.ToList();
        public string? UserId { get; } = from?.UserId;
        public string? AppId { get; } = from == null ? null : appId;
        public DateTime? LastRefresh { get; } = from?.Refreshed;
    }

    public class FacebookLoginResult
    {
        public FacebookLoginResult(FacebookAccessToken accessToken) => AccessToken = accessToken;
        public FacebookLoginResult(string? error, bool cancelled) => (Error, Cancelled) = (error, cancelled);

        public FacebookAccessToken? AccessToken { get; }
        public string? Error { get; }
        public bool Cancelled { get; }
        public bool Success => !string.IsNullOrEmpty(AccessToken?.TokenString);
    }
}

namespace Orb.Framework.Facebook
{
    public enum LogType { Facebook = 0 }

    public static class FacebookPermissionId
    {
        public const string PublicProfile = "public_profile", Email = "email", UserFriends = "user_friends", PublishActions = "publish_actions";
    }

    /// <summary>What players are asked for when they sign in.</summary>
    public class FacebookInitialPermissionsConfig
    {
        public IEnumerable<string> Permissions { get; } = [FacebookPermissionId.PublicProfile, FacebookPermissionId.Email];
    }

    public interface IFacebookProxy
    {
        bool SessionClosed { get; }

        /// <summary>Asks the player to sign in, unless he is.</summary>
        /// <param name="debug">Tells more in the log.</param>
        Task<FacebookLoginResult> Authorize(bool debug);
        void Logout();
        bool IsInitialized { get; }
        bool Authorized { get; }
        Task<bool> Initialize();
    }

    /// <summary>The one way to Facebook's sign-in.</summary>
    public class FacebookProxy(IEnumerable<string> _permissions, IFacebookSdk _sdk, ISignalSender _signalSender) : IFacebookProxy
    {
        const string NotInitialized = "Is not initialized!";

        public bool SessionClosed { get; private set; }
        public bool IsInitialized => _sdk.IsInitialized;
        public bool Authorized => _sdk.IsLoggedIn;

        public async Task<bool> Initialize()
        {
            OrbLog.Log(LogType.Facebook, "InitializeSDK");
            if (IsInitialized) return true;
            try
            {
                var done = new TaskCompletionSource();
                _sdk.Initialize(done.SetResult);
                await done.Task;
            }
            catch (Exception e)
            {
                OrbLog.LogError(LogType.Facebook, "FB init exception: {0}", e);
                return false;
            }
            _signalSender.SendEmpty<FbInitializedSignal>();
            return true;
        }

        public async Task<FacebookLoginResult> Authorize(bool debug)
        {
            if (!IsInitialized && !await Initialize()) return new(NotInitialized, false);
            if (Authorized)
            {
                if (debug) OrbLog.LogWarning(LogType.Facebook, "[Authorize] Already authorized");
                else OrbLog.Log(LogType.Facebook, "Already authorized");
                return new(new FacebookAccessToken(_sdk.Session, _sdk.AppId));
            }
            OrbLog.Log(LogType.Facebook, "Unauthorized! Trying to authorize");
            var result = await LoginWithReadPermissions();
            if (debug && Authorized) OrbLog.Log(LogType.Facebook, "[loginWithReadPermissions] Login success");
            else if (debug) OrbLog.LogError(LogType.Facebook, "[loginWithReadPermissions] Login error : " + result.Error);
            return result;
        }

        async Task<FacebookLoginResult> LoginWithReadPermissions()
        {
            SessionClosed = false;
            try
            {
                var answer = await _sdk.LogInWithReadPermissions(_permissions);
                return answer.Session != null
                    ? new(new FacebookAccessToken(answer.Session, _sdk.AppId))
                    : new(answer.Error, answer.Cancelled);
            }
            catch (Exception e)
            {
                OrbLog.LogError(LogType.Facebook, "FB login exception: {0}", e);
                return new(e.Message, false);
            }
        }

        public void Logout()
        {
            if (!Authorized) return;
            try { _sdk.LogOut(); }
            catch (Exception e) { OrbLog.LogError(LogType.Facebook, "FB logout exception: {0}", e); }
        }
    }

    public class FacebookInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<FacebookSdk>();
            Container.Bind(c => new FacebookProxy(new FacebookInitialPermissionsConfig().Permissions, c.Resolve<IFacebookSdk>(),
                c.Resolve<ISignalSender>()));
        }
    }
}
