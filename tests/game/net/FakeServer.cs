using Orb.Common.Client;
using Orb.Framework.Core.Signals;
using Orb.Framework.Network;
using Orb.Framework.Network.Messages.LogFormatter;
using Orb.Framework.Network.Messaging;

namespace Orb.Game.Tests.Net;

/// <summary>
/// The game server for the test of a feature: bind the feature and its handlers in <see cref="Container"/>, start it,
/// let the server <see cref="Say"/> things, and look at what it was <see cref="Told"/>.
/// </summary>
sealed class FakeServer : INetClient, IDisposable
{
    readonly NetMessageDispatcher dispatcher = new();
    readonly BingoPlayerMsgFactory factory = new();

    public FakeServer()
    {
        // What another test has set, and the items that it had, are gone.
        _ = new Env();
        Container.BindInstance<INetClient>(this);
        Container.Bind<LogFormatterResolver>();
        Container.Bind<SignalManager>();
        Container.Bind<MessageManager>();
    }

    public Container Container { get; } = new();
    public List<Msg> Told { get; } = [];

    /// <summary>The message travels as bytes, so its handlers get what the real connection gives them.</summary>
    public void Say(Msg msg) => dispatcher.Dispatch(Frames.Read(Frames.Write(msg), factory));

    /// <summary>Tells the server something as a feature does it.</summary>
    public void Notify<T>(Action<T>? fill = null) where T : IMessageNotify
    {
        var sender = Container.Resolve<IMessageNotifySender>();
        var message = sender.GetMessage<T>();
        fill?.Invoke(message);
        sender.Send(message);
    }

    public void Dispose() => Container.Dispose();

    void INetClient.Send(Msg msg) => Told.Add(msg);
    TMsg INetClient.GetMessageFromPool<TMsg>(short id) => factory.Create<TMsg>(id);
    void INetClient.Subscribe<TMsg>(short id, SignalHandler<TMsg> handler) => dispatcher.Add(id, handler);
    void INetClient.Unsubscribe<TMsg>(short id, SignalHandler<TMsg> handler) => dispatcher.Remove(id, handler);
}
