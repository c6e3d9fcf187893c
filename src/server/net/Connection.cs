using System.Net;
using System.Net.Sockets;

namespace Orb.Server;

/// <summary>
/// One client's socket. Reading waits until the game has dealt with what came, so a flood only delays its own sender;
/// what is to be sent waits in a queue, and whoever doesn't take it in time is dropped.
/// </summary>
public sealed class Connection(Stream stream, IPAddress from, int port)
{
    /// <summary>Reports and saved texts come in pieces below this.</summary>
    const int MaxFrame = 128 * 1024;
    const int MaxQueued = 4 * 1024 * 1024;
    const int MessagesPerSecond = 100, Burst = 1000, MaxDamaged = 20;
    static readonly TimeSpan SilenceTime = TimeSpan.FromSeconds(90);

    readonly Outgoing outgoing = new(MaxQueued);
    readonly CancellationTokenSource closed = new();
    readonly Dictionary<Type, object> notes = [];

    public IPAddress From { get; } = from;

    /// <summary>The port of the room that the client asked for.</summary>
    public int Port { get; private set; } = port;

    /// <summary>Who has signed in here.</summary>
    public Player? Player { get; internal set; }

    /// <summary>What the client asked its texts in.</summary>
    public string Language { get; internal set; } = "en";

    /// <summary>For trying out a silent server: pings get no answer.</summary>
    public bool Muted { get; set; }

    /// <summary>When the last message came, on the system's tick count.</summary>
    public long LastHeard { get; private set; } = Environment.TickCount64;

    public bool Closed => closed.IsCancellationRequested;

    /// <summary>What a feature remembers for as long as the connection lasts.</summary>
    public T Note<T>() where T : class, new()
    {
        if (!notes.TryGetValue(typeof(T), out object? note)) notes[typeof(T)] = note = new T();
        return (T)note;
    }

    public void Send(Msg msg)
    {
        if (Traffic.IsShown) Traffic.Show($"{this} < {msg.ToLogText()}");
        byte[] frame = Frames.Write(msg);
        if (msg.MessageId == Outgoing.Garbled)
        {
            Outgoing.Garbled = 0;
            frame.AsSpan(Frames.HeaderLength).Fill(0x7F);
        }
        Send(frame);
    }

    public override string ToString() => Player?.Name ?? From.ToString();

    /// <summary>Sends a whole frame, which may go to many.</summary>
    public void Send(byte[] frame)
    {
        if (!Closed && !outgoing.Add(frame)) Drop("takes nothing any more");
    }

    /// <summary>Ends the connection at once.</summary>
    public void Drop(string reason)
    {
        if (Closed) return;
        OrbLog.Log(ServerLog.Network, "{0} on port {1} is dropped: {2}", this, Port, reason);
        closed.Cancel();
    }

    /// <summary>Ends the connection when everything has been sent.</summary>
    public void Finish() => outgoing.Finish();

    /// <summary>Serves the client until the connection ends.</summary>
    internal async Task Serve(Func<Connection, List<Msg>, Task> handle, Func<int, bool> isRoom)
    {
        var writing = Write();
        try
        {
            await Read(handle, isRoom);
            Drop("the client left");
        }
        catch (Exception e) when (IsLoss(e)) { Drop(e.Message); }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            Drop("a failure");
        }
        await writing;
        await stream.DisposeAsync();
    }

    internal static bool IsLoss(Exception e)
        => e is IOException or SocketException or OperationCanceledException or ObjectDisposedException;

    async Task Read(Func<Connection, List<Msg>, Task> handle, Func<int, bool> isRoom)
    {
        var reader = new FrameReader(new BingoPlayerMsgFactory(), MaxFrame);
        var messages = new List<Msg>();
        double credit = Burst;
        await Begin(reader, isRoom);
        while (true)
        {
            while (reader.Read() is { } msg) messages.Add(msg);
            if (reader.Damaged > MaxDamaged) throw new IOException("It sends nothing but rubbish");
            if (messages.Count > 0)
            {
                long now = Environment.TickCount64;
                credit = Math.Min(Burst, credit + (now - LastHeard) * MessagesPerSecond / 1000.0) - messages.Count;
                LastHeard = now;
                await handle(this, messages);
                messages.Clear();
                if (credit < 0) await Task.Delay(TimeSpan.FromSeconds(-credit / MessagesPerSecond), closed.Token);
            }
            int count = await Receive(reader.Free);
            if (count == 0) return;
            reader.Received(count);
        }
    }

    /// <summary>A proxy begins with the address of the room that it was asked for; everybody else with a message.</summary>
    async Task Begin(FrameReader reader, Func<int, bool> isRoom)
    {
        byte[] start = new byte[Preamble.MaxLength];
        int count = 0;
        while (true)
        {
            int more = await Receive(start.AsMemory(count));
            if (more == 0) return;
            count += more;
            int length = Preamble.Read(start.AsSpan(0, count), out int room);
            if (length < 0) continue;
            if (length > 0)
                Port = isRoom(room) ? room
                    : throw new IOException($"It asked for port {room}, which isn't a room's; chat clients now go there directly");
            start.AsSpan(length, count - length).CopyTo(reader.Free.Span);
            reader.Received(count - length);
            return;
        }
    }

    async ValueTask<int> Receive(Memory<byte> buffer)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(closed.Token);
        patience.CancelAfter(SilenceTime);
        return await stream.ReadAsync(buffer, patience.Token);
    }

    async Task Write()
    {
        try
        {
            await outgoing.WriteTo(stream, closed.Token);
            Drop("everything is said");
        }
        catch (Exception e) when (IsLoss(e)) { Drop(e.Message); }
    }
}
