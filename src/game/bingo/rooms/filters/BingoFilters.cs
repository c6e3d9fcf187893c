using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList;
using Orb.Common.FavoriteRooms;
using Orb.Common.Filter;
using Orb.Common.Region;
using Orb.Common.Room;
using Orb.Framework.Core.Signals;

namespace Orb.Bingo.Filter;

public enum LogType { Filter = 0 }

public record BingoFilterByRecommendedRoomData(IReadOnlyList<long>? JoinPrices, DaubingMode DaubingMode)
    : FilterByRecommendedRoomData(JoinPrices);

public record FilterByDaubingModeData(DaubingMode DaubingMode, bool IncludeAllGameModes) : IFilterData;

/// <summary>Card prices whose rooms don't take part in super bingo.</summary>
public record SuperBingoDisabledRoomsFilterData(IReadOnlyList<int> AutoRoomToRemove, IReadOnlyList<int> ManualRoomToRemove) : IFilterData;

public class BingoFilterByCanEnter(
    IReadOnlyList<IRoomJoinValidator<IBingoRoom>> validators,
    ICurrentUserMembershipManager membership,
    IRoomsManager<IBingoRoom> rooms)
    : FilterByCanEnter<IBingoRoom>(validators, membership, rooms);

public class BingoFilterByEnoughPlayersToStart(ISignalSubscriber signals, RoomConfig config)
    : FilterByEnoughPlayersToStart<IBingoRoom>(signals, config);

public class BingoFilterByRegionLanguage(IRegionManager region) : FilterByRegionLanguage<IBingoRoom>(region);

public class BingoFilterByNoRestrictions(
    IRoomsManager<IBingoRoom> rooms,
    ICurrentUserMembershipManager membership,
    BingoFilterByRoomVipSvipOnly members)
    : FilterByNoRestrictions<IBingoRoom>(rooms, membership)
{
    public int Order { get; set; } = 12;
    public override bool Validate(IBingoRoom? room) => base.Validate(room) && members.Validate(room);
}

/// <summary>Classic rooms with one way of daubing, or all such rooms.</summary>
public class BingoFilterByDaubingMode(IBingoRoomManager rooms) : FilterBase<FilterByDaubingModeData, IBingoRoom>
{
    public override bool Validate(IBingoRoom? room) => base.Validate(room) && FilterData != null
        && rooms.GetDaubingMode(room!) == FilterData.DaubingMode && (FilterData.IncludeAllGameModes || rooms.IsClassicRoom(room!));
}

public class BingoFilterByRecommendedRoom(BingoFilterByCanEnter canEnter, FilterByPrice<IBingoRoom> price, BingoFilterByDaubingMode daubing)
    : FilterByRecommendedRoom<IBingoRoom>(canEnter, price)
{
    public override bool Validate(IBingoRoom? room)
    {
        if (!base.Validate(room)) return false;
        if (FilterData is not BingoFilterByRecommendedRoomData { DaubingMode: not DaubingMode.None and var mode }) return true;
        daubing.UpdateData(new FilterByDaubingModeData(mode, IncludeAllGameModes: false));
        return daubing.Validate(room);
    }
}

public class BingoFilterBySuperBingoJackpot(IBingoRoomManager rooms) : FilterBase<RoomFilterBaseData, IBingoRoom>
{
    public override bool Validate(IBingoRoom? room) => base.Validate(room) && rooms.IsSuperBingoActive(room!);
}

public class FilterSuperBingoDisabledRooms(IBingoRoomManager rooms) : FilterBase<SuperBingoDisabledRoomsFilterData, IBingoRoom>
{
    public override bool Validate(IBingoRoom? room) => base.Validate(room)
        && !(rooms.GetDaubingMode(room!) == DaubingMode.AutoScratch ? FilterData!.AutoRoomToRemove : FilterData!.ManualRoomToRemove)
            .Contains(rooms.GetCardPrice(room!));
}

public class BingoFilterFavorites(IFavoriteRoomsManager favorites, RoomListConfig config, IBingoRoomManager rooms)
    : FilterBase<RoomFilterBaseData, IBingoRoom>
{
    public override bool Validate(IBingoRoom? room) => base.Validate(room) && favorites.IsFavorite(room!.Port)
        && (config.EnableModeManiaTab || rooms.IsClassicRoom(room));
}

public class BingoFilterModeMania(IBingoRoomManager rooms, IRuleSetManager rules) : FilterBase<RoomFilterBaseData, IBingoRoom>
{
    public override bool Validate(IBingoRoom? room)
        => base.Validate(room) && !rooms.IsClassicRoom(room!) && rules.GetGameMode(room!.RuleSetId) != GameMode.Unknown;
}

public class BingoFilterNinetyBalls(IBingoRoomManager rooms, IRuleSetManager rules) : FilterBase<RoomFilterBaseData, IBingoRoom>
{
    public override bool Validate(IBingoRoom? room) => base.Validate(room) && !rooms.IsClassicRoom(room!)
        && rules.GetGameMode(room!.RuleSetId) == GameMode.NinetyBall;
}
