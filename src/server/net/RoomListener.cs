using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;

namespace Orb.Server;

/// <summary>Accepts the clients of one room's port.</summary>
sealed class RoomListener(IPAddress address, int port, Task<SslStreamCertificateContext>? identity)
{
    static readonly TimeSpan HandshakeTime = TimeSpan.FromSeconds(15);
    TcpListener? listener;

    public int Port => port;

    /// <summary>Takes the port. Clients may connect from now on, and wait.</summary>
    public RoomListener Open()
    {
        if (listener != null) return this;
        var fresh = new TcpListener(address, port);
        fresh.Start(512);
        listener = fresh;
        return this;
    }

    /// <summary>Serves the clients until the port is closed.</summary>
    public async void Serve(Action<Stream, IPAddress, int> accepted)
    {
        var open = listener!;
        while (true)
        {
            try { _ = Welcome(await open.AcceptSocketAsync(), accepted); }
            catch (Exception e) when (e is ObjectDisposedException or SocketException or InvalidOperationException)
            {
                if (!ReferenceEquals(open, listener)) return;
                OrbLog.LogWarning(ServerLog.Network, "Port {0}: {1}", port, e.Message);
                await Task.Delay(100); // too many open files, perhaps: others may close theirs
            }
        }
    }

    public void Close()
    {
        var open = listener;
        listener = null;
        open?.Dispose();
    }

    async Task Welcome(Socket socket, Action<Stream, IPAddress, int> accepted)
    {
        try
        {
            socket.NoDelay = true;
            var peer = ((IPEndPoint)socket.RemoteEndPoint!).Address;
            Stream stream = new NetworkStream(socket, ownsSocket: true);
            if (identity != null) stream = await Encrypt(stream, await identity);
            accepted(stream, peer, port);
        }
        catch (Exception e) when (e is IOException or SocketException or AuthenticationException or OperationCanceledException)
        {
            OrbLog.Log(ServerLog.Network, "Port {0}: {1}", port, e.Message);
            socket.Dispose();
        }
    }

    static async Task<Stream> Encrypt(Stream stream, SslStreamCertificateContext identity)
    {
        var tls = new SslStream(stream);
        using var patience = new CancellationTokenSource(HandshakeTime);
        await tls.AuthenticateAsServerAsync(new SslServerAuthenticationOptions { ServerCertificateContext = identity }, patience.Token);
        return tls;
    }
}
