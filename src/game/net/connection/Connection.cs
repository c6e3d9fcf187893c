using System.Net.Sockets;

namespace com.orbalt.nio;

/// <summary>
/// One open socket to the game server. Whoever sends never waits: what the socket doesn't take at once is written in the
/// background.
/// </summary>
public sealed class Connection(Stream stream, IMsgFactory factory)
{
    const string ClosedByServer = "The server closed the connection";

    readonly Lock gate = new();
    NetBinaryWriter waiting = new(), leaving = new();
    bool writing;
    string? reason;

    public bool Closed => Volatile.Read(ref reason) != null;

    public void Close(string reason)
    {
        if (Interlocked.CompareExchange(ref this.reason, reason, null) == null) stream.Dispose();
    }

    /// <summary>Hands on what arrives until the connection ends, and tells why it did.</summary>
    /// <param name="lost">Hears the number of each message that can't be read.</param>
    public async Task<string> Read(Action<Msg> received, Action<short> lost)
    {
        try
        {
            var reader = new FrameReader(factory) { Lost = lost };
            while (await reader.ReadAsync(stream) is { } msg) received(msg);
            Close(ClosedByServer);
        }
        catch (IOException e) when (e.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionReset })
        {
            Close(ClosedByServer);
        }
        catch (Exception e) { Close(e.Message); }
        return reason!;
    }

    public void Send(Msg msg)
    {
        lock (gate)
        {
            int length = waiting.Length;
            try { msg.write(waiting); }
            catch
            {
                waiting.Length = length;
                throw;
            }
            if (writing) return;
            writing = true;
        }
        _ = Write();
    }

    async Task Write()
    {
        try
        {
            while (true)
            {
                lock (gate)
                {
                    if (waiting.Length == 0)
                    {
                        writing = false;
                        return;
                    }
                    (waiting, leaving) = (leaving, waiting);
                }
                await stream.WriteAsync(leaving.Written).ConfigureAwait(false);
                leaving.Length = 0;
            }
        }
        catch (Exception e)
        {
            // The reading ends by itself, when it has taken what the server had still sent.
            OrbLog.LogWarning(Orb.Framework.PlatformNetClient.LogType.Connection, "Sending failed: {0}", e.Message);
        }
    }
}
