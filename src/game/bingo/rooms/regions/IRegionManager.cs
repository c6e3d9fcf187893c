using Orb.Bingo.Room;
using Orb.Common.Room;

namespace Orb.Common.Region;

/// <summary>The language in whose rooms the player plays, and these rooms.</summary>
public interface IRegionManager
{
    event Action<string>? OnRegionChanged;

    /// <summary>All of them were put together again.</summary>
    event Action? OnRegionRoomsUpdated;

    string RegionLanguage { get; set; }
    IReadOnlyDictionary<int, IBingoRoom> DataByRegionLanguage { get; }
    void ShowRegionSelectorWindow();
    void UpdateRegionRooms(IReadOnlyList<IBingoRoom> rooms);
    void SetRegionRooms(SUpdateRoomListSync list);
}
