using Orb.Framework.Core.Signals;
using Orb.Framework.Network.Messages.LogFormatter;

namespace Orb.Framework.Network.Messages;

public interface IMessageSender<TRoot> where TRoot : IMessage
{
    /// <summary>An idle or new message, to be filled and sent.</summary>
    T GetMessage<T>() where T : TRoot;

    /// <summary>Delivers a message before it returns. The sender must not touch it afterwards: it is used again.</summary>
    void Send<T>(T message) where T : TRoot;
}

/// <summary>How features tell the server something.</summary>
public interface IMessageNotifySender : IMessageSender<IMessageNotify>;

/// <summary>How handlers pass on what the server said.</summary>
public interface IMessageSyncSender : IMessageSender<IMessageSync>;

/// <summary>How features hear the server.</summary>
public interface IMessageSubscriber
{
    /// <summary>
    /// The handler receives every message of the class, of its subclasses, or with the interface. It must copy what it needs later.
    /// </summary>
    void Subscribe<TMessage>(SignalHandler<TMessage> handler) where TMessage : IMessage;
    void Unsubscribe<TMessage>(SignalHandler<TMessage> handler) where TMessage : IMessage;

    /// <summary>Ends whatever this object listens to with methods of its own, but for static ones.</summary>
    void UnsubscribeAll(object listener);
}

/// <summary>The bus between the features and the handlers, which alone know the protocol. Main thread only.</summary>
public class MessageManager(ILogFormatterResolver _logFormatterResolver)
    : IMessageNotifySender, IMessageSyncSender, IMessageSubscriber, IDisposable
{
    readonly SignalDispatcher<IMessage> _messageDispatcher = new();
    readonly SignalPool<IMessageNotify> _messageNotifyPool = new();
    readonly SignalPool<IMessageSync> _messageSyncPool = new();

    T IMessageSender<IMessageNotify>.GetMessage<T>() => _messageNotifyPool.GetSignal<T>();
    T IMessageSender<IMessageSync>.GetMessage<T>() => _messageSyncPool.GetSignal<T>();

    void IMessageSender<IMessageNotify>.Send<T>(T message)
    {
        message.Time = (float)Clock.RealNow;
        Deliver(message);
        _messageNotifyPool.Recycle(message);
    }

    void IMessageSender<IMessageSync>.Send<T>(T message)
    {
        Deliver(message);
        _messageSyncPool.Recycle(message);
    }

    public void Subscribe<TMessage>(SignalHandler<TMessage> handler) where TMessage : IMessage => _messageDispatcher.Add(handler);
    public void Unsubscribe<TMessage>(SignalHandler<TMessage> handler) where TMessage : IMessage => _messageDispatcher.Remove(handler);
    public void UnsubscribeAll(object listener) => _messageDispatcher.RemoveAll(listener);

    public void Dispose()
    {
        _messageNotifyPool.Clear();
        _messageSyncPool.Clear();
    }

    void Deliver(IMessage message)
    {
        if (OrbLog.IsLogIncluded(NetworkLogType.Message, LogLevel.Debug) && _logFormatterResolver.Resolve(message) is { } text)
            OrbLog.Log(NetworkLogType.Message, "Message: " + text);
        _messageDispatcher.Dispatch(message);
    }
}
