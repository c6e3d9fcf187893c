namespace Orb.Framework.Network.Messaging;

public static class NetMessageFactory
{
    /// <summary>A new message of a class for an id. Classes that serve one id alone know it themselves.</summary>
    public static TMsg Create<TMsg>(this IMsgFactory factory, short id) where TMsg : Msg
    {
        if (factory.create(id) is TMsg known) return known;
        var msg = Activator.CreateInstance<TMsg>();
        if (msg is Msg.Wrapper) msg.MessageId = id;
        return msg;
    }
}
