using System.Runtime.InteropServices;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.ApplicationInfo;
using Orb.Framework.Core.ApplicationInfo.AdvertisingId;
using Orb.Framework.Login.Login2;
using Orb.Framework.Login.PlatformClient.Messages.Notify;

namespace Orb.Framework.Login2
{
    public class InGameComConfig : Config
    {
        [Config(Name = "INGAMECOM_PARAM")]
        public string InGameComParam { get; set; } = "";
    }

    /// <summary>For a game whose messages have a version of their own.</summary>
    public interface IGameProtocolVersionProvider
    {
        long Version { get; }
    }
}

namespace Orb.Framework.Login.PlatformClient.Messages.Notify
{
    /// <summary>Signs in on the game server.</summary>
    public class LoginNotify : Message, IMessageNotify
    {
        public string User = "", Password = "", ClientVersion = "", InGameComPublishInfo = "", LoginInitiator = "";
        public int GameId = -1;
        public bool RoomSwitch;

        public override void Clear()
        {
            User = Password = ClientVersion = InGameComPublishInfo = LoginInitiator = "";
            (GameId, RoomSwitch) = (-1, false);
        }
    }
}

namespace Orb.Framework.Login.PlatformClient.Handlers.Notify
{
    public class LoginPlatformNotifyHandler() : PlatformNotifyHandler<LoginNotify, CLogin>(Protocol.C_LOGIN)
    {
        [Inject(Optional = true)] readonly Framework.Login2.InGameComConfig? _inGameComConfig = null;
        [Inject(Optional = true)] readonly Framework.Login2.IGameProtocolVersionProvider? _gameProtocolVersionProvider = null;
        [Inject] readonly ISessionInfo _sessionInfo = null!;
        [Inject] readonly LoginModel _loginModel = null!;

        public override async void Handle(LoginNotify message)
        {
            try
            {
                var m = GetMessage();
                Fill(m, message);
                // The message is used again as soon as this call ends.
                if (_loginModel.FastReconnecting) (m.loginInitiator, m.roomSwitch) = (message.LoginInitiator, message.RoomSwitch);
                m.advertisementId = Describe(await AdvertisingIdProvider.Request());
                Send(m);
            }
            catch (Exception e) { OrbLog.LogException(e); }
        }

        protected override void Fill(CLogin to, LoginNotify from)
        {
            to.force = true;
            to.user = from.User;
            to.password = from.Password;
            to.clientVersion = from.ClientVersion;
            if (_gameProtocolVersionProvider != null) to.protocolVersionGame = _gameProtocolVersionProvider.Version;
            (to.ingamecomParam, to.ingamecomPublishInfo, to.gameId) = (InGameComParam, from.InGameComPublishInfo, from.GameId);
            to.awsmaSessionId = _sessionInfo.SessionId;
            to.javaVersion = typeof(World).Assembly.GetName().Version?.ToString(3);
            (to.osName, to.osVersion, to.browser) = (RuntimeInformation.OSDescription, "unknown", "unknown");
            (to.screenSize, to.clientDeviceType) = ($"{Device.Current.Width}x{Device.Current.Height}", (int)OrbAppInfo.DeviceSystem);
        }

        string InGameComParam => $"{_inGameComConfig?.InGameComParam}&clientTechnology=native&deviceType={Lower(OrbAppInfo.DeviceType)}"
            + $"&device={Lower(OrbAppInfo.DeviceSystem)}&clientSubTech={Lower(OrbAppInfo.ClientTechnology)}";

        static string Lower(Enum value) => value.ToString().ToLowerInvariant();

        static string Describe(AdvertisingIdInfo info) => !info.SupportedByPlatform ? "Can't get id! Unsupported platform!"
            : info.Retrieved ? info.AdvertisingId!
            : $"Can't get id! (Id : {info.AdvertisingId} TrackingEnabled : {info.TrackingEnabled} Error : {info.ErrorMessage})";
    }
}
