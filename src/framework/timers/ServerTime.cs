using Orb.Framework.Core.Timers;

namespace Orb.Framework.Core;

public interface IServerTime
{
    DateTimeOffset Time { get; }

    /// <summary>Takes over the server's current time.</summary>
    void Sync(DateTimeOffset serverTime);
}

public class ServerTime : IServerTime
{
    DateTimeOffset _syncDeviceTime = DateTimeOffset.MinValue, _syncServerTime = DateTimeOffset.MinValue;

    public DateTimeOffset Time => _syncServerTime + (Epoch.Device.GetUtcNow() - _syncDeviceTime);

    public void Sync(DateTimeOffset serverTime)
    {
        _syncServerTime = serverTime;
        _syncDeviceTime = Epoch.Device.GetUtcNow();
        Epoch.SetOffset((long)(serverTime - _syncDeviceTime).TotalSeconds);
    }
}
