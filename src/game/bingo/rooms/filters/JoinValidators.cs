using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Experience;
using Orb.Bingo.Room;
using Orb.Bingo.Savings;
using Orb.Common.Filter;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;
using Orb.Framework.WindowSystem;

namespace Orb.Bingo.Filter;

public class BingoFilterByAvailableToJoinByLevel(
    ICurrentUserExperienceManager experience,
    ICurrentUserExperienceRoomManager levels,
    IExperienceCalculator calculator,
    IBingoUnlockRoomsManager unlocking,
    IBingoRoomManager rooms,
    IWindowManager windows) : FilterByAvailableToJoinByLevel<IBingoRoom>(experience, levels), IRoomJoinValidator<IBingoRoom>
{
    readonly ICurrentUserExperienceManager experience = experience;

    public int Order { get; set; } = 3;

    public override bool Validate(IBingoRoom? room) => calculator.IsLpsActive(experience.GetSegment())
        ? unlocking.CanJoinByPrice(rooms.GetCardPrice(room!))
        : base.Validate(room);

    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom) => Validate(room) || this.Refuse(callBackOnFalse, ()
        =>
        windows.Open<WindowRoomLockedController>(new WindowRoomLockedParameters { Room = room!, NeedToSwitchRoom = needToSwitchRoom }));
}

public class BingoFilterByAvailableToJoinMaintenance(RoomConfig config)
    : FilterByAvailableToJoinMaintenance<IBingoRoom>(config), IRoomJoinValidator<IBingoRoom>
{
    public int Order { get; set; } = 4;
    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom)
        => Validate(room) || this.Refuse(callBackOnFalse, Refusal.Maintenance);
}

public class BingoFilterByAvailableToJoinVisible(
    RoomConfig config,
    ICurrentUserMembershipManager membership,
    IRoomsManager<IBingoRoom> rooms)
    : FilterByAvailableToJoinVisible<IBingoRoom>(config, membership, rooms), IRoomJoinValidator<IBingoRoom>
{
    public int Order { get; set; } = 5;
    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom)
        => Validate(room) || this.Refuse(callBackOnFalse, Refusal.Closed);
}

public class BingoFilterByBlockedByIsFull(ICurrentUserMembershipManager membership, IBingoRoomManager rooms)
    : FilterByBlockedByIsFull<IBingoRoom>(membership), IRoomJoinValidator<IBingoRoom>
{
    public int Order { get; set; } = 6;

    // Whoever sits in the room may come back to the seat.
    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom) =>
        Validate(room) || !needToSwitchRoom && rooms.IsCurrentRoom(room) || this.Refuse(callBackOnFalse, Refusal.SVipOnly);
}

/// <summary>Marks rooms that the player can't afford; it keeps nobody out.</summary>
public class BingoFilterByNotEnoughCoins(ICurrentUserCoinsManager coins, ISavingsManager savings, IBingoRoomManager rooms)
    : FilterByNotEnoughCoins<IBingoRoom>(coins, savings)
{
    public int Order { get; set; } = 8;

    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom)
    {
        if (Validate(room)) return true;
        if (callBackOnFalse && room != null) Refusal.NotEnoughCoins(room, rooms.GetCardPrice(room));
        return false;
    }
}

public class BingoFilterByTooManyCoins(ICurrentUserCoinsManager coins, ISavingsManager savings, IBingoRoomManager rooms)
    : FilterByTooManyCoins<IBingoRoom>(coins, savings), IRoomJoinValidator<IBingoRoom>
{
    readonly ICurrentUserCoinsManager coins = coins;

    public int Order { get; set; } = 9;

    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom)
    {
        var price = room == null ? -1 : rooms.GetCardPrice(room);
        if (price == 0)
            OrbLog.Log(LogType.Filter, LogLevel.Debug,
                "User clicked to join 0 room, userTotalBalance: {0}, maxBalance: {1}, callbackOnFalse: {2}, roomIsFull: {3}",
                coins.GetCoins(), room!.MaxBalance, callBackOnFalse, room.IsFull);
        return Validate(room) || this.Refuse(callBackOnFalse, () => Refusal.TooManyCoins(room!, price));
    }
}

/// <summary>Rooms with double or triple cards are not for this game.</summary>
public class BingoFilterBySingleBingo : FilterBase<RoomFilterBaseData, IBingoRoom>, IRoomJoinValidator<IBingoRoom>
{
    public int Order { get; set; } = 10;

    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom) =>
        !Validate(room)
            ? this.Refuse(callBackOnFalse, detail: " Second path")
            : !room!.IsDoubleBingo && !room.IsTripleBingo || this.Refuse(callBackOnFalse, Refusal.Closed, " First path");
}

public class BingoFilterByRoomVipSvipOnly(IBingoRoomManager rooms, ICurrentUserMembershipManager membership)
    : FilterByRoomVipSvipOnly<IBingoRoom>(rooms, membership), IRoomJoinValidator<IBingoRoom>
{
    readonly IBingoRoomManager rooms = rooms;

    public int Order { get; set; } = 11;

    public bool Validate(IBingoRoom? room, bool callBackOnFalse, bool needToSwitchRoom)
    {
        if (Validate(room)) return true;
        if (callBackOnFalse && room != null) Refusal.MembersOnly(rooms.IsRoomSVipOnly(room));
        return false;
    }
}
