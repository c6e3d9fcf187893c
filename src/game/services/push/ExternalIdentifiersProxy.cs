using Orb.Bingo.CurrentUser;
using Orb.Bingo.Toast;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Signals;
using Orb.Framework.Notifications.Data;
using Orb.Framework.Notifications.Proxy;

namespace Orb.Framework.Notifications.Data
{
    /// <summary>Other services that know the player's device. The names are part of addresses.</summary>
    public enum OrbaltApiExternalIdentifiers { idfa = 0, oneSignal = 1, iosGameCenter = 2, googlePlayGames = 3, editorGameCenter = 4 }
}

namespace Orb.Framework.Notifications.Proxy
{
    public class ExternalIdentifiersRequest : HttpRequestSignal
    {
        public string? Identifier { get; set; }
        public OrbaltApiExternalIdentifiers ApiExternalIdentifiers { get; set; }
        public override void Clear() => Identifier = null;
    }
}

namespace Orb.Common.Push
{
    public class ExternalIdentifiersResponse
    {
        public bool result { get; set; }
    }

    /// <summary>Has the operator remember under which id another service knows the player's device.</summary>
    public class ExternalIdentifiersProxy(ICurrentUserManager _currentUserManager) : AccessTokenProxy
    {
        protected override void OnInitialize() => SignalSubscriber.Subscribe<ExternalIdentifiersRequest>(Store);

        void Store(ExternalIdentifiersRequest request) => PostRequestWithToken<ExternalIdentifiersResponse>(
            $"users/{_currentUserManager.Id}/externalIdentifiers/{request.ApiExternalIdentifiers}",
            new Dictionary<string, string?> { ["identifier"] = request.Identifier, ["gameID"] = Protocol.GAME_ID_BINGO.ToString() }, null,
            answer => OrbLog.Log(LogType.Push, "OnExternalIdentifiersRequestSucceed result: {0}", answer.result),
            error => OrbLog.Log(LogType.Push, "OnExternalIdentifiersRequestFailed result data NULL => {0}", error.Message));
    }

    public class PushInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<ExternalIdentifiersProxy>();
            Container.Bind<DesktopPermissions>().Lazy();
            Container.Bind<PermissionRequests>().Lazy();
            Container.BindToast<PushToastController, PushToastView, PushToastOpenData>();
            Container.Bind<ChatCommandOneSignalInfo>().Lazy();
            Container.Bind<ChatCommandTestRemoteNotification>().Lazy();
            Container.Bind<ChatCommandCancelRemoteNotification>().Lazy();
        }
    }
}
