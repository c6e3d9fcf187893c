using com.orbalt.external;
using com.orbalt.nio.single;
using Orb.Framework.PlatformNetClient;

namespace com.orbalt.client.nio;

/// <summary>
/// The connection to one game server, over one socket after another. It probes the server each second, so that a loss is
/// noticed even if the network stays silent. Messages arrive in the background; everything else belongs to the main thread.
/// </summary>
public sealed class GSConnection
{
    /// <summary>Tells the listener of a loss, with the reason.</summary>
    public const short ERR_DISCONNECTED = 998;

    /// <summary>Milliseconds.</summary>
    const long RenewInterval = 60_000;
    static long renewAgain;

    readonly ConnectionConfig config;
    readonly IMsgFactory factory;
    readonly IMsgProcessor listener;
    readonly Connector connector;
    Connection? connection;
    Task serving = Task.CompletedTask;
    volatile bool reconnecting;
    bool initingReconnect;
    int ping;
    long heard;

    public GSConnection(ConnectionConfig config, IMsgFactory factory, IMsgProcessor listener)
    {
        (this.config, this.factory, this.listener) = (config, factory, listener);
        connector = new Connector(config, Open, () => connection == null);
    }

    public bool IsConnected => connection != null;
    public bool IsConnecting => connector.IsConnecting;

    /// <summary>Milliseconds since the server last answered, or since the socket was opened. None without a connection.</summary>
    public long? Silence => IsConnected ? Environment.TickCount64 - Interlocked.Read(ref heard) : null;

    /// <summary>There is no connection, and it isn't just being renewed on purpose.</summary>
    public bool IsBroken => connection == null && !(initingReconnect && IsConnecting);

    /// <summary>It is reconnecting by itself.</summary>
    public bool IsBusy => connector.IsAlive && IsBroken;

    public void Start(int connectNumber, Action? callbackAfterMaxTries)
    {
        initingReconnect = false;
        connector.Start(connectNumber, callbackAfterMaxTries);
    }

    public void StopConnector()
    {
        connector.ReconnectAtDisconnect = false;
        connector.Stop();
    }

    /// <summary>From now on a loss leads to a new socket by itself, and isn't told to the listener.</summary>
    public void StartReconnecting() => connector.ReconnectAtDisconnect = reconnecting = true;
    public void StopReconnecting() => connector.ReconnectAtDisconnect = reconnecting = false;

    /// <summary>As if the network had failed. Callable from any thread.</summary>
    public void CloseSocket() => connection?.Close("The socket was closed");

    /// <summary>Ends it for good; what still arrives is ignored.</summary>
    public void Disconnect()
    {
        StopConnector();
        Forget();
    }

    /// <summary>Dropped while there is no connection. The message that closes the connection never leaves: it renews the socket.</summary>
    public void Send(Msg msg)
    {
        if (msg.MessageId == Protocol.C_CLOSE_CONNECTION) Renew();
        else connection?.Send(msg);
    }

    void Renew()
    {
        Forget();
        StartReconnecting();
        Start(-1, null);
        initingReconnect = true;
    }

    void Forget() => Interlocked.Exchange(ref connection, null)?.Close("No longer needed");

    void Open(Stream stream)
    {
        var fresh = new Connection(stream, factory);
        var previous = serving;
        NoteTime();
        connection = fresh;
        initingReconnect = false;
        serving = Task.Run(() => Serve(fresh, previous));
    }

    void NoteTime() => Interlocked.Exchange(ref heard, Environment.TickCount64);

    /// <summary>One socket's messages begin after the last of the socket before.</summary>
    async Task Serve(Connection current, Task previous)
    {
        await previous;
        _ = Probe(current);
        string reason = await current.Read(msg => Receive(current, msg), id => Miss(current, id));
        if (Interlocked.CompareExchange(ref connection, null, current) != current) return;
        OrbLog.Log(LogType.Connection, "Disconnected with reason {0}", reason);
        if (!reconnecting) listener.AddMsg(new Msg.Str(ERR_DISCONNECTED, reason));
    }

    /// <summary>
    /// Without the rooms there is nowhere to go, and the server lists them only once: a new connection brings them again. If that doesn't
    /// help either, the player makes do with what he has.
    /// </summary>
    static void Miss(Connection current, short id)
    {
        var now = Environment.TickCount64;
        if (id != Protocol.S_UPDATE_ROOM_LIST || now < renewAgain) return;
        renewAgain = now + RenewInterval;
        current.Close("The list of rooms can't be read");
    }

    async Task Probe(Connection current)
    {
        ping = 0;
        while (true)
        {
            // Counted from the last ping on: after a stall, the answers get their time as well.
            await Task.Delay(1000);
            if (current.Closed) return;
            current.Send(new Msg.LongM(Protocol.C_PONG, DateTime.UtcNow.ToFileTimeUtc()));
            if (Interlocked.Increment(ref ping) > config.ConnectionProblemLevelZeroSec) current.Close("ping timeout");
        }
    }

    void Receive(Connection current, Msg msg)
    {
        if (connection != current) return;
        try
        {
            if (msg.MessageId is Protocol.S_PING or Protocol.S_PONG) Hear(current, (Msg.LongM)msg);
            else if (msg.MessageId != -1) listener.AddMsg(msg);
        }
        catch (Exception e) { OrbLog.LogWarning(LogType.Connection, "{0} {1}", msg.ToLogText(), e.Message); }
    }

    /// <summary>The server is alive.</summary>
    void Hear(Connection current, Msg.LongM msg)
    {
        connector.ReEnableProxy();
        ping = 0;
        NoteTime();
        if (msg.MessageId == Protocol.S_PING)
        {
            current.Send(new Msg.LongM(Protocol.C_PING, msg.Value));
            return;
        }
        long time = (DateTime.UtcNow.ToFileTimeUtc() - msg.Value) / TimeSpan.TicksPerMillisecond;
        // It is below 0 when the computer's clock was set back meanwhile.
        if (time >= 0 && config.SessionEnablePingInChat) OrbLog.LogWarning(LogType.Ping, "ping: {0}", time);
    }
}
