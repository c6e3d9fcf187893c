using Orb.Bingo.Common.DI;
using Orb.Common.Room;

namespace Orb.Common.Room
{
    /// <summary>The fullest first.</summary>
    public class SortByNameAndPlayersCountComparer : IComparer<IRoom>
    {
        public int Compare(IRoom? a, IRoom? b) => a!.Players != b!.Players
            ? b.Players.CompareTo(a.Players)
            : string.Compare(a.Name, b.Name, StringComparison.InvariantCulture);
    }

    /// <summary>By a value of each room that its manager knows; the smallest first.</summary>
    public abstract class RoomValueComparer<TRoom> : IComparer<TRoom> where TRoom : class, IRoom
    {
        readonly IRoomsManager<TRoom> manager = BingoInstaller.Instance.Resolve<IRoomsManager<TRoom>>();

        protected abstract int Value(IRoomsManager<TRoom> manager, TRoom room);
        public int Compare(TRoom? a, TRoom? b) => Value(manager, a!).CompareTo(Value(manager, b!));
    }

    public class SortByStakeComparer<TRoom> : RoomValueComparer<TRoom> where TRoom : class, IRoom
    {
        protected override int Value(IRoomsManager<TRoom> manager, TRoom room) => manager.GetCardPrice(room);
    }

    public class SortByRuleSetGroupSortWeight : RoomValueComparer<Bingo.Room.IBingoRoom>
    {
        protected override int Value(IRoomsManager<Bingo.Room.IBingoRoom> manager, Bingo.Room.IBingoRoom room)
            => manager.GetSortingWeight(room);
    }
}

namespace Orb.Bingo.Room
{
    public class SortByCardPrice : SortByStakeComparer<IBingoRoom>;

    public class SortRoomGroupsByCardPrice : IComparer<RoomsGroup.RoomsGroup>
    {
        readonly SortByCardPrice rooms = new();

        // All rooms of a group have one price.
        public int Compare(RoomsGroup.RoomsGroup? a, RoomsGroup.RoomsGroup? b) => rooms.Compare(a!.Rooms[0], b!.Rooms[0]);
    }

    /// <summary>The room whose round the player can join soonest comes first. Make one for each sort: it stays at its moment.</summary>
    public class SortBySoonestRoundStartComparer : IComparer<IBingoRoom>
    {
        const int EnoughTimeToBuy = 10;
        readonly int now = BingoRoom.Now;

        public int Compare(IBingoRoom? a, IBingoRoom? b)
        {
            if (a == null || b == null) return -1;
            var (left, right) = (a.TimeWhenBuyRoundEnds - now, b.TimeWhenBuyRoundEnds - now);
            if (left > 0 != right > 0) return left > 0 ? -1 : 1;
            if (left <= 0) return CompareNext(a, b);
            if (left < EnoughTimeToBuy != right < EnoughTimeToBuy) return left < EnoughTimeToBuy ? 1 : -1;
            return a.SuperBingoRound == b.SuperBingoRound ? b.Players - a.Players : a.SuperBingoRound ? -1 : 1;
        }

        /// <summary>When both are playing. Where the next start isn't known, the round's length is a guess.</summary>
        static int CompareNext(IBingoRoom a, IBingoRoom b)
        {
            var (knowsA, knowsB) = (a.NextRoundStartTime > 0, b.NextRoundStartTime > 0);
            if (knowsA != knowsB) return knowsA ? -1 : 1;
            return knowsA
                ? a.NextRoundStartTime - b.NextRoundStartTime
                : a.TimeWhenBuyRoundEnds + a.TimeApproximateRound - b.TimeWhenBuyRoundEnds - b.TimeApproximateRound;
        }
    }
}
