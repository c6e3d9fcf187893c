using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Room;

namespace Orb.Common.Filter
{
    /// <summary>Who may enter which room.</summary>
    public interface IRoomsFilterManager<TRoom> where TRoom : class, IRoom
    {
        /// <summary>Joins a room if the player may; otherwise tells why not.</summary>
        bool JoinRoom(TRoom room, bool needToSwitchRoom, bool hideGlassPane, bool callBackOnFalse);
    }
}

namespace Orb.Bingo.Filter
{
    public interface IBingoRoomsFilterManager : Orb.Common.Filter.IRoomsFilterManager<IBingoRoom>
    {
        /// <summary>Out of all rooms when no list is given.</summary>
        IBingoRoom? GetRecommendedRoom(DaubingMode daubingMode, IReadOnlyList<IBingoRoom>? rooms, IReadOnlyList<long>? prices);

        /// <summary>False when no room fits.</summary>
        bool JoinRecommendedRoom(DaubingMode daubingMode, bool needToSwitchRoom, IReadOnlyList<long>? prices);
    }
}
