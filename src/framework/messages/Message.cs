using Orb.Framework.Core.Signals.Domain;

namespace Orb.Framework.Network.Messages.Domain
{
    public interface IMessage : ISignal
    {
        /// <summary>When it was sent towards the server, in seconds since the start.</summary>
        float Time { get; set; }
    }

    /// <summary>
    /// What the game server says or is told, as the features see it: a plain class with public fields that also implements
    /// <see cref="Sync.IMessageSync"/> or <see cref="Notify.IMessageNotify"/>. Objects are used again: override
    /// <see cref="Clear"/> where values must not carry over.
    /// </summary>
    public abstract class Message : IMessage
    {
        public float Time { get; set; }
        public virtual void Clear() { }
        internal object Copy() => MemberwiseClone();
    }

    public static class MessageExtensions
    {
        /// <summary>A copy to keep: the bus clears the message itself after its delivery.</summary>
        public static T Clone<T>(this T message) where T : Message => (T)message.Copy();
    }
}

namespace Orb.Framework.Network.Messages.Domain.Sync
{
    /// <summary>Marks what comes from the server.</summary>
    public interface IMessageSync : IMessage;
}

namespace Orb.Framework.Network.Messages.Domain.Notify
{
    /// <summary>Marks what goes to the server.</summary>
    public interface IMessageNotify : IMessage;
}

namespace Orb.Framework.PlatformNetClient.Messaging.Messages
{
    /// <summary>Bases of messages whose class alone says what happened.</summary>
    public abstract class EmptyMessageSync : Message, IMessageSync;

    public abstract class EmptyMessageNotify : Message, IMessageNotify;
}
