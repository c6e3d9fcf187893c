namespace Orb.Common.UnlockRooms;

/// <summary>Opens rooms as the player gets on.</summary>
public interface IBingoUnlockRoomsManager
{
    void OnGameLoaded();
    void SetRoomVisited(int cardPrice);
}
