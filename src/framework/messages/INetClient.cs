using Orb.Framework.Core.Network;
using Orb.Framework.Core.Signals;

namespace Orb.Framework.Core.Network
{
    /// <summary>Why a connection ended.</summary>
    public enum DisconnectReason { Regular = 0, Kicked = 1, LoggedInOnAnotherDevice = 2 }
}

namespace Orb.Framework.Network
{
    public enum NetworkLogType { Message = 0, NetClient = 1, Messaging = 2 }

    /// <summary>The game server as the message handlers see it.</summary>
    public interface INetClient
    {
        /// <summary>Dropped while there is no connection.</summary>
        void Send(Msg msg);

        /// <summary>A new message of the class, to be filled and sent.</summary>
        TMsg GetMessageFromPool<TMsg>(short id) where TMsg : Msg;

        /// <summary>All handlers of one id name the same message class.</summary>
        void Subscribe<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg;
        void Unsubscribe<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg;
    }
}

namespace Orb.Framework.PlatformNetClient
{
    /// <summary>The connection to the game server as sign-in and status displays see it.</summary>
    public interface IPlatformNetClient
    {
        string? ServerUrl { get; }
        int Port { get; }
        bool IsConnected { get; }

        /// <summary>The connection has ended, by itself or on demand.</summary>
        event Action<DisconnectReason>? Disconnected;

        /// <summary>The text that came with a lost connection.</summary>
        event Action<string?>? DisconnectEvent;

        /// <summary>Connects within ten seconds or gives up; a signal tells which.</summary>
        void Connect(string serverUrl, int port);
        void Disconnect(DisconnectReason reason);
    }
}
