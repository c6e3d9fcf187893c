using Orb.Framework.Network.Handlers;

namespace Orb.Framework.Network.Handlers
{
    /// <summary>Marks the handlers: one class for each message and feature. They are found, made and subscribed at start.</summary>
    public interface IMessageHandler;

    public abstract class MessageHandler(short id) : IMessageHandler, IInitializable, IDisposable
    {
        [Inject] protected readonly INetClient _netClient = null!;

        /// <summary>The id of the server's or client's message.</summary>
        public short NetworkMessageId => id;

        public void Initialize()
        {
            OnInitialize();
            Subscribe();
        }
        public void Dispose()
        {
            OnDispose();
            Unsubscribe();
        }

        protected virtual void OnInitialize() { }
        protected virtual void OnDispose() { }
        protected abstract void Subscribe();
        protected abstract void Unsubscribe();
    }

    /// <summary>Turns a message of the server into any messages for the features.</summary>
    public abstract class SyncHandler<TNetworkMessage>(short id) : MessageHandler(id) where TNetworkMessage : Msg
    {
        [Inject] readonly IMessageSyncSender _messageSyncNotifier = null!;

        public abstract void Handle(TNetworkMessage msg);

        protected T GetMessage<T>() where T : IMessageSync => _messageSyncNotifier.GetMessage<T>();
        protected void Send<T>(T message) where T : IMessageSync => _messageSyncNotifier.Send(message);

        protected override void Subscribe() => _netClient.Subscribe<TNetworkMessage>(NetworkMessageId, Handle);
        protected override void Unsubscribe() => _netClient.Unsubscribe<TNetworkMessage>(NetworkMessageId, Handle);
    }
}

namespace Orb.Framework.PlatformNetClient.Handlers
{
    /// <summary>Marks a handler whose feature the others ask as soon as they hear the same message.</summary>
    [AttributeUsage(AttributeTargets.Class)]
    public sealed class HandlesFirstAttribute : Attribute;

    /// <summary>
    /// Turns a message of the server into one for the features. Most handlers only copy fields in <see cref="Fill"/>;
    /// one that sends several messages, or none, overrides <see cref="Handle"/>.
    /// </summary>
    public abstract class PlatformSyncHandler<TMessage, TNetworkMessage>(short id) : SyncHandler<TNetworkMessage>(id)
        where TMessage : IMessageSync where TNetworkMessage : Msg
    {
        public override void Handle(TNetworkMessage msg)
        {
            var message = GetMessage();
            Fill(message, msg);
            Send(message);
        }

        protected virtual void Fill(TMessage to, TNetworkMessage from) { }
        protected TMessage GetMessage() => GetMessage<TMessage>();
    }

    /// <summary>For messages to the features of several classes.</summary>
    public abstract class PlatformMultipleSyncHandler<TNetworkMessage>(short id)
        : SyncHandler<TNetworkMessage>(id) where TNetworkMessage : Msg;

    /// <summary>For server messages that are nothing but their id.</summary>
    public abstract class EmptySyncHandler<TMessage>(short id) : PlatformSyncHandler<TMessage, Msg>(id) where TMessage : IMessageSync;

    /// <summary>Turns a message of the features into one to the server, with <see cref="Fill"/> or <see cref="Handle"/>.</summary>
    public abstract class PlatformNotifyHandler<TMessage, TNetworkMessage>(short id) : MessageHandler(id)
        where TMessage : IMessageNotify where TNetworkMessage : Msg
    {
        [Inject] readonly IMessageSubscriber _messageSubscriber = null!;

        public virtual void Handle(TMessage message)
        {
            var msg = GetMessage();
            Fill(msg, message);
            Send(msg);
        }

        protected virtual void Fill(TNetworkMessage to, TMessage from) { }
        protected TNetworkMessage GetMessage() => _netClient.GetMessageFromPool<TNetworkMessage>(NetworkMessageId);
        protected void Send(TNetworkMessage msg) => _netClient.Send(msg);

        protected override void Subscribe() => _messageSubscriber.Subscribe<TMessage>(Handle);
        protected override void Unsubscribe() => _messageSubscriber.Unsubscribe<TMessage>(Handle);
    }

    /// <summary>Sends the server a message that is nothing but its id.</summary>
    public abstract class EmptyNotifyHandler<TMessage>(short id) : PlatformNotifyHandler<TMessage, Msg>(id) where TMessage : IMessageNotify;
}
