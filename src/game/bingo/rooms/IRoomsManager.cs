namespace Orb.Common.Room;

/// <summary>Whether a room can be played in, as the lobby shows it.</summary>
public enum RoomState { None = 0, Play = 1, Full = 2, Invisible = 3, Maintenance = 4, SvipOnly = 5 }

/// <summary>All rooms by port, and the one that the player is in.</summary>
public interface IRoomsManager<TRoom> where TRoom : class, IRoom
{
    IReadOnlyCollection<TRoom> DataValues { get; }
    Dictionary<int, TRoom> Data { get; set; }

    /// <summary>After each list of the server; the changed rooms tell of themselves afterwards.</summary>
    event Action? RoomListUpdated;

    /// <summary>Until the first complete list.</summary>
    bool IsEmpty { get; }

    /// <summary>The port of the room that the client is in or goes to.</summary>
    int CurrentPort { get; set; }

    TRoom? GetRoom(int port);

    /// <summary>The room of the port, made if no list has named it yet.</summary>
    TRoom AddRoom(int port);

    /// <summary>Goes there. Whether the player may is for the room filters to say: ask them first.</summary>
    bool JoinRoom(TRoom room, bool hideGlassPane);
    bool IsCurrentRoom(TRoom? room);

    /// <summary>Never null: a room that no list has named yet is made.</summary>
    TRoom GetCurrentRoom();

    /// <summary>The cheapest first; sorts the list as well.</summary>
    List<List<TRoom>> GroupRoomsByStake(List<TRoom> rooms);

    void SetData(SUpdateRoomListSync list);
    void Update(SBingoRoomRoundTime message);

    /// <summary>Tells of what has changed.</summary>
    void PostUpdateData();
    void PostReloadingAction();

    RoomState GetRoomState(TRoom room);
    bool IsRoomVisible(TRoom room);
    int GetCardPrice(TRoom room);
    string GetRoomAssetName(TRoom room);
    int GetSortingWeight(TRoom room);
    bool IsRoomVipOnly(TRoom room);
    bool IsRoomSVipOnly(TRoom room);
}

public interface IRoomFactory<out TRoom> where TRoom : IRoom
{
    TRoom CreateRoom(int port);
}
