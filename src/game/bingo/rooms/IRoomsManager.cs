namespace Orb.Common.Room;

/// <summary>All rooms by port, and the one that the player is in.</summary>
public interface IRoomsManager<TRoom> where TRoom : IRoom
{
    /// <summary>The port of the room that the client is in or goes to.</summary>
    int CurrentPort { get; set; }

    IReadOnlyCollection<TRoom> DataValues { get; }
    TRoom? GetRoom(int port);

    /// <summary>Never null: a room that no list has named yet is made.</summary>
    TRoom GetCurrentRoom();
    int GetCardPrice(TRoom room);
    void Update(SBingoRoomRoundTime message);
    void PostReloadingAction();
}

public interface IRoomFactory<out TRoom> where TRoom : IRoom
{
    TRoom CreateRoom(int port);
}
