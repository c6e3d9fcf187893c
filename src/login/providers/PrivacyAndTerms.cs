using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Core.Url;
using Orb.Framework.Login.Domain;
using Orb.Framework.Login.Login2.Providers;
using Orb.Framework.Login.UI.Signals;
using Orb.Framework.Users.SigningUpWithEmail;

namespace Orb.Framework.Login.UI.Signals
{
    /// <summary>The player reads the terms.</summary>
    public class PrivacyAndTermsClickSignal : Signal;
}

namespace Orb.Framework.Login.Login2
{
    public interface IPrivacyAndTermsProvider
    {
        void ShowPrivacyAndTerms();
    }

    public class WebPrivacyAndTermsProvider(IUrlHelper _urlHelper, LoginConfig _loginConfig) : IPrivacyAndTermsProvider
    {
        public void ShowPrivacyAndTerms() => _urlHelper.OpenUrl(_loginConfig.TermsAndConditionsUrl);
    }

    public class PrivacyAndTermsProviderDecorator(IPrivacyAndTermsProvider _provider, ISignalSender _signalSender) : IPrivacyAndTermsProvider
    {
        public void ShowPrivacyAndTerms()
        {
            _provider.ShowPrivacyAndTerms();
            _signalSender.SendEmpty<PrivacyAndTermsClickSignal>();
        }
    }

    /// <summary>The account has another credential: the next start needs it.</summary>
    public class EncryptedPasswordUpdateHandler(
        ISignalSubscriber _signalSubscriber,
        IPersistenceDataService _persistenceDataService,
        ISignInDataProvider _signInDataProvider,
        LoginModel _loginModel,
        ILoginManager _loginManager) : IInitializable, IDisposable
    {
        public void Initialize() => _signalSubscriber.Subscribe<EncryptedPasswordUpdatedSignal>(OnUpdated);
        public void Dispose() => _signalSubscriber.Unsubscribe<EncryptedPasswordUpdatedSignal>(OnUpdated);

        void OnUpdated(EncryptedPasswordUpdatedSignal signal)
        {
            if (_loginModel.WebInfo is { } present && present.UserId == signal.UserId)
            {
                present.Password = signal.EncryptedPassword;
                _loginManager.IsGuest.Value = false;
            }
            else
                OrbLog.LogError(LoginLogType.Manager, "_loginModel.WebInfo.UserId ({0}) != passwordUpdatedSignal.UserId ({1})",
                    _loginModel.WebInfo?.UserId, signal.UserId);
            if (!_signInDataProvider.TryLoad(out var stored))
                OrbLog.LogError(LoginLogType.Manager, "WebInfo does not exist in persistent data folder");
            else if (stored.UserId != signal.UserId)
                OrbLog.LogError(LoginLogType.Manager, "existingWebInfo.UserId ({0}) != passwordUpdatedSignal.UserId ({1})", stored.UserId,
                    signal.UserId);
            _persistenceDataService.Save(new WebInfo(signal.UserId, signal.Username, signal.EncryptedPassword, stored?.AccessToken ?? ""));
        }
    }
}
