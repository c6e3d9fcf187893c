using System.Collections.Concurrent;
using com.orbalt.external;

namespace Orb.Framework.PlatformNetClient.States;

/// <summary>
/// Leads each received message two ways: unpacked to the message handlers, and as it came to the client shell.
/// What came compressed goes to the front of the shell's queue.
/// </summary>
public sealed class NioMsgProcessor(IMsgFactory factory, ConcurrentQueue<Msg> handlers, IMsgProcessor? shell) : IMsgProcessor
{
    readonly CompressedTransfer transfer = new(factory);
    bool unpacking;

    public void AddMsg(Msg msg)
    {
        Route(msg);
        shell?.AddMsg(msg);
    }

    public void AddMsgFirst(Msg msg)
    {
        Route(msg);
        shell?.AddMsgFirst(msg);
    }

    void Route(Msg msg)
    {
        if (msg is SCompressedMsg piece)
        {
            Unpack(piece);
            return;
        }
        if (msg is SBatchMsg batch)
            foreach (var inner in batch.msgs) Route(inner);
        handlers.Enqueue(msg);
    }

    void Unpack(SCompressedMsg piece)
    {
        // Nothing compressed may hold anything compressed: it could go on without end.
        if (unpacking || transfer.Add(piece) is not { } whole) return;
        unpacking = true;
        try { AddMsgFirst(whole); }
        finally { unpacking = false; }
    }
}
