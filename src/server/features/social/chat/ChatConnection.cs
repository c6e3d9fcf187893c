using System.Net;
using System.Text;

namespace Orb.Server;

/// <summary>
/// One client of the chat. Reading waits until the line before has been dealt with, so a flood only delays its own sender.
/// </summary>
public sealed class ChatConnection(Stream stream, IPAddress from)
{
    const int MaxLine = 4096, MaxQueued = 512 * 1024, LinesPerSecond = 20, Burst = 100;
    static readonly TimeSpan SilenceTime = TimeSpan.FromMinutes(3);

    readonly Outgoing outgoing = new(MaxQueued);
    readonly CancellationTokenSource closed = new();

    public IPAddress From => from;
    public bool Closed => closed.IsCancellationRequested;

    // What the chat knows of him, on the game's thread alone.
    internal string Nick = "";
    internal bool KnowsPassword, Introduced, Welcomed;
    internal int WrongKeys;
    internal Account? Account;
    internal readonly HashSet<string> Channels = new(StringComparer.Ordinal);

    public override string ToString() => Nick == "" ? from.ToString() : Nick;

    public void Send(byte[] line)
    {
        if (!Closed && !outgoing.Add(line)) Drop("takes nothing any more");
    }

    public void Drop(string reason)
    {
        if (Closed) return;
        OrbLog.Log(ServerLog.Network, "{0} leaves the chat: {1}", this, reason);
        closed.Cancel();
    }

    /// <summary>Ends the connection when everything has been sent.</summary>
    public void Finish() => outgoing.Finish();

    internal async Task Serve(Func<ChatConnection, string, Task> handle)
    {
        var writing = Guard(() => outgoing.WriteTo(stream, closed.Token), "everything is said");
        await Guard(() => Read(handle), "the client left");
        await writing;
        await stream.DisposeAsync();
    }

    async Task Guard(Func<Task> work, string end)
    {
        try
        {
            await work();
            Drop(end);
        }
        catch (Exception e) when (Connection.IsLoss(e)) { Drop(e.Message); }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            Drop("a failure");
        }
    }

    async Task Read(Func<ChatConnection, string, Task> handle)
    {
        byte[] buffer = new byte[MaxLine];
        int used = 0;
        double credit = Burst;
        long last = Environment.TickCount64;
        while (true)
        {
            using (var patience = CancellationTokenSource.CreateLinkedTokenSource(closed.Token))
            {
                patience.CancelAfter(SilenceTime);
                int count = await stream.ReadAsync(buffer.AsMemory(used), patience.Token);
                if (count == 0) return;
                used += count;
            }
            for (int end; (end = buffer.AsSpan(0, used).IndexOfAny((byte)'\r', (byte)'\n')) >= 0;)
            {
                string line = Encoding.UTF8.GetString(buffer, 0, end);
                buffer.AsSpan(end + 1, used -= end + 1).CopyTo(buffer);
                if (line == "") continue;
                long now = Environment.TickCount64;
                credit = Math.Min(Burst, credit + (now - last) * LinesPerSecond / 1000.0) - 1;
                last = now;
                if (credit < 0) await Task.Delay(TimeSpan.FromSeconds(-credit / LinesPerSecond), closed.Token);
                await handle(this, line);
            }
            if (used == buffer.Length) throw new IOException("Its line has no end");
        }
    }
}
