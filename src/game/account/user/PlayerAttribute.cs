using Orb.Bingo.CurrentUser;
using Orb.Framework.Clearable;

namespace Orb.Bingo.PlayerList;

/// <summary>
/// Something of every player who was seen in a room. It stays known until the current player signs out.
/// A feature of its own for each, fed by messages of its own: nobody pays for what he doesn't ask.
/// </summary>
public abstract class PlayerAttribute<TMessage, TValue> : IClearable, IDisposable where TMessage : IMessageSync
{
    readonly Dictionary<int, TValue> values = [];

    protected PlayerAttribute(IMessageSubscriber messageSubscriber)
    {
        MessageSubscriber = messageSubscriber;
        messageSubscriber.Subscribe<TMessage>(OnMessage);
    }

    protected IMessageSubscriber MessageSubscriber { get; }

    public virtual void Clear() => values.Clear();
    public virtual void Dispose() => MessageSubscriber.UnsubscribeAll(this);

    /// <summary>Who it is about, and his new value.</summary>
    protected abstract void OnMessage(TMessage m);

    protected bool Knows(int userId, out TValue value) => values.TryGetValue(userId, out value!);
    protected TValue? Of(int userId) => values.GetValueOrDefault(userId);
    protected void Store(int userId, TValue value) => values[userId] = value;
    protected bool Forget(int userId) => values.Remove(userId);

    /// <summary>Everybody who is known.</summary>
    protected Dictionary<int, TValue> All => values;

    /// <summary>False when it is what was known.</summary>
    protected bool Changed(int userId, TValue value)
    {
        if (Knows(userId, out var known) && EqualityComparer<TValue>.Default.Equals(known, value)) return false;
        Store(userId, value);
        return true;
    }
}

/// <summary>What also comes in the news of several players at once.</summary>
public interface IPlayerNewsSync : IPlayerValueSync
{
    void Take(SUpdatePlayers.User player);
}

public abstract class PlayerNewsHandler<T>() : PlatformSyncHandler<T, SUpdatePlayers>(Protocol.S_UPDATE_PLAYERS) where T : IPlayerNewsSync
{
    public override void Handle(SUpdatePlayers msg)
    {
        foreach (var player in msg.users ?? [])
        {
            var message = GetMessage();
            message.Take(player);
            Send(message);
        }
    }
}
