using Orb.Framework.Core.Network;
using Orb.Framework.Login.Domain;

namespace Orb.Framework.Login
{
    /// <summary>The kinds of log lines about signing in.</summary>
    public enum LoginLogType
    {
        General = 0, StateMachine = 1, State = 2, LoginGuest = 3, LoginFB = 4, LoginOrb = 5, LoginApple = 6, Logout = 7, Manager = 8,
        Proxy = 9, StateTransition = 10
    }
}

namespace Orb.Framework.Login.Domain
{
    public enum EnvironmentType { Frontend = 0, Corporate = 1 }

    /// <summary>Who signed in last, with the credential that opens the account: it is stored encrypted alone.</summary>
    public class WebInfo
    {
        public long UserId;
        public string? Username, Password;
        public EnvironmentType Environment;
        public string? AccessToken;

        public WebInfo() { }

        public WebInfo(long userId, string? username, string? password, string? accessToken)
        {
            UserId = userId;
            Username = username;
            Password = password;
            AccessToken = accessToken;
        }
    }
}

namespace Orb.Framework.Login.Login2
{
    /// <summary>What the manager, the states and the providers know together.</summary>
    public class LoginModel(IConnectionConfig connectionConfig)
    {
        public IConnectionConfig ConnectionConfig { get; } = connectionConfig;
        public GameConfig? GameConfig;
        public WebInfo? WebInfo;

        /// <summary>Ports; 0 means none.</summary>
        public int SuggestedRoom, ActivePort;
        public bool FastReconnecting;
        public DisconnectReason DisconnectReason;
        public LoginFailedReason? LoginFailedReason;

        /// <summary>The server has named another one: going there needs nobody's word.</summary>
        public bool ForceConnect;

        /// <summary>The connection ends because the application wants it to: nobody restores that.</summary>
        public bool StaysOut;

        /// <summary>The room of this port is somewhere else now, and the next one to go to.</summary>
        public void SwitchServer(int port, string? address)
        {
            SuggestedRoom = port;
            if (GameConfig == null) return;
            var room = GameConfig.Rooms.Find(r => r.Port == port);
            if (room == null) GameConfig.Rooms.Add(room = new() { Port = port });
            room.Machine = address;
        }
    }
}
