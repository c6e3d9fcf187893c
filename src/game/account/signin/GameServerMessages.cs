using Orb.Framework.Core.Signals;
using Orb.Framework.Login.PlatformClient.Messages.Notify;
using Orb.Framework.Login.PlatformClient.Messages.Sync;
using Orb.Framework.SharedSignals.LoginSignals;

// What the game server and the client say to each other around a sign-in.
namespace Orb.Framework.Login.PlatformClient.Messages.Sync
{
    /// <summary>The server has let the player in.</summary>
    public class LoginOkSync : Message, IMessageSync
    {
        public int UserId, GameId, ThemeId;
        public string? Name, Lang, Icon;
        public bool PlayRoom, Vip, Admin, Employee, SVip, Guest;
        public List<long>? UserNestedBuckets;
        public DateTimeOffset ServerTime;

        public override void Clear()
        {
            UserId = GameId = ThemeId = 0;
            Name = Lang = Icon = null;
            PlayRoom = Vip = Admin = Employee = SVip = Guest = false;
            (UserNestedBuckets, ServerTime) = (null, default);
        }
    }

    /// <summary>The server has refused the player.</summary>
    public class LoginFailedSync : Message, IMessageSync
    {
        public long BanId, Duration, StartDate;
        public string? BanReason, Server;
        public int GameId, Port;
        public LoginFailedReason? Reason;

        public override void Clear()
        {
            BanId = 0;
            Duration = 0;
            StartDate = 0;
            BanReason = null;
            Server = null;
            GameId = 0;
            Port = 0;
            Reason = null;
        }
    }

    public class LoadedSync : Message, IMessageSync
    {
        /// <summary>The server took up an earlier session.</summary>
        public bool RestoreGame;

        public override void Clear() => RestoreGame = false;
    }

    /// <summary>The client is to go on at another server.</summary>
    public class SwitchServerSync : Message, IMessageSync
    {
        public string? Address, SettingsJson;
        public int Port;

        public override void Clear() => (Address, Port, SettingsJson) = (null, 0, null);
    }

    /// <summary>The server asks who is there.</summary>
    public class QueryLoginSync : EmptyMessageSync;

    public class EndParamsSync : EmptyMessageSync;

    public class LogoutSync : EmptyMessageSync;
}

namespace Orb.Framework.Login.PlatformClient.Messages.Notify
{
    public class LogoutNotify : Message, IMessageNotify
    {
        public int GameId = -1;
        public string ClientVersion = "";

        public override void Clear() => (GameId, ClientVersion) = (-1, "");
    }

    /// <summary>Asks for the server's settings and texts.</summary>
    public class QueryParamsNotify : Message, IMessageNotify
    {
        public string Language = "", Platform = "";

        public override void Clear() => Language = Platform = "";
    }

    /// <summary>The client is loaded: the session may begin.</summary>
    public class LoadedNotify : EmptyMessageNotify;
}

namespace Orb.Framework.Login.PlatformClient.Handlers.Sync
{
    public class LoginOkSyncHandler() : PlatformSyncHandler<LoginOkSync, SLoginOK>(Protocol.S_LOGIN_OK)
    {
        protected override void Fill(LoginOkSync to, SLoginOK from)
        {
            to.UserId = from.uid;
            to.GameId = from.gameId;
            to.ThemeId = from.themeID;
            to.Name = from.name;
            to.Lang = from.lang;
            to.Icon = from.icon;
            to.PlayRoom = from.playRoom;
            to.Vip = from.vip;
            to.Admin = from.admin;
            to.Employee = from.employee;
            to.SVip = from.svip;
            to.Guest = from.guest;
            to.UserNestedBuckets = from.userNestedBuckets?.ToList();
            to.ServerTime = DateTimeOffset.FromUnixTimeMilliseconds(from.currentServerTimeMillis);
        }
    }

    public class LoginFailedSyncHandler() : PlatformSyncHandler<LoginFailedSync, SLoginFailed>(Protocol.S_LOGIN_FAILED)
    {
        protected override void Fill(LoginFailedSync to, SLoginFailed from)
        {
            to.Duration = from.duration;
            to.Port = from.port;
            to.BanId = from.banId;
            to.StartDate = from.startDate;
            to.BanReason = from.banReason;
            to.GameId = from.gameId;
            to.Server = from.server;
            to.Reason = new LoginFailedReason(from.reason);
        }
    }

    public class LoadedSyncHandler() : PlatformSyncHandler<LoadedSync, Msg.Bool>(Protocol.S_LOADED)
    {
        protected override void Fill(LoadedSync to, Msg.Bool from) => to.RestoreGame = from.Value;
    }

    public class SwitchServerSyncHandler() : PlatformSyncHandler<SwitchServerSync, SSwitchServer>(Protocol.S_SWITCH_SERVER)
    {
        protected override void Fill(SwitchServerSync to, SSwitchServer from)
            => (to.Address, to.Port, to.SettingsJson) = (from.address, from.port, from.settingsJson);
    }

    public class QueryLoginSyncHandler() : EmptySyncHandler<QueryLoginSync>(Protocol.S_QUERY_LOGIN);

    public class EndParamsSyncHandler() : EmptySyncHandler<EndParamsSync>(Protocol.S_END_PARAMS);

    public class LogoutSyncHandler() : PlatformSyncHandler<LogoutSync, Msg>(Protocol.S_LOGOUT)
    {
        [Inject] readonly ISignalSender _signalSender = null!;

        public override void Handle(Msg msg)
        {
            base.Handle(msg);
            _signalSender.SendEmpty<LoggedOutSignal>();
        }
    }
}

namespace Orb.Framework.Login.PlatformClient.Handlers.Notify
{
    public class QueryParamsPlatformNotifyHandler() : PlatformNotifyHandler<QueryParamsNotify, CQueryParams>(Protocol.C_QUERY_PARAMS)
    {
        protected override void Fill(CQueryParams to, QueryParamsNotify from)
            => (to.platform, to.language, to.format) = (from.Platform, from.Language, 1);
    }

    public class LoadedPlatformNotifyHandler() : EmptyNotifyHandler<LoadedNotify>(Protocol.C_LOADED);

    public class LogoutNotifyHandler() : EmptyNotifyHandler<LogoutNotify>(Protocol.C_LOGOUT);
}
