using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Savings;
using Orb.Common.Region;
using Orb.Common.Room;
using Orb.Common.Util.support;
using Orb.Framework.Core.Signals;

namespace Orb.Common.Filter;

public record FilterByFullData(bool Full) : IFilterData;

public record FilterByLanguageData(string? Language) : IFilterData;

public record FilterByMaintenanceData(bool Maintenance) : IFilterData;

public record FilterByPriceData(IReadOnlyList<long> JoinPrices) : IFilterData;

public record FilterByRecommendedRoomData(IReadOnlyList<long>? JoinPrices) : IFilterData;

public record FilterByRegionLanguageData(IReadOnlyList<string>? Regions) : IFilterData;

public record FilterByVisibleData(bool Visible) : IFilterData;

public class FilterByFull<TRoom> : FilterBase<FilterByFullData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => room!.IsFull == FilterData!.Full;
}

public class FilterByLanguage<TRoom> : FilterBase<FilterByLanguageData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => room!.Lang == FilterData!.Language;
}

public class FilterByMaintenance<TRoom> : FilterBase<FilterByMaintenanceData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => room!.Maintenance == FilterData!.Maintenance;
}

public class FilterByVisible<TRoom>(IRoomsManager<TRoom> rooms) : FilterBase<FilterByVisibleData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => rooms.IsRoomVisible(room!) == FilterData!.Visible;
}

/// <summary>Rooms of certain card prices.</summary>
public class FilterByPrice<TRoom>(IRoomsManager<TRoom> rooms) : FilterBase<FilterByPriceData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => FilterData!.JoinPrices.Contains(rooms.GetCardPrice(room!));
}

/// <summary>Rooms that the server wants to be the only ones.</summary>
public class FilterByForced<TRoom>(RoomConfig config) : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => config.ForcePorts?.Contains(room!.Port) == true;
}

/// <summary>Not every listed room can be played in.</summary>
public class FilterByModePlay<TRoom> : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public const int NoPlay = 3;
    public override bool Validate(TRoom? room) => room!.Mode != NoPlay;
}

public class FilterByShoppingStarted<TRoom> : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => room!.StartTime > 0;
}

/// <summary>The rooms of certain regions, or else of the player's.</summary>
public class FilterByRegionLanguage<TRoom>(IRegionManager region) : FilterBase<FilterByRegionLanguageData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room)
        => (FilterData?.Regions ?? [region.RegionLanguage]).Any(r => room!.VisibleRegionLanguages.Contains(r));
}

public class FilterByAvailableToJoinByLevel<TRoom>(ICurrentUserExperienceManager experience, ICurrentUserExperienceRoomManager levels)
    : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room)
    {
        var (level, highest) = (experience.GetLevelExperienceData().Level, levels.GetRoomMaxLevel(room!.JoinPrice, room.MaxLevel));
        return level >= levels.GetRoomMinLevel(room.JoinPrice, room.MinLevel) && (highest < 1 || level <= highest);
    }
}

public class FilterByAvailableToJoinMaintenance<TRoom>(RoomConfig config) : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => config.UserCanJoinMaintenanceRooms || base.Validate(room) && !room!.Maintenance;
}

public class FilterByAvailableToJoinVisible<TRoom>(RoomConfig config, ICurrentUserMembershipManager membership, IRoomsManager<TRoom> rooms)
    : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => base.Validate(room)
        && (rooms.IsRoomVisible(room!) || config.UserCanJoinInvisibleRooms || membership.CurrentUserMembership.HasFlag(Flags.Admin));
}

/// <summary>The best members always find a place.</summary>
public class FilterByBlockedByIsFull<TRoom>(ICurrentUserMembershipManager membership)
    : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room)
        => base.Validate(room) && (!room!.IsFull || membership.CurrentUserMembership.HasFlag(Flags.SVip));
}

public class FilterByRoomVipSvipOnly<TRoom>(IRoomsManager<TRoom> rooms, ICurrentUserMembershipManager membership)
    : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => base.Validate(room)
        && (!rooms.IsRoomSVipOnly(room!) || Is(Flags.SVip)) && (!rooms.IsRoomVipOnly(room!) || Is(Flags.SVip) || Is(Flags.Vip));

    bool Is(Flags flag) => membership.CurrentUserMembership.HasFlag(flag);
}

public class FilterByNotEnoughCoins<TRoom>(ICurrentUserCoinsManager coins, ISavingsManager savings)
    : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room)
        => base.Validate(room) && (room!.MinBalance == -1 || coins.GetCoins() + savings.SavingBalance >= room.MinBalance);
}

/// <summary>Rich players are kept out of the rooms for beginners.</summary>
public class FilterByTooManyCoins<TRoom>(ICurrentUserCoinsManager coins, ISavingsManager savings)
    : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room)
        => base.Validate(room) && (room!.MaxBalance < 1 || coins.GetCoins() + savings.SavingBalance <= room.MaxBalance);
}

/// <summary>Rooms that the player may enter whatever the join validators say.</summary>
public class FilterByNoRestrictions<TRoom>(IRoomsManager<TRoom> rooms, ICurrentUserMembershipManager membership)
    : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => membership.CurrentUserMembership.HasFlag(Flags.Admin)
        || Configuration.ForcedServer && rooms.IsCurrentRoom(room);
}

/// <summary>Whether the player could enter now. Nothing is shown.</summary>
public class FilterByCanEnter<TRoom>(
    IReadOnlyList<IRoomJoinValidator<TRoom>> validators,
    ICurrentUserMembershipManager membership,
    IRoomsManager<TRoom> rooms)
    : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    readonly IRoomJoinValidator<TRoom>[] validators = [.. validators.Where(v => !v.OnlyDelays).OrderBy(v => v.Order)];

    public override bool Validate(TRoom? room) => room!.Mode != FilterByModePlay<TRoom>.NoPlay
        && (membership.CurrentUserMembership.HasFlag(Flags.Admin) || room.Port == rooms.CurrentPort
            || validators.All(v => v.Validate(room, callBackOnFalse: false, needToSwitchRoom: false)));
}

/// <summary>The round will start when the player joins.</summary>
public class FilterByEnoughPlayersToStart<TRoom> : FilterBase<RoomFilterBaseData, TRoom> where TRoom : class, IRoom
{
    readonly RoomConfig config;
    int currentPort;

    public FilterByEnoughPlayersToStart(ISignalSubscriber signals, RoomConfig config)
    {
        this.config = config;
        signals.Subscribe<RoomJoinedSignal>(joined => currentPort = joined.Room!.Port);
    }

    public override bool Validate(TRoom? room)
    {
        if (!base.Validate(room)) return false;
        var needed = currentPort > 0 && currentPort == room!.Port
            ? config.MinimumPlayersToStartGame
            : RoomConfig.DEFAULT_MIN_PLAYERS_TO_START;
        return room!.Players >= needed - 1;
    }
}

/// <summary>Rooms that the player can enter, of certain card prices if any are given.</summary>
public class FilterByRecommendedRoom<TRoom>(FilterByCanEnter<TRoom> canEnter, FilterByPrice<TRoom> price)
    : FilterBase<FilterByRecommendedRoomData, TRoom> where TRoom : class, IRoom
{
    public override bool Validate(TRoom? room) => base.Validate(room) && IsOfPrice(room!) && canEnter.Validate(room);

    bool IsOfPrice(TRoom room)
    {
        if (FilterData?.JoinPrices is not { Count: > 0 } prices) return true;
        price.UpdateData(new FilterByPriceData(prices));
        return price.Validate(room);
    }
}
