using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Room;

namespace Orb.Common.Filter
{
    /// <summary>Who may enter which room, and which rooms are shown.</summary>
    public interface IRoomsFilterManager<TRoom> where TRoom : class, IRoom
    {
        /// <summary>
        /// The rooms that pass all filters, out of all shown ones when no list is given. The result is good until the next call: copy it to
        /// keep it.
        /// </summary>
        List<TRoom> GetList(IEnumerable<TRoom>? rooms, params IFilter<TRoom>[] filters);

        /// <summary>The one filter of a class, set to the data. Without data it keeps what it had.</summary>
        TFilter GetFilter<TFilter>(IFilterData? data = null) where TFilter : class, IFilter<TRoom>;

        /// <summary>The rooms that this player is to see; null when there are none.</summary>
        List<TRoom>? FilterForcedAndHidden(IEnumerable<TRoom>? rooms = null);
        int GetPlayersCountByRegion(string? language);

        /// <summary>
        /// Joins a room if the player may; otherwise tells why not, if it is to. Without a room the recommended one is joined.
        /// </summary>
        /// <param name="needToSwitchRoom">Another room will do as well.</param>
        bool JoinRoom(TRoom? room, bool needToSwitchRoom, bool hideGlassPane, bool callBackOnFalse);
        void JoinRoom(JoinRoomSignal signal);
        bool JoinRecommendedRoom(bool needToSwitchRoom, IReadOnlyList<long>? prices);
        TRoom? GetRecommendedRoom(IReadOnlyList<TRoom>? rooms, IReadOnlyList<long>? prices);
    }
}

namespace Orb.Bingo.Filter
{
    public interface IBingoRoomsFilterManager : Orb.Common.Filter.IRoomsFilterManager<IBingoRoom>
    {
        /// <summary>Where the player can play soonest; out of all rooms when no list is given. Null when no room fits.</summary>
        IBingoRoom? GetRecommendedRoom(DaubingMode daubingMode, IReadOnlyList<IBingoRoom>? rooms, IReadOnlyList<long>? prices);

        /// <summary>The shown rooms of the player's region, or all when it has none.</summary>
        List<IBingoRoom> GetRoomsByRegion(params Orb.Common.Filter.IFilter<IBingoRoom>[] filters);

        /// <summary>False when no room fits.</summary>
        bool JoinRecommendedRoom(DaubingMode daubingMode, bool needToSwitchRoom, IReadOnlyList<long>? prices);
    }
}
