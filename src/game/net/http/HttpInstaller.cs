using Orb.Framework.Core.Signals;
using Orb.Framework.HttpClient;
using Orb.Framework.HttpClient.EngineWebRequestHttpClient;
using Orb.Framework.HttpClient.Rest;
using Orb.Framework.HttpClient.Rest.Services;
using Orb.Framework.HttpClient.Serialization;
using Orb.Framework.Users.SigningUpWithEmail;

namespace Orb.Bingo.Http
{
    public class HttpInstaller : Installer
    {
        const int GameId = 20;

        public override void InstallBindings()
        {
            Container.Bind<AccessTokenService>();
            Container.Bind<AccessTokenHelperProxy>();
            Container.Bind<RestHeadersModifier>();
            // Everybody but the limiter gets the limiter.
            Container.Bind<EngineWebRequestHttpClient>().As<IHttpClient>().OnlyFor<RequestRateLimitHttpClient>();
            Container.Bind<RequestRateLimitHttpClient>().As<IHttpClient>().As<ITickable>();
            Container.Bind<DefaultJsonSerializer>();
            Container.Bind<WebAuthInfo>().With(GameId);
            Container.Bind<HttpManager>();
            Container.BindInstance<IRestConfig>(new RestConfig(new Uri(Container.Resolve<HttpConfig>().OrbaltApiUrl)));
        }
    }
}

namespace Orb.Framework.HttpClient
{
    /// <summary>A new credential for the web arrives with a new account.</summary>
    public class EncryptedPasswordUpdateHandler(ISignalSubscriber signalSubscriber, WebAuthInfo webAuthInfo) : IInitializable, IDisposable
    {
        public void Initialize() => signalSubscriber.Subscribe<EncryptedPasswordUpdatedSignal>(OnEncryptedPasswordUpdated);
        public void Dispose() => signalSubscriber.UnsubscribeAll(this);

        void OnEncryptedPasswordUpdated(EncryptedPasswordUpdatedSignal signal)
            => webAuthInfo.SetAuthData(signal.UserId, signal.EncryptedPassword, null);
    }

    /// <summary>
    /// The web services for a game without special wishes; it binds its id as an integer. The bingo game brings its own installer.
    /// </summary>
    public class HttpClientInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.BindAll<IRestProxy>();
            Container.Bind<AccessTokenService>().As<IAccessTokenService>().As<IInitializable>().As<IDisposable>();
            Container.Bind<EngineWebRequestHttpClient.EngineWebRequestHttpClient>().As<IHttpClient>();
            Container.Bind<DefaultJsonSerializer>().As<ISerializer>();
            Container.Bind<WebAuthInfo>();
            Container.Bind<EncryptedPasswordUpdateHandler>();
        }
    }
}
