using Orb.Bingo.Shop;
using Orb.Common.Client;
using Orb.Framework.Advertising;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.ApplicationInfo.AdvertisingId;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Advertisement.Mobile
{
    /// <summary>Offers videos for coins, and congratulates whoever has watched one.</summary>
    public class AdvertisementManagerMobile : IAdvertisementManager, IDisposable
    {
        static readonly string[] places = [nameof(PlacementName.SHOP), nameof(PlacementName.ROOM_LIST)];

        readonly IAdvertisingManager _advertising;
        readonly AdvertisementConfig _config;
        readonly IWindowManager _windowManager;
        readonly ISignalSender _signalSender;
        readonly ISignalSubscriber _signalSubscriber;

        public AdvertisementManagerMobile(IAdvertisingManager advertising, AdvertisementConfig config, IWindowManager windowManager,
            ISignalSender signalSender, ISignalSubscriber signalSubscriber)
        {
            _advertising = advertising;
            _config = config;
            _windowManager = windowManager;
            _signalSender = signalSender;
            _signalSubscriber = signalSubscriber;
            _advertising.RegisterPlacementIdList(places);
            _signalSubscriber.Subscribe<RewardedVideoAdRewardedSignal>(OnRewarded);
            _signalSubscriber.Subscribe<RewardedVideoShowFailSignal>(OnFailed);
        }

        public void Dispose()
        {
            _signalSubscriber.Unsubscribe<RewardedVideoAdRewardedSignal>(OnRewarded);
            _signalSubscriber.Unsubscribe<RewardedVideoShowFailSignal>(OnFailed);
        }

        public bool Enabled => _config.EnableVideoAds;
        public string? AdvertisementId { get; private set; }
        public void Init() { }
        public void UpdateVideo(IReadOnlyDictionary<string, object?> data) { }

        public async void InitAdvertisement()
        {
            const string request = "RequestAdvertisingIdentifierAsync";
            var info = await AdvertisingIdProvider.Request();
            if (!info.SupportedByPlatform)
            {
                OrbLog.Log(LogType.Advertisement, LogLevel.Info, "[{0}] Unsupported platform!", request);
                AdvertisementId = "Can't get id! Unsupported platform!";
                return;
            }
            OrbLog.Log(LogType.Advertisement, LogLevel.Info, "[init][{0}] id: {1}, enabled: {2}, error: {3}", request, info.AdvertisingId,
                info.TrackingEnabled, info.ErrorMessage);
            AdvertisementId = info.Retrieved
                ? info.AdvertisingId
                : $"Can't get id! (Id : {info.AdvertisingId} TrackingEnabled : {info.TrackingEnabled} Error : {info.ErrorMessage})";
        }

        public void ShowRewardedVideo(PlacementName placement)
        {
            OrbLog.Log(LogType.Advertisement, LogLevel.Info, "Show rewarded video");
            _signalSender.SendEmpty<RewardedVideoClickedSignal>();
            _advertising.ShowAd(AdvertisingType.RewardedVideo, placement.ToString());
        }

        void OnRewarded(RewardedVideoAdRewardedSignal signal)
        {
            var coins = signal.Rewards.Sum(r => r.RewardValue);
            OrbLog.Log(LogType.Advertisement, "RewardedVideoAdRewardedEvent VideoItem {0}", coins);
            if (coins > 0)
                _windowManager.DeferredOpen<WindowFreeCoinsController>(parameters: new WindowFreeCoinsParameters { Value = coins });
        }

        static void OnFailed(RewardedVideoShowFailSignal signal) => Notice.Open(null, Text("LB_NO_VIDEO"), 260, Notice.Ok());
    }
}

namespace Orb.Bingo.Advertisement
{
    public enum LogType { Advertisement = 0 }

    public class AdvertisementConfig : Config
    {
        [Config(Name = "ENABLE_VIDEO_ADS")]
        public bool EnableVideoAds { get; set; } = true;
    }

    /// <summary>A player wants to see a video.</summary>
    public class RewardedVideoClickedSignal : Signal;

    public class AdvertisementInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<Mobile.AdvertisementManagerMobile>();
    }
}
