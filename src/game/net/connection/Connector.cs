using System.Collections;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Text;
using Orb.Framework.PlatformNetClient;

namespace com.orbalt.nio.single;

/// <summary>
/// Opens the sockets of a connection, and new ones after a loss if it is told to. Only the attempts themselves run in the background.
/// </summary>
public sealed class Connector(ConnectionConfig config, Action<Stream> opened, Func<bool> isBroken)
{
    const double PauseAfterLoss = 10;

    Routine? routine;
    volatile bool disableProxy;

    public bool ReconnectAtDisconnect { get; set; }

    /// <summary>An attempt is under way, over whichever route.</summary>
    public bool IsConnecting { get; private set; }

    public bool IsAlive => routine?.Running == true;

    /// <summary>While it reconnects, each failure and each loss counts as a try; a negative number is no limit.</summary>
    public void Start(int connectNumber, Action? callbackAfterMaxTries)
    {
        Stop();
        routine = Routines.Run(Run(connectNumber, callbackAfterMaxTries));
    }

    public void Stop() => routine?.Stop();

    /// <summary>The proxy may be tried again.</summary>
    public void ReEnableProxy() => disableProxy = false;

    IEnumerator Run(int connectNumber, Action? callbackAfterMaxTries)
    {
        var stopped = new CancellationTokenSource();
        Task<Stream?>? attempt = null;
        try
        {
            while (true)
            {
                IsConnecting = true;
                attempt = Task.Run(() => Connect(stopped.Token));
                yield return attempt;
                if (attempt.Result is { } stream) opened(stream);
                attempt = null;
                IsConnecting = false;

                while (ReconnectAtDisconnect && !isBroken()) yield return Wait.RealSeconds(1);
                if (ReconnectAtDisconnect) yield return Wait.RealSeconds(PauseAfterLoss);
                if (connectNumber > 0) connectNumber--;
                if (connectNumber == 0 || !ReconnectAtDisconnect) break;
            }
        }
        finally
        {
            IsConnecting = false;
            _ = stopped.CancelAsync();
            attempt?.ContinueWith(static late => late.Result?.Dispose(), TaskScheduler.Default);
        }
        if (connectNumber == 0 && isBroken()) callbackAfterMaxTries?.Invoke();
    }

    async Task<Stream?> Connect(CancellationToken stopped)
    {
        var (proxy, proxyPort) =
            config.EnableSSL ? (config.ProxyAddress, config.ProxyPort) : (config.ProxyAddressNoSSL, config.ProxyPortNoSSL);
        if (proxy != null && !disableProxy)
        {
            if (await Try(proxy, proxyPort, true, stopped) is { } stream) return stream;
            disableProxy = !stopped.IsCancellationRequested;
        }
        return config.Address == null ? null : await Try(config.Address, config.Port, false, stopped);
    }

    async Task<Stream?> Try(string host, int port, bool isProxy, CancellationToken stopped)
    {
        if (stopped.IsCancellationRequested) return null;
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(stopped);
        patience.CancelAfter(config.SocketConnectionTimeoutMs);
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            var addresses = await GetIPAddresses(host, patience.Token);
            OrbLog.Log(LogType.Connection, "Trying to connect with {0} to {1}", addresses[0].AddressFamily, addresses[0]);
            await socket.ConnectAsync(addresses, port, patience.Token);
            Stream stream = new NetworkStream(socket, ownsSocket: true);
            if (config.EnableSSL) stream = await Encrypt(stream, host, patience.Token);
            if (isProxy) await stream.WriteAsync(await Preamble(patience.Token), patience.Token);
            OrbLog.Log(LogType.Connection, "Connected to: {0}:{1}", host, port);
            return stream;
        }
        catch (Exception e)
        {
            socket.Dispose();
            string reason = e is OperationCanceledException ? "no answer in time" : e.Message;
            if (!stopped.IsCancellationRequested)
                OrbLog.Log(LogType.Connection,
                    isProxy ? "Server connection failed with error: {0}" : "Connection failed with reason: Orb connection failure: {0}",
                    reason);
            return null;
        }
    }

    /// <summary>The old kind first: many networks name addresses of the new kind that lead nowhere.</summary>
    static async Task<IPAddress[]> GetIPAddresses(string host, CancellationToken cancel) =>
        [.. (await Dns.GetHostAddressesAsync(host, cancel).WaitAsync(cancel)).OrderBy(a => a.AddressFamily != AddressFamily.InterNetwork)];

    static async Task<Stream> Encrypt(Stream stream, string host, CancellationToken cancel)
    {
        var tls = new SslStream(stream, leaveInnerStreamOpen: false, ServerTrust.Check);
        var options = new SslClientAuthenticationOptions
        {
            TargetHost = host, CertificateChainPolicy = ServerTrust.IsLocal(host) ? ServerTrust.LocalPolicy : null,
        };
        await tls.AuthenticateAsClientAsync(options, cancel);
        return tls;
    }

    /// <summary>Tells a proxy which game server is meant.</summary>
    async Task<byte[]> Preamble(CancellationToken cancel)
    {
        var addresses = await Dns.GetHostAddressesAsync(config.Address!, cancel);
        string server = addresses.FirstOrDefault()?.ToString() ?? config.Address!;
        return Encoding.Latin1.GetBytes($"orbgs={server}:{config.Port}{new string(' ', 14)}\0");
    }
}
