using Orb.Framework.CloudMessaging.Core;
using Orb.Framework.Core.Signals;
using Orb.Framework.Firebase.Core;
using Orb.Framework.FirebaseSignals;
using R3;

namespace Orb.Framework.CloudMessaging.Firebase
{
    public enum LogType { CloudMessaging = 0 }

    /// <summary>What carries messages from the operator to this device.</summary>
    public interface IMessagingService
    {
        /// <summary>The device's address has changed.</summary>
        event Action<string>? TokenReceived;
        event Action<IReadOnlyDictionary<string, string>>? MessageReceived;

        /// <summary>The device's address; empty when it has none.</summary>
        Task<string> GetToken();
        Task Subscribe(string topic);
        Task Unsubscribe(string topic);
    }

    /// <summary>A desktop can't be called from outside: it has no address, and no message comes.</summary>
    public class DesktopMessagingService : IMessagingService
    {
        public event Action<string>? TokenReceived { add { } remove { } }
        public event Action<IReadOnlyDictionary<string, string>>? MessageReceived { add { } remove { } }

        public Task<string> GetToken() => Task.FromResult("");
        public Task Subscribe(string topic) => Task.CompletedTask;
        public Task Unsubscribe(string topic) => Task.CompletedTask;
    }

    /// <summary>
    /// Keeps the address under which the operator's messages find this device. Whoever knows it can write to the player,
    /// so that it never gets into the log.
    /// </summary>
    public class FirebaseCloudMessaging(
        IFirebaseManager _firebaseManager,
        IMessagingService _service,
        ISignalSender _signalSender) : ICloudMessaging, IInitializable, IDisposable
    {
        public const string FirebaseTokenKey = "firebase_push_token";

        readonly ReactiveProperty<bool?> _initialized = new();
        IDisposable? _firebaseInitSubscription;
        bool _listens;

        public ReadOnlyReactiveProperty<bool?> Initialized => _initialized;
        public event EventHandler<MessageReceivedEventArgs>? MessageReceived;

        public void Initialize() => _firebaseInitSubscription = _firebaseManager.Initialized.Subscribe(ready =>
        {
            if (ready == true) Start();
            else _initialized.Value = ready;
        });

        public void Dispose()
        {
            _firebaseInitSubscription?.Dispose();
            if (!_listens) return;
            _service.TokenReceived -= Save;
            _service.MessageReceived -= Tell;
        }

        async void Start()
        {
            if (_listens) return;
            _listens = true;
            _service.TokenReceived += Save;
            _service.MessageReceived += Tell;
            try
            {
                if (Preferences.GetText(FirebaseTokenKey) == "" && await _service.GetToken() is { Length: > 0 } token)
                    Save(token);
                _initialized.Value = true;
            }
            catch (Exception e) { OrbLog.LogException(e); }
        }

        void Save(string token)
        {
            Preferences.Set(FirebaseTokenKey, token);
            OrbLog.Log(LogType.CloudMessaging, "Received a Firebase push token");
            var signal = _signalSender.GetSignal<FirebasePushTokenReceivedSignal>();
            signal.PushToken = token;
            _signalSender.Send(signal);
        }

        void Tell(IReadOnlyDictionary<string, string> data)
            => MessageReceived?.Invoke(this, new(new() { Data = data }));

        public Task SubscribeAsync(string topic) => _service.Subscribe(topic);
        public Task UnsubscribeAsync(string topic) => _service.Unsubscribe(topic);
    }
}

namespace Orb.Framework.CloudMessaging
{
    public class CloudMessagingInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<Firebase.DesktopMessagingService>();
            Container.Bind<Firebase.FirebaseCloudMessaging>();
        }
    }
}
