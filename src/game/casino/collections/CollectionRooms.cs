using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Filter;

namespace Orb.Bingo.Collections;

static class CollectionRooms
{
    /// <summary>The classic rooms of one way to daub and of these card prices, in which the player can play now.</summary>
    public static List<IBingoRoom> GetRooms(this IBingoRoomsFilterManager rooms, long[] stakes, DaubingMode mode) =>
    [
        .. rooms.GetList(null, rooms.GetFilter<BingoFilterByCanEnter>(),
            rooms.GetFilter<FilterByPrice<IBingoRoom>>(new FilterByPriceData(stakes)), rooms.GetFilter<FilterByModePlay<IBingoRoom>>(),
            rooms.GetFilter<BingoFilterByEnoughPlayersToStart>(),
            rooms.GetFilter<BingoFilterByDaubingMode>(new FilterByDaubingModeData(mode, false)))
    ];
}
