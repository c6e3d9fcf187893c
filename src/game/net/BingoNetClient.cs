using System.Collections.Concurrent;
using Orb.Framework.Core.Signals;
using Orb.Framework.Network;
using Orb.Framework.Network.Messaging;

namespace Orb.Bingo.Network;

/// <summary>The game server: sends messages, and hands out what has arrived in each fixed step.</summary>
public class BingoNetClient : INetClient, IFixedTickable
{
    readonly BingoPlayerMsgFactory factory = new();
    readonly NetMessageDispatcher _messageDispatcher = new();
    readonly ConcurrentQueue<Msg> received = new();

    public void Send(Msg msg) { }

    public TMsg GetMessageFromPool<TMsg>(short id) where TMsg : Msg => factory.Create<TMsg>(id);

    public void Subscribe<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg => _messageDispatcher.Add(id, handler);
    public void Unsubscribe<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg => _messageDispatcher.Remove(id, handler);

    public void FixedTick()
    {
        while (received.TryDequeue(out var msg)) _messageDispatcher.Dispatch(msg);
    }
}
