using System.Text;

namespace Orb.Common.Chat;

/// <summary>
/// An open connection to the chat server. Lines are read and written in the background; each frame handles and sends a few of them, however
/// many there are.
/// </summary>
public sealed class IRCConnection
{
    const int LinesAtOnce = 5, LongestLine = 64 * 1024;

    /// <summary>Lines that may wait here. The server keeps the rest.</summary>
    const int MostWaiting = 500;

    readonly Lock mutex = new();
    readonly Queue<IRCMessage> incomingQueue = new(), outgoingQueue = new();
    readonly Stream channel;
    readonly IRCClient player;
    readonly SemaphoreSlim room = new(0);
    readonly StringBuilder outputBuffer = new();
    Task writing = Task.CompletedTask;
    bool closed, full;

    public IRCConnection(Stream channel, IRCClient player)
    {
        (this.channel, this.player) = (channel, player);
        _ = Task.Run(ReadIncomingMessages);
    }

    public bool Closed
    {
        get
        {
            lock (mutex) return closed;
        }
    }

    /// <summary>What came before the connection was lost still counts.</summary>
    public bool IsConnected
    {
        get
        {
            lock (mutex) return !closed || incomingQueue.Count > 0;
        }
    }


    public void Send(IRCMessage? line)
    {
        if (line == null) return;
        lock (mutex)
            if (!closed)
                outgoingQueue.Enqueue(line);
    }

    /// <summary>A line that is handled as if it had arrived.</summary>
    public void Add(IRCMessage? line)
    {
        if (line == null) return;
        lock (mutex) incomingQueue.Enqueue(line);
    }

    public void Close()
    {
        lock (mutex)
        {
            if (closed) return;
            closed = true;
            outgoingQueue.Clear();
        }
        room.Release();
        channel.Dispose();
    }

    async Task ReadIncomingMessages()
    {
        try
        {
            var incomingTelnetMessage = new MemoryStream();
            var buffer = new byte[8192];
            while (await channel.ReadAsync(buffer).ConfigureAwait(false) is > 0 and var count)
                for (var at = 0; at < count;)
                {
                    var end = buffer.AsSpan(at, count - at).IndexOfAny((byte)'\r', (byte)'\n');
                    var part = end < 0 ? count - at : end;
                    // Of a line that never ends only this much is kept, and none of it counts.
                    if (incomingTelnetMessage.Length <= LongestLine) incomingTelnetMessage.Write(buffer, at, part);
                    at += part + 1;
                    if (end < 0) continue;
                    if (incomingTelnetMessage.Length is > 0 and <= LongestLine)
                        Read(Encoding.UTF8.GetString(incomingTelnetMessage.GetBuffer(), 0, (int)incomingTelnetMessage.Length));
                    incomingTelnetMessage.SetLength(0);
                    if (IsFull()) await room.WaitAsync().ConfigureAwait(false);
                }
        }
        catch (Exception e)
        {
            if (!Closed)
                OrbLog.LogWarning(LogType.Chat,
                    "[IRCConnection] Exception while reading incoming messages - Closing connection: {0} => {1}", e.GetType().Name,
                    e.Message);
        }
        Close();
    }

    void Read(string line)
    {
        try { Add(new IRCMessage(line)); }
        catch (FormatException e) { OrbLog.LogWarning(LogType.Chat, "{0}", e.Message); }
    }

    bool IsFull()
    {
        lock (mutex) return full = !closed && incomingQueue.Count >= MostWaiting;
    }

    IRCMessage? Next()
    {
        lock (mutex)
        {
            if (full && incomingQueue.Count < MostWaiting / 2)
            {
                full = false;
                room.Release();
            }
            return incomingQueue.TryDequeue(out var line) ? line : null;
        }
    }

    /// <summary>False once the connection is closed and everything that it brought has been handled.</summary>
    public bool ProcessIncomingMessages()
    {
        for (var i = 0; i < LinesAtOnce && Next() is { } line; i++)
            try { player.ProcessMessage(line); }
            catch (Exception e) { OrbLog.LogException(e); }
        return IsConnected;
    }

    public void SendOutgoingMessages()
    {
        if (!writing.IsCompleted) return;
        lock (mutex)
            for (var i = 0; i < LinesAtOnce && outgoingQueue.TryDequeue(out var line); i++)
                outputBuffer.Append(line);
        if (outputBuffer.Length == 0) return;
        writing = FlushOutputBuffer(Encoding.UTF8.GetBytes(outputBuffer.ToString()));
        outputBuffer.Clear();
    }

    async Task FlushOutputBuffer(byte[] bytes)
    {
        try { await channel.WriteAsync(bytes).ConfigureAwait(false); }
        catch (Exception e)
        {
            if (!Closed)
                OrbLog.LogWarning(LogType.Chat, "[IRCConnection] Exception while Sending outgoing messages - Closing connection: {0}",
                    e.Message);
            Close();
        }
    }
}
