using System.Threading.Channels;

namespace Orb.Server;

/// <summary>What is to be sent to one client waits here, so that nobody waits for him.</summary>
sealed class Outgoing(int limit)
{
    const int WriteSize = 64 * 1024;
    static readonly TimeSpan WriteTime = TimeSpan.FromSeconds(20);

    readonly Channel<(byte[] Bytes, long Said)> waiting = Channel.CreateUnbounded<(byte[], long)>(new() { SingleReader = true });
    long queued;

    /// <summary>
    /// Milliseconds that everything takes to its client, for trying out a long line. On a shorter one, what is under way is there sooner.
    /// </summary>
    public static int Lag { get; set; }

    /// <summary>How often a message under way looks whether the line has become shorter.</summary>
    const long Glance = 50;

    /// <summary>The number of a message that arrives as garbage the next time, for trying out a bad line.</summary>
    public static short Garbled { get; set; }

    /// <summary>False when the client takes nothing any more.</summary>
    public bool Add(byte[] bytes)
    {
        if (Interlocked.Add(ref queued, bytes.Length) > limit) return false;
        waiting.Writer.TryWrite((bytes, Environment.TickCount64));
        return true;
    }

    /// <summary>Nothing more will come.</summary>
    public void Finish() => waiting.Writer.TryComplete();

    static long Early(long said) => said + Lag - Environment.TickCount64;

    /// <summary>Sends until everything is said.</summary>
    public async Task WriteTo(Stream stream, CancellationToken closed)
    {
        var buffer = new MemoryStream();
        while (await waiting.Reader.WaitToReadAsync(closed))
        {
            while (waiting.Reader.TryPeek(out var next) && Early(next.Said) is > 0 and var early)
                await Task.Delay((int)Math.Min(early, Glance), closed);
            while (buffer.Length < WriteSize && waiting.Reader.TryPeek(out var next) && Early(next.Said) <= 0
                && waiting.Reader.TryRead(out next)) buffer.Write(next.Bytes);
            using var patience = CancellationTokenSource.CreateLinkedTokenSource(closed);
            patience.CancelAfter(WriteTime);
            await stream.WriteAsync(buffer.GetBuffer().AsMemory(0, (int)buffer.Length), patience.Token);
            Interlocked.Add(ref queued, -buffer.Length);
            buffer.SetLength(0);
        }
    }
}
