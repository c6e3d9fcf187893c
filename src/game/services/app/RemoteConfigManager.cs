using Orb.Framework.CloudMessaging.Core;
using Orb.Framework.Firebase.Core;
using Orb.Framework.RemoteConfig.Core;
using Orb.RemoteConfig;
using LogType = Orb.Framework.RemoteConfig.Core.LogType;
using R3;

namespace Orb.RemoteConfig
{
    /// <summary>Fetches the operator's settings; a message to all clients can say that they are stale.</summary>
    public class FirebaseRemoteConfigManager(IFirebaseManager _firebaseManager, ICloudMessaging? _cloudMessaging = null)
        : IRemoteConfigManager, IInitializable, IDisposable
    {
        const string Topic = "PUSH_RC", ConfigStateKey = "CONFIG_STATE", ConfigStaleState = "STALE";

        readonly RemoteConfigFile _file = new();
        readonly CompositeDisposable _compositeDisposable = [];

        public ReadOnlyReactiveProperty<bool?> Initialized => _firebaseManager.Initialized;
        public IReadOnlyDictionary<string, IConfigValue> AllValues => _file.Keys.ToDictionary(k => k, _file.GetValue);

        public void Initialize()
        {
            if (_cloudMessaging == null) return;
            _compositeDisposable.Add(_cloudMessaging.Initialized.Subscribe(ready =>
            {
                if (ready == true) OnCloudMessagingInitialized(_cloudMessaging).ReportFailure();
            }));
        }

        public void Dispose()
        {
            _compositeDisposable.Dispose();
            if (_cloudMessaging?.Initialized.CurrentValue != true) return;
            _cloudMessaging.MessageReceived -= OnCloudMessageReceived;
            Guard(_cloudMessaging.UnsubscribeAsync(Topic)).ReportFailure();
        }

        public Task<bool> ActivateAsync() => Task.FromResult(_file.Activate());

        public async Task<LastFetchStatus> FetchAsync()
        {
            var stale = Preferences.GetText(ConfigStateKey) == ConfigStaleState;
            await _file.FetchAsync(stale ? TimeSpan.Zero : RemoteConfigFile.DefaultCacheExpiration);
            if (stale) Preferences.Set(ConfigStateKey, "");
            return _file.LastFetchStatus;
        }

        public async Task<LastFetchStatus> FetchAsync(TimeSpan cacheExpiration)
        {
            await _file.FetchAsync(cacheExpiration);
            return _file.LastFetchStatus;
        }

        public async Task<bool> FetchAndActivateAsync()
        {
            await _file.FetchAsync(RemoteConfigFile.DefaultCacheExpiration);
            return _file.Activate();
        }

        public IEnumerable<string> GetKeysByPrefix(string prefix) => _file.Keys.Where(k => k.StartsWith(prefix, StringComparison.Ordinal));
        public IConfigValue GetValue(string key) => _file.GetValue(key);

        public Task SetDefaultsAsync(IReadOnlyDictionary<string, object> defaults)
        {
            _file.SetDefaults(defaults);
            return Task.CompletedTask;
        }

        /// <summary>For work that nobody waits for.</summary>
        internal static async Task Guard(Task task)
        {
            try { await task; }
            catch (Exception e) { OrbLog.LogException(e); }
        }

        async Task OnCloudMessagingInitialized(ICloudMessaging messaging)
        {
            try { await messaging.SubscribeAsync(Topic); }
            catch (Exception e)
            {
                OrbLog.LogException(e);
                return;
            }
            messaging.MessageReceived += OnCloudMessageReceived;
        }

        void OnCloudMessageReceived(object? sender, MessageReceivedEventArgs args)
        {
            if (args.Message?.Data is not { } data) OrbLog.Log(LogType.RemoteConfig, "Received message data is empty");
            else if (data.TryGetValue(ConfigStateKey, out var state)) Preferences.Set(ConfigStateKey, state);
        }
    }

    public class RemoteConfigInstaller : Installer
    {
        public override void InstallBindings()
            => Container.Bind<FirebaseRemoteConfigManager>();
    }
}

namespace Orb.Bingo.RemoteConfig
{
    /// <summary>Fetches the operator's settings at the start.</summary>
    public class RemoteConfigManagerMobile(IRemoteConfigManager _remoteConfigManager) : IInitializable, IDisposable
    {
        IDisposable? _remoteConfigInitSubscription;

        public void Initialize() => _remoteConfigInitSubscription = _remoteConfigManager.Initialized.Subscribe(ready =>
        {
            if (ready == true) FirebaseRemoteConfigManager.Guard(_remoteConfigManager.FetchAndActivateAsync()).ReportFailure();
        });

        public void Dispose() => _remoteConfigInitSubscription?.Dispose();
    }

    public class RemoteConfigInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Install<Orb.RemoteConfig.RemoteConfigInstaller>();
            Container.Bind<RemoteConfigManagerMobile>().Lazy();
        }
    }
}
