using Orb.Bingo.Room;
using Orb.Common.Room;

namespace Orb.Common.UnlockRooms;

/// <summary>Opens rooms as the player gets on.</summary>
public interface IUnlockRoomsManager<TRoom> where TRoom : class, IRoom
{
    /// <summary>The player wants to see the rooms of this card price, which have just opened.</summary>
    event Action<int>? OnCoinRoomUnlockConfirmed;
    event Action? OnCoinRoomsUnlocked;
    event Action? OnCoinRoomsLocked;

    bool CanJoinByPrice(int cardPrice);
    void ShowCoinRoomLockedDialog(int cardPrice, bool roomSwitched);
    void TryShowUnlockCoinRoomDialog();
    void TryShowUnlockAutomaticRoomsDialog();

    /// <summary>Explains why a room is locked, if it is.</summary>
    bool TryShowLockedDialog(TRoom room);
    void OnGameLoaded();
}

/// <summary>Also opens the rooms where the game daubs by itself.</summary>
public interface IBingoUnlockRoomsManager : IUnlockRoomsManager<IBingoRoom>
{
    event Action? OnAutomaticRoomsUnlockConfirmed;
    event Action? OnAutomaticRoomsUnlocked;
    event Action? OnAutomaticRoomsLocked;

    bool IsAutomaticRoomsLocked { get; }
    void ShowAutomaticRoomsLockedDialog(bool roomSwitched);

    /// <summary>Card prices of rooms that have opened and that the player hasn't seen yet.</summary>
    List<int> NotVisitedRoomsByPrice { get; set; }
    bool IsRoomVisited(int cardPrice);
    void SetRoomVisited(int cardPrice);
    void SetRoomNotVisited(int cardPrice);
}
