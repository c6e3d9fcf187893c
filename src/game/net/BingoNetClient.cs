using System.Collections;
using System.Collections.Concurrent;
using com.orbalt.external;
using Orb.Common.Client;
using Orb.Framework.Core.Network;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Network;
using Orb.Framework.Network.Messaging;
using Orb.Framework.PlatformNetClient;
using Orb.Framework.PlatformNetClient.Signals;
using Orb.Framework.PlatformNetClient.States;
using Orb.Game;

namespace Orb.Framework.PlatformNetClient.Signals
{
    /// <summary>How <see cref="IPlatformNetClient.Connect"/> ended.</summary>
    public class ConnectionSucceededSignal : Signal
    {
        public string? ServerUrl;
        public int Port;
    }

    public class ConnectionFailedSignal : Signal;
}

namespace Orb.Bingo.Network
{
    /// <summary>
    /// The game server. Each server and port gets a connection of its own. What arrives is handed out in the next fixed step, one
    /// message after another: to the message handlers, then to the client shell.
    /// </summary>
    public class BingoNetClient(ISignalSender _signalSender) : INetClient, IPlatformNetClient, IFixedTickable, ITickable, IDisposable
    {
        const double ConnectTime = 10;

        readonly BingoPlayerMsgFactory factory = new();
        readonly NetMessageDispatcher _messageDispatcher = new();
        readonly ConcurrentQueue<Arrival> inbox = new();
        GSConnection? client;
        Routine? connecting;
        bool _wasConnected;

        public event Action<DisconnectReason>? Disconnected;
        public event Action<string?>? DisconnectEvent;

        /// <summary>The client shell, which also gets every message, after its handlers.</summary>
        public IMsgProcessor? Shell { get; set; }

        public string? ServerUrl { get; private set; }
        public int Port { get; private set; }
        public bool IsConnected => client?.IsConnected == true;
        public bool IsConnecting => client?.IsConnecting == true;
        public bool IsBroken => client?.IsBroken != false;
        public bool IsBusy => client?.IsBusy == true;

        /// <summary>Milliseconds since the server last answered a ping.</summary>
        public long? Silence => client?.Silence;

        /// <summary>A list that came encrypted can't take it back, and one that didn't may have been changed.</summary>
        static bool MustEncrypt => GameApp.Current?.Options is { } o
            && (o.Encrypted || o.RoomList is { IsCompletedSuccessfully: true, Result.Scheme: "https" });

        /// <summary>What the operator has set for every connection.</summary>
        public static ConnectionConfig GetConnectionConfig(string? serverUrl, int port) => new()
        {
            Address = serverUrl,
            Port = port,
            EnableSSL = Env.GetBoolean("ENABLE_SSL") || MustEncrypt,
            ProxyAddress = Env.GetString("PROXY_ADDRESS", null),
            ProxyPort = Env.GetInt("PROXY_PORT", 0),
            ProxyAddressNoSSL = Env.GetString("PROXY_ADDRESS_NONSSL", null),
            ProxyPortNoSSL = Env.GetInt("PROXY_PORT_NONSSL", 0),
            SocketConnectionTimeoutMs = Env.GetInt("SOCKET_CONNECTION_TIMEOUT_MS", 5000),
            ConnectionProblemLevelZeroSec = Env.GetInt("CONNECTION_PROBLEM_LEVEL_ZERO_SEC", 60),
            SessionEnablePingInChat = Env.GetBoolean("SESSION_ENABLE_PING_IN_CHAT"),
        };

        /// <summary>Prepares a connection in place of the current one. Its messages flow as soon as it is started.</summary>
        public void CreateConnection(ConnectionConfig config)
        {
            End();
            (ServerUrl, Port) = (config.Address, config.Port);
            SBatchMsg.SetMsgFactory(factory);
            client = new GSConnection(config, factory, new NioMsgProcessor(factory, inbox, Shell));
        }

        /// <summary>
        /// Runs until the first attempt has ended, well or not. The action comes when the tries are used up; a negative number is no limit.
        /// </summary>
        public IEnumerator StartConnection(int connectNumber, Action? callbackAfterMaxTries = null)
        {
            if (client is not { } started) yield break;
            started.Start(connectNumber, callbackAfterMaxTries);
            while (started.IsConnecting) yield return null;
        }

        public void Connect(string serverUrl, int port)
        {
            CreateConnection(GetConnectionConfig(serverUrl, port));
            connecting = Routines.Run(Connect());
        }

        IEnumerator Connect()
        {
            var end = Clock.RealNow + ConnectTime;
            client!.Start(-1, null);
            while (IsConnecting && Clock.RealNow < end) yield return null;
            _wasConnected = IsConnected;
            OrbLog.Log(NetworkLogType.NetClient, LogLevel.Info, "Connect to server = {0}:{1};", ServerUrl, Port);
            if (!_wasConnected)
            {
                client.Disconnect();
                _signalSender.SendEmpty<ConnectionFailedSignal>();
                yield break;
            }
            var signal = _signalSender.GetSignal<ConnectionSucceededSignal>();
            (signal.ServerUrl, signal.Port) = (ServerUrl, Port);
            _signalSender.Send(signal);
        }

        public void Disconnect(DisconnectReason reason)
        {
            OrbLog.Log(NetworkLogType.NetClient, LogLevel.Info, "Disconnect.");
            End();
            Disconnected?.Invoke(reason);
        }

        void End()
        {
            _wasConnected = false;
            connecting?.Stop();
            client?.Disconnect();
        }

        public void StartReconnecting() => client?.StartReconnecting();
        public void StopReconnecting() => client?.StopReconnecting();
        public void StopConnector() => client?.StopConnector();
        public void CloseSocket() => client?.CloseSocket();

        public void Send(Msg msg) => client?.Send(msg);
        public TMsg GetMessageFromPool<TMsg>(short id) where TMsg : Msg => factory.Create<TMsg>(id);
        public void Subscribe<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg => _messageDispatcher.Add(id, handler);
        public void Unsubscribe<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg => _messageDispatcher.Remove(id, handler);

        /// <summary>While the game's time stands still there are no fixed steps, but the server goes on.</summary>
        public void Tick()
        {
            if (Clock.Scale == 0) FixedTick();
        }

        public void FixedTick()
        {
            if (_wasConnected && !IsConnected)
            {
                _wasConnected = false;
                Disconnected?.Invoke(DisconnectReason.Regular);
                return;
            }
            while (inbox.TryDequeue(out var arrival))
                if (arrival.Shell is { } shell)
                {
                    if (arrival.First) shell.AddMsgFirst(arrival.Msg);
                    else shell.AddMsg(arrival.Msg);
                    shell.Run();
                }
                else OnMessageReceived(arrival.Msg);
        }

        void OnMessageReceived(Msg msg)
        {
            switch (msg)
            {
                case Msg.Bool { MessageId: Protocol.S_PLZ_DIE } kick:
                    Disconnect(kick.Value ? DisconnectReason.Kicked : DisconnectReason.LoggedInOnAnotherDevice); break;
                case Msg.Str { MessageId: GSConnection.ERR_DISCONNECTED } lost: DisconnectEvent?.Invoke(lost.Value); break;
                default: _messageDispatcher.Dispatch(msg); break;
            }
        }

        public void Dispose()
        {
            OrbLog.Log(NetworkLogType.NetClient, LogLevel.Info, "[Client]Dispose Net Client.");
            Disconnect(DisconnectReason.Regular);
        }
    }
}
