namespace Orb.Bingo.RoomList;

public enum RoomListTab { None = -1, Manual = 0, Auto = 1, ModeMania = 2, Favorites = 3, NinetyBall = 4 }

/// <summary>Which rooms the player was looking at, and what the last level has opened.</summary>
public interface IRoomListManager
{
    List<int> LatestUnlockedLevels { get; set; }
    List<Room.RoomsGroup.RoomsGroup> LatestUnlockedRooms { get; set; }

    /// <summary>The tab of the current room until the player chooses one. None can't be set.</summary>
    RoomListTab CurrentRoomListTab { get; set; }

    /// <summary>The same for the lobby, which never starts with the favourites.</summary>
    RoomListTab CurrentCarouselTab { get; }
    event Action<RoomListTab>? RoomListTabChanged;

    /// <summary>The player has changed the tab in the window of rooms.</summary>
    void RoomListWindowTabChangedTrigger(RoomListTab tab);
}
