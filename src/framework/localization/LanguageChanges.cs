using Orb.Framework.Localization.Core;
using Orb.Framework.Localization.PlatformClient.Messages;

// For a game that lets the player choose the language while it runs: bind this service and ChangeLanguageSubscriber. The game
// server then sends its texts again.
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
