using Orb.Bingo.Room;

namespace Orb.Bingo.Game;

/// <summary>Remembers the last round's number of every room.</summary>
public class GsidManager : IGsidManager
{
    readonly Dictionary<int, long> _gsidPerPort = [];
    readonly IBingoRoomManager _roomsManager;

    public GsidManager(IBingoRoomManager roomsManager, IMessageSubscriber messageSubscriber)
    {
        _roomsManager = roomsManager;
        messageSubscriber.Subscribe<SGsidSync>(OnGsid);
    }

    public long CurrentGsid => _gsidPerPort.GetValueOrDefault(_roomsManager.CurrentPort);

    void OnGsid(SGsidSync m) => _gsidPerPort[_roomsManager.CurrentPort] = m.RoundId;

    public void Clear() => _gsidPerPort.Clear();
}

public class GsidInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<GsidManager>();
}
