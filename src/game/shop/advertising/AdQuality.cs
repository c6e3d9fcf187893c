using Orb.Bingo.Interstitials;
using Orb.Framework.AdQuality;

namespace Orb.Framework.AdQuality
{
    /// <summary>
    /// Watches which adverts players get to see, for a network that wants to know. The placeholder cards are always fine.
    /// </summary>
    public interface IAdQualityService
    {
        event Action? AdQualitySdkInitSuccessEvent;

        /// <summary>With the kind of error and a message.</summary>
        event Action<string, string>? AdQualitySdkInitFailEvent;
        void Init(string userId);
        void ChangeUserId(string userId);
    }

    public class AdQualityService : IAdQualityService
    {
        public event Action? AdQualitySdkInitSuccessEvent;
        public event Action<string, string>? AdQualitySdkInitFailEvent { add { } remove { } }

        public void Init(string userId) => AdQualitySdkInitSuccessEvent?.Invoke();
        public void ChangeUserId(string userId) { }
    }
}

namespace Orb.Bingo.AdQuality.Mobile
{
    public enum LogType { AdQuality = 0 }

    /// <summary>Tells the service who plays.</summary>
    public class AdQualityManager : IDisposable
    {
        readonly IAdQualityService _service;
        readonly IMessageSubscriber _messages;
        bool _initialized;

        public AdQualityManager(IAdQualityService service, IMessageSubscriber messages)
        {
            (_service, _messages) = (service, messages);
            _service.AdQualitySdkInitSuccessEvent += OnSuccess;
            _service.AdQualitySdkInitFailEvent += OnFail;
            _messages.Subscribe<LoginOkSync>(OnLogin);
        }

        public void Dispose()
        {
            _service.AdQualitySdkInitSuccessEvent -= OnSuccess;
            _service.AdQualitySdkInitFailEvent -= OnFail;
            _messages.UnsubscribeAll(this);
        }

        void OnLogin(LoginOkSync message)
        {
            var id = $"{message.UserId}|{Protocol.GAME_ID_BINGO}";
            if (_initialized) _service.ChangeUserId(id);
            else _service.Init(id);
        }

        void OnSuccess()
        {
            _initialized = true;
            OrbLog.Log(LogType.AdQuality, "Ad quality is watched");
        }

        static void OnFail(string error, string message) => OrbLog.Log(LogType.AdQuality, "{0}: {1}", error, message);
    }
}

namespace Orb.Bingo.AdQuality
{
    public class AdQualityInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<Framework.AdQuality.AdQualityService>();
            Container.Bind<Mobile.AdQualityManager>();
        }
    }
}
