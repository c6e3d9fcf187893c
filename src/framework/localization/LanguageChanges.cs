using Orb.Framework.Localization.Core;
using Orb.Framework.Localization.PlatformClient.Messages;
using Orb.Framework.Settings;
using R3;

// For a game that lets the player choose the language while it runs: bind the two services. The game server then sends its
// texts again.
namespace Orb.Framework.Localization.Core
{
    /// <summary>Changes the texts with the language of the settings.</summary>
    public class ChangeLanguageSubscriber(ISettingsServiceModel _settingsServiceModel) : IInitializable, IDisposable
    {
        IDisposable? _disposable;

        public void Initialize() => _disposable =
            _settingsServiceModel.LanguageCode.Subscribe(code => LocalizationManager.Instance.ChangeLanguage(code));
        public void Dispose() => _disposable?.Dispose();
    }
}

namespace Orb.Framework.Localization.PlatformClient
{
    /// <summary>Tells the game server in which language to speak.</summary>
    public class LocalizationLanguageChangedNotifyService(IMessageNotifySender _messageNotifySender) : IInitializable, IDisposable
    {
        public void Initialize() => LocalizationManager.Instance.OnChangeLanguageEvent += LocalizationManagerOnChangeLanguageEvent;
        public void Dispose() => LocalizationManager.Instance.OnChangeLanguageEvent -= LocalizationManagerOnChangeLanguageEvent;

        void LocalizationManagerOnChangeLanguageEvent(ILocalizationManager localizationManager)
        {
            var message = _messageNotifySender.GetMessage<LocalizationLanguageChangedNotify>();
            (message.Language, message.Platform) = (localizationManager.CurrentCulture?.TwoLetterISOLanguageName, "mobile");
            _messageNotifySender.Send(message);
        }
    }
}

namespace Orb.Framework.Localization.PlatformClient.Messages
{
    public class LocalizationLanguageChangedNotify : Message, IMessageNotify
    {
        public string? Language = "", Platform = "";

        public override void Clear() => Language = Platform = "";
    }
}

namespace Orb.Framework.Localization.PlatformClient.Handlers.Notify
{
    public class LocalizationLanguageChangedNotifyHandler()
        : PlatformNotifyHandler<LocalizationLanguageChangedNotify, CQueryParams>(Protocol.C_QUERY_PARAMS)
    {
        protected override void Fill(CQueryParams to, LocalizationLanguageChangedNotify from)
            => (to.platform, to.language, to.format) = (from.Platform, from.Language, 1);
    }
}
