using Orb.Bingo.Filter;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Filter;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;

namespace Orb.Common.UnlockRooms
{
    /// <summary>Rooms whose card price the player's level has opened.</summary>
    public class FilterByAvailableToJoinByPrice<TRoom>(IUnlockRoomsManager<TRoom> unlocking, IRoomsManager<TRoom> rooms)
        : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
    {
        public override bool Validate(TRoom? room) => base.Validate(room) && unlocking.CanJoinByPrice(rooms.GetCardPrice(room!));
    }
}

namespace Orb.Bingo.UnlockRooms
{
    public class BingoFilterByAvailableToJoinByPrice(IBingoUnlockRoomsManager unlocking, IBingoRoomManager rooms)
        : FilterByAvailableToJoinByPrice<IBingoRoom>(unlocking, rooms), IRoomJoinValidator<IBingoRoom>
    {
        public int Order { get; set; } = 2;

        public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom) =>
            Validate(room) || this.Refuse(callBackOnFalse && room != null,
                () => unlocking.ShowCoinRoomLockedDialog(rooms.GetCardPrice(room!), needToSwitchRoom));
    }

    /// <summary>Rooms where the game daubs by itself are for players who know the game.</summary>
    public class BingoFilterByAvailableToJoinAutomatic(IBingoUnlockRoomsManager unlocking)
        : FilterBase<RoomFilterBaseData, IBingoRoom>, IRoomJoinValidator<IBingoRoom>
    {
        public int Order { get; set; } = 1;

        public override bool Validate(IBingoRoom? room)
            => base.Validate(room) && !(room!.DaubingMode == DaubingMode.AutoScratch && unlocking.IsAutomaticRoomsLocked);

        public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom) =>
            Validate(room) || this.Refuse(callBackOnFalse, () => unlocking.ShowAutomaticRoomsLockedDialog(needToSwitchRoom),
                room == null ? " Second case" : " First case");
    }
}
