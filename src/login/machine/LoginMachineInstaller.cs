using Orb.Framework.Login.Login2.Providers;
using Orb.Framework.Login.Rest;
using Orb.Framework.Network.Handlers;
using Orb.Framework.SharedModels.Login;
using Orb.Framework.SignInApple;

namespace Orb.Framework.Login.Login2;

/// <summary>The whole sign-in but its windows. The host brings what the README names.</summary>
public class LoginMachineInstaller : Installer
{
    public override void InstallBindings()
    {
        foreach (var handler in Container.BindAll<IMessageHandler>([typeof(LoginMachineInstaller).Assembly]))
            handler.As<IInitializable>().As<IDisposable>();
        Container.Install<Framework.Facebook.FacebookInstaller>();
        Container.Install<SignInAppleInstaller>();
        Container.Bind<SharedLoginModel>().As<ISharedLoginModel>();
        Container.Bind<ConnectionConfig>().AsFallback<IConnectionConfig>();
        Container.Bind<LoginModel>();
        Container.Bind<LoginProxy>();
        Container.Bind<Users.Rest.UsersProxy>();
        Container.Bind<PlatformConfigProxy>();
        Container.Bind<LoginProxyAccessManager>();
        Container.Bind<StoredGuest>();
        Container.Bind<SignInDataProvider>();
        Container.Bind<GuestLoginProvider>();
        Container.Bind<OrbLoginProvider>();
        Container.Bind<FbLoginProvider>();
        Container.Bind<AppleLoginProvider>();
        Container.Bind<LoginStateBehaviorFactory>();
        Container.Bind<LoginManager>();
        Container.Bind<EncryptedPasswordUpdateHandler>();
        Container.Bind<WebPrivacyAndTermsProvider>().As<WebPrivacyAndTermsProvider>();
        Container.Bind(c => new PrivacyAndTermsProviderDecorator(c.Resolve<WebPrivacyAndTermsProvider>(),
            c.Resolve<Core.Signals.ISignalSender>()));
    }
}
