using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.HttpClient.Signals;

namespace Orb.Framework.HttpClient.Signals
{
    /// <summary>Another player has signed in, or the same one with another credential.</summary>
    public class UserDataUpdatedSignal : Signal
    {
        public long UserId { get; set; }
        public string? Password { get; set; }

        public override void Clear()
        {
            (UserId, Password) = (0, null);
            base.Clear();
        }
    }
}

namespace Orb.Framework.HttpClient
{
    /// <summary>With what the player proves to the web services who he is.</summary>
    public class WebAuthInfo(int gameID)
    {
        /// <summary>Stands for no token.</summary>
        public const string AccessTokenPlaceHolder = "EmptyAccessToken";

        [Inject] readonly ISignalSender _signalSender = null!;
        string _accessToken = AccessTokenPlaceHolder;
        string? _password;

        public int GameId { get; set; } = gameID;
        public long UserId { get; set; }

        /// <summary>The credential that the game server gave out for the web.</summary>
        public string? Password
        {
            get => _password;
            set
            {
                _password = value;
                SendDataUpdatedSignal();
            }
        }

        public string AccessToken
        {
            get => _accessToken;
            set => _accessToken = string.IsNullOrEmpty(value) ? AccessTokenPlaceHolder : value;
        }

        /// <summary>Without a password or token the current one stays.</summary>
        public void SetAuthData(long userId, string? password, string? accessToken)
        {
            UserId = userId;
            if (accessToken != null) AccessToken = accessToken;
            if (password != null) _password = password;
            SendDataUpdatedSignal();
        }

        public void SendDataUpdatedSignal()
        {
            var signal = _signalSender.GetSignal<UserDataUpdatedSignal>();
            (signal.UserId, signal.Password) = (UserId, _password);
            _signalSender.Send(signal);
        }
    }
}
