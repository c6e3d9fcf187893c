using Orb.Framework.Core.Signals;

namespace Orb.Framework.Network.Messaging;

/// <summary>Hands each received message to the handlers of its id, in the order of their subscription.</summary>
public sealed class NetMessageDispatcher
{
    readonly Dictionary<short, ISubscriptions<Msg>> _subscriptions = [];

    public void Dispatch(Msg msg)
    {
        if (_subscriptions.TryGetValue(msg.MessageId, out var handlers)) handlers.Invoke(msg);
    }

    public void Add<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg
    {
        if (!_subscriptions.TryGetValue(id, out var handlers)) _subscriptions[id] = handlers = new Subscriptions<TMsg, Msg>();
        if (handlers is not Subscriptions<TMsg, Msg> fitting)
            throw new InvalidCastException(
                $"{handler.Target} takes message {id} as {typeof(TMsg).Name}, but an earlier handler as {handlers.GetType().GenericTypeArguments[0].Name}");
        fitting.AddHandler(handler);
    }

    public void Remove<TMsg>(short id, SignalHandler<TMsg> handler) where TMsg : Msg
    {
        if (_subscriptions.GetValueOrDefault(id) is Subscriptions<TMsg, Msg> handlers) handlers.RemoveHandler(handler);
    }
}
