using System.Globalization;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Tutorial.Old;
using Orb.Common.Client.content;
using Orb.Framework.Advertising;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Framework.Core.Timers.IntervalTimer;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Interstitials
{
    public enum LogType { Interstitials = 0 }

    /// <summary>The game server has let the player in.</summary>
    public class LoginOkSync : Message, IMessageSync
    {
        public int UserId;
    }

    public class LoginOkSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
    {
        protected override void Fill(LoginOkSync to, SLoginOK from) => to.UserId = from.uid;
    }

    public class InterstitialsInstaller : Installer
    {
        public override void InstallBindings()
        {
            Container.Bind<IntervalTimerPool<string>>();
            Container.Bind<PlaceholderAdsProxy>();
            Container.Bind<PlaceholderAds>();
            Container.Bind<AdvertisingManager>();
            Container.Bind<RewardedVideoProxy>();
            Container.Bind<RemoteConfigRestrictionHandler>();
            Container.Bind<Mobile.InterstitialsManagerMobile>();
            Container.Bind<InterstitialRoomFilter>().Lazy();
            Container.BindWindow<WindowPlaceholderAdController>("advertising/PlaceholderAd");
            Container.BindWindow<WindowInterstitialsController>("InterstitialAD");
        }
    }
}

namespace Orb.Bingo.Interstitials.Mobile
{
    /// <summary>Knows which moments may bring an advert; the operator's rules then choose among them.</summary>
    public class InterstitialsManagerMobile : IInterstitialsManager, IDisposable
    {
        const string JoinRoom = "join_room", EndOfRound = "end_of_round";

        static readonly string _restrictionHandler = typeof(RemoteConfigRestrictionHandler).FullName!;

        readonly ISignalSender _signalSender;
        readonly ISignalSubscriber _signalSubscriber;
        readonly IMessageSubscriber _messageSubscriber;
        readonly InterstitialsConfig _config;
        readonly InterstitialsUserConfig _userConfig;
        readonly GameUserConfig _gameUserConfig;
        readonly IAdvertisingManager _advertisingManager;
        readonly ICurrentUserMembershipManager _membershipManager;
        readonly IWindowManager _windowManager;
        readonly IBingoRoomManager _roomManager;
        readonly Lazy<ITutorialManager> _tutorials;
        readonly Lazy<ContentPane> _contentPane;

        public InterstitialsManagerMobile(ISignalSender signalSender, ISignalSubscriber signalSubscriber,
            IMessageSubscriber messageSubscriber, InterstitialsConfig config, InterstitialsUserConfig userConfig,
            GameUserConfig gameUserConfig, IAdvertisingManager advertisingManager, ICurrentUserMembershipManager membershipManager,
            IWindowManager windowManager, IBingoRoomManager roomManager,
            Lazy<ITutorialManager> tutorials, Lazy<ContentPane> contentPane)
        {
            _signalSender = signalSender;
            _signalSubscriber = signalSubscriber;
            _messageSubscriber = messageSubscriber;
            _config = config;
            _userConfig = userConfig;
            _gameUserConfig = gameUserConfig;
            _advertisingManager = advertisingManager;
            _membershipManager = membershipManager;
            _windowManager = windowManager;
            _roomManager = roomManager;
            _tutorials = tutorials;
            _contentPane = contentPane;
            _messageSubscriber.Subscribe<LoginOkSync>(OnLogin);
            _signalSubscriber.Subscribe<EndOfRoundSignal>(OnEndOfRound);
            _signalSubscriber.Subscribe<InterstitialAdShowSucceededSignal>(OnShown);
        }

        public void Dispose()
        {
            _messageSubscriber.UnsubscribeAll(this);
            _signalSubscriber.UnsubscribeAll(this);
        }

        static long Now => Epoch.Device.GetUtcNow().ToUnixTimeMilliseconds();

