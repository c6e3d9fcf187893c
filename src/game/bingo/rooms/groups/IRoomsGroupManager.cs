using Orb.Bingo.Game;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList;

namespace Orb.Bingo.Room.RoomsGroup;

/// <summary>
/// The rooms of one kind and price as groups, each with a room to recommend. Groups stay up to date as long as somebody listens to them.
/// </summary>
public interface IRoomsGroupManager : IDisposable
{
    /// <summary>The classic rooms.</summary>
    List<RoomsGroup> GetRoomGroups(DaubingMode daubingMode);
    List<RoomsGroup> GetRoomGroups(RoomListTab tab);

    /// <summary>Null when the mode has no rooms.</summary>
    List<RoomsGroup>? GetRoomGroups(GameMode gameMode);
    void UpdateRoomGroups(List<IBingoRoom> rooms);
    void ClearRoomLists();
}
