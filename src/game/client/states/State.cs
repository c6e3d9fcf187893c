using Orb.Bingo.Client.Logger;
using GenericMessage = com.orbalt.client.nio.Message;

namespace Orb.Common.Client.state;

/// <summary>
/// What the client does with the messages in one situation. What a state doesn't handle goes to its parent; at the end of the
/// chain it is dropped, so that a message to the server leaves only where a state of the chain sends it.
/// </summary>
public abstract class State(State? parent = null)
{
    protected readonly State? parent = parent;

    public virtual void processMessage(GenericMessage m) => parent?.processMessage(m);
    public virtual void processMessage(Msg m) => parent?.processMessage(m);

    /// <summary>For what no state of the chain knows. Whoever put a message to the server into the queue waits for an answer.</summary>
    protected static void Drop(Msg m)
    {
        if (Client.NameOf(m.MessageId) is { } name && name.StartsWith("C_", StringComparison.Ordinal))
            OrbLog.LogWarning(OrbLogType.Client, "{0} was not sent: it is on no list of client state {1}", name, Env.GetClient().StateId);
    }

    public override string ToString() => $"State{{client={typeof(Client).FullName}, parent={parent}}}";
}