        void OnLogin(LoginOkSync message) => _advertisingManager.Init($"{message.UserId}|{Protocol.GAME_ID_BINGO}");

        void OnShown(InterstitialAdShowSucceededSignal signal) => _userConfig.LastInterstitialShowTime.Value = Now;

        public bool CanShowInterstitial(IBingoRoom? room, bool roomJoin)
        {
            if (!_gameUserConfig.FirstRoundFinishedAlready.Value) return false;
            var port = (room ?? _roomManager.GetCurrentRoom()).Port;
            var ports = roomJoin ? _config.InterstitialsEnabledPortsOnJoin : _config.InterstitialsEnabledPortsOnRoundEnd;
            if (!ports.Contains(port) || _config.InterstitialsDisabledPorts.Contains(port)) return false;
            if (!HasCooldownEnded())
            {
                OrbLog.Log(LogType.Interstitials, "Interstitials is skipped due to cooldown for Room {0}", port);
                return false;
            }
            return IsForPlayer() && _advertisingManager.IsAdAvailable(AdvertisingType.Interstitial, "")
                && _tutorials.Value.CurrentTutorial == null;
        }

        bool HasCooldownEnded()
        {
            var last = _userConfig.LastInterstitialShowTime.Value;
            return last == 0 || (last - Now) / 1000 + _config.InterstitialCooldown < 0;
        }

        bool IsForPlayer()
        {
            var membership = _membershipManager.CurrentUserMembership;
            return _config.InterstitialsEnabledUserTypes.Any(type => type.ToLowerInvariant() switch
            {
                "svip" => membership.HasFlag(Flags.SVip),
                "vip" => membership.HasFlag(Flags.Vip),
                "guest" => membership.HasFlag(Flags.Guest),
                "employee" => membership.HasFlag(Flags.Employee),
                "admin" => membership.HasFlag(Flags.Admin),
                "normal" => (membership & (Flags.SVip | Flags.Vip | Flags.Admin)) == 0,
                _ => false,
            });
        }

        public bool TryToShowInterstitial(IBingoRoom room)
        {
            if (!CanShowInterstitial(room, roomJoin: true)) return false;
            OrbLog.Log(LogType.Interstitials, LogLevel.Info, "Showing Interstitial on JoinRoom");
            var signal = Ask(room, JoinRoom);
            // The rules may decline: then nothing comes, though the moment counts.
            var comes = !_advertisingManager.IsInterstitialRestricted(_restrictionHandler, signal.Parameters);
            _signalSender.Send(signal);
            return comes;
        }

        void OnEndOfRound(EndOfRoundSignal end)
        {
            if (!_contentPane.Value.IsScreenGameVisible || !CanShowInterstitial(null, roomJoin: false)) return;
            OrbLog.Log(LogType.Interstitials, LogLevel.Info, "Try to show {0} Interstitial", nameof(OnEndOfRound));
            var signal = Ask(_roomManager.GetCurrentRoom(), EndOfRound);
            // Nobody is told of an advert that doesn't come.
            if (_config.IntroWindowEnabled && !_advertisingManager.IsInterstitialRestricted(_restrictionHandler, signal.Parameters))
                _windowManager.Open<WindowInterstitialsController>(new WindowInterstitialsParameters { SignalOnClose = signal });
            else _signalSender.Send(signal);
        }

        ShowRestrictedInterstitialSignal Ask(IBingoRoom room, string moment)
        {
            var signal = _signalSender.GetSignal<ShowRestrictedInterstitialSignal>();
            signal.RestrictionHandlerName = _restrictionHandler;
            // Plain digits: the rules read a number.
            signal.Parameters[RemoteConfigRestrictionHandler.StakeKey] =
                (_roomManager.GetCardPrice(room) / Protocol.COIN).ToString(CultureInfo.InvariantCulture);
            signal.Parameters[RemoteConfigRestrictionHandler.EventTypeKey] = moment;
            return signal;
        }
    }
}
