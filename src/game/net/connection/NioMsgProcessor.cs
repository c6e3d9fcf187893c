using System.Collections.Concurrent;
using com.orbalt.external;

namespace Orb.Framework.PlatformNetClient.States;

/// <summary>
/// Puts what a connection receives into the inbox of the main thread, unpacked: what comes in a batch or in compressed pieces
/// counts as if it had come alone.
/// </summary>
public sealed class NioMsgProcessor(IMsgFactory factory, ConcurrentQueue<Arrival> inbox, IMsgProcessor? shell) : IMsgProcessor
{
    readonly CompressedTransfer transfer = new(factory);
    bool unpacking;

    public void AddMsg(Msg msg) => Add(msg, first: false);
    public void AddMsgFirst(Msg msg) => Add(msg, first: true);

    void Add(Msg msg, bool first)
    {
        if (msg is SBatchMsg batch)
        {
            // Its settings hold for the messages that it brings.
            TellShell(msg, first);
            foreach (var inner in batch.msgs) AddMsg(inner);
            inbox.Enqueue(new(msg));
            return;
        }
        if (msg is SCompressedMsg piece) Unpack(piece);
        else inbox.Enqueue(new(msg));
        TellShell(msg, first);
    }

    void TellShell(Msg msg, bool first)
    {
        if (shell != null) inbox.Enqueue(new(msg, shell, first));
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

/// <summary>A message on its way to the main thread: to the client shell, if one is named, else to the message handlers.</summary>
public readonly record struct Arrival(Msg Msg, IMsgProcessor? Shell = null, bool First = false);
