using Orb.Framework.Core;
using Orb.Framework.Login.PlatformClient.Messages.Sync;

namespace Orb.Framework.Login;

/// <summary>Sets the client's clock by the server's at each sign-in.</summary>
public class ServerTimeSynchronizer(IServerTime serverTime) : IInitializable, IDisposable
{
    [Inject] readonly IMessageSubscriber _messageSubscriber = null!;

    public void Initialize() => _messageSubscriber.Subscribe<LoginOkSync>(Synchronize);
    public void Dispose() => _messageSubscriber.UnsubscribeAll(this);

    /// <summary>Older servers don't tell the time: then the device's clock stands.</summary>
    void Synchronize(LoginOkSync message)
    {
        if (message.ServerTime > DateTimeOffset.UnixEpoch) serverTime.Sync(message.ServerTime);
    }
}
